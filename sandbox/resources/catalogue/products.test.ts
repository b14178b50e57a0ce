import { beforeEach, describe, expect, it } from 'vitest';
import { createSandbox } from '../../index';
import type { Sandbox } from '../../index';
import { catalogueOf } from '../../model/catalogue/catalogue';
import { grossPriceOf } from '../../model/catalogue/price';
import { visit } from '../../visit';
import type { Product } from '../../world';

let sandbox: Sandbox;
let guest: Awaited<ReturnType<typeof visit>>;
let washers: Product[];
beforeEach(async () => {
  sandbox = createSandbox();
  guest = await visit(sandbox);
  const category = Object.values(sandbox.world.categories).find(({ link }) => link.endsWith('/pralki'))!;
  washers = catalogueOf(sandbox.world).productsOf(category.id);
});

async function get(path: string) {
  const { status, data } = await guest(`GET ${path}`);
  expect([status, data]).toEqual([200, expect.anything()]);
  return data;
}

function query(text: string) {
  return get(`/api/graphql/product-offer/query/1234?${new URLSearchParams({ query: `query Q{${text}}` })}`);
}

describe('product queries', () => {
  it('find offers by each identifier, in the order asked for', async () => {
    const [first, second] = washers as [Product, Product];
    const byId = async (name: string, ...values: unknown[]) => {
      const { data } = await query(
        `byId(identifierName:"${name}",identifierValues:${JSON.stringify(values.map(String))}){productId}`,
      );
      return data.byId;
    };
    const both = [{ product_id: second.product_id }, { product_id: first.product_id }];
    expect(await byId('productId', second.product_id, 5, first.product_id)).toEqual(both);
    expect(await byId('erp_id', second.erp_id, first.erp_id)).toEqual(both);
    expect(await byId('id', catalogueOf(sandbox.world).mainOffer(first.product_id)!.id)).toEqual([both[1]]);
  });

  it('page a category and count its filters', async () => {
    const { category, producer } = washers[0];
    const { id, values } = sandbox.world.attributes.producent!;
    const filter = `{parameters:[{id:"${id}",values:["${values[producer]}"]}],price:{min:0,max:0}}`;
    const { data } = await query(
      `byCategoryV2(categoryId:${category},limit:2,page:1,filter:${filter},sort:"price_asc"){` +
        'offers{pageInfo{totalEdges,pagesCount},edges{productId}},' +
        `filters(categoryId:${category}){edges{filters{id,filterValue{id,productCount}},filtersActive{filterGroupId,filterValueId}}}}`,
    );
    const { offers, filters } = data.byCategoryV2;
    const total = washers.filter((washer) => washer.producer === producer).length;
    expect(offers.pageInfo).toEqual({ total_edges: total, pages_count: Math.ceil(total / 2) });
    expect(offers.edges).toHaveLength(Math.min(total, 2));
    const group = filters.edges.filters.find((candidate: { id: number }) => candidate.id === id);
    expect(group.filter_value).toContainEqual({ id: String(values[producer]), product_count: total });
    expect(filters.edges.filters_active).toEqual([
      { filter_group_id: String(id), filter_value_id: [String(values[producer])] },
    ]);
  });

  it('take the category -1 of a list for none', async () => {
    const [{ id, products }] = Object.values(sandbox.world.productLists);
    const { data } = await query(
      `byProductListV2(productListId:${id},categoryId:-1,limit:5){offers{pageInfo{totalEdges}}}`,
    );
    expect(data.byProductListV2.offers.pageInfo.total_edges).toBe(products.length);
  });

  it('refuse a phrase, lead elsewhere, or name their fault', async () => {
    const search = (phrase: string) =>
      query(`search(phrase:"${phrase}",limit:5){redirect{url},offers{pageInfo{page}}}`);
    expect(await search('cenzura')).toMatchObject({ errors: [{ message: 'Querystring censored' }] });
    const seller = sandbox.world.sellers[1001];
    expect((await search(seller.name)).data.search.redirect).toEqual({ url: seller.link });
    const { status, data } = await guest('POST /api/graphql/product-offer/query', { query: 'query Q{byId{nme}}' });
    expect([status, data.message]).toEqual([400, expect.stringContaining('"nme"')]);
  });
});

it('suggests products, and the categories that a phrase is found in', async () => {
  const { products, category } = await get('/api/search/suggests/pralka');
  expect(products.product_ids).not.toHaveLength(0);
  expect(Object.values(category)).toContainEqual(expect.objectContaining({ value: 'Pralki' }));
  const [root] = await get('/api/search/pralka/categories-tree?filter={}');
  expect(root.children[0]).toMatchObject({ name: 'AGD', level: 0, product_count: expect.any(Number) });
});

it('knows the stores around a place that have a product', async () => {
  const offer = Object.values(sandbox.world.offers).find(({ id }) => {
    const { pieces } = sandbox.world.stock[id];
    return Object.entries(pieces).some(([place, count]) => place !== 'central' && count > 1);
  })!;
  const near = (filter: object) =>
    get(`/api/product-offers/${offer.product_id}/nearby-pos?filter=${JSON.stringify(filter)}`);
  const stores = await near({ address: '00-001 Warszawa', limit: 30 });
  expect(stores[0]).toMatchObject({ city: 'Warszawa', open_hours: expect.arrayContaining([expect.anything()]) });
  const isThere = (store: { products_availability: boolean }) => store.products_availability;
  const available = stores.filter(isThere);
  // The same day as in the calendar of a cart.
  expect(stores.find((store: { products_availability: boolean }) => !isThere(store)).pos_delivery_day_label).toBe(
    'jutro',
  );
  expect(await near({ address: '52.23,21.01', only_ozg: 1 })).toHaveLength(available.length);
});

it('offers the services and the instalments that fit a product', async () => {
  const [washer] = washers as [Product];
  const v2 = { Accept: 'application/vnd.tkz.api+json;version=v2' };
  const path = `/api/product-offers/${washer.product_id}/services?filter={"types":"product_hod"}`;
  const { services, configuration_groups } = (await guest(`GET ${path}`, undefined, v2)).data;
  expect(services.map(({ type }: { type: string }) => type)).toEqual(['product_hod', 'product_hod']);
  expect(configuration_groups).toEqual([{ name: 'Montaż', service_ids: [services[1].id] }]);

  const offer = catalogueOf(sandbox.world).mainOffer(washer.product_id)!;
  const { order_total, elements } = await get(`/api/payments/bankoffers/product-offers/${offer.id}/calculator`);
  expect([order_total, elements.length]).toEqual([expect.any(Number), 3]);

  // As in the payment step.
  const sellers = Object.values(sandbox.world.offers).find(({ seller }) => seller !== '0')!;
  expect((await get(`/api/payments/bankoffers/product-offers/${sellers.id}/calculator`)).elements).toEqual([]);
});

it('protects a piece for a share of its price, and each piece of a set', async () => {
  const [washer, dryer] = sandbox.world.products[9004].set_items!.map(({ product_id }) => product_id);
  const v3 = { Accept: 'application/vnd.tkz.api+json;version=v3' };
  const warrantiesOf = async (id: number) =>
    (await guest(`GET /api/product-offers/${id}/warranties`, undefined, v3)).data;
  const ofSet = await warrantiesOf(9004);
  const [own] = await warrantiesOf(washer);
  expect(ofSet).toEqual([own, expect.objectContaining({ product_offer: expect.any(Object) })]);
  expect(ofSet[1].product_offer.name).toBe(sandbox.world.products[dryer].name);

  const year = own.structure[0].services[0];
  expect(year.data.warranty).toMatchObject({ payment_type: 'one_time', warranty_duration_in_month: 12 });
  const offer = catalogueOf(sandbox.world).mainOffer(washer)!;
  const { gross } = grossPriceOf(sandbox.world, offer, sandbox.clock.now());
  expect(year.price / gross).toBeCloseTo(0.04, 2);
  expect(await warrantiesOf(9005)).toEqual([]);
});

it('shows the papers and the film that a product names', async () => {
  const washer = washers.find(({ pictures }) => pictures === 5)!;
  const codes = ['karta towarowa', 'instrukcja_obslugi', 'movie_link_json'];
  const { data } = await query(
    `byId(identifierName:"productId",identifierValues:["${washer.product_id}"]){systemAttributes(originalName:${JSON.stringify(codes)}){values{name}}}`,
  );
  const [sheet, manual, film] = data.byId[0].system_attributes.map(({ values }: { values: string[] }) => values[0]);
  for (const path of [`/products/${sheet}`, `/products/${manual}`, `/embed/${film}?rel=0`]) {
    expect(await (await sandbox.fetch(path)).text()).toContain(washer.name);
  }
});

it('compares four products of a kind', async () => {
  const add = ({ product_id }: Product) => guest(`PUT /api/product-offers/${product_id}/comparisons`);
  const statuses = await Promise.all(washers.slice(0, 5).map(add));
  expect(statuses.map(({ status }) => status)).toEqual([204, 204, 204, 204, 400]);
  expect(statuses[4].data.message).toBe('tkz.compare.too_many_offers_to_compare');
  const { groups } = await get('/api/product-offers/comparisons/groups');
  expect(groups).toMatchObject([{ template_id: washers[0].category, items_quantity: 4 }]);
});

it('tells the lowest price of 30 days, and what others think', async () => {
  const { erp_id } = Object.values(sandbox.world.products).find(
    (product) => catalogueOf(sandbox.world).opinionsOf(product.erp_id).length > 2,
  )!;
  const prices = await get(`/_app/omnibus/api/price_metrics/omnibus_metrics?productIdentifier%5B%5D=${erp_id}`);
  expect(prices).toEqual([{ productIdentifier: erp_id, gross: expect.any(Number) }]);

  const data = await get(
    `/_app/opinion/opinions/object/aggregated-data?objectId[in]=${erp_id},X1&perPage=2&sort=rating`,
  );
  const [worst, next] = data.opinions.elements;
  expect(worst.average_rating).toBeLessThanOrEqual(next.average_rating);
  expect(data).toMatchObject({ average_rating: expect.any(Number), required_data: { features: expect.any(Array) } });
});

it("lists an author's opinions from the newest on", async () => {
  const { id } = Object.values(sandbox.world.customers).find(({ email }) => email === 'anna@example.test')!;
  for (const opinion of Object.values(sandbox.world.opinions)) opinion.status = 'accepted';
  const { elements } = await get(`/_app/opinion/opinions/author/${id}`);
  const days: string[] = elements.map(({ created_at: at }: { created_at: string }) => at);
  expect(days.length).toBeGreaterThan(1);
  expect(days).toEqual([...days].sort((one, other) => other.localeCompare(one)));
});
