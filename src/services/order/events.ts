/** The payments of the order just placed have been loaded. */
export class MarketplaceConfirmationReadyEvent {}

/** The platform told of a change of one of the customer's orders. */
export class OrderStatusMessageEvent {
  payload!: unknown;
}
