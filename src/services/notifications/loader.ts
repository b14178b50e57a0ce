import type { Container } from '@/framework/ioc';
import { Notifications } from './identifiers';
import { PushNotificationHistoryRepository } from './PushNotificationHistoryRepository';
import { PushNotificationHistoryService } from './PushNotificationHistoryService';
import { RecentOrderStatusService } from './RecentOrderStatusService';

/** The inbox. */
export function notificationsLoader(container: Container): void {
  container.bind(Notifications.PushNotificationHistoryRepository, PushNotificationHistoryRepository);
  container.bind(Notifications.PushNotificationHistoryService, PushNotificationHistoryService);
  container.bind(Notifications.RecentOrderStatusService, RecentOrderStatusService);
}
