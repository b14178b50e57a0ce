import { expect, it } from 'vitest';
import { writeComplaint } from '../../complaintSteps';
import { createSandbox } from '../../index';
import { pastComplaint } from '../../model/complaints/pastComplaints';
import { guestOrder, pastOrder } from '../../model/orders/past';
import { visit } from '../../visit';

const TOKEN = { 'x-refund-session': 'one' };

async function atShop(email?: string) {
  const sandbox = createSandbox();
  const api = await visit(sandbox, email);
  await api('GET /api/customers/summaries');
  return { sandbox, world: sandbox.world, api };
}

it('keeps what a guest tells under the token of the complaint, and files it', async () => {
  const { sandbox, world, api } = await atShop();
  const { number: orderNumber, addresses } = guestOrder(sandbox);
  const { email } = addresses!.main!;
  const begin = (body: object, headers = {}) =>
    api('PUT /api/refund-complaint/order-email', body, { ...TOKEN, ...headers });
  expect((await begin({ orderNumber, email: 'inny@example.test' })).status).toBe(404);
  expect((await begin({ orderNumber, email }, { 'x-captcha': 'ABC' })).status).toBe(412);
  expect((await begin({ orderNumber, email })).status).toBe(204);

  const description = { fieldCode: 'description', data: 'Nie działa.' };
  await api('PUT /api/refund-complaint/fields/one', description, TOKEN);
  expect((await api('GET /api/refund-complaint/fields', undefined, { 'x-refund-session': 'two' })).status).toBe(404);
  const refused = await api('POST /api/refund-complaint/save', undefined, TOKEN);
  expect(refused.data.errors).toEqual(expect.arrayContaining(['ITEM_MISSING', 'CLIENT_ADDRESS_MISSING']));
  await writeComplaint(api, 'one');
  const { hash } = (await api('POST /api/refund-complaint/save', undefined, TOKEN)).data;
  expect((await api(`GET /api/refund-complaint/details/${hash}`)).data.orderNumber).toBe(orderNumber);
  const stranger = await visit(sandbox);
  expect((await stranger(`GET /api/refund-complaint/details/${hash}`)).status).toBe(403);
  expect(world.complaintDrafts).toEqual({});
});

it('knows who complains by their order, and lets who has no address yet type one', async () => {
  const { world, api } = await atShop('stala@example.test');
  const { number: orderNumber, addresses } = pastOrder(world, 5007, 'one');
  world.customers[5007].addresses = [];
  const addressFor = async (path: string, body: object) => {
    expect((await api(`PUT /api/refund-complaint/${path}`, body, TOKEN)).status).toBe(204);
    return (await api('GET /api/refund-complaint/address', undefined, TOKEN)).data;
  };
  const own = await addressFor('order-email', { orderNumber, email: addresses!.main!.email });
  expect(own.client_address.street).toBe(addresses!.main!.street);
  const { number: documentNumber, total: amount } = world.shopPurchases[0];
  expect((await addressFor('document-amount', { documentNumber, amount })).client_address).toBeUndefined();
});

it('has two pages of complaints in progress, which end with time or when they are withdrawn', async () => {
  const { sandbox, world, api } = await atShop('stala@example.test');
  const inProgress = async () =>
    (await api('GET /api/refund-complaint/list?filter={"status_type":[1,2]}', undefined, { 'pagination-limit': '5' }))
      .data;
  expect((await inProgress()).pagination).toEqual({ page: 1, limit: 5, total: 8 });
  const { hash } = pastComplaint(world, 'store');
  const finish = { hash, complaintFinishReason: 'Inny', complaintFinishReasonDetails: 'Już działa' };
  expect((await api('PUT /api/refund-complaint/finish', finish)).status).toBe(204);
  expect((await api('PUT /api/refund-complaint/finish', finish)).status).toBe(409);
  sandbox.clock.advance('20d');
  expect((await inProgress()).pagination.total).toBe(0);
});

it('asks what follows from the answers, and forgets those whose question is gone', async () => {
  const { world, api } = await atShop('stala@example.test');
  const begin = async (key: string) => {
    const { number: orderNumber, addresses } = pastOrder(world, 5007, key);
    await api('PUT /api/refund-complaint/order-email', { orderNumber, email: addresses!.main!.email }, TOKEN);
  };
  const ask = async (path: string) => (await api(`GET /api/refund-complaint/${path}`, undefined, TOKEN)).data;
  const answer = (fieldCode: string, data: string) =>
    api('PUT /api/refund-complaint/fields/one', { fieldCode, data }, TOKEN);
  const asked = async () => (await ask('fields/configs')).map(({ code }: { code: string }) => code);

  await begin('one');
  expect(await ask('fields/complaint_area')).toBeNull();
  await writeComplaint(api, 'one', { expected_solution: 'Zwrot produktu i pieniędzy', agree_to_repair: 'Nie' });
  expect(await asked()).toEqual(expect.arrayContaining(['fault_date', 'agree_to_repair', 'agree_to_replacement']));
  await answer('complaint_reason', 'Brakuje części');
  expect(await asked()).not.toContain('fault_date');
  expect(await ask('transports')).toEqual([]);
  const left = (await ask('fields')).map(({ fieldCode }: { fieldCode: string }) => fieldCode);
  expect(left).toContain('claim_type');
  expect(left).not.toContain('fault_date');
  expect(left).not.toContain('transport_code');

  await begin('e-code');
  const [code] = await ask('products');
  await api('PUT /api/refund-complaint/product', { orderItemId: code.orderItemId }, TOKEN);
  expect(await asked()).toContain('digital_product_issue');
});

it('says why something can’t be complained about', async () => {
  const { world, api } = await atShop('stala@example.test');
  const { number: orderNumber, addresses } = pastOrder(world, 5007, 'sold-out');
  await api('PUT /api/refund-complaint/order-email', { orderNumber, email: addresses!.main!.email }, TOKEN);
  const products = (await api('GET /api/refund-complaint/products', undefined, TOKEN)).data;
  const reasons = products.map((it: Record<string, unknown>) => it.disabledReasonCode);
  expect(reasons).toEqual(['refund_complaint', 'cbd', 'refund', null]);
  expect(products[0].disabledReasonObject).toBe(pastComplaint(world, 'locker').hash);
  const { orderItemId } = products[0];
  expect((await api('PUT /api/refund-complaint/product', { orderItemId }, TOKEN)).status).toBe(409);
});
