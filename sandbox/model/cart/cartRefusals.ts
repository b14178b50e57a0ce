import type { Moment, Offer, World } from '../../world';
import { type Basket, goodsValue, linesOf, type PricedLine, RETAILER } from './basket';
import type { Wish } from './cart';
import { priceOf } from '../catalogue/price';
import { availabilityOf, piecesAt } from '../catalogue/stock';

const MOST_IN_GIFT_CARDS = 200_000;
/** What the shops for customers sell at once; whoever wants more is sent to the business sales. */
const RETAIL_VALUE = 40_000_000;
const RETAIL_PIECES = 40;
/** Of what is on its way to the warehouse. */
const MOST_AWAITED = 5;

/** Why the retailer doesn't take this order from this customer, as the last step before it says. */
export function refusalOfBuyer(basket: Basket): { error_code: string; message: string } | undefined {
  if (goodsValue(basket, RETAILER) > RETAIL_VALUE) {
    return { error_code: 'blacklisted_order', message: 'To zamówienie przekracza wartość sprzedaży detalicznej.' };
  }
  if (linesOf(basket, RETAILER).some(({ quantity }) => quantity > RETAIL_PIECES)) {
    const message = `Cart Limitation: Jednej osobie sprzedajemy najwyżej ${RETAIL_PIECES} sztuk produktu.`;
    return { error_code: 'ERROR_VALIDATE', message };
  }
  return undefined;
}

/** How many pieces a cart can have: of the store, when one is named. */
export function piecesFor(world: World, offer: Offer, store: number | undefined, now: Moment): number {
  if (store) return piecesAt(world, offer, store);
  const { type, name } = availabilityOf(world, offer, now);
  if (['not_available', 'archived', 'shops_only'].includes(type)) return 0;
  return name === 'Dostawa 7-14 dni' ? MOST_AWAITED : piecesAt(world, offer, 'central');
}

/** The platform's message for a line that can't have so many pieces. */
export function refusalOfQuantity({ world, viewer }: Basket, offer: Offer, wish: Wish): string | undefined {
  const { traits } = world.products[offer.product_id];
  const price = wish.amount ?? priceOf(world, offer, viewer).gross;
  if (traits?.plus_months && wish.quantity > 1) return info('same_account_plus_subscription_already_in_cart');
  if (traits?.gift_card && price * wish.quantity > MOST_IN_GIFT_CARDS) {
    return info('gift_card_max_amount_exceeded');
  }
  const pieces = piecesFor(world, offer, wish.store, viewer.now);
  if (pieces >= wish.quantity) return undefined;
  if (wish.store) return 'tkz.ozg.no_stock_cart_alert';
  return info(pieces === 0 ? 'offer_unavailable' : 'not_enough_stock');
}

/** The platform's message for an offer that can't join this cart. */
export function refusalOfAdding(basket: Basket, offer: Offer, wish: Wish): string | undefined {
  const same = basket.lines.find((line) => line.offer === offer);
  if (same && same.line.amount !== wish.amount) return info('disallow_identical_item_different_price');
  const whole = same ? { ...same.line, quantity: same.quantity + wish.quantity } : wish;
  const others = basket.lines.filter((line) => line !== same);
  return refusalOfQuantity(basket, offer, whole) ?? conflictWith(basket, others, offer, wish);
}

function conflictWith({ world, viewer }: Basket, others: PricedLine[], offer: Offer, wish: Wish): string | undefined {
  if (others.length === 0) return undefined;
  const traitsOf = (it: Offer) => world.products[it.product_id].traits ?? {};
  const typeOf = (it: Offer) => availabilityOf(world, it, viewer.now).type;
  const has = (test: (it: Offer) => unknown) => others.some((line) => test(line.offer));
  /** Of a kind that is only ordered with its like. */
  const mixes = (type: string) => has((it) => (typeOf(it) === type) !== (typeOf(offer) === type));
  const isCode = (it: Offer) => typeOf(it) === 'electronic_product' && !traitsOf(it).plus_months;

  if (traitsOf(offer).plus_months) {
    if (has((it) => traitsOf(it).plus_months)) return info('account_plus_subscription_already_in_cart');
    if (mixes('gift_card')) return info('non_account_plus_subscription_already_in_cart');
  }
  if (mixes('preorder')) return info('disallow_pre_order_availability_with_other_offers');
  if (mixes('gift_card')) return info('disallow_electronic_product_availability_with_other_offers');
  if (isCode(offer) && has((it) => it.seller !== RETAILER)) return info('disallow_e_kod_with_other_product');
  if (offer.seller !== RETAILER && has(isCode)) return info('disallow_product_with_e_code');

  const store = others.find(({ line }) => line.store)?.line.store;
  if (store && wish.store && wish.store !== store) return info('disallow_offers_from_different_pos');
  if (store && piecesAt(world, offer, store) === 0) return info('disallow_offers_with_ozg_transport_conflict');
  return mixes('shops_only') ? info('disallow_other_avail_in_cart') : undefined;
}

function info(reason: string): string {
  return `tkz.cart.info.${reason}`;
}
