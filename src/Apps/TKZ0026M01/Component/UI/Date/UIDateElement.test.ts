/*
 * Checks which days the calendar draws and opens, and which month the navigation asks for. Both
 * are mounted by show with Polish as the language, and the clock stands still in March 2026 so
 * that limits counted from today stay the same. The navigation only reports a month through
 * onSelectMonth; its own props do not move unless a parent changes them.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import UIClickable from '@/Korvo/Mobile/Component/UI/UIClickable.vue';
import UIDateElementCalendar from './UIDateElementCalendar.vue';
import UIDateElementNavigation from './UIDateElementNavigation.vue';

/**
 * With a time but no zone the text is read as local time. A date alone would be read as UTC, and
 * fall on the day before west of Greenwich.
 */
const day = (text: string) => new Date(`${text}T00:00`);
/**
 * Months count from zero, so 2026-03-01 gives month 2.
 */
const monthOf = (text: string) => ({ month: day(text).getMonth(), year: day(text).getFullYear() });

beforeEach(() => {
  // One millisecond past midnight, so today has already begun when it is compared with a bare
  // date. Only Date is faked; timers run as usual.
  vi.useFakeTimers({ now: day('2026-03-16').getTime() + 1, toFake: ['Date'] });
  // Vitest runs a function returned from beforeEach after the test, so the real clock comes back
  // even when the test fails.
  return () => vi.useRealTimers();
});

const show = (component: unknown, props: Record<string, unknown>) =>
  mountComponent(component, {
    props,
    bind: (container) => container.bindMock(Korvo.TranslationService, { currentLang: 'pl' }),
    install: (app) => app.component('UIClickable', UIClickable),
  });

describe('the calendar', () => {
  /** The numbers of the days that can be chosen */
  function openDays(props: object) {
    // The props come last, so a case can also replace the month, as the one for 2027 does.
    const { element } = show(UIDateElementCalendar, { ...monthOf('2026-03-01'), ...props });
    const all = [...element.querySelectorAll('button')];
    return { all: all.map(({ textContent }) => Number(textContent)), open: all.filter(({ disabled }) => !disabled) };
  }

  // Weeks begin on Monday. March 2026 starts on a Sunday, so its first row begins with 23
  // February; June starts on a Monday and needs no days before it.
  it.each([
    ['2026-03-01', 23, 5],
    ['2026-06-01', 1, 5],
    ['2026-05-01', 27, 31],
  ])('shows whole weeks of the month from %s', (month, first, last) => {
    const { all } = openDays(monthOf(month));
    expect([all[0], all.at(-1), all.length % 7]).toEqual([first, last, 0]);
  });

  // A minDate at 15:00 still opens its whole day. The allowed days 1 and 5 are Monday and Friday,
  // so from 26 March they give 27, 30 and 3 April. An allowed date is open even before minDate.
  // Without a maxDate the days end one year from today, on 16 March 2027.
  it.each<[object, number[]]>([
    [{ minDate: new Date('2026-03-30T15:00'), maxDate: day('2026-04-02') }, [30, 31, 1, 2]],
    [{ minDate: day('2026-03-30'), disableOutsideMonthSelection: true }, [30, 31]],
    [{ minDate: day('2026-03-26'), allowedDays: [1, 5] }, [27, 30, 3]],
    [{ minDate: day('2026-04-02'), excludedDates: [day('2026-04-03')] }, [2, 4, 5]],
    [{ minDate: day('2026-04-01'), allowedDates: [day('2026-03-03')] }, [3]],
    [monthOf('2027-03-01'), [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16]],
  ])('with %o opens the days %o', (props, days) => {
    expect(openDays(props).open.map(({ textContent }) => Number(textContent))).toEqual(days);
  });

  it('marks the chosen day in its own year only', () => {
    const marked = (value: string) =>
      show(UIDateElementCalendar, { ...monthOf('2026-03-01'), value: day(value) }).find('.is-active')?.textContent;
    expect(marked('2026-03-18')).toContain('18');
    // The same day and month of another year marks nothing, so no element is found.
    expect(marked('2025-03-18')).toBeUndefined();
  });
});

it('the navigation keeps to the months with days to choose', () => {
  const onSelectMonth = vi.fn();
  const { element, find } = show(UIDateElementNavigation, {
    ...monthOf('2026-11-01'),
    minDate: day('2026-11-20'),
    maxDate: day('2027-04-10'),
    onSelectMonth,
  });
  const [previous, next] = element.querySelectorAll('button');
  expect([previous.disabled, next.disabled]).toEqual([true, false]);
  next.click();
  const years = find<HTMLSelectElement>('select');
  years.value = '2027';
  years.dispatchEvent(new Event('change'));
  // The month shown stays November 2026, as the mock changes no props. Next gives December, 11.
  // The year 2027 would give November, which lies past maxDate, so it is drawn back to April, 3.
  expect(onSelectMonth.mock.calls).toEqual([
    [11, 2026],
    [3, 2027],
  ]);
});

it('the choice of a year keeps to the first date, also without a last one', () => {
  const onSelectMonth = vi.fn();
  const { find } = show(UIDateElementNavigation, {
    ...monthOf('2026-03-01'),
    minDate: day('2024-09-20'),
    onSelectMonth,
  });
  const years = find<HTMLSelectElement>('select');
  years.value = '2024';
  years.dispatchEvent(new Event('change'));
  // March 2024 lies before minDate, so the choice moves on to September, which is 8.
  expect(onSelectMonth.mock.calls).toEqual([[8, 2024]]);
});
