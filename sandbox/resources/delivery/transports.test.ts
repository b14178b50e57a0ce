import { describe, expect, it } from 'vitest';
import { chooseTransport } from '../../checkoutSteps';
import { createSandbox } from '../../index';
import { PaymentId } from '../../model/payment/paymentMethods';
import { piecesAt } from '../../model/catalogue/stock';
import { visit } from '../../visit';
import type { Product } from '../../world';

const sandbox = createSandbox();
const { world } = sandbox;

async function withCart(fits: (product: Product) => unknown, email?: string) {
  const api = await visit(sandbox, email);
  await api('DELETE /api/carts');
  const add = async (test: typeof fits) => {
    const offer = Object.values(world.offers).find(
      (it) => it.seller === '0' && test(world.products[it.product_id]) && piecesAt(world, it, 'central') > 2,
    )!;
    expect((await api('PUT /api/carts/items', { offer_id: offer.id, quantity: 1 })).status).toBeLessThan(300);
  };
  await add(fits);
  const step = async (name = 'transport') => (await api(`GET /api/mp/carts/step/${name}`)).data;
  return { api, add, step, own: async () => (await step()).legacy_cart };
}
const small = ({ family, traits }: Product) => family === 'sluchawki' && !traits;

describe('transports', () => {
  it('offers a washing machine no lockers and points, nor a QXBox', async () => {
    const { api } = await withCart(({ family, traits }) => family === 'pralki' && traits?.bulky);
    const groups = (await api('GET /api/carts/transport-groups')).data;
    expect(new Set(groups.map((it: any) => it.transport[0].type.code))).toEqual(new Set(['kurier', 'pos']));
    expect(JSON.stringify(groups)).not.toContain('QX Box');
  });

  it('holds the payment step back until transport and point are there, and forgets point and day with the transport', async () => {
    const { api, step, own } = await withCart(small);
    expect(await step('payment')).toMatchObject({ error_code: 'cart_transport_required', to_step: 'transport' });
    await chooseTransport(api, { code: 'inpost', point: null });
    expect(await step('payment')).toMatchObject({ error_code: 'cart_pickup_point_required' });

    await chooseTransport(api, { code: 'inpost' });
    expect((await own())._embedded).toMatchObject({ deliveryInpost: { id: 'WAW01M' }, shipmentDate: '2026-03-17' });
    for (const id of ['WAW03M', 'PLWAW01', '__proto__']) {
      expect((await api('POST /api/carts/deliveries/inpost/statuses', { id })).status).toBe(409);
    }
    await chooseTransport(api, { code: 'Odbior', point: null, day: null });
    expect((await own())._embedded).toMatchObject({ deliveryInpost: null, deliveryPos: null, shipmentDate: null });
  });

  it('adds the surcharges of day and hours, and takes a day back that a new postcode rules out', async () => {
    const { api, own } = await withCart(small);
    await chooseTransport(api);
    const before = (await own()).total;
    await api('POST /api/delivery-calendars/carts/days', { day_id: 20260317, time_range_id: 4 });
    expect((await own()).total - before).toBe(1999);
    expect((await api('POST /api/delivery-calendars/carts/days', { day_id: 20260322 })).status).toBe(409);

    expect((await api('POST /api/carts/postcodes', { postcode: '70-100' })).status).toBe(204);
    expect(await own()).toMatchObject({ total: before, is_delivery_calendar_selected_day_conflict: true });
  });

  it('closes the days before a slow payment arrives, and takes back one that was chosen', async () => {
    const { api, own } = await withCart(small);
    const path = '/api/delivery-calendars/carts/days';
    const firstOpen = async (purpose = '') =>
      (await api(`GET ${path}${purpose}`)).data.find((it: any) => !it.disabled).id;
    await chooseTransport(api);
    await api('PUT /api/mp/carts/payments', { payment_id: PaymentId.WIRE_TRANSFER });

    expect([await firstOpen(), await firstOpen('/days-without-payment')]).toEqual([20260319, 20260317]);
    expect(await own()).toMatchObject({
      is_delivery_calendar_selected_day_conflict: false,
      _embedded: { shipmentDate: null },
    });
    expect((await api(`POST ${path}`, { day_id: 20260318 })).status).toBe(409);

    await api(`POST ${path}`, { day_id: 20260319 });
    expect((await own())._embedded.shipmentDate).toBe('2026-03-19');
    const filter = JSON.stringify({ paymentId: PaymentId.WIRE_TRANSFER });
    expect((await api(`GET /api/carts/calendars/day/availability?filter=${filter}`)).status).toBe(204);
  });

  it.each([
    ['99-999', 11, 'POSTCODE_NOT_EXIST'],
    ['70-100', 12, 'TRANSPORT_NOT_AVAILABLE_FOR_POSTCODE'],
  ])('refuses %s for group %i', async (postcode, transport_method, error_code) => {
    const { api } = await withCart(small);
    expect((await api('POST /api/carts/postcodes', { postcode, transport_method })).data).toEqual({ error_code });
  });

  it('lists a QXBox under its store’s id, until something too large joins the cart', async () => {
    const { api, add, step } = await withCart(small);
    const entries = async () =>
      (await api('GET /api/pos/list/search_nearest_by_cart')).data.filter(({ id }: any) => id === 101).length;
    await chooseTransport(api, { code: 'Odbior', point: 101, qxBox: true });
    expect(await entries()).toBe(2);
    await add(({ family, traits }) => family === 'telewizory' && traits?.bulky);
    expect(await entries()).toBe(1);
    expect(await step('payment')).toMatchObject({ error_code: 'cart_qx_box_unfulfilled' });
  });

  it('finds the nearest stores for a guest with an empty cart, by town or postcode', async () => {
    const guest = await visit(sandbox);
    for (const address of ['krakow', '30-001', '32-020 Wieliczka']) {
      const filter = JSON.stringify({ address, distance: '20' });
      const { data } = await guest(`GET /api/pos/list/search_nearest_by_cart?filter=${filter}`);
      expect(data.map(({ city }: any) => city)).toEqual(['Kraków', 'Kraków', 'Kraków']);
    }
  });
});
