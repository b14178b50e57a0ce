/** Nobody has notifications until somebody can log in. */
export class PendingPushNotificationHistoryService {
  readonly state = { newNotificationCount: 0 };

  async checkNewNotification(): Promise<void> {}
}
