import { beforeEach, expect, it, vi } from 'vitest';
import { AfterRequestEvent, BeforeRequestEvent } from './events';
import { KorvoRestClient } from './KorvoRestClient';
import { startApi } from './testApi';

let sent: Request[];
let answer: () => Response;

function start() {
  const started = startApi((request) => {
    sent.push(request);
    return answer();
  });
  return { ...started, client: started.container.resolve(KorvoRestClient) };
}

beforeEach(() => {
  sent = [];
  answer = () => Response.json({});
});

it.each([
  ['http://app.test/v1/', '/items', 'http://app.test/v1/items'],
  ['http://app.test/v1', 'items', 'http://app.test/v1/items'],
  ['http://app.test/v1/?old=1#top', 'items?sort=1', 'http://app.test/v1/items?sort=1&page=2'],
  ['http://app.test/v1', '', 'http://app.test/v1?page=2'],
])('joins %s and %s', (baseUrl, resource, expected) => {
  const { client } = start();
  client.setBaseUrl(baseUrl);
  expect(client.getUrl(resource, expected.includes('page') ? { page: 2 } : {})).toBe(expected);
});

it('joins the headers of client and call, lets the hook change them and tells the events', async () => {
  const { client, events } = start();
  const before = vi.fn();
  const after = vi.fn();
  events.on(BeforeRequestEvent, before);
  events.on(AfterRequestEvent, after);
  client.setBaseUrl('http://app.test/');
  client.setBaseHeaders({ 'X-App': 'a', 'X-Kept': 'yes' });
  client.onBeforeRequest(() => expect.unreachable('replaced by the next hook'));
  client.onBeforeRequest(({ context }) => context.headers.set('Authorization', 'Bearer late'));

  answer = () => Response.json({ id: 1 }, { status: 422 });
  const headers = { 'x-app': 'b' };
  const response = await client.put('items', { a: 1 }, { headers });
  expect(response).toMatchObject({ isOk: false, statusCode: 422, data: { id: 1 } });
  const [request] = sent;
  expect(await request?.text()).toBe('{"a":1}');
  expect(request?.headers.get('x-app')).toBe('b');
  expect(request?.headers.get('x-kept')).toBe('yes');
  expect(request?.headers.get('content-type')).toBe('application/json; charset=utf-8');
  expect(request?.headers.get('authorization')).toBe('Bearer late');
  expect(before.mock.lastCall?.[0]).toMatchObject({ context: { isRestClient: true }, requestData: { method: 'PUT' } });
  expect(after.mock.lastCall?.[0]).toMatchObject({ responseData: { status: 422, body: { id: 1 } } });
});

it.each([
  ['no content', () => new Response(null, { status: 204 }), true],
  ['an empty body', () => new Response(''), true],
  ['the page of a server in between', () => new Response('<html>'), false],
])('answers null for %s', async (_, response, isOk) => {
  const { client } = start();
  answer = response;
  expect(await client.put('http://app.test/')).toMatchObject({ isOk, data: null });
});
