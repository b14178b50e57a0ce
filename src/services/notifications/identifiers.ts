import { createServiceIdentifier } from '@/framework/ioc';
import type { PendingPushNotificationHistoryService } from './PendingPushNotificationHistoryService';

export const Notifications = {
  PushNotificationHistoryService: createServiceIdentifier<PendingPushNotificationHistoryService>(
    'TKZ0026M01:PushNotificationHistoryService',
  ),
};
