import { frontParameter } from '@/services/payment/contract/frontParameters';
import type { CartSummaryData, CartTotals, MarketplaceCartStep, PaymentMethodData } from '../contract/records';

type Step = Pick<MarketplaceCartStep, 'summary' | 'legacy_cart' | 'payment'>;

/** What a teacher's voucher pays of the retailer's cart. */
export function voucherUsed(cart: CartSummaryData | null): number {
  return Math.min(cart?.voucher_for_teacher ?? 0, cart?.total ?? 0);
}

/** What the gift cards pay: their balance, but no more than a voucher leaves of the retailer's cart. */
export function giftCardsUsed(cart: CartSummaryData | null): number {
  return Math.min(cart?.gift_cards_total ?? 0, (cart?.total ?? 0) - voucherUsed(cart));
}

export function totalsOf({ summary, legacy_cart: own }: Omit<Step, 'payment'>): CartTotals {
  const giftCardsTotal = giftCardsUsed(own);
  const voucher = voucherUsed(own);
  return {
    products: summary?.products_total ?? 0,
    services: own?.services_total ?? 0,
    warranty: own?.warranty_total ?? 0,
    transport: summary?.transport_total ?? 0,
    payment: summary?.payment_total ?? 0,
    discount: summary?.discount_total ?? 0,
    loyaltyDiscount: own?.loyalty_program_discount_total ?? 0,
    loyaltyCard: own?.loyalty_program_total ?? 0,
    giftCardsTotal,
    voucher,
    total: summary?.total ? summary.total - giftCardsTotal - voucher : 0,
  };
}

/** The payment of the retailer's cart, when that isn't the sellers' too. */
export function ownPaymentOf({ summary, legacy_cart: own, payment: sellers }: Step): PaymentMethodData | null {
  const { payment, paymentGroup: group } = own?._embedded ?? {};
  if (!payment || payment.id === sellers?.payment_id) return null;
  const bank = payment._embedded?.bank;
  return {
    name: group?.display_name || payment.display_name,
    amount: summary?.legacy_total ?? 0,
    icon: group?.icon || group?.icon_mobile || null,
    bank: { name: bank?.name ?? null, icon: frontParameter(payment, `${bank?.id}_image_alt`) || null },
  };
}

/** The payment of the sellers' carts, and of the retailer's where that has none of its own. */
export function mainPaymentOf(step: Step): PaymentMethodData | null {
  const { summary, legacy_cart: own, payment } = step;
  if (!payment) return null;
  const ownTotal = own?.total ?? 0;
  const ofSellers = summary?.marketplace_total ?? Math.max((summary?.total ?? 0) - ownTotal, 0);
  return {
    name: payment.name,
    amount: ofSellers + (ownPaymentOf(step) ? 0 : ownTotal),
    icon: payment.icon ?? null,
    bank: { name: payment.bank_name ?? null, icon: frontParameter(payment, `${payment.bank_id}_image_alt`) || null },
  };
}
