import { drawQRCode } from '../draw/qrCode';
import { RETAILER, sum } from '../model/cart/basket';
import { catalogueOf } from '../model/catalogue/catalogue';
import type { Viewer } from '../model/customers/viewer';
import { invoicesOf, isCancellable, isReturnable } from '../model/orders/customerOrders';
import { methodOf, paymentOfOrder, productOf, statusOf } from '../model/orders/orders';
import { refundsOf } from '../model/orders/refunds';
import { lookOf, OrderStatus } from '../model/orders/statuses';
import { isoTime } from '../model/time';
import { between, rngFor } from '../rng';
import type { CartAddress, Order, OrderLine, OrderService, Point, Store, World } from '../world';
import { picturePath } from './description';
import { offerRecord } from './offer';

const HOUR_PICKUPS = ['ozg', 'prepaid_ozg'];

/** Of a list: the status stands inside, the products are flat. */
export function orderEntry(world: World, order: Order, { origin }: Viewer) {
  return {
    ...common(world, order),
    seller: { name: order.seller === RETAILER ? null : world.sellers[order.seller].name },
    items: order.lines.map((line) => {
      const product = productOf(world, line);
      return {
        name: line.name,
        thumbnail: `${origin}/media/cache/gallery_100_100/${picturePath(product, 1)}`,
        product_id: product.product_id,
        type: product.set_items ? 'set' : 'single',
        is_outlet: Boolean(product.traits?.outlet),
        is_standard_item: true,
      };
    }),
    parent_order_unique_hash: null,
    _embedded: {
      ...cancellation(order),
      status: statusRecord(order),
      trackingLinks: trackingLinks(order, origin),
    },
  };
}

/** By itself: the status stands at the top, the products are whole offers with all that was bought with them. */
export function wholeOrder(world: World, order: Order, viewer: Viewer) {
  const payment = paymentOfOrder(world, order);
  const isOwn = order.seller === RETAILER;
  const services = [...order.services, ...order.lines.flatMap((line) => line.services)];
  const total = (parts: { price: number; quantity: number }[]) => sum(parts, ({ price, quantity }) => price * quantity);
  const { code, name, price, qx_box: isQXBox, day } = order.delivery;
  const status = statusOf(order);
  const isWaiting = status === OrderStatus.READY;
  const main = order.addresses?.main;
  return {
    ...common(world, order),
    status: { ...statusRecord(order), create_date: isoTime(order.history.at(-1)!.at) },
    payment: { display_name: methodOf(payment).name },
    partially_paid_name: order.credit > 0 ? `Karta podarunkowa, ${methodOf(payment).name}` : null,
    transport: {
      code: isQXBox ? 'qx_box' : code,
      display_name: isQXBox ? 'Odbiór w QX Box' : name,
      front_parameters: { show_qx_box: isQXBox ? '1' : '0', qxbox_order: isQXBox ? '1' : '0' },
    },
    transport_address: destination(world, order),
    account_address: main && { ...personOf(main), ...placeOf(main) },
    seller: isOwn ? null : { id: order.seller, name: world.sellers[order.seller].name, is_marketplace: true },
    items: { elements: order.lines.map((line, index) => orderItem(world, order, line, index, viewer)) },
    // Before what loyalty plus takes off, which has an amount of its own.
    items_total: sum(order.lines, ({ price: paid, plus_saving = 0, quantity }) => (paid + plus_saving) * quantity),
    services_total: total(services.filter(({ months }) => !months)),
    warranty_total: total(services.filter(({ months }) => months)),
    transport_total: price + order.surcharge,
    discount_total: 0,
    loyalty_program_discount_total: sum(order.lines, ({ plus_saving = 0, quantity }) => plus_saving * quantity),
    qx_box_pickup_code: isWaiting && isQXBox ? pinOf(order, 6) : null,
    is_proforma_invoice_link_possible_to_display:
      status === OrderStatus.UNPAID && methodOf(payment).kind === 'wire_transfer',
    order_receipt_to_download: isOwn && status === OrderStatus.REALIZED && invoicesOf(world, order).length === 0,
    return_allowed: isReturnable(order, viewer.now),
    return_allowed_by_status: status === OrderStatus.REALIZED,
    trackingLinks: trackingLinks(order, viewer.origin),
    _embedded: { ...cancellation(order), delivery_date: day ?? null },
  };
}

/** What customers are told of each step so far, the oldest first. */
export function orderHistory({ history }: Order) {
  return history.map(({ status, at }) => {
    const { name, code } = lookOf(status);
    return { status_name: name, status_code: code, created_at: isoTime(at) };
  });
}

/** As the notifications show it. */
export function recentOrder(order: Order) {
  const { id, number, unique_hash, delivery, history } = order;
  const { name, color_hash } = statusRecord(order);
  return {
    id,
    number,
    unique_hash,
    status: { name, color_hash, transition_date: isoTime(history.at(-1)!.at) },
    qx_box: { is_qx_box: Boolean(delivery.qx_box), is_qx_box_pws: pickupKind(order) === 'npws_order_received_qr_code' },
  };
}

export function statusRecord(order: Order) {
  const { code, name, colour, type } = lookOf(statusOf(order));
  return { name, color_hash: colour, status_code: code, status_type: type };
}

/** Where a courier tells of the parcel. */
export function trackingLink({ number }: Order, origin: string): string {
  return `${origin}/_sandbox/website?path=/paczka/${number}`;
}

function common(world: World, order: Order) {
  const payment = paymentOfOrder(world, order);
  const invoices = invoicesOf(world, order);
  const refunds = refundsOf(world, order);
  return {
    id: order.id,
    number: order.number,
    unique_hash: order.unique_hash,
    created_at: isoTime(order.created),
    total: order.total,
    // Also with a voucher, which is redeemed before the rest is paid.
    is_payment_change_eligible:
      payment.status === 'waiting_for_payment' && statusOf(order) === OrderStatus.UNPAID && !order.cancellation_asked,
    refund_data: {
      has_refund: refunds.some(({ type }) => type === 'refund'),
      has_complaint: refunds.some(({ type }) => type === 'complaint'),
    },
    invoices: { elements: invoices.map(({ type, hash }) => ({ type, hash })) },
    is_advance_invoice: invoices.some(({ type }) => type === 'advance'),
    invoice_hashes: invoices.map(({ hash }) => hash),
    qr_code: pickupCode(order),
  };
}

export function cancellation(order: Order) {
  const isOver = lookOf(statusOf(order)).type === 3;
  return {
    is_during_cancellation: Boolean(order.cancellation_asked) && !isOver,
    cancellation_possibility: isCancellable(order),
  };
}

function trackingLinks(order: Order, origin: string) {
  const isSent = order.history.some(({ status }) => status === OrderStatus.ON_THE_WAY);
  const hasCourier = isSent && order.delivery.code !== 'ekod' && !HOUR_PICKUPS.includes(order.delivery.code);
  return { elements: hasCourier ? [{ link: trackingLink(order, origin) }] : [] };
}

/** What opens the box or the counter; parcels of other carriers have codes of their own. */
function pickupKind({ delivery: { code, qx_box: isQXBox, point } }: Order): string | undefined {
  if (isQXBox) return 'qx_box_qr_code';
  if (HOUR_PICKUPS.includes(code)) return 'order_number';
  return code === 'Odbior' && point ? 'npws_order_received_qr_code' : undefined;
}

function pickupCode(order: Order) {
  const type = pickupKind(order);
  if (!type || statusOf(order) !== OrderStatus.READY) return null;
  const qr_code_base64 = Buffer.from(drawQRCode(order.number)).toString('base64');
  return { pick_up: { type, qr_code_base64, pin: pinOf(order, 4) } };
}

function pinOf({ number }: Order, digits: number): string {
  return String(between(rngFor('pin', number), 10 ** (digits - 1), 10 ** digits - 1));
}

function orderItem(world: World, order: Order, line: OrderLine, index: number, viewer: Viewer) {
  const { offer, name, quantity, price, plus_saving: saving = 0, services } = line;
  const product = productOf(world, line);
  const { set_items: parts = [] } = product;
  const id = order.id * 1000 + index * 50;
  return {
    type: parts.length > 0 ? 'set' : 'single',
    quantity,
    order_item: {
      id,
      name,
      image: picturePath(product, 1),
      product_id: product.product_id,
      price: price + saving,
      total: price * quantity,
      grouped_discount: { discount_has_account_plus: { amount: saving * quantity } },
      ...refundRecord(world, order, offer),
      _embedded: { offer: offerRecord(world, world.offers[offer], viewer) },
    },
    sub_items: [
      ...parts.map(({ product_id, quantity: pieces }, place) => ({
        id: id + place + 1,
        name: world.products[product_id].name,
        quantity: pieces * quantity,
        refunds: [],
        _embedded: { offer: offerRecord(world, catalogueOf(world).mainOffer(product_id)!, viewer) },
      })),
      ...services.map((service, place) => subItem(service, id + parts.length + place + 1)),
    ],
  };
}

function subItem({ name, quantity, price, months }: OrderService, id: number) {
  return {
    id,
    name,
    quantity,
    price,
    total: price * quantity,
    grouped_discount: { discount_has_account_plus: { amount: 0 } },
    refunds: [],
    refund_data: {},
    _embedded: { service: { type: months ? 'warranty' : 'service', warranty: months ? { duration: months } : null } },
  };
}

function refundRecord(world: World, order: Order, offer: number) {
  const refunds = refundsOf(world, order, offer);
  const labelsOf = (kind: string) => refunds.filter(({ type }) => type === kind).map(({ label }) => label);
  return {
    refunds: refunds.map(({ type, hash }) => ({ type, hash })),
    refund_data: { refund: labelsOf('refund'), complaint: labelsOf('complaint') },
  };
}

/** The box, counter or point where the order waits, else the customer's door. */
function destination(world: World, { addresses, delivery: { point = '', qx_box: isQXBox } }: Order) {
  const door = addresses?.shipping ?? addresses?.main;
  const store = world.stores[Number(point)] as Store | undefined;
  const place: Store | Point | undefined = store ?? world.points[point];
  const contact = door && personOf(door);
  if (!place) return door && { ...contact, ...placeOf(door) };
  const { street, house, postcode, city } = place.address;
  const name = store?.name ?? point;
  return {
    first_name: isQXBox ? `QX Box QX${point}` : name,
    last_name: isQXBox ? name : '',
    street,
    house_number: house,
    apartment_number: null,
    postcode,
    city,
    email: contact?.email,
    phone_number: isQXBox ? '223001010' : contact?.phone_number,
  };
}

function personOf({ first_name, last_name, company_name, email, phone }: CartAddress) {
  return { first_name: first_name ?? company_name ?? '', last_name: last_name ?? '', email, phone_number: phone };
}

function placeOf({ street, house_number, apartment_number, postcode, city }: CartAddress) {
  return { street, house_number, apartment_number: apartment_number || null, postcode, city };
}
