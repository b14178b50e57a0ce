import { shopDate } from '@/services/common/shopTime';
import type { OpenHours, OpeningHoursRow, WeekHours } from '../contract/records';

const DAYS = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'];
const [SUNDAY, MONDAY, SATURDAY] = [0, 1, 6];
/** Minutes that a store needs to get an order ready. */
const ONE_HOUR = 60;

function entriesOf(week: WeekHours | null | undefined): OpenHours[] {
  return week && typeof week === 'object' ? Object.values(week) : [];
}

/** Days in a row with the same hours share a row. Sunday comes last, and only when the store opens then. */
export function openingRows(week: WeekHours | null | undefined, prefix: string, closed: string): OpeningHoursRow[] {
  const hours: (string | undefined)[] = [];
  for (const entry of entriesOf(week)) hours[entry.week_day] = `${entry.open_hour_from} - ${entry.open_hour_to}`;

  const rows: OpeningHoursRow[] = [];
  for (let first = MONDAY, last = first; first <= SATURDAY; first = ++last) {
    while (last < SATURDAY && hours[last + 1] === hours[first]) last += 1;
    const days = first === last ? DAYS[first] : `${DAYS[first]}_${DAYS[last]}`;
    rows.push({ day: prefix + days, hours: hours[first] ?? closed });
  }
  if (hours[SUNDAY]) rows.push({ day: prefix + DAYS[SUNDAY], hours: hours[SUNDAY] });
  return rows;
}

/** The store hasn't opened yet, or closes within the hour. A day without hours is the free-day check's to judge. */
export function isTooLateToday(week: WeekHours | null | undefined, now = new Date()): boolean {
  const time = shopDate(now);
  const today = entriesOf(week).find((day) => day.week_day === time.getDay() && day.open_hour_from && day.open_hour_to);
  if (!today) return false;
  const minute = time.getHours() * ONE_HOUR + time.getMinutes() + time.getSeconds() / 60;
  return minute <= minuteOf(today.open_hour_from) || minuteOf(today.open_hour_to) - minute < ONE_HOUR;
}

/** A pickup within the hour has to wait for another day, or for the opening. */
export function isClosedToday(week: WeekHours | null | undefined, now = new Date()): boolean {
  const days = entriesOf(week);
  const isOpenDay = days.some((day) => day.week_day === shopDate(now).getDay());
  return days.length > 0 && (!isOpenDay || isTooLateToday(week, now));
}

function minuteOf(time: string): number {
  const [hours, minutes] = time.split(':').map(Number);
  return hours * ONE_HOUR + minutes;
}
