/** The platform refused a login with a password. */
export class LoginFailedEvent {
  status!: number;
  data!: unknown;
}

/** The platform has made an account, whether or not its owner is logged in yet. */
export class CustomerRegisteredEvent {
  email!: string;
  firstName!: string;
  lastName!: string;
  consents!: Record<number, boolean>;
}

export class BiometricAvailabilityCheckedEvent {
  /** The phone's answer as JSON; empty when it gave none. */
  result = '';
}

/** The phone has recognised its owner. */
export class BiometricAuthenticationSuccessEvent {}

/** The phone's prompt failed or was cancelled. */
export class BiometricAuthenticationFailedEvent {
  errorCode?: string;
}

/** The e-mail with the link has been asked for. */
export class PasswordResetRequestedEvent {
  email!: string;
}

/** A new password has been set through that link. */
export class PasswordChangedEvent {}

/** After a login, once the customer's profile is there and it is settled which cart goes on. */
export class LoginSettledEvent {}
