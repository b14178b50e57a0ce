/** What is kept on the phone of the last checkout. */
export enum OrderStorageKey {
  /** From the placing of the orders until analytics have heard of them. */
  HASH = 'Order:StoredHash',
  /** The checkouts that may have yet to be paid, so that a customer finds them after a restart. */
  UNPAID = 'Order:UnpaidCheckouts',
  /** An `UnansweredOrder`, which the first cart after a start explains. */
  UNANSWERED = 'Order:Unanswered',
  OFFERS = 'Cart:Offers',
  PROMO_CODE = 'Order:StoredOrderPromoCode',
  CHECKOUT_FIGURES = 'Order:CheckoutFigures',
  PLACED_ORDERS = 'Cart:Order',
  PROCESSED_PAYMENT_IDS = 'Order:ProcessedPaymentIds',
  CURRENT_PAYMENT_ID = 'Order:CurrentProcessedPaymentId',
  REDIRECT_URL = 'Order:StoredRedirectUrl',
  ORDERS = 'Orders:StoredOrder',
  ORDER_NUMBERS = 'Order:StoredOrderNumbers',
  DELETE_AT = 'Order:DeleteOrderDataAt',
  PAYMENT = 'Order:StoredPayment',
  NUMBER_REDIRECT = 'Order:StoredOrderNumberRedirect',
  RETURN_PAYMENT_LINK = 'Order:StoredReturnPaymentLink',
  RETURN_PAYMENT_NAME = 'Order:StoredReturnPaymentName',
  EMAIL = 'Order:StoredEmail',
  SPLIT = 'CartOrderSplited',
}
