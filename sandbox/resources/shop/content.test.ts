/*
 * Checks as a guest what the app reads to build its pages: content, announcements, category trees
 * and the meaning of addresses. One sandbox and one guest serve all the tests, which only read, so
 * they do not depend on each other's order. Expected values come from the world or the catalogue
 * where possible, so the answers are compared with the data behind them.
 */
import { beforeAll, describe, expect, it } from 'vitest';
import { createSandbox } from '../../index';
import { catalogueOf } from '../../model/catalogue/catalogue';
import { filterLink } from '../../model/catalogue/filterLinks';
import { visit } from '../../visit';

const sandbox = createSandbox();
const { world } = sandbox;
/**
 * The washing machine category is the fixed example for the tree and the addresses; it is found by
 * the end of its link, so its id may change.
 */
const leaf = Object.values(world.categories).find(({ link }) => link.endsWith('/pralki'))!;
let guest: Awaited<ReturnType<typeof visit>>;
beforeAll(async () => {
  guest = await visit(sandbox);
});

/**
 * Expects 200 for each request, so a broken route fails here and not later on an odd shape of its
 * data.
 */
async function get(path: string) {
  const { status, data } = await guest(`GET ${path}`);
  expect(status).toBe(200);
  return data;
}

describe('content', () => {
  it('finds pages by place, zone and address', async () => {
    const [page] = await get('/api/simple-pages?filter={"places":["main"],"zones":["daily_deal_app"]}');
    expect(page.places).toEqual([{ code: 'main', zones: [{ code: 'daily_deal_app' }] }]);
    // An entry loaded by id must equal the one from the list in full, not merely share its id.
    expect(await get(`/api/pages/${page.id}`)).toEqual(page);
    expect(await get('/api/pages?filter={"places":["main"],"zones":["nowhere"]}')).toEqual([]);
  });

  it('gives the announcements of a slot in order, without their content in the simple form', async () => {
    const filter = '{"place":"main","zone":"carousel_v2"}';
    const list = await get(`/api/announcements/very_simple/list?filter=${filter}`);
    const orders = list.map(({ order }: { order: number }) => order);
    // `sort` changes the array it works on, so a copy is sorted; otherwise the list would be
    // compared with itself and always pass.
    expect(orders).toEqual([...orders].sort((a, b) => a - b));
    expect(list[0].content).toContain('<');
    const [simple] = await get(`/api/announcements/simple/list?filter=${filter}`);
    expect([simple.id, simple.content]).toEqual([list[0].id, undefined]);
    // The route for one announcement answers with a list of one.
    expect(await get(`/api/announcements/${simple.id}`)).toEqual([list[0]]);
  });
});

describe('categories', () => {
  it('are one tree, and the path of each begins at its department', async () => {
    // An empty `others` proves that the answer holds a single tree.
    const [root, ...others] = await get('/api/categories/tree?filter={"type":3,"main_category":true}');
    // The last entry leads to the guides.
    expect([root.children.length, others]).toEqual([10, []]);
    const path = await get(`/api/categories/children/${leaf.id}/path`);
    // The catalogue's path starts one step above the departments, so its first entry is cut off
    // before the comparison.
    const ids = catalogueOf(world)
      .pathTo(leaf.id)
      .slice(1)
      .map(({ id }) => id);
    expect(path.map(({ id }: { id: number }) => id)).toEqual(ids);
    const count = catalogueOf(world).productsOf(leaf.id).length;
    expect(path.at(-1)).toMatchObject({ level: 2, product_count: count });
    // With `level` 1 the tree stops after the direct children, so each of them must come with an
    // empty list of its own.
    const [parent] = await get(`/api/categories/children/${leaf.parent}?filter={"withChildren":1,"level":1}`);
    expect(parent.children.every(({ children }: { children: unknown[] }) => children.length === 0)).toBe(true);
  });

  it('stand in menus of places, too', async () => {
    const [menu] = await get('/api/categories/tree?filter={"places":["main"],"zones":["menu_categorySlider"]}');
    expect(menu.children.length).toBeGreaterThan(4);
    const trees = '/api/categories/menu-items/landing-pages/trees';
    const [rules] = await get(`${trees}?filter={"places":["shop"],"zones":["regulations"]}`);
    expect(rules.children[0].redirect).toEqual({ url: '/regulamin' });
  });
});

describe('addresses', () => {
  const seller = world.sellers[1001];
  // Taken from a product that really stands in the category, so that the filter link built from it
  // names a known value.
  const producer = Object.values(world.products).find(({ category }) => category === leaf.id)!.producer;

  // `toMatchObject` compares only the fields named in a row; the rest of a route may change
  // without breaking these cases.
  it.each([
    [
      'a list of products',
      leaf.link,
      { type: 1, source_id: leaf.id, meta_data: { menu_action: 'menu.connect_products' } },
    ],
    ['a filtered list', filterLink(leaf, 'producent', producer), { source_id: leaf.id, route: leaf.link.slice(1) }],
    ['a seller', seller.link, { type: 15, source_id: '1001', meta_data: { meta_data: { seller_name: seller.name } } }],
    ['a page inside the app', '/dostawa?x=1', { type: 2, meta_data: { page_groups: ['mobile_internal_redirect'] } }],
    ['nothing', '/nie-ma-takiej-strony', { route: null }],
    ['nothing of its own from the start', '/', { route: null }],
  ])('lead to %s', async (_, link, route) => {
    // The link is encoded so that its own query, as in "/dostawa?x=1", stays part of `path`.
    expect(await get(`/_route?path=${encodeURIComponent(link)}`)).toMatchObject(route);
  });

  it('carry their filters by id', async () => {
    const { filters } = await get(`/_route?path=${filterLink(leaf, 'producent', producer)}`);
    // The link carries the producer by name, while the route must answer with the ids of the
    // attribute and of its value.
    const { id, values } = world.attributes.producent!;
    expect(filters.variableFilters).toMatchObject([
      { product_attribute_id: id, product_attribute_value_id: values[producer] },
    ]);
  });
});
