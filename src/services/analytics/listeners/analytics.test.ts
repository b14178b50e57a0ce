/*
 * Starts a whole shop for each test, fires events or navigates, and checks what reaches the data
 * layer and, on a pretended phone, what the tracking plugins were asked. The plugins are replaced
 * by mocks that write their calls into lists shared by all tests, of which start() empties only
 * the list of calls. Records are built asynchronously, so most checks poll; a check that something
 * is absent means little until a later event has been seen to arrive.
 */
import { Capacitor } from '@capacitor/core';
import { describe, expect, it, onTestFinished, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Korvo } from '@/framework/identifiers';
import { AddToCartTrackingEvent } from '@/services/cart/contract/events';
import { ConsentGroup } from '@/services/cookies/banner';
import { OneTrustReadyEvent } from '@/services/cookies/events';
import { Cookies } from '@/services/cookies/identifiers';
import { DeepLinkQueryParamsEvent } from '@/services/links/events';
import { VirtualPageViewEvent } from '@/services/navigation/events';
import { Navigation } from '@/services/navigation/identifiers';
import { PushNotificationTokenEvent } from '@/services/notifications/events';
import { ViewName } from '@/services/navigation/viewNames';
import { ProductGQL } from '@/services/product/identifiers';
import { getOfferItemId } from '@/services/product/offer/OfferHelpers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import { WishListAddEvent } from '@/services/wishList/events';
import { OfferClickEvent, ProductViewTrackingEvent, UAInteractionEvent } from '../events';
import { FirebaseAnalyticsService } from '../firebase/FirebaseAnalyticsService';
import { Analytics } from '../identifiers';
import { tapDataLayer } from '../testing/tapDataLayer';

/** What the phone's plugins were asked, as "setConsent DENIED". */
const told = vi.hoisted((): string[] => []);
/** The events that Firebase's plugin was handed, as they reach the phone. */
const logged = vi.hoisted((): { name: string; params: object }[] => []);

/** As the plugin reads a record on Android: up to the first null, also of a list. */
function readOnAndroid(record: object): object {
  // For a record with a as 1, b as null and c as 2 only a survives. Without any null findIndex
  // gives -1, and the undefined end of the slice keeps everything. Records within lists are read
  // by the same rule.
  const entries = Object.entries(record);
  const end = entries.findIndex(([, value]) => value === null || (Array.isArray(value) && value.includes(null)));
  const read = (value: unknown) => (Array.isArray(value) ? value.map(readOnAndroid) : value);
  return Object.fromEntries(entries.slice(0, end < 0 ? undefined : end).map(([key, value]) => [key, read(value)]));
}

// Vitest lifts this call above the imports, which is why the two lists it fills are made with
// vi.hoisted.
vi.mock('@/framework/device/trackingPlugins', () => {
  // Firebase has the empty prefix, so its calls appear as bare method names, and only its logEvent
  // is kept in full.
  const plugin = (prefix: string) => {
    const note =
      (method: string) =>
      async (
        options: { status?: string; enabled?: boolean; eventName?: string; userId?: string; stop?: boolean } = {},
      ) => {
        const { status, enabled, eventName, userId, stop } = options;
        // The round trip through JSON takes a copy, drops undefined fields and keeps nulls, which
        // the Android reading depends on.
        if (!prefix && method === 'logEvent') logged.push(JSON.parse(JSON.stringify(options)));
        // The first option that is neither null nor undefined is noted, so enabled as false still
        // shows. A setUserId call without a user leaves just "setUserId" after the trim.
        told.push(`${prefix}${method} ${status ?? enabled ?? eventName ?? userId ?? stop ?? ''}`.trim());
        // Every method gives the same answer: "denied" serves the question about tracking, and
        // "42" the one about AppsFlyer's identifier.
        return { status: 'denied', uid: '42' };
      };
    // A module's values are asked for `then`.
    return new Proxy({}, { get: (_, method) => (method === 'then' ? undefined : note(String(method))) });
  };
  return {
    AppsFlyer: plugin('AppsFlyer '),
    AppTrackingTransparency: plugin('Tracking '),
    Clarity: plugin('Clarity '),
    FirebaseAnalytics: plugin(''),
  };
});

async function start({ phone }: { phone?: 'android' | 'ios' } = {}) {
  // The list is shared by the whole file. It is emptied before the shop starts, so calls made
  // during the start still count for this test.
  told.length = 0;
  const sent = tapDataLayer();
  const shop = await startShop();
  // Only now, since the test has no other plugins to start with.
  if (phone) {
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue(phone);
    const app = shop.container.get(Korvo.AppService);
    const { native } = app.getConfig();
    const keys = { ios: { ...native.ios, appId: '1' }, appsFlyer: { id: 'key' } };
    const analytics = { ...app.getConfig().analytics, clarityProjectId: 'records' };
    // Fills in the identifiers for the App Store, AppsFlyer and Clarity and leaves the rest of the
    // configuration as it was.
    app.setConfig({ ...app.getConfig(), analytics, native: { ...native, ...keys } });
  }
  // Loaded after the phone is pretended, so what these chunks start already sees the platform and
  // its keys.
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
  // The path changes right after the event is published, while the record is still being built.
  // The record must carry "/pralki", so the path has to be read at the time of the tap and not
  // when the record is sent.
  path.mockReturnValue('/pralki/pralka-1');
  await expect.poll(() => sent('select_item'), { timeout: 5000 }).toHaveLength(1);
  expect(sent('select_item')[0]).toMatchObject({ pagePath: '/pralki', page_location: '/pralki' });
  expect(sent('select_item')[0].items).toMatchObject([
    { index: 3, item_list_name: 'Listing - Pralki', currency: 'PLN' },
  ]);
});

it('sends nothing from before a consent that is given while its record is built', async () => {
  const { container, events, sent } = await start();
  const agree = (groups: string[]) => container.get(Korvo.CookieStorage).set('OneTrustUserConsents', groups.join());
  // The cookie would outlive this test and give its consent to the next one.
  onTestFinished(() => agree([]));
  agree([ConsentGroup.BASIC]);
  // Published under basic consent only. The wider consent follows in the same turn, so the record
  // may well be finished after it, and still mustn't be sent.
  events.publish(UAInteractionEvent, { eventaction: 'before' });
  agree([ConsentGroup.BASIC, ConsentGroup.ANALYTICS]);
  events.publish(UAInteractionEvent, { eventaction: 'after' });
  // Waiting for the later event is what gives the next check its meaning: by then the earlier one
  // would have had its chance.
  await expect.poll(() => sent('UAEvent').map(({ eventaction }) => eventaction)).toContain('after');
  expect(sent('UAEvent').map(({ eventaction }) => eventaction)).toEqual(['after']);
});

it('counts each page once, also when zones ask for it again, and names the one before', async () => {
  const { container, events, sent } = await start();
  const home = { viewName: ViewName.HOME, viewParams: {} };
  // The repeated home page must give one report. The rewards page is announced without being
  // pushed on the tab's stack, so it isn't in front and gives none. The push to search does change
  // the stack and is reported with "/" as its referrer.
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

it('describes a product with its own page, and no more when the customer has left it', async () => {
  const { container, events, sent, loadOffer } = await start();
  const [offer, other] = [await loadOffer(9002), await loadOffer(9004)];
  const stack = container.get(Navigation.MainTabsService).getViewStackForActiveTab()!;
  await stack.push(ViewName.PRODUCT_SHOW, { productId: 9002 });
  events.publish(ProductViewTrackingEvent, { offer });
  const id = getOfferItemId(offer);
  const product = { ecomm_prodid: id, ecomm_pagetype2: 'KartaProduktu', ecomm_offer: 'QXX' };
  await expect
    .poll(() => sent('view_item'))
    .toMatchObject([{ ...product, category1: offer.categories!.at(-1)!.name, items: [{ item_id: id }] }]);

  // The view event for 9004 is published only once the wish list is in front. The next interaction
  // must therefore have the wish list's page type and still name 9002, not 9004.
  events.publish(WishListAddEvent, { offer });
  await stack.push(ViewName.PRODUCT_SHOW, { productId: 9004 });
  await stack.push(ViewName.ACCOUNT_WISHLIST);
  events.publish(ProductViewTrackingEvent, { offer: other });
  events.publish(UAInteractionEvent, { eventaction: 'test' });
  await expect.poll(() => sent('UAEvent')).toMatchObject([{ ecomm_pagetype2: 'schowek', ecomm_prodid: id }]);
});

it('tells the campaign of a link without what opens an order', async () => {
  const { events, sent } = await start();
  await events.trigger(VirtualPageViewEvent, { viewName: ViewName.HOME, viewParams: {} });
  await events.trigger(VirtualPageViewEvent, { viewName: ViewName.CART, viewParams: {} });
  events.publish(DeepLinkQueryParamsEvent, {
    query_params: { utm_source: 'mobile_push', utm_fbc: ' lato ' },
    path: 'order/details/hash/0a1b2c3d4e5f60718293a4b5c6d7e8f9',
  });
  // The last record is read because the page views above may already have reported a direct start.
  await expect.poll(() => sent('campaign_details').at(-1)).toMatchObject({ source: 'mobile_push' });
  // The value " lato " arrives trimmed and with the zero-width space, and the medium, which the
  // link lacks, as "(not set)".
  expect(sent('campaign_details').at(-1)).toMatchObject({ utm_social_c: 'lato\u200B', medium: '(not set)' });
  // Searches every campaign record for the beginning of the hash, so a partly masked one would
  // fail too.
  expect(JSON.stringify(sent('campaign_details'))).not.toContain('0a1b2c3d');
});

// Defining the web view's bridge object in the page isn't enough: no host is recognised, and the
// service that would pass tokens on isn't even bound.
it('tells access tokens to no script that only calls itself an application', async () => {
  const { container, events } = await start();
  const callHandler = vi.fn();
  vi.stubGlobal('flutter_inappwebview', { callHandler });
  events.publish(VirtualPageViewEvent, { viewName: ViewName.HOME, viewParams: {} });
  expect(container.get(Analytics.HostWindowService).host).toBeNull();
  expect(container.has(Analytics.MobileAppService)).toBe(false);
});

describe('on a phone', () => {
  it('switches Firebase on after its flags, and knows and records only who agrees, as long as they do', async () => {
    const { container, events, loadOffer, sent } = await start({ phone: 'android' });
    const offer = await loadOffer(9002);
    const cookies = container.get(Korvo.CookieStorage);
    // Plays the part of the consent banner. The cookie is written before anyone is told, so
    // whoever reads it on being told finds the new groups.
    const agree = (groups: string[]) => {
      cookies.set('OneTrustUserConsents', groups.join());
      container.get(Cookies.OneTrustService).updateAnalyticsConsents();
      container.get(Analytics.FirebaseAnalyticsService).enable();
      events.publish(OneTrustReadyEvent, { agreements: groups });
    };
    container.get(Analytics.VisitorService).clientId = '4711';
    agree([ConsentGroup.BASIC]);
    await expect.poll(() => told).toContain('setEnabled true');
    // Looks only at the calls before Firebase is switched on: all four refusals must be among
    // them, since flags set later would leave a gap.
    expect(told.slice(0, told.indexOf('setEnabled true')).filter((call) => call === 'setConsent DENIED')).toHaveLength(
      4,
    );

    events.publish(ProductViewTrackingEvent, { offer });
    await expect.poll(() => sent('view_item').length).toBeGreaterThan(0);
    // With basic consent the view still reaches the data layer, but without AppsFlyer's
    // identifier, and neither AppsFlyer, Clarity nor the user's identifier has been touched.
    expect(told.filter((call) => /^(AppsFlyer logEvent|Clarity|setUserId)/.test(call))).toEqual([]);
    expect(sent('view_item')[0]).not.toHaveProperty('apps_flyer_uid');
    agree(Object.values(ConsentGroup));
    events.publish(AddToCartTrackingEvent, { product: { offer, amount: 1 } });
    await expect.poll(() => told).toContain('AppsFlyer logEvent af_add_to_cart');
    await expect.poll(() => sent('add_to_cart')[0]).toMatchObject({ apps_flyer_uid: '42' });
    // Consent is withdrawn and given again. Clarity should pause and resume rather than initialize
    // twice, and the user's identifier should be cleared and then set anew.
    agree([ConsentGroup.BASIC]);
    agree(Object.values(ConsentGroup));
    const recorded = () => told.filter((call) => /^(Clarity|setUserId)/.test(call));
    const changes = [
      'Clarity initialize',
      'Clarity pause',
      'Clarity resume',
      'setUserId 4711',
      'setUserId',
      'setUserId 4711',
    ];
    // Both lists are sorted because the order between the two plugins isn't fixed; this checks
    // which calls were made and how often.
    await expect.poll(() => recorded().sort()).toEqual(changes.sort());
  });

  it('reports what was bought, though Android reads up to a null and Firebase takes 25 parameters by the alphabet', async () => {
    const { container } = await start({ phone: 'android' });
    await container.get(Analytics.FirebaseAnalyticsService).initApp();
    const analytics = container.get(Analytics.GoogleAnalyticsService);
    const many = (name: string, count: number) =>
      Object.fromEntries(Array.from({ length: count }, (_, index) => [`${name}${index}`, index]));
    // The names cart0 to cart29 all sort before "transaction_id" and would alone fill the 25
    // places. The order's fields survive only if the sender leaves out some of the others itself.
    analytics.setGoogleTagParams({ ecomm_pagetype: 'purchase', ...many('cart', 30) });
    // The nulls stand before fields that must arrive: one left in the coupon would cut off value,
    // tax and the items on Android.
    const items = [null, { item_id: '9001', dimension97: null, quantity: 2 }];
    const order = { transaction_id: '26001', coupon: null, value: 339, tax: 63.39, shipping: 0, items };
    analytics.sendGAEvent({ event: 'purchase', ecommerce: { ...many('dimension', 11), ...order } });

    await expect.poll(() => logged.map(({ name }) => name)).toContain('purchase');
    const reported = Object.entries(readOnAndroid(logged.find(({ name }) => name === 'purchase')!.params));
    // Imitates Firebase's limit by sorting the names and keeping the first 25.
    const kept = Object.fromEntries(reported.sort(([one], [other]) => (one < other ? -1 : 1)).slice(0, 25));
    expect(kept).toMatchObject({
      ...{ transaction_id: '26001', tax: 63.39, shipping: 0, items: [{ item_id: '9001', quantity: 2 }] },
      ...{ ecomm_pagetype: 'purchase', cart0: 0 },
    });
  });

  it('keeps what comes before Firebase has started only by a consent that is stored', async () => {
    const { container, sent } = await start({ phone: 'android' });
    const firebase = container.resolve(FirebaseAnalyticsService);
    const cookies = container.get(Korvo.CookieStorage);
    cookies.set('OneTrustUserConsents', '', -1);
    // Logged without a stored consent, so it must be lost for good, even though consent is there
    // by the time Firebase starts. The second event is held and sent after the start.
    firebase.logEvent('early', { isWanted: false });
    cookies.set('OneTrustUserConsents', 'QX001,QX003');
    firebase.logEvent('early', { isWanted: true });
    await firebase.initApp();
    expect(sent('early')).toEqual([{ isWanted: true }]);
  });

  it('asks whether it may track where the phone wants to be asked, and takes a no for the banner, whose switches stay', async () => {
    document.body.innerHTML = `<div id="onetrust-consent-sdk">
      <div id="onetrust-banner-sdk"></div>
      <div id="onetrust-pc-sdk"></div>
    </div>`;
    const { container, events } = await start({ phone: 'ios' });
    const cookies = container.get(Korvo.CookieStorage);
    // The mocked plugin answers "denied", which has to end as a stored consent to the basic group
    // alone.
    await expect.poll(() => cookies.get('OneTrustUserConsents')).toBe(ConsentGroup.BASIC);
    expect([...document.querySelectorAll('#onetrust-consent-sdk > *')].map(({ id }) => id)).toEqual([
      'onetrust-pc-sdk',
    ]);
    expect(told.filter((call) => call.startsWith('Tracking request'))).toHaveLength(1);

    // AppsFlyer hears nothing, not even of the phone, until the customer allows advertising, and nothing after that.
    const appsFlyer = () => told.filter((call) => /^AppsFlyer (?!addListener)/.test(call));
    const agree = (groups: string[]) => {
      cookies.set('OneTrustUserConsents', groups.join());
      events.publish(OneTrustReadyEvent, { agreements: groups });
    };
    // The token comes before any consent to advertising. It has to be kept, since AppsFlyer must
    // receive it right after its start further down.
    events.publish(PushNotificationTokenEvent, { token: 'phone' });
    agree([ConsentGroup.BASIC, ConsentGroup.ANALYTICS]);
    expect(appsFlyer()).toEqual([]);
    agree(Object.values(ConsentGroup));
    const begun = ['AppsFlyer initSDK', 'AppsFlyer updateServerUninstallToken', 'AppsFlyer getAppsFlyerUID'];
    await expect.poll(appsFlyer).toEqual(begun);
    agree([ConsentGroup.BASIC]);
    // A token that arrives while AppsFlyer is stopped must cause no call.
    events.publish(PushNotificationTokenEvent, { token: 'another' });
    expect(appsFlyer()).toEqual([...begun, 'AppsFlyer stop true']);
    agree(Object.values(ConsentGroup));
    // Skips the three starting calls and the stop. On renewed consent AppsFlyer resumes and is
    // given a token again, without a second initSDK.
    await expect.poll(() => appsFlyer().slice(4)).toEqual(['AppsFlyer stop false', begun[1]]);
  });
});
