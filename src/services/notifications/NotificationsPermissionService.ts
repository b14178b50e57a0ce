import { LocalNotifications } from '@/framework/device/plugins';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';

/** Whether the phone lets the application show notifications. Never fails. */
export class NotificationsPermissionService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  async checkPermissions(): Promise<boolean> {
    try {
      return (await LocalNotifications.checkPermissions()).display === 'granted';
    } catch (error) {
      this.gLogger.warn('NotificationsPermissionService.checkPermissions', 'Cannot check permissions', error);
      return false;
    }
  }

  /** Asks the customer, unless they have answered before. */
  async requestPermissions(): Promise<boolean> {
    try {
      return (await LocalNotifications.requestPermissions()).display === 'granted';
    } catch (error) {
      this.gLogger.warn('NotificationsPermissionService.requestPermissions', 'Cannot request permissions', error);
      return false;
    }
  }
}
