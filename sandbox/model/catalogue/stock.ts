/*
 * Works out whether and how a customer can get an offer, from stock counts, product traits and the
 * current time. Free pieces are counted per place, and both the central figure and the list of
 * stores rest on that count. The decision is a chain of early returns, so the order of its checks
 * is the rule: other sellers' offers leave first, then traits that settle the matter without
 * stock, then central pieces, stores and a coming delivery. Each offer passed in needs its own
 * stock entry.
 */
import type { Moment, Offer, World } from '../../world';
import { localTime } from '../time';

export type AvailabilityType =
  'available' | 'not_available' | 'shops_only' | 'preorder' | 'archived' | 'electronic_product' | 'gift_card';

export interface Availability {
  id: number;
  /** The platform's fixed name, by which the app chooses what to show. */
  name: string;
  type: AvailabilityType;
  /** What customers read. */
  display: string;
  colour: string;
}

const GREEN = '#1a7f37';
const AMBER = '#9a5b00';
const GREY = '#5c6470';

/** How many pieces of an offer a place can still give; "central", or a store's id. */
export function piecesAt(world: World, offer: Offer, place: string | number): number {
  const { pieces, reserved } = world.stock[offer.id]!;
  // A place missing from either record counts as 0. With 2 pieces and 3 reserved the difference is
  // -1 and the result 0, which the check for exactly 0 in availabilityOf relies on.
  return Math.max((pieces[place] ?? 0) - (reserved[place] ?? 0), 0);
}

/** The stores that have the offer now, with their pieces. */
export function storesWith(world: World, offer: Offer): { store: number; pieces: number }[] {
  return Object.keys(world.stock[offer.id]!.pieces)
    .filter((place) => place !== 'central')
    .map((store) => ({ store: Number(store), pieces: piecesAt(world, offer, store) }))
    .filter(({ pieces }) => pieces > 0);
}

/** By e-mail, and of plastic. Only the older cards are told by their type. */
const GIFT_CARDS = {
  older: [
    availability(7, 'Karta podarunkowa ekarta', 'gift_card', 'Wysyłka e-mailem', GREEN),
    availability(13, 'Karta podarunkowa', 'gift_card', 'Dostępna', GREEN),
  ],
  newer: [
    availability(14, 'Karta podarunkowa ekarta NEW', 'electronic_product', 'Wysyłka e-mailem', GREEN),
    availability(15, 'Karta podarunkowa plastikowa NEW', 'available', 'Dostępna', GREEN),
  ],
};

export function availabilityOf(world: World, offer: Offer, now: Moment): Availability {
  const { traits = {} } = world.products[offer.product_id]!;
  const central = piecesAt(world, offer, 'central');
  if (offer.seller !== '0') {
    if (central === 0) return availability(12, 'Marketplace - niedostępny', 'not_available', 'Niedostępny', GREY);
    const { days_to_ship: days } = world.sellers[offer.seller]!;
    // The days shape both wording and id: 3 gives "3 dni robocze" and id 23, 5 gives "5 dni
    // roboczych" and id 25.
    const within = days === 1 ? '1 dzień roboczy' : `${days} dni ${days < 5 ? 'robocze' : 'roboczych'}`;
    return availability(20 + days, `Marketplace - Wysyłka w ${within}`, 'available', `Wysyłka w ${within}`, GREEN);
  }
  if (traits.archival) return availability(9, 'Produkt archiwalny QX', 'archived', 'Produkt archiwalny', GREY);
  if (traits.gratis) return availability(16, 'Produkt gratisowy', 'not_available', 'Tylko jako gratis', GREY);
  // Has to come before the electronic check, or an e-mailed card would be shown as a plain code.
  // In each pair the e-mailed card stands first, hence index 0.
  if (traits.gift_card) return GIFT_CARDS[traits.gift_card][traits.electronic ? 0 : 1];
  if (traits.electronic) return availability(6, 'E-Kod', 'electronic_product', 'Kod e-mailem', GREEN);
  // Once the moment has passed, the product goes on to the stock checks like any other.
  if (traits.preorder && traits.preorder > now) {
    const day = localTime(traits.preorder).slice(0, 10).split('-').reverse().join('.');
    return availability(5, 'Przedsprzedaż', 'preorder', `Przedsprzedaż do ${day}`, AMBER);
  }
  // Central pieces of a store_only product don't count here; it is available only if some store
  // has a free piece.
  if (central > 0 && !traits.store_only) return availability(1, 'Dostępny od ręki', 'available', 'Dostępny', GREEN);
  if (storesWith(world, offer).length > 0) {
    return availability(2, 'Produkt tylko w sklepie', 'shops_only', 'Tylko w sklepie', AMBER);
  }
  if (traits.outlet) return availability(10, 'Produkt Archiwalny Outlet', 'not_available', 'Sprzedany', GREY);
  const restock = world.stock[offer.id]!.restock;
  if (restock && restock > now) return availability(4, 'Dostawa 7-14 dni', 'available', 'Dostawa 7-14 dni', AMBER);
  return availability(3, 'Niedostępny', 'not_available', 'Niedostępny', GREY);
}

function availability(id: number, name: string, type: AvailabilityType, display: string, colour: string): Availability {
  return { id, name, type, display, colour };
}
