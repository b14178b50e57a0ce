/*
 * Works out which payment methods fit a cart, and which of them pays the retailer's part and which
 * the sellers' part. The cart stores a choice as a bare id and bank, so each read passes through
 * stillOffered and is checked against the methods that fit the cart at that moment. choosePayment
 * makes its checks before its first write, so a refusal leaves the cart as it was.
 */
import { fail } from '../../http';
import type { PaymentChoice } from '../../world';
import { type Basket, goodsValue, linesOf, RETAILER } from './basket';
import { totalsOf } from './cartTotals';
import {
  PAYMENT_METHODS,
  type PaymentBank,
  paymentBankOf,
  PaymentId,
  type PaymentMethod,
  paymentMethodOf,
} from '../payment/paymentMethods';

export interface ChosenPayment {
  method: PaymentMethod;
  bank?: PaymentBank;
}

export function hasSellers({ sellers }: Basket): boolean {
  return sellers.some((seller) => seller !== RETAILER);
}

export function offeredPayments(basket: Basket): PaymentMethod[] {
  const own = linesOf(basket, RETAILER);
  const facts = {
    value: goodsValue(basket, RETAILER),
    hasSellers: hasSellers(basket),
    transport: basket.cart.transports[RETAILER]?.code,
    hasDigital: own.some(({ product }) => product.traits?.electronic),
    hasInstalmentForm: basket.world.controlValues.instalment_form_enabled === '1',
  };
  // A cart without a line of the retailer keeps just the methods that also pay sellers. A method
  // without a fits test has no condition of its own.
  return PAYMENT_METHODS.filter(({ fits, forSellers }) => (own.length > 0 || forSellers) && (fits?.(facts) ?? true));
}

/** A choice counts for as long as the cart is offered its payment. */
export function stillOffered(basket: Basket, choice: PaymentChoice | undefined): ChosenPayment | undefined {
  const method = offeredPayments(basket).find(({ id }) => id === choice?.id);
  return method && { method, bank: paymentBankOf(choice?.bank) };
}

/** What pays the retailer's cart and what the sellers' carts; it is one object where one payment pays both. */
export function paymentsOf(basket: Basket): { own?: ChosenPayment; sellers?: ChosenPayment } {
  const { cart, sellers } = basket;
  if (isCovered(basket)) {
    return {
      own: { method: paymentMethodOf(cart.gift_cards.length > 0 ? PaymentId.GIFT_CARD : PaymentId.TEACHER_CARD)! },
    };
  }
  const main = stillOffered(basket, cart.payment);
  // The sellers' choice counts only beside a valid main one: once cart.payment is no longer
  // offered, both parts come out undefined, whatever seller_payment holds.
  const forSellers = main?.method.forSellers ? main : main && stillOffered(basket, cart.seller_payment);
  return { own: sellers.includes(RETAILER) ? main : undefined, sellers: hasSellers(basket) ? forSellers : undefined };
}

/** Gift cards or a voucher pay for the whole order. */
export function isCovered(basket: Basket): boolean {
  const { remaining, giftCards, voucher } = totalsOf(basket);
  // A free cart also has nothing remaining, hence the test for some credit. A cart of 15000 with
  // gift cards of 20000 is covered, but one seller's line undoes that, since credit is set against
  // the retailer's total alone.
  return remaining === 0 && giftCards + voucher > 0 && !hasSellers(basket);
}

/** The same payment sent again without a bank keeps its bank. */
export function choosePayment(basket: Basket, place: 'payment' | 'seller_payment', id: number, bankId?: number): void {
  const { cart } = basket;
  const { method } = stillOffered(basket, { id }) ?? fail(400, 'tkz.cart.info.payment_not_available');
  // Credits aren't chosen: paymentsOf names them itself once the cart is covered.
  const isCredit = id === PaymentId.GIFT_CARD || id === PaymentId.TEACHER_CARD;
  if (isCredit || (place === 'seller_payment' && !method.forSellers)) fail(400, 'tkz.cart.info.payment_not_available');
  if (bankId && !(method.hasBanks && paymentBankOf(bankId))) fail(400, 'tkz.cart.info.bank_not_available');
  cart[place] = { id, bank: bankId ?? (cart[place]?.id === id ? cart[place].bank : undefined) };
  // Otherwise an old sellers' choice would come back to life in paymentsOf when the main payment
  // later changes to one that doesn't pay sellers.
  if (place === 'payment' && method.forSellers) delete cart.seller_payment;
}
