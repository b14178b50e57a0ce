import { expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Korvo } from '@/framework/identifiers';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { Device } from '@/services/device/identifiers';
import { Links } from '@/services/links/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import { EOrderView } from '@/services/payment/contract/checkoutEnums';
import { PaymentId } from '../../../../sandbox/model/payment/paymentMethods';
import { Order } from '../identifiers';
import { OrderStorageKey } from '../contract/storageKeys';
import { startSummary } from '../testing/startSummary';

/** Buys, and ends the application while the order waits for its payment. */
async function buyAndRestart(payment: number, more: Omit<Parameters<typeof startSummary>[0], 'payment'> = {}) {
  const first = await startSummary({ payment, ...more });
  await first.buy();
  const hash = first.confirmation.orderHash!;
  const pay = async () => {
    const { data } = await first.api(`POST /api/payments/transaction/order/hash/${hash}/payment/${payment}`, {});
    await first.api(`POST ${new URL(data._embedded.payment).pathname}`, { decision: 'pay' });
  };
  const restart = async () => {
    const shop = await startShop({ chunks: ['Order'], customer: 'anna@example.test', sandbox: first.sandbox });
    const { container } = shop;
    return {
      ...shop,
      unpaid: container.get(Order.UnpaidOrderService),
      confirmation: container.get(Order.MarketplaceConfirmationService),
      tabs: container.get(Navigation.MainTabsService),
      cartViews: () => {
        const { viewsParams } = container.get(Korvo.ViewStackController).get('cart');
        return viewsParams.map(({ viewName }) => viewName);
      },
    };
  };
  return { ...first, hash, pay, restart };
}

it('offers an unpaid order once after a restart, and keeps it in the cart until it is paid', async () => {
  const { hash, pay, restart } = await buyAndRestart(PaymentId.FAST_TRANSFER);
  const second = await restart();
  await second.tabs.setActiveTab(TabNames.TAB_CART);
  await second.unpaid.offer();
  expect(second.unpaid.state.isOfferOpen).toBe(false);
  await second.tabs.setActiveTab(TabNames.TAB_HOME);
  await second.unpaid.offer();
  expect(second.unpaid.state).toMatchObject({ isOfferOpen: true, offered: { hash, isPaid: false } });
  second.unpaid.closeOffer();

  const { unpaid, confirmation, tabs, cartViews } = await restart();
  await unpaid.offer();
  await unpaid.load();
  expect([unpaid.state.isOfferOpen, unpaid.state.checkouts.map((checkout) => checkout.hash)]).toEqual([false, [hash]]);
  await unpaid.open(unpaid.state.checkouts[0]);
  expect([confirmation.orderHash, confirmation.state.viewType]).toEqual([hash, EOrderView.STATUS]);
  expect([tabs.state.activeTab, cartViews()]).toEqual([TabNames.TAB_CART, [ViewName.CART, ViewName.CART_CONFIRMATION]]);

  await pay();
  await unpaid.load();
  expect([unpaid.state.checkouts, localStorage.getItem(OrderStorageKey.UNPAID)]).toEqual([[], null]);
});

it('tells of an order that was paid while the application was ended', async () => {
  const { hash, pay, restart } = await buyAndRestart(PaymentId.FAST_TRANSFER);
  await pay();
  const { unpaid } = await restart();
  await unpaid.offer();
  expect(unpaid.state).toMatchObject({ isOfferOpen: true, offered: { hash, isPaid: true } });
});

it.each([
  [PaymentId.CASH_ON_DELIVERY, []],
  [PaymentId.WIRE_TRANSFER, [true]],
])('asks nobody to pay what payment %i collects elsewhere', async (payment, transfers) => {
  const { restart } = await buyAndRestart(payment);
  const { unpaid } = await restart();
  await unpaid.offer();
  await unpaid.load();
  expect(unpaid.state.isOfferOpen).toBe(false);
  expect(unpaid.state.checkouts.map(({ isTransfer }) => isTransfer)).toEqual(transfers);
});

it.each([PaymentId.CASH_ON_DELIVERY, PaymentId.WIRE_TRANSFER])(
  'asks for the voucher of an order whose rest payment %i collects elsewhere',
  async (payment) => {
    const { restart } = await buyAndRestart(payment, { hasVoucher: true });
    const { unpaid, confirmation } = await restart();
    await unpaid.offer();
    expect(unpaid.state).toMatchObject({ isOfferOpen: true, offered: { awaitsVoucher: true, isTransfer: false } });
    await unpaid.open(unpaid.state.offered!);
    expect(confirmation.state.viewType).toBe(EOrderView.PAYMENT);
  },
);

it('names of two orders the one that waits for its payment', async () => {
  const more = { forSellers: PaymentId.FAST_TRANSFER, isMixed: true };
  const { confirmation, restart } = await buyAndRestart(PaymentId.CASH_ON_DELIVERY, more);
  const { order_number: number } = confirmation.state.orders.find(({ seller }) => seller)!;
  const { unpaid } = await restart();
  await unpaid.load();
  expect(unpaid.state.checkouts).toMatchObject([{ numbers: [number] }]);
});

it('asks nobody to pay for what is being cancelled, unless nobody knows that, or the shop refuses', async () => {
  const { api, sandbox, restart } = await buyAndRestart(PaymentId.FAST_TRANSFER);
  const [order] = Object.values(sandbox.world.orders);
  await api(`PUT /api/orders/${order.unique_hash}/cancel`);
  const { unpaid, container } = await restart();
  const isNamed = async () => {
    await unpaid.load();
    return unpaid.state.checkouts.length === 1;
  };
  await unpaid.offer();
  expect([unpaid.state.isOfferOpen, await isNamed()]).toEqual([false, false]);
  sandbox.fault({ kind: 'drop', path: '/api/orders/customer/*', times: 1 });
  expect([await isNamed(), await isNamed()]).toEqual([true, false]);
  // The profile is late.
  Object.assign(container.get(Customer.CustomerService).state, { profile: null, isUnknown: true });
  expect(await isNamed()).toBe(false);

  order.cancellation_asked = undefined;
  await unpaid.offer();
  expect([unpaid.state.isOfferOpen, await isNamed()]).toEqual([true, true]);
});

it('asks nobody again who has answered while the platform was asked', async () => {
  const { restart } = await buyAndRestart(PaymentId.FAST_TRANSFER);
  const { unpaid } = await restart();
  await unpaid.offer();
  const asking = vi.spyOn(unpaid, 'offer');
  void unpaid.renewOffer();
  unpaid.closeOffer();
  await asking.mock.results[0].value;
  expect(unpaid.state.isOfferOpen).toBe(false);
});

it('is found by the bank’s way back, but no order of others, and nothing is left after a logout', async () => {
  const { hash, restart } = await buyAndRestart(PaymentId.FAST_TRANSFER);
  const { container, confirmation, unpaid, events } = await restart();
  const { baseUrl } = container.get(Korvo.AppService).getConfig();
  const open = (path: string) => container.get(Links.DeepLinkingService).handleUrl(`${baseUrl}${path}`);
  await open('/payment/success/hash/another');
  expect(confirmation.orderHash).toBe(null);
  await open(`/payment/success/hash/${hash}`);
  expect([confirmation.orderHash, confirmation.state.viewType]).toEqual([hash, EOrderView.CONFIRMATION]);
  await open(`/payment/error/hash/${hash}`);
  expect(confirmation.state.viewType).toBe(EOrderView.STATUS);
  await unpaid.offer();
  expect(unpaid.state.isOfferOpen).toBe(false);

  // Some ways back name no order. Neither an older one that still waits nor a lost session leads elsewhere.
  localStorage.setItem(OrderStorageKey.UNPAID, JSON.stringify([{ hash: 'older' }]));
  await open('/koszyk/potwierdzenie');
  expect(confirmation.orderHash).toBe(hash);
  await events.trigger(CustomerLeftEvent, { isSessionLost: true });
  const arrive = vi.spyOn(container.get(Device.InAppBrowserService), 'arriveAt').mockReturnValue(true);
  await open(`/payment/success/hash/${hash}`);
  expect(arrive).toHaveBeenCalledOnce();

  await events.trigger(CustomerLeftEvent);
  expect(localStorage.getItem(OrderStorageKey.UNPAID)).toBe(null);
});

it('waits after a restart for the word about the payment whose page was open, and for no other', async () => {
  const payments = { forSellers: PaymentId.FAST_TRANSFER, isMixed: true };
  const { api, container, hash, manager, restart } = await buyAndRestart(PaymentId.PAYPO, payments);
  const browser = container.get(Device.InAppBrowserService);
  vi.spyOn(browser, 'openBrowser').mockResolvedValue();
  vi.spyOn(browser, 'isBrowserOpen', 'get').mockReturnValue(true);
  const { provider } = manager.payments[1];
  await manager.handleRedirect('https://bank.test/', { provider });

  const second = await restart();
  const { baseUrl } = second.container.get(Korvo.AppService).getConfig();
  await second.container.get(Links.DeepLinkingService).handleUrl(`${baseUrl}/payment/success/hash/${hash}`);
  await second.confirmation.loadFinishedOrders();
  const current = second.container.get(OrderPayment.MarketplacePaymentManagerService);
  await expect.poll(() => current.state.isWordAwaited).toBe(true);
  const transaction = await provider.generatePayment(hash, {});
  await api(`POST ${new URL(transaction!._embedded!.payment!).pathname}`, { decision: 'pay' });
  await expect.poll(() => current.state.isWordAwaited, { timeout: 10_000 }).toBe(false);
  expect(current.payments.map((entry) => [entry.provider.isPaid, entry.provider.isInDoubt])).toEqual([
    [false, false],
    [true, false],
  ]);
});

it('makes way for the cart when its tab is left', async () => {
  const { buy, cartStack, container } = await startSummary({ payment: PaymentId.WIRE_TRANSFER });
  const tabs = container.get(Navigation.MainTabsService);
  await tabs.setActiveTab(TabNames.TAB_CART);
  await buy();
  expect(cartStack.currentViewName).toBe(ViewName.CART_CONFIRMATION);
  await tabs.setActiveTab(TabNames.TAB_HOME, false);
  expect(cartStack.viewsParams.map(({ viewName }) => viewName)).toEqual([ViewName.CART]);
});
