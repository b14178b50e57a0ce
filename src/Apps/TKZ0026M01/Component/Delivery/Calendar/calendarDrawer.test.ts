import { expect, it } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Cart } from '@/services/cart/identifiers';
import { Delivery } from '@/services/delivery/identifiers';
import { UI } from '@/services/ui/identifiers';
import { MarketplaceDeliveryCalendarDrawer } from './MarketplaceDeliveryCalendarDrawer.vue';

async function openDrawer() {
  const { container, sandbox } = await startShop({ chunks: ['Delivery'], customer: 'anna@example.test' });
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

  return { container, sandbox, drawer, save };
}

it('ends the snackbar mode with its save, so that the next save shows the new day', async () => {
  const { container, drawer, save } = await openDrawer();
  await save(0, { showSnackbar: true });
  expect(container.get(UI.SnackbarService).state.snackbars).toHaveLength(1);
  const day = await save(1, {});
  expect([drawer.cart?.shipmentDate, drawer.isOpen]).toEqual([day, false]);
});

it('shows what the cart has after a save whose answer was lost', async () => {
  const { sandbox, drawer, save } = await openDrawer();
  sandbox.fault({ kind: 'lose-answer', path: '/api/delivery-calendars/carts/days', method: 'POST', times: 1 });
  const day = await save(0, {});
  expect([drawer.hasSaveFailed, drawer.cart?.shipmentDate]).toEqual([true, day]);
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
