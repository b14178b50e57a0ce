import type { CustomerProfile } from './records';

/** Loading the profile has ended, also without one: a guest, or a failure. */
export class CustomerAfterLoadUserProfileEvent {
  profile!: CustomerProfile | null;
}

export class LoginSuccessfulEvent {
  isCheckout = false;
}

export class UserLoggedOutEvent {}
