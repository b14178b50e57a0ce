/*
 * Runs the product-services code against a started test shop: on a product page, on cart lines and
 * for standalone services. `withCart` fills a cart and then loads the services for it, while
 * `openPage` binds a page's own services in a child container. The tests act through those
 * services and read the outcome from the cart, from the services' state or from spies. Failures
 * are staged with `sandbox.fault`, which has to come after the set-up calls that must succeed and
 * before the call it is meant to hit.
 */
import { describe, expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { ChildContainer } from '@/framework/ioc';
import { Cart } from '@/services/cart/identifiers';
import { UI } from '@/services/ui/identifiers';
import { bindPageServices } from './bindPageServices';
import { AddServiceV2ToCartTrackingEvent, RemoveServiceV2FromCartTrackingEvent } from './contract/events';
import { ProductServices } from './identifiers';
import type { ServiceRecordV1 } from './contract/records';

/**
 * Product ids. `withCart` makes offer ids of them by multiplying by ten, so 9018 goes into the
 * cart as offer 90180.
 */
const [PHONE, LAPTOP, WASHER, DISHWASHER] = [9018, 9010, 100_001, 100_051];
/**
 * Service ids. FOIL and GLASS belong to one group, so choosing either displaces the other, and
 * several expectations below rest on that.
 */
const [CARRYING, PLUMBING, FOIL, GLASS, SMS, HELP] = [801, 802, 811, 812, 841, 843];

/**
 * The products are added before the services are loaded, and each add is awaited before the next
 * one starts. At least one product is needed, because the first line's offer is read right after
 * loading.
 */
async function withCart(productIds: number[], customer?: string) {
  const shop = await startShop({ chunks: ['ProductServices'], customer });
  const { container } = shop;
  const cart = container.get(Cart.CartService);
  const services = container.get(ProductServices.ServicesService);
  for (const id of productIds) await cart.addToCart({ offer: { id: id * 10 } }, { isFromLink: true });
  await services.loadCartServices();
  // The modal service works on one offer at a time, here the first line's. A test that goes on to
  // another line has to set it again.
  container.get(ProductServices.CheckoutProductServicesModalService).offer = cart.items[0].cart_item._embedded.offer;
  const snackbars = container.get(UI.SnackbarService);
  // The spies are made after the set-up, so calls from adding and loading don't count. Those on
  // the snackbar still run the real methods, while `alert` is replaced by one that resolves at
  // once and keeps no test waiting.
  return {
    ...shop,
    cart,
    services,
    line: container.get(ProductServices.LineServicesService),
    said: { success: vi.spyOn(snackbars, 'success'), error: vi.spyOn(snackbars, 'error') },
    alert: vi.spyOn(container.get(UI.NotificationService), 'alert').mockResolvedValue(),
    // Looked up at the time of the call, so it finds what the latest load brought. The `!` hides a
    // miss: an id that isn't loaded gives undefined.
    service: (id: number) => services.cartServicesV2.find((it) => it.id === id)!,
    idsInCart: () => cart.servicesV2InCart.map(({ serviceId }) => serviceId),
  };
}

describe('on a product page', () => {
  async function openPage(productId = PHONE) {
    const { container, sandbox } = await startShop({ chunks: ['ProductServices'] });
    // The child container gives the page a `ServicesService` with a state apart from the shop's.
    // The first test compares the two, and finds the shop's still empty.
    const page = new ChildContainer(container);
    bindPageServices(page);
    const services = page.get(ProductServices.ServicesService);
    await services.loadProductServicesV2(productId);
    return { container, sandbox, page, services, choice: page.get(ProductServices.ServicesV2Service) };
  }

  it('keeps one service of a group, and keeps the choice to that page', async () => {
    const { container, page, services, choice } = await openPage();
    const toggle = (id: number) =>
      choice.toggleServiceV2(
        services.cartServicesV2.find((it) => it.id === id)!,
        5,
      );

    // FOIL is ticked, 821 joins it, then GLASS pushes out FOIL, its neighbour in the group. What
    // remains is [821, 812], in the order of ticking.
    for (const id of [FOIL, 821, GLASS]) toggle(id);
    expect(services.state.selectedServicesV2Ids).toEqual([821, GLASS]);
    expect(choice.getSelectedServicesV2Ids(5)).toEqual([821, GLASS]);
    const highlighted = page.get(ProductServices.HighlightedServicesService);
    // Being displaced takes nothing off the highlighted list: FOIL is still offered there,
    // although it is no longer ticked.
    expect(highlighted.highlightedServicesV2.map(({ id }) => id)).toEqual([GLASS, 821, FOIL]);
    expect(container.get(ProductServices.ServicesService).state.selectedServicesV2Ids).toEqual([]);

    // A second toggle unticks. The data must end as an empty object, without an empty entry left
    // behind for 5.
    for (const id of [821, GLASS]) toggle(id);
    expect(services.state.selectedServicesDataV2).toEqual({});
    expect(highlighted.showHighlightedServicesSection).toBe(true);
  });

  it('have no section left where the only one in it has gone into the cart', async () => {
    const { page, services } = await openPage(LAPTOP);
    const highlighted = page.get(ProductServices.HighlightedServicesService);
    services.setProductServiceV2(services.cartServicesV2[0]!, undefined, 5);
    expect(highlighted.showHighlightedServicesSection).toBe(true);
    // Nothing is put into the cart here; forgetting the choice is enough to make the section go.
    services.forgetSelected();
    expect(highlighted.showHighlightedServicesSection).toBe(false);
  });

  it.each([
    ['stay after a failure', 500, [FOIL]],
    ['go once services are switched off', 404, []],
  ])('are listed and ticked as the customer can untick them: they %s', async (_what, status, expected) => {
    // The page loads without a fault first, so that there is a ticked service for the failing
    // reload to keep or to drop.
    const { sandbox, services } = await openPage();
    services.setProductServiceV2(
      services.cartServicesV2.find(({ id }) => id === FOIL)!,
      undefined,
      5,
    );
    sandbox.fault({ kind: 'status', status, path: '/api/product-offers/*/services*' });

    await services.loadProductServicesV2(PHONE);
    // Ids and records are checked apart, since an id without its record would stay chosen with no
    // tile on which to untick it.
    expect(services.state.selectedServicesV2Ids).toEqual(expected);
    expect(services.selectedServicesV2.map(({ id }) => id)).toEqual(expected);
  });

  it("groups the first generation's services, and lets one foil and one of a group be ticked", async () => {
    const { services } = await openPage();
    // An empty or absent `group` leaves the attributes empty, so services 2, 3 and 5 name no group
    // at all.
    const v1 = (id: number, internal_code: string, group?: string, type = 'CHECKBOX') =>
      ({
        id,
        product_id: id,
        type,
        internal_code,
        system_attributes: group ? [{ original_name: 'group_service', values: [group] }] : [],
      }) as ServiceRecordV1;
    // Five services give three keys: 1 goes by its code TPSP and not by 'hod', 2 and 3 share
    // 'unassigned', and 4 opens 'Montaż'. The warranty, 5, opens no key of its own.
    const all = [v1(1, 'TPSP', 'hod'), v1(2, 'PF'), v1(3, 'PF'), v1(4, 'HoD', 'Montaż'), v1(5, '', '', 'WARRANTY')];
    vi.spyOn(services.gServicesRepository, 'getProductServices').mockResolvedValue(all);
    await services.loadServices(PHONE);
    expect(Object.keys(services.state.groupedServices!)).toEqual(['TPSP', 'unassigned', 'Montaż']);
    expect(Object.keys(services.onlyOneServiceCheckedAllowedGroups)).toEqual(['Montaż']);

    // The indexes count from 0, so these are services 2, 3 and 4. Foil 3 replaces foil 2, which
    // leaves [3, 4].
    for (const index of [1, 2, 3]) services.toggleService(all[index]);
    expect(services.state.selectedServicesIds).toEqual([3, 4]);
    expect(services.isServiceDisabled('Montaż')).toBe(true);
    // Unticking has to clear the group and the foil along with the ids, or the group would stay
    // disabled with nothing chosen in it.
    for (const index of [2, 3]) services.toggleService(all[index]);
    expect(services.state).toMatchObject({
      selectedServicesIds: [],
      selectedServicesGroups: [],
      selectedPhoneFoil: null,
    });
  });
});

describe('on a cart line', () => {
  it('says and tracks that a service was added or removed once the cart has it so', async () => {
    const { line, service, idsInCart, events, said, cart } = await withCart([PHONE]);
    const tracked = vi.fn();
    events.on(AddServiceV2ToCartTrackingEvent, tracked);
    events.on(RemoveServiceV2FromCartTrackingEvent, tracked);

    // FOIL goes in first so that GLASS has something to displace: the cart ends with GLASS alone.
    await line.add(service(FOIL));
    // The second call starts while the first is still under way. It answers false and must not add
    // or track anything.
    const [first, second] = await Promise.all([line.add(service(GLASS)), line.add(service(GLASS))]);
    expect([first, second]).toEqual([true, false]);
    expect(idsInCart()).toEqual([GLASS]);
    expect(cart.state.summary?.services_total).toBe(7900);
    expect(await line.remove(service(GLASS))).toBe(true);
    expect(idsInCart()).toEqual([]);
    // The three are FOIL added, GLASS added and GLASS removed. Neither the repeated add nor the
    // displaced FOIL counts.
    expect(tracked).toHaveBeenCalledTimes(3);
    expect(said.error).not.toHaveBeenCalled();
  });

  it('is shown as the cart has it also when the answer was lost', async () => {
    const { line, service, sandbox, idsInCart } = await withCart([PHONE]);
    // Just one answer is lost, so the calls that follow can find out what the cart really holds.
    sandbox.fault({ kind: 'lose-answer', path: '/api/carts/services*', method: 'PUT', times: 1 });
    await line.add(service(FOIL));
    expect(idsInCart()).toEqual([FOIL]);
    sandbox.fault({ kind: 'lose-answer', path: '/api/carts/services*', method: 'DELETE', times: 1 });
    expect(await line.remove(service(FOIL))).toBe(true);
    expect(idsInCart()).toEqual([]);
  });

  it.each([
    ['a refusal that is no error', 'PUT', 400],
    ['a failed add', 'PUT', 500],
    ['a failed removal', 'DELETE', 500],
  ])('neither announces nor tracks %s', async (_, method, status) => {
    const { line, service, sandbox, events, said, alert } = await withCart([PHONE]);
    // A removal needs something to remove, which has to go in before the fault is set.
    if (method === 'DELETE') await line.add(service(FOIL));
    // The add above may have announced its own success, so the spy starts afresh. The trackers are
    // attached after it for the same reason.
    said.success.mockClear();
    const tracked = vi.fn();
    events.on(AddServiceV2ToCartTrackingEvent, tracked);
    events.on(RemoveServiceV2FromCartTrackingEvent, tracked);
    sandbox.fault({ kind: 'status', status, method, path: '/api/carts/services*' });

    expect(await (method === 'PUT' ? line.add(service(FOIL)) : line.remove(service(FOIL)))).toBe(false);
    expect(tracked).not.toHaveBeenCalled();
    expect(said.success).not.toHaveBeenCalled();
    // Either way of telling the customer will do, a snackbar or an alert, but silence won't.
    expect(said.error.mock.calls.length + alert.mock.calls.length).toBeGreaterThan(0);
    // A flag left standing after a failure would keep the line blocked.
    expect(line.isBusy).toBe(false);
  });

  it("promises the saving that the subscription then brings, each line's at its own price", async () => {
    const { container, cart, line, service } = await withCart([WASHER, DISHWASHER]);
    await line.add(service(CARRYING));
    // Moves the modal on to the second line, so that PLUMBING is added for the dishwasher's offer
    // and not for the washer's.
    container.get(ProductServices.CheckoutProductServicesModalService).offer = cart.items[1].cart_item._embedded.offer;
    await line.add(service(PLUMBING));
    const plus = container.get(ProductServices.AccountPlusOfferService);
    // Both numbers have to be read before subscribing, as the total drops with it. The promise of
    // 4000 must equal the fall in the total.
    const [before, promised] = [cart.state.summary!.services_total!, plus.servicesDiscountsSum];

    expect(await plus.addSubscription()).toBe(true);
    expect([promised, before - cart.state.summary!.services_total!]).toEqual([4000, 4000]);
    expect(plus.hasPlusPrices).toBe(true);
  });
});

describe('standalone services', () => {
  it('removes only the named one, also when nothing has filled the working choice', async () => {
    const { services, service, idsInCart } = await withCart([PHONE]);
    for (const id of [SMS, HELP]) services.addAdditionalServiceV2(service(id));
    expect(await services.saveAdditionalServices()).toBe(true);

    // Empties the working choice while the cart keeps both services. A removal that took this
    // choice for the whole list would lose HELP too.
    services.forgetAdditionalServices();
    services.setServiceToRemove({ serviceId: SMS });
    expect(await services.removeNamedService()).toBe(true);
    expect(idsInCart()).toEqual([HELP]);
    expect(services.hasAdditionalChanges).toBe(false);
  });

  it('are ticked as in the cart also when they come after the customer has begun to choose', async () => {
    const { services, service } = await withCart([PHONE]);
    services.addAdditionalServiceV2(service(SMS));
    await services.saveAdditionalServices();

    const nothing = { configuration_groups: null, advantages: null, services: [] };
    // Only the next load comes back empty; the one after it gets the real answer.
    vi.spyOn(services.gServicesRepository, 'getCartServicesV2').mockResolvedValueOnce(nothing);
    await services.loadCartServices();
    // With no services loaded there is no record to tick yet, so the load that follows has to
    // bring the tick for SMS.
    services.setAdditionalSelectedServices();
    await services.loadCartServices();
    // The tick comes from the cart and not from the customer, so it must not count as a change to
    // save.
    expect([services.hasAdditionalV2(service(SMS)), services.hasAdditionalChanges]).toEqual([true, false]);
  });

  it('says that a refused choice was not saved, and keeps it', async () => {
    const { services, service, sandbox } = await withCart([PHONE]);
    services.addAdditionalServiceV2(service(SMS));
    sandbox.fault({ kind: 'status', status: 400, method: 'PUT', path: '/api/carts/services' });
    expect(await services.saveAdditionalServices()).toBe(false);
    // The choice stays so that the customer can try again, and `isSaving` must have dropped for
    // that to be possible.
    expect(services.state).toMatchObject({ isSaving: false, additionalServicesV2: [{ id: SMS }] });
  });
});
