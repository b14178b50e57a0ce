/*
 * Runs the BLIK service against a sandboxed shop and a scripted socket, from a typed code to the
 * payment's final state. Two clocks drive the cases and move apart: `sandbox.clock` decides what
 * the bank and the platform have done, while the faked timeouts decide when the app polls or stops
 * waiting. Scenarios start with `payWith`, which buys and sends a first code; the one about two
 * BLIKs sets up its own checkout. Checks then compare the provider's status, the error state, the
 * money charged and the number of requests, so that a double payment would show even where the
 * screen looks right.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { AppStateChangeEvent } from '@/framework/events/appEvents';
import { OrderMadeEvent, PlacedOrderLeftEvent } from '@/services/order/contract/events';
import { startSummary } from '@/services/order/testing/startSummary';
import { EPaymentStatus } from '@/services/payment/contract/checkoutEnums';
import { PaymentId } from '../../../../sandbox/model/payment/paymentMethods';
import { BlikWSResponseEvent } from '../events';
import { OrderPayment } from '../identifiers';
import { line } from '../testing/blikLine';

// The factory yields the same module that `line` is imported from, so a test steers the very
// connection that the service opens.
vi.mock('socket.io-client', () => import('../testing/blikLine'));

// `payWith` leaves the timeouts faked when it returns. Without this, the next test's purchase
// would start on a frozen clock.
afterEach(() => vi.useRealTimers());

/** Types the code on the summary, buys, and pays as the tile does. */
async function payWith(code: string, { isP24 = false, isDown = false, isLost = false, isOffline = false } = {}) {
  const checkout = await startSummary({ payment: isP24 ? PaymentId.BLIK_P24 : PaymentId.BLIK, isMixed: isP24 });
  // `line` is one object shared by the whole file, so its sandbox, its state and the keys recorded
  // by an earlier test have to be replaced before the service connects.
  Object.assign(line, { sandbox: checkout.sandbox, isDown, keys: [] });
  const blik = checkout.container.get(OrderPayment.BlikWSService);
  blik.setBlikCode(code);
  await checkout.buy();
  // The fault is set after the purchase and strikes once, so the order itself goes through and
  // just the answer to the payment's transaction gets lost.
  if (isLost) checkout.sandbox.fault({ kind: 'lose-answer', path: '/api/payments/transaction/*', times: 1 });
  if (isOffline) {
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
    // Two drops cover the payment below and one further try by the test. The third try gets
    // through.
    checkout.sandbox.fault({ kind: 'drop', path: '/api/payments/*', method: 'POST', times: 2 });
  }
  // Faked only now, so that the purchase above runs on real timers. `Date` is left out of the list
  // and goes on by itself, which the iPhone case has to make up for.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  await blik.payWithCode();
  const { provider } = checkout.manager.firstPayment!;
  const isOver = () => vi.waitUntil(() => !blik.state.isBusy, { timeout: 20_000 });
  // A key on the line means that the service has asked for news of its payment. Moving the sandbox
  // on before that could let the result pass unheard.
  const isListening = () => vi.waitUntil(() => line.keys.length > 0, { timeout: 20_000 });
  return { ...checkout, blik, provider, isOver, isListening };
}

describe.each([false, true])('BLIK, through Przelewy24: %s', (isP24) => {
  // The code picks the bank's reaction in the sandbox. The last column is the final segment of the
  // message key, or null where no error may remain.
  it.each([
    ['123 456', true, null],
    ['111 111', false, 'declined'],
    ['222 222', false, 'no_funds'],
    ['444 444', false, 'blik_error'],
    ['555 555', false, 'timeout'],
  ])('with %s is paid: %s', async (code, isPaid, kind) => {
    const { blik, provider, sandbox, isOver, charged, logged } = await payWith(code, { isP24 });
    sandbox.clock.advance('3s');
    await isOver();
    expect([provider.isPaid, charged()]).toEqual([isPaid, isPaid ? provider.toPayAmount : 0]);
    expect(blik.state).toMatchObject({ blikCode: null, errorsCounter: isPaid ? 0 : 1 });
    // For a paid code `errorCode` is null, so the `&&` stops there and yields the null of the
    // table. For a declined one it goes on to the last part of the message key.
    expect(blik.state.errorCode && blik.errorMessageKey.split('.').at(-1)).toBe(kind);
    // Looks for the bare digits, since the code is typed with a space: neither the storage nor the
    // warnings may hold it.
    expect(JSON.stringify([{ ...localStorage }, logged.warn.mock.calls])).not.toContain(code.replace(' ', ''));
  });

  it('hears how a code went whose answer was lost', async () => {
    const { blik, provider, sandbox, isOver, isListening, charged } = await payWith('123456', { isP24, isLost: true });
    // A lost answer is no failure: the platform may have taken the code, so the service stays busy
    // and shows no error.
    expect([blik.state.isBusy, blik.state.errorCode]).toEqual([true, null]);
    await isListening();
    sandbox.clock.advance('3s');
    await isOver();
    expect([provider.isPaid, blik.state.errorsCounter, charged()]).toEqual([true, 0, provider.toPayAmount]);
  });

  it('neither repeats nor counts a code whose answer was lost, and leaves the payment in doubt', async () => {
    const { blik, provider, isOver, count, sandbox } = await payWith('333333', { isP24, isLost: true, isDown: true });
    vi.advanceTimersByTime(60_000);
    await isOver();
    expect([provider.isInDoubt, provider.status, blik.state.errorsCounter]).toEqual([true, EPaymentStatus.PENDING, 0]);
    // One transaction in all: sending the code again while its fate is unknown could charge the
    // customer twice.
    expect(count('payments/transaction')).toBe(1);

    // The first question to the platform fails and must leave the doubt in place. Only the second,
    // which is answered, ends it, and the timeout's message then shows.
    sandbox.fault({ kind: 'drop', path: '/api/mp/orders/summary/*', times: 1 });
    await expect(provider.endDoubt()).rejects.toMatchObject({ isNotDone: false });
    expect(provider.isInDoubt).toBe(true);
    await provider.endDoubt();
    expect([provider.isInDoubt, blik.errorMessageKey.split('.').at(-1)]).toEqual([false, 'long_timeout']);
  });

  it('keeps a code that never left the phone, and counts nothing against it', async () => {
    const { blik, provider, sandbox, charged, isOver } = await payWith('123456', { isP24, isOffline: true });
    expect([blik.state.isBusy, blik.state.blikCode, provider.status]).toEqual([
      false,
      '123456',
      EPaymentStatus.PENDING,
    ]);
    // Uses up the second drop. Through Przelewy24 the whole payment is repeated, otherwise the
    // code alone is sent; either way the failure isn't held against the code.
    await (isP24 ? blik.payWithCode() : blik.sendBlikCode(provider.uniqueHash!));
    expect([blik.state.isBusy, blik.state.errorCode, blik.state.errorsCounter]).toEqual([false, null, 0]);

    await blik.payWithCode();
    sandbox.clock.advance('3s');
    await isOver();
    expect([provider.isPaid, charged()]).toEqual([true, provider.toPayAmount]);
  });

  it.each([
    ['the bank is silent', '333333', false, false],
    ['the socket never opens, and the bank is silent', '333333', true, false],
    ['the socket never opens, and the customer has paid', '123456', true, true],
  ])('ends after a minute when %s', async (_, code, isDown, isPaid) => {
    const { blik, provider, sandbox, isOver } = await payWith(code, { isP24, isDown });
    // A minute for the bank alone doesn't end the wait, as the app's timeout hasn't run yet. The
    // same minute on the faked timers does.
    sandbox.clock.advance('60s');
    expect(blik.state.isBusy).toBe(true);
    vi.advanceTimersByTime(60_000);
    await isOver();
    // With the socket down, nothing could have announced the payment of the third row, so its
    // `isPaid` has to come from the platform.
    expect([provider.isPaid, blik.state.errorCode]).toEqual([isPaid, isPaid ? null : 'long_timeout']);
    expect(blik.confirmationVisibilityState.isVisible).toBe(false);
  });

  it.each([
    ['paid', '3s', true],
    ['left', '0s', false],
  ] as const)('asks the platform where no socket gets through, until the order is %s', async (_, span, isPaid) => {
    const { provider, sandbox, events, count, isOver } = await payWith('123456', { isP24, isDown: true });
    const asked = () => count('GET /api/mp/orders/summary');
    const before = asked();
    // Five seconds on the timers are enough to bring the next question to the platform, which
    // shows as a higher count.
    vi.advanceTimersByTime(5000);
    await vi.waitUntil(() => asked() > before);
    sandbox.clock.advance(span);
    // Leaving the order has to stop the questions just as a payment does. In this row the sandbox
    // clock stands still, so the order isn't paid.
    if (!isPaid) await events.trigger(PlacedOrderLeftEvent);
    vi.advanceTimersByTime(5000);
    await isOver();
    expect(provider.isPaid).toBe(isPaid);
    const after = asked();
    // The async variant lets promises settle between timeouts, so a poll that schedules its
    // successor after an answer would be caught as well.
    await vi.advanceTimersByTimeAsync(60_000);
    expect(asked()).toBe(after);
  });
});

describe('BLIK', () => {
  it('keeps waiting on "pending", asks again on a new connection, and stays paid after a late failure', async () => {
    const { blik, provider, sandbox, events, isOver, isListening } = await payWith('666666');
    await isListening();
    // A new connection knows nothing of the old one's request, hence the second key: without it
    // the result would go unheard.
    line.reconnect();
    await vi.waitUntil(() => line.keys.length === 2);
    expect([blik.state.isBusy, provider.isPaid]).toEqual([true, false]);

    sandbox.clock.advance('8s');
    await isOver();
    // A failure that arrives after the success must neither undo the payment nor raise the
    // counter.
    await events.trigger(BlikWSResponseEvent, { status: 'error' });
    expect([provider.isPaid, blik.state.errorsCounter]).toEqual([true, 0]);
  });

  it('counts a failure once, and a success that comes after it', async () => {
    const { blik, provider, events } = await payWith('444444');
    // The first failure was counted within `payWith`, so this repeated report has to leave the
    // counter at 1.
    await events.trigger(BlikWSResponseEvent, { status: 'error' });
    expect(blik.state.errorsCounter).toBe(1);
    await events.trigger(BlikWSResponseEvent, { status: 'success' });
    expect([provider.isPaid, blik.state.errorCode]).toEqual([true, null]);
  });

  it.each([
    ['444444', false],
    ['777777', true],
  ])('leaves it to the platform whether a code that TPay has taken is paid, after %s', async (first, isPaid) => {
    const { blik, provider, sandbox, container } = await payWith(first);
    blik.closeFailure('long_timeout');
    sandbox.clock.advance('3s');
    // The second code is accepted here without reaching the sandbox, and the line is down. What
    // the platform knows therefore stems from the first code: 777777 has been paid by now, 444444
    // hasn't, and the service keeps waiting.
    vi.spyOn(container.get(OrderPayment.TPayService), 'setBlikPayment').mockResolvedValue({ status: 'success' });
    line.isDown = true;
    blik.setBlikCode('123456');
    await blik.sendBlikCode(provider.uniqueHash!);
    expect([provider.isPaid, blik.state.isBusy]).toEqual([isPaid, !isPaid]);
  });

  it('waits for a second code whose answer was lost, and sends it once', async () => {
    const { blik, provider, sandbox, isOver, isListening, count } = await payWith('444444');
    sandbox.fault({ kind: 'lose-answer', path: '/api/payments/tpay/blik/*', times: 1 });
    blik.setBlikCode('123456');
    await blik.sendBlikCode(provider.uniqueHash!);
    await isListening();
    expect([blik.state.isBusy, blik.state.errorsCounter]).toEqual([true, 1]);
    sandbox.clock.advance('3s');
    await isOver();
    // One transaction for the first code and one `blik/pay` for the second: the lost answer caused
    // no repeat.
    expect([provider.isPaid, count('blik/pay'), count('payments/transaction')]).toEqual([true, 1, 1]);
  });

  it.each([
    ['777777', '3s', true],
    ['333333', '4d', false],
  ] as const)(
    'ends with the platform’s word, which whoever comes back from the bank may have before the channel’s: %s',
    async (code, span, isPaid) => {
      const { blik, provider, confirmation, sandbox } = await payWith(code);
      sandbox.clock.advance(span);
      // Nothing waits for the socket here: the refreshed order alone has to end the waiting,
      // whether it says paid or, after four days, cancelled.
      await confirmation.refresh({ loader: false });
      expect([provider.isPaid, provider.isCancelled, blik.state.isBusy]).toEqual([isPaid, !isPaid, false]);
    },
  );

  it.each(['payWithCode', 'sendBlikCode'] as const)(
    'blames no code for an order that was cancelled: %s',
    async (pay) => {
      const { blik, manager, provider, sandbox } = await payWith('444444');
      sandbox.clock.advance('4d');
      blik.setBlikCode('123456');
      await blik[pay](provider.uniqueHash!);
      // The counter stays at the 1 of the first code, because the second met an order that was
      // cancelled already.
      expect([manager.isAllCancelled, blik.state.isBusy, blik.state.errorsCounter]).toEqual([true, false, 1]);
    },
  );

  it('hears a success that comes after the time is up', async () => {
    const { blik, provider, sandbox, isOver, isListening } = await payWith('123456', { isP24: true });
    await isListening();
    vi.advanceTimersByTime(60_000);
    await isOver();
    expect([provider.isPaid, blik.state.errorCode]).toEqual([false, 'long_timeout']);
    // The timeout ended the waiting but not the listening: the late success clears the error, and
    // only then is the connection closed.
    sandbox.clock.advance('3s');
    await vi.waitUntil(() => provider.isPaid);
    expect([blik.state.errorCode, blik.isConnected]).toEqual([null, false]);
  });

  it('keeps two BLIKs of one checkout apart', async () => {
    const situation = { payment: PaymentId.PAYPO, forSellers: PaymentId.BLIK_P24, isMixed: true };
    const { api, buy, confirmation, container, manager, sandbox, charged } = await startSummary(situation);
    Object.assign(line, { sandbox, isDown: false, keys: [] });
    await buy();
    const { uniqueHash } = manager.payments[1].provider;
    await api(`POST /api/orders/${uniqueHash}/payment-change`, { paymentId: PaymentId.BLIK });
    await confirmation.loadFinishedOrders();
    // Read anew after the load, because the change of payment makes the second one a direct BLIK.
    const [sellers, own] = manager.payments.map(({ provider }) => provider);

    const blik = container.get(OrderPayment.BlikWSService);
    blik.setBlikCode('123456', own);
    await blik.sendBlikCode(own.uniqueHash!);
    sandbox.clock.advance('3s');
    await vi.waitUntil(() => own.isPaid, { timeout: 20_000 });
    blik.setBlikCode('444444', sellers);
    await blik.payWithCode();
    // The sellers' failed code must not touch the other payment, and the sum charged is that of
    // `own` alone.
    expect([own.isPaid, sellers.isPaid, charged()]).toEqual([true, false, own.toPayAmount]);
  });

  it('keeps its failure over a new load, since that offers another payment, but not for another checkout', async () => {
    const { blik, confirmation, events } = await payWith('444444');
    await confirmation.loadFinishedOrders();
    expect(blik.errorMessageKey).toMatch(/blik_error$/);
    await events.trigger(OrderMadeEvent);
    expect(blik.state.errorCode).toBe(null);
  });

  it('takes no fifth code', async () => {
    const { blik, provider, count } = await payWith('444444');
    for (let attempt = 2; attempt <= 5; attempt += 1) {
      blik.setBlikCode('444444');
      // Each code is sent twice at once, as by a double tap, and may count once.
      await Promise.all([blik.sendBlikCode(provider.uniqueHash!), blik.sendBlikCode(provider.uniqueHash!)]);
    }
    // The first code went with the transaction, so codes two to four make the 3 calls of
    // `blik/pay`. The fifth is refused before any request.
    expect([blik.reachedErrorLimit, blik.state.errorCode, count('blik/pay')]).toEqual([true, 'error_limit', 3]);
  });

  it('on an iPhone ends by the wall clock, with the platform’s word', async () => {
    const { blik, provider, sandbox, events, isOver } = await payWith('777777');
    vi.spyOn(blik, 'isIOS', 'get').mockReturnValue(true);
    sandbox.clock.advance('70s');
    // The wall clock jumps 70 seconds while the timeouts stand still, like an app that was
    // suspended. Advancing by 0 afterwards runs just what is due at once, so the end can't come
    // from a minute of timers.
    vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 70_000);
    await events.trigger(AppStateChangeEvent, { isActive: true });
    vi.advanceTimersByTime(0);
    await isOver();
    expect(provider.isPaid).toBe(true);
  });
});
