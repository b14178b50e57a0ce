/*
 * Drives the Apple Pay and Google Pay services through whole payments against the sandbox, with
 * only the native plugins replaced by fakes. Each test places an order first, because the hash and
 * the amount to pay come from the payment that buying creates. It then compares what the service
 * says with what the sandbox really charged, also when an answer is lost on the way.
 */
import { describe, expect, it, vi } from 'vitest';
import { startSummary } from '@/services/order/testing/startSummary';
import { PaymentId } from '../../../../sandbox/model/payment/paymentMethods';
import { OrderPayment } from '../identifiers';

/** The two wallets of a phone whose owner always says yes. */
const wallet = vi.hoisted(() => {
  // Keyed by event name, so a later registration replaces the earlier one. The fakes below call
  // these directly in place of native events.
  const listeners: Record<string, (event: object) => void> = {};
  return {
    TkzApplePay: { makeRequest: vi.fn(), completeLastPayment: vi.fn(async () => undefined) },
    TkzGooglePay: {
      addListener: async (name: string, listener: (event: object) => void) => (listeners[name] = listener),
      requestPayment: vi.fn(async () => listeners['google-pay-token']({ token: 'wallet', version: '1' })),
      async onTransactionRegistered({ token }: { token: string }) {
        // The sandbox takes the decision before the success event is sent, so the money has moved
        // by the time the service hears of it.
        await fetch(`/_sandbox/bank_mobile/${token}`, { method: 'POST', body: '{"decision":"pay"}' });
        listeners['google-pay-payment']({ success: true });
      },
      cancelTransaction: async () => listeners['google-pay-payment']({ success: false }),
    },
  };
});
// Vitest lifts this call above the imports, which is why the fakes are made in vi.hoisted: an
// ordinary constant would not exist yet.
vi.mock('./walletPlugins', () => wallet);

describe('Apple Pay', () => {
  // The sheet knows only success and failure, so "pending" closes as a success while the state
  // stays undecided and nothing is charged.
  it.each([
    ['card', 'success'],
    ['pending', 'success'],
    ['refused', 'failure'],
    ['', 'failure'],
  ])('with the token "%s" ends in %s', async (paymentData, status) => {
    const { buy, manager, container, charged } = await startSummary({ payment: PaymentId.APPLE_PAY });
    await buy();
    const { uniqueHash, toPayAmount } = manager.firstPayment!.provider;
    const applePay = container.get(OrderPayment.ApplePayService);
    wallet.TkzApplePay.makeRequest.mockResolvedValue({ token: { paymentData } });
    await applePay.makePayment({ orderHash: uniqueHash!, totalPayment: toPayAmount });
    // The provider's amount is in grosze and the sheet's in złoty: 12345 becomes 123.45.
    expect(wallet.TkzApplePay.makeRequest.mock.lastCall![0].summaryItems[0].amount).toBe(toPayAmount / 100);
    expect(wallet.TkzApplePay.completeLastPayment).toHaveBeenLastCalledWith({ status });
    expect(applePay.state).toMatchObject({ status, isUndecided: paymentData === 'pending' });
    expect(charged()).toBe(paymentData === 'card' ? toPayAmount : 0);
  });
});

it('Apple Pay is undecided when the answer was lost, and the platform tells', async () => {
  const { buy, manager, container, sandbox, charged } = await startSummary({ payment: PaymentId.APPLE_PAY });
  await buy();
  const { provider } = manager.firstPayment!;
  const applePay = container.get(OrderPayment.ApplePayService);
  wallet.TkzApplePay.makeRequest.mockResolvedValue({ token: { paymentData: 'card' } });
  // The transaction goes through and only its answer is dropped, once; the charge checked at the
  // end proves it.
  sandbox.fault({ kind: 'lose-answer', path: '/api/payments/transaction/*', times: 1 });
  await applePay.makePayment({ orderHash: provider.uniqueHash!, totalPayment: provider.toPayAmount });
  expect(applePay.state).toMatchObject({ isError: false, isUndecided: true });
  await manager.askForResult(provider);
  expect([provider.isPaid, charged()]).toEqual([true, provider.toPayAmount]);
});

describe('Google Pay', () => {
  it('answers every caller, and pays once', async () => {
    const { buy, manager, container, sandbox, charged } = await startSummary({
      payment: PaymentId.GOOGLE_PAY,
      isMixed: true,
    });
    await buy();
    const { uniqueHash, toPayAmount } = manager.firstPayment!.provider;
    const googlePay = container.get(OrderPayment.GooglePayService);
    // The getter is replaced because it is read on the service itself, not on the faked plugin.
    vi.spyOn(googlePay, 'isSupported', 'get').mockReturnValue(true);
    await googlePay.handleFrontReadyEvent();
    const pay = () => googlePay.payOrder(toPayAmount, uniqueHash);

    // Three attempts on one order: a failed token request is a plain no, a lost answer leaves the
    // payment undecided, and the last attempt settles it.
    sandbox.fault({ kind: 'status', path: '*/white-label-token', times: 1 });
    expect([await pay(), googlePay.isUndecided]).toEqual([false, false]);
    sandbox.fault({ kind: 'lose-answer', path: '/api/payments/transaction/*', times: 1 });
    expect([await pay(), googlePay.isUndecided]).toEqual([false, true]);
    // Not awaited yet, so that isPending can be seen while both calls run. One caller gets true
    // and the other false.
    const answers = Promise.all([pay(), pay()]);
    expect(googlePay.isPending).toBe(true);
    expect([await answers, googlePay.isPending]).toEqual([[true, false], false]);
    // The total charged equals the price of a single sheet, so neither the lost answer nor the
    // double call paid twice.
    expect(wallet.TkzGooglePay.requestPayment).toHaveBeenLastCalledWith({ totalPrice: charged() });
  });
});
