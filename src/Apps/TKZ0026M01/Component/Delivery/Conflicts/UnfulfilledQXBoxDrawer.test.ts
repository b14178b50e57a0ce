import { expect, it, vi } from 'vitest';
import { h, type FunctionalComponent } from 'vue';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { CartReloadedEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import { Delivery } from '@/services/delivery/identifiers';
import { TransportCode } from '@/services/delivery/contract/transportCodes';
import { Navigation } from '@/services/navigation/identifiers';
import { TabNames } from '@/services/navigation/tabs';
import UnfulfilledQXBoxDrawer from './UnfulfilledQXBoxDrawer.vue';

const WASHER = 1_000_010;

const UIDrawer: FunctionalComponent = (_, { attrs, slots }) =>
  attrs['is-open'] ? h('dialog', [slots.default?.(), slots.footer?.()]) : null;
const UIButton: FunctionalComponent = (_, { slots }) => h('button', slots.default?.());

it('opens on the cart’s page for goods that outgrew their QXBox, and sends them to its store', async () => {
  const { container, events } = await startShop({ chunks: ['Delivery'], customer: 'anna@example.test' });
  const cart = container.get(Cart.CartService);
  const transports = container.get(Delivery.TransportService);
  const api = container.get(Cart.CartRepository).gOndrelApiService;
  await api.put('/carts/items', { offer_id: 90_110, quantity: 1 });
  await transports.loadTransportGroups();
  await transports.setTransportGroup(transports.getTransportGroupById(14)!);
  await api.post('/carts/deliveries/pos/statuses', { id: '101', qxBoxCode: 'QX101' });
  await api.put('/carts/items', { offer_id: WASHER, quantity: 1 });
  await cart.refresh();
  // Only the prepaid pickup asks on the cart's page, and the sandbox offers none.
  cart.state.summary!._embedded!.transport!.code = TransportCode.PICK_UP_IN_STORE_PAYMENT_ONLINE;

  const { find } = mountComponent(UnfulfilledQXBoxDrawer, {
    container,
    install: (app) => app.component('UIDrawer', UIDrawer).component('UIButton', UIButton),
  });
  await events.trigger(CartReloadedEvent);
  expect(cart.isUnfulfilledQXBox).toBe(false);

  await container.get(Navigation.MainTabsService).setActiveTab(TabNames.TAB_CART);
  await events.trigger(CartReloadedEvent);
  await vi.waitFor(() => expect(find('dialog .store')).not.toBeNull());
  find('button').click();
  await vi.waitFor(() => expect(find('dialog')).toBeNull());
  const store = cart.state.summary?._embedded?.deliveryPos;
  expect([store?.id, Boolean(store?.qx_box_data?.display_as_qxbox)]).toEqual([101, false]);
});
