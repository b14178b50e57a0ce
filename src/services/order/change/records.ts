/** Why the platform refuses another payment for an order. */
export enum EError {
  PAYMENT_METHOD_UNSUPPORTED = 'PAYMENT_METHOD_UNSUPPORTED',
  PAYMENT_CHANGE_DISABLED = 'PAYMENT_CHANGE_DISABLED',
  PAYMENT_CHANGE_LIMIT_EXCEEDED = 'PAYMENT_CHANGE_LIMIT_EXCEEDED',
  PAYMENT_STATUS_UNSUPPORTED = 'PAYMENT_STATUS_UNSUPPORTED',
  ORDER_PAYMENT_UNSUPPORTED = 'ORDER_PAYMENT_UNSUPPORTED',
  ORDER_STATUS_UNSUPPORTED = 'ORDER_STATUS_UNSUPPORTED',
  PAYMENT_BANK_INVALID = 'PAYMENT_BANK_INVALID',
  ORDER_NOT_FOUND = 'ORDER_NOT_FOUND',
}

export enum EErrorContentType {
  DEFAULT = 'default',
  LIMIT_EXCEEDED = 'limit_exceeded',
}

export interface PaymentChangeDetails {
  /** Of all orders of the checkout. */
  order_hash: string;
  amount_to_pay_without_payment_cost: { amount: number; currency: string };
}

export interface PaymentChangeRequest {
  paymentId?: number;
  bankId?: number;
  card_hash?: string;
}

export interface PaymentChangeAnswer {
  redirect_url?: string;
  _embedded?: { payment?: string };
  order_numbers?: string[];
}

export interface PaymentChangeConfig {
  enabled_blik?: boolean;
}
