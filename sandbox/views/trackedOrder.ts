import { linkIn, nameIn } from '../model/hostileText';
import { methodOf, paymentOfOrder, productOf, statusOf } from '../model/orders/orders';
import { lookOf, OrderStatus } from '../model/orders/statuses';
import { lineKey } from '../model/orders/tracking';
import { isoTime } from '../model/time';
import type { Order, World } from '../world';
import { cancellation, trackingLink } from './customerOrder';
import { picturePath } from './description';

const { UNPAID, IN_PROGRESS, ON_THE_WAY, READY, REALIZED } = OrderStatus;
const ROAD: string[] = [UNPAID, IN_PROGRESS, ON_THE_WAY, READY, REALIZED];
const EXPECTED: string[] = [UNPAID, IN_PROGRESS, ON_THE_WAY];
const COURIERS: Record<string, string | undefined> = { kurier: 'DPD', dpd_pickup: 'DPD', inpost: 'InPost' };
/** From so many products on, each travels in a parcel of its own. */
const MANY = 3;

/** An order as anybody sees it who knows its number and e-mail address: without names, addresses and documents. */
export function trackedRecord(world: World, order: Order, origin: string) {
  const { history, lines, delivery, total } = order;
  const status = statusOf(order);
  const courier = COURIERS[delivery.code];
  const parcels = lines.length >= MANY ? lines.length : 1;
  return {
    order_number: order.number,
    order_id: order.id,
    unique_hash: order.unique_hash,
    is_during_cancellation: cancellation(order).is_during_cancellation,
    status_trace: history.map(({ status: step, at }) => {
      const { code, name, colour } = lookOf(step);
      const isShipment = step === ON_THE_WAY && courier;
      return {
        status_name: name,
        status_code: code,
        color_hash: colour,
        created_at: isoTime(at),
        ...(isShipment && {
          speditor: { code: courier.toLowerCase(), name: nameIn(world, courier) },
          order_tracking_numbers: Array.from({ length: parcels }, (_, index) => ({
            name: nameIn(world, `${order.number}${index + 1}`),
            link: linkIn(world, trackingLink(order, origin)),
          })),
        }),
      };
    }),
    status_predictions: ROAD.includes(status)
      ? ROAD.slice(ROAD.indexOf(status) + 1)
          .filter((step) => step !== READY || delivery.point)
          .map((step) => ({ name: lookOf(step).name }))
      : [],
    order_items: lines.map((line) => ({
      ...lineKey(order, line),
      display_name: line.name,
      image: picturePath(productOf(world, line), 1),
      quantity: line.quantity,
      sub_items: line.services.map(({ name }) => ({ display_name: name })),
    })),
    payment: { display_status_name: methodOf(paymentOfOrder(world, order)).name, total: { amount: total } },
    // What has arrived, or never will, is expected no more; what was given no day has none here either.
    shipment: delivery.day && EXPECTED.includes(status) ? { delivery_estimated_date: delivery.day } : {},
  };
}
