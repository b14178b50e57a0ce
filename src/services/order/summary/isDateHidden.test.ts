import { expect, test } from 'vitest';
import type { CartElement } from '@/services/cart/contract/records';
import { isDateHidden } from './isDateHidden';

const line = (type: string) => ({ cart_item: { _embedded: { offer: { availability: { type } } } } }) as CartElement;
const ON_REQUEST = [line('available'), line('available_on_request')];

test.each([
  ['goods in stock', {}, false],
  ['a lease without a day', { isLeasing: true, hasDate: false }, true],
  ['a lease that has its day', { isLeasing: true }, false],
  ['goods on request', { elements: ON_REQUEST }, true],
  ['a cart without a calendar', { isCalendarAvailable: false }, true],
  ['the express, whatever it brings', { transportCode: 'SZS_Xpress', elements: ON_REQUEST }, false],
])('the summary and the day of %s', (_, facts, isHidden) => {
  const usual = { transportCode: 'kurier', isLeasing: false, hasDate: true, isCalendarAvailable: true };
  expect(isDateHidden({ ...usual, elements: [line('available')], ...facts })).toBe(isHidden);
});
