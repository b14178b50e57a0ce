// For analytics.

/** A view of the checkout is shown. */
export class CheckoutStepTrackingEvent {
  cartType = 'MAIN_CART';
  mobileStep?: number;
}

/** The customer goes on from the transport step. */
export class ShippingInfoTrackingEvent {}

/** The customer goes on from the payment step. */
export class PaymentInfoTrackingEvent {}

/** What the tag parameters say of the cart or the order may have changed. */
export class UpdateGTPDataEvent {}
