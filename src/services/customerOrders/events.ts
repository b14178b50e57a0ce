import type { SafeAccessContextType } from './tracking/records';

/** The platform has taken a request to cancel an order; whoever shows the order marks it. */
export class OrderCancellationStartedEvent {
  orderHash!: string;
}

/** All has been done that follows a cancellation. */
export class OrderCancellationFinishedEvent {}

/** A pickup code is wanted in large. */
export class ShowOrderQRCodeEvent {
  /** Base64 of an SVG. */
  qrCode!: string;
  orderId!: number;
  /** Text keys. */
  title!: string;
  description!: string;
}

/** The customer has confirmed something that needs a PIN from their phone. */
export class SafeAccessRequestEvent {
  context_type!: SafeAccessContextType;
}
