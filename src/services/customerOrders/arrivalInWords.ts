import { endOfDay, isFuture } from 'date-fns';
import { dayInWords } from '@/services/delivery/calendar/dayInWords';

/** "jutro, 17 marca"; nothing for a day that is over, or that nobody has named. */
export function arrivalInWords(day?: string | null): string {
  return day && isFuture(endOfDay(new Date(day))) ? dayInWords(day, false) : '';
}
