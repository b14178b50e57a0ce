import { expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { LongAbsenceEvent } from '@/framework/events/appEvents';
import { Deferred } from '@/framework/events/Deferred';
import { ChildContainer, type Container } from '@/framework/ioc';
import { Cart } from '@/services/cart/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { Product } from '@/services/product/identifiers';
import type { Offer } from '@/services/product/records';
import { ProductPage } from '@/services/productPage/identifiers';
import { bindPageServices } from '@/services/productServices/bindPageServices';
import { ProductServices } from '@/services/productServices/identifiers';
import { UI } from '@/services/ui/identifiers';
import { AddWarrantyV2ToCartTrackingEvent } from '@/services/warranties/contract/events';
import { Warranties } from '@/services/warranties/identifiers';
import { WarrantiesService } from '@/services/warranties/WarrantiesService';
import { optionsOf } from '@/services/warranties/warrantyChoice';
import type { Fault } from '../../../sandbox/faults';
import { catalogueOf } from '../../../sandbox/model/catalogue/catalogue';
import { piecesAt, storesWith } from '../../../sandbox/model/catalogue/stock';
import { Precart } from './identifiers';

const [KETTLE, SET, E_CODE, PHONE] = [100_119, 9004, 9006, 9018];
const FULL_FOR_TWO_YEARS = [42, 42_240] as const;

const SLOW_WARRANTIES = { kind: 'slow', seconds: 0.5, path: '/api/product-offers/*/warranties' } as const;

async function added(productId: number, { known = {}, fault }: { known?: Partial<Offer>; fault?: Fault } = {}) {
  const shop = await startShop({ chunks: ['Precart'] });
  const { container, events, requests, sandbox } = shop;
  const cart = container.get(Cart.CartService);
  const warranties = container.get(Warranties.WarrantiesService);
  // What a tile knows.
  await container.get(Product.ProductListAdditionalService).loadOfferAdditionals({ productId });
  const offer = { ...(await container.get(Product.ProductRepository).getProductOfferById(productId))!, ...known };
  await cart.loadCart();
  const tracked = vi.fn();
  events.on(AddWarrantyV2ToCartTrackingEvent, tracked);
  vi.spyOn(container.get(UI.NotificationService), 'alert').mockResolvedValue();

  if (fault) sandbox.fault(fault);
  requests.length = 0;
  const adding = { data: { offer }, page: null, showPreCart: true, tracking: { productIndex: 0 } };
  await container.get(Cart.AddToCartService).addToCart(adding);
  if (!fault) await vi.waitUntil(() => !warranties.state.isLoading);
  return {
    ...shop,
    cart,
    offer,
    tracked,
    precart: container.get(Precart.PrecartService),
    warranties,
    onLine: () => container.get(Warranties.LineWarrantiesService).warrantiesOf(cart.items[0]),
  };
}

/** The phone's page, on which the full protection is chosen, and a service. */
async function openPhone(container: Container) {
  const own = new ChildContainer(container);
  bindPageServices(own);
  own.bind(Warranties.WarrantiesService, WarrantiesService);
  const services = own.get(ProductServices.ServicesService);
  const warranties = own.get(Warranties.WarrantiesService);
  const offer = (await container.get(Product.ProductRepository).getProductOfferById(PHONE))!;
  warranties.setCurrentOffer(offer);
  await Promise.all([services.loadProductServicesV2(PHONE), warranties.loadWarrantiesData()]);
  warranties.setSelectedServiceByIds(...FULL_FOR_TWO_YEARS, offer.id);
  services.storeServiceV2(services.cartServicesV2[0], offer.id);
  const page = { services, warranties, oldGiftCard: null, newGiftCard: null, warrantyList: '' };
  return { offer, page, adding: { data: { offer }, page, showPreCart: true, tracking: { productIndex: 0 } } };
}

it('opens before the cart is read, reads it once, and closes at once', async () => {
  const { precart, cart, requests } = await added(KETTLE);
  expect([precart.state.isOpen, precart.state.component, cart.count]).toEqual([true, 'Modal', 0]);
  await vi.waitFor(() => expect(cart.count).toBe(1));

  const leaving = precart.leave();
  expect(precart.state.isOpen).toBe(false);
  await leaving;
  expect(requests.filter((request) => request.includes('/carts/step/'))).toHaveLength(1);
});

it('is a drawer for an offer with nothing more to offer', async () => {
  expect((await added(E_CODE)).precart.state.component).toBe('UIDrawer');
});

it('opens with the answer of the add, and has the place for warranties that come later', async () => {
  const { precart } = await added(KETTLE, { fault: SLOW_WARRANTIES });
  expect([precart.state.isOpen, precart.state.component, precart.hasWarranties]).toEqual([true, 'Modal', false]);
  await vi.waitFor(() => expect(precart.hasWarranties).toBe(true));
});

it.each([
  ['has risen since the tap', { price_gross: 9900 }, 9900],
  ['is the same', {}, 0],
  ['was not shown', { price_gross: 9900, switches: { showProductPrice: false } }, 0],
])('lets the screen behind renew, once for each add, only where a price %s', async (_, known, before) => {
  const { precart, offer, container, events } = await added(KETTLE);
  await precart.leave();
  const renew = vi.fn();
  events.on(LongAbsenceEvent, renew);
  const adding = { data: { offer: { ...offer, ...known } }, page: null, showPreCart: true };
  for (const adds of [1, 2]) {
    await container.get(Cart.AddToCartService).addToCart({ ...adding, tracking: { productIndex: 0 } });
    // The line of the last add is there, and may be an old one.
    expect(precart.priceBeforeRise(adding.data.offer)).toBe(0);
    await vi.waitFor(() => expect(precart.lineOf(offer)?.quantity).toBe(adds + 1));
    await precart.leave();
    expect([precart.priceBeforeRise(adding.data.offer), renew.mock.calls.length]).toEqual([before, before ? adds : 0]);
  }
});

it('has what was chosen on the page of its product, and leaves alone that of the page below another', async () => {
  const { precart, warranties, container, cart } = await added(KETTLE);
  const { offer, page, adding } = await openPhone(container);
  await precart.leave();
  expect(page.warranties.isSelectedWarranty(offer.id)).toBe(true);

  await container.get(Cart.AddToCartService).addToCart(adding);
  expect([warranties.isSelectedWarranty(offer.id), page.warranties.isSelectedWarranty(offer.id)]).toEqual([
    true,
    false,
  ]);
  await precart.leave();
  expect(cart.subItemsWarranties.map(({ serviceId }) => serviceId)).toEqual([811, 42_240]);
});

it("sells nothing of a page's choice with the same product from a tile elsewhere", async () => {
  const { precart, warranties, container, cart } = await added(E_CODE);
  await precart.leave();
  const { offer, adding } = await openPhone(container);
  await container.get(Cart.AddToCartService).addToCart({ ...adding, page: null });
  await vi.waitUntil(() => warranties.holdsWarrantiesOf(offer));
  await precart.leave();
  await cart.refresh();
  expect([cart.subItemsWarranties, cart.servicesV2InCart]).toEqual([[], []]);
});

it('makes room for warranties that nobody has announced', async () => {
  const known = { has_warranties: false, has_accessory: false };
  const { precart } = await added(KETTLE, { known, fault: SLOW_WARRANTIES });
  expect(precart.state.component).toBe('UIDrawer');
  await vi.waitFor(() => expect(precart.state.component).toBe('Modal'));
});

it('stays shut for whoever has gone on, and sends the warranty that they chose on the page they left', async () => {
  const { precart, container, cart, sandbox } = await added(E_CODE);
  await precart.leave();
  const { adding } = await openPhone(container);

  sandbox.fault({ kind: 'slow', seconds: 2, path: '/api/carts/items', times: 1 });
  const isAdded = container.get(Cart.AddToCartService).addToCart(adding);
  const stack = container.get(Navigation.MainTabsService).getViewStackForActiveTab()!;
  await stack.push(ViewName.PRODUCT_SHOW, { productId: KETTLE, productName: '' });
  await isAdded;

  expect(precart.state.isOpen).toBe(false);
  expect(container.get(UI.SnackbarService).state.snackbars.at(-1)?.props.message).toBe('Dodano do koszyka');
  await vi.waitFor(() => expect(cart.subItemsWarranties.map(({ serviceId }) => serviceId)).toEqual([811, 42_240]));
});

it('skips warranties that are for companies only, and keeps the other accessories when one group fails', async () => {
  const { precart, warranties, offer, container, sandbox } = await added(PHONE);
  const entry = warranties.findWarranty(offer.id)!;
  expect(precart.hasWarranties).toBe(true);
  entry.warrantiesStructure = entry.warrantiesStructure!.map((group) => ({
    ...group,
    services: optionsOf(group, { client: 'company' }),
  }));
  expect(precart.hasWarranties).toBe(false);

  const accessories = container.get(ProductPage.AccessoriesService);
  await vi.waitFor(() => expect(accessories.state.accessories).not.toHaveLength(0));
  sandbox.fault({ kind: 'status', path: '/api/product-offers/*/accessories-groups/*' });
  await accessories.setAndLoadAccessoriesGroup({ ...accessories.state.groups[1], name: 'Inne', _embedded: undefined });
  expect([accessories.state.accessories.length, precart.hasAccessories]).toEqual([0, true]);
});

it('offers only accessories of the store that the product was added from', async () => {
  const { container, offer, sandbox } = await added(PHONE);
  const { world } = sandbox;
  const offers = (world.products[PHONE].accessories ?? []).map((id) => catalogueOf(world).mainOffer(id)!);
  const { store } = offers.flatMap((accessory) => storesWith(world, accessory))[0];
  const data = { offer, pos_id: store, transport_type: 'szs' };
  const adding = { data, page: null, showPreCart: true, tracking: { productIndex: 0 } };
  await container.get(Cart.AddToCartService).addToCart(adding);

  const accessories = container.get(ProductPage.AccessoriesService);
  await vi.waitFor(() => expect(accessories.state.accessories).not.toHaveLength(0));
  const shown = accessories.state.groupedAccessoriesIds.flatMap((group) => group.accessories);
  const there = offers.filter((accessory) => piecesAt(world, accessory, store) > 0);
  expect(new Set(shown)).toEqual(new Set(there.map((accessory) => accessory.product_id)));
  expect(there.length).toBeLessThan(offers.length);
});

it("sends the warranties of a set's items in one request, and then shows the cart", async () => {
  const { precart, warranties, onLine, requests, tracked, container } = await added(SET);
  const offerIds = warranties.getIdsProductsWithWarranty();
  for (const id of offerIds) warranties.setSelectedServiceByIds(...FULL_FOR_TWO_YEARS, id);
  await precart.goToCart();

  expect(onLine().map(({ offer_id }) => offer_id)).toEqual(offerIds);
  expect(requests.filter((request) => request.includes('services/multiple'))).toHaveLength(1);
  expect(tracked).toHaveBeenCalledTimes(2);
  expect(container.get(Navigation.MainTabsService).state.activeTab).toBe(TabNames.TAB_CART);
  expect(warranties.isSelectedWarranty(offerIds[0])).toBe(false);
});

it('starts without a choice when the same product is added again', async () => {
  const { precart, warranties, offer, container } = await added(KETTLE);
  warranties.setSelectedServiceByIds(...FULL_FOR_TWO_YEARS, offer.id);
  expect(warranties.isSelectedWarranty(offer.id)).toBe(true);
  await precart.leave();

  const adding = { data: { offer }, page: null, showPreCart: true, tracking: { productIndex: 0 } };
  await container.get(Cart.AddToCartService).addToCart(adding);
  expect([precart.hasWarrantyV2, warranties.isSelectedWarranty(offer.id)]).toEqual([true, false]);
});

it("doesn't lose the warranty when it is left for an accessory's page", async () => {
  const { precart, warranties, offer, onLine } = await added(KETTLE);
  warranties.setSelectedServiceByIds(...FULL_FOR_TWO_YEARS, offer.id);
  await precart.goToProductShowWithOffer(offer);
  await vi.waitFor(() => expect(onLine()).toHaveLength(1));
});

it.each([
  ['replaces the warranty that the line has for the same offer', 0, 42_241],
  ['leaves alone one that it has for another offer, and says so', 1, 42_240],
])('%s', async (_, offerShift, expected) => {
  const { precart, warranties, offer, container, onLine } = await added(KETTLE);
  const told = vi.spyOn(container.get(UI.SnackbarService), 'error');
  warranties.setSelectedServiceByIds(...FULL_FOR_TWO_YEARS, offer.id);
  await precart.leave();

  await warranties.loadWarrantiesData();
  const productOffer = warranties.getCurrentProductOffer(offer.id)!;
  warranties.findWarranty(offer.id)!.productOffer = { ...productOffer, id: offer.id + offerShift };
  precart.openPrecart(offer);
  warranties.setSelectedServiceByIds(42, 42_241, offer.id + offerShift);
  await precart.leave();

  expect(onLine().map(({ serviceId }) => serviceId)).toEqual([expected]);
  expect(told).toHaveBeenCalledTimes(offerShift);
});

it("puts a page's services on their own line when another offer is added while the pre-cart loads", async () => {
  const { precart, warranties, container, cart } = await added(E_CODE);
  await precart.leave();
  const { page, adding } = await openPhone(container);
  const kettle = await container.get(Product.ProductRepository).getProductOfferById(KETTLE);
  const slow = new Deferred<void>();
  vi.spyOn(warranties, 'loadWarrantiesData').mockReturnValueOnce(slow.promise);

  const isAdded = container.get(Cart.AddToCartService).addToCart({ ...adding, page: { ...page, warranties: null } });
  await vi.waitFor(() => expect(cart.state.itemHash).toHaveLength(1));
  await vi.waitFor(() => expect(cart.state.isBusy).toBe(false));
  await cart.addToCart({ offer: kettle! });
  slow.resolve();
  await isAdded;
  await cart.refresh();
  const [service] = page.services.cartServicesV2;
  expect(cart.servicesV2InCart.filter(({ serviceId }) => serviceId === service.id)).toMatchObject([
    { parentHash: cart.getItemHashByProductId(PHONE) },
  ]);
});

it("sends the warranty chosen on the product's page also when that page's services were refused", async () => {
  const { precart, container, sandbox, cart } = await added(E_CODE);
  await precart.leave();
  const { adding } = await openPhone(container);
  sandbox.fault({ kind: 'status', status: 500, path: '/api/carts/services/multiple', times: 1 });
  await container.get(Cart.AddToCartService).addToCart(adding);

  expect(precart.state.isOpen).toBe(false);
  await vi.waitFor(() => expect(cart.subItemsWarranties.map(({ serviceId }) => serviceId)).toEqual([42_240]));
});

it.each([400, 500])('closes, tells once and tracks nothing when the warranty is answered with %i', async (status) => {
  const { precart, warranties, offer, sandbox, container, tracked, onLine } = await added(KETTLE);
  const told = vi.spyOn(container.get(UI.SnackbarService), 'error');
  warranties.setSelectedServiceByIds(...FULL_FOR_TWO_YEARS, offer.id);
  sandbox.fault({ kind: 'status', status, path: '/api/carts/services/multiple' });
  await precart.goToCart();

  expect([precart.state.isOpen, onLine()]).toEqual([false, []]);
  // Once, by the cart's own drawer.
  expect([container.get(Cart.CartErrorService).state.isOpen, told.mock.calls]).toEqual([true, []]);
  expect(tracked).not.toHaveBeenCalled();
});
