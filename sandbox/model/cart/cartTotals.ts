import { createHash } from 'node:crypto';
import { cartShares, type Charge } from '../../cartShares';
import type { Grosze } from '../../world';
import { type Basket, giftsValue, linesOf, type PricedLine, RETAILER, sum } from './basket';

/** `total` is products, subscription and the four charges, less the two discounts. */
export interface Totals extends Record<Charge['kind'], Grosze> {
  /** At list prices, without the plus subscription. */
  products: Grosze;
  subscription: Grosze;
  codeDiscount: Grosze;
  plusDiscount: Grosze;
  total: Grosze;
}

export interface CartTotals extends Totals {
  /** Has the retailer also when he has no line. */
  bySeller: Record<string, Totals>;
  /** Balances, which may be more than the retailer's cart costs. */
  giftCards: Grosze;
  voucher: Grosze;
  /** What is left to pay of the retailer's cart. */
  remaining: Grosze;
}

/** Nothing else adds up a cart. */
export function totalsOf(basket: Basket): CartTotals {
  const charges = cartShares().flatMap((share) => share.charges?.(basket) ?? []);
  const credits = cartShares().map((share) => share.credit?.(basket) ?? {});
  const bySeller = Object.fromEntries(
    [RETAILER, ...basket.sellers].map((seller) => [
      seller,
      addUp(
        linesOf(basket, seller),
        charges.filter((charge) => charge.seller === seller),
      ),
    ]),
  );
  const giftCards = sum(credits, (credit) => credit.giftCards ?? 0);
  const voucher = sum(credits, (credit) => credit.voucher ?? 0);
  const remaining = Math.max(bySeller[RETAILER].total - giftCards - voucher, 0);
  return { ...addUp(basket.lines, charges), bySeller, giftCards, voucher, remaining };
}

/** Differs as soon as the cart or one of its prices does. */
export function checksumOf(basket: Basket): string {
  const lines = basket.lines.map(({ line, quantity, price }) => [line.key, quantity, price]);
  const content = JSON.stringify([basket.cart.version, lines, totalsOf(basket).total]);
  return createHash('sha256').update(content).digest('hex').slice(0, 32);
}

function addUp(lines: PricedLine[], charges: Charge[]): Totals {
  const listed = ({ listPrice, quantity, gifts }: PricedLine) => listPrice * quantity + giftsValue(gifts);
  const saved = ({ listPrice, price, quantity }: PricedLine) => (listPrice - price) * quantity;
  const charged = (kind: Charge['kind']) => sum(charges, (charge) => (charge.kind === kind ? charge.amount : 0));
  const subscription = sum(lines, (line) => (line.product.traits?.plus_months ? listed(line) : 0));
  const plusDiscount = sum(lines, (line) => (line.reduction === 'plus' ? saved(line) : 0));
  return {
    products: sum(lines, listed) - subscription,
    subscription,
    codeDiscount: sum(lines, saved) - plusDiscount,
    plusDiscount,
    services: charged('services'),
    warranty: charged('warranty'),
    transport: charged('transport'),
    payment: charged('payment'),
    total: sum(lines, listed) - sum(lines, saved) + sum(charges, ({ amount }) => amount),
  };
}
