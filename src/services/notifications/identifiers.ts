import { createServiceIdentifier } from '@/framework/ioc';
import type { NotificationsPermissionService } from './NotificationsPermissionService';
import type { PushNotificationHistoryRepository } from './PushNotificationHistoryRepository';
import type { PushNotificationHistoryService } from './PushNotificationHistoryService';
import type { PushNotificationsService } from './PushNotificationsService';
import type { RecentOrderStatusService } from './RecentOrderStatusService';

export const Notifications = {
  NotificationsPermissionService: createServiceIdentifier<NotificationsPermissionService>(
    'Mobile:NotificationsPermissionService',
  ),
  PushNotificationHistoryRepository: createServiceIdentifier<PushNotificationHistoryRepository>(
    'TKZ0026M01:PushNotificationHistoryRepository',
  ),
  PushNotificationHistoryService: createServiceIdentifier<PushNotificationHistoryService>(
    'TKZ0026M01:PushNotificationHistoryService',
  ),
  PushNotificationsService: createServiceIdentifier<PushNotificationsService>('Mobile:PushNotificationsService'),
  RecentOrderStatusService: createServiceIdentifier<RecentOrderStatusService>('TKZ0026M01:RecentOrderStatusService'),
};
