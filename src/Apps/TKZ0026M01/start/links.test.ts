import { Capacitor } from '@capacitor/core';
import { modalController } from '@ionic/core/components';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { FrontStartupEvent } from '@/framework/events/appEvents';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { createFakeNavigationElement } from '@/framework/navigation/FakeNavigationElement';
import { ViewStackNavigatedEvent } from '@/framework/navigation/events';
import { Analytics } from '@/services/analytics/identifiers';
import { Cart } from '@/services/cart/identifiers';
import { Content } from '@/services/content/identifiers';
import { Customer } from '@/services/customer/identifiers';
import { Login } from '@/services/login/identifiers';
import { Device } from '@/services/device/identifiers';
import { DeepLinkQueryParamsEvent } from '@/services/links/events';
import { Links } from '@/services/links/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import { TabNames, TABS } from '@/services/navigation/tabs';
import { createSandbox } from '../../../../sandbox';
import { configureContainer } from './configureContainer';

vi.mock('./firstViews', () => ({ firstViews: [] }));
vi.mock('./views', async () => {
  const { ViewName } = await import('@/services/navigation/viewNames');
  return { views: Object.values(ViewName).map((name) => [name, async () => ({ default: {} })]) };
});

const SHOP = window.location.origin;
const sandbox = createSandbox({ now: 'live' });
const { products, sellers } = sandbox.world;
let container: Container;
const logged = vi.fn();

/** Starts the application up to the moment before it has tabs. */
async function start() {
  container = await configureContainer();
  container.flushQueue();
  await container.get(Korvo.AsyncContainerLoader).loadChunk('Cart');
  await container.get(Korvo.Events).trigger(FrontStartupEvent);
  await container.get(Customer.CustomerService).loadUserProfile();
}

async function showTabs() {
  for (const name of ['root', ...Object.values(TABS).map(({ stack }) => stack)]) {
    const initial = { viewName: 'Home:Index', params: {} };
    container.get(Korvo.ViewStackController).register(name, createFakeNavigationElement(), initial);
  }
  await container.get(Navigation.MainTabsService).setActiveTab(TabNames.TAB_HOME);
}

/** The stack in front and the views on top of its first one. */
function shown() {
  const viewStack = container.get(Navigation.MainTabsService).getViewStackForActiveTab();
  return [viewStack?.name, ...(viewStack?.viewsParams.slice(1) ?? [])];
}

const handleUrl = (url: string) => container.get(Links.DeepLinkingService).handleUrl(url);

beforeEach(async () => {
  for (const level of ['debug', 'info', 'warn', 'error'] as const) vi.spyOn(console, level).mockImplementation(logged);
  logged.mockClear();
  vi.stubGlobal('fetch', (url: string, init: RequestInit) => sandbox.fetch(new Request(url, init)));
  await start();
});
afterEach(() => {
  vi.unstubAllGlobals();
  localStorage.clear();
  container.dispose();
});

const category = { viewName: 'Category:MenuItem', menuItem: expect.anything() };

it.each([
  [`${SHOP}/`, ['home']],
  ['zuntqx://home', ['home']],
  [`zuntqx://open/${encodeURIComponent(`${SHOP}/koszyk/lista`)}`, ['cart']],
  ['/profile', ['account']],
  ['/profile/order/list', ['account', { viewName: 'Account:Orders' }]],
  ['/profile/order/12345678901', ['account', { viewName: 'Account:Order', orderNumber: '12345678901' }]],
  ['/status-zamowienia/abc', ['account', { viewName: 'Account:TrackingOrder', hash: 'abc' }]],
  ['/profile/returns/list', ['account']],
  ['/profile/cards', ['account']],
  ['/centrum-pomocy', ['account', { viewName: 'HelpCenter:Index' }]],
  [
    '/centrum-pomocy/platnosci?scrollTo=7504&tab=',
    ['account', { viewName: 'HelpCenter:Payments', options: { queryParams: { scrollTo: '7504', tab: '' } } }],
  ],
  ['/poradniki/tv/jaki-wybrac', ['home', { viewName: 'Content:GuidePage', guidePath: '/poradniki/tv/jaki-wybrac' }]],
  [
    '/lp/oferta-wybrana-specjalnie-dla-ciebie?id=1',
    ['home', { viewName: 'Content:LandingPage', isOfferForYou: true, htmlUrl: expect.stringContaining('?id=1') }],
  ],
  ['/share-compare?id=1,2', ['categories', { viewName: 'Product:SharedComparison' }]],
  [
    '/raty-0-procent',
    ['home', { viewName: 'Content:LandingPage', html: expect.stringContaining('Raty 0%'), path: 'raty-0-procent' }],
  ],
  ['/agd', ['home', { viewName: 'Product:CategoryGrid', categoryLink: '/agd' }]],
  [
    '/agd/chlodzenie/lodowki',
    ['categories', category, category, { viewName: 'Product:List', category: { name: 'Lodówki' } }],
  ],
  ['/hity-cenowe', ['categories', { viewName: 'Product:List', category: { name: 'Hity cenowe' } }]],
  [
    `${products[9010]!.link}#opinie`,
    ['categories', { viewName: 'Product:Show', productId: 9010, productName: products[9010]!.name, anchor: 'opinie' }],
  ],
  [Object.values(sellers)[1]!.link, ['home', { viewName: 'MarketPlace:ProductList' }]],
])('%s opens its view, also when it comes before the tabs', async (url, views) => {
  expect(await handleUrl(url)).toBe(true);
  await showTabs();
  await vi.waitFor(() => expect(shown()).toMatchObject(views));

  await container.get(Navigation.MainTabsService).setActiveTab(TabNames.TAB_HOME);
  expect(await handleUrl(url)).toBe(true);
  expect(shown()).toMatchObject(views);
});

it.each([
  ['/agd/pranie-i-suszenie/pralki/producent:halcra', { name: 'Pralki' }],
  ['/kategorie/producent:halcra', { name: 'Sklep' }],
  ['/hity-cenowe/producent:halcra', { name: 'Hity cenowe', productListId: expect.any(Number) }],
])('%s opens with its filters, on top of what the customer sees', async (url, list) => {
  await showTabs();
  await container.get(Links.RouterLinks).redirectToLink(url);
  expect(shown()).toMatchObject(['home', { viewName: 'Product:List', category: { ...list, url } }]);
});

it.each([
  'https://other.test/koszyk/lista',
  `https://other.test/?next=${SHOP}/profile`,
  SHOP.replace('localhost', 'localhost.other.test') + '/profile',
  `${SHOP.replace('http', 'https')}/profile`,
  'javascript:alert(1)',
  'data:text/html,<script>alert(1)</script>',
  '/nie-ma-takiej-strony',
  '/lp,oferta-wybrana-specjalnie-dla-ciebie/..%2F..%2Fopinie',
])('%s is no link of the shop', async (url) => {
  const sendEvent = vi.spyOn(container.get(Analytics.HarvesterService), 'sendEvent');
  await showTabs();
  expect(await handleUrl(url)).toBe(false);
  expect(shown()).toEqual(['home']);
  expect(sendEvent.mock.lastCall?.[0]).toMatchObject({ eventType: 'DeepLink:Error', data: { deepLinkUrl: url } });
});

it('tells of the view that a link opens in a tab where nobody has been yet', async () => {
  await showTabs();
  const trigger = vi.spyOn(container.get(Korvo.Events), 'trigger');
  await handleUrl('/profile/order/list');
  expect(trigger).toHaveBeenCalledWith(
    ViewStackNavigatedEvent,
    expect.objectContaining({ viewName: 'Account:Orders' }),
  );
});

it("opens a product's page also when its name can't be had", async () => {
  await showTabs();
  sandbox.fault({ kind: 'status', status: 503, path: '/api/graphql/product-offer/*', times: 1 });
  expect(await handleUrl(products[9016].link)).toBe(true);
  expect(shown().at(-1)).toMatchObject({ viewName: 'Product:Show', productId: 9016 });
});

it.each([
  ['/agd', { viewName: 'Product:CategoryGrid', categoryLink: '/agd' }],
  ['/agd/chlodzenie/lodowki', { viewName: 'Product:List', category: { url: '/agd/chlodzenie/lodowki' } }],
])("opens %s also when its category can't be read", async (url, view) => {
  await showTabs();
  sandbox.fault({ kind: 'status', status: 503, path: '/api/categories/children/*', times: 1 });
  expect(await handleUrl(url)).toBe(true);
  expect(shown().at(-1)).toMatchObject(view);
});

it('closes the window that lies over the screens, but only for a link that opens', async () => {
  const dismiss = vi.fn(async () => true);
  vi.spyOn(modalController, 'getTop').mockResolvedValue({ dismiss } as Partial<HTMLIonModalElement> as never);
  await showTabs();
  await handleUrl('https://other.test/');
  expect(dismiss).not.toHaveBeenCalled();
  await handleUrl('/profile');
  expect(dismiss).toHaveBeenCalledOnce();
});

it('fills the cart once with a link that comes too early, though Android hands it over at each start', async () => {
  vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android');
  const startByLink = async () => {
    await start();
    const fill = vi.spyOn(container.get(Cart.ShareCartRepository), 'addItemsByUrlShare');
    const links = container.get(Links.DeepLinkingService);
    const url = '/cart/add-items?product_index=7';
    await links.handleUrl(url, { isRepeated: links.isHandedOverAgain(url) });
    return fill;
  };
  expect(await startByLink()).not.toHaveBeenCalled();

  const fillLater = await startByLink();
  await showTabs();
  await vi.waitFor(() => expect(shown()).toEqual(['cart']));
  expect(fillLater).toHaveBeenCalledExactlyOnceWith({ product_id: '7' });

  const fillAgain = await startByLink();
  await showTabs();
  await vi.waitFor(() => expect(shown()).toEqual(['cart']));
  expect(fillAgain).not.toHaveBeenCalled();
});

it('shows the loader until a link is open for which the tabs come just in time', async () => {
  const links = container.get(Links.DeepLinkingService);
  const isTaken = links.handleUrlWithLoading('/profile/order/12345678901');
  const areShown = showTabs();
  await isTaken;
  expect(links.state.isLoading).toBe(true);
  await areShown;
  await vi.waitFor(() => expect(links.state.isLoading).toBe(false));
  expect(shown()).toEqual(['account', expect.anything()]);
});

it('tells nobody but the password form the token of a reset link', async () => {
  await container.get(Korvo.AsyncContainerLoader).loadChunk('Login');
  const openModal = vi.spyOn(container.get(Login.ResetPasswordModalService), 'openModal').mockResolvedValue();
  const requests = vi.fn((url: string, init: RequestInit) => sandbox.fetch(new Request(url, init)));
  vi.stubGlobal('fetch', requests);
  const campaigns = vi.fn();
  container.get(Korvo.Events).on(DeepLinkQueryParamsEvent, campaigns);

  await window._korvo_deepLink!(`${SHOP}/reset/s3cr3t?utm_source=mail`);
  expect(JSON.stringify(localStorage)).not.toContain('s3cr3t');
  await showTabs();
  await vi.waitFor(() => expect(openModal).toHaveBeenCalledExactlyOnceWith('s3cr3t'));
  await window._korvo_deepLink!(`zuntqx://open/${encodeURIComponent(`${SHOP}/reset/s3cr3t`)}`);
  await handleUrl(`${SHOP}/reset/s3cr3t/`);
  expect(openModal).toHaveBeenCalledTimes(3);
  await container.get(Links.RouteResolverService).resolveRoute('/reset/s3cr3t');

  expect(campaigns.mock.calls[0]?.[0]).toMatchObject({ query_params: { utm_source: 'mail' } });
  expect(JSON.stringify([campaigns.mock.calls, requests.mock.calls, logged.mock.calls])).not.toContain('s3cr3t');
});

describe('an address inside the content', () => {
  const PAGE = `${SHOP}/raty-0-procent`;
  const LAPTOPS = `${SHOP}/komputery-i-tablety/laptopy`;
  const browser = vi.fn();
  const system = vi.fn();

  beforeEach(async () => {
    await showTabs();
    vi.spyOn(container.get(Device.InAppBrowserService), 'openBrowser').mockImplementation(browser);
    vi.stubGlobal('open', system);
    browser.mockReset();
    system.mockReset();
  });

  it.each([
    ['is a page made for the application', '/raty-0-procent', {}, 'Content:LandingPage'],
    ['is such a page in our own scheme', `zuntqx://open/${encodeURIComponent(PAGE)}`, {}, 'Content:LandingPage'],
    ['belongs to a view', LAPTOPS, { checkStartUrl: true }, 'Product:List'],
    ['is for the browser by itself', '/raty-0-procent', { forceInAppBrowser: true }, 'browser'],
    [
      'asks for a question',
      '/centrum-pomocy/platnosci?scrollTo=7504&tab=',
      { checkStartUrl: true },
      'HelpCenter:Payments',
    ],
    ['belongs to a view, which nobody asked for', LAPTOPS, {}, 'browser'],
    ['is unknown', '/nie-ma-takiej-strony', { checkStartUrl: true }, 'browser'],
    ['belongs to others', 'https://other.test/raty-0-procent', { checkStartUrl: true }, 'browser'],
    ['wants to leave the application', '/raty-0-procent?browser=1', {}, 'system'],
    ['is a script', 'javascript:alert(1)', { checkStartUrl: true }, undefined],
  ])('that %s', async (_, address, options, target) => {
    await container.get(Content.LandingPageService).open(address, options);
    const view = shown().at(-1) as { viewName?: string };
    const opened = browser.mock.calls.length ? 'browser' : system.mock.calls.length ? 'system' : view.viewName;
    expect(opened).toBe(target);
    expect(container.get(Content.LandingPageService).state.isLoading).toBe(false);
  });

  it.each([
    ['/nie-ma-takiej-strony', 'browser'],
    ['/zwroty?browser=1', 'browser'],
    ['/raty-0-procent?browser=1', 'Content:LandingPage'],
    ['https://other.test/', undefined],
  ])('that the phone hands over never goes back to it: %s', async (address, target) => {
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
    expect(await handleUrl(address)).toBe(target !== undefined);
    expect(system).not.toHaveBeenCalled();
    const view = shown().at(-1) as { viewName?: string };
    expect(browser.mock.calls.length ? 'browser' : view.viewName).toBe(target);
  });

  it('looks a screen up twice, and then shows the website in its place', async () => {
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
    sandbox.fault({ kind: 'status', path: '/_route', times: 1 });
    expect(await handleUrl('/agd/chlodzenie/lodowki')).toBe(true);
    expect(shown().at(-1)).toMatchObject({ viewName: 'Product:List' });
    expect(browser).not.toHaveBeenCalled();
    sandbox.fault({ kind: 'status', path: '/_route', times: 2 });
    expect(await handleUrl('/agd/chlodzenie')).toBe(true);
    expect(browser).toHaveBeenCalledOnce();
  });

  it('makes nobody wait twice for a look-up that hangs', async () => {
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
    const lookUp = vi.spyOn(container.get(Links.RouteResolverService), 'resolveRoute').mockImplementation(async () => {
      vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000);
      throw new Error('The request took too long.');
    });
    expect(await handleUrl('/agd/chlodzenie')).toBe(true);
    expect(lookUp).toHaveBeenCalledOnce();
    expect(browser).toHaveBeenCalledOnce();
  });

  it('fills the cart with all that its query names', async () => {
    const fill = vi.spyOn(container.get(Cart.ShareCartRepository), 'addItemsByUrlShare');
    await container.get(Content.LandingPageService).open('/cart/add-items?product_id=7', { checkStartUrl: true });
    expect(fill).toHaveBeenCalledExactlyOnceWith({ product_id: '7' });
  });

  it('closes the browser in which it was tapped before its view opens, once', async () => {
    const landingPages = container.get(Content.LandingPageService);
    const inAppBrowser = container.get(Device.InAppBrowserService);
    vi.spyOn(inAppBrowser, 'isBrowserOpen', 'get').mockReturnValue(true);
    const close = vi.spyOn(inAppBrowser, 'closeBrowser').mockImplementation(async () => {
      expect(shown()).toEqual(['home']);
    });
    // An iPhone names no address of a page that couldn't be loaded.
    for (const url of [PAGE, '']) expect(await landingPages.onUrlChange({ url })).toBe(false);
    expect(close).not.toHaveBeenCalled();
    const reports = [LAPTOPS, LAPTOPS].map((url) => landingPages.onUrlChange({ url }));
    expect(await Promise.all(reports)).toEqual([true, false]);
    expect(close).toHaveBeenCalledOnce();
    expect(shown()[0]).toBe('categories');
  });

  it('is seen when it comes from outside, though a page of the web lay above', async () => {
    const makeWay = vi.spyOn(container.get(Device.InAppBrowserService), 'makeWay');
    await container.get(Links.DeepLinkingService).handleUrlWithLoading(LAPTOPS);
    expect(makeWay).toHaveBeenCalledOnce();
  });
});
