/*
 * Checks that delivery labels change at the shop's cut-off time and that the refresh is timed to
 * that moment. Moments are given in UTC and passed in as numbers, so the results don't depend on
 * when the tests run.
 */
import { expect, it, onTestFinished, vi } from 'vitest';
import { cutoffOf, labelAt, meansSaturday, scheduleCutoffRefresh, shopTimeAt } from './cutOffLabels';
import type { PickupDate } from '../records';

const pickupDate: PickupDate = {
  pos_delivery_display_label: 'w piątek',
  customer_label: {
    delivery_display_label_before_cut_off: 'jutro',
    delivery_display_label_after_cut_off: 'pojutrze',
    cutoff_time: '18:00:00',
  },
};

// 18:00 in Warsaw is 17:00 UTC in winter and 16:00 UTC in summer. The exact moment of the cut-off
// already counts as after it.
it.each([
  ['2026-01-15T16:59:59Z', 'jutro'],
  ['2026-01-15T17:00:00Z', 'pojutrze'],
  ['2026-07-15T15:59:59Z', 'jutro'],
  ['2026-07-15T16:00:00Z', 'pojutrze'],
])("switches by Warsaw's clock, in winter and in summer: %s", (moment, label) => {
  expect(labelAt(pickupDate, 'customer_label', Date.parse(moment))).toBe(label);
});

it("reads the phone's own clock where that is the shop's, since another takes long to set up", () => {
  // Offsets are negative east of Greenwich. April to October count as summer, which is precise
  // enough for the two dates used.
  const offsetOf = (date: Date) => (date.getUTCMonth() > 2 && date.getUTCMonth() < 10 ? -120 : -60);
  vi.spyOn(Date.prototype, 'getTimezoneOffset').mockImplementation(function (this: Date) {
    return offsetOf(this);
  });
  vi.spyOn(Date.prototype, 'getHours').mockImplementation(function (this: Date) {
    return (this.getUTCHours() - offsetOf(this) / 60) % 24;
  });
  const clocks = vi.spyOn(Intl, 'DateTimeFormat');
  // The time is in milliseconds since midnight, fractions of a second included.
  const noon = { weekday: 'Wed', time: 12 * 3_600_000 + 250 };
  expect(shopTimeAt(Date.parse('2026-07-15T10:00:00.250Z'))).toEqual(noon);
  expect(shopTimeAt(Date.parse('2026-01-14T11:00:00.250Z'))).toEqual(noon);
  expect(clocks).not.toHaveBeenCalled();
});

it('falls back to the older text, and tells when that means a Saturday', () => {
  expect(labelAt(pickupDate, 'pos_label', 0)).toBe('w piątek');
  expect(labelAt(undefined, 'pos_label', 0)).toBe('');
  // Still Thursday in UTC but 00:30 on Friday in Warsaw, so "jutro" is Saturday and "dzisiaj"
  // isn't.
  const justFriday = Date.parse('2026-01-15T23:30:00Z');
  expect(['jutro', 'dzisiaj', 'w sobotę'].map((label) => meansSaturday(label, justFriday))).toEqual([
    true,
    false,
    true,
  ]);
});

it('refreshes at the cut-off, and not after one that has passed', () => {
  vi.useFakeTimers();
  // Restores the real timers even if an expectation fails.
  onTestFinished(() => void vi.useRealTimers());
  const refresh = vi.fn();
  const cutoff = cutoffOf(pickupDate, 'customer_label');
  expect(scheduleCutoffRefresh(cutoff, Date.parse('2026-01-15T17:00:01Z'), refresh)).toBeUndefined();
  scheduleCutoffRefresh(cutoff, Date.parse('2026-01-15T16:59:58.500Z'), refresh);
  // From 16:59:58.500 to 17:00:00 is 1500 ms, so the refresh is due one millisecond after this.
  vi.advanceTimersByTime(1499);
  expect(refresh).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(refresh).toHaveBeenCalledOnce();
});
