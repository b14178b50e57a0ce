import type { Container } from '@/framework/ioc';
import { Notifications } from './identifiers';
import { PendingPushNotificationHistoryService } from './PendingPushNotificationHistoryService';

export function notificationsLoader(container: Container): void {
  container.bind(Notifications.PushNotificationHistoryService, PendingPushNotificationHistoryService);
}
