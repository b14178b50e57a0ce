import { cartShares, isAfter, type Step, type StepRefusal } from '../../cartShares';
import { fail } from '../../http';
import { hex } from '../../rng';
import type { Cart, CartLine, Offer } from '../../world';
import { type Basket, type PricedLine, priceCart } from './basket';
import { piecesFor, refusalOfAdding, refusalOfQuantity } from './cartRefusals';
import { priceOf } from '../catalogue/price';

/** What is asked for when an offer goes into the cart. */
export type Wish = Pick<CartLine, 'quantity' | 'store' | 'transport_type' | 'payment_type' | 'amount' | 'message'>;

/** Call it after every change of a cart: an order for an earlier version is refused. */
export function touch({ cart, world, viewer: { customer } }: Basket): void {
  cart.version += 1;
  // A remembered cart that the customer hasn't decided about yet isn't overwritten.
  if (customer && !world.carts[customer.remembered_cart ?? '']?.lines.length) customer.remembered_cart = cart.id;
}

/** An offer that is there already gets more pieces. */
export function addLine(basket: Basket, offer: Offer, wish: Wish): CartLine {
  const { cart, world, viewer } = basket;
  const refusal = refusalOfAdding(priceCart(world, cart, viewer), offer, wish);
  if (refusal) fail(400, refusal);

  let line = cart.lines.find((other) => other.offer === offer.id);
  if (line) line.quantity += wish.quantity;
  else {
    const known = priceOf(world, offer, viewer).gross;
    line = { ...wish, key: hex(world.rng, 32), offer: offer.id, known_price: known };
    cart.lines.push(line);
  }
  linesChanged(basket);
  return line;
}

/** 0 removes the line. */
export function setQuantity(basket: Basket, priced: PricedLine, quantity: number): void {
  const refusal = quantity > priced.quantity && refusalOfQuantity(basket, priced.offer, { ...priced.line, quantity });
  if (refusal) fail(400, refusal);
  priced.line.quantity = quantity;
  basket.cart.lines = basket.cart.lines.filter((line) => line.quantity > 0);
  linesChanged(basket);
}

export function lineByKey({ lines }: Basket, key: string): PricedLine {
  return lines.find(({ line }) => line.key === key) ?? fail(400, 'tkz.cart.info.item_not_found');
}

/** Leaves nothing of the cart but its id: after an order too. */
export function emptyCart(cart: Cart): void {
  const { id, version } = cart;
  for (const key of Object.keys(cart)) delete cart[key as keyof Cart];
  Object.assign(cart, { id, version: version + 1, lines: [], codes: [], gift_cards: [], transports: {} });
}

/** Takes over today's prices. */
export function recalculate(basket: Basket): void {
  for (const { line, offer } of basket.lines) line.known_price = priceOf(basket.world, offer, basket.viewer).gross;
  touch(basket);
}

export function isShort({ world, viewer }: Basket, { offer, line }: PricedLine): boolean {
  return piecesFor(world, offer, line.store, viewer.now) < line.quantity;
}

/** Why the customer can't be at this step; the summary's is also why no order is taken. */
export function refusalOfStep(basket: Basket, step: Step): StepRefusal | undefined {
  const { lines, world, viewer } = basket;
  if (lines.length === 0) return { error_code: 'cart_empty', to_step: 'list' };
  if (lines.some(({ line, offer }) => line.known_price !== priceOf(world, offer, viewer).gross)) {
    const back = step === 'payment' ? undefined : 'list';
    return { error_code: 'cart_require_recalculate', need_recalculate: true, to_step: back };
  }
  if (isAfter(step, 'list') && lines.some((line) => isShort(basket, line))) {
    return { error_code: 'cart_item_no_stock', to_step: 'list' };
  }
  for (const share of cartShares()) {
    const refusal = share.check?.(basket, step);
    if (refusal) return refusal;
  }
  return undefined;
}

function linesChanged(basket: Basket): void {
  const { world, cart, viewer } = basket;
  if (cart.lines.length === 0) return emptyCart(cart);
  const changed = priceCart(world, cart, viewer);
  for (const share of cartShares()) share.linesChanged?.(changed);
  touch(changed);
}
