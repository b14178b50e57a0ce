/*
 * Tests the return endpoints through the sandbox's own API, with a new world for each case so that
 * no filed return leaks into another. A helper signs a customer in, finds past orders by a short
 * key and files returns with a valid body that a case may override. The cases follow a return from
 * the products offered, through refusals and the passing of time, to the question of who may open
 * it.
 */
import { expect, it } from 'vitest';
import { createSandbox } from '../../index';
import { pastOrder } from '../../model/orders/past';
import { visit } from '../../visit';

const SENDER = { firstName: 'Barbara', lastName: 'K', email: 'b@example.test', phonePrefix: '+48', phoneNumber: '1' };

async function withPast(email = 'stala@example.test') {
  const sandbox = createSandbox();
  const api = await visit(sandbox, email);
  const read = async (path: string) => (await api(`GET /api/refund/${path}`)).data;
  // Nothing reads this answer: the request stands here for what it leaves in the sandbox, before
  // `past` looks an order up.
  await api('GET /api/customers/summaries');
  const past = (key: string) => pastOrder(sandbox.world, 5007, key);
  // A piece is numbered `order.id * 1000 + place`, with 50 places for each line of the order.
  // `body` is spread last, so a case replaces just the fields it names, such as `transport`.
  const send = (key: string, body: object = {}, pieces = [0]) => {
    const order = past(key);
    return api('POST /api/refund/', {
      orderUniqueHash: order.unique_hash,
      refundItems: pieces.map((place) => ({ orderItemId: order.id * 1000 + place, reason: 'Nie', attachments: [] })),
      clientAddress: SENDER,
      transport: { transportId: 61 },
      ...body,
    });
  };
  return { sandbox, api, read, past, send };
}

it('offers the ways back that all chosen products fit', async () => {
  const { read, past } = await withPast();
  const namesFor = async (key: string, filter = '') => {
    const { transport_groups } = await read(`second-step-view/${past(key).unique_hash}${filter}`);
    return transport_groups.flatMap(({ transport }: { transport: { name: string }[] }) =>
      transport.map(({ name }) => name),
    );
  };
  expect(await namesFor('one')).toHaveLength(6);
  expect(await namesFor('washer')).toEqual(['Kurier Quendrix']);
});

// Each row departs from the valid request in one respect. The two rows with transport 63 differ in
// the product: the washer is refused with 409, while "one" gets 400 because no `pickupAddress`
// brings a phone number.
it.each([
  ['a piece that was returned already', 409, 'several', {}],
  ['an order that is too old', 409, 'tablet', {}],
  ['what has no parcel', 409, 'e-code', {}],
  ['a way back that the product has no room in', 409, 'washer', { transport: { transportId: 63 } }],
  ['a wrong account', 400, 'one', { bankAccountNumber: '11 1111 1111 1111 1111 1111 1111' }],
  ['a locker without a phone', 400, 'one', { transport: { transportId: 63 } }],
])('refuses %s', async (_, status, key, body) => {
  const { send } = await withPast();
  expect((await send(key, body)).status).toBe(status);
});

it('accepts a return after 2 days and pays it back after 5', async () => {
  const { sandbox, read, send } = await withPast();
  // Places 50 and 51 both belong to the second line, as 50 / 50 and 51 / 50 round down to 1.
  const { hash } = (await send('several', {}, [50, 51])).data;
  const statusNow = async () => (await read(`details/${hash}`)).status.status_name;
  const names = [await statusNow()];
  // The spans add up: the second reading comes 2 + 3 = 5 days after filing.
  for (const span of ['2d', '3d'] as const) {
    sandbox.clock.advance(span);
    names.push(await statusNow());
  }
  expect(names).toEqual(['Zgłoszony', 'Przyjęty', 'Pieniądze zwrócone']);
});

it('shows orders and returns to whoever bought, or knows number and e-mail address', async () => {
  const { sandbox, past, read } = await withPast();
  const { unique_hash, number, addresses } = past('one');
  const [filed] = await read('list-detailed?filter={"status_type": [3]}');
  const guest = await visit(sandbox);
  const open = async () => (await guest(`GET /api/refund/second-step-view/${unique_hash}`)).status;
  const named = (email?: string) =>
    guest(`GET /api/refund/first-step-view?filter=${JSON.stringify({ order_number: number, email })}`);
  // The array is evaluated from left to right, so the last 403 proves that a wrong e-mail address
  // opened nothing.
  expect([await open(), (await named('x@example.test')).status, await open()]).toEqual([403, 404, 403]);
  expect([(await named(addresses!.main!.email)).status, await open()]).toEqual([200, 200]);
  // The guest now knows one order, which does not open a return that belongs to another.
  expect((await guest(`GET /api/refund/details/${filed.hash}`)).status).toBe(403);
});
