import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { createSandbox } from '../../../../../sandbox';
import { PaymentId } from '../../../../../sandbox/model/payment/paymentMethods';
import { GiftCardNumber } from '../../../../../sandbox/seed/giftCards';
import { addToCart, headphonesOf, placeOrder } from '../../../../../sandbox/orderSteps';
import { visit } from '../../../../../sandbox/visit';
import { installGlobalComponents } from '../../Component/UI/installGlobalComponents';
import { startShop } from '../../start/testing/startShop';
import OrderDetails from './OrderDetails.vue';

const ANNA = 'anna@example.test';

it('names the day of an order no more once it has come before it', async () => {
  const sandbox = createSandbox({ now: 'live' });
  const api = await visit(sandbox, ANNA);
  await addToCart(api, headphonesOf(sandbox.world, 'retailer'));
  await placeOrder(api, { payment: PaymentId.CASH_ON_DELIVERY, transport: { day: 5 } });
  const [{ number: orderNumber }] = Object.values(sandbox.world.orders);
  const { container } = await startShop({ chunks: ['CustomerOrders', 'Order'], customer: ANNA, sandbox });
  const show = async (status: string) => {
    const { element } = mountComponent(OrderDetails, {
      props: { orderNumber },
      container,
      install: installGlobalComponents,
    });
    await vi.waitFor(() => expect(element.textContent).toContain(status), 5_000);
    return element.textContent;
  };
  expect(await show('realizacji')).toContain('Order.Details.DeliveryDate');
  sandbox.clock.advance('14d');
  expect(await show('Zrealizowane')).not.toContain('Order.Details.DeliveryDate');
});

it.each([
  [undefined, 1],
  [GiftCardNumber.LOOSE_200, 0],
])('names the sum above the button that pays it only where all of it is due: gift card %s', async (giftCard, rows) => {
  const sandbox = createSandbox({ now: 'live' });
  const api = await visit(sandbox, ANNA);
  await addToCart(api, headphonesOf(sandbox.world, 'retailer'));
  await placeOrder(api, { payment: PaymentId.BLIK, giftCard });
  const [{ number: orderNumber }] = Object.values(sandbox.world.orders);
  const { container } = await startShop({ chunks: ['CustomerOrders', 'Order'], customer: ANNA, sandbox });
  const install = installGlobalComponents;
  const { element } = mountComponent(OrderDetails, { props: { orderNumber }, container, install });
  await vi.waitFor(() => expect(element.textContent).toContain('Order.Details.Products'), 5_000);
  const [, ...sums] = element.textContent.split('Order.Details.Summary.Total');
  expect(sums).toHaveLength(rows + 1);
});
