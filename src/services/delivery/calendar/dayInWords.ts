import { dateOf, daysUntil, SATURDAY, shifted, SUNDAY, weekdayName } from './calendarDays';

/** A day within a sentence: "jutro, 17 marca", "środa, 18 marca", "weekend, 21–22 marca". */
export function dayInWords(day: string, joinsWeekend: boolean, now = new Date()): string {
  const date = dateOf(day);
  const format = new Intl.DateTimeFormat('pl-PL', { day: 'numeric', month: 'long' });
  if (joinsWeekend && [SATURDAY, SUNDAY].includes(date.getDay())) {
    const saturday = date.getDay() === SATURDAY ? date : shifted(date, -1);
    return `weekend, ${format.formatRange(saturday, shifted(saturday, 1))}`;
  }
  const name = ['dzisiaj', 'jutro'][daysUntil(date, now)] ?? weekdayName(day);
  return `${name}, ${format.format(date)}`;
}
