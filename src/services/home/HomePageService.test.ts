import { beforeEach, expect, it } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import type { Container } from '@/framework/ioc';
import { Recommendations } from '@/services/recommendations/identifiers';
import type { Sandbox } from '../../../sandbox';
import type { HomePageService } from './HomePageService';
import { Home } from './identifiers';
import { RECOMMENDED_LIST } from './recommendedList';

let container: Container;
let requests: string[];
let sandbox: Sandbox;
let home: HomePageService;

beforeEach(async () => {
  ({ container, requests, sandbox } = await startShop());
  home = container.get(Home.HomePageService);
});

it('loads every section of the page', async () => {
  await Promise.all([
    home.loadCarousel(),
    home.loadMenuCategorySlider(),
    home.loadRoundBanners(),
    home.loadSmallBanners(),
    home.loadMainBanners(),
    home.loadFindBestOffersBanners(),
    home.loadOfferOfTheDay(),
  ]);
  const banners = expect.arrayContaining([
    expect.objectContaining({ link: expect.any(String), widget_configuration: [expect.anything()] }),
  ]);
  expect(home.state).toMatchObject({
    carousel: banners,
    roundBanners: expect.arrayContaining([expect.objectContaining({ editor_version: 2 })]),
    categories: { children: expect.arrayContaining([expect.objectContaining({ name: 'AGD' })]) },
    smallBanners: banners,
    mainBanners: [{ content: expect.stringContaining('<a ') }],
    findBestOffersHeader: { name: 'Najlepsze okazje' },
    findBestOffersBanners: expect.arrayContaining([expect.objectContaining({ content: expect.any(String) })]),
    offerOfTheDay: { price_gross: expect.any(Number), gallery: expect.any(Array) },
  });
});

it('asks once for what was asked for ahead', async () => {
  const countOf = (part: string) => requests.filter((request) => decodeURIComponent(request).includes(part)).length;
  container.get(Home.FirstSectionsService).expect();
  await home.loadFirstSections();
  await home.loadFirstSections();
  expect([home.state.carousel?.length, home.state.categories?.children?.length]).not.toContain(0);
  expect(['carousel_v2', 'menu_categorySlider', 'beforeRecommendations'].map(countOf)).toEqual([1, 1, 1]);

  await home.expectProducts();
  const lists = container.get(Recommendations.ShopListService);
  expect(await lists.load(RECOMMENDED_LIST)).toHaveLength(10);
  expect(countOf('byProductList')).toBe(1);
  // A customer who has meanwhile logged in has other prices.
  await lists.load(RECOMMENDED_LIST);
  expect(countOf('byProductList')).toBe(2);
});

it.each([
  ['1', true],
  ['0', false],
  ['tak', false],
  ['', false],
])('with the staff\'s value "%s" it is %s that the best offers are shown', async (value, isShown) => {
  sandbox.world.controlValues.homepage_best_offers = value;
  await home.setFindBestOffersSectionState();
  expect(home.state.showFindBestOffers).toBe(isShown);
});

it("fetches the editors' blocks one by one, and leaves out what it can't have", async () => {
  await home.loadNewEditorAdserversMeta();
  const [first, second, ...others] = home.state.adServerList;
  expect(first.content).toBeUndefined();
  await home.fetchAdserverContent(second.id);
  expect(home.state.adServerList).toEqual([first, expect.objectContaining({ content: expect.any(String) }), ...others]);

  sandbox.fault({ kind: 'status', path: `/api/announcements/${first.id}` });
  await home.fetchAdserverContent(first.id);
  expect(home.state.adServerList.map(({ id }) => id)).toEqual([second, ...others].map(({ id }) => id));
});

it("doesn't bring back yesterday's offer of the day from the cache", async () => {
  await home.loadOfferOfTheDay();
  home.forgetOfferOfTheDay();
  sandbox.fault({ kind: 'status', path: '/api/*pages*' });
  expect(await home.loadOfferOfTheDay()).toBe(false);
  expect(home.state.offerOfTheDay).toBeNull();
});

it.each(['categories/tree', 'announcements/very_simple', 'announcements/simple', 'simple-pages'])(
  'has all that is seen first though one answer of %s fails',
  async (resource) => {
    sandbox.fault({ kind: 'status', status: 503, path: `/api/${resource}*`, times: 1 });
    container.get(Home.FirstSectionsService).expect();
    await Promise.all([home.loadFirstSections(), home.loadOfferOfTheDay()]);
    const { carousel, categories, roundBanners, offerOfTheDay } = home.state;
    expect([carousel?.length, categories, roundBanners?.length, offerOfTheDay].every(Boolean)).toBe(true);
  },
);

it('goes on without the sections that fail', async () => {
  sandbox.fault({ kind: 'status', path: '/api/*' });
  await Promise.all([home.loadCarousel(), home.loadMenuCategorySlider(), home.loadOfferOfTheDay()]);
  expect(home.state).toMatchObject({ carousel: [], categories: null, offerOfTheDay: null });
});
