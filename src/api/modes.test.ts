import { expect, it } from 'vitest';
import { FrontStartupEvent } from '@/framework/events/appEvents';
import { CloudflareChallengeSolvedEvent, CloudflareChallengeStartEvent } from './events';
import { Api } from './identifiers';
import { ResponseFormat } from './RestClient';
import { startApi } from './testApi';

function start(answer: (request: Request) => Response = () => Response.json({})) {
  const sent: Request[] = [];
  const started = startApi((request) => (sent.push(request), answer(request)));
  return { ...started, sent, lines: () => sent.map(({ method, url }) => `${method} ${url.split('/api')[1]}`) };
}

it('purges what is read, and never sends a write twice', async () => {
  const { api, storage, lines } = start();
  storage.setAuthCredentials('token');
  storage.setPurgeVarnish(true);
  await api.get('/pages?id=1');
  await api.post('/orders');
  expect(lines()).toEqual(['GET /pages?id=1&purge=1', 'GET /pages?id=1', 'POST /orders']);
});

it('makes every address unique while the cache is off', async () => {
  const { api, storage, lines } = start();
  storage.setAuthCredentials('token');
  storage.setCacheState(true);
  await Promise.all([api.get('/pages'), api.get('/pages')]);
  expect(new Set(lines()).size).toBe(2);
});

it("uses the older shop's session in place of tokens when it is hybrid", async () => {
  const { api, container, events, sent, lines } = start(({ url }) =>
    Response.json({}, { status: url.endsWith('/carts') ? 401 : 200 }),
  );
  container.get(Api.HybridIntegrationService).configure({ forceHybrid: true });
  const cart = api.get('/carts');
  await events.trigger(FrontStartupEvent);
  expect((await cart).status).toBe(401);
  expect(lines()).toEqual(['GET /heartbeats', 'GET /carts']);
  expect([sent[1].headers.get('X-Korvo'), sent[1].headers.get('Authorization')]).toEqual(['hybrid', null]);
});

it('sends a challenged request again once the challenge is solved, where one can be shown', async () => {
  let isSolved = false;
  const challenge = { status: 403, headers: { 'cf-mitigated': 'challenge' } };
  const { api, container, events, storage } = start(() => Response.json({}, isSolved ? {} : challenge));
  storage.setAuthCredentials('token');
  events.on(CloudflareChallengeStartEvent, () => {
    isSolved = true;
    events.publish(CloudflareChallengeSolvedEvent);
  });
  expect((await api.get('/carts')).status).toBe(403);
  container.bindInstance(Api.CloudflareChallengeService, { state: { isEnabled: true } });
  expect((await api.get('/carts')).status).toBe(200);
});

it('patches at other services, and reads their answers in the format asked for', async () => {
  const { container, sent } = start(() => new Response('pong'));
  const client = container.get(Api.KorvoRestClient);
  client.setBaseUrl('http://other.test/api');
  client.setQuery('lang=pl');
  expect(
    (await client.patch('/lists/1', { name: 'A' }, { rawResponse: true, headers: { accept: 'unset' } })).data,
  ).toBe('pong');
  expect([sent[0].method, sent[0].url, await sent[0].text(), sent[0].headers.has('accept')]).toEqual([
    'PATCH',
    'http://other.test/api/lists/1?lang=pl',
    '{"name":"A"}',
    false,
  ]);
  expect((await client.get<Blob>('/file', { format: ResponseFormat.BLOB })).data.size).toBe(4);
});
