/*
 * Lets an order be found and changed by what its holder knows: its number with an e-mail, a
 * document's number with a phone, or its unique hash. Changes go in two steps. The validate route
 * compares the PIN and writes the purpose on the order; the route that cancels, adds services or
 * moves the day then calls usePin with that purpose before it changes anything. The order itself
 * carries the permission from one request to the next.
 */
import { fail, type Call, type Routes } from '../../http';
import { askToCancel, isCancellable } from '../../model/orders/customerOrders';
import {
  addableServices,
  addTrackedService,
  changeableDays,
  emailOf,
  isDayChangeable,
  lineKey,
  SAFE_PIN,
  trackedOrder,
  usePin,
} from '../../model/orders/tracking';
import { list, number, object, oneOf, text } from '../../shapes';
import { trackedRecord } from '../../views/trackedOrder';
import type { Order } from '../../world';

/**
 * The same three strings are passed to usePin further down, so a purpose has to be renamed in both
 * places.
 */
const CONTEXT = oneOf('cancel_order', 'add_service', 'change_shipment_date');

/** Orders that are followed without a login. */
export function tracking({ get, post, put }: Routes): void {
  get('orders/trackings/emails', (call) => {
    const { orderNumber, email } = call.filter({ orderNumber: text, email: text });
    const isWanted = (order: Order) => order.number === orderNumber && isSame(emailOf(order), email);
    return trackedRecord(call.world, trackedOrder(call.world, isWanted), call.viewer.origin);
  });
  get('orders/trackings/documents', (call) => {
    const { documentNumber, phone } = call.filter({ documentNumber: text, phone: text });
    const documents = Object.values(call.world.documents);
    // The document must belong to this order and the phone must be that of its main address;
    // either one alone finds nothing.
    const isWanted = ({ id, addresses }: Order) =>
      addresses?.main?.phone === phone &&
      documents.some(({ order, number: own }) => order === id && own === documentNumber);
    return trackedRecord(call.world, trackedOrder(call.world, isWanted), call.viewer.origin);
  });
  get('orders/trackings/autocomplete-form/:hash', (call) => {
    const order = orderOf(call);
    return { order_number: order.number, email: emailOf(order) };
  });

  get('orders/:hash/cancel-possible', (call) => ({ cancelPossible: isCancellable(orderOf(call)) }));
  put('orders/:hash/restrictive-cancel', (call) => {
    const order = orderOf(call);
    // The permission is used before the cancellation is asked for, so a failure here leaves the
    // order as it was.
    usePin(order, 'cancel_order');
    askToCancel(call.sandbox, order);
  });

  get('orders/:hash/change-order-delivery-date', (call) => {
    // One answer fills both fields: a change that is allowed is also free.
    const isAllowed = isDayChangeable(orderOf(call));
    return { change_delivery_date_allowed: isAllowed, free_change_delivery_date_allowed: isAllowed };
  });
  get('delivery-calendars/orders/:id{\\d+}/days', (call) => {
    const order = trackedOrder(call.world, ({ id }) => id === Number(call.params.id));
    return changeableDays(call.sandbox, order).map((day) => ({ id: dayId(day), day, calendar_id: 1, disabled: false }));
  });
  put('delivery-calendars/orders/days', (call) => {
    const { day_id, order_unique_hash } = call.body({ day_id: number, order_unique_hash: text });
    const order = trackedOrder(call.world, ({ unique_hash }) => unique_hash === order_unique_hash);
    // The days are worked out again and searched by number, so a day that has left the list since
    // it was shown gets the 409. That comes before usePin, so a bad day doesn't reach the
    // permission.
    const day = changeableDays(call.sandbox, order).find((one) => dayId(one) === day_id);
    if (!day) fail(409, { errors: ['DAY_NOT_AVAILABLE'] });
    usePin(order, 'change_shipment_date');
    order.delivery.day = day;
  });

  get('orders/trackings/services/:hash', (call) => {
    const order = orderOf(call);
    // Nothing of the first generation is sold any more.
    if (call.version !== 'v2') return [];
    // Each service names the lines it can be added to, by the hashes that lineKey makes.
    return addableServices(call.world, order).map(({ service: { id, name, price }, lines }) => ({
      id,
      display_name: name,
      price,
      order_item_hashes: lines.map((line) => lineKey(order, line).hash),
    }));
  });
  post('orders/trackings/services/:hash', (call) => {
    const { services } = call.body({ services: list(object({ service_id: number, parent_hash: text })) });
    const order = orderOf(call);
    // Used once for the whole list, not once for each service.
    usePin(order, 'add_service');
    for (const { service_id, parent_hash } of services) addTrackedService(call.world, order, service_id, parent_hash);
  });

  // Checks that the purpose is a known one and looks the order up, then replies with nothing. The
  // order is not changed.
  post('safe-access/pin', (call) => {
    const { order_number } = call.body({ order_number: text, context_type: CONTEXT });
    trackedOrder(call.world, ({ number: own }) => own === order_number);
  });
  post('safe-access/validate', (call) => {
    const { order_number, pin, context_type } = call.body({ order_number: text, pin: text, context_type: CONTEXT });
    const order = trackedOrder(call.world, ({ number: own }) => own === order_number);
    if (pin !== SAFE_PIN) fail(403, { errors: ['INVALID_PIN'] });
    // One field holds the purpose, so validating for another one replaces the first.
    order.allowed_by_pin = context_type;
  });
}

function orderOf(call: Call): Order {
  return trackedOrder(call.world, ({ unique_hash }) => unique_hash === call.params.hash);
}

/**
 * The order of arguments matters: only the second, the typed one, is trimmed. "abc" and " ABC "
 * are the same.
 */
const isSame = (a: string, b: string) => a.toLowerCase() === b.trim().toLowerCase();
/**
 * Drops the dashes and reads the rest as one number. It is not turned back into a day; the route
 * that takes it compares it with the numbers of the days on offer.
 */
const dayId = (day: string) => Number(day.replaceAll('-', ''));
