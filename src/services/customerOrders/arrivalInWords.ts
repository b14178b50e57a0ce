import { endOfDay, isFuture } from 'date-fns';
import { shipmentDay } from '@/services/delivery/calendar/dayLabels';

/** "17.03 - Wtorek", as the checkout has said it; nothing for a day that is over, or that nobody has named. */
export function arrivalInWords(day?: string | null): string {
  return day && isFuture(endOfDay(new Date(day))) ? shipmentDay(day, false).text : '';
}
