import { expect, it } from 'vitest';
import { timeUntil } from './timeUntil';

const NOON_IN_WARSAW = Date.parse('2026-03-16T11:00:00Z');

it.each([
  ['13:02:03', 3_723_000],
  ['11:59:59', 0],
  ['24:30:00', 0],
  ['25:00:00', 0],
  ['wkrótce', 0],
  [null, 0],
])("counts down to %s by the shop's clock", (finalHour, left) => {
  expect(timeUntil(finalHour, NOON_IN_WARSAW)).toBe(left);
});
