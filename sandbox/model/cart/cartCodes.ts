import type { Cart, Promotion, World } from '../../world';
import type { Basket, PricedLine } from './basket';
import type { Viewer } from '../customers/viewer';

type Listed = Pick<PricedLine, 'offer' | 'product' | 'quantity' | 'listPrice'>;

export interface CodeResult {
  code: string;
  is_valid: boolean;
  has_fulfilled_conditions: boolean;
  conflicted_with: { code: string; promotion_id: number }[];
}

export function runningCodes(world: World, { now, channel }: Viewer): Promotion[] {
  return Object.values(world.promotions).filter(
    (it) => it.code && it.start <= now && now < it.end && it.channels.includes(channel) && it.quantity?.remaining !== 0,
  );
}

/** Capitals don't matter in what a customer types. */
export function promotionOfCode(world: World, viewer: Viewer, code: string): Promotion | undefined {
  return runningCodes(world, viewer).find((it) => it.code === code.trim().toUpperCase());
}

/** The offers among the lines that a code makes cheaper; none while its conditions aren't met. */
export function offersUnder({ action_id: id, whole_cart: wholeCart }: Promotion, lines: Listed[]) {
  if (!wholeCart) return lines.map(({ offer }) => offer).filter(({ promotions }) => promotions.includes(id));
  const own = lines.filter(({ offer, product }) => offer.seller === '0' && !product.traits?.electronic);
  const value = own.reduce((total, { listPrice, quantity }) => total + listPrice * quantity, 0);
  return value >= wholeCart.from ? own.map(({ offer }) => offer) : [];
}

/** The cart's codes that lower a price now. One that waits for the customer's decision doesn't. */
export function codesInForce(world: World, cart: Cart, viewer: Viewer, lines: Listed[]) {
  return appliedCodes({ world, cart, viewer })
    .filter(({ action_id: id }) => id !== cart.contested)
    .map((promotion) => ({ promotion, offers: offersUnder(promotion, lines) }))
    .filter(({ offers }) => offers.length > 0);
}

export function appliedCodes({ world, cart, viewer }: Pick<Basket, 'world' | 'cart' | 'viewer'>): Promotion[] {
  return cart.codes.flatMap((code) => promotionOfCode(world, viewer, code) ?? []);
}

/** The codes in the cart that don't go together with this one. */
export function rivalsOf(basket: Basket, promotion: Promotion): Promotion[] {
  return promotion.exclusive ? appliedCodes(basket).filter((other) => other.exclusive && other !== promotion) : [];
}

/** A code that is unknown, unmet or ruled out by another stays out of the cart. */
export function addCode(basket: Basket, code: string): CodeResult {
  const { world, viewer, cart, lines } = basket;
  const promotion = promotionOfCode(world, viewer, code);
  const result = { code, is_valid: Boolean(promotion), has_fulfilled_conditions: false, conflicted_with: [] };
  if (!promotion || offersUnder(promotion, lines).length === 0) return result;

  const rivals = rivalsOf(basket, promotion);
  if (rivals.length > 0 && promotion.exclusive !== 'higher') {
    const conflicts = rivals.map((rival) => ({ code: rival.code!, promotion_id: rival.action_id }));
    return { ...result, has_fulfilled_conditions: true, conflicted_with: conflicts };
  }
  if (!cart.codes.includes(promotion.code!)) cart.codes.push(promotion.code!);
  if (rivals.length > 0) cart.contested = promotion.action_id;
  return { ...result, has_fulfilled_conditions: true };
}

export function removeCode(basket: Basket, code: string): void {
  const { cart, world } = basket;
  cart.codes = cart.codes.filter((other) => other !== code.trim().toUpperCase());
  const contested = world.promotions[cart.contested ?? 0];
  const isStillContested = contested && cart.codes.includes(contested.code!) && rivalsOf(basket, contested).length > 0;
  if (!isStillContested) delete cart.contested;
}

/** The promotion takes the place of those that it doesn't go with. */
export function overwriteWith(basket: Basket, promotion: Promotion): void {
  for (const rival of rivalsOf(basket, promotion)) removeCode(basket, rival.code!);
  addCode(basket, promotion.code!);
}
