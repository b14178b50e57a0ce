/*
 * Checks how judgePaymentAddress sorts the addresses that a payment reaches, and how Countdown
 * behaves when it is stopped and started again.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { Countdown } from './Countdown';
import { judgePaymentAddress } from './paymentAddress';

describe('an address that a payment reaches', () => {
  // A result counts only on the shop's exact origin: another scheme, a longer host name, or the
  // shop's name as the user part before an @ makes it foreign. A result path inside a query
  // decides nothing.
  it.each([
    ['https://shop.test/payment/success/hash/a1', 'success'],
    ['https://shop.test/koszyk/potwierdzenie?x=1', 'success'],
    ['https://shop.test/payment/error/hash/a1?next=/payment/success/hash', 'error'],
    ['https://shop.test/?to=/payment/success/hash', 'shop'],
    ['https://shop.test/_mobile/order/instalment/submit/e30', 'under-way'],
    ['https://bank.test/pay?return=https://shop.test/payment/success/hash/a1', 'under-way'],
    ['https://shop.test.evil.test/payment/success/hash/a1', 'under-way'],
    ['https://shop.test@evil.test/payment/success/hash/a1', 'under-way'],
    ['http://shop.test/payment/success/hash/a1', 'under-way'],
    ['https://bank.test/umowa.pdf?v=2', 'document'],
    ['', 'under-way'],
  ])('%s is %s', (address, verdict) => {
    expect(judgePaymentAddress(address, 'https://shop.test/')).toBe(verdict);
  });
});

describe('the countdown', () => {
  afterEach(() => vi.useRealTimers());

  it('goes on from where it was stopped, and ends once, a second after 0', () => {
    vi.useFakeTimers();
    const ended = vi.fn();
    const countdown = new Countdown(ended);
    countdown.start();
    vi.advanceTimersByTime(2000);
    countdown.stop();
    vi.advanceTimersByTime(60_000);
    countdown.start();
    vi.advanceTimersByTime(3000);
    // Two seconds before the stop and three after it bring the count to 0; the 60 seconds between
    // them don't count.
    expect([countdown.count, ended.mock.calls.length]).toEqual([0, 0]);
    vi.advanceTimersByTime(60_000);
    expect(ended).toHaveBeenCalledOnce();
  });
});
