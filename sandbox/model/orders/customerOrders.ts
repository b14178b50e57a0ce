import { fail, type Call } from '../../http';
import type { Sandbox } from '../../index';
import type { Customer, Document, Moment, Order, World } from '../../world';
import { repay } from '../payment/repayments';
import { DAY } from '../time';
import { moveStock, paymentOfOrder, setStatus, statusOf } from './orders';
import { OrderStatus } from './statuses';

const { UNPAID, IN_PROGRESS, ON_THE_WAY, READY, REALIZED, CANCELLED } = OrderStatus;

/** How customers filter their orders. */
const STATUS_GROUPS = [
  { id: 1, name: 'Do opłacenia', status: UNPAID },
  { id: 2, name: 'W realizacji', status: IN_PROGRESS },
  { id: 3, name: 'W drodze', status: ON_THE_WAY },
  { id: 4, name: 'Do odbioru', status: READY },
  { id: 5, name: 'Zrealizowane', status: REALIZED },
  { id: 6, name: 'Anulowane', status: CANCELLED },
];

/** Days after the delivery in which something may be sent back. */
const RETURN_DAYS = 30;

export interface OrdersWanted {
  phrase?: string;
  groups?: number[];
  numbers?: string[];
  /** A member, with "-" before it for the highest first. */
  sort?: string;
}

/** A customer's orders, the newest first. */
export function ordersOf(world: World, customer: Customer): Order[] {
  return Object.values(world.orders)
    .filter((order) => order.customer === customer.id)
    .sort((a, b) => b.created - a.created || b.id - a.id);
}

/** The orders that match, and how many of those found by the phrase each group of statuses has. */
export function findOrders(orders: Order[], { phrase, groups, numbers, sort }: OrdersWanted) {
  const found = orders.filter(
    (order) => (!phrase || mentions(order, phrase)) && (numbers?.includes(order.number) ?? true),
  );
  const statuses = STATUS_GROUPS.filter(({ id }) => groups?.includes(id)).map(({ status }) => status as string);
  const shown = statuses.length > 0 ? found.filter((order) => statuses.includes(statusOf(order))) : found;
  const [, isDown, member] = /^(-?)(created_at|total)$/.exec(sort ?? '') ?? [];
  if (member) {
    const value = (order: Order) => (member === 'total' ? order.total : order.created);
    shown.sort((a, b) => (value(a) - value(b)) * (isDown ? -1 : 1));
  }
  return {
    orders: shown,
    // Also with a chosen group, so that "all" keeps its number.
    count: found.length,
    groups: STATUS_GROUPS.map(({ id, name, status }) => ({
      id,
      name,
      order_count: found.filter((order) => statusOf(order) === status).length,
    })).filter(({ order_count }) => order_count > 0),
  };
}

/** The order, for whoever may see it: its customer, or an operator of the shop. */
export function visibleOrder({ world, owner }: Call, isWanted: (order: Order) => boolean): Order {
  const order = Object.values(world.orders).find(isWanted);
  return order && (order.customer === owner.id || owner.operator) ? order : fail(404, { errors: ['ORDER_NOT_FOUND'] });
}

export function isCancellable(order: Order): boolean {
  return !order.cancellation_asked && [UNPAID, IN_PROGRESS].includes(statusOf(order) as typeof UNPAID);
}

/** The store-house answers within two hours. */
export function askToCancel({ clock }: Sandbox, order: Order): void {
  if (!isCancellable(order)) fail(409, { errors: ['ORDER_CANNOT_BE_CANCELLED'] });
  order.cancellation_asked = clock.now();
  for (const step of ['order-unpaid', 'order-sent']) clock.cancel(step, String(order.id));
  clock.schedule('2h', 'order-cancelled', String(order.id));
}

export function handleCancellations(sandbox: Sandbox): void {
  const { world, clock } = sandbox;
  clock.on('order-cancelled', (id) => {
    const order = world.orders[Number(id)];
    const payment = paymentOfOrder(world, order);
    repay(sandbox, order, { isPaid: payment.status === 'paid' });
    if (payment.status === 'waiting_for_payment') {
      payment.amount -= order.total - order.credit;
      if (order.credit > 0) delete payment.voucher;
      if (payment.amount <= 0) payment.status = 'cancelled';
    }
    // Somebody may have paid it since.
    clock.cancel('order-sent', id);
    moveStock(world, order, 'reserved', -1);
    order.cancellation_asked = undefined;
    setStatus(sandbox, order, CANCELLED);
  });
}

export function invoicesOf(world: World, order: Order): Document[] {
  return Object.values(world.documents).filter((document) => document.order === order.id);
}

/** It has arrived, and the days for sending it back aren't over. */
export function isReturnable(order: Order, now: Moment): boolean {
  const { status, at } = order.history.at(-1)!;
  return status === REALIZED && now < at + RETURN_DAYS * DAY;
}

function mentions({ number, lines }: Order, phrase: string): boolean {
  const wanted = phrase.trim().toLowerCase();
  return number.includes(wanted) || lines.some(({ name }) => name.toLowerCase().includes(wanted));
}
