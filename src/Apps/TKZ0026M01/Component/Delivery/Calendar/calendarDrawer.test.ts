import { expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Cart } from '@/services/cart/identifiers';
import { Delivery } from '@/services/delivery/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import { TabNames } from '@/services/navigation/tabs';
import { UI } from '@/services/ui/identifiers';
import { createSandbox } from '../../../../../../sandbox';
import { MarketplaceDeliveryCalendarDrawer } from './MarketplaceDeliveryCalendarDrawer.vue';

async function openDrawer() {
  // Its clock stands in the morning: after 18:00 tomorrow can't be had any more.
  const sandbox = createSandbox();
  const { container } = await startShop({ chunks: ['Delivery'], customer: 'anna@example.test', sandbox });
  const api = container.get(Cart.CartRepository).gOndrelApiService;
  await api.put('/carts/items', { offer_id: 90_110, quantity: 1 });
  await api.post('/carts/transport-groups/statuses', { transport_method: 11 });
  await container.get(Cart.MarketPlaceCartService).refresh();
  const calendar = container.get(Delivery.DeliveryCalendarService);
  const drawer = container.resolve(MarketplaceDeliveryCalendarDrawer);

  async function save(index: number, request: { showSnackbar?: boolean }) {
    await drawer.handleOpenDrawer(request);
    const day = calendar.days.filter(({ disabled }) => !disabled)[index];
    calendar.setSelectedDay(day);
    await drawer.handleSave();
    return day.day;
  }

  const messages = () => container.get(UI.SnackbarService).state.snackbars.map(({ props }) => props.message);
  return { container, sandbox, drawer, save, messages };
}

it('ends the snackbar mode with its save, so that the next save shows the new day', async () => {
  const { container, drawer, save } = await openDrawer();
  await save(0, { showSnackbar: true });
  expect(container.get(UI.SnackbarService).state.snackbars).toHaveLength(1);
  const day = await save(1, {});
  expect([drawer.cart?.shipmentDate, drawer.isOpen]).toEqual([day, false]);
});

it('asks the platform after a save whose answer was lost, and says so where that can’t tell either', async () => {
  const { sandbox, drawer, save } = await openDrawer();
  const lost = { kind: 'lose-answer', path: '/api/delivery-calendars/carts/days', method: 'POST', times: 1 } as const;
  sandbox.fault(lost);
  const day = await save(0, {});
  expect([drawer.hasSaveFailed, drawer.isOpen, drawer.cart?.shipmentDate]).toEqual([false, false, day]);

  await drawer.handleOpenDrawer({});
  sandbox.fault(lost);
  sandbox.fault({ kind: 'status', path: '/api/delivery-calendars/*', method: 'GET' });
  drawer.gDeliveryCalendarService.setSelectedDay(drawer.gDeliveryCalendarService.days.filter((it) => !it.disabled)[1]);
  await drawer.handleSave();
  expect([drawer.hasSaveFailed, drawer.isOpen, drawer.saveFailure]).toEqual([
    true,
    true,
    'Marketplace.DeliveryCalendar.saveUnknown',
  ]);
});

it('tells whoever has closed it that the day was not saved', async () => {
  const { sandbox, drawer, messages } = await openDrawer();
  await drawer.handleOpenDrawer({});
  sandbox.fault({ kind: 'status', status: 409, method: 'POST', path: '/api/delivery-calendars/*' });
  drawer.gDeliveryCalendarService.setSelectedDay(drawer.gDeliveryCalendarService.days.find((it) => !it.disabled)!);
  const saved = drawer.handleSave();
  drawer.handleClose();
  await saved;
  expect(messages()).toEqual([expect.stringContaining('Nie udało się zapisać terminu')]);
});

it('loads the days anew after a refusal, and says when the chosen one is gone', async () => {
  const { sandbox, drawer } = await openDrawer();
  const calendar = drawer.gDeliveryCalendarService;
  await drawer.handleOpenDrawer({});
  const [day, next] = calendar.days.filter(({ disabled }) => !disabled);
  const refusal = { kind: 'status', method: 'POST', path: '/api/delivery-calendars/*', times: 1 } as const;
  for (const status of [409, 500]) {
    sandbox.fault({ ...refusal, status });
    calendar.setSelectedDay(day);
    const saved = drawer.handleSave();
    expect(drawer.hasSaveFailed, 'while it is tried again').toBe(false);
    await saved;
    expect([calendar.state.selectedDay?.id, drawer.hasSaveFailed, drawer.saveFailure]).toEqual([
      day.id,
      true,
      'Marketplace.DeliveryCalendar.saveError',
    ]);
  }

  // Past the hour until which tomorrow can be had.
  sandbox.clock.advance('9h');
  await drawer.handleSave();
  expect(drawer).toMatchObject({
    isOpen: true,
    hasSaveFailed: true,
    saveFailure: 'Marketplace.DeliveryCalendar.shipmentDateIsNotAvailable',
  });
  expect([calendar.state.selectedDay, calendar.days.find(({ disabled }) => !disabled)?.id]).toEqual([null, next.id]);
});

it('opens before its days have come, chooses none but the cart’s, and closes when there are none', async () => {
  const { container, drawer, save } = await openDrawer();
  const { state } = container.get(Delivery.DeliveryCalendarService);
  const opened = drawer.handleOpenDrawer({});
  expect([drawer.isOpen, state.isOpening]).toEqual([true, true]);
  await opened;
  expect([drawer.isOpen, state.isOpening, state.selectedDay]).toEqual([true, false, null]);

  const day = await save(1, {});
  await drawer.handleOpenDrawer({});
  expect(state.selectedDay?.day).toBe(day);
  const api = container.get(Cart.CartRepository).gOndrelApiService;
  await api.post('/carts/transport-groups/statuses', { transport_method: 13 });
  await api.post('/carts/transport-groups/statuses', { transport_method: 11 });
  await drawer.handleOpenDrawer({});
  expect(state.selectedDay).toBeNull();

  vi.spyOn(drawer.gDeliveryCalendarService.gRepository, 'getDeliveryCalendarByPurpose').mockResolvedValue([]);
  await drawer.handleOpenDrawer({});
  expect(drawer.isOpen).toBe(false);
});

it('stays closed for whoever has gone on while its days came', async () => {
  const { container, drawer } = await openDrawer();
  const opened = drawer.handleOpenDrawer({});
  await container.get(Navigation.MainTabsService).setActiveTab(TabNames.TAB_CATEGORIES);
  await opened;
  expect(drawer.isOpen).toBe(false);
});

it('says that it has failed to whoever has tried again', async () => {
  const { sandbox, drawer, messages } = await openDrawer();
  sandbox.fault({ kind: 'status', path: '/api/delivery-calendars/*' });
  await drawer.handleOpenDrawer({});
  expect(messages()).toEqual([]);
  await drawer.handleOpenDrawer({});
  expect(messages()).toEqual([expect.stringContaining('Nie udało się wczytać terminów')]);
});

it.each(['/api/delivery-calendars/*', '/api/carts/calendars/availability'])(
  'opens at the next attempt after %s had failed',
  async (path) => {
    const { container, sandbox, drawer } = await openDrawer();
    const calendar = container.get(Delivery.DeliveryCalendarService);
    sandbox.fault({ kind: 'status', path, times: 1 });
    await calendar.setCalendarAvailability(true);
    await drawer.handleOpenDrawer({});
    await drawer.handleOpenDrawer({});
    expect(drawer.isOpen).toBe(true);
  },
);
