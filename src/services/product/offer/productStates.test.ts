import { expect, it } from 'vitest';
import { AvailabilityName, COMPANY_PRODUCTION_SUFFIX } from './offerValues';
import type { Offer } from '../records';
import { isOrderable } from './productStates';

it.each([
  [AvailabilityName.AVAILABLE, true],
  [AvailabilityName.UNAVAILABLE, false],
  [AvailabilityName.SHOP_ONLY, false],
])('an offer of the own make that is "%s" can be ordered: %s', (name, expected) => {
  expect(isOrderable({ availability: { name: name + COMPANY_PRODUCTION_SUFFIX } } as Offer)).toBe(expected);
});
