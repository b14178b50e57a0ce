import { WebPlugin } from '@capacitor/core';
import type { StoredNotification, TkzPushNotificationsPlugin } from './plugins';

/** A browser keeps no notifications. */
export class TkzPushNotificationsWeb extends WebPlugin implements TkzPushNotificationsPlugin {
  async getNotifications(): Promise<{ notifications: StoredNotification[] }> {
    return { notifications: [] };
  }

  async getNotification(): Promise<undefined> {}
  async clearNotifications(): Promise<void> {}
  async clearNotification(): Promise<void> {}
  async markAsRead(): Promise<void> {}
  async markAllAsRead(): Promise<void> {}
}
