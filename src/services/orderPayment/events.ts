import type { PaymentProvider } from './providers/PaymentProvider';

/** The payment's page is to open without another tap, if its tile has the way there. */
export class PaymentRedirectRequestedEvent {
  provider!: PaymentProvider;
}

/** The payment server's answer on the status channel. */
export class BlikWSResponseEvent {
  status!: string;
  error_code?: string;
}

/** The status channel stayed silent for as long as the application waits. */
export class BlikWSTimeoutEvent {}

/** The single-cart summary wants the BLIK field to show what it lacks. */
export class BlikActionsSubmittedEvent {}

/** The single-cart summary has placed an order that is paid by the code typed there. */
export class BlikPaymentSubmitEvent {}

/** The card operator's verification has begun. */
export class P24CardFormStartedEvent {}

export class P24CardPaymentSucceededEvent {
  /** Of the placed orders. */
  hash!: string;
}

export class P24CardPaymentFailedEvent {
  /** There was no network, so the card hasn't been tried. */
  isNotSent = false;
  /** The card's registration got no answer, so it hasn't been tried either. */
  isUnreachable = false;
}

export class ApplePayAvailabilityEvent {
  isAvailable!: boolean;
}

/** The customer changed the basket in InPost Pay. */
export class InpostPayBasketChangedEvent {}

/** The customer ordered the basket in InPost Pay. */
export class InpostPayOrderCreatedEvent {}
