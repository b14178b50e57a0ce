/*
 * Runs the five debug resources against a sandbox through the requests of a visiting guest. The
 * first test fills a cart with two offers and compares what each resource makes of it; the second
 * asks for the services of an empty cart. Each test creates its own sandbox, so no cart carries
 * over from one to the other.
 */
import { expect, it } from 'vitest';
import { createSandbox } from '../../index';
import { visit } from '../../visit';

const PHONE = 90180;
const WASHER = 1000010;

it('tells developers what it reckons with, from the cart as it is', async () => {
  const guest = await visit(createSandbox());
  // The requests go one after another, since the lines are read back below in this order.
  for (const offer_id of [PHONE, WASHER]) await guest('PUT /api/carts/items', { offer_id, quantity: 1 });

  const { data: cart } = await guest('GET /api/debug/cart_debug');
  const [phone, washer] = Object.values(cart.cart_itmes) as { productId: number }[];
  expect([phone!.productId, washer!.productId]).toEqual([9018, 100_001]);
  const { data: stores } = await guest('GET /api/pos/list');
  expect(cart.stocks_pos[9018]).toHaveProperty(String(stores[0].warehouse_id));
  // toMatchObject also compares the length of arrays, so exactly one product is an exception and
  // exactly one box is packed.
  expect(cart.box_packers[0]).toMatchObject({
    exception_products_to_pack: [{ weight: 62_000 }],
    packed_box_list: [{ packed_items: [{ description: expect.any(String) }] }],
    not_packed_products: [[{ weight: 62_000 }]],
  });

  const { data: services } = await guest('GET /api/debug/services');
  expect(services.available.map(({ id }: { id: number }) => id)).toContain(801);
  expect((await guest('GET /api/debug/promotion')).data.promotion_subject.total).toMatchObject({ currency: 'PLN' });
  expect((await guest('GET /api/debug/calendar')).data.days).toHaveLength(4);
  expect((await guest('GET /api/debug/insurance')).data).toHaveLength(2);
});

it('says why a service is not offered', async () => {
  const guest = await visit(createSandbox());
  const { data } = await guest('GET /api/debug/services');
  expect(data.available).toEqual([]);
  expect(data.unavailable[0].log).toEqual(['The cart holds no offer of the shop']);
});
