import { format, isValid, parseISO } from 'date-fns';

/** A moment as the platform writes it. Without one, or where it can't be read, the screen shows nothing in its place. */
export function formatDate(date: string | null | undefined, pattern = 'dd.MM.yyyy'): string {
  const read = parseISO(date ?? '');
  return isValid(read) ? format(read, pattern) : '';
}
