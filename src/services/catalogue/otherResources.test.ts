/*
 * Starts a shop with the catalogue's chunk and calls repositories straight from its container,
 * without any view. The first group checks pages of offers and the substitutes for a sold-out
 * product; the second holds the other searches against the usual one and checks how a refused
 * phrase fails. Expected categories are read from the sandbox's own products, not written down
 * here.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import type { Container } from '@/framework/ioc';
import { Product, ProductGQL } from '@/services/product/identifiers';
import { Search } from '@/services/search/identifiers';
import { Catalogue } from './identifiers';

// What scripts of a page may ask for, and no screen does.

const SOLD_OUT = 9001;
const LIST = 703;
const firstPage = { itemsPerPage: 5, page: 1 };
/**
 * Asks for five offers without naming them; the two totals need only be numbers.
 */
const fivePerPage = { offers: { length: 5 }, offers_count: expect.any(Number), pages: expect.any(Number) };

let container: Container;
let categoryOf: (productId: number) => number;

beforeEach(async () => {
  const shop = await startShop({ chunks: ['Catalogue'] });
  container = shop.container;
  categoryOf = (productId) => shop.sandbox.world.products[productId].category;
});

describe('offers', () => {
  it('come in pages of a custom list and of a store', async () => {
    const lists = container.get(Catalogue.ProductCustomListRepository);
    const offers = container.get(ProductGQL.ProductGQLRepository);
    const list = { ...firstPage, productListId: LIST };
    expect(await lists.getProductsForCustomList(list)).toMatchObject(fivePerPage);
    expect(await offers.getProductsForCustomList(list, ['BASE'])).toMatchObject(fivePerPage);
    const ofStore = { ...firstPage, categoryId: categoryOf(9018), posId: 101 };
    expect((await offers.getProductsForCategoryWithPos(ofStore, ['BASE'])).offers).not.toEqual([]);
  });

  it('stand in for one that is sold out', async () => {
    const lists = container.get(Catalogue.ProductCustomListRepository);
    const products = container.get(Product.ProductRepository);
    const similar = await lists.getSimilarProducts(null, [SOLD_OUT], 3);
    // The whole array is compared, so fewer than three substitutes fail as surely as one from
    // another category.
    expect(similar.map(({ product_id }) => categoryOf(product_id))).toEqual(Array(3).fill(categoryOf(SOLD_OUT)));
    // Order counts: the single id must be the first of the three found above.
    expect(await products.getSimilarProductIds(SOLD_OUT)).toEqual([similar[0].product_id]);
    expect(await lists.getSimilarProducts(LIST, [], 3, 'price')).toBeInstanceOf(Array);
    expect(await products.getProductOfferByIdWithFilters(SOLD_OUT, {})).toMatchObject({ product_id: SOLD_OUT });
  });
});

describe('the other searches', () => {
  it('suggest what the usual one does', async () => {
    const search = container.get(Search.SearchSuggesterRepository);
    const usual = await search.searchV2('pralka', true);
    // The name goes to `expect` as its message, so a failure tells which search differs.
    for (const ask of ['search', 'searchMicroApp', 'searchAIApp'] as const) {
      expect(await search[ask]('pralka'), ask).toEqual(usual);
    }
    // The usual answer keeps categories in an object by key, this one in a list, hence
    // `Object.values`.
    expect(await search.searchCustomEntity('pralka', 'category')).toEqual(Object.values(usual!.category!));
  });

  it('bring pages of offers, and tell a refused phrase by its code', async () => {
    const search = container.get(Search.SearchRepository);
    // The two searches name their parameters differently; wrapped like this, both go through the
    // same checks.
    for (const find of [
      (phrase: string) => search.searchResults({ searchString: phrase, limit: 5, showPage: 1 }),
      (phrase: string) => search.searchResultsGoogle({ phrase, page: 1, resultsPerPage: 5, visitorId: 'v' }),
    ]) {
      expect(await find('lodówka')).toMatchObject(fivePerPage);
      await expect(find('cenzura')).rejects.toMatchObject({ code: 'censored' });
    }
  });
});
