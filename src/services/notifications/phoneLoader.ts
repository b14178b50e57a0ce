import type { Container } from '@/framework/ioc';
import { Notifications } from './identifiers';
import { NotificationsPermissionService } from './NotificationsPermissionService';
import { PushNotificationsService } from './PushNotificationsService';

/** What has to listen to the phone from the beginning: a tap on a notification may have started the application. */
export function phoneNotificationsLoader(container: Container): void {
  container.bind(Notifications.NotificationsPermissionService, NotificationsPermissionService);
  container.bind(Notifications.PushNotificationsService, PushNotificationsService);
}
