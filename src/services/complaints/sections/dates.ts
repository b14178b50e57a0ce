import { format, parseISO } from 'date-fns';
import { pl } from 'date-fns/locale/pl';

/** A day that was agreed on: "20.03.2026 (piątek)". */
export function formatChosenDay(day: string): string {
  return format(parseISO(day), 'dd.MM.yyyy (eeee)', { locale: pl });
}

/** "20 marca 2026" */
export function formatLongDay(day: string): string {
  return format(parseISO(day), 'dd MMMM yyyy', { locale: pl });
}
