/*
 * Works out what a complaint draft can be about and records the chosen item in the draft. A draft
 * points either at an order or at a store purchase; when orderOf gives undefined, itemsOf and
 * areasOf take the store path. itemsOf builds its list anew from the world on every call, putting
 * a block on what cannot be chosen, and chooseItem looks the wanted id up in that same list. The
 * ids must therefore come out the same between listing and choosing. Here chooseItem alone writes
 * to the draft.
 */
import { fail } from '../../http';
import type { Complaint, ComplaintDraft, Moment, Order, Product, World } from '../../world';
import { RETAILER } from '../cart/basket';
import { statusOf } from '../orders/orders';
import { OrderStatus } from '../orders/statuses';
import { piecesOf, returnsOfPiece } from '../returns/returns';
import { DAY } from '../time';
import { isCompleted } from './complaintStatuses';

/** A seller takes complaints in the application for so long after the parcel came. */
const SELLERS_DAYS = 14;
/** Its producer collects it, whoever has sold it. */
const RECALLED = 9012;
const RECALL =
  '<p>Producent sam odbiera ten produkt i zwraca pieniądze. Zadzwoń pod numer <strong>22 300 20 90</strong>.</p>';

/** Something that a complaint can be about. */
export interface ComplaintItem {
  id: number;
  area: 'product' | 'service' | 'transport_service';
  name: string;
  quantity: number;
  offer?: number;
  /** The product that the service belongs to. */
  product?: string;
  block?: { code: string; hash?: string; message?: string };
}

/** By then an order has come, or is late. */
const LONGEST_WAY = 14 * DAY;

/** It has come, or should have. */
export function isComplainable(order: Order, now: Moment): boolean {
  // Unpaid and cancelled orders are turned down first, however old they are. A realized one passes
  // at once; any other passes when more than 14 days have gone since it was created, so not on day
  // 10 but on day 15.
  const status = statusOf(order);
  if (status === OrderStatus.UNPAID || status === OrderStatus.CANCELLED) return false;
  return status === OrderStatus.REALIZED || now - order.created > LONGEST_WAY;
}

type Purchase = Pick<ComplaintDraft, 'order' | 'purchase'>;

/** Products, services and the delivery of the order or of what was bought in a store. */
export function itemsOf(world: World, draft: Purchase): ComplaintItem[] {
  const order = orderOf(world, draft);
  if (!order) {
    const purchase = world.shopPurchases.find(({ number }) => number === draft.purchase)!;
    return purchase.lines.map(({ offer, name }, index) => ({
      id: purchase.id * 100 + index,
      area: 'product',
      name,
      quantity: 1,
      offer,
      block: blockOf(world, draft, { offer, quantity: 1 }),
    }));
  }
  const products = order.lines.map(({ offer, name, quantity }, index): ComplaintItem => {
    // Pieces of this line that have a return. Only when they make up the whole quantity is the
    // line blocked as 'refund'; with 2 of 3 sent back it goes on to blockOf with the full quantity
    // of 3.
    const sentBack = piecesOf(order).filter((it) => it.index === index && returnsOfPiece(world, it.piece).length > 0);
    const block = sentBack.length === quantity ? { code: 'refund' } : blockOf(world, draft, { offer, quantity });
    return { id: order.id * 100 + index, area: 'product', name, quantity, offer, block };
  });
  const services = order.lines.flatMap(({ offer, name: product, services: bought }) =>
    bought.map(({ name, quantity }) => ({ offer, product, name, quantity })),
  );
  // The ids keep to three ranges within an order: for order 12, lines start at 1200, services at
  // 1250, and the delivery is 1299. They stay distinct with at most 50 lines and 49 services.
  return [
    ...products,
    ...services.map((service, index): ComplaintItem => {
      const block = blockOf(world, draft, { ...service, service: service.name });
      return { id: order.id * 100 + 50 + index, area: 'service', ...service, block };
    }),
    {
      id: order.id * 100 + 99,
      area: 'transport_service',
      name: order.delivery.name,
      quantity: 1,
      block: blockOf(world, draft, { quantity: 1 }),
    },
  ];
}

/** What of the purchase the customer may complain about. */
export function areasOf(world: World, draft: Purchase): string[] {
  const order = orderOf(world, draft);
  if (!order || order.seller !== RETAILER) return ['product'];
  const hasServices = order.lines.some(({ services }) => services.length > 0);
  const { code } = order.delivery;
  const way = isFetched(order) ? ['pickup_pos'] : code === 'ekod' ? [] : ['delivery'];
  return ['product', ...way, ...(hasServices ? ['service'] : [])];
}

export function chooseItem(world: World, draft: ComplaintDraft, wanted: number): void {
  const item = itemsOf(world, draft).find(({ id }) => id === wanted) ?? fail(400, { errors: ['UNKNOWN_ITEM'] });
  if (item.block) fail(409, { errors: ['ITEM_IS_BLOCKED'] });
  const service = item.area === 'service' ? item.name : undefined;
  // Undefined values are copied too, so the offer or service of an earlier choice is cleared.
  Object.assign(draft, { item: item.id, offer: item.offer, service });
}

/** A seller's order whose time for complaints is over; a short form takes what there is to say. */
export function isLate(world: World, draft: Purchase, now: Moment): boolean {
  const order = orderOf(world, draft);
  const received = order?.history.find(({ status }) => status === OrderStatus.REALIZED);
  // Exactly 14 days after the first REALIZED entry is still in time. A store purchase has no order
  // and so is never late.
  return Boolean(received && order!.seller !== RETAILER && now > received.at + SELLERS_DAYS * DAY);
}

export function orderOf(world: World, { order }: Purchase): Order | undefined {
  return order === null ? undefined : world.orders[order];
}

export function productOfDraft(world: World, { offer }: Pick<ComplaintDraft, 'offer'>): Product | undefined {
  return offer === undefined ? undefined : world.products[world.offers[offer].product_id];
}

function isFetched({ delivery: { code } }: Order): boolean {
  return code === 'Odbior' || code === 'ozg';
}

/** Each piece can be complained about once at a time. */
function blockOf(
  world: World,
  draft: Purchase,
  { offer, service, quantity }: { offer?: number; service?: string; quantity: number },
): ComplaintItem['block'] {
  const order = orderOf(world, draft);
  if (order && order.history.at(-1)!.status !== OrderStatus.REALIZED) return { code: 'order' };
  // The delivery passes neither offer nor service, so it matches complaints where both are
  // undefined. A complaint about a service does not count against its product, because the service
  // differs.
  const isAbout = (it: Complaint) =>
    it.order === draft.order && it.purchase === draft.purchase && it.offer === offer && it.service === service;
  const open = Object.values(world.complaints).filter((it) => isAbout(it) && !isCompleted(it));
  // With quantity 2, one open complaint leaves room for another, and the second blocks the item; a
  // completed one frees its place again. The quantity must be at least 1, since open[0] is read
  // next.
  if (open.length >= quantity) {
    const { hash, is_on_paper: isOnPaper } = open[0];
    return isOnPaper ? { code: 'ticket_complaint' } : { code: 'refund_complaint', hash };
  }
  if (offer && !service && world.offers[offer].product_id === RECALLED) return { code: 'cbd', message: RECALL };
  return undefined;
}
