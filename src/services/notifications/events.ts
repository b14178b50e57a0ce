import type { PushNotification, PushNotificationAction } from '@/framework/device/plugins';

/** The customer has allowed notifications, and the phone has its address for them. */
export class PushNotificationTokenEvent {
  static readonly isLasting = true;
  /** Null for who hears of it after the customer has declined again. */
  token!: string | null;
}

export class PushNotificationUnregisterEvent {}

export class PushNotificationReceivedEvent {
  notification?: PushNotification;
}

/** A notification was tapped, which may be what has started the application. */
export class PushNotificationActionPerformedEvent {
  static readonly isLasting = true;
  action?: PushNotificationAction;
}
