import { shopTimeAt } from '@/services/product/offer/cutOffLabels';

/**
 * Milliseconds until "13:00:00" of the shop's day; 0 once it has passed, and for a text that is no time. The hours
 * run from 1 to 24, and 24 o'clock begins the day.
 */
export function timeUntil(finalHour: string | null | undefined, now: number): number {
  const [, hours, minutes, seconds] = /^(\d\d?):([0-5]\d):([0-5]\d)$/.exec(finalHour ?? '')?.map(Number) ?? [];
  if (!hours || hours > 24) return 0;
  return Math.max(0, (((hours % 24) * 60 + minutes) * 60 + seconds) * 1000 - shopTimeAt(now).time);
}
