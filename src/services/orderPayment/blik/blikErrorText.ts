import { blikErrorKindOf, type BlikErrorKind } from '@/services/payment/contract/blikCodes';

const ERROR_TEXTS: Record<BlikErrorKind, string> = {
  blik_error: 'Marketplace.Confirmation.Payment.Blik.Error.blik_error',
  declined: 'Marketplace.Confirmation.Payment.Blik.Error.declined',
  long_timeout: 'Marketplace.Confirmation.Payment.Blik.Error.long_timeout',
  no_funds: 'Marketplace.Confirmation.Payment.Blik.Error.no_funds',
  timeout: 'Marketplace.Confirmation.Payment.Blik.Error.timeout',
  error_limit: 'Marketplace.Confirmation.Payment.Blik.Error.error_limit',
  payment_failed: 'Marketplace.Confirmation.Payment.Blik.Error.payment_failed',
};

/** The key of what the customer is told of an operator's code. */
export function blikErrorText(code: string | null): string {
  return ERROR_TEXTS[blikErrorKindOf(code)];
}
