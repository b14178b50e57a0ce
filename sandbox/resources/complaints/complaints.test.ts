import { expect, it } from 'vitest';
import { createSandbox } from '../../index';
import { pastComplaint } from '../../model/complaints/pastComplaints';
import { guestOrder } from '../../model/orders/past';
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
  const { hash } = (await api('POST /api/refund-complaint/save', undefined, TOKEN)).data;
  expect((await api(`GET /api/refund-complaint/details/${hash}`)).data.orderNumber).toBe(orderNumber);
  const stranger = await visit(sandbox);
  expect((await stranger(`GET /api/refund-complaint/details/${hash}`)).status).toBe(403);
  expect(world.complaintDrafts).toEqual({});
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
