/*
 * Runs the listing services against a simulated shop and checks offers, filters and the view in
 * front. `start` sets up a shop and returns `open`, which pushes a listing view and starts its
 * service in a container of its own. `readAll` pages to the end, and `choose` ticks a filter
 * without applying it. Faults and spies have to be set before the step that they are meant to hit.
 */
import { describe, expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { LongAbsenceEvent } from '@/framework/events/appEvents';
import { Korvo } from '@/framework/identifiers';
import { ChildContainer } from '@/framework/ioc/ChildContainer';
import { Content } from '@/services/content/identifiers';
import { Links } from '@/services/links/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import { Product, ProductGQL } from '@/services/product/identifiers';
import { getOfferAttribute, getOfferSeller } from '@/services/product/offer/OfferHelpers';
import { getShownPrice } from '@/services/product/prices/PriceDisplayHelpers';
import { Search } from '@/services/search/identifiers';
import type { FiltersService } from '../filters/FiltersService';
import { Catalogue } from '../identifiers';
import { productListScope, sellerListScope } from '../listingScopes';
import type { ListingViewParams } from '../records';
import type { ListingService } from './ListingService';

/**
 * An object with a `url`, so it serves both as the category of a view and as the redirect in a
 * search's answer.
 */
const COFFEE = { url: '/male-agd/kawa-i-herbata/ekspresy-do-kawy' };
/**
 * A bare string, because tests append a filter to it or hand it to `applyFilters` as it is.
 */
const WASHING = '/agd/pranie-i-suszenie/pralki';

async function start() {
  const shop = await startShop({ chunks: ['Catalogue'] });
  const stack = shop.container.get(Korvo.ViewStackController).get('home');

  async function open(params: ListingViewParams, seller?: string) {
    // A container for each call keeps the state of two open listings apart, while both share the
    // shop.
    const screen = new ChildContainer(shop.container);
    screen.expand(seller ? sellerListScope : productListScope);
    // Pushed before `init`, because a search ends elsewhere only if the view in front is the
    // listing of its phrase.
    await stack.push(ViewName.PRODUCT_LIST, params);
    // Both branches must run before `init`: a seller's listing needs its link for the first query,
    // and without a stack a search stays where it is.
    if (seller) screen.get(Catalogue.MarketplaceProductListService).setSeller({ link: seller });
    else screen.get(Catalogue.ProductListService).findViewStack = () => stack;
    const listing = screen.get(Catalogue.ProductListContextProvider).provider;
    await listing.init(params);
    return { listing, filters: screen.get(Catalogue.FiltersService) };
  }
  // A function, so that each call counts the requests made up to then.
  const queries = () => shop.requests.filter((request) => request.includes('graphql'));
  // By default only the next GraphQL request fails, and the one after it gets through.
  const fail = (times = 1) => shop.sandbox.fault({ kind: 'status', path: '/api/graphql*', times });
  return { ...shop, open, queries, fail, front: () => stack.getCurrentViewParams() };
}

async function readAll(listing: ListingService) {
  // Ends at any status but 'waiting', a failure included. It then returns what has been loaded so
  // far, so callers check the length.
  while (listing.state.nextStatus === 'waiting') await listing.loadNextProducts();
  return listing.state.offers;
}

/**
 * Ticks the first value of the filter and returns it. The listing doesn't change until
 * `applyFilters`, a gap that some tests rely on.
 */
function choose(filters: FiltersService, code: string) {
  const filter = filters.state.filters.find((other) => other.code === code)!;
  filters.setTicked(filter, filter.filter_value[0], true);
  return filter.filter_value[0];
}

// The number is the total of GraphQL requests once the listing has loaded. It covers the tap and
// the screen together, so offers asked for twice would raise it.
it.each<[string, ListingViewParams, number]>([
  ['a category', { category: COFFEE }, 3],
  ['a category with a filter', { category: { url: `${WASHING}/kolor:bialy` } }, 3],
  ['a custom list', { category: { productListId: 703 } }, 2],
  ['a search', { searchQuery: 'pralka' }, 2],
])('%s asks for its offers at the tap, and its screen takes them up', async (_, params, count) => {
  const { container, open, queries } = await start();
  // No listing service has been started by the test yet, so queries seen after this push come from
  // the tap alone.
  await container.get(Korvo.ViewStackController).get('home').push(ViewName.PRODUCT_LIST, params);
  // Only the screen reads the filters of an address.
  const isAsked = !params.category?.url?.includes(':');
  await vi.waitFor(() => expect(queries().length > 0).toBe(isAsked));
  const { listing } = await open(params);
  expect([listing.state.status, queries().length]).toEqual(['loaded', count]);
});

describe('a category', () => {
  it('shows three whole offers after its address and two rounds of queries, and then all the others once each', async () => {
    const { open, queries, requests, container } = await start();
    const { listing } = await open({ category: COFFEE });
    expect(listing.state).toMatchObject({ status: 'loaded', offersCount: 31, offers: { length: 3 } });
    // How a lowest price is called depends on it.
    expect(listing.state.offers.every((offer) => getOfferAttribute(offer, 'first_show_date'))).toBe(true);
    // A browser's cache answers whoever asks again.
    const addresses = new Set(requests.filter((request) => request.includes('/_route')));
    // Repeated requests for one address collapse in the set, so 1 means a single address, however
    // often it was asked for.
    expect([addresses.size, queries().length]).toEqual([1, 3]);
    const additionals = container.get(Product.ProductListAdditionalService);
    // Collects the offers without additional data; comparing with an empty list names the culprits
    // when it fails.
    expect(listing.state.offers.filter(({ product_id: id }) => !additionals.getAdditionals(id))).toEqual([]);
    // Counts distinct ids, so a batch that repeated offers in place of new ones would leave fewer
    // than 31.
    expect(new Set((await readAll(listing)).map(({ id }) => id)).size).toBe(31);
  });

  it('starts anew with a variant that was chosen, until the filters are', async () => {
    const { open } = await start();
    const { listing } = await open({ category: COFFEE });
    const { product_id: productId } = listing.state.offers[1];
    await listing.selectVariant(COFFEE.url, productId);
    // An array pattern also fixes the length: the chosen variant must be the only offer left.
    expect(await readAll(listing)).toMatchObject([{ product_id: productId }]);
    await listing.applyFilters();
    expect(listing.state.offersCount).toBe(31);
  });

  it('stands, though the platform has null for the values of a filter', async () => {
    const { open } = await start();
    const { filters } = await open({ category: COFFEE });
    const bare = { ...filters.state.filters[0], filter_value: null as never };
    // Marks value 1 as active although the filter has no list in which to find it, so both calls
    // below have to cope with the null.
    const chosen = { filter_group_id: String(bare.id), filter_value_id: ['1'] };
    filters.setFiltersState(filters.state.categoryId, { filters: [bare], filters_active: [chosen] });
    expect([filters.filtersCount, filters.unsetFilterByChildId(1)]).toEqual([0, null]);
  });

  it('keeps to the prices that its address names, until they are taken back', async () => {
    const { open, container } = await start();
    const routes = container.get(Links.RouteResolverService);
    const route = await routes.resolveRoute(COFFEE.url);
    // Only the filters of the real route are replaced, so the category is still resolved as usual.
    vi.spyOn(routes, 'resolveRoute').mockResolvedValue({ ...route, filters: { priceFilter: [500, 1000] } });
    const { listing, filters } = await open({ category: COFFEE });
    // Nothing is ticked, and the lower and upper bound count as one each: 0 + 2 = 2.
    expect(filters.filtersCountWithActivePrice).toBe(2);
    const prices = (await readAll(listing)).map((offer) => getShownPrice(offer));
    // The address gives whole units and offers have hundredths: 500 becomes 50_000 and 1000
    // becomes 100_000. The list holds the prices outside these bounds.
    expect(prices.filter((price) => price < 50_000 || price > 100_000)).toEqual([]);
    filters.clearFilters();
    await listing.applyFilters();
    expect(listing.state.offersCount).toBe(31);
  });

  it('loses no product with a batch that fails', async () => {
    const { open, fail } = await start();
    const { listing } = await open({ category: COFFEE });
    fail();
    await listing.loadNextProducts();
    expect(listing.state).toMatchObject({ status: 'loaded', nextStatus: 'failed' });
    // Asks again for the batch that failed. Had it been skipped, the total below would fall short
    // of 31.
    await listing.loadNextProducts();
    expect(await readAll(listing)).toHaveLength(31);
  });

  it('goes on, and sorts, with the filters last applied: neither ticks nor its first address count', async () => {
    const { open } = await start();
    const { listing, filters } = await open({ category: { url: `${WASHING}/kolor:bialy` } });
    const white = listing.state.offersCount;
    // Ticked but not applied, so the reload must still give as many offers as before.
    choose(filters, 'producent');
    listing.setSortOption({ label: '', value: '-price' });
    await listing.reload();
    const prices = (await readAll(listing)).map((offer) => getShownPrice(offer));
    expect(prices).toHaveLength(white);
    // Sorts a copy, since `sort` works in place and would otherwise make the array equal to
    // itself.
    expect(prices).toEqual([...prices].sort((a, b) => b - a));

    filters.clearFilters();
    await listing.applyFilters();
    // Ticked after the filters were applied, so the pages still to come must not be narrowed by
    // it.
    choose(filters, 'producent');
    expect((await readAll(listing)).length).toBe(listing.state.offersCount);
    // More offers than the white ones show that the colour in the first address no longer counts.
    expect(listing.state.offersCount).toBeGreaterThan(white);
  });

  it('drops the next offers of an order that was changed meanwhile', async () => {
    const { open, sandbox } = await start();
    const { listing } = await open({ category: COFFEE });
    sandbox.fault({ kind: 'slow', seconds: 0.3, path: '/api/graphql*', times: 1 });
    // Not awaited, so that this request takes up the one slow answer and is still on its way when
    // the order changes.
    const late = listing.loadNextProducts();
    listing.setSortOption({ label: '', value: 'price' });
    await listing.reload();
    const shown = listing.state.offers;
    await late;
    // `toBe` compares the array itself: the late batch may not even replace it with an equal one.
    expect(listing.state.offers).toBe(shown);
  });

  it('is narrowed by a group of values and by bounds typed the wrong way round, apart from another listing', async () => {
    const { open } = await start();
    const category = { url: '/rtv-i-audio/telewizory-i-projektory/telewizory' };
    const [{ listing, filters }, other] = [await open({ category }), await open({ category })];
    const group = choose(filters, 'przekatna_ekranu');
    // The lower bound is the larger number. Put in order, the two span 1 to 900_000.
    filters.setFiltersPrice(900_000, 1);
    await listing.applyFilters();
    // The price range leaves out nothing from the group, so its own count is the expected total.
    expect(listing.state.offersCount).toBe(group.product_count);
    // One ticked group and two price bounds: 1 + 2 = 3.
    expect(filters.filtersCountWithActivePrice).toBe(3);
    expect(other.filters.filtersCountWithActivePrice).toBe(0);
  });
});

it('has today’s prices and days after a long absence, in the same place, and keeps what can’t be had anew', async () => {
  const { open, fail, sandbox, container, events } = await start();
  const { listing } = await open({ category: COFFEE });
  // A second batch makes sure that the renewal covers more than the first part.
  await listing.loadNextProducts();
  const [first, ...others] = listing.state.offers;
  const additionals = container.get(Product.ProductListAdditionalService);
  // Reads the day afresh on each call, since the renewal is expected to change it.
  const dayOf = () =>
    additionals.getAdditionals(first.product_id)!._embedded!.pickupDate!.customer_delivery_display_date;
  const day = dayOf();
  // The new price holds from the present moment of the simulated clock, so it is in force when the
  // offers are renewed.
  sandbox.world.prices[Number(first.id)].push({ start: sandbox.clock.now(), gross: 12_345 });
  sandbox.clock.advance('7d');

  fail();
  await expect(listing.renew()).rejects.toThrow('A fault set on the panel');
  // The very same object is still there, so a failed renewal has replaced nothing.
  expect(listing.state.offers[0]).toBe(first);
  await events.trigger(LongAbsenceEvent);
  await listing.renew();
  expect(listing.state.offers.map(({ id }) => id)).toEqual([first, ...others].map(({ id }) => id));
  expect(listing.state.offers[0].price_gross).toBe(12_345);
  expect(dayOf()! > day!).toBe(true);
});

describe('a search', () => {
  // One row for each way out of a listing: a single hit, no hit, a refused phrase and a redirect
  // to a seller.
  it.each([
    ['Krwawy Księżyc', { viewName: ViewName.PRODUCT_SHOW, productId: 9007 }],
    ['qwertyuiop', { viewName: ViewName.SEARCH_EMPTY }],
    ['cenzura', { viewName: ViewName.SEARCH_CENSORED }],
    ['AGD Express', { viewName: ViewName.MARKETPLACE_PRODUCT_LIST, seller: { value: 'AGD Express' } }],
  ])('for "%s" ends elsewhere, and the next one is none the worse for it', async (searchQuery, end) => {
    const { open, front } = await start();
    await open({ searchQuery });
    expect(front()).toMatchObject(end);
    // Searches again in the same shop. The quoted phrase has the same 5 offers as the plain one
    // has further down.
    const { listing } = await open({ searchQuery: '"pralka"' });
    expect(listing.state.offers).toHaveLength(5);
    expect(front().viewName).toBe(ViewName.PRODUCT_LIST);
  });

  it.each(['qwertyuiop', 'AGD Express'])(
    'for "%s" leaves in front what was opened over its listing meanwhile',
    async (searchQuery) => {
      const { open, front, container, sandbox } = await start();
      // Taken before the spy is set, or the replacement would call itself.
      const { fetch } = sandbox;
      // The promise below runs its callback at once, so the function is assigned before anyone
      // calls it.
      let answer!: () => void;
      const isCovered = new Promise<void>((resolve) => (answer = resolve));
      vi.spyOn(sandbox, 'fetch').mockImplementation(async (request, init) => {
        // Holds back the offers until `answer` is called; other requests go through, so the
        // listing gets as far as waiting for them.
        if (request instanceof Request && request.url.includes('/api/graphql')) await isCovered;
        return fetch(request, init);
      });
      // Can't be awaited yet: it ends only after `answer`, and the other view has to be opened
      // before that.
      const opened = open({ searchQuery });
      await container.get(Korvo.ViewStackController).get('home').push(ViewName.SEARCH);
      answer();
      // Has to resolve for both phrases, although `leaveListing` throws when the redirect to the
      // seller finds the listing covered.
      await opened;
      expect(front().viewName).toBe(ViewName.SEARCH);
    },
  );

  it('shows its offers before the categories that it can be narrowed to', async () => {
    const { open, sandbox } = await start();
    sandbox.fault({ kind: 'slow', seconds: 3, path: '/api/search*', times: 1 });
    const { listing } = await open({ searchQuery: 'pralka' });
    // The offers are there while the root is still null, which shows that the search didn't wait
    // for its categories.
    expect([listing.state.offers.length, listing.rootCategory]).toEqual([5, null]);
    await vi.waitFor(() => expect(listing.rootCategory).not.toBeNull());
  });

  it('that the platform leads to a seller is among the recent ones', async () => {
    const { open, container } = await start();
    const search = container.get(Search.SearchService);
    // Typed but not searched for, so it must be missing from the recent phrases below.
    search.setSearchValue('nie wysłane');
    await open({ searchQuery: 'AGD Express' });
    expect(search.recentlySearched).toEqual(['AGD Express']);
  });

  it('that the platform leads to a page opens it in place of the listing', async () => {
    const { open, container, sandbox } = await start();
    // Found by its link, so that its name can serve as the phrase that leads to it.
    const page = Object.values(sandbox.world.contents).find(({ link }) => link === '/dostawa')!;
    const openPage = vi.spyOn(container.get(Content.LandingPageService), 'open').mockResolvedValue();
    await open({ searchQuery: page.name });
    // `followRedirect` puts the slash in front of the route's path.
    expect(openPage).toHaveBeenCalledWith('/dostawa', { title: '' });
  });

  it('that the platform leads to a category lists that, with its filters', async () => {
    const { open, container } = await start();
    // The answer itself has no offers, so the 31 below can only come from the category in
    // `redirect`.
    const answer = { pages: 0, offers_count: 0, offers: [], redirect: COFFEE, attributionToken: null, strategy: null };
    vi.spyOn(container.get(ProductGQL.ProductGQLRepository), 'getProductsFromSearchResults').mockResolvedValue(answer);
    const { listing, filters } = await open({ searchQuery: 'ekspresy' });
    expect(await readAll(listing)).toHaveLength(31);
    expect(filters.shownFilters).not.toEqual([]);
  });

  it('that fails says so, not that nothing was found, and can be made again', async () => {
    const { open, front, fail } = await start();
    // The screen asks again for what failed while it was on its way.
    fail(2);
    const { listing } = await open({ searchQuery: 'pralka' });
    // The view matters as much as the status: a failure taken for an empty answer would have led
    // to the empty page.
    expect([listing.state.status, front().viewName]).toEqual(['failed', ViewName.PRODUCT_LIST]);
    await listing.reload();
    fail();
    // Uses up the fault just set; the next call asks for the same batch again.
    await listing.loadNextProducts();
    await listing.loadNextProducts();
    expect(await readAll(listing)).toHaveLength(listing.state.offersCount);
  });

  it('gets the filters of the category that it is narrowed to, and stays when these leave nothing', async () => {
    const { open, front } = await start();
    const { listing, filters } = await open({ searchQuery: 'biały' });
    // Without a category the platform sends a search no filters.
    expect(filters.shownFilters).toEqual([]);
    await listing.applyFilters(WASHING);
    // The categories of a search are loaded without being awaited, so the name may come after the
    // offers.
    await vi.waitFor(() => expect(listing.currentCategory?.name).toBe('Pralki'));
    expect(filters.shownFilters.map(({ code }) => code)).toContain('ladownosc');
    expect(filters.shownFilters.map(({ code }) => code)).not.toContain('poziom_halasu_podczas_wirowania');
    filters.setFiltersMaxPrice(1);
    await listing.applyFilters();
    // `openSearch` follows the results of a new search only. This listing was already open, so no
    // offers at all still leave it in front.
    expect([listing.state.offersCount, front().viewName]).toEqual([0, ViewName.PRODUCT_LIST]);
  });
});

it('a custom list gets its filters also without a category, and keeps those chosen when they fail', async () => {
  const { open, sandbox } = await start();
  const { listing, filters } = await open({ category: { productListId: 703 } });
  expect(listing.state.offers).toHaveLength(5);
  // The filters of a custom list come by a request of their own, which `init` doesn't wait for.
  await vi.waitFor(() => expect(filters.shownFilters).not.toEqual([]));

  const producer = choose(filters, 'producent');
  sandbox.fault({ kind: 'status', path: '/api/product-lists/*' });
  await listing.applyFilters();
  // Waits for the failed load to end; checked sooner, the choice might be lost only afterwards.
  await vi.waitFor(() => expect(filters.state.isLoading).toBe(false));
  expect(filters.getSelectedFilterByCode('producent')).toEqual([producer]);
});

it("a seller's list is narrowed to a category and widened again", async () => {
  const { open } = await start();
  const { listing } = await open({}, '/sprzedawca-marketplace/agd-express');
  const all = await readAll(listing);
  // A set of one name shows that no offer of another seller has slipped in.
  expect(new Set(all.map((offer) => getOfferSeller(offer)?.name))).toEqual(new Set(['AGD Express']));
  const [category] = listing.rootCategory!.children!;
  await listing.applyFilters(category.link);
  // The category's own `product_count` is the measure, so the test needs no fixed number.
  expect([listing.currentCategory?.id, listing.state.offersCount]).toEqual([category.id, category.product_count]);
  // Only clears the choice; the offers of the whole seller come back with `applyFilters`.
  listing.clearCategoryId();
  await listing.applyFilters();
  expect(listing.state.offersCount).toBe(all.length);
});
