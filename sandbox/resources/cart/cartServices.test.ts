/*
 * Checks services and warranties in the cart through requests to a sandbox: what they cost, that
 * sharing keeps them, which ones are refused, and that they leave with their line. Each test gets
 * its own sandbox and one product from `withLine`. The `line` it returns is a snapshot from before
 * any service was added, while `cart` reads the current state.
 */
import { expect, it } from 'vitest';
import { createSandbox } from '../../index';
import { visit } from '../../visit';

const version = (name: string) => ({ Accept: `application/vnd.tkz.api+json;version=${name}` });

/**
 * The offer id is ten times the product id, so 9004 is bought as offer 90_040. `add` hangs a
 * service on this line unless told otherwise; a null parent makes it standalone.
 */
async function withLine(productId: number, quantity = 1, email?: string) {
  const api = await visit(createSandbox(), email);
  await api('PUT /api/carts/items', { offer_id: productId * 10, quantity });
  const cart = async () => (await api('GET /api/carts')).data;
  const [line] = (await cart())._embedded.items.elements;
  const add = async (serviceId: number, parentHash: string | null = line.cart_item.hash) =>
    (await api('PUT /api/carts/services', { serviceId, parentHash }, version('v2'))).status;
  return { api, cart, line, add };
}

// Service 801 hangs on a line of two pieces and 841 stands alone: a guest pays 2 × 4900 + 199 =
// 9999, a member 2 × 2900 + 199 = 5999.
it.each([
  ['a guest', undefined, 2 * 4900 + 199],
  ['a member', 'plus@example.test', 2 * 2900 + 199],
])('charges %s a service for each piece, and a standalone one once', async (_, email, total) => {
  const { cart, add } = await withLine(100_001, 2, email);
  await add(801);
  await add(841, null);
  expect((await cart()).services_total).toBe(total);
});

it('shares a line with its services', async () => {
  const { api, cart, add } = await withLine(100_001);
  await add(801);
  const { services_total: total } = await cart();
  const { url } = (await api('GET /api/carts/sharing')).data;
  await api('DELETE /api/carts', {});
  await api(`PUT /api${url}`, {});
  // The cart was emptied before the link was used, so the services can only come from the share.
  // The first check keeps two zero totals from passing as equal.
  expect([total > 0, (await cart()).services_total]).toEqual([true, total]);
});

it("refuses what doesn't fit, what is there already, and to remove what comes with the product", async () => {
  const { api, cart, add } = await withLine(100_001);
  // The order matters: 801 must be accepted once before its repetition can be refused as a
  // duplicate.
  expect([await add(811), await add(801), await add(801), await add(801, 'other')]).toEqual([400, 204, 400, 400]);
  const [automatic] = (await cart())._embedded.services;
  expect((await api(`DELETE /api/carts/services/${automatic.hash}`)).status).toBe(400);
});

it('keeps one warranty for each item of a set, and drops them with the line', async () => {
  const { api, cart, line, add } = await withLine(9004);
  const [washer, dryer] = line.product_set_items_separated.elements;
  // The hash of the whole set is refused; a warranty needs one of its items as parent.
  expect(await add(41_120)).toBe(400);
  for (const [id, { hash }] of [
    [41_120, washer],
    [42_240, washer],
    [41_120, dryer],
  ]) {
    await add(id, hash);
  }
  const warranties = async () =>
    (await cart())._embedded.services.filter(({ type }: { type: string }) => type === 'warranty');
  // 42_240 has taken the place of 41_120 on the washer, while the dryer keeps its own.
  expect(await warranties()).toMatchObject([{ serviceId: 42_240 }, { serviceId: 41_120 }]);

  // A second product keeps the cart from being empty, so the warranties must vanish with their
  // line and not with the cart.
  await api('PUT /api/carts/items', { offer_id: 90_180, quantity: 1 });
  await api(`POST /api/carts/items/${line.cart_item.hash}/quantity`, { quantity: 0 });
  expect([await warranties(), (await cart()).warranty_total]).toEqual([[], 0]);
});
