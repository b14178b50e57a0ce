import { giftCardsUsed, voucherUsed } from '@/services/cart/lines/cartTotals';
import type { CartSummaryData, PaymentMethodData } from '@/services/cart/contract/records';

/** One way in which the order is paid, with what it will be asked for. */
export interface PaymentLine {
  /** Null where gift cards pay for everything. */
  method: PaymentMethodData | null;
  giftCards: number;
  voucher: number;
  /** What the method is charged. */
  amount: number;
  pays: 'retailer' | 'sellers' | 'all';
}

/** Gift cards and a voucher pay for the retailer's cart only, and lower whichever payment pays that. */
export function paymentLinesOf(
  own: PaymentMethodData | null,
  main: PaymentMethodData | null,
  cart: CartSummaryData | null,
): PaymentLine[] {
  const voucher = voucherUsed(cart);
  const giftCards = giftCardsUsed(cart);
  const method = own ?? main;
  if (!method && giftCards + voucher === 0) return [];
  const amount = Math.max((method?.amount ?? 0) - giftCards - voucher, 0);
  if (!own || !main) return [{ method, giftCards, voucher, amount, pays: 'all' }];
  return [
    { method: own, giftCards, voucher, amount, pays: 'retailer' },
    { method: main, giftCards: 0, voucher: 0, amount: main.amount, pays: 'sellers' },
  ];
}
