import type { DeliveryCalendarDay, DeliveryTimeRange } from '../records';

type Days = readonly DeliveryCalendarDay[];

export const SUNDAY = 0;
export const SATURDAY = 6;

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
  return day?.time_range_grouped?.elements.flatMap((group) => group.time_range.elements) ?? [];
}

export function isFree(range: DeliveryTimeRange | null): boolean {
  return !range?.price?.amount;
}

/** The day's tile stands for a whole weekend. */
export function isJoinedDay(days: Days, index: number): boolean {
  const day = days[index];
  return Boolean(day?.is_combined_day && (day.calendar_id === 0 || days[index - 1]?.is_combined_day));
}

/** False for a day that its neighbour's tile stands for. */
export function isShownDay(days: Days, index: number): boolean {
  const day = days[index];
  if (!day) return false;
  if (day.calendar_id !== 0) return !(day.is_combined_day && days[index + 1]?.is_combined_day);
  if (day.is_combined_day) return true;
  const weekday = dateOf(day.day).getDay();
  if (weekday === SATURDAY) return !days[index + 1]?.is_combined_day;
  return weekday !== SUNDAY || !days[index - 1]?.is_combined_day;
}

/** "marzec 2026", or "marzec 2026/kwiecień 2026". */
export function monthTitle(days: Days): string {
  const months = [days[0], days[days.length - 1]].map(({ day }) => {
    const date = dateOf(day);
    return `${date.toLocaleDateString('pl-PL', { month: 'long' })} ${date.getFullYear()}`;
  });
  return [...new Set(months)].join('/');
}
