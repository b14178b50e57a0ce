import { expect, it } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Cart } from '@/services/cart/identifiers';
import { Delivery } from '@/services/delivery/identifiers';
import { UI } from '@/services/ui/identifiers';
import { MarketplaceDeliveryCalendarDrawer } from './MarketplaceDeliveryCalendarDrawer.vue';

it('ends the snackbar mode with its save, so that the next save shows the new day', async () => {
  const { container } = await startShop({ chunks: ['Delivery'], customer: 'anna@example.test' });
  const api = container.get(Cart.CartRepository).gOndrelApiService;
  await api.put('/carts/items', { offer_id: 90_110, quantity: 1 });
  await api.post('/carts/transport-groups/statuses', { transport_method: 11 });
  await container.get(Cart.MarketPlaceCartService).loadCarts();
  const calendar = container.get(Delivery.DeliveryCalendarService);
  const drawer = container.resolve(MarketplaceDeliveryCalendarDrawer);

  async function save(index: number, request: { showSnackbar?: boolean }) {
    await drawer.handleOpenDrawer(request);
    const day = calendar.days.filter(({ disabled }) => !disabled)[index];
    calendar.setSelectedDay(day);
    await drawer.handleSave();
    return day.day;
  }

  await save(0, { showSnackbar: true });
  expect(container.get(UI.SnackbarService).state.snackbars).toHaveLength(1);
  const day = await save(1, {});
  expect([drawer.cart?.shipmentDate, drawer.isOpen]).toEqual([day, false]);
});
