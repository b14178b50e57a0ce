import type { DeliveryCalendarDay, DeliveryTimeRange } from '../contract/records';

type Days = readonly DeliveryCalendarDay[];

const DAY = 86_400_000;

export const CalendarDaysNumber = { DEFAULT_NUMBER: 14 } as const;

/** The day that a text names, as noon on this device: no time zone makes another day of it. */
export function dateOf(text: string): Date {
  const [year, month, day] = text.slice(0, 10).split('-').map(Number);
  return new Date(year, month - 1, day, 12);
}

export function weekdayName(day: string): string {
  return dateOf(day).toLocaleDateString('pl-PL', { weekday: 'long' });
}

export function daysUntil(date: Date, now: Date): number {
  return Math.round((date.getTime() - shifted(now, 0).getTime()) / DAY);
}

export function shifted(date: Date, days: number): Date {
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + days, 12);
}

export function timeRangesOf(day: DeliveryCalendarDay | null): DeliveryTimeRange[] {
  return day?.time_range_grouped?.elements?.flatMap((group) => group.time_range.elements ?? []) ?? [];
}

export function isFree(range: DeliveryTimeRange | null): boolean {
  return !range?.price?.amount;
}

/** "marzec 2026", or "marzec 2026/kwiecień 2026". */
export function monthTitle(days: Days): string {
  const months = [days[0], days[days.length - 1]].map(({ day }) => {
    const date = dateOf(day);
    return `${date.toLocaleDateString('pl-PL', { month: 'long' })} ${date.getFullYear()}`;
  });
  return [...new Set(months)].join('/');
}
