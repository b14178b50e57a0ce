/*
 * Runs the repository and the query generator against a sandbox that answers in the platform's
 * place, so queries are really built, sent and read back. The sandbox, the list of requested
 * GraphQL addresses and the container are made anew before each test. The tests then look at the
 * records that come back, or at the text of the last query where its exact form matters. One test
 * replaces the API service's answer instead, to bring in nulls.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { startApi } from '@/api/testApi';
import type { Container } from '@/framework/ioc';
import { createSandbox, type Sandbox } from '../../../../sandbox';
import { Navigation } from '@/services/navigation/identifiers';
import { ListingFilterBlocks } from './filterFields';
import { ProductGQL } from '../identifiers';
import { ProductGQLCollectionGenerator } from './ProductGQLCollectionGenerator';
import { ProductGQLRepository } from './ProductGQLRepository';
import { type ProductGQLScope, ProductGQLScopeTable } from './productScopes';

let sandbox: Sandbox;
let queries: URL[];
let viewName: string;
let repository: ProductGQLRepository;

function repositoryLoader(container: Container) {
  container.bind(ProductGQL.ProductGQLRepository, ProductGQLRepository);
  container.bind(ProductGQL.ProductGQLCollectionGenerator, ProductGQLCollectionGenerator);
}

const navigationMock = (container: Container) =>
  container.bindMock(Navigation.Router, {
    // A getter, so the name is read when the route is asked for and not when the mock is made: a
    // test sets `viewName` after that.
    get currentRoute() {
      return { name: viewName } as never;
    },
  });

beforeEach(() => {
  // Storage and cookies belong to the document and outlive a test. Without this, the strategy that
  // the search test sets would reach the tests after it.
  localStorage.clear();
  document.cookie = 'search_strategy=; max-age=0';
  queries = [];
  viewName = 'Product:List';
  sandbox = createSandbox({ now: 'live' });
  // Notes the GraphQL addresses on their way to the sandbox. This works for GET requests, which
  // carry the query in their address.
  const platform = (request: Request) => {
    if (request.url.includes('/graphql/')) queries.push(new URL(request.url));
    return sandbox.fetch(request);
  };
  repository = startApi(platform, repositoryLoader, navigationMock).container.get(ProductGQL.ProductGQLRepository);
});

/**
 * The text of the last query with its URL encoding undone; empty when nothing has been requested
 * yet.
 */
const lastQuery = () => queries.at(-1)?.searchParams.get('query') ?? '';
const listing = { itemsPerPage: 5, page: 1 };
const scope = { offerBlock: ProductGQLScopeTable.PRODUCT_LIST_SIMPLE, filterBlocks: ListingFilterBlocks };

describe('offers by their identifiers', () => {
  it('come as records, and those that do not exist not at all', async () => {
    const offers = await repository.getProductOffersByProduct('productId', [9010, 1], ['BASE', 'PRICE'], {});
    // An array in toMatchObject() must also agree in length, so a second record for the identifier
    // 1 would fail here.
    expect(offers).toMatchObject([{ product_id: 9010, price_gross: expect.any(Number) }]);
    expect(offers[0]).not.toHaveProperty('gallery');
    expect(await repository.getProductOffersByProduct('productId', [], ['BASE'])).toEqual([]);
    // Still the one request of the first call: the empty list sent none.
    expect(queries).toHaveLength(1);
  });

  // The view matters because the generator asks for variants differently on landing pages.
  it.each(['Product:List', 'Content:LandingPage'])('can be asked for in every scope on %s', async (view) => {
    viewName = view;
    const nested = { VARIANT: ProductGQLScopeTable.VARIANT_OFFER, OFFERS: ProductGQLScopeTable.PRODUCT_SHOW };
    for (const name of Object.keys(ProductGQLScopeTable) as ProductGQLScope[]) {
      const blocks = ProductGQLScopeTable[name];
      // The scope's name is the assertion's message, as the loop would otherwise hide which scope
      // failed.
      expect(await repository.getProductOffersByProduct('productId', [9018], blocks, nested), name).toHaveLength(1);
    }
  });

  it('joins the relations that a scope and its caller ask for', async () => {
    const more = ['RELATION', { types: ['OUTLET'], zones: ['outlet_card'] }] as const;
    await repository.getProductOffersByProduct('productId', [9018], [...ProductGQLScopeTable.PRODUCT_RELATIONS, more]);
    // One `relation` holds the values of both blocks, the scope's first and the caller's last.
    // Without nested blocks it asks for `type` and `zone` alone.
    expect(lastQuery()).toContain(
      'relation(types:["SPARE_PART","next_model","SAME_CATEGORY_CROSS_LINK","OUTLET"],' +
        'zones:["spare_part","next_model_card","same_category_cross_link","outlet_card"]){type,zone}',
    );
  });
});

it('leaves out each product that the catalogue answers with null', async () => {
  const offer = { id: 90_170 };
  const page = { pageInfo: {}, edges: [null, offer] };
  // One page in the three forms that answers take: a bare list under `byId`, `edges` right under
  // the key for a plain listing, and a page one level deeper, under `offers`, for the second
  // version.
  const data = { byId: page.edges, byCategory: page, byCategoryV2: { offers: page } };
  // Each call below gets this same answer and picks its own key from it.
  vi.spyOn(repository.gOndrelApiGQLService, 'request').mockResolvedValue({ isOk: true, data: { data } } as never);
  expect(await repository.getProductOffersByProduct('productId', [9017, 9018], ['BASE'])).toEqual([offer]);
  expect(await repository.getProductsForCategory(listing, ['BASE'])).toMatchObject({ offers: [offer] });
  expect(await repository.getProductsForCategoryV2(listing, scope)).toMatchObject({ offers: [offer] });
});

describe('a listing', () => {
  // A function and not a constant, because the sandbox exists only once beforeEach() has run.
  const category = () => Object.values(sandbox.world.products).find(({ product_id }) => product_id === 9018)!.category;

  it('pages, sorts and filters a category', async () => {
    const categoryId = category();
    const first = await repository.getProductsForCategoryV2({ ...listing, categoryId, sort: 'price' }, scope);
    expect(first.offers).toHaveLength(5);
    // Rounded up, since the last page may be partly filled: 11 offers at 5 a page make 3 pages.
    expect(first.pages).toBe(Math.ceil(first.offers_count / 5));
    const prices = first.offers.map((offer) => offer.price_gross ?? 0);
    // The copy is needed because sort() changes its own array, and the comparison would then hold
    // for any order.
    expect(prices).toEqual([...prices].sort((a, b) => a - b));
    expect(first.filters?.edges.filters?.length).toBeGreaterThan(0);

    // `prices[4]` is the last and highest of an ascending page. Offers have prices in grosze while
    // the filter takes whole units, hence the division by 100.
    const state = { parameters: {}, price: { min: prices[4] / 100, only_discounted: true } };
    const parsedFilters = encodeURIComponent(JSON.stringify(state));
    const dear = await repository.getProductsForCategoryV2({ ...listing, categoryId, parsedFilters }, scope);
    expect(dear.offers_count).toBeLessThan(first.offers_count);
    // A `max` that the state lacks is sent as 0, and `true` becomes 1.
    expect(lastQuery()).toContain(`price:{min:${prices[4] / 100},max:0,onlyDiscounted:1}`);

    const identifiers = { offerBlock: ['PRODUCT_ID'] } as const;
    const all = await repository.getProductsIdentifiersForCategory({ ...listing, categoryId }, identifiers);
    // Just one block was asked for, so a record has just that key.
    expect(Object.keys(all.offers[0])).toEqual(['product_id']);
  });

  it('hands a phrase over as it was typed', async () => {
    // A quote, a backslash and characters with a meaning in addresses: each has to survive both
    // the GraphQL string and the URL.
    const phrase = 'pralka "9\\" & # ?';
    const filters = encodeURIComponent(JSON.stringify({ price: { only_discounted: true } }));
    document.cookie = 'search_strategy=google';
    // The query below shows what becomes of these: the category -1 and `only_discounted` are left
    // out, and the unknown sort falls back to `default`.
    const params = { ...listing, phrase, categoryId: -1, sort: 'unknown', parsedFilters: filters };
    const found = await repository.getProductsFromSearchResults(params, scope);
    expect(found).toMatchObject({ redirect: null, offers: expect.any(Array) });
    expect(lastQuery()).toContain(
      `search(phrase:${JSON.stringify(phrase)},limit:5,page:1,filter:{parameters:[],price:{min:0,max:0}},sort:"default")`,
    );
    expect(queries.at(-1)?.searchParams.get('s')).toBe('g');
  });

  it('refuses a censored phrase with an error of its own', async () => {
    // The sandbox refuses this phrase. Callers tell the refusal from a failed request by its type
    // and code.
    const search = repository.getProductsFromSearchResults({ ...listing, phrase: 'cenzura' }, scope);
    await expect(search).rejects.toMatchObject({ type: 'SEARCH', code: 'censored' });
  });

  it("shows a seller's offers and an editor's list", async () => {
    const [sellerId] = Object.keys(sandbox.world.sellers).filter((id) => id !== '0');
    const bySeller = await repository.getProductOffersBySeller({ ...listing, sellerId, categoryId: 0 }, scope);
    expect(bySeller.offers[0].marketplace_sellers?.[0].identifier).toBe(sellerId);
    // `scope` does name filter blocks, but the category 0 gives nothing to take filters of, so
    // they aren't asked for.
    expect(bySeller.filters).toBeUndefined();
    const list = await repository.getProductsForCustomListV2({ ...listing, productListId: 1, categoryId: 0 }, scope);
    expect(list.static_display).toBe(false);
  });
});
