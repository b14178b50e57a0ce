import { format, isValid, parseISO } from 'date-fns';

/** Spelled out, since "mm" would show the minutes in place of the month. */
type DatePattern = 'dd.MM.yyyy' | 'dd.MM.yyyy HH:mm' | 'dd.MM.yyyy, HH:mm';

/** A moment as the platform writes it. Without one, or where it can't be read, the screen shows nothing in its place. */
export function formatDate(date: string | null | undefined, pattern: DatePattern = 'dd.MM.yyyy'): string {
  const read = parseISO(date ?? '');
  return isValid(read) ? format(read, pattern) : '';
}
