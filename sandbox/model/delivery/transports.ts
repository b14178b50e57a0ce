import { fail } from '../../http';
import type { Grosze, Point, Store } from '../../world';
import { type Basket, goodsValue, linesOf, RETAILER } from '../cart/basket';
import { placesOf } from './postcodes';
import type { Service } from '../services/services';
import { piecesAt } from '../catalogue/stock';
import { SELLER_TRANSPORTS, type Transport, TRANSPORTS } from './transportTable';

/** What a seller takes less for a parcel that the customer picks up. */
const PICKUP_REBATE = 300;

/** How one seller's lines get to the customer. */
export interface Delivery {
  transport: Transport;
  /** Without the day's surcharge. */
  price: Grosze;
  point?: Point;
  store?: Store;
  /** It waits in the store's QXBox. */
  isQXBox: boolean;
}

/** A choice counts for as long as the cart is offered its transport, and its store can take the cart. */
export function deliveryOf(basket: Basket, seller: string): Delivery | undefined {
  const choice = basket.cart.transports[seller];
  const transport = choice && offeredTransports(basket, seller).find(({ code }) => code === choice.code);
  if (!transport) return undefined;
  const isStore = transport.pickup === 'store';
  return {
    transport,
    price: priceOfTransport(basket, seller, transport),
    point: isStore ? undefined : basket.world.points[choice.point ?? ''],
    store: isStore ? storesFor(basket, transport.isSameDay).find(({ id }) => String(id) === choice.point) : undefined,
    isQXBox: Boolean(choice.qx_box),
  };
}

/** The transports that every line of the seller allows. */
export function offeredTransports(basket: Basket, seller: string): Transport[] {
  const lines = linesOf(basket, seller);
  if (lines.length === 0) return [];
  const hasBulky = lines.some(({ product }) => product.traits?.bulky);
  const table = (seller === RETAILER ? TRANSPORTS : SELLER_TRANSPORTS).filter((it) => it.takesBulky || !hasBulky);
  if (seller !== RETAILER) return table;

  const only = (code: string) => TRANSPORTS.filter((transport) => transport.code === code);
  if (lines.every(({ product }) => product.traits?.electronic)) return only('ekod');
  if (lines.some(({ line }) => line.transport_type === 'szs')) return only('szs_xpress');
  const isFromStore = lines.some(({ line }) => line.store);
  return table.filter((transport) => {
    if (['ekod', 'szs_xpress'].includes(transport.code)) return false;
    if (transport.pickup === 'store') return storesFor(basket, transport.isSameDay).length > 0;
    if (isFromStore || (transport.isSameDay && isAwaited(basket))) return false;
    return reaches(transport, postcodeOf(basket));
  });
}

/** Before the plus programme. */
export function regularPriceOf(basket: Basket, seller: string, transport: Transport): Grosze {
  const { shipping_price, free_shipping_from = Infinity } = basket.world.sellers[seller];
  const isFree = goodsValue(basket, seller) >= free_shipping_from;
  if (seller !== RETAILER) return isFree ? 0 : Math.max(shipping_price - (transport.pickup ? PICKUP_REBATE : 0), 0);
  const hasCode = transport.pickup === 'zabka' && basket.cart.codes.includes('ZABKA');
  return (isFree && transport.isFreeAbove) || hasCode ? 0 : transport.price;
}

export function priceOfTransport(basket: Basket, seller: string, transport: Transport): Grosze {
  return Math.min(regularPriceOf(basket, seller, transport), (basket.hasPlus ? transport.plusPrice : null) ?? Infinity);
}

/** Another transport has another point and another day. */
/** At least one of the retailer's paid transports costs this cart nothing. */
export function isDeliveredFree(basket: Basket): boolean {
  return offeredTransports(basket, RETAILER).some(
    (transport) => transport.price > 0 && priceOfTransport(basket, RETAILER, transport) === 0,
  );
}

export function chooseTransport({ cart }: Basket, seller: string, { code }: Transport): void {
  if (cart.transports[seller]?.code === code) return;
  cart.transports[seller] = { code };
  if (seller !== RETAILER) return;
  delete cart.delivery_day;
  delete cart.delivery_hours;
}

export function choosePoint(basket: Basket, seller: string, code: string): Point {
  const point = Object.hasOwn(basket.world.points, code) ? basket.world.points[code] : undefined;
  if (!point || point.kind !== deliveryOf(basket, seller)?.transport.pickup) {
    fail(409, { error_code: 'POINT_NOT_AVAILABLE', message: `The cart's transport doesn't go to "${code}"` });
  }
  if (point.is_full) fail(409, { error_code: 'POINT_OVERLOADED', message: `${code} takes no more parcels` });
  basket.cart.transports[seller].point = code;
  return point;
}

export function chooseStore(basket: Basket, id: number, qxBoxCode?: string): void {
  const transport = deliveryOf(basket, RETAILER)?.transport;
  const store = transport?.pickup === 'store' && storesFor(basket, transport.isSameDay).find((it) => it.id === id);
  if (!store || (qxBoxCode && !(offersQXBoxes(basket) && qxBoxCode === qxBoxCodeOf(store)))) {
    fail(409, { error_code: 'POS_NOT_AVAILABLE', message: `Store ${id} can't hand this cart out` });
  }
  Object.assign(basket.cart.transports[RETAILER], { point: String(id), qx_box: Boolean(qxBoxCode) });
}

/** The stores that can hand the retailer's lines out; within the hour only those that have them all. */
export function storesFor(basket: Basket, inAnHour = false): Store[] {
  const named = linesOf(basket, RETAILER).find(({ line }) => line.store)?.line.store;
  return Object.values(basket.world.stores).filter(
    (store) => (!named || store.id === named) && (!inAnHour || hasAllLines(basket, store)),
  );
}

export function hasAllLines(basket: Basket, store: Store): boolean {
  const lines = linesOf(basket, RETAILER);
  return lines.length > 0 && lines.every(({ offer, quantity }) => piecesAt(basket.world, offer, store.id) >= quantity);
}

export function qxBoxCodeOf(store: Store): string | undefined {
  return store.qx_box ? `QX${store.id}` : undefined;
}

export function isTooLargeForQXBox(basket: Basket): boolean {
  return linesOf(basket, RETAILER).some(({ product }) => product.traits?.bulky);
}

export function offersQXBoxes(basket: Basket): boolean {
  return Boolean(deliveryOf(basket, RETAILER)?.transport.parameters?.show_qx_box) && !isTooLargeForQXBox(basket);
}

/** What is done at the door takes the retailer's own courier, what is done in a store takes a pickup there. */
export function bringsService({ code, pickup }: Transport, service: Service | undefined): boolean {
  if (service?.type === 'product_hod' || service?.type === 'product_courier') return code === 'kurier';
  return service?.type !== 'at_shop' || pickup === 'store';
}

/** Something is in presale or on its way to the warehouse, so nobody can name a day. */
export function isAwaited(basket: Basket): boolean {
  return linesOf(basket, RETAILER).some(
    ({ product: { traits }, offer, line }) =>
      (traits?.preorder ?? 0) > basket.viewer.now ||
      (!traits?.electronic && !line.store && piecesAt(basket.world, offer, 'central') === 0),
  );
}

/** Of the cart's address; before it has one, what was given for the delivery, or else the customer's own. */
export function postcodeOf({ cart, viewer }: Basket): string | undefined {
  const home = viewer.customer?.addresses.find((address) => address.type === 'shipment' && address.default);
  return (cart.addresses?.shipping ?? cart.addresses?.main)?.postcode ?? cart.postcode ?? home?.postcode;
}

/** A cart without a postcode may still get one that is served. */
export function reaches({ cities }: Transport, postcode: string | undefined): boolean {
  return !cities || !postcode || placesOf(postcode).some((place) => cities.includes(place));
}

export function setPostcode(basket: Basket, postcode: string, transport?: Transport): void {
  const places = /^\d{2}-\d{3}$/.test(postcode) ? placesOf(postcode) : [];
  if (places.length === 0) fail(400, { error_code: 'POSTCODE_NOT_EXIST' });
  if (transport && !reaches(transport, postcode)) fail(400, { error_code: 'TRANSPORT_NOT_AVAILABLE_FOR_POSTCODE' });
  basket.cart.postcode = postcode;
  const saved = basket.cart.addresses?.shipping ?? basket.cart.addresses?.main;
  if (saved) Object.assign(saved, { postcode, city: places.find((place) => place === saved.city) ?? places[0] });
}

/** A cart that has no choice, or whose line was added for a store, needn't be asked. */
export function presetTransport(basket: Basket): void {
  const line = linesOf(basket, RETAILER).find((it) => it.line.store)?.line;
  const offered = offeredTransports(basket, RETAILER);
  if (deliveryOf(basket, RETAILER) || !(line || offered.length === 1)) return;
  const transport = offered.find(({ code }) => code === line?.transport_type) ?? offered[0];
  if (!transport) return;
  chooseTransport(basket, RETAILER, transport);
  if (line && transport.pickup === 'store') chooseStore(basket, line.store!);
}

/** With an order, its points are offered to the customer the next time. */
export function rememberPoints({ cart, viewer: { customer } }: Basket): void {
  if (!customer) return;
  for (const { point, qx_box = false } of Object.values(cart.transports)) {
    if (!point) continue;
    const others = customer.pickup_points?.filter((it) => it.point !== point || Boolean(it.qx_box) !== qx_box) ?? [];
    customer.pickup_points = [{ point, qx_box }, ...others];
  }
}
