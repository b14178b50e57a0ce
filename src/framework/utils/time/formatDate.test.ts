import { expect, it } from 'vitest';
import { formatDate } from './formatDate';

it.each([
  ['2026-03-16T10:05:00+01:00', '16.03.2026'],
  ['2026-03-16 10:05:00', '16.03.2026'],
  ['2026-03-16', '16.03.2026'],
  // One entry without its date must not take the whole list away.
  [null, ''],
  [undefined, ''],
  ['wczoraj', ''],
])('shows %s as "%s"', (date, shown) => {
  expect(formatDate(date)).toBe(shown);
});
