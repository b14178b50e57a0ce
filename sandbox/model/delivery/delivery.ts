import type { Moment } from '../../world';
import { DAY, HOUR, localTime, midnight } from '../time';

/** What is ordered later leaves the warehouse a day later. */
export const CUT_OFF = '18:00:00';

export const isAfterCutOff = (now: Moment): boolean => localTime(now).slice(11) >= CUT_OFF;

const FIXED_HOLIDAYS = ['01-01', '01-06', '05-01', '05-03', '08-15', '11-01', '11-11', '12-24', '12-25', '12-26'];
const ON_WEEKDAY = ['w niedzielę', 'w poniedziałek', 'we wtorek', 'w środę', 'w czwartek', 'w piątek', 'w sobotę'];

/** Noon of the first day on which a courier brings what left today, or some days later. */
export function deliveryDay(now: Moment, daysLater = 0): Moment {
  let noon = midnight(now) + (1 + daysLater) * DAY + 12 * HOUR;
  while (!isDeliveryDay(noon)) noon += DAY;
  return noon;
}

/** How many days pass until so many working days are over. */
export function lengthOf(workingDays: number, now: Moment): number {
  let days = 0;
  for (let left = workingDays; left > 0;) {
    days += 1;
    const noon = midnight(now) + days * DAY + 12 * HOUR;
    if (isDeliveryDay(noon) && new Date(noon).getUTCDay() !== 6) left -= 1;
  }
  return days;
}

/** Couriers rest on Sundays and holidays. At noon the date in Warsaw is the one in UTC. */
export function isDeliveryDay(noon: Moment): boolean {
  const date = new Date(noon);
  const holidays = [1, 60].map((days) => easter(date.getUTCFullYear()) + days * DAY);
  return (
    date.getUTCDay() !== 0 &&
    !FIXED_HOLIDAYS.includes(date.toISOString().slice(5, 10)) &&
    !holidays.includes(Math.floor(noon / DAY) * DAY)
  );
}

const DATE = new Intl.DateTimeFormat('pl', { day: 'numeric', month: 'long', timeZone: 'UTC' });

/** "jutro", "pojutrze", "we wtorek", "24 marca". */
export function dayLabel(noon: Moment, now: Moment): string {
  const days = Math.round((noon - 12 * HOUR - midnight(now)) / DAY);
  return (
    ['dzisiaj', 'jutro', 'pojutrze'][days] ?? (days < 7 ? ON_WEEKDAY[new Date(noon).getUTCDay()]! : DATE.format(noon))
  );
}

/** Easter Sunday by the calendar's usual reckoning; Easter Monday and Corpus Christi follow from it. */
function easter(year: number): Moment {
  const century = Math.floor(year / 100);
  const moon = (19 * (year % 19) + century - Math.floor(century / 4) - Math.floor((8 * century + 13) / 25) + 15) % 30;
  const fullMoon =
    moon - Math.floor(moon / 28) * (1 - Math.floor(29 / (moon + 1)) * Math.floor((21 - (year % 19)) / 11));
  const weekday = (year + Math.floor(year / 4) + fullMoon + 2 - century + Math.floor(century / 4)) % 7;
  const offset = fullMoon - weekday;
  const month = 3 + Math.floor((offset + 40) / 44);
  return Date.UTC(year, month - 1, offset + 28 - 31 * Math.floor(month / 4));
}
