import { format, isValid } from 'date-fns';

/** Empty for a date that is missing or can't be read. */
export function membershipDate(text?: string): string {
  const date = new Date(text ?? NaN);
  return isValid(date) ? format(date, 'dd.MM.yyyy') : '';
}
