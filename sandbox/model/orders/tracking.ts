import { fail } from '../../http';
import type { Sandbox } from '../../index';
import type { Order, OrderLine, World } from '../../world';
import { isAfterCutOff, isDeliveryDay } from '../delivery/delivery';
import { SERVICES } from '../services/services';
import { DAY, HOUR, localTime, midnight } from '../time';
import { paymentOfOrder, productOf, statusOf } from './orders';
import { OrderStatus } from './statuses';

/** What every customer gets by SMS. */
export const SAFE_PIN = '123456';

/** How many days a courier's calendar shows. */
const DAYS = 10;

/** The order of a link or of the form; whoever knows that much may follow it. */
export function trackedOrder(world: World, isWanted: (order: Order) => boolean): Order {
  return Object.values(world.orders).find(isWanted) ?? fail(404, { errors: ['ORDER_NOT_FOUND'] });
}

/** Anybody may follow an order, but only whoever has its phone may change it, and once for each PIN. */
export function usePin(order: Order, context: string): void {
  if (order.allowed_by_pin !== context) fail(403, { errors: ['PIN_NOT_VALIDATED'] });
  order.allowed_by_pin = undefined;
}

export function emailOf({ addresses }: Order): string {
  return addresses?.main?.email ?? '';
}

export function isWaiting(order: Order): boolean {
  return [OrderStatus.UNPAID, OrderStatus.IN_PROGRESS].includes(statusOf(order) as 'frontend_in_progress');
}

/** The courier can still be told another day. */
export function isDayChangeable(order: Order): boolean {
  return order.delivery.code === 'kurier' && isWaiting(order) && !order.cancellation_asked;
}

export function changeableDays({ clock }: Sandbox, order: Order): string[] {
  if (!isDayChangeable(order)) return [];
  const now = clock.now();
  const first = isAfterCutOff(now) ? 2 : 1;
  return Array.from({ length: DAYS }, (_, index) => midnight(now) + (first + index) * DAY + 12 * HOUR)
    .filter(isDeliveryDay)
    .map((noon) => localTime(noon).slice(0, 10));
}

export function lineKey(order: Order, line: OrderLine): { id: number; hash: string } {
  return { id: order.id * 1000 + order.lines.indexOf(line) * 50, hash: line.key };
}

/** What fits each line and isn't on it yet. */
export function addableServices(world: World, order: Order) {
  if (!isWaiting(order)) return [];
  return SERVICES.map((service) => ({
    service,
    lines: order.lines.filter(
      (line) => service.fits(productOf(world, line)) && !line.services.some(({ code }) => code === service.code),
    ),
  })).filter(({ lines }) => lines.length > 0);
}

export function addTrackedService(world: World, order: Order, id: number, key: string): void {
  const found = addableServices(world, order).find(({ service }) => service.id === id);
  const line = found?.lines.find((one) => one.key === key) ?? fail(409, { errors: ['SERVICE_NOT_AVAILABLE'] });
  const { code, name, price } = found!.service;
  line.services.push({ code, name, price, quantity: line.quantity });
  order.total += price * line.quantity;
  paymentOfOrder(world, order).amount += price * line.quantity;
}
