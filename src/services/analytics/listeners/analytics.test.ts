import { Capacitor } from '@capacitor/core';
import { describe, expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Korvo } from '@/framework/identifiers';
import { AddToCartTrackingEvent } from '@/services/cart/events';
import { ConsentGroup } from '@/services/cookies/banner';
import { Cookies } from '@/services/cookies/identifiers';
import { DeepLinkQueryParamsEvent } from '@/services/links/events';
import { VirtualPageViewEvent } from '@/services/navigation/events';
import { Navigation } from '@/services/navigation/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import { ProductGQL } from '@/services/product/identifiers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import { OfferClickEvent, ProductViewTrackingEvent } from '../events';
import { Analytics } from '../identifiers';
import { tapDataLayer } from '../testing/tapDataLayer';

/** What the phone's plugins were asked, as "setConsent DENIED". */
const told = vi.hoisted((): string[] => []);

vi.mock('@/framework/device/trackingPlugins', () => {
  const plugin = (prefix: string) => {
    const note = (method: string) => async (options?: { status?: string; enabled?: boolean; eventName?: string }) => {
      told.push(`${prefix}${method} ${options?.status ?? options?.enabled ?? options?.eventName ?? ''}`.trim());
      return {};
    };
    // A module's values are asked for `then`.
    return new Proxy({}, { get: (_, method) => (method === 'then' ? undefined : note(String(method))) });
  };
  return { AppsFlyer: plugin('AppsFlyer '), FirebaseAnalytics: plugin(''), Clarity: plugin('Clarity ') };
});

async function start({ isPhone = false } = {}) {
  const sent = tapDataLayer();
  const shop = await startShop();
  // Only now, since the test has no other plugins to start with.
  if (isPhone) vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
  for (const chunk of ['Cart', 'Cookies']) await shop.container.get(Korvo.AsyncContainerLoader).loadChunk(chunk);
  const loadOffer = async (id: number) => {
    const repository = shop.container.get(ProductGQL.ProductGQLRepository);
    return (
      await repository.getProductOffersByProduct(ProductIdentifierType.PRODUCT_ID, [id], ['BASE', 'CATEGORIES'])
    )[0];
  };
  return { ...shop, sent, loadOffer };
}

it('files a tap under the page on which it was made, however long its record takes', async () => {
  const { container, events, sent, loadOffer } = await start();
  const offer = await loadOffer(9002);
  const path = vi.spyOn(container.get(Analytics.GoogleAnalyticsService), 'getViewPagePath').mockReturnValue('/pralki');
  events.publish(OfferClickEvent, { offer, index: 3, list: 'Listing - Pralki' });
  path.mockReturnValue('/pralki/pralka-1');
  await expect.poll(() => sent('select_item'), { timeout: 5000 }).toHaveLength(1);
  expect(sent('select_item')[0]).toMatchObject({ pagePath: '/pralki', page_location: '/pralki' });
  expect(sent('select_item')[0].items).toMatchObject([
    { index: 3, item_list_name: 'Listing - Pralki', currency: 'PLN' },
  ]);
});

it('counts each page once, also when zones ask for it again, and names the one before', async () => {
  const { container, events, sent } = await start();
  const home = { viewName: ViewName.HOME, viewParams: {} };
  await events.trigger(VirtualPageViewEvent, home);
  await events.trigger(VirtualPageViewEvent, home);
  await events.trigger(VirtualPageViewEvent, { viewName: ViewName.LOTTERY_REWARDS, viewParams: {} });
  await container.get(Navigation.MainTabsService).getViewStackForActiveTab()!.push(ViewName.SEARCH, {});
  await expect
    .poll(() => sent('page_view').map(({ pagePath, referrer }) => [referrer, pagePath]))
    .toEqual([
      ['', '/'],
      ['/', '/search'],
    ]);
});

it('tells the campaign of a link without what opens an order', async () => {
  const { events, sent } = await start();
  await events.trigger(VirtualPageViewEvent, { viewName: ViewName.HOME, viewParams: {} });
  await events.trigger(VirtualPageViewEvent, { viewName: ViewName.CART, viewParams: {} });
  events.publish(DeepLinkQueryParamsEvent, {
    query_params: { utm_source: 'mobile_push', utm_fbc: ' lato ' },
    path: 'order/details/hash/0a1b2c3d4e5f60718293a4b5c6d7e8f9',
  });
  await expect.poll(() => sent('campaign_details').at(-1)).toMatchObject({ source: 'mobile_push' });
  expect(sent('campaign_details').at(-1)).toMatchObject({ utm_social_c: 'lato\u200B', medium: '(not set)' });
  expect(JSON.stringify(sent('campaign_details'))).not.toContain('0a1b2c3d');
});

it('tells access tokens to no script that only calls itself an application', async () => {
  const { container, events } = await start();
  const callHandler = vi.fn();
  vi.stubGlobal('flutter_inappwebview', { callHandler });
  events.publish(VirtualPageViewEvent, { viewName: ViewName.HOME, viewParams: {} });
  expect(container.get(Analytics.HostWindowService).host).toBeNull();
  expect(container.has(Analytics.MobileAppService)).toBe(false);
});

describe('on a phone', () => {
  it('switches Firebase on after its flags, and reports to advertisers only who agrees', async () => {
    const { container, events, loadOffer } = await start({ isPhone: true });
    const offer = await loadOffer(9002);
    const cookies = container.get(Korvo.CookieStorage);
    const agree = (groups: string[]) => {
      cookies.set('OneTrustUserConsents', groups.join());
      container.get(Cookies.OneTrustService).updateAnalyticsConsents();
      container.get(Analytics.FirebaseAnalyticsService).enable();
    };
    agree([ConsentGroup.BASIC]);
    await expect.poll(() => told).toContain('setEnabled true');
    expect(told.slice(0, told.indexOf('setEnabled true')).filter((call) => call === 'setConsent DENIED')).toHaveLength(
      4,
    );

    events.publish(ProductViewTrackingEvent, { offer });
    await expect.poll(() => told, { timeout: 5000 }).toContain('logEvent');
    expect(told.filter((call) => call.startsWith('AppsFlyer logEvent'))).toEqual([]);
    agree(Object.values(ConsentGroup));
    events.publish(AddToCartTrackingEvent, { product: { offer, amount: 1 } });
    await expect.poll(() => told).toContain('AppsFlyer logEvent af_add_to_cart');
  });
});
