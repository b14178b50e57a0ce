import { endOfDay, isFuture } from 'date-fns';
import { dateOf, daysUntil, weekdayName } from '@/services/delivery/calendar/calendarDays';

const DAY = new Intl.DateTimeFormat('pl-PL', { day: 'numeric', month: 'long' });

/** "jutro, 17 marca"; nothing for a day that is over, or that nobody has named. */
export function arrivalInWords(day?: string | null): string {
  if (!day || !isFuture(endOfDay(new Date(day)))) return '';
  const date = dateOf(day);
  const name = ['dzisiaj', 'jutro'][daysUntil(date, new Date())] ?? weekdayName(day);
  return `${name}, ${DAY.format(date)}`;
}
