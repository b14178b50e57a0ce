import type { Moment } from '../world';

export const HOUR = 3_600_000;
export const DAY = 24 * HOUR;

const WARSAW = new Intl.DateTimeFormat('sv-SE', { timeZone: 'Europe/Warsaw', dateStyle: 'short', timeStyle: 'medium' });

/** As the clocks in the shop show it: "2026-03-16 10:00:00". */
export function localTime(moment: Moment): string {
  return WARSAW.format(moment);
}

/** With the offset, for the app to read: "2026-03-16T10:00:00+01:00". */
export function isoTime(moment: Moment): string {
  return `${localTime(moment).replace(' ', 'T')}+0${offsetAt(moment) / HOUR}:00`;
}

/** The last midnight in Warsaw: prices and promotions change then. */
export function midnight(now: Moment): Moment {
  const day = Date.parse(localTime(now).slice(0, 10));
  // The clocks change later in the night.
  return day - offsetAt(day - HOUR);
}

function offsetAt(moment: Moment): number {
  return Date.parse(`${localTime(moment).replace(' ', 'T')}Z`) - Math.floor(moment / 1000) * 1000;
}
