/*
 * Gives the cart its payment part and describes payment methods for the checkout and for placed
 * orders. The share adds the surcharge, reports the credit from gift cards and the voucher, writes
 * the chosen payments into the view and stops a customer who goes on without one. The retailer's
 * goods and those of other sellers can each have a payment of their own, so showing and checking
 * treat the two separately. The record functions below only translate a method and its bank into
 * each reader's field names.
 */
import { type CartShare, isAfter } from '../cartShares';
import { type Basket, RETAILER, sum } from '../model/cart/basket';
import { type ChosenPayment, hasSellers, paymentsOf, stillOffered } from '../model/cart/cartPayments';
import { activeGiftCards } from '../model/payment/giftCards';
import { nameIn } from '../model/hostileText';
import { PAYMENT_METHODS, type PaymentBank, PaymentId, type PaymentMethod } from '../model/payment/paymentMethods';
import { TEACHER_VOUCHER } from '../model/payment/teacherVouchers';

export const paymentShare: CartShare = {
  charges(basket) {
    // Asks for the payment as it is still offered, so a choice that no longer is adds no
    // surcharge. A surcharge of 0 gives no charge either.
    const amount = stillOffered(basket, basket.cart.payment)?.method.surcharge;
    return amount ? [{ seller: RETAILER, kind: 'payment', amount }] : [];
  },

  // Reports the full balances, not what the cart will use of them.
  credit: (basket) => ({
    giftCards: sum(activeGiftCards(basket), ({ balance }) => balance),
    voucher: basket.cart.has_teacher_voucher ? TEACHER_VOUCHER.amount : 0,
  }),

  show(basket, view) {
    const { own, sellers } = paymentsOf(basket);
    view.payment = sellers ? marketplacePayment(basket, sellers) : null;
    // The sellers' payment is already set by now. The retailer's goes into the legacy cart, so it
    // needs both a chosen method and that part of the view.
    if (!own || !view.legacy_cart) return;
    const embedded = view.legacy_cart._embedded;
    embedded.paymentGroup = paymentGroup(basket, own);
    embedded.payment = paymentMethod(basket, own);
    if (own.method.strategies?.includes('ONLY_PRIVATE')) embedded.only_private_order = true;
  },

  check(basket, step) {
    // Undefined means no objection. Up to and including the payment step the customer may still be
    // choosing.
    if (!isAfter(step, 'payment')) return undefined;
    const { own, sellers } = paymentsOf(basket);
    // One entry for each part of the cart that must be paid. A cart with the retailer's goods and
    // other sellers' goods yields two, and an undefined entry is a payment not yet chosen.
    const needed = [...(basket.sellers.includes(RETAILER) ? [own] : []), ...(hasSellers(basket) ? [sellers] : [])];
    if (needed.includes(undefined)) return { error_code: 'cart_payment_required', to_step: 'payment' };
    // Runs after the missing payments are ruled out, so the customer is asked for a method first
    // and for its bank second.
    const lacksBank = needed.some((payment) => payment?.method.hasBanks && !payment.bank);
    return lacksBank ? { error_code: 'cart_bank_required', to_step: 'payment' } : undefined;
  },
};

export function paymentIconPath({ icon }: PaymentMethod): string {
  return `payments/${icon}.svg`;
}

/**
 * The method's own parameters come last and win over the two general ones where the names agree.
 */
export function frontParametersOf({ kind, integration, parameters }: PaymentMethod): Record<string, string> {
  return { payment_type: kind, payment_name: integration, ...parameters };
}

type Asker = Pick<Basket, 'world' | 'viewer'>;

/**
 * The image is a full address built on the viewer's origin, unlike the icon paths above, which are
 * relative.
 */
export function bankRecord({ world, viewer }: Asker, { id, name }: PaymentBank) {
  return { id, name: nameIn(world, name), image: `${viewer.origin}/media/payments/bank-${id}.svg` };
}

/** As the multi-seller checkout lists it. */
export function marketplacePayment(basket: Basket, { method, bank }: ChosenPayment) {
  return {
    payment_id: method.id,
    name: method.name,
    description: method.description ?? '',
    price: method.surcharge ?? 0,
    icon: paymentIconPath(method),
    icon_mobile: paymentIconPath(method),
    banks_available: Boolean(method.hasBanks),
    available_on_marketplace: Boolean(method.forSellers),
    available_on_legacy: basket.sellers.includes(RETAILER),
    bank_id: bank?.id ?? null,
    bank_name: bank ? nameIn(basket.world, bank.name) : null,
    front_parameters: frontParametersOf(method),
  };
}

/** As the retailer's own cart and placed orders list it: a group of one method. */
export function paymentGroup(asker: Asker, payment: ChosenPayment) {
  const { method } = payment;
  // The sort order is found by identity, so the method has to be the very object from
  // PAYMENT_METHODS; a copy would get -1.
  return {
    id: method.id,
    sort_order: PAYMENT_METHODS.indexOf(method),
    default_group: method.id === PaymentId.BLIK,
    display_name: method.name,
    display_description: method.description ?? '',
    icon: paymentIconPath(method),
    payment: [paymentMethod(asker, payment)],
  };
}

function paymentMethod(asker: Asker, { method, bank }: ChosenPayment) {
  return {
    id: method.id,
    display_name: method.name,
    amount: method.surcharge ?? 0,
    type: { code: method.code, display_name: method.name },
    strategies: method.strategies ?? [],
    has_private_strategy: method.strategies?.includes('ONLY_PRIVATE') ?? false,
    is_installment: method.kind === 'instalments' || method.kind === 'leasing',
    front_parameters: frontParametersOf(method),
    _links: method.hasBanks ? { banks: { href: `/api/payments/methods/banks/${method.id}` } } : {},
    _embedded: { bank: bank ? bankRecord(asker, bank) : null },
  };
}
