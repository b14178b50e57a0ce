/** The retailer's own cart has another payment group. */
export class PaymentGroupChangedEvent {}

/** The chosen payment group needs a bank: the customer is asked for it. */
export class BankNotSelectedEvent {}
