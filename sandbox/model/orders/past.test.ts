import { expect, it } from 'vitest';
import { createSandbox } from '../../index';
import { PAST_ORDERS } from '../../seed/past';
import { visit } from '../../visit';
import { sum } from '../cart/basket';
import { pastOrder } from './past';
import { OrderStatus } from './statuses';

it('gives the regular customer a past at the first visit, which then goes on', async () => {
  const sandbox = createSandbox();
  const { world, clock } = sandbox;
  expect(Object.keys(world.orders)).toHaveLength(0);
  await visit(sandbox, 'stala@example.test');
  const api = await visit(sandbox, 'stala@example.test');
  await api('GET /api/customers/summaries');
  const orders = Object.values(world.orders);
  expect(orders).toHaveLength(PAST_ORDERS.length);
  for (const order of orders) {
    const parts = [...order.lines, ...order.lines.flatMap(({ services }) => services)];
    const goods = sum(parts, ({ price, quantity }) => price * quantity);
    expect(order.total, order.number).toBe(goods + order.delivery.price + order.surcharge);
    expect(order.history.at(-1)!.at, order.number).toBeLessThan(clock.now());
  }
  const washer = pastOrder(world, 5007, 'washer');
  expect(washer.lines[0].services.map(({ months }) => months)).toEqual([undefined, undefined, 36]);

  clock.advance('5d');
  const now = (key: string) => pastOrder(world, 5007, key).history.at(-1)!.status;
  expect(['unpaid', 'in-progress', 'in-qx-box', 'being-cancelled'].map(now)).toEqual([
    OrderStatus.CANCELLED,
    OrderStatus.REALIZED,
    OrderStatus.REALIZED,
    OrderStatus.REALIZED,
  ]);
});
