import { readFileSync } from 'node:fs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { createSandbox } from './index';
import type { Sandbox } from './index';
import { visit } from './visit';

const OPINION = { object_id: '1', author_nick: 'Magda', title: 'Polecam', content: 'Działa od roku.' };

let sandbox: Sandbox;
let anna: Awaited<ReturnType<typeof visit>>;
beforeEach(async () => {
  sandbox = createSandbox();
  anna = await visit(sandbox, 'anna@example.test');
});

describe('requests', () => {
  it('answers 501 to what it does not know, and lists it', async () => {
    expect((await anna('PUT /api/categories/tree')).status).toBe(501);
    await anna('PUT /api/categories/tree');
    expect([...sandbox.unknown]).toEqual([['PUT /api/categories/tree', 2]]);
  });

  it('answers at each address that was chosen here', async () => {
    const list = readFileSync('docs/addresses.md', 'utf8')
      .match(/^\| `.*?` \|/gm)!
      .join('');
    for (const [, address] of list.matchAll(/`(.*?)`/g)) {
      const url = `/api/${address.replace(/\{\w+\}/g, '1')}`;
      const ask = async (method: string) => (await sandbox.fetch(url, { method })).status;
      expect(await Promise.all(['GET', 'POST', 'PUT', 'DELETE'].map(ask)), address).not.toEqual([501, 501, 501, 501]);
    }
  });

  it.each([
    ['GET /api/pages?filter={"places":"main"}', 'filter.places must be a list'],
    ['GET /api/pages?filter={"places":', 'filter is no JSON'],
    ['GET /api/announcements/list', 'filter.place must be a text'],
    ['GET /_route?path=//', 'is no path'],
    ['GET /api/graphql/product-offer/query?query={search(phrase:"tv"){__typename}}', 'schema'],
    ['POST /api/graphql/product-offer/query', 'query.page', { query: '{search(phrase:"tv",page:0){strategy}}' }],
    ['POST /api/customers/registration', 'body.email must be an e-mail address', { email: ' ' }],
    ['POST /_app/opinion/opinions', 'body.ratings.1', { ...OPINION, ratings: { 1: 99 } }],
    ['POST /_sandbox/clock', 'body.advance'],
  ])('refuses %s with the reason', async (request, reason, body?: object) => {
    const { status, data } = await anna(request, body);
    expect([status, data.message]).toEqual([400, expect.stringContaining(reason)]);
  });

  it.each([
    '/_sandbox',
    '/_sandbox/phone/ios',
    '/_app/consent/scripttemplates/otSDKStub.js',
    '/payment/card/tokenization.js',
    '/media/films/pranie',
  ])('finds the file behind %s', async (path) => {
    expect((await sandbox.fetch(path)).status).toBe(200);
  });

  it('reads a filter raw or encoded, and a "+" as a plus', async () => {
    const filter = JSON.stringify({ places: ['main+50%'], zones: [] });
    sandbox.world.contents[1] = { ...sandbox.world.contents[1], id: 1, places: [{ code: 'main+50%', zones: ['a'] }] };
    expect((await anna(`GET /api/pages?filter=${filter}`)).data).toHaveLength(1);
    expect((await anna(`GET /api/pages?filter=${encodeURIComponent(filter)}`)).data).toHaveLength(1);
  });
});

describe('faults', () => {
  const profile = () => anna('GET /api/customers/summaries');

  it('hit the requests that they are set for, as often as wanted', async () => {
    sandbox.fault({ kind: 'status', status: 503, path: '/api/customers/*', method: 'get', times: 2 });
    const statuses = [await anna('GET /api/categories/tree'), await profile(), await profile(), await profile()];
    expect(statuses.map(({ status }) => status)).toEqual([200, 503, 503, 200]);
  });

  it('lose the connection, and delay', async () => {
    sandbox.fault({ kind: 'drop', times: 1 });
    await expect(profile()).rejects.toThrow(TypeError);

    vi.useFakeTimers({ toFake: ['setTimeout'] });
    sandbox.fault({ kind: 'slow', seconds: 5, times: 1 });
    const answered = vi.fn();
    const answer = profile().then(answered);
    await vi.advanceTimersByTimeAsync(4900);
    expect(answered).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(200);
    await answer;
    vi.useRealTimers();
  });

  it('end a token, which can be renewed after one kind and not after the other', async () => {
    const CLIENT = { client_id: 'test', client_secret: 'test' };
    const login = { ...CLIENT, grant_type: 'password', username: 'anna@example.test', password: 'Haslo123' };
    for (const [kind, status] of [
      ['expire', 200],
      ['session-lost', 400],
    ] as const) {
      const { access_token, refresh_token } = (await anna('POST /api/customers/login', login)).data;
      sandbox.fault({ kind, times: 1 });
      const headers = { Authorization: `Bearer ${access_token}` };
      expect((await anna('GET /api/customers/summaries', undefined, headers)).status).toBe(401);
      const renewal = { ...CLIENT, grant_type: 'refresh_token', refresh_token };
      const renewed = await anna('POST /api/customers/session-refresh', renewal);
      expect(renewed.status).toBe(status);
    }
  });
});

it('can be steered by requests as on the panel', async () => {
  await anna('POST /_sandbox/faults', { kind: 'status', path: '/api/*' });
  expect((await anna('GET /api/categories/tree')).status).toBe(500);
  await anna('DELETE /_sandbox/faults');
  await anna('PUT /_sandbox/control-values/homepage_best_offers', { value: '1' });
  expect((await anna('GET /api/control-panel/homepage_best_offers')).data.value).toBe('1');

  const { now } = (await anna('GET /_sandbox/state')).data;
  await anna('POST /_sandbox/clock', { advance: '2d' });
  const { data } = await anna('GET /_sandbox/state');
  expect(data.now - now).toBe(2 * 86_400_000);

  await anna('POST /_sandbox/reset');
  expect((await anna('GET /_sandbox/state')).data.now).toBe(now);
});

it('lets no customer reach what belongs to another', async () => {
  const other = await visit(sandbox, 'plus@example.test');
  const profile = (await anna('GET /api/customers/summaries')).data;
  const stranger = (await other('GET /api/customers/summaries')).data;
  const [product] = Object.values(sandbox.world.products);

  await anna(`PUT /api/product-offers/${product.product_id}/comparisons`);
  expect((await other('GET /api/product-offers/comparisons')).data).toEqual([]);
  await other('DELETE /api/product-offers/comparisons');
  expect((await anna('GET /api/product-offers/comparisons')).data).toHaveLength(1);

  const { resource } = (await anna('POST /api/files', { content: 'iVBOR' })).data;
  expect((await other(`DELETE /api/files/${resource}`)).status).toBe(404);
  expect((await anna(`GET /api/files/${resource}/thumbnails/150x150`)).status).toBe(200);

  const as = ({ jwt_token }: { jwt_token: string }) => ({ Authorization: `Bearer ${jwt_token}` });
  const opinion = {
    ...OPINION,
    object_id: product.erp_id,
    ratings: { 1: 5, 2: 4, 3: 5, 4: 5 },
    accepted_consents: [21],
    author_id: String(profile.id),
  };
  const { id } = (await other('POST /_app/opinion/opinions', opinion, as(stranger))).data;
  expect(sandbox.world.opinions[id].customer).toBe(stranger.id);

  const vote = (choice: string) => ({ vote: choice, parent_type: 'opinion', author_id: String(profile.id) });
  await anna(`PUT /_app/opinion/votes/${id}`, vote('vote_yes'), as(profile));
  await other(`PUT /_app/opinion/votes/${id}`, vote('vote_no'), as(stranger));
  for (const guest of [await visit(sandbox), await visit(sandbox)]) {
    await guest(`PUT /_app/opinion/votes/${id}`, vote('vote_no'));
  }
  expect(sandbox.world.opinions[id].votes).toEqual({ yes: 1, no: 3 });

  const updates = `GET /.well-known/mercure?topic=${profile.mercure_topics.order_statuses}`;
  expect((await other(updates, undefined, { Authorization: `Bearer ${stranger.mercure_token}` })).status).toBe(403);
});

it('sends live updates to the customer who listens', async () => {
  const { mercure_token, mercure_topics } = (await anna('GET /api/customers/summaries')).data;
  const topic = mercure_topics.order_statuses;
  const { body } = await sandbox.fetch(`/.well-known/mercure?topic=${topic}`, {
    headers: { Authorization: `Bearer ${mercure_token}` },
  });
  const reader = body!.getReader();
  await reader.read();
  sandbox.updates.publish(topic, { status: 'frontend_ready' });
  const { value } = await reader.read();
  expect(new TextDecoder().decode(value)).toBe('data: {"status":"frontend_ready"}\n\n');
});
