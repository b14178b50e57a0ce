import { OlderCheckout } from '@/services/olderCheckout/identifiers';
import { describe, expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { OpenDeliveryCalendarEvent, QXBoxModalOpenEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import { sleep } from '@/framework/utils/time/sleep';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Navigation } from '@/services/navigation/identifiers';
import { TabNames } from '@/services/navigation/tabs';
import { OrderMadeEvent, ResetCheckoutEvent } from '@/services/order/contract/events';
import { Points } from '@/services/points/identifiers';
import { idOf } from '@/services/points/pointShapes';
import { olderCheckoutLoader } from '@/services/olderCheckout/loader';
import { UI } from '@/services/ui/identifiers';
import { Delivery } from './identifiers';

const [MOUSE, WASHER] = [90_110, 1_000_010];
const SELLER = '1002';

/** The transport step's services, loaded for a cart of the retailer's offer and a seller's. */
async function openStep({ customer = 'anna@example.test', offer = MOUSE } = {}) {
  const shop = await startShop({ chunks: ['Delivery'], customer });
  const { container, events } = shop;
  const carts = container.get(Cart.MarketPlaceCartService);
  const groups = container.get(Delivery.TransportService);
  const transports = container.get(Delivery.MarketplaceTransportService);
  const api = container.get(Cart.CartRepository).gOndrelApiService;
  await api.put('/carts/items', { offer_id: offer, quantity: 1 });
  await api.post(`/mp/carts/carts/${SELLER}/items`, { item_id: 9017, quantity: 1 });
  await transports.reloadForPostcode();
  const calendarOpened = vi.fn();
  events.on(OpenDeliveryCalendarEvent, calendarOpened);
  const modal = container.get(Points.MarketplacePosCommonMapModalService);

  return {
    ...shop,
    api,
    carts,
    transports,
    modal,
    calendarOpened,
    own: () => transports.legacyCart!._embedded!,
    choose(code: string) {
      const group = groups.transportGroups.find(({ transport }) => transport[0].code === code)!;
      return transports.handleCompleteTransportSelection(carts.getRadioBlockItemData(group), null, true);
    },
    chooseForSeller(type: string) {
      const offered = transports.state.transports[0].transports.find((transport) => transport.type === type)!;
      return transports.handleCompleteTransportSelection(carts.getRadioBlockItemData(offered), SELLER, false);
    },
    /** As the open modal does it. */
    async pick(id: string) {
      await modal.data.loadPoints();
      await modal.setPoint(modal.data.allPoints.find((point) => idOf(point) === id)!);
      modal.data.hide();
      await transports.handlePointSelected();
    },
  };
}

describe('choosing a transport', () => {
  it('waits for a postcode and then saves the waiting tile, whose method has another group’s id', async () => {
    const { choose, carts, transports, own, calendarOpened } = await openStep({ customer: '' });
    await choose('delivery_today');
    expect([carts.postCodeDrawerOpen, own().transport]).toEqual([true, null]);

    await expect(transports.savePostcode('70-100')).rejects.toMatchObject({
      data: { error_code: 'TRANSPORT_NOT_AVAILABLE_FOR_POSTCODE' },
    });
    await transports.savePostcode('30-100');
    await transports.handlePostcodeSuccess();
    expect(own().transport?.code).toBe('delivery_today');
    expect(calendarOpened).not.toHaveBeenCalled();
  });

  it.each([
    ['own', '/api/carts/transport-groups/statuses'],
    ['seller’s', '/api/mp/carts/transport'],
  ])('says that the %s transport was not saved, and asks for no point', async (whose, path) => {
    const { sandbox, container, choose, chooseForSeller, transports } = await openStep();
    sandbox.fault({ kind: 'status', path });
    await (whose === 'own' ? choose('inpost') : chooseForSeller('paczkomat'));
    expect(container.get(UI.SnackbarService).state.snackbars[0].props.message).toContain('Nie udało się zapisać');
    expect([transports.isPickupPointModalVisible, transports.state.isLoading]).toEqual([false, false]);
  });

  it('goes on after a lost answer when the cart has the transport, or its point', async () => {
    const { sandbox, container, choose, chooseForSeller, pick, own, transports } = await openStep();
    const lose = (path: string) => sandbox.fault({ kind: 'lose-answer', path, times: 1 });
    lose('/api/carts/transport-groups/statuses');
    await choose('inpost');
    lose('/api/carts/deliveries/inpost/statuses');
    await pick('WAW01M');
    expect(own().deliveryInpost?.id).toBe('WAW01M');

    lose('/api/mp/carts/transport');
    await chooseForSeller('paczkomat');
    lose('/api/mp/carts/transport');
    await pick('WAW02M');
    expect(transports.getSelectedPointFromCart(SELLER)?.id).toBe('WAW02M');

    await choose('Odbior');
    const stores = container.get(Points.PosModalService);
    lose('/api/carts/deliveries/pos/statuses');
    await stores.handlePointSelect((await stores.gExtPosService.findInLocation('Warszawa', 10))[0]);
    await transports.handlePointSelected();
    expect([stores.isVisible, own().deliveryPos?.city]).toEqual([false, 'Warszawa']);
    expect(container.get(UI.SnackbarService).state.snackbars).toEqual([]);
  });

  it('opens the calendar for the own cart only, also after a seller’s locker was chosen', async () => {
    const { choose, chooseForSeller, pick, calendarOpened } = await openStep();
    await choose('kurier');
    await chooseForSeller('paczkomat');
    await pick('WAW01M');
    expect(calendarOpened).toHaveBeenCalledTimes(1);
    await choose('dpd_pickup');
    await choose('kurier');
    expect(calendarOpened).toHaveBeenCalledTimes(2);
  });

  it('marks the tapped tile until the cart has it, and asks for the days’ availability while that is read', async () => {
    const { container, carts, choose, chooseForSeller, transports, own } = await openStep();
    const availability = vi.spyOn(container.get(Delivery.DeliveryCalendarService), 'setCalendarAvailability');
    const { refresh } = carts;
    vi.spyOn(carts, 'refresh').mockImplementation(async (options) => {
      await vi.waitFor(() => expect(availability).toHaveBeenCalled());
      return refresh.call(carts, options);
    });
    const chosen = choose('kurier');
    expect([transports.state.saving, own().transport]).toEqual([{ id: 11, cartIndex: null }, null]);
    await chosen;
    expect([transports.state.saving, own().transport?.code, availability.mock.calls]).toEqual([
      null,
      'kurier',
      [[true]],
    ]);

    const chosenForSeller = chooseForSeller('kurier');
    expect(transports.state.saving?.cartIndex).toBe(SELLER);
    await chosenForSeller;
  });

  it('is saved for whoever goes on meanwhile, and opens nothing over the page that they look at', async () => {
    const { container, choose, chooseForSeller, own, transports, calendarOpened } = await openStep();
    const tabs = container.get(Navigation.MainTabsService);
    for (const [choosing, tab] of [
      [() => choose('inpost'), TabNames.TAB_CATEGORIES],
      [() => chooseForSeller('paczkomat'), TabNames.TAB_HOME],
      [() => choose('kurier'), TabNames.TAB_CATEGORIES],
    ] as const) {
      const chosen = choosing();
      await tabs.setActiveTab(tab);
      await chosen;
    }
    expect([own().transport?.code, transports.getCartTransportCode(SELLER)]).toEqual(['kurier', 'paczkomat']);
    expect([transports.isPickupPointModalVisible, calendarOpened.mock.calls]).toEqual([false, []]);
  });

  it('lets the customer go on only when each cart has its transport, point and day', async () => {
    const { container, carts, choose, chooseForSeller, pick, transports } = await openStep();
    const calendar = container.get(Delivery.DeliveryCalendarService);
    const isInvalid = () => transports.validateTransport().then(() => transports.state.isTransportInvalid);
    const steps = [
      () => chooseForSeller('dpd_pudo'),
      () => pick('PLWAW01'),
      () => choose('inpost'),
      () => pick('WAW01M').then(() => transports.loadCalendarDaysIfNeeded()),
      async () => {
        calendar.setSelectedDay(calendar.days.find((day) => !day.disabled)!);
        await calendar.saveCalendar();
        await carts.refresh();
      },
    ];
    for (const step of steps) {
      expect(await isInvalid()).toBe(true);
      await step();
    }
    expect(await isInvalid()).toBe(false);
  });

  it('holds a conflict with a service, which stands until its removal has worked', async () => {
    const { api, carts, container, sandbox, choose, chooseForSeller, own, transports } = await openStep({
      offer: WASHER,
    });
    await api.put('/carts/services/multiple', [
      { serviceId: 801, parentHash: own().items!.elements![0].cart_item.hash },
    ]);
    await chooseForSeller('kurier');
    await choose('ozg');
    await api.post('/carts/deliveries/pos/statuses', { id: 105 });
    await carts.refresh();
    await transports.validateTransport();
    expect(transports.state.compatibilityError?.compatible_transport_method_id).toBe(11);

    const conflicts = container.get(Delivery.TransportConflictService);
    sandbox.fault({ kind: 'status', method: 'DELETE', times: 2 });
    expect(await conflicts.removeIncompatibleServices()).toBe(false);
    const isTold = vi.spyOn(container.get(UI.SnackbarService), 'info');
    sandbox.fault({ kind: 'lose-answer', method: 'DELETE', times: 1 });
    expect(await conflicts.removeIncompatibleServices()).toBe(true);
    expect(isTold).not.toHaveBeenCalled();
  });

  it('ends a conflict also where the answer to the other transport, or to its store, is lost', async () => {
    const { container, sandbox, choose, own } = await openStep();
    await choose('Odbior');
    const stores = container.get(Points.PosService);
    const [store] = await stores.findInLocation('Warszawa', 10);
    const conflicts = container.get(Delivery.TransportConflictService);
    const lose = (path: string) => sandbox.fault({ kind: 'lose-answer', path, times: 1 });
    lose('/api/carts/deliveries/pos/statuses');
    expect([await conflicts.changeToStore(store), own().deliveryPos?.id]).toEqual([true, store.id]);

    const { transportGroups } = container.get(Delivery.TransportService);
    const courier = transportGroups.find(({ transport }) => transport[0].code === 'kurier')!;
    lose('/api/carts/transport-groups/statuses');
    expect([await conflicts.changeToGroup(courier), own().transport?.code]).toEqual([true, 'kurier']);
    expect(container.get(UI.SnackbarService).state.snackbars).toEqual([]);
  });
});

it('offers all other ways of delivery when some lack what they are, and writes those to the log', async () => {
  const { container, logged } = await startShop({ chunks: ['Delivery'] });
  const groups = container.get(Delivery.TransportService);
  const type = { code: 'courier' };
  const answer = [null, { id: 1, transport: [{ type }, {}] }, { id: 2 }, { id: 3, transport: [{ type }] }];
  const unfilled = { id: 4, transport: [] };
  vi.spyOn(groups.gTransportRepository, 'getTransportGroups').mockResolvedValue([...answer, unfilled] as never);
  await groups.loadTransportGroups();
  expect([groups.transportGroups.map(({ id }) => id), groups.state.isError]).toEqual([[3, 4], false]);
  expect(logged.warn).toHaveBeenCalledWith(expect.anything(), expect.anything(), answer.slice(0, 3));
});

it('finds out that the goods outgrew their QXBox, though the cart’s page asks for the transports once more', async () => {
  const { api, carts, container, events, choose } = await openStep();
  await choose('Odbior');
  await api.post('/carts/deliveries/pos/statuses', { id: '101', qxBoxCode: 'QX101' });
  await api.put('/carts/items', { offer_id: WASHER, quantity: 1 });
  await carts.refresh();
  const groups = container.get(Delivery.TransportService);
  groups.state.transportGroups = [];

  const isTold = vi.fn();
  events.on(QXBoxModalOpenEvent, isTold);
  const { gTransportRepository: platform } = groups;
  const first = platform.getTransportGroups();
  const later = first.then(() => sleep(50)).then(() => first);
  vi.spyOn(platform, 'getTransportGroups').mockReturnValueOnce(first).mockReturnValueOnce(later);
  const loaded = groups.loadTransportGroups();
  void container.get(Cart.CartSnapshotService).setCartItemsForSynerise();
  await loaded;
  carts.checkQXBoxModalNecessary();
  await vi.waitFor(() => expect(isTold).toHaveBeenCalled());
});

describe('points', () => {
  it.each([
    ['inpost', 'WAW01M', 'WAW03M'],
    ['dpd_pickup', 'PLWAW01', 'PLWAW03'],
    ['orlen_pickup_point', 'ORWAW01', 'ORWAW03'],
  ])('of %s: a refused one fails, and the old one stays the chosen', async (code, old, full) => {
    const { choose, pick, modal, transports } = await openStep();
    await choose(code);
    await pick(old);
    transports.showPickupPointModal();
    await expect(pick(full)).rejects.toMatchObject({ code: '409' });
    expect([modal.data.isVisible, idOf(modal.data.selectedPoint!)]).toEqual([true, old]);
  });

  it('never take the own cart’s for a seller’s', async () => {
    const { choose, chooseForSeller, pick, modal, transports } = await openStep();
    await choose('inpost');
    await pick('WAW01M');
    await chooseForSeller('paczkomat');
    expect(modal.data.selectedPoint).toBeNull();
    await pick('WAW01M');
    expect(transports.getSelectedPointFromCart(SELLER)?.id).toBe('WAW01M');
  });

  it('are of the network that the transport goes to', async () => {
    const { choose, chooseForSeller, modal } = await openStep();
    const networks = async () => {
      expect(modal.data.allPoints).toEqual([]);
      await modal.data.loadPoints();
      return [...new Set(modal.data.allPoints.map((point) => idOf(point).slice(0, 2)))];
    };
    await choose('dpd_pudo_zabka');
    expect(await networks()).toEqual(['ZB']);
    await chooseForSeller('dpd_pudo');
    expect([await networks(), modal.title]).toEqual([['PL'], 'Wybierz punkt DPD']);
  });

  it('bring the last locker back with its transport', async () => {
    const { choose, pick, own, modal } = await openStep();
    await choose('inpost');
    await pick('WAW02M');
    await choose('kurier');
    await choose('inpost');
    expect([own().deliveryInpost?.id, modal.data.isVisible]).toEqual(['WAW02M', false]);
  });

  it.each([
    [105, false],
    [101, true],
  ])('keep store %i for the one-hour pickup that it offers, or ask for another: %s', async (id, isAsked) => {
    const { api, carts, choose, container, own } = await openStep();
    await choose('Odbior');
    await api.post('/carts/deliveries/pos/statuses', { id });
    await carts.refresh();
    const modal = container.get(Points.PosModalService);
    modal.hide();
    await choose('ozg');
    expect([own().transport?.code, own().deliveryPos?.id, modal.isVisible]).toEqual([
      'ozg',
      isAsked ? undefined : id,
      isAsked,
    ]);
  });

  it.each([CustomerLeftEvent, ResetCheckoutEvent, OrderMadeEvent])('are forgotten with %o', async (event) => {
    const { choose, pick, modal, events, container, transports } = await openStep();
    await choose('inpost');
    await modal.loadRememberedHints();
    expect(modal.rememberedHints.map(({ id }) => id)).toEqual(['WAW02M', 'KRA01M']);
    await pick('WAW01M');
    await events.trigger(event);
    expect(container.get(Points.PosInpostService).state.selectedPoint).toBeNull();
    expect(transports.rememberedPickupPoints.paczkomat).toEqual([]);
  });

  it('stay those of the place that the open store modal shows when the step is read again', async () => {
    const { choose, container, transports } = await openStep();
    await choose('Odbior');
    const stores = container.get(Points.PosModalService);
    await stores.setPoint((await stores.gExtPosService.findInLocation('Warszawa', 10))[0]);
    await transports.handlePointSelected();
    const searches = vi.spyOn(stores.gExtPosService, 'findInLocation');
    transports.showPickupPointModal();
    void transports.loadSelectedPoint();
    expect(searches).not.toHaveBeenCalled();
    stores.hide();
    void transports.loadSelectedPoint();
    expect(searches).toHaveBeenCalledOnce();
  });

  it('offer the QXBox of the chosen store, wherever the customer has looked on the map since', async () => {
    const { choose, api, carts, container, transports } = await openStep();
    await choose('Odbior');
    await api.post('/carts/deliveries/pos/statuses', { id: '103' });
    await carts.refresh();
    container.get(Points.PosModalService).hide();
    void transports.loadSelectedPoint();
    const offered = () => container.get(Delivery.POSAdditionalService).offeredQXBox?.qx_box_data?.qx_box_code;
    await vi.waitFor(() => expect(offered()).toBe('QX103'));
    await container.get(Points.PosService).listAround({ latitude: 54.35, longitude: 18.65 }, 7);
    expect(offered()).toBe('QX103');
  });

  it("are saved into the own cart by the older checkout's modal", async () => {
    const { choose, container, carts, own } = await openStep();
    // The other services of that checkout need more of the shop.
    container.expand(olderCheckoutLoader, false);
    await choose('dpd_pudo_zabka');
    const { data, title } = container.get(OlderCheckout.PosCommonMapModalService);
    data.show();
    await data.loadPoints();
    data.findAndSelectPoint({ id: 'ZBKRA01' });
    await data.saveSelectedPoint();
    await carts.refresh();
    expect([title, own().deliveryPickupPoint?.id]).toEqual(['Wybierz Żabkę', 'ZBKRA01']);
  });
});

describe('the calendar', () => {
  it('tells each save’s own outcome, and reloads the cart only for hours that cost something', async () => {
    const { choose, container, transports, sandbox, own, requests } = await openStep();
    const calendar = container.get(Delivery.DeliveryCalendarService);
    await choose('kurier');
    await transports.loadCalendarDaysIfNeeded();
    const day = calendar.days.find((it) => !it.disabled && it.time_range_grouped!.elements.length > 1)!;
    calendar.setSelectedDay(day);
    sandbox.fault({ kind: 'drop', method: 'POST', times: 1 });
    expect([await calendar.saveCalendar(), calendar.currentActiveDay]).toEqual([false, null]);

    requests.length = 0;
    await calendar.chooseDeliveryCalendarDay(day);
    expect([calendar.state.isError, requests]).toEqual([false, ['POST /api/delivery-calendars/carts/days']]);
    await calendar.chooseDeliveryCalendarTimeRange(4);
    expect(own().selectedTimeRange).toBe('18:00 - 21:00');
  });

  it('keeps its days through a failed load, but never shows those of another transport, and stops no order', async () => {
    const { choose, chooseForSeller, pick, container, sandbox, transports } = await openStep();
    const calendar = container.get(Delivery.DeliveryCalendarService);
    const load = () => transports.loadCalendarDaysIfNeeded();
    await chooseForSeller('kurier');
    await choose('inpost');
    await pick('WAW01M');
    await load();
    const ofLocker = calendar.days;
    sandbox.fault({ kind: 'status', path: '/api/delivery-calendars/*' });
    await load();
    expect([ofLocker.length > 0, calendar.days, transports.isCalendarUnreachable]).toEqual([true, ofLocker, false]);

    await choose('kurier');
    await load();
    expect([calendar.days, transports.isCalendarUnreachable]).toEqual([[], true]);
    await transports.validateTransport();
    expect(transports.state.isTransportInvalid).toBe(false);
    sandbox.faults.length = 0;
    await load();
    expect([calendar.hasAvailableCalendarDays, transports.isCalendarUnreachable]).toEqual([true, false]);
  });

  it('passes on the customer’s part of a refused initial load', async () => {
    const calendar = (await openStep()).container.get(Delivery.DeliveryCalendarService);
    await calendar.loadDeliveryCalendarDaysInit();
    expect(calendar.state).toMatchObject({
      errorMessage: 'Najpierw wybierz sposób dostawy.',
      calendarAvailability: false,
    });
  });
});
