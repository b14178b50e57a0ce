import type { Basket } from './model/cart/basket';
import type { CartTotals } from './model/cart/cartTotals';
import type { Alert } from './views/cartAlerts';
import type { StepView } from './views/cartStep';
import type { Grosze } from './world';

export const STEPS = ['list', 'login', 'transport', 'calendar', 'payment', 'address', 'summary'] as const;
export type Step = (typeof STEPS)[number];

/** What a cart costs on top of its lines. */
export interface Charge {
  /** Identifier of the seller whose order carries it. */
  seller: string;
  kind: 'services' | 'warranty' | 'transport' | 'payment';
  amount: Grosze;
}

/** Goes out with status 409. The app needs a text for `Marketplace.Cart.StepValidation.<error_code>`. */
export interface StepRefusal {
  error_code: string;
  to_step?: Step;
  need_recalculate?: boolean;
}

/** What one part of the checkout (services, transport, payment, addresses) adds to the cart. */
export interface CartShare {
  charges?(basket: Basket): Charge[];
  /** The balance of gift cards and vouchers that pay the retailer's cart; it may be more than that costs. */
  credit?(basket: Basket): { giftCards?: Grosze; voucher?: Grosze };
  /** Writes its members into the answer for a step. */
  show?(basket: Basket, view: StepView, totals: CartTotals): void;
  /** Why the step can't be entered yet. */
  check?(basket: Basket, step: Step): StepRefusal | undefined;
  alerts?(basket: Basket, step: Step): Alert[];
  /** The lines have changed: it drops from `basket.cart` what no longer fits them. */
  linesChanged?(basket: Basket): void;
}

let shares: CartShare[] = [];

/** `index.ts` names them: the shares lean on the cart's rules, so those can't import them. */
export function setCartShares(all: CartShare[]): void {
  shares = all;
}

export function cartShares(): CartShare[] {
  return shares;
}

/** Whether `step` comes after `other` in the checkout. */
export function isAfter(step: Step, other: Step): boolean {
  return STEPS.indexOf(step) > STEPS.indexOf(other);
}
