/*
 * Drives the script interface from outside, through the two window objects that page scripts use,
 * against a whole shop started anew by each test. Most checks then look behind that interface, at
 * the zones, the cart, the view stacks or the published events, to see what a script's call has
 * led to. The chunks passed to start decide which parts of the shop are loaded, and the sandbox
 * supplies the stock and contents and can make a request fail.
 */
import { describe, expect, it, onTestFinished, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import {
  OfferClickEvent,
  OfferImpressionEvent,
  PromotionClickEvent,
  PromotionImpressionEvent,
} from '@/services/analytics/events';
import { Analytics } from '@/services/analytics/identifiers';
import { Cart } from '@/services/cart/identifiers';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Navigation } from '@/services/navigation/identifiers';
import { Payment } from '@/services/payment/identifiers';
import { Points } from '@/services/points/identifiers';
import { EditorApiDrawerOpenEvent, EditorApiModalOpenEvent, ZoneReadyEvent } from './events';
import { SDK } from './identifiers';

const WASHER = 100_001;
const LAST_KETTLE = 9016;
/**
 * Scripts name a product by its erpId, which in this data is the product id plus ten million: 9016
 * becomes '10009016'.
 */
const item = (productId: number) => ({ erpId: String(10_000_000 + productId) });

/**
 * The globals are read only after startShop has finished, which is why they can be asserted as
 * present.
 */
async function start(chunks = ['SDKOperations']) {
  const shop = await startShop({ chunks });
  const zones = shop.container.get(SDK.SDKDynamicZoneService);
  return { ...shop, zones, sdk: window.Korvo!, editor: window._editorApi! };
}

describe('zones', () => {
  it('holds a handled zone until the page is ready, and tells of it once', async () => {
    const { container, events, sdk, zones } = await start(['SDK']);
    const ready: unknown[] = [];
    events.on(ZoneReadyEvent, ({ zone }) => ready.push(zone.data));
    // Only the zone with a listener is held back. 'Free' has none and is reported at once,
    // although it is filled last.
    sdk.addZoneDataChangeListener('Handled', (zone, html: string) => zone.addTitle('Tytuł').addHTML(html));
    sdk.setZoneData('Handled', 'first');
    sdk.setZoneData('Handled', 'second');
    sdk.zone('Free').addHTML('at once');
    expect(ready).toEqual(['at once']);

    container.get(SDK.SDKRuntimeService).setPageReadyState(true);
    // 'first' never shows up: the second call replaced it while the page wasn't ready.
    expect(ready).toEqual(['at once', 'second']);
    await events.trigger(CustomerLeftEvent);
    // The trigger is awaited, so the reset by the leaving customer is over by now.
    expect(zones.state.zones).toEqual([]);
  });

  it('gives the offers that exist in the order of the script, also as a matrix', async () => {
    const { sdk, zones } = await start();
    // No product has erpId 1, so that item must drop out without disturbing the order of the other
    // two.
    const items = [item(LAST_KETTLE), { erpId: 1 }, { ...item(WASHER), hasAddToCartBtn: true }];
    expect(await zones.getGQLSDKProducts(items, 'SYNERISE_OFFER_SIMPLE')).toMatchObject([
      { product_id: LAST_KETTLE, hasAddToCartBtn: false },
      { product_id: WASHER, hasAddToCartBtn: true },
    ]);
    // The slice holds the kettle and the unknown product, and only the kettle may come back as a
    // child.
    await sdk.zone('Matrix').addProductsMatrix([{ ...item(WASHER), products: items.slice(0, 2) }]);
    expect(zones.getZone('Matrix')?.data).toMatchObject([
      { offer: { product_id: WASHER }, children: [{ product_id: LAST_KETTLE }] },
    ]);
  });

  it('lets a social proof slide in, and hides it after its time', async () => {
    const { sdk, zones } = await start(['SDK']);
    // The clock is faked after the start, so the shop itself starts on real time. The restore is
    // registered at once and so runs even when an assertion fails.
    vi.useFakeTimers();
    onTestFinished(() => void vi.useRealTimers());
    const isActive = () => zones.getZone<{ isActive: boolean }>('Proof')?.data?.isActive;
    // Not awaited, because time stands still until the loop moves it.
    void sdk.zone('Proof').addSocialProof({ hideAfter: 1000 });
    const states = [isActive()];
    // The steps add up: the proof is looked at after 0, 300 and 1300 ms, and must be inactive,
    // active and inactive again.
    for (const time of [300, 1000]) {
      await vi.advanceTimersByTimeAsync(time);
      states.push(isActive());
    }
    expect([states, zones.state.isReady]).toEqual([[false, true, false], true]);
  });

  it('is free again after a script has failed at a zone', async () => {
    const { sdk, zones } = await start();
    // The lone brace makes JSON.parse throw inside the script's own callback. The error must reach
    // the script, and the zone must not stay in the queue because of it.
    expect(() => sdk.zone('Cart:Drawer').addDrawer(() => JSON.parse('{'))).toThrow(SyntaxError);
    expect(zones.state.isReady).toBe(true);
  });

  it('answers a script that waits for the products of an empty zone', async () => {
    const { editor, sdk } = await start();
    const zone = sdk.zone('LandingPagePromo:CarouselZone');
    // Asked for while the zone is still empty, and kept as a promise, since the answer can come
    // only after addProducts below.
    const offers = editor.getSyneriseZoneProducts({ zone: 'LandingPagePromo:CarouselZone' });
    await editor.getProduct({ id: WASHER });
    await zone.addProducts([item(WASHER)]);
    expect(await offers).toMatchObject([{ product_id: WASHER }]);
    // Naming a zone through sdk.zone creates it, so the first request found one. Nobody has named
    // 'Other', and it is refused instead of waited for.
    await expect(editor.getSyneriseZoneProducts({ zone: 'Other' })).rejects.toThrow("zone 'Other' not found");
  });
});

it('calls a listener once however often its script runs, and tells a late one of the kept event', async () => {
  const { container, sdk } = await start(['SDK']);
  const service = container.get(SDK.SDKEventService);
  const heard: unknown[] = [];
  // Each run makes a new function, so the service can't recognise the repeated listener by
  // identity.
  const script = () => sdk.addEventListener('Test', (detail) => heard.push(detail));
  service.dispatchEventForCurrentAndFutureListeners('Test', 'kept');
  script();
  // The kept event is cleared between the runs; 'new' must then be heard once, not once per run.
  service.clearEventFromFutureListeners('Test');
  script();
  service.dispatchEvent('Test', 'new');
  expect(heard).toEqual(['kept', 'new']);
});

describe('the cart', () => {
  it('shows what went in before a refusal, takes nothing beside an unknown product, and is empty once cleared', async () => {
    const { container, sdk } = await start();
    const cart = container.get(Cart.CartService);
    // The unknown product stops the whole call, washer included. In the next call the washer goes
    // in before the five kettles are refused, so the count is 1 and not 2.
    await expect(sdk.cart().addProducts([item(WASHER), { erpId: '1' }])).rejects.toThrow('SKU: 1');
    await expect(sdk.cart().addProducts([item(WASHER), { ...item(LAST_KETTLE), quantity: 5 }])).rejects.toThrow(Error);
    expect(cart.count).toBe(1);
    // toBe asks for the very same object: a script reads the cart's live state and not a copy.
    expect(sdk.state('Cart:CartService')).toBe(cart.state);
    await sdk.cart().clear();
    expect(cart.count).toBe(0);
  });

  it('adds for a store and with a payment', async () => {
    const { container, sdk, sandbox } = await start(['SDKOperations', 'Points', 'Payment']);
    const cart = container.get(Cart.CartService);
    const payments = container.get(Payment.PaymentService);
    const { pieces } = sandbox.world.stock[WASHER * 10]!;
    // Takes the first store that has at least one washer, as pieces is keyed by the store's id.
    const store = (await container.get(Points.PosRepository).getPOS()).find(({ id }) => pieces[id])!;
    // The spy still calls the real method, so the cart fills as usual.
    const add = vi.spyOn(cart, 'requestAddToCart');
    await sdk.cart().addProducts([item(WASHER)], { posCode: store.code });
    // The script gives the store's code, and the cart must be asked with its id.
    expect(add.mock.calls).toMatchObject([[{ pos_id: store.id, transport_type: 'ozg' }]]);

    const { id } = payments.state.paymentGroups![0];
    // The payment id goes in as a string and must come back in the summary as the group's own id.
    // The count of 2 includes the washer added for the store.
    await sdk.cart().addProducts([item(9018)], { paymentId: String(id) });
    expect([cart.count, cart.state.summary?._embedded?.paymentGroup?.id]).toEqual([2, id]);
  });

  it('answers true exactly when the product was added', async () => {
    const { container, editor, sandbox } = await start(['SDKOperations', 'Precart']);
    const cart = container.get(Cart.CartService);
    // A busy cart makes the answer false rather than an error.
    expect(await cart.whileBusy(() => editor.addToCart({ productId: WASHER }))).toBe(false);
    // Failing warranties must not keep the product out of the cart.
    sandbox.fault({ kind: 'status', status: 500, path: '/api/product-offers/*/warranties*' });
    expect(await editor.addToCart({ productId: WASHER, quantity: 2 })).toBe(true);
    // The count is polled for up to ten seconds, so the test doesn't depend on it being right the
    // moment the answer arrives.
    await vi.waitFor(() => expect(cart.count).toBe(2), 10_000);
    await expect(editor.addToCart({ productId: 1 })).rejects.toThrow('could not find offer with id: 1');
  });
});

it('keeps the wish list and the comparison for the editors', async () => {
  const { editor } = await start();
  const one = { productId: WASHER };
  const many = { productIds: [WASHER] };
  // Both answers are lists, so flat() gives one entry for the wish list followed by one for the
  // comparison.
  const canAdd = async () => [await editor.canAddToWishlist(many), await editor.canAddToCompare(many)].flat();
  expect([await editor.addToWishlist(one), await editor.addToCompare(many)]).toEqual([true, true]);
  expect(await canAdd()).toMatchObject([{ canAdd: false }, { canAdd: false }]);
  expect(await editor.getCompareProductListLength({ categoryNames: ['Pralki'] })).toBe(1);
  await Promise.all([editor.removeFromWishlist(one), editor.removeFromCompare(one)]);
  expect(await canAdd()).toMatchObject([{ canAdd: true }, { canAdd: true }]);
});

it('reports the products and banners of a page, but no press of the right button', async () => {
  const { container, editor, events } = await start();
  const heard: object[] = [];
  for (const type of [OfferImpressionEvent, OfferClickEvent]) events.on(type, (event) => heard.push(event));
  for (const type of [PromotionImpressionEvent, PromotionClickEvent]) events.on(type, (event) => heard.push(event));
  const send = vi.spyOn(container.get(Analytics.GoogleAnalyticsService), 'sendGAEvent');
  const request = { productId: WASHER, name: 'Pranie', creative: 'Kafel', mktIndex: 2 };

  await editor.gtmSendProductImpression(request);
  await editor.gtmSendBannerImpression(request);
  // The right button goes first. Were it reported, its events would stand between the impressions
  // and the clicks and break the order expected below.
  for (const isRightButton of [true, false]) {
    await editor.gtmSendProductClick({ ...request, isRightButton });
    await editor.gtmSendBannerClick({ ...request, isRightButton });
  }
  await editor.gtmSendCustom({ payload: { eventdevice: 'own' } });

  // mktIndex counts from 1 and the event's index from 0, so 2 becomes index 1, while the creative
  // keeps the 2 in 'Kafel - 2'.
  const product = { offer: { product_id: WASHER }, index: 1, creative_slot: 'Kafel - 2' };
  const banner = { name: 'Pranie', creative: 'Kafel - 2' };
  expect(heard).toMatchObject([product, banner, product, banner]);
  expect(send).toHaveBeenLastCalledWith({ event: 'UAEvent', data: { eventdevice: 'own' } });
});

it('asks for the overlays that it knows, and refuses others', async () => {
  const { editor, events } = await start(['SDK']);
  const asked: string[] = [];
  events.on(EditorApiDrawerOpenEvent, ({ drawerType }) => asked.push(drawerType));
  events.on(EditorApiModalOpenEvent, ({ modalType }) => asked.push(modalType));
  await editor.showContent('drawer', { drawerType: 'complaint_type' });
  await editor.showContent('modal', { modalType: 'complaint_login' });
  // 'x' is no known drawer or modal, and 'other' is no known kind, so each round must be refused.
  for (const kind of ['drawer', 'modal', 'other']) {
    await expect(editor.showContent(kind, { drawerType: 'x', modalType: 'x' })).rejects.toThrow('could not open');
  }
  // Checked after the refusals, so it also proves that they published nothing.
  expect(asked).toEqual(['complaint_type', 'complaint_login']);
});

it('reads lists and pages for the editors', async () => {
  const { editor, sandbox } = await start();
  const list = { id: 701, itemsPerPage: 3 };
  const pageId = Object.keys(sandbox.world.contents)[0];
  expect((await editor.getProductList(list)).offers).toHaveLength(3);
  expect((await editor.getGQLProductList(list)).offers).toHaveLength(3);
  expect(await editor.getProducts({ ids: [WASHER] })).toMatchObject([{ product_id: WASHER }]);
  expect(await editor.getSimilarProducts({ productIds: [9001] })).not.toHaveLength(0);
  // Only the shape is checked; an empty list passes too.
  expect(await editor.getPageShortsList()).toBeInstanceOf(Array);
  // The array is evaluated from left to right, so the like is given before it is taken back.
  expect([await editor.addLike({ pageId }), await editor.removeLike({ pageId })]).toMatchObject([
    { liked: true },
    { liked: false },
  ]);
});

// Each row pairs a target with the part of the view parameters that must match. Between them they
// cover a name with an id, an address of a product list, one of a menu category, one of a landing
// page, and a bare name.
it.each([
  [
    { name: 'Product:Show', id: '9018' },
    { viewName: 'Product:Show', productId: 9018 },
  ],
  [{ href: '/hity-cenowe' }, { viewName: 'Product:List', category: { productListId: 703, url: '/hity-cenowe' } }],
  [{ href: '/dom-i-ogrod/grille' }, { viewName: 'Product:List', category: { name: 'Grille' } }],
  [{ href: 'raty-0-procent' }, { viewName: 'Content:LandingPage' }],
  [{ name: 'Cart:Index' }, { viewName: 'Cart:Index' }],
])('opens %j', async (target, view) => {
  const { container, sdk } = await start();
  await sdk.openView(target);
  // The active tab is read after the opening, because categories and the cart switch to tabs of
  // their own.
  const stack = container.get(Navigation.MainTabsService).getViewStackForActiveTab();
  expect(stack?.getCurrentViewParams()).toMatchObject(view);
  // Neither id nor address is given, so the product number is NaN and the call fails with the
  // translated message.
  await expect(sdk.openView({ name: 'Product:Show' })).rejects.toThrow('Nie udało się otworzyć tej strony.');
});
