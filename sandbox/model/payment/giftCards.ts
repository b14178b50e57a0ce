import { fail } from '../../http';
import type { GiftCard, OrderGroup, World } from '../../world';
import { type Basket, RETAILER, sum } from '../cart/basket';
import { totalsOf } from '../cart/cartTotals';

/** The customer's own, and those that were registered with this cart. */
export function giftCardsOf({ world, cart, viewer }: Basket): GiftCard[] {
  const numbers = new Set([...(viewer.customer?.gift_cards ?? []), ...(cart.registered_gift_cards ?? [])]);
  return [...numbers]
    .map((number) => world.gift_cards[number])
    .filter((card) => card.balance > 0 && card.expires > viewer.now);
}

/** In the order in which they pay. */
export function activeGiftCards(basket: Basket): GiftCard[] {
  const cards = giftCardsOf(basket);
  return basket.cart.gift_cards.flatMap((number) => cards.find((card) => card.number === number) ?? []);
}

/** Nobody learns whether a number exists without its PIN. */
export function openGiftCard(world: World, number: string, pin: string): GiftCard {
  const card = Object.hasOwn(world.gift_cards, number) ? world.gift_cards[number] : undefined;
  return card?.pin === pin ? card : fail(400, 'Numer karty lub PIN jest nieprawidłowy.');
}

/** A card that is registered pays the cart at once. */
export function registerGiftCard(basket: Basket, number: string, pin: string): void {
  const card = openGiftCard(basket.world, number, pin);
  if (card.expires <= basket.viewer.now) fail(422, 'Ta karta straciła ważność.');
  if (card.balance === 0) fail(422, 'Na tej karcie nie ma już środków.');
  (basket.cart.registered_gift_cards ??= []).push(number);
  setGiftCardActive(basket, number, true);
}

export function setGiftCardActive(basket: Basket, number: string, isActive: boolean): void {
  const { cart } = basket;
  if (!giftCardsOf(basket).some((card) => card.number === number)) fail(404, 'Nie znamy tej karty.');
  cart.gift_cards = [...cart.gift_cards.filter((other) => other !== number), ...(isActive ? [number] : [])];
}

/** For an order: takes from the active cards what they pay of it, and tells how much each did. */
export function spendGiftCards(basket: Basket): NonNullable<OrderGroup['gift_cards']> {
  const { bySeller, voucher } = totalsOf(basket);
  const due = Math.max(bySeller[RETAILER].total - voucher, 0);
  const spent: ReturnType<typeof spendGiftCards> = [];
  for (const card of activeGiftCards(basket)) {
    const part = Math.min(card.balance, due - sum(spent, ({ amount }) => amount));
    if (part === 0) continue;
    card.balance -= part;
    card.history.unshift({ at: basket.viewer.now, type: 'Zakup', amount: part, balance: card.balance });
    spent.push({ number: card.number, amount: part });
  }
  return spent;
}
