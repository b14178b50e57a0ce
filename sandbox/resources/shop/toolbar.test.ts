/*
 * Checks the second stage, the toolbar and the page editor through the sandbox's own fetch,
 * without a network. Each test creates its own sandbox, so carts, flags and sessions don't leak
 * from one test to the next.
 */
import { expect, it } from 'vitest';
import { createSandbox } from '../../index';
import { visit } from '../../visit';

it('has a second stage with other departments and products, and sessions of its own', async () => {
  const sandbox = createSandbox();
  // Both visitors share one sandbox; the prefix put before each path is all that leads this one to
  // the second stage.
  const pre = await visit({ fetch: (path, init) => sandbox.fetch(`/_pre${path as string}`, init) });
  const shop = await visit(sandbox);
  const departments = async (api: typeof shop) =>
    (await api('GET /api/categories/tree')).data[0].children.map(({ name }: { name: string }) => name);

  // On a list, toContain compares whole members, so "AGD PRE" would not pass for "AGD".
  expect(await departments(shop)).toContain('AGD');
  expect(await departments(pre)).toContain('AGD PRE');
  // The item goes into the cart of one stage only. One element there and none in the shop show
  // that the carts are separate.
  await pre('PUT /api/carts/items', { offer_id: 90180, quantity: 1 });
  expect((await pre('GET /api/carts/items')).data.elements).toHaveLength(1);
  expect((await shop('GET /api/carts/items')).data.elements).toHaveLength(0);
});

it('sends a request for the toolbar, and tells of a cache hit', async () => {
  const sandbox = createSandbox();
  const ask = async (body: object) =>
    (
      await sandbox.fetch('/korvo-api/toolbar/api-request', { method: 'POST', body: JSON.stringify(body) })
    ).json() as Promise<object>;
  const tree = { method: 'GET', headers: {}, uri: 'categories/tree' };
  expect(await ask(tree)).toMatchObject({ status: 200, cacheHit: 'HIT', data: [{ children: expect.any(Array) }] });
  // The failure of the inner request is told in the body: the toolbar's own answer must still be
  // readable JSON, with the inner status 501 as a field.
  expect(await ask({ ...tree, uri: 'carts/nowhere' })).toMatchObject({ status: 501, cacheHit: 'MISS' });

  // An object rather than true or false, to show that a flag's value is stored just as it was
  // given.
  const flag = { flag: '__DARK_CART__', value: { from: 3 } };
  await sandbox.fetch('/korvo-api/toolbar/feature-flags', { method: 'POST', body: JSON.stringify(flag) });
  expect(sandbox.world.featureFlags).toEqual({ __DARK_CART__: { from: 3 } });
});

it('compiles the pages that editors are writing, for whoever has the token', async () => {
  const sandbox = createSandbox();
  // The space in " 502" checks that ids are trimmed, and the slash at the end of the path that the
  // route is found with it too.
  const compile = (token: string) =>
    sandbox.fetch('/_app/editor/compile/multipage/compacted/', {
      method: 'POST',
      headers: { 'access-token': token },
      body: JSON.stringify({ pages: [{ id: '501' }, { id: ' 502' }], options: { minifyJs: true } }),
    });
  // The wrong token comes first, with the same body, so the token alone decides between 403 and
  // the pages.
  expect((await compile('')).status).toBe(403);
  expect(await (await compile('edytor-2026')).json()).toMatchObject({
    results: [{ output: { html: expect.stringContaining('Tydzień kawy') } }, { output: { js: expect.any(String) } }],
  });
});
