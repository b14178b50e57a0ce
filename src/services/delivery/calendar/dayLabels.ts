import type { TranslationService } from '@/framework/translation/TranslationService';
import { SATURDAY, SUNDAY } from '@/services/common/joinedDays';
import { shopDate } from '@/services/common/shopTime';
import { dateOf, daysUntil, shifted } from './calendarDays';

const NEAR_DAYS = [
  'Checkout.deliveryCalendar.postscript.today',
  'Checkout.deliveryCalendar.postscript.tomorrow',
  'Checkout.deliveryCalendar.postscript.dayAfterTomorrow',
];

const NEAR_WORDS = ['Common.Day.today', 'Common.Day.tomorrow', 'Common.Day.dayAfterTomorrow'];
/** Sunday first. */
const WEEKDAYS = [
  'Common.Day.onSunday',
  'Common.Day.onMonday',
  'Common.Day.onTuesday',
  'Common.Day.onWednesday',
  'Common.Day.onThursday',
  'Common.Day.onFriday',
  'Common.Day.onSaturday',
];

/** A calendar tile's date: "6.06", and for a weekend "6/7.06". */
export function tileDate(day: string, isJoined: boolean): string {
  const date = dateOf(day);
  const short = (one: Date) => `${one.getDate()}.${twoDigits(one.getMonth() + 1)}`;
  if (!isJoined) return short(date);
  if (date.getDay() !== SATURDAY) return `${shifted(date, -1).getDate()}/${short(date)}`;
  const sunday = shifted(date, 1);
  return `${sunday.getMonth() === date.getMonth() ? date.getDate() : short(date)}/${short(sunday)}`;
}

/**
 * A chosen day: "17.03 - Wtorek", with the key of "jutro" and the like while it is near.
 * A locker is filled on either day of a weekend, so that reads "21/22.03 - Sob./Niedz.".
 */
export function shipmentDay(day: string, joinsWeekend: boolean, now = shopDate()): { text: string; nearKey?: string } {
  const date = dateOf(day);
  const full = (one: Date) => `${twoDigits(one.getDate())}.${twoDigits(one.getMonth() + 1)}`;
  const name = (one: Date, weekday: 'long' | 'short') => capitalised(one.toLocaleDateString('pl-PL', { weekday }));

  if (joinsWeekend && isAtWeekend(date)) {
    const [saturday, sunday] = weekendOf(date);
    const first = saturday.getMonth() === sunday.getMonth() ? twoDigits(saturday.getDate()) : full(saturday);
    return { text: `${first}/${full(sunday)} - ${name(saturday, 'short')}/${name(sunday, 'short')}` };
  }
  return { text: `${full(date)} - ${name(date, 'long')}`, nearKey: NEAR_DAYS[daysUntil(date, now)] };
}

/** The same day with that word before it, for what was chosen in the calendar. */
export function shipmentDayText(
  texts: Pick<TranslationService, 'translate'>,
  day: string,
  joinsWeekend: boolean,
  now: Date,
): string {
  const { text, nearKey } = shipmentDay(day, joinsWeekend, now);
  return nearKey ? `${texts.translate(nearKey)}, ${text}` : text;
}

/**
 * When something arrives, as one says it: "jutro, 28 grudnia", "we wtorek, 5 stycznia", and for a locker, which is
 * filled on either day, "w weekend 2–3 stycznia".
 */
export function arrivalText(
  texts: Pick<TranslationService, 'translate'>,
  day: string,
  joinsWeekend = false,
  now = shopDate(),
): string {
  const date = dateOf(day);
  const inWords = (one: Date) => one.toLocaleDateString('pl-PL', { day: 'numeric', month: 'long' });
  if (joinsWeekend && isAtWeekend(date)) {
    const [saturday, sunday] = weekendOf(date);
    const days =
      saturday.getMonth() === sunday.getMonth()
        ? `${saturday.getDate()}–${inWords(sunday)}`
        : `${inWords(saturday)} – ${inWords(sunday)}`;
    return texts.translate('Common.Day.atWeekend', { days });
  }
  return `${texts.translate(NEAR_WORDS[daysUntil(date, now)] ?? WEEKDAYS[date.getDay()])}, ${inWords(date)}`;
}

function isAtWeekend(date: Date): boolean {
  return [SATURDAY, SUNDAY].includes(date.getDay());
}

function weekendOf(date: Date): [Date, Date] {
  const saturday = date.getDay() === SATURDAY ? date : shifted(date, -1);
  return [saturday, shifted(saturday, 1)];
}

function twoDigits(number: number): string {
  return String(number).padStart(2, '0');
}

function capitalised(text: string): string {
  return text.charAt(0).toUpperCase() + text.slice(1);
}
