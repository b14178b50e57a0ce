/** The banner is there, or the customer is known to have decided earlier. */
export class OneTrustInitializedEvent {}

/** The banner has told what the customer agrees to: at the start, and after each change. */
export class OneTrustReadyEvent {
  static readonly isLasting = true;
  agreements: string[] = [];
}

/** The banner's script couldn't be fetched. */
export class OneTrustFailedEvent {}

/** The customer has answered the question of iOS whether the application may track them. */
export class AppTrackingTransparencyStatusEvent {
  static readonly isLasting = true;
  status!: string;
}
