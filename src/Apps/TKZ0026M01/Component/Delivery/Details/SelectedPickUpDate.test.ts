import { expect, it } from 'vitest';
import { h, type FunctionalComponent } from 'vue';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Cart } from '@/services/cart/identifiers';
import { Delivery } from '@/services/delivery/identifiers';
import { ownTransportTile } from '../Transport/ownTransportTile';
import SelectedPickUpDate from './SelectedPickUpDate.vue';

const MOUSE = 90_110;
const UIPrice: FunctionalComponent<{ val: number }> = ({ val }) => h('span', `${val} gr`);
UIPrice.props = ['val'];

it.each([
  ['anna@example.test', 'free hours', 1, ''],
  ['anna@example.test', 'an evening', 4, '1999 gr'],
  ['plus@example.test', 'an evening', 4, '1999 gr'],
])('shows %s what %s cost beside the price on the tile', async (customer, _, hours, surcharge) => {
  const { container } = await startShop({ chunks: ['Delivery'], customer });
  const carts = container.get(Cart.MarketPlaceCartService);
  const transports = container.get(Delivery.MarketplaceTransportService);
  const calendar = container.get(Delivery.DeliveryCalendarService);
  const groups = container.get(Delivery.TransportService);
  await container.get(Cart.CartRepository).gOndrelApiService.put('/carts/items', { offer_id: MOUSE, quantity: 1 });
  await transports.reloadForPostcode();
  const courier = groups.transportGroups.find(({ transport }) => transport[0].code === 'kurier')!;
  await transports.handleCompleteTransportSelection(carts.getRadioBlockItemData(courier), null, true);
  await transports.loadCalendarDaysIfNeeded();
  const day = calendar.days.find((it) => !it.disabled && it.time_range_grouped!.elements.length > 1)!;
  await calendar.chooseDeliveryCalendarDay(day);
  await calendar.chooseDeliveryCalendarTimeRange(hours);
  await carts.refresh();

  const delivery = ownTransportTile(carts, transports.legacyCart!._embedded!.transportGroup!, courier.id);
  const { element } = mountComponent(SelectedPickUpDate, {
    container,
    props: { delivery },
    install: (app) =>
      app
        .component('UIPrice', UIPrice)
        .component('UIButton', () => null)
        .component('UIIcon', () => null),
  });
  expect(element.textContent.match(/\d+ gr/)?.[0] ?? '').toBe(surcharge);
});
