interface PushNotification {
  title?: string;
}

/** The customer has allowed notifications, and the phone has its address for them. */
export class PushNotificationTokenEvent {
  token!: string;
}

export class PushNotificationUnregisterEvent {}

export class PushNotificationReceivedEvent {
  notification?: PushNotification;
}

/** A notification was tapped. */
export class PushNotificationActionPerformedEvent {
  action?: { notification?: PushNotification };
}
