import { expect, it } from 'vitest';
import { nextTick } from 'vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import { typeset } from '@/framework/translation/typeset';
import { CustomerOrders } from '@/services/customerOrders/identifiers';
import { pickupDeadline, pickupInWords } from '@/services/customerOrders/pickupInWords';
import { readOrder } from '@/services/customerOrders/readOrder';
import { createSandbox } from '../../../../../../sandbox';
import { PaymentId } from '../../../../../../sandbox/model/payment/paymentMethods';
import { addToCart, headphonesOf, placeOrder } from '../../../../../../sandbox/orderSteps';
import { visit } from '../../../../../../sandbox/visit';
import { startShop } from '../../../start/testing/startShop';
import { installGlobalComponents } from '../../UI/installGlobalComponents';
import OrderItemHeader from './OrderItemHeader.vue';

const ANNA = 'anna@example.test';

it('learns the day of an order once it is paid, until when it waits in the store, and says neither once it is collected', async () => {
  const sandbox = createSandbox({ now: 'live' });
  const api = await visit(sandbox, ANNA);
  await addToCart(api, headphonesOf(sandbox.world, 'retailer'));
  const hash = await placeOrder(api, { payment: PaymentId.WIRE_TRANSFER, transport: { code: 'Odbior' } });
  const { container } = await startShop({ chunks: ['CustomerOrders'], customer: ANNA, sandbox });
  const orders = container.get(CustomerOrders.CustomerOrdersService);
  const latest = async () => {
    await orders.loadOrders();
    return orders.state.orders[0];
  };
  const { props, find } = mountComponent(OrderItemHeader, {
    container,
    props: { order: await latest() },
    install: installGlobalComponents,
  });
  expect(find('.arrival')).toBeNull();
  await api(`POST /_sandbox/orders/${hash}/pay`);
  props.order = await latest();
  await expect.poll(() => find('.arrival')).not.toBeNull();
  sandbox.clock.advance('25h');
  const sent = (props.order = await latest());
  await nextTick();
  await container.get(CustomerOrders.OrderArrivalsService).load(sent);
  sandbox.clock.advance('25h');
  props.order = await latest();
  await expect.poll(() => find('.arrival')?.textContent).toContain('odbierz do');
  sandbox.clock.advance('10d');
  props.order = await latest();
  await expect.poll(() => find('.arrival')).toBeNull();
});

it('keeps an order in a QX Box for as long as the shop does', async () => {
  const { container, sandbox } = await startShop({ chunks: ['CustomerOrders'], customer: 'stala@example.test' });
  sandbox.world.controlValues.qxbox_pickup_time = '240';
  const orders = container.get(CustomerOrders.CustomerOrdersService);
  await orders.loadOrders();
  const order = orders.state.orders.find((entry) => readOrder(entry).hasQXBoxPickup)!;
  const { find } = mountComponent(OrderItemHeader, { container, props: { order }, install: installGlobalComponents });
  await expect.poll(() => find('.arrival')).not.toBeNull();
  const until = pickupDeadline(container.get(CustomerOrders.OrderArrivalsService).readySince(order), 240);
  const words = pickupInWords(container.get(Korvo.TranslationService), until);
  expect(find('.arrival')?.textContent).toContain(typeset(words));
});
