import { OlderCheckout } from '@/services/olderCheckout/identifiers';
import { olderCheckoutLoader } from '@/services/olderCheckout/loader';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { nextTick } from 'vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import type { Container } from '@/framework/ioc';
import { Device } from '@/services/device/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import { startSummary } from '@/services/order/testing/startSummary';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import { PaymentId } from '../../../../../sandbox/model/payment/paymentMethods';
import { installGlobalComponents } from '../../Component/UI/installGlobalComponents';
import { loadToolkit } from '../../start/toolkit';
import MarketplacePaymentRedirect from './MarketplacePaymentRedirect.vue';
import PaymentApplePay from './PaymentApplePay.vue';
import PaymentCard from './PaymentCard.vue';
import PaymentCardV1 from './PaymentCardV1.vue';
import PaymentGooglePay from './PaymentGooglePay.vue';

/** Orders the retailer's cart by itself, and shows the screen that pays it. */
async function show(view: unknown, payment: number, prepare?: (container: Container) => void) {
  const checkout = await startSummary({ payment });
  const { container, cartStack } = checkout;
  container.expand(olderCheckoutLoader);
  await container.get(OlderCheckout.CartSummaryService).buyAndPay();
  prepare?.(container);
  const installToolkit = await loadToolkit();
  const { find } = mountComponent(view, {
    container,
    install(app) {
      installToolkit(app);
      installGlobalComponents(app);
      app.component('i18n', { render: () => null });
    },
  });
  return { ...checkout, find, viewName: () => cartStack.getCurrentViewParams().viewName };
}

afterEach(() => vi.useRealTimers());

describe('the screens that pay one order', () => {
  it('begin one transaction when the customer is quicker than the countdown', async () => {
    const { find, count, viewName } = await show(MarketplacePaymentRedirect, PaymentId.FAST_TRANSFER, (container) => {
      vi.spyOn(container.get(Device.InAppBrowserService), 'openBrowser').mockResolvedValue();
      vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
    });
    expect(viewName()).toBe(ViewName.ORDER_PAYMENT_REDIRECT);
    find('.content > button').click();
    await vi.waitUntil(() => viewName() === ViewName.ORDER_PAYMENT_PENDING, { timeout: 20_000 });
    await vi.advanceTimersByTimeAsync(10_000);
    expect(count('payments/transaction')).toBe(1);
  });

  it('end on the confirmation also where the page has ended before its browser was ready', async () => {
    const { find, viewName } = await show(MarketplacePaymentRedirect, PaymentId.FAST_TRANSFER, (container) => {
      const payment = container.get(OrderPayment.OrderPaymentService);
      const browser = container.get(Device.InAppBrowserService);
      vi.spyOn(browser, 'openBrowser').mockImplementation(async ({ onUrlChange }) => {
        onUrlChange?.({ url: `${payment.paymentBaseUrl}/payment/success/hash/x`, actionCallback: undefined });
        await vi.waitUntil(() => viewName() === ViewName.CART_CONFIRMATION);
      });
    });
    find('.content > button').click();
    await expect.poll(viewName, { timeout: 20_000 }).toBe(ViewName.CART_CONFIRMATION);
    await new Promise((resolve) => setTimeout(resolve, 50));
    expect(viewName()).toBe(ViewName.CART_CONFIRMATION);
  });

  it.each([
    ['the confirmation', PaymentCard, 'https://bank.test/3ds', ViewName.CART_CONFIRMATION],
    ['the pending screen', PaymentCardV1, 'https://bank.test/3ds', ViewName.ORDER_PAYMENT_PENDING],
    ['the confirmation, where it has no page', PaymentCardV1, undefined, ViewName.CART_CONFIRMATION],
  ])('wait for a card on %s', async (_, view, url, next) => {
    const { find, viewName } = await show(view, PaymentId.CARD, (container) => {
      const repository = container.get(OrderPayment.TPayRepository);
      const cards = [{ hash: 'card', masked_number: '************1111', type: 'visa' }];
      vi.spyOn(repository, 'getCustomerCards').mockResolvedValue({ cards, rsa_key: '' });
      vi.spyOn(repository, 'processCardPayment').mockResolvedValue({ url });
      vi.spyOn(container.get(Device.InAppBrowserService), 'openBrowser').mockResolvedValue();
    });
    (await vi.waitUntil(() => find('.cards-list input'), { timeout: 20_000 })).click();
    await nextTick();
    find('.cards-list > button').click();
    await expect.poll(viewName, { timeout: 20_000 }).toBe(next);
  });

  it.each([
    [PaymentId.APPLE_PAY, PaymentApplePay],
    [PaymentId.GOOGLE_PAY, PaymentGooglePay],
  ])(
    'end on the error screen, not on a confirmation, where there is no wallet for payment %i',
    async (payment, view) => {
      const { find, viewName } = await show(view, payment);
      find('.content > button').click();
      await expect.poll(viewName).toBe(ViewName.ORDER_PAYMENT_ERROR);
    },
  );
});
