import { OlderCheckout } from '@/services/olderCheckout/identifiers';
import { olderCheckoutLoader } from '@/services/olderCheckout/loader';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { nextTick } from 'vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { ResumeApplicationEvent } from '@/framework/events/appEvents';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { Device } from '@/services/device/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import { startSummary } from '@/services/order/testing/startSummary';
import { PlacedOrderLeftEvent } from '@/services/order/contract/events';
import { Order } from '@/services/order/identifiers';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import { PaymentId } from '../../../../../sandbox/model/payment/paymentMethods';
import { installGlobalComponents } from '../../Component/UI/installGlobalComponents';
import { loadToolkit } from '../../start/toolkit';
import PaymentChangeMethod from '../Order/PaymentChangeMethod.vue';
import MarketplacePaymentRedirect from './MarketplacePaymentRedirect.vue';
import PaymentApplePay from './PaymentApplePay.vue';
import PaymentCard from './PaymentCard.vue';
import PaymentCardV1 from './PaymentCardV1.vue';
import PaymentGooglePay from './PaymentGooglePay.vue';
import PaymentInstallment from './PaymentInstallment.vue';
import PaymentInstallmentRedirect from './PaymentInstallmentRedirect.vue';
import PaymentPending from './PaymentPending.vue';

async function mount(view: unknown, container: Container, props = {}) {
  const installToolkit = await loadToolkit();
  return mountComponent(view, {
    container,
    props,
    install(app) {
      installToolkit(app);
      installGlobalComponents(app);
      app.component('i18n', { render: () => null });
      app.config.globalProperties.$escapeHtml = (text) => text;
    },
  });
}

/** Orders the retailer's cart by itself, and shows the screen that pays it. */
async function show(view: unknown, payment: number, prepare?: (container: Container) => void, props = {}) {
  const checkout = await startSummary({ payment, controlValues: { instalment_form_enabled: '1' } });
  const { container, cartStack } = checkout;
  container.expand(olderCheckoutLoader);
  await container.get(OlderCheckout.CartSummaryService).buyAndPay();
  prepare?.(container);
  const { find } = await mount(view, container, props);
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
    ['the confirmation, where its answer was lost', PaymentCard, null, ViewName.CART_CONFIRMATION],
    ['the confirmation, where it has no page after a change', PaymentCard, '', ViewName.CART_CONFIRMATION],
  ])('wait for a card on %s', async (_, view, url, next) => {
    const isPaymentChange = url === '';
    const { find, viewName, manager } = await show(
      view,
      PaymentId.CARD,
      (container) => {
        const repository = container.get(OrderPayment.TPayRepository);
        const cards = [{ hash: 'card', masked_number: '************1111', type: 'visa' }];
        vi.spyOn(repository, 'getCustomerCards').mockResolvedValue({ cards, rsa_key: '' });
        const pay = vi.spyOn(repository, 'processCardPayment');
        if (url === null) pay.mockRejectedValue(new Error('lost'));
        else pay.mockResolvedValue({ url });
        vi.spyOn(container.get(Order.PaymentChangeService), 'handleSavePaymentMethod').mockResolvedValue({});
        vi.spyOn(container.get(Device.InAppBrowserService), 'openBrowser').mockResolvedValue();
      },
      { isPaymentChange },
    );
    (await vi.waitUntil(() => find('.cards-list input'), { timeout: 20_000 })).click();
    await nextTick();
    find('.cards-list > button').click();
    await expect.poll(viewName, { timeout: 20_000 }).toBe(next);
    await expect.poll(() => Boolean(manager.firstPayment?.provider.isInDoubt)).toBe(!url);
  });

  it('hand the chosen instalments to the bank', async () => {
    const { container, find, viewName } = await show(PaymentInstallment, PaymentId.INSTALMENTS_FORM);
    expect(viewName()).toBe(ViewName.ORDER_PAYMENT_INSTALLMENT);
    (await vi.waitUntil(() => find('.ui-card .ui-button'), { timeout: 20_000 })).click();
    await expect.poll(viewName).toBe(ViewName.ORDER_PAYMENT_INSTALLMENT_REDIRECT);

    const opened = vi.spyOn(container.get(Device.InAppBrowserService), 'openBrowser').mockResolvedValue();
    const countdown = await mount(PaymentInstallmentRedirect, container);
    countdown.find('.redirect-btn').click();
    await expect.poll(viewName).toBe(ViewName.ORDER_PAYMENT_PENDING);
    const [, hash] = /submit\/(.+)/.exec(opened.mock.calls[0][0].url)!;
    expect(JSON.parse(atob(decodeURIComponent(hash)))).toMatchObject({
      provider: expect.any(String),
      data: { bank_offer: { installment_id: expect.any(Number), first_payment: 0 } },
    });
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

  it('call nothing a failure while Google Pay is still paying for one that was left', async () => {
    const { find, container } = await show(PaymentGooglePay, PaymentId.GOOGLE_PAY, (ioc) => {
      const googlePay = ioc.get(OrderPayment.GooglePayService);
      vi.spyOn(googlePay, 'isPending', 'get').mockReturnValue(true);
      vi.spyOn(googlePay, 'requestPayment');
    });
    find('.content > button').click();
    expect(container.get(OrderPayment.GooglePayService).requestPayment).not.toHaveBeenCalled();
  });

  it.each([
    [PaymentId.APPLE_PAY, PaymentApplePay],
    [PaymentId.GOOGLE_PAY, PaymentGooglePay],
  ])('leave payment %i in doubt, with no second one on offer, where its answer was lost', async (payment, view) => {
    const { find, viewName, manager } = await show(view, payment, (container) => {
      const applePay = container.get(OrderPayment.ApplePayService);
      // The customer has begun another cart meanwhile.
      const forgetOrder = () => container.get(Order.OrderService).resetState();
      vi.spyOn(applePay, 'makePayment').mockImplementation(async () => {
        forgetOrder();
        Object.assign(applePay.state, { isUndecided: true });
      });
      const googlePay = container.get(OrderPayment.GooglePayService);
      vi.spyOn(googlePay, 'requestPayment').mockImplementation(async () => {
        forgetOrder();
        googlePay.isUndecided = true;
        return false;
      });
    });
    find('.content > button').click();
    await expect.poll(viewName).toBe(ViewName.CART_CONFIRMATION);
    await expect.poll(() => manager.firstPayment?.provider.isInDoubt).toBe(true);
  });

  it('make way for the confirmation once the customer is back and the order is paid', async () => {
    const { api, confirmation, events, sandbox, viewName } = await show(PaymentPending, PaymentId.FAST_TRANSFER);
    const before = viewName();
    sandbox.fault({ kind: 'status', path: '/api/mp/orders/summary/*', times: 1 });
    await events.trigger(ResumeApplicationEvent);
    await events.trigger(ResumeApplicationEvent);
    expect(viewName()).toBe(before);
    await api(`POST /_sandbox/orders/${confirmation.orderHash}/pay`);
    await events.trigger(ResumeApplicationEvent);
    await expect.poll(viewName).toBe(ViewName.CART_CONFIRMATION);
  });

  it('offer another payment again after a lost session, but none beside a change that is on its way', async () => {
    const { buy, confirmation, container, count, events } = await startSummary({ payment: PaymentId.CARD });
    await buy();
    const { unique_hash: hash } = confirmation.singleOrderData!;
    const { find } = await mount(PaymentChangeMethod, container, { hash });
    const change = container.get(Order.PaymentChangeService);
    await change.open(hash);
    await events.trigger(PlacedOrderLeftEvent);
    await nextTick();
    await vi.waitUntil(() => find('form input'), { timeout: 20_000 });

    change.setSelectedPaymentGroupId(PaymentId.WIRE_TRANSFER);
    const submitting = change.submitForm();
    await events.trigger(PlacedOrderLeftEvent);
    await nextTick();
    await change.submitForm();
    await submitting;
    expect(count('POST /api/orders')).toBe(1);
  });

  it('ask nobody to pay for the customer before them', async () => {
    const { container, events } = await startSummary({ payment: PaymentId.CARD });
    const logIn = (id: number) => Object.assign(container.get(Customer.CustomerService).state, { profile: { id } });
    logIn(1);
    const views = container.get(Korvo.ViewStackController);
    const homeStack = views.get('home');
    const before = homeStack.size();
    await homeStack.push(ViewName.ORDER_CHANGE_PAYMENT_METHOD, { hash: 'x' });
    vi.spyOn(views, 'getFor').mockReturnValue(homeStack);
    await mount(PaymentChangeMethod, container, { hash: 'x' });
    for (const [id, pages] of [
      [0, 1],
      [1, 1],
      [2, 0],
    ]) {
      logIn(id);
      await nextTick();
      await expect.poll(() => homeStack.size() - before).toBe(pages);
    }

    await homeStack.push(ViewName.ORDER_CHANGE_PAYMENT_METHOD, { hash: 'x' });
    await events.trigger(CustomerLeftEvent, { isSessionLost: false });
    expect(homeStack.size()).toBe(before);
  });
});
