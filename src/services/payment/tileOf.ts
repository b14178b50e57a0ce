import type { MarketplacePayment, PaymentRadioBlockItem } from './contract/records';

/** A payment's tile, before a list has said whether it is the chosen one. */
export function tileOf(payment: MarketplacePayment): PaymentRadioBlockItem {
  return {
    id: payment.payment_id,
    name: payment.name,
    displayName: null,
    code: null,
    description: null,
    drawerText: payment.description || null,
    price: payment.price ?? 0,
    icon: payment.icon,
    customIcon: false,
    showEmptyPrice: false,
    plusAccountDiscount: null,
    isDeliverable: false,
    banks_available: payment.banks_available,
    nameParam: 'paymentName',
  };
}
