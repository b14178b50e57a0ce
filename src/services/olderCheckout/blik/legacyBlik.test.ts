import { afterEach, expect, it, vi } from 'vitest';
import { Korvo } from '@/framework/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import { startSummary } from '@/services/order/testing/startSummary';
import { BlikWSResponseEvent } from '@/services/orderPayment/events';
import { line } from '@/services/orderPayment/testing/blikLine';
import { BlikStatus } from '@/services/payment/contract/blikCodes';
import { PaymentId } from '../../../../sandbox/model/payment/paymentMethods';
import { OlderCheckout } from '../identifiers';
import { olderCheckoutLoader } from '../loader';
import { legacyBlikLoader } from './legacyBlikLoader';

vi.mock('socket.io-client', () => import('@/services/orderPayment/testing/blikLine'));

afterEach(() => vi.useRealTimers());

/** Orders with the code, and hears what the bank says of it. */
async function order(code: string) {
  const shop = await startSummary({ payment: PaymentId.BLIK });
  const { container, sandbox, cartStack } = shop;
  Object.assign(line, { sandbox, isDown: false, keys: [] });
  container.expand([olderCheckoutLoader, legacyBlikLoader]);
  const blik = container.get(OlderCheckout.LegacyBlikWSService);
  // Both calls are needed: the first checks what is typed, while an attempt reads its code from
  // the second. The service drops the code after each judged answer, so it has to be typed anew.
  const type = (digits: string) => {
    blik.setBlikCode(digits);
    blik.setCodeToStorage(digits);
  };
  type(code);
  // Only these two timers are faked, and they also advance with real time, so polling goes on
  // while a test can still skip a minute.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true });
  await container.get(OlderCheckout.CartSummaryService).buyAndPay();
  return {
    ...shop,
    blik,
    viewName: () => cartStack.getCurrentViewParams().viewName,
    /** The bank decides, once the channel is open. */
    async decide() {
      await vi.waitUntil(() => line.keys.length > 0, { timeout: 20_000 });
      // Emptied so that the next `decide` waits for the next attempt to join the channel.
      line.keys = [];
      sandbox.clock.advance('3s');
      await vi.waitUntil(() => !blik.state.isConfirmationModalVisible, { timeout: 20_000 });
    },
    async payAgain(digits: string) {
      type(digits);
      await blik.handleSubmitBlikEvent();
    },
  };
}

it('takes another code after a refused one, and charges the order once', async () => {
  const { blik, decide, payAgain, viewName, charged, sandbox } = await order('111111');
  await decide();
  expect([blik.state.isRenewalModalVisible, blik.errorMessageKey]).toEqual([true, expect.stringMatching(/declined$/)]);

  await payAgain('123456');
  await decide();
  await expect.poll(viewName).toBe(ViewName.ORDER_PAYMENT_SUCCESS);
  expect(charged()).toBe(Object.values(sandbox.world.orders)[0].total);
});

it.each(['payments/transaction', 'tpay/blik/pay'])('waits when the answer of %s is lost', async (path) => {
  const { blik, sandbox, payAgain, decide, viewName, count, charged } = await order('444444');
  // The first code was refused, so the counter stands at 1 and a new code would go to TPay.
  // Setting it to 0 sends the code with the order's transaction instead.
  if (path === 'payments/transaction') blik.setErrorsCounter(0);
  const { errorsCounter } = blik.state;
  sandbox.fault({ kind: 'lose-answer', path: `/api/${path}/*`, times: 1 });
  const sent = count(path);
  await payAgain('123456');
  // A lost answer isn't a refusal: the customer keeps waiting and the counter stays as it was.
  expect(blik.state).toMatchObject({ isConfirmationModalVisible: true, errorCode: null, errorsCounter });
  await decide();
  await expect.poll(viewName).toBe(ViewName.ORDER_PAYMENT_SUCCESS);
  expect([count(path) - sent, charged()]).toEqual([1, Object.values(sandbox.world.orders)[0].total]);
});

it('gives up with the fourth error', async () => {
  const { blik, payAgain, viewName } = await order('444444');
  // The order itself brings the first error, and the three rounds raise the counter to 2, 3 and 4.
  // The fourth leaves for the error page instead of asking again.
  for (const errors of [1, 2, 3]) {
    expect(blik.state).toMatchObject({ errorsCounter: errors, isRenewalModalVisible: true });
    await payAgain('444444');
  }
  expect(blik.state.isRenewalModalVisible).toBe(false);
  await expect.poll(viewName).toBe(ViewName.ORDER_PAYMENT_ERROR);
});

it('asks for another code after a minute of silence', async () => {
  const { blik } = await order('333333');
  // The service starts its timer before it joins the channel, so once a key is there the minute is
  // already running.
  await vi.waitUntil(() => line.keys.length > 0, { timeout: 20_000 });
  vi.advanceTimersByTime(60_000);
  await vi.waitUntil(() => blik.state.isRenewalModalVisible, { timeout: 20_000 });
  expect(blik.errorMessageKey).toMatch(/long_timeout$/);
});

it('stays paid, whatever a request that was under way answers', async () => {
  const { container, blik, viewName } = await order('333333');
  await vi.waitUntil(() => line.keys.length > 0, { timeout: 20_000 });
  // One more counted error would reach the limit and lead to the error page.
  blik.setErrorsCounter(3);
  // Deliberately not awaited: the success has to arrive while this request is still under way.
  const asked = blik.handleBlikWSTimeout();
  container.get(Korvo.Events).publish(BlikWSResponseEvent, { status: BlikStatus.SUCCESS });
  await asked;
  await expect.poll(viewName).toBe(ViewName.ORDER_PAYMENT_SUCCESS);
  expect(blik.state).toMatchObject({ errorsCounter: 3, isRenewalModalVisible: false });
});
