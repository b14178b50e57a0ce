import { beforeEach, expect, it } from 'vitest';
import { startApi } from '@/api/testApi';
import { commonLoader } from '@/services/common/loader';
import { AdServerRepository } from '@/services/content/AdServerRepository';
import { AdServerService } from '@/services/content/AdServerService';
import { CMSRepository } from '@/services/content/CMSRepository';
import { CMSService } from '@/services/content/CMSService';
import { Content } from '@/services/content/identifiers';
import { Menu } from '@/services/menu/identifiers';
import { MenuRepository } from '@/services/menu/MenuRepository';
import { Navigation } from '@/services/navigation/identifiers';
import { productLoader } from '@/services/product/loader';
import { createSandbox, type Sandbox } from '../../../sandbox';
import type { HomePageService } from './HomePageService';
import { Home } from './identifiers';
import { homeLoader } from './loader';

let sandbox: Sandbox;
let home: HomePageService;

beforeEach(() => {
  localStorage.clear();
  sandbox = createSandbox({ now: 'live' });
  const { container } = startApi(
    (request) => sandbox.fetch(request),
    commonLoader,
    productLoader,
    (bound) => {
      bound.bindMock(Navigation.Router, { currentRoute: { name: 'Home:HomePage' } as never });
      bound.bind(Content.AdServerRepository, AdServerRepository);
      bound.bind(Content.AdServerService, AdServerService);
      bound.bind(Content.CMSRepository, CMSRepository);
      bound.bind(Content.CMSService, CMSService);
      bound.bind(Menu.MenuRepository, MenuRepository);
    },
    homeLoader,
  );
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

it('goes on without the sections that fail', async () => {
  sandbox.fault({ kind: 'status', path: '/api/*' });
  await Promise.all([home.loadCarousel(), home.loadMenuCategorySlider(), home.loadOfferOfTheDay()]);
  expect(home.state).toMatchObject({ carousel: [], categories: null, offerOfTheDay: null });
});
