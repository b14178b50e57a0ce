import type { AnalyzedOrder, PurchaseOrderData } from './records';

/** The customer pressed the buy button; fields of the summary show what they lack. */
export class MakeOrderRequestedEvent {}

/** The platform has taken the order; what belongs to the checkout goes. */
export class OrderMadeEvent {}

/** The placed orders are no longer anybody's on this phone: whoever holds anything of them or their payment forgets it. */
export class PlacedOrderLeftEvent {}

/** Empties the checkout without an order. */
export class ResetCheckoutEvent {}

/** The summary can't be ordered without a delivery day. */
export class ShipmentDateRequiredEvent {}

export class ShowProFormaInvoiceDrawerEvent {}

/** The payments of the order just placed have been loaded. */
export class MarketplaceConfirmationReadyEvent {
  /** The customer didn't ask for it, so what they have typed or chosen stays. */
  isInBackground = false;
}

/** Placed orders are about to be kept on the phone. */
export class OrdersSavedEvent {
  orders!: AnalyzedOrder[];
}

/** Once for each placed order. */
export class OrderAnalyticsEvent {
  order!: AnalyzedOrder;
}

/** A payment that the customer was sent to pay turned out paid. */
export class OrderPaymentPaidEvent {
  id!: number;
}

export class OrderPaymentUnpaidEvent {
  id!: number;
  hideSnackbars = false;
}

export class CloseBuyAgainDrawerEvent {}

export class CloseOrderActionsMenuEvent {}

/** The platform told of a change of one of the customer's orders. */
export class OrderStatusMessageEvent {
  payload!: unknown;
}

// For analytics.

/** Once for each order of a checkout, when its confirmation has loaded. */
export class MarketplacePurchaseEvent {
  order!: PurchaseOrderData;
  email?: string | null;
  phone?: string | null;
}
