import { expect, it, onTestFinished, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { PromotionImpressionEvent } from '@/services/analytics/events';
import { Cart } from '@/services/cart/identifiers';
import type { CartSnapshotService } from '@/services/cart/merge/CartSnapshotService';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Delivery } from '@/services/delivery/identifiers';
import { SDK } from '@/services/sdk/identifiers';
import type { SDKOffer } from '@/services/sdk/records';
import { Recommendations } from './identifiers';
import { isSafeLink } from './zoneData';
import { ZoneOffers } from './ZoneOffers';

const WASHER = 100_001;

it.each([
  ['/agd', true],
  [' /agd', true],
  ['https://shop.example/agd?x=1', true],
  ['//other.example/agd', false],
  [String.raw`/\other.example`, false],
  ['https://shop.example.other.example/', false],
  ['https://shop.example@other.example/', false],
  ['javascript:alert(1)', false],
  [' ', false],
  [undefined, false],
])('takes %j for safe: %s', (link, isSafe) => {
  expect(isSafeLink(link, 'https://shop.example')).toBe(isSafe);
});

it('keeps the order of the script, drops what is missing, and ignores the answer for older products', async () => {
  const answers: (() => void)[] = [];
  const offers = ZoneOffers.create((items) => {
    const found = items.filter(({ erpId }) => erpId !== 2).map(({ erpId }) => ({ sdkParams: { erpId: `${erpId}` } }));
    return new Promise((resolve) => answers.push(() => resolve(found as SDKOffer[])));
  });
  const products = [1, 2, 3, 4].map((erpId) => ({ erpId }));
  const loads = [offers.show([{ erpId: 9 }]), offers.show(products), offers.show(products)];
  expect(answers).toHaveLength(3);
  for (const answer of answers.reverse()) answer();
  await Promise.all(loads);
  expect(offers.offers.map(({ sdkParams }) => sdkParams.erpId)).toEqual(['1', '3', '4']);
  expect(offers.isLoading).toBe(false);
});

it('shows the paid service that went in when only a part of a campaign could be added', async () => {
  const { container } = await startShop({ chunks: ['Recommendations', 'ProductServices'] });
  const cart = container.get(Cart.CartService);
  const campaigns = container.get(Recommendations.SyneriseCartEventsService);
  await cart.addToCart({ offer: { id: WASHER * 10 } });
  const services = [801, 1].map((id) => ({ id, productId: WASHER }));

  expect(await campaigns.SNEventHandleAddItems([], services, false)).toBe(false);
  expect(campaigns.state).toMatchObject({ errors: ['services'], isLoading: false });
  expect(cart.servicesV2InCart.map(({ serviceId }) => serviceId)).toContain(801);
});

it('describes the carts of all sellers with the transports that they can have', async () => {
  const { container } = await startShop({ chunks: ['Recommendations', 'Delivery'] });
  const carts = container.get(Cart.MarketPlaceCartService);
  await window.Korvo!.cart().addProducts([{ erpId: 10_000_000 + WASHER }, { erpId: 10_009_008 }]);
  await carts.refresh();
  await Promise.all([carts.loadCartsOffers(), container.get(Delivery.TransportService).loadTransportGroups()]);

  const { cartItems, availableDelivery } = container.get(Recommendations.CartForSyneriseService).cartForSynerise;
  expect(cartItems).toMatchObject([
    { productId: WASHER, isMp: false, sellerId: null },
    { sku: '10009008', isMp: true, sellerName: expect.any(String) },
  ]);
  expect(new Set(availableDelivery.map(({ delivery }) => delivery))).toEqual(new Set([true, false]));
});

it('tells campaigns how the cart can be delivered and paid before the customer has seen those steps', async () => {
  const { container } = await startShop({ chunks: ['Recommendations'] });
  await container.get(Cart.CartService).addToCart({ offer: { id: WASHER * 10 } });
  await container.get(Cart.CartSnapshotService).setCartItemsForSynerise();
  const { availableDelivery, availablePayment } = JSON.parse(localStorage.getItem('cartForSynerise')!);
  expect([availableDelivery.length, availablePayment.length]).not.toContain(0);
});

it('makes the offer of the cart once a visit, and lets the customer pass a campaign that fails', async () => {
  const { container } = await startShop({ chunks: ['Recommendations'] });
  const campaign = container.get(Recommendations.CartCampaignService);
  let answer = '{"productId":9017,"productIndex":"10100001"}';
  container
    .get(SDK.SDKDynamicZoneService)
    .zone('Cart:Drawer')
    .addDrawer(() => JSON.parse(answer));
  expect([campaign.offer(), campaign.offer()]).toEqual([true, false]);
  const withoutService = '{"productId":9017,"productIndex":"10100001","serviceIndex":"S77"}';
  for (answer of ['{', 'null', '{"html1":"no product"}', withoutService]) {
    campaign.beginVisit();
    expect(campaign.offer()).toBe(false);
  }
});

it("tells the analytics which service a campaign's drawer has shown, in either of its forms", async () => {
  const { container, events } = await startShop({ chunks: ['Recommendations'] });
  const campaign = container.get(Recommendations.CartCampaignService);
  const services = [{ offerId: 77, sku: 'S77' }];
  const lines = [{ sku: '10100001', services }] as Partial<CartSnapshotService['cartItemsForSynerise'][number]>[];
  vi.spyOn(container.get(Cart.CartSnapshotService), 'cartItemsForSynerise', 'get').mockReturnValue(lines as never);
  const seen = vi.fn();
  events.on(PromotionImpressionEvent, seen);
  const offered = {
    productId: WASHER,
    productIndex: '10100001',
    serviceIndex: 'S77',
    gtm: { creative_name: 'Koszyk' },
  };
  const zone = container.get(SDK.SDKDynamicZoneService).zone('Cart:Drawer');
  for (const data of [offered, { ...offered, skuData: [{ productId: WASHER }] }]) {
    zone.addDrawer(() => data);
    campaign.beginVisit();
    expect(campaign.offer()).toBe(true);
  }
  const creative = 'Wyświetlenie sugestii dodania usługi';
  await vi.waitFor(() => expect(seen).toHaveBeenCalledTimes(2));
  for (const [event] of seen.mock.calls) expect(event).toEqual({ id: 77, name: '', position: 'Koszyk', creative });
});

it('tells the platform what was viewed only for a visitor whom the script has named', async () => {
  const { container, events, requests } = await startShop({ chunks: ['Recommendations'] });
  const lastViewed = container.get(Recommendations.LastViewedService);
  await lastViewed.addLastViewedRequest(9018);
  expect(requests.join()).not.toContain('last-viewed');

  document.cookie = '_snrs_uuid=visitor';
  onTestFinished(() => void (document.cookie = '_snrs_uuid=; Max-Age=-1'));
  await lastViewed.addLastViewedRequest(WASHER);
  await lastViewed.getLastViewedRequestGql();
  expect(lastViewed.state.resultsV3?.offers).toMatchObject([{ product_id: WASHER }]);

  const late = lastViewed.getLastViewedRequestGql();
  await events.trigger(CustomerLeftEvent);
  await late;
  expect(lastViewed.state.resultsV3).toBeNull();
});
