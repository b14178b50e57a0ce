/*
 * Works out from a cart line which gifts its promotions offer, how they are picked and how much of
 * the choice has been made. Nothing is stored or changed here; each function computes its answer
 * from its arguments. A promotion and the gifts it has given are matched by action id, while a
 * choice and an offer are matched by the offer's index. The choice held by the cart is read in one
 * place, and a missing decision counts as an empty one.
 */
import { gratisItemsOf } from '@/services/cart/contract/cartLines';
import { GratisConstants, type GratisType } from '@/services/cart/contract/constants';
import type { CartElement, CartSubItem } from '@/services/cart/contract/records';
import type { Offer } from '@/services/product/records';
import type { GratisCollection, GratisSelection } from './contract/records';

const UNAVAILABLE = ['not_available', 'shops_only', 'available_on_request', 'archived'];

/**
 * A missing offer counts as unavailable, but an offer without an availability type counts as
 * available.
 */
export function isUnavailable(offer: Offer | null | undefined): boolean {
  return !offer || UNAVAILABLE.includes(offer.availability?.type ?? '');
}

export function collectionsOf(element: CartElement): GratisCollection[] {
  return element.cart_item.gratis_to_choose_v3_collection ?? [];
}

/**
 * Null availability means no limit, so one such offer keeps the collection open. An empty list of
 * offers counts as sold out.
 */
export function isSoldOut({ available_offers: offers }: GratisCollection): boolean {
  return offers.every(({ availability }) => availability === 0);
}

/** What the cart holds of the choice. */
export function decisionOf(gratis: GratisCollection | null | undefined): GratisSelection[] {
  return gratis?.decision?.selected_offers ?? [];
}

export function countOf(selection: readonly GratisSelection[]): number {
  return selection.reduce((count, { quantity }) => count + quantity, 0);
}

/**
 * The order of picks doesn't matter. Equal lengths make the one-way check enough as long as an
 * index appears once in each list.
 */
export function isSameChoice(one: readonly GratisSelection[], other: readonly GratisSelection[]): boolean {
  const isIn = (chosen: GratisSelection) =>
    other.some(({ index, quantity }) => index === chosen.index && quantity === chosen.quantity);
  return one.length === other.length && one.every(isIn);
}

export function isFullyChosen(gratis: GratisCollection): boolean {
  // A collection that allows 0 gifts is complete without any decision.
  return countOf(decisionOf(gratis)) === gratis.number_of_gratis_to_choose;
}

/** The line's gifts that came from this promotion. */
export function itemsOfAction(items: CartSubItem[], actionId: number): CartSubItem[] {
  return items.filter((item) => item.applied_promo_actions?.some(({ id }) => id === actionId));
}

/** The line's promotions that have given it nothing yet. */
export function unusedCollectionsOf(element: CartElement): GratisCollection[] {
  const items = gratisItemsOf(element);
  return collectionsOf(element).filter((gratis) => itemsOfAction(items, gratis.action_id).length === 0);
}

/** How the offers are picked. */
export function gratisTypeOf(gratis: GratisCollection): GratisType {
  const { number_of_gratis_to_choose: count, enforce_uniqueness: isUnique, available_offers: offers } = gratis;
  // Two of five offers give CHECKBOX if each may be taken once, otherwise SELECT. One of five
  // gives RADIO, and one of one gives DEFAULT.
  if (count > 1) return isUnique ? GratisConstants.CHECKBOX : GratisConstants.SELECT;
  return offers.length !== 1 && count === 1 ? GratisConstants.RADIO : GratisConstants.DEFAULT;
}

/** The price of what costs nothing doesn't tell its quantity; the decision does. */
export function quantityOfItem(item: CartSubItem, gratis?: GratisCollection | null): number {
  // A total of 29.97 at 9.99 each gives 3; rounding removes floating-point error. Without a total
  // the quantity is 1.
  if (item.price_gross) return Math.round((item.total ?? item.price_gross) / item.price_gross);
  const index = gratis?.available_offers.find((offer) => offer.product_id === item.product_id)?.index;
  return decisionOf(gratis).find((chosen) => chosen.index === index)?.quantity ?? 0;
}
