import type { TranslationService } from '@/framework/translation/TranslationService';
import { dateOf, daysUntil, SATURDAY, shifted, SUNDAY } from './calendarDays';

const NEAR_DAYS = [
  'Checkout.deliveryCalendar.postscript.today',
  'Checkout.deliveryCalendar.postscript.tomorrow',
  'Checkout.deliveryCalendar.postscript.dayAfterTomorrow',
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
export function shipmentDay(day: string, joinsWeekend: boolean, now = new Date()): { text: string; nearKey?: string } {
  const date = dateOf(day);
  const full = (one: Date) => `${twoDigits(one.getDate())}.${twoDigits(one.getMonth() + 1)}`;
  const name = (one: Date, weekday: 'long' | 'short') => capitalised(one.toLocaleDateString('pl-PL', { weekday }));

  if (joinsWeekend && [SATURDAY, SUNDAY].includes(date.getDay())) {
    const saturday = date.getDay() === SATURDAY ? date : shifted(date, -1);
    const sunday = shifted(saturday, 1);
    const first = saturday.getMonth() === sunday.getMonth() ? twoDigits(saturday.getDate()) : full(saturday);
    return { text: `${first}/${full(sunday)} - ${name(saturday, 'short')}/${name(sunday, 'short')}` };
  }
  return { text: `${full(date)} - ${name(date, 'long')}`, nearKey: NEAR_DAYS[daysUntil(date, now)] };
}

/** The same day with that word before it, as all screens write it. */
export function shipmentDayText(texts: Pick<TranslationService, 'translate'>, day: string, joinsWeekend: boolean) {
  const { text, nearKey } = shipmentDay(day, joinsWeekend);
  return nearKey ? `${texts.translate(nearKey)}, ${text}` : text;
}

function twoDigits(number: number): string {
  return String(number).padStart(2, '0');
}

function capitalised(text: string): string {
  return text.charAt(0).toUpperCase() + text.slice(1);
}
