import { fail } from '../../http';
import type { Sandbox } from '../../index';
import { hex } from '../../rng';
import { topicsOf } from '../../views/customer';
import type { Moment, Order, OrderGroup, OrderLine, OrderPayment, OrderService, Product, World } from '../../world';
import { linesOf, RETAILER, sum, type Basket, type PricedLine } from '../cart/basket';
import { chosenDayOf } from '../delivery/calendar';
import { emptyCart } from '../cart/cart';
import { paymentsOf, type ChosenPayment } from '../cart/cartPayments';
import { servicesInCart } from '../cart/cartServices';
import { totalsOf } from '../cart/cartTotals';
import { spendGiftCards } from '../payment/giftCards';
import { activatePlus } from '../customers/loyalty';
import { paymentMethodOf, type PaymentMethod } from '../payment/paymentMethods';
import { repay } from '../payment/repayments';
import { deliveryOf, rememberPoints } from '../delivery/transports';
import { OrderStatus } from './statuses';

/** The retailer's lines, order by order: bulky things go their own way when the customer has agreed. */
export function splitLines(basket: Basket): PricedLine[][] {
  const lines = linesOf(basket, RETAILER);
  const isApart = ({ product }: PricedLine) => Boolean(basket.cart.is_split && product.traits?.bulky);
  return [lines.filter((line) => !isApart(line)), lines.filter(isApart)].filter((part) => part.length > 0);
}

/** Freezes the cart into orders and their payments, and empties it. */
export function placeOrders(sandbox: Sandbox, basket: Basket, chosen = paymentsOf(basket)): OrderGroup {
  const { world, cart, viewer } = basket;
  const totals = totalsOf(basket);
  const hash = hex(world.rng, 32);
  const own = splitLines(basket).map((lines, index) => freeze(basket, hash, lines, index === 0));
  const others = basket.sellers
    .filter((seller) => seller !== RETAILER)
    .map((seller) => freeze(basket, hash, linesOf(basket, seller), true));
  const orders = [...own, ...others];
  if (sum(orders, ({ total }) => total) !== totals.total) throw new Error("The orders don't add up to their cart");

  let credit = totals.bySeller[RETAILER].total - totals.remaining;
  for (const order of own) credit -= order.credit = Math.min(credit, order.total);
  const voucher = Math.min(totals.voucher, totals.bySeller[RETAILER].total);
  const gift_cards = spendGiftCards(basket);
  rememberPoints(basket);

  const payers = new Map<ChosenPayment, Order[]>();
  for (const order of orders) {
    const payer = (order.seller === RETAILER ? chosen.own : chosen.sellers)!;
    payers.set(payer, [...(payers.get(payer) ?? []), order]);
    world.orders[order.id] = order;
    moveStock(world, order, 'reserved', 1);
    sandbox.clock.schedule('3d', 'order-unpaid', String(order.id));
  }
  const payments = [...payers].map(([{ method, bank }, paid]): OrderPayment => {
    if (bank && viewer.customer) viewer.customer.last_bank = bank.id;
    const amount = sum(paid, (order) => order.total - order.credit);
    const ids = paid.map(({ id }) => id);
    const payment: OrderPayment = {
      method: method.id,
      bank: bank?.id,
      orders: ids,
      amount,
      status: 'waiting_for_payment',
      changes: 0,
    };
    const isOwn = paid.some(({ seller }) => seller === RETAILER);
    return isOwn && voucher > 0 ? { ...payment, voucher: { amount: voucher, wrong_codes: 0 } } : payment;
  });
  for (const payment of payments) settle(sandbox, payment);
  emptyCart(cart);
  return (world.orderGroups[hash] = { hash, orders: orders.map(({ id }) => id), payments, gift_cards });
}

export function orderByHash(world: World, hash: string): Order {
  const order = Object.values(world.orders).find(({ unique_hash }) => unique_hash === hash);
  return order ?? fail(404, { errors: ['ORDER_NOT_FOUND'] });
}

export function paymentOfOrder(world: World, { id, group }: Order): OrderPayment {
  return world.orderGroups[group].payments.find(({ orders }) => orders.includes(id))!;
}

export function methodOf({ method }: { method: number }): PaymentMethod {
  return paymentMethodOf(method)!;
}

export function statusOf(order: Order): string {
  return order.history.at(-1)!.status;
}

/** It can be paid now, or its method changed. */
export function isDue({ status, voucher }: OrderPayment): boolean {
  return status === 'waiting_for_payment' && !voucher;
}

/** Lets orders go that wait for no money, as long as no voucher is to be redeemed first. */
export function settle(sandbox: Sandbox, payment: OrderPayment): void {
  if (!isDue(payment)) return;
  if (payment.amount === 0) markPaid(sandbox, payment);
  else if (isPaidOnReceipt(payment)) release(sandbox, payment);
}

export function markPaid(sandbox: Sandbox, payment: OrderPayment): void {
  payment.status = 'paid';
  release(sandbox, payment);
}

/** Another method for a payment that is still open; its surcharge takes the place of the former's. */
export function changeMethod(sandbox: Sandbox, payment: OrderPayment, method: PaymentMethod, bank?: number): void {
  const [order] = payment.orders.map((id) => sandbox.world.orders[id]);
  const difference = (method.surcharge ?? 0) - order.surcharge;
  order.surcharge += difference;
  order.total += difference;
  Object.assign(payment, {
    method: method.id,
    bank,
    amount: payment.amount + difference,
    changes: payment.changes + 1,
  });
  if (isPaidOnReceipt(payment)) release(sandbox, payment);
}

/** The steps of orders, as jobs of the clock. */
export function handleOrderJobs(sandbox: Sandbox): void {
  const { world, clock } = sandbox;
  clock.on('order-unpaid', (id) => {
    const order = world.orders[Number(id)];
    paymentOfOrder(world, order).status = 'cancelled';
    repay(sandbox, order, { isPaid: false });
    moveStock(world, order, 'reserved', -1);
    setStatus(sandbox, order, OrderStatus.CANCELLED);
  });
  clock.on('order-sent', (id) => {
    const order = world.orders[Number(id)];
    moveStock(world, order, 'reserved', -1);
    moveStock(world, order, 'pieces', -1);
    // What is fetched within the hour has been in its store all the time.
    setStatus(sandbox, order, isInAnHour(order) ? OrderStatus.READY : OrderStatus.ON_THE_WAY);
    if (order.delivery.point && !isInAnHour(order)) clock.schedule('1d', 'order-ready', id);
    clock.schedule('2d', 'order-received', id);
  });
  clock.on('order-ready', (id) => setStatus(sandbox, world.orders[Number(id)], OrderStatus.READY));
  clock.on('order-received', (id) => {
    const order = world.orders[Number(id)];
    paymentOfOrder(world, order).status = 'paid';
    setStatus(sandbox, order, OrderStatus.REALIZED);
    if (isOfCompany(order)) addInvoice(world, order, 'invoice', clock.now());
  });
}

/** With its tax number. Everybody else gets a receipt, unless they ask for more. */
export function isOfCompany({ addresses }: Order): boolean {
  return Object.values(addresses ?? {}).some(({ nip }) => Boolean(nip));
}

export function addInvoice(world: World, order: Order, type: string, created: Moment, ending = ''): void {
  const hash = hex(world.rng, 32);
  const number = `FV/${new Date(order.created).getFullYear()}/${order.id}${ending}`;
  world.documents[hash] = { hash, order: order.id, type, number, created };
}

/** What is paid to a courier or in a store needs no waiting; a transfer and a leasing do. */
function isPaidOnReceipt(payment: OrderPayment): boolean {
  const { isOffline, kind } = methodOf(payment);
  return Boolean(isOffline) && kind !== 'wire_transfer' && kind !== 'leasing';
}

const isInAnHour = ({ delivery }: Order): boolean => delivery.code === 'ozg';

function release(sandbox: Sandbox, payment: OrderPayment): void {
  for (const order of payment.orders.map((id) => sandbox.world.orders[id])) {
    if (statusOf(order) !== OrderStatus.UNPAID) continue;
    sandbox.clock.cancel('order-unpaid', String(order.id));
    sandbox.clock.schedule(isInAnHour(order) ? '1h' : '1d', 'order-sent', String(order.id));
    setStatus(sandbox, order, OrderStatus.IN_PROGRESS);
    const customer = sandbox.world.customers[order.customer ?? 0];
    const months = sum(order.lines, (line) => productOf(sandbox.world, line).traits?.plus_months ?? 0);
    if (customer && months > 0) activatePlus(sandbox, customer, months);
  }
}

export function setStatus({ world, clock, updates }: Sandbox, order: Order, status: string): void {
  order.history.push({ status, at: clock.now() });
  const customer = world.customers[order.customer ?? 0];
  const update = { order_number: order.number, unique_hash: order.unique_hash, status };
  if (customer) updates.publish(topicsOf(customer).order_statuses, update);
}

export function moveStock(world: World, order: Order, count: 'pieces' | 'reserved', sign: 1 | -1): void {
  for (const { offer, place, quantity } of order.lines) {
    const counts = world.stock[offer][count];
    counts[place] = Math.max((counts[place] ?? 0) + sign * quantity, 0);
  }
}

export function productOf(world: World, { offer }: OrderLine): Product {
  return world.products[world.offers[offer].product_id];
}

/** The first order of a seller carries what belongs to no line: delivery, surcharge and services by themselves. */
function freeze(basket: Basket, group: string, priced: PricedLine[], isFirst: boolean): Order {
  const { world, cart, viewer } = basket;
  const [{ seller }] = priced;
  const totals = totalsOf(basket).bySeller[seller];
  const transport = cart.transports[seller];
  const lines = priced.flatMap((line) => freezeLine(basket, line));
  const services = isFirst && seller === RETAILER ? freezeServices(basket, (parent) => !parent) : [];
  const [price, surcharge] = isFirst ? [totals.transport, totals.payment] : [0, 0];
  const parts = [...lines, ...lines.flatMap((line) => line.services), ...services];
  const id = (world.lastId += 1);
  return {
    id,
    number: String(26_000_000_000 + id),
    unique_hash: hex(world.rng, 32),
    group,
    customer: viewer.customer?.id ?? null,
    seller,
    created: viewer.now,
    lines,
    services,
    delivery: {
      code: transport?.code ?? '',
      name: deliveryOf(basket, seller)?.transport.name ?? '',
      price,
      point: transport?.point,
      qx_box: transport?.qx_box,
      day: seller === RETAILER ? chosenDayOf(basket)?.day.date : undefined,
    },
    surcharge,
    total: sum(parts, (part) => part.price * part.quantity) + price + surcharge,
    credit: 0,
    addresses: structuredClone(cart.addresses),
    invoice: cart.invoice,
    history: [{ status: OrderStatus.UNPAID, at: viewer.now }],
  };
}

function freezeLine(basket: Basket, priced: PricedLine): OrderLine[] {
  const { line, product, quantity, price, listPrice, reduction, gifts } = priced;
  const plus_saving = reduction === 'plus' ? listPrice - price : undefined;
  const { code, point } = basket.cart.transports[RETAILER] ?? {};
  const place = String(line.store ?? (code === 'ozg' && point ? point : 'central'));
  const services = freezeServices(basket, (parent) => Boolean(parent?.startsWith(line.key)));
  return [
    { key: line.key, offer: line.offer, name: product.name, quantity, price, plus_saving, place, services },
    ...gifts.map((gift) => ({
      key: `${line.key}-${gift.offer.id}`,
      offer: gift.offer.id,
      name: basket.world.products[gift.offer.product_id].name,
      quantity: gift.quantity,
      price: gift.price,
      place: 'central',
      services: [],
    })),
  ];
}

function freezeServices(basket: Basket, hasParent: (parent: string | null) => boolean): OrderService[] {
  return servicesInCart(basket)
    .filter(({ parent }) => hasParent(parent))
    .map(({ code, name, quantity, price, warranty }) => ({ code, name, quantity, price, months: warranty?.months }));
}
