import { expect, it } from 'vitest';
import { createSandbox } from '../../index';
import { pastOrder } from '../../model/orders/past';
import { OrderStatus } from '../../model/orders/statuses';
import { visit } from '../../visit';

async function withPast() {
  const sandbox = createSandbox();
  const api = await visit(sandbox, 'stala@example.test');
  const read = async (path: string, headers?: Record<string, string>) =>
    (await api(`GET /api/${path}`, undefined, headers)).data;
  await read('customers/summaries');
  return { sandbox, world: sandbox.world, api, read, past: (key: string) => pastOrder(sandbox.world, 5007, key) };
}

it('lists a customer’s orders by page, phrase, group and order', async () => {
  const { read } = await withPast();
  const page = { 'pagination-limit': '10', 'pagination-page': '3' };
  expect((await read('customers/orders/search', page)).elements).toHaveLength(5);

  const all = await read('customers/orders/search');
  const counts = all.orders_filters.map(({ order_count }: { order_count: number }) => order_count);
  expect(counts.reduce((sum: number, count: number) => sum + count, 0)).toBe(all.total_count);

  const cancelled = await read('customers/orders/search?filter={"orders_status_groups":[6]}&sort=-total');
  expect(cancelled).toMatchObject({ total_count: 25, elements: [{ _embedded: { status: { name: 'Anulowane' } } }] });
  const [{ number }] = cancelled.elements;
  expect((await read(`customers/orders/search?filter={"phrase":"${number}"}`)).total_count).toBe(1);

  const totals = (await read('customers/orders/search?sort=total')).elements.map(
    ({ total }: { total: number }) => total,
  );
  expect(totals).toEqual([...totals].sort((a, b) => a - b));
});

it('shows an order to its customer alone', async () => {
  const { sandbox, read, past } = await withPast();
  const path = `orders/customer/${past('in-qx-box').number}/details`;
  expect(await read(path)).toMatchObject({
    status: { status_code: OrderStatus.ON_THE_WAY },
    transport: { code: 'qx_box' },
    qr_code: { pick_up: { type: 'qx_box_qr_code' } },
  });
  const anna = await visit(sandbox, 'anna@example.test');
  expect((await anna(`GET /api/${path}`)).status).toBe(404);
  expect((await (await visit(sandbox))(`GET /api/${path}`)).status).toBe(403);
});

it('cancels an order once, and frees what it had reserved', async () => {
  const { sandbox, world, api, past } = await withPast();
  const order = past('in-progress');
  const [{ offer, place }] = order.lines;
  const reserved = world.stock[offer].reserved[place]!;
  const cancel = async () => (await api(`PUT /api/orders/${order.unique_hash}/cancel`)).status;
  expect([await cancel(), await cancel()]).toEqual([200, 409]);
  sandbox.clock.advance('3d');
  expect(order.history.at(-1)!.status).toBe(OrderStatus.CANCELLED);
  expect(world.stock[offer].reserved[place]).toBe(reserved - 1);
});
