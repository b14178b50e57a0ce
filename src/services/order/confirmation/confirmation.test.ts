import { Capacitor } from '@capacitor/core';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { ResumeApplicationEvent } from '@/framework/events/appEvents';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Device } from '@/services/device/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import type { PaymentProvider } from '@/services/orderPayment/providers/PaymentProvider';
import { EOrderView } from '@/services/payment/contract/checkoutEnums';
import { Payment } from '@/services/payment/identifiers';
import { PaymentId } from '../../../../sandbox/model/payment/paymentMethods';
import { TEACHER_VOUCHER } from '../../../../sandbox/model/payment/teacherVouchers';
import { EErrorContentType } from '../change/records';
import { MarketplacePurchaseEvent } from '../contract/events';
import { Order } from '../identifiers';
import { OrderStorageKey } from '../contract/storageKeys';
import { startSummary } from '../testing/startSummary';

const SUMMARY = '/api/mp/orders/summary/';

/** Stands in for the in-app browser, and tells what it was asked to open. */
function watchBrowser(container: Container, { isBlocked = false } = {}) {
  const browser = container.get(Device.InAppBrowserService);
  vi.spyOn(browser, 'isBrowserOpen', 'get').mockReturnValue(!isBlocked);
  vi.spyOn(browser, 'closeBrowser').mockResolvedValue();
  return vi.spyOn(browser, 'openBrowser').mockResolvedValue();
}

afterEach(() => vi.useRealTimers());

describe('the confirmation', () => {
  it.each([
    [{ payment: PaymentId.CASH_ON_DELIVERY }, EOrderView.CONFIRMATION],
    [{ payment: PaymentId.FAST_TRANSFER }, EOrderView.REDIRECT],
    [{ payment: PaymentId.CARD }, EOrderView.PAYMENT],
    [{ payment: PaymentId.WIRE_TRANSFER, forSellers: PaymentId.FAST_TRANSFER, isMixed: true }, EOrderView.PAYMENT],
  ])('of %j is "%s", with nothing shown as paid', async (situation, view) => {
    const { buy, confirmation, manager } = await startSummary(situation);
    await buy();
    expect(confirmation.state.viewType).toBe(view);
    expect(manager.payments.filter(({ provider }) => provider.isPaid)).toEqual([]);
  });

  it('shows no earlier order when its own can’t be loaded, and nothing after a logout', async () => {
    const { buy, confirmation, manager, events } = await startSummary({ payment: PaymentId.CASH_ON_DELIVERY });
    await buy();
    const hash = confirmation.orderHash;
    confirmation.setOrderHash('unknown');
    await confirmation.loadFinishedOrders();
    expect([confirmation.state.isError, confirmation.state.orders, manager.payments]).toEqual([true, [], []]);

    confirmation.setOrderHash(hash);
    await confirmation.loadFinishedOrders();
    await events.trigger(CustomerLeftEvent);
    expect([confirmation.orderHash, manager.payments, localStorage.getItem(OrderStorageKey.HASH)]).toEqual([
      null,
      [],
      null,
    ]);
  });

  it('tells analytics of each order once', async () => {
    const { buy, confirmation, events } = await startSummary({ payment: PaymentId.FAST_TRANSFER, isMixed: true });
    const heard = vi.fn();
    events.on(MarketplacePurchaseEvent, heard);
    await buy();
    confirmation.sendPurchaseEvent();
    confirmation.sendPurchaseEvent();
    await expect.poll(() => heard.mock.calls.length).toBe(2);
    expect(heard.mock.calls[0][0].order.items[0].offer).toBeDefined();
  });

  it('keeps a payment of an unknown kind as unpaid, and those after it', async () => {
    const { buy, manager } = await startSummary({ payment: PaymentId.CASH_ON_DELIVERY });
    await buy();
    const known = manager.payments[0].provider.configuration;
    manager.preparePayments([{ ...known, payment_id: 99, front_parameters: { payment_type: 'barter' } }, known]);
    expect(manager.paymentsCode).toEqual(['unknown', 'cash_on_delivery']);
    expect(manager.hasAllPaymentsFinished).toBe(false);
  });

  it('takes the platform’s word over the address that a payment page ends on', async () => {
    const { buy, confirmation, manager, container, api } = await startSummary({ payment: PaymentId.FAST_TRANSFER });
    const opened = watchBrowser(container);
    const tabs = container.get(Navigation.MainTabsService);
    await buy();
    expect(tabs.hideConfirmationBar).toBe(true);
    await manager.processRedirectPayment(confirmation.orderHash!, manager.firstPayment!);
    await manager.onBrowserClose({ url: `${manager.paymentBaseUrl}/payment/success/hash/x` });
    // The customer looks at a product and comes back: nobody asks for the payment once more.
    await confirmation.refresh();
    expect([confirmation.state.viewType, manager.firstPayment!.provider.isPaid]).toEqual([
      EOrderView.CONFIRMATION,
      false,
    ]);

    await manager.onBrowserClose({ url: '' });
    expect(confirmation.state.viewType).toBe(EOrderView.STATUS);

    await api(`POST ${new URL(opened.mock.calls[0][0].url).pathname}`, { decision: 'pay' });
    await confirmation.refresh();
    expect([confirmation.state.viewType, manager.firstPayment!.provider.isPaid]).toEqual([
      EOrderView.CONFIRMATION,
      true,
    ]);
    expect(tabs.hideConfirmationBar).toBe(false);
  });

  it.each([
    { payment: PaymentId.FAST_TRANSFER },
    { payment: PaymentId.CASH_ON_DELIVERY, forSellers: PaymentId.FAST_TRANSFER, isMixed: true },
    { payment: PaymentId.BLIK },
  ])('of %j asks on after a success of which the platform hears late, and for no money', async (situation) => {
    const { buy, confirmation, manager, container, api } = await startSummary(situation);
    container.get(OrderPayment.BlikWSService).setBlikCode('123456');
    await buy();
    const { provider } = manager.firstPayment!;
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
    const succeed = () => manager.onBrowserClose({ url: `${manager.paymentBaseUrl}/payment/success/hash/x` });
    const isOver = () => vi.advanceTimersByTimeAsync(2000).then(() => !manager.state.isWordAwaited);
    await succeed();
    expect([confirmation.state.viewType, provider.isInDoubt]).toEqual([EOrderView.CONFIRMATION, false]);
    await vi.waitUntil(isOver, { timeout: 20_000 });
    // Whoever wants to pay again, there or after they have left, is warned.
    expect([provider.isPaid, provider.isInDoubt]).toEqual([false, true]);

    await succeed();
    await api(`POST /_sandbox/orders/${confirmation.orderHash}/pay`);
    await vi.waitUntil(isOver, { timeout: 20_000 });
    expect([confirmation.state.viewType, provider.isPaid]).toEqual([EOrderView.CONFIRMATION, true]);
  });

  it.each([{}, { forSellers: PaymentId.BLIK_P24, isMixed: true }])(
    'takes the end of a page for no word about the order that is opened while its result loads: %j',
    async (others) => {
      const { buy, confirmation, manager } = await startSummary({ payment: PaymentId.PAYPO, ...others });
      await buy();
      const ending = manager.onBrowserClose({ url: `${manager.paymentBaseUrl}/payment/success/hash/x` });
      await vi.waitUntil(() => confirmation.state.isLoading || manager.state.isResultAwaited);
      confirmation.setOrderHash('another');
      await ending;
      expect(manager.state.isWordAwaited).toBe(false);
    },
  );

  it.each(['the confirmation', 'a change of payment'])(
    'waits after a page of %s for the word about its own payment, and doubts no other',
    async (opener) => {
      const payments = { payment: PaymentId.PAYPO, forSellers: PaymentId.FAST_TRANSFER, isMixed: true };
      const { buy, confirmation, manager, container, api } = await startSummary(payments);
      watchBrowser(container);
      await buy();
      const [{ provider }, { provider: other }] = manager.payments;
      const changed = container.get(OrderPayment.OrderPaymentService);
      const service = opener === 'the confirmation' ? manager : changed;
      const open = (paid: PaymentProvider) =>
        service === manager
          ? manager.handleRedirect('https://bank.test/', { provider: paid })
          : changed.openBrowserForPayment('https://bank.test/', paid.uniqueHash!);
      await open(provider);
      vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
      const succeed = () => service.onBrowserClose({ url: `${manager.paymentBaseUrl}/payment/success/hash/x` });
      const isAfter = (holds: () => boolean) => () => vi.advanceTimersByTimeAsync(2000).then(holds);
      // The next page may open before the platform has answered.
      await Promise.all([succeed(), open(other)]);
      await vi.waitUntil(
        isAfter(() => !manager.state.isWordAwaited),
        { timeout: 20_000 },
      );
      expect([provider.isInDoubt, other.isInDoubt]).toEqual([true, false]);

      // The other is paid from the account meanwhile, and its word comes first.
      await open(provider);
      await succeed();
      const heard = manager.awaitWord(other.uniqueHash);
      const transaction = await other.generatePayment(confirmation.orderHash!, {});
      await api(`POST ${new URL(transaction!._embedded!.payment!).pathname}`, { decision: 'pay' });
      await vi.waitUntil(
        isAfter(() => other.isPaid),
        { timeout: 20_000 },
      );
      await heard;
      expect([provider.isPaid, manager.state.isWordAwaited]).toEqual([false, true]);
    },
  );

  it.each(['the confirmation', 'a change of payment'])(
    'doubts a payment of %s whose page was closed after a visit to another application, and no other one',
    async (opener) => {
      const { buy, confirmation, manager, container, events } = await startSummary({
        payment: PaymentId.FAST_TRANSFER,
      });
      watchBrowser(container);
      await buy();
      vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
      const { provider } = manager.firstPayment!;
      const changed = container.get(OrderPayment.OrderPaymentService);
      const isChange = opener === 'a change of payment';
      const service = isChange ? changed : manager;
      for (const isAway of [false, true]) {
        await (isChange
          ? changed.openBrowserForPayment('https://bank.test/', provider.uniqueHash!)
          : manager.handleRedirect('https://bank.test/', { provider }));
        if (isAway) await events.trigger(ResumeApplicationEvent);
        await service.onBrowserClose({ url: 'https://bank.test/' });
        expect(provider.isInDoubt).toBe(isAway);
      }
      expect(confirmation.state.viewType).toBe(EOrderView.REDIRECT);
    },
  );

  it('doubts the payment that an order was changed to when its answer is lost, also while the page loads', async () => {
    const payments = { payment: PaymentId.PAYPO, forSellers: PaymentId.BLIK_P24, isMixed: true };
    const { buy, confirmation, manager, api } = await startSummary(payments);
    await buy();
    const { uniqueHash } = manager.payments[1].provider;
    await api(`POST /api/orders/${uniqueHash}/payment-change`, { paymentId: PaymentId.FAST_TRANSFER, bankId: 101 });
    void confirmation.loadFinishedOrders();
    await manager.askForResult(undefined, uniqueHash);
    expect(manager.payments.map(({ provider }) => [provider.code, provider.isInDoubt])).toEqual([
      ['blik', false],
      ['bank', true],
    ]);
  });

  it('doubts a payment whose answer was lost with the network once its order can be had again', async () => {
    const { buy, confirmation, manager, sandbox } = await startSummary({ payment: PaymentId.CARD });
    await buy();
    const { orderHash } = confirmation;
    const { uniqueHash } = manager.firstPayment!.provider;
    // As from the account, where nothing of the order is loaded yet.
    confirmation.setOrderHash(null);
    confirmation.setOrderHash(orderHash);
    sandbox.fault({ kind: 'status', path: '/api/mp/orders/summary/*', times: 1 });
    void manager.askForResult(undefined, uniqueHash);
    await vi.waitUntil(() => !confirmation.state.isLoading);
    await confirmation.loadFinishedOrders();
    await expect.poll(() => manager.firstPayment!.provider.isInDoubt).toBe(true);
  });

  it('leaves a voucher to its customer while it waits for the word, and takes it for no word', async () => {
    const payments = { payment: PaymentId.CASH_ON_DELIVERY, forSellers: PaymentId.FAST_TRANSFER, isMixed: true };
    const { buy, confirmation, manager, container } = await startSummary({ ...payments, hasVoucher: true });
    watchBrowser(container);
    await buy();
    const [{ provider }, { provider: own }] = manager.payments;
    await manager.processRedirectPayment(confirmation.orderHash!, manager.firstPayment!);
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
    await manager.onBrowserClose({ url: `${manager.paymentBaseUrl}/payment/success/hash/x` });
    expect([confirmation.state.viewType, manager.state.isWordAwaited]).toEqual([EOrderView.PAYMENT, true]);

    const voucher = container.get(Payment.TeacherVoucherService);
    await voucher.paymentConfirm(own.voucherOrder!.unique_hash, TEACHER_VOUCHER.code, TEACHER_VOUCHER.sms_code);
    await vi.advanceTimersByTimeAsync(5000);
    expect([own.isSuccess, provider.isSuccess, manager.state.isWordAwaited]).toEqual([true, false, true]);
  });

  it.each([PaymentId.WIRE_TRANSFER, PaymentId.FAST_TRANSFER, PaymentId.CARD])(
    'asks nobody for the cancelled payment %i, whichever panel stood there',
    async (payment) => {
      const { buy, confirmation, manager, container, sandbox } = await startSummary({ payment });
      await buy();
      confirmation.setViewType(EOrderView.STATUS);
      sandbox.clock.advance('4d');
      expect(await manager.firstPayment!.provider.isSettledAfterAll()).toBe(true);
      expect([confirmation.state.viewType, manager.isAllCancelled]).toEqual([EOrderView.CONFIRMATION, true]);
      await confirmation.loadFinishedOrders();
      expect(confirmation.state.viewType).toBe(EOrderView.CONFIRMATION);
      expect(container.get(Navigation.MainTabsService).hideConfirmationBar).toBe(false);
      expect(localStorage.getItem(OrderStorageKey.UNPAID)).toBe(null);
    },
  );

  it('waits for nobody’s word about a payment that was changed on another device and not made', async () => {
    const { buy, confirmation, manager, api } = await startSummary({ payment: PaymentId.WIRE_TRANSFER });
    await buy();
    await api(`POST /api/orders/${confirmation.singleOrderData!.unique_hash}/payment-change`, {
      paymentId: PaymentId.BLIK,
    });
    await confirmation.refresh({ loader: false });
    expect([manager.paymentsCode, confirmation.state.viewType]).toEqual([['blik'], EOrderView.STATUS]);
    await confirmation.loadFinishedOrders();
    await confirmation.refresh({ loader: false });
    expect(confirmation.state.viewType).toBe(EOrderView.CONFIRMATION);
  });

  it('takes an application for instalments as made only when its page says so', async () => {
    const { buy, manager, container } = await startSummary({ payment: PaymentId.INSTALMENTS });
    watchBrowser(container);
    await buy();
    const isSubmittedAfter = async (url: string) => {
      manager.setInstallmentSubmitted();
      await manager.onBrowserClose({ url });
      return manager.state.isInstallmentSubmitted;
    };
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
    expect(await isSubmittedAfter(`${manager.paymentBaseUrl}/payment/success/hash/x`)).toBe(true);
    const isOver = () => vi.advanceTimersByTimeAsync(2000).then(() => !manager.state.isWordAwaited);
    await vi.waitUntil(isOver, { timeout: 20_000 });
    expect(manager.firstPayment!.provider.isInDoubt).toBe(false);
    expect(await isSubmittedAfter('https://bank.test/wniosek')).toBe(false);
  });

  it('tells who has closed the page of an application, the last of two payments, to wait for the bank', async () => {
    const { buy, confirmation, manager, container, api } = await startSummary({
      payment: PaymentId.INSTALMENTS,
      forSellers: PaymentId.FAST_TRANSFER,
      isMixed: true,
    });
    const opened = watchBrowser(container);
    await buy();
    const panelAfterClosing = async () => {
      await manager.onBrowserClose({ url: 'https://bank.test/' });
      return confirmation.state.viewType;
    };
    await manager.processRedirectPayment(confirmation.orderHash!, manager.firstPayment!);
    await api(`POST ${new URL(opened.mock.calls[0][0].url).pathname}`, { decision: 'pay' });
    expect([await panelAfterClosing(), await panelAfterClosing()]).toEqual([EOrderView.PAYMENT, EOrderView.STATUS]);
  });

  it('begins one transaction for a double tap, and for a tap after a blocked page', async () => {
    const { buy, confirmation, manager, container, count } = await startSummary({ payment: PaymentId.FAST_TRANSFER });
    const opened = watchBrowser(container, { isBlocked: true });
    await buy();
    const pay = () => manager.processRedirectPayment(confirmation.orderHash!, manager.firstPayment!);
    await Promise.all([pay(), pay()]);
    await pay();
    expect([count('payments/transaction'), opened.mock.calls.length]).toEqual([1, 2]);
  });

  it('shows on no button the blocked page of a payment that may be another', async () => {
    const payments = { payment: PaymentId.INSTALMENTS, forSellers: PaymentId.FAST_TRANSFER, isMixed: true };
    const { buy, confirmation, manager, container, count } = await startSummary(payments);
    const opened = watchBrowser(container, { isBlocked: true });
    await buy();
    // As after a change of payment, which names none.
    await manager.handleRedirect('https://bank.test/');
    const [{ provider }] = manager.payments;
    await manager.processRedirectPayment(confirmation.orderHash!, { provider });
    expect([count('payments/transaction'), opened.mock.calls[1][0].url]).toEqual([
      1,
      expect.stringContaining('_mobile'),
    ]);
    expect(container.get(OrderPayment.UnopenedPageService).page?.provider).toBe(provider);
  });

  it('stays as it is when the page of an earlier order ends', async () => {
    const { buy, confirmation, manager, container } = await startSummary({ payment: PaymentId.FAST_TRANSFER });
    watchBrowser(container);
    await buy();
    await manager.processRedirectPayment(confirmation.orderHash!, manager.firstPayment!);
    confirmation.setOrderHash('another');
    confirmation.setViewType(EOrderView.PAYMENT);
    await manager.onBrowserClose({ url: `${manager.paymentBaseUrl}/payment/success/hash/x` });
    expect(confirmation.state.viewType).toBe(EOrderView.PAYMENT);
  });

  it('polls one request after the other, keeps its providers, and stops when told', async () => {
    const situation = { payment: PaymentId.PAYPO, forSellers: PaymentId.APPLE_PAY_P24, isMixed: true };
    const { buy, confirmation, manager, sandbox, count } = await startSummary(situation);
    await buy();
    const [late, other] = manager.payments.map(({ provider }) => provider);
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    await manager.onBrowserClose({ url: '' });
    sandbox.fault({ kind: 'slow', seconds: 5, path: `${SUMMARY}*`, times: 1 });
    await vi.advanceTimersByTimeAsync(5500);
    expect(count(SUMMARY)).toBe(3);

    await vi.waitUntil(() => vi.advanceTimersByTime(200) && other.showRedirectLoader, { timeout: 20_000 });
    expect(manager.payments[0].provider).toBe(late);
    confirmation.stopPaymentStatusPolling();
    const asked = count(SUMMARY);
    await vi.advanceTimersByTimeAsync(5000);
    expect([count(SUMMARY), other.showRedirectLoader]).toEqual([asked, false]);
  });
});

describe('the link of a payment', () => {
  it('is a page of the shop where no transaction comes first', async () => {
    const { buy, manager, container, count } = await startSummary({ payment: PaymentId.CARD });
    await buy();
    const { configuration, order, uniqueHash } = manager.firstPayment!.provider;
    const orders = container.get(Order.MarketplaceOrderService);
    await orders.loadFinishedOrders(container.get(Order.MarketplaceConfirmationService).orderHash!);
    const linkOf = (payment_type: string, more = {}) =>
      orders.generatePaymentLink({ ...configuration, front_parameters: { payment_type }, ...more });

    expect(await linkOf('card')).toBe(`/payment/tpay/card-payment/${uniqueHash}`);
    expect(await linkOf('leasing')).toBe(`/order/leasing/form/${order!.order_id}`);
    expect(await linkOf('fast_transfer', { voucher_for_teacher: 100 })).toBe('/payment/teacher-voucher');
    expect(count('payments/transaction')).toBe(0);
    expect(await linkOf('fast_transfer')).toContain('/bank_mobile/');
  });

  it("is the lender's application, or the error page when that can't be had", async () => {
    const { buy, confirmation, container, sandbox } = await startSummary({ payment: PaymentId.INSTALMENTS });
    await buy();
    const orders = container.get(Order.MarketplaceOrderService);
    sandbox.world.orderGroups[confirmation.orderHash!].payments[0].method = PaymentId.INSTALMENTS_MPS;
    await orders.loadFinishedOrders(confirmation.orderHash!);

    expect(await orders.generatePaymentLink(orders.firstPayment!)).toContain('/bank_mobile/');
    sandbox.fault({ kind: 'status', path: '/api/payments/transaction/*' });
    expect(await orders.generatePaymentLink(orders.firstPayment!)).toBe('/installments/error');
  });
});

describe('changing the payment', () => {
  it('asks for a bank, saves, and carries nothing over to another order', async () => {
    const { buy, confirmation, container, cartStack, count } = await startSummary({ payment: PaymentId.CARD });
    const opened = watchBrowser(container);
    await buy();
    const change = container.get(Order.PaymentChangeService);
    await change.open(confirmation.singleOrderData!.unique_hash);

    change.setSelectedPaymentGroupId(PaymentId.FAST_TRANSFER);
    await change.submitForm();
    expect([change.state.validationErrors.isBankNotSelected, count('POST /api/orders')]).toEqual([true, 0]);

    await change.loadBanks(PaymentId.FAST_TRANSFER);
    change.setSelectedBankId(change.paymentBanks[1].id);
    await change.submitForm();
    expect(opened).toHaveBeenCalledOnce();
    const views = cartStack.viewsParams.map(({ viewName }) => viewName);
    expect(views).toEqual([ViewName.CART, ViewName.ORDER_PAYMENT_PENDING]);

    await change.open('another');
    expect([change.state.selectedBankId, change.amountToPay, change.state.isPaymentsError]).toEqual([null, '', true]);
  });

  it.each([
    { phone: 'web', plugin: 'TkzGooglePay', wallets: [] },
    { phone: 'android', plugin: 'TkzGooglePay', wallets: [PaymentId.GOOGLE_PAY] },
    { phone: 'android', plugin: undefined, wallets: [] },
  ])('offers the wallets $wallets on $phone with the plugin $plugin', async ({ phone, plugin, wallets }) => {
    const { buy, confirmation, container } = await startSummary({ payment: PaymentId.CARD });
    await buy();
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue(phone);
    vi.spyOn(Capacitor, 'isPluginAvailable').mockImplementation((name) => name === plugin);
    const change = container.get(Order.PaymentChangeService);
    await change.open(confirmation.singleOrderData!.unique_hash);
    const offered = change.state.paymentGroups.map(({ id }) => id);
    expect(offered).toContain(PaymentId.BLIK);
    expect(offered.filter((id) => id === PaymentId.APPLE_PAY || id === PaymentId.GOOGLE_PAY)).toEqual(wallets);
  });

  it.each([
    [PaymentId.WIRE_TRANSFER, 'bankwire', EOrderView.CONFIRMATION],
    [PaymentId.APPLE_PAY, 'apple_pay', EOrderView.PAYMENT],
  ])('to %i shows on the confirmation that is in front already', async (payment, code, view) => {
    const { buy, confirmation, manager, container, cartStack } = await startSummary({ payment: PaymentId.CARD });
    await buy();
    const change = container.get(Order.PaymentChangeService);
    vi.spyOn(change, 'isApplePayAvailable').mockResolvedValue(true);
    await change.open(confirmation.singleOrderData!.unique_hash);
    change.setSelectedPaymentGroupId(payment);
    await change.submitForm();
    expect([manager.paymentsCode, confirmation.state.viewType]).toEqual([[code], view]);
    expect(cartStack.getCurrentViewParams().viewName).toBe(ViewName.CART_CONFIRMATION);
  });

  it.each([
    ['lose-answer', 'bankwire', EOrderView.CONFIRMATION],
    ['drop', 'bank', EOrderView.STATUS],
  ] as const)(
    'shows after "%s" that the order has the payment "%s", and counts nothing down',
    async (kind, code, view) => {
      const { buy, confirmation, manager, container, cartStack, sandbox } = await startSummary({
        payment: PaymentId.FAST_TRANSFER,
      });
      await buy();
      const change = container.get(Order.PaymentChangeService);
      await change.open(confirmation.singleOrderData!.unique_hash);
      change.setSelectedPaymentGroupId(PaymentId.WIRE_TRANSFER);
      sandbox.fault({ kind, path: '/api/orders/*/payment-change', method: 'POST', times: 1 });
      await change.submitForm();
      expect([change.state.isSubmitError, manager.paymentsCode]).toEqual([false, [code]]);
      expect(confirmation.state.viewType).toBe(view);
      expect(cartStack.getCurrentViewParams().viewName).toBe(ViewName.CART_CONFIRMATION);
    },
  );

  it('leads from the cart to how the new payment stands, though the one before it was refused', async () => {
    const { buy, confirmation, container, manager } = await startSummary({ payment: PaymentId.CARD });
    watchBrowser(container);
    await buy();
    manager.firstPayment!.provider.isRefused = true;
    const { unique_hash: hash } = confirmation.singleOrderData!;
    await container.get(OrderPayment.OrderPaymentService).openBrowserForPayment('https://bank.example/', hash);

    const unpaid = container.get(Order.UnpaidOrderService);
    await unpaid.load();
    await unpaid.open(unpaid.state.checkouts[0]);
    expect(confirmation.state.viewType).toBe(EOrderView.STATUS);
  });

  it('shows how the payment went also when its page ends before the screen behind it is there', async () => {
    const { buy, container, cartStack } = await startSummary({ payment: PaymentId.FAST_TRANSFER });
    watchBrowser(container);
    await buy();
    const payment = container.get(OrderPayment.OrderPaymentService);
    const orders = container.get(Order.OrderService);
    const show = orders.showAboveCart.bind(orders);
    let ended: Promise<void> | undefined;
    vi.spyOn(orders, 'showAboveCart').mockImplementationOnce((view) => {
      const url = `${payment.paymentBaseUrl}/payment/success/hash/x`;
      ended = Promise.resolve().then(() => payment.onBrowserClose({ url }));
      return show(view);
    });
    await payment.openBrowserForPayment('https://bank.example/', 'x');
    await ended;
    expect(cartStack.getCurrentViewParams().viewName).toBe(ViewName.CART_CONFIRMATION);
  });

  it('makes way for the order when that was paid meanwhile, unless the customer has gone elsewhere', async () => {
    const { api, buy, confirmation, manager, container } = await startSummary({ payment: PaymentId.FAST_TRANSFER });
    await buy();
    const change = container.get(Order.PaymentChangeService);
    const { unique_hash: hash } = confirmation.singleOrderData!;
    await change.open(hash);
    change.setSelectedPaymentGroupId(PaymentId.BLIK);
    await api(`POST /_sandbox/orders/${confirmation.orderHash}/pay`);

    const tabs = container.get(Navigation.MainTabsService);
    vi.spyOn(tabs, 'watchPage').mockReturnValueOnce(() => false);
    const onLeave = vi.fn();
    await change.open(hash, onLeave);
    expect([change.state.isPaymentsError, onLeave.mock.calls.length]).toEqual([true, 0]);
    await change.open(hash, onLeave);
    await change.submitForm(onLeave);
    expect([change.state.isSubmitError, onLeave.mock.calls.length]).toEqual([false, 2]);
    expect([tabs.state.activeTab, manager.firstPayment!.provider.isPaid]).toEqual([TabNames.TAB_CART, true]);
  });

  it('opens the card screen on the tab that the customer is on, and names the limit of changes', async () => {
    const { buy, confirmation, container, sandbox } = await startSummary({ payment: PaymentId.FAST_TRANSFER });
    await buy();
    const change = container.get(Order.PaymentChangeService);
    const hash = confirmation.singleOrderData!.unique_hash;
    await change.open(hash);
    change.setSelectedPaymentGroupId(PaymentId.CARD);
    await change.submitForm();
    const home = container.get(Korvo.ViewStackController).get('home');
    expect(home.getCurrentViewParams()).toMatchObject({
      viewName: ViewName.ORDER_PAYMENT_CARD,
      orderHashOverride: hash,
    });

    sandbox.world.orderGroups[confirmation.orderHash!].payments[0].changes = 3;
    await change.open(hash);
    expect(change.state.errorContentType).toBe(EErrorContentType.LIMIT_EXCEEDED);
  });
});
