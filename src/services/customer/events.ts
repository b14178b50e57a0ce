import type { CustomerProfile } from './records';

/** Loading the profile has ended, also without one: a guest, or a failure. */
export class CustomerAfterLoadUserProfileEvent {
  static readonly isLasting = true;
  profile!: CustomerProfile | null;
}

export class LoginSuccessfulEvent {
  isCheckout = false;
}

/** The platform has ended the session because the customer asked for it. */
export class UserLoggedOutEvent {
  route?: string;
}

/** The profile of a customer who was logged in has been dropped. */
export class CustomerProfileClearEvent {}

/** The application was left with a customer logged in, and has come back without one. */
export class CustomerSessionNotRestoredEvent {}

/** The customer has logged out or lost the session: whoever holds anything of theirs forgets it, see `OfCustomer`. */
export class CustomerLeftEvent {
  isSessionLost = false;
}
