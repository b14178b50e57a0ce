import type { BankOffer } from '@/services/product/records';

const AMOUNT_ONLY = 3;
const NUMBER_ONLY = 4;

/** "123,45 zł x 10" between the bank's prefix and suffix; empty when there is nothing to pay by instalments. */
export function installmentText(
  bankOffer: BankOffer | null | undefined,
  priceOf: (amount: number, currency: string) => string,
): string {
  if (!bankOffer?.installment_amount?.amount) return '';
  const { prefix, suffix, installments_number: count, installment_amount: money, display_strategy: form } = bankOffer;
  const amount = priceOf(money.amount, money.currency);
  const middle = form === AMOUNT_ONLY ? amount : form === NUMBER_ONLY ? count : `${amount} x ${count}`;
  return [prefix, middle, suffix].filter(Boolean).join(' ');
}
