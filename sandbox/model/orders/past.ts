import type { Sandbox } from '../../index';
import { hex } from '../../rng';
import { COMPANY_ORDERS, GUEST_ORDER, PAST_ORDERS, type PastLine, type PastOrder } from '../../seed/past';
import type { CartAddress, Customer, Moment, Offer, Order, OrderLine, OrderService, World } from '../../world';
import { RETAILER, sum } from '../cart/basket';
import { catalogueOf } from '../catalogue/catalogue';
import { grossPriceOf } from '../catalogue/price';
import { deliveryDay } from '../delivery/delivery';
import { SELLER_TRANSPORTS, transportByCode } from '../delivery/transportTable';
import { paymentMethodOf } from '../payment/paymentMethods';
import { SERVICES } from '../services/services';
import { WARRANTY_GROUPS, warrantiesFor } from '../services/warranties';
import { DAY, HOUR } from '../time';
import { nameIn } from '../hostileText';
import { fileReturn, piecesOf, senderOf } from '../returns/returns';
import { addInvoice, isOfCompany, moveStock } from './orders';
import { OrderStatus } from './statuses';

const { UNPAID, IN_PROGRESS, ON_THE_WAY, READY, REALIZED, CANCELLED } = OrderStatus;

/** What each order went through before, and when after the purchase. */
const ROADS: Record<string, [status: string, after: Moment][]> = {
  [UNPAID]: [[UNPAID, 0]],
  [IN_PROGRESS]: [
    [UNPAID, 0],
    [IN_PROGRESS, HOUR / 4],
  ],
  [CANCELLED]: [
    [UNPAID, 0],
    [CANCELLED, 3 * DAY],
  ],
};
ROADS[ON_THE_WAY] = [...ROADS[IN_PROGRESS], [ON_THE_WAY, DAY]];
ROADS[READY] = [...ROADS[ON_THE_WAY], [READY, 2 * DAY]];
ROADS[REALIZED] = [...ROADS[ON_THE_WAY], [REALIZED, 3 * DAY]];

/** What happens next to those that haven't ended, as to any order. */
const NEXT: Record<string, [job: string, after: Moment][]> = {
  [UNPAID]: [['order-unpaid', 3 * DAY]],
  [IN_PROGRESS]: [['order-sent', 2 * DAY]],
  [ON_THE_WAY]: [['order-received', 4 * DAY]],
  [READY]: [['order-received', 5 * DAY]],
};

/** Makes the orders of a customer who has bought here for long. Everybody else's shop stays as empty as it was. */
export function givePast(sandbox: Sandbox, customer: Customer): void {
  delete customer.has_untold_past;
  for (const past of [...pastOf(customer)].reverse()) addPastOrder(sandbox, customer.id, addressOf(customer), past);
}

/** One that was bought without an account. It is made when somebody first wants it. */
export function guestOrder(sandbox: Sandbox): Order {
  const isTheirs = ({ customer, addresses }: Order) => !customer && addresses?.main?.email === GUEST.email;
  return Object.values(sandbox.world.orders).find(isTheirs) ?? addPastOrder(sandbox, null, { ...GUEST }, GUEST_ORDER);
}

/** The order of that name in the table of `seed/past.ts`. */
export function pastOrder(world: World, customer: number, key: string): Order {
  const own = Object.values(world.orders).filter((order) => order.customer === customer);
  const past = pastOf(world.customers[customer]);
  return own[past.length - 1 - past.findIndex((order) => order.key === key)];
}

function pastOf({ company }: Customer): PastOrder[] {
  return company ? COMPANY_ORDERS : PAST_ORDERS;
}

function addPastOrder(sandbox: Sandbox, customer: number | null, main: CartAddress, past: PastOrder): Order {
  const { world, clock } = sandbox;
  const { daysAgo, status, seller = RETAILER, delivery: way, payment: method } = past;
  // A moment ago, so that nothing is placed in the future.
  const created = clock.now() - daysAgo * DAY - HOUR / 2;
  const [code, point, isQXBox] = way;
  const transport = seller === RETAILER ? transportByCode(code)! : SELLER_TRANSPORTS.find(({ type }) => type === code)!;
  const lines = past.lines.map((line) => lineOf(world, seller, line, created, point));
  const price = seller === RETAILER ? transport.price : world.sellers[seller].shipping_price;
  const surcharge = paymentMethodOf(method)!.surcharge ?? 0;
  const parts = lines.flatMap((line) => [line, ...line.services]);
  const id = (world.lastId += 1);
  const group = hex(world.rng, 32);
  const order: Order = {
    id,
    number: String(26_000_000_000 + id),
    unique_hash: hex(world.rng, 32),
    group,
    customer,
    seller,
    created,
    lines,
    services: [],
    delivery: { code, name: transport.name, price, point, qx_box: isQXBox, day: dayOf(past, created) },
    surcharge,
    total: sum(parts, (part) => part.price * part.quantity) + price + surcharge,
    credit: 0,
    addresses: { main },
    // Some are ready sooner than others.
    history: ROADS[status].map(([stage, after]) => ({
      status: stage,
      at: Math.min(created + after, clock.now() - HOUR / 4),
    })),
    cancellation_asked: past.isBeingCancelled ? created + 2 * HOUR : undefined,
  };
  world.orders[id] = order;
  const isPaid = status !== UNPAID && status !== CANCELLED;
  const paid = isPaid ? 'paid' : status === CANCELLED ? 'cancelled' : 'waiting_for_payment';
  world.orderGroups[group] = {
    hash: group,
    orders: [id],
    payments: [{ method, orders: [id], amount: order.total, status: paid, changes: 0 }],
  };
  const hasInvoice = past.hasInvoice || (status === REALIZED && isOfCompany(order));
  const invoices = past.hasAdvanceInvoices ? ['advance', 'advance', 'final'] : hasInvoice ? ['invoice'] : [];
  for (const [index, type] of invoices.entries()) {
    addInvoice(world, order, type, created + DAY, index > 0 ? `/${index + 1}` : '');
  }
  addReturn(sandbox, order, past);
  if (status === UNPAID || status === IN_PROGRESS) moveStock(world, order, 'reserved', 1);
  for (const [name, after] of NEXT[status] ?? []) world.jobs.push({ at: created + after, name, key: String(id) });
  return order;
}

/** Sellers promise none. */
function dayOf({ seller, status, delivery: [code] }: PastOrder, created: Moment): string | undefined {
  const isPromised =
    !seller && code === 'kurier' && [IN_PROGRESS, ON_THE_WAY].includes(status as 'frontend_on_the_way');
  return isPromised ? new Date(deliveryDay(created, 3)).toISOString().slice(0, 10) : undefined;
}

/** It came to mind on the day after the parcel did. */
function addReturn(sandbox: Sandbox, order: Order, past: PastOrder): void {
  const { world } = sandbox;
  const at = order.created + 4 * DAY;
  if (past.sentBack !== undefined) {
    const method = order.seller !== RETAILER ? undefined : past.isSentBackInStore ? 'ZWR' : 'zwrot';
    const { piece, line } = piecesOf(order).find(({ index }) => index === past.sentBack)!;
    const photos = [1, 2].map((number) => ({
      hash: hex(world.rng, 32),
      filename: nameIn(world, `image${number}.jpeg`),
    }));
    const info = nameIn(world, 'W sklepie wyglądało inaczej, na zdjęciach pokazuję różnicę.');
    const returned = { piece, offer: line.offer, reason: 'Produkt nie spełnia oczekiwań', info, photos };
    fileReturn(sandbox, order, { lines: [returned], method, sender: senderOf(order), bank_account: '' }, at);
  }
}

function lineOf(world: World, seller: string, line: PastLine, at: Moment, point?: string): OrderLine {
  const { quantity = 1, services = [], warranty } = line;
  const offer = offerOf(world, seller, line.product);
  const price = grossPriceOf(world, offer, at).gross;
  const { name } = world.products[offer.product_id];
  const bought: OrderService[] = services
    .map((id) => SERVICES.find((service) => service.id === id)!)
    .map((service) => ({ code: service.code, name: service.name, quantity, price: service.price }));
  if (warranty) {
    const [months, isMonthly] = warranty;
    const payment = isMonthly ? 'installment' : 'one_time';
    const chosen = warrantiesFor(price).find((it) => it.months === months && it.payment === payment)!;
    const group = WARRANTY_GROUPS.find(({ id }) => id === chosen.group)!;
    bought.push({ code: `OCH-${chosen.id}`, name: group.name, quantity, price: chosen.price, months });
  }
  const place = point && world.stores[Number(point)] ? point : 'central';
  return { key: hex(world.rng, 32), offer: offer.id, name, quantity, price, place, services: bought };
}

/** A family's most popular product as the seller sells it, or the one with that id. */
export function offerOf(world: World, seller: string, product: number | string): Offer {
  const { root, productsOf } = catalogueOf(world);
  const isTheirs = (offer: Offer) => offer.seller === seller;
  const offers = Object.values(world.offers).filter(isTheirs);
  if (typeof product === 'number') return offers.find(({ product_id }) => product_id === product)!;
  const wanted = productsOf(root.id).filter(({ family, traits }) => family === product && !traits);
  const sold = new Map(offers.map((offer) => [offer.product_id, offer]));
  return wanted.map(({ product_id }) => sold.get(product_id)).find(Boolean) ?? offers[0];
}

const GUEST: CartAddress = {
  address_type: 'main',
  client_type: 'person',
  first_name: 'Karol',
  last_name: 'Nowak',
  email: 'gosc@example.test',
  phone: '500600700',
  phone_prefix: '+48',
  street: 'ul. Długa',
  house_number: '3',
  postcode: '00-123',
  city: 'Warszawa',
  country: 'pl',
};

export function addressOf({ email, firstname, lastname, phone, company, addresses: [home] }: Customer): CartAddress {
  return {
    address_type: 'main',
    ...(company
      ? { client_type: 'company', company_name: company.name, nip: company.nip }
      : { client_type: 'person', first_name: firstname, last_name: lastname }),
    email,
    phone,
    phone_prefix: '+48',
    street: home.street,
    house_number: home.house,
    apartment_number: home.flat,
    postcode: home.postcode,
    city: home.city,
    country: 'pl',
  };
}
