import type { PaymentIntegration } from '@/services/payment/contract/paymentCodes';

/** What the platform answers when a payment is begun. */
export interface PaymentTransaction {
  transaction_id?: string | number;
  /** `payment` is the page on which it is paid. */
  _embedded?: { payment?: string };
  _links?: { cards?: { href?: string } };
  error_code?: string | number | null;
  data?: {
    status?: string;
    error?: unknown;
    errors?: unknown[];
    /** For the card operator's verification. */
    token?: string;
    /** Ends in the token for the operator's mobile library. */
    p24_url?: string;
    application_url?: string;
    application_access_token?: string;
    mps_is_inaccessible?: string;
  };
}

export const MPS_IS_INACCESSIBLE = 'mps_is_inaccessible';

/** The instalments or the leasing that the customer applies for; amounts are grosze. */
export interface BankOffer {
  installment_id: number;
  first_payment: number;
  installment_price: number;
}

export interface SavedCard {
  /** Is sent as `card_hash` to pay with it. */
  hash: string;
  /** The brand. */
  type: string;
  masked_number: string;
  /** Only Przelewy24 has one. */
  cipher?: string;
}

/** One of the customer's cards, with the operator that keeps it. */
export interface SavedPaymentCard extends SavedCard {
  integration: PaymentIntegration;
}

/** As typed. It lives in the form alone, and leaves it only encrypted. */
export interface CardFormValues {
  cardNumber: string;
  period: string;
  cvv: string;
}

export interface CardRegistration {
  /** The card is kept for later payments. */
  save: boolean;
  /** Masked. */
  number: string;
  card_cipher: string;
  type: string;
}

export interface CardPaymentAnswer {
  /** The operator's page on which the customer completes the payment. */
  url?: string;
  error?: string;
}

export enum TPayCardError {
  Outdated = 'tkz_payment_api.tpay.payment.error.card_outdated',
  Invalid = 'tkz_payment_api.tpay.payment.error.invalid_card_data',
  Undefined = 'tkz_payment_api.tpay.payment.error.undefined_error',
}

export interface BlikAnswer {
  error_code?: string | number | null;
  status?: string;
  result?: unknown;
}
