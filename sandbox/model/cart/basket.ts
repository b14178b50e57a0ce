import type { Call } from '../../http';
import { hex } from '../../rng';
import type { Cart, CartLine, Grosze, Offer, Product, Promotion, World } from '../../world';
import { codesInForce } from './cartCodes';
import { type Gift, giftsOf } from './gratis';
import { priceOf, reduced } from '../catalogue/price';
import type { Viewer } from '../customers/viewer';

export const RETAILER = '0';

/** A cart as somebody sees it at a moment: what every rule and view of buying starts from. */
export interface Basket {
  world: World;
  viewer: Viewer;
  cart: Cart;
  /** As they were when the basket was made; after changing `cart.lines` make a new one. */
  lines: PricedLine[];
  /** Identifiers of those who have a line, the retailer first. */
  sellers: string[];
  /** The viewer is a member of the plus programme, or becomes one with this cart. */
  hasPlus: boolean;
}

export interface PricedLine {
  line: CartLine;
  offer: Offer;
  product: Product;
  seller: string;
  quantity: number;
  /** Of one piece, before codes and the plus programme. */
  listPrice: Grosze;
  /** What one piece costs. */
  price: Grosze;
  /** What makes it cheaper: the best of the codes and the plus programme, never several. */
  reduction: Promotion | 'plus' | null;
  gifts: Gift[];
}

/** The cart of whoever asks; the first question makes it. */
export function basketOf({ world, session, viewer }: Pick<Call, 'world' | 'session' | 'viewer'>): Basket {
  const cart = world.carts[session.cart ?? ''] ?? addCart(world);
  session.cart = cart.id;
  return priceCart(world, cart, viewer);
}

export function addCart(world: World): Cart {
  const id = hex(world.rng, 24);
  return (world.carts[id] = { id, version: 1, lines: [], codes: [], gift_cards: [], transports: {} });
}

export function priceCart(world: World, cart: Cart, viewer: Viewer): Basket {
  const listed = cart.lines.map((line) => {
    const offer = world.offers[line.offer];
    const listPrice = line.amount ?? priceOf(world, offer, viewer).gross;
    const product = world.products[offer.product_id];
    return { line, offer, product, seller: offer.seller, quantity: line.quantity, listPrice };
  });
  const hasPlus =
    (viewer.customer?.plus_until ?? 0) > viewer.now || listed.some(({ product }) => product.traits?.plus_months);
  const codes = codesInForce(world, cart, viewer, listed);

  const lines = listed.map((it): PricedLine => {
    const plus = hasPlus ? priceOf(world, it.offer, viewer).plus : null;
    const candidates: Pick<PricedLine, 'price' | 'reduction'>[] = [
      { price: it.listPrice, reduction: null },
      ...(plus === null ? [] : [{ price: plus, reduction: 'plus' as const }]),
      ...codes
        .filter(({ offers }) => offers.includes(it.offer))
        .map(({ promotion }) => ({ price: reduced(it.listPrice, promotion), reduction: promotion })),
    ];
    const [best] = candidates.sort((a, b) => a.price - b.price);
    return { ...it, ...best, gifts: giftsOf(world, it.line, viewer) };
  });
  const sellers = [...new Set(lines.map(({ seller }) => seller))].sort(
    (a, b) => Number(b === RETAILER) - Number(a === RETAILER),
  );
  return { world, viewer, cart, lines, sellers, hasPlus };
}

export function linesOf({ lines }: Basket, seller: string): PricedLine[] {
  return lines.filter((line) => line.seller === seller);
}

/** What a seller's products cost, with their gifts and after every reduction. */
export function goodsValue(basket: Basket, seller: string): Grosze {
  return sum(linesOf(basket, seller), ({ price, quantity, gifts }) => price * quantity + giftsValue(gifts));
}

export function giftsValue(gifts: Gift[]): Grosze {
  return sum(gifts, ({ price, quantity }) => price * quantity);
}

/** The products of a set's line, each with the hash that its warranties name as their parent. */
export function setItemsOf(world: World, line: CartLine): { hash: string; product: Product }[] {
  const { set_items: items = [] } = world.products[world.offers[line.offer].product_id];
  return items.map(({ product_id: id }) => ({ hash: `${line.key}-${id}`, product: world.products[id] }));
}

export function sum<T>(list: T[], amount: (item: T) => number): number {
  return list.reduce((total, item) => total + amount(item), 0);
}
