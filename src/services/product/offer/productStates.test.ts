/*
 * Checks on bare literals, without a shop, when an offer can be ordered and when its price is told
 * by the cart alone.
 */
import { expect, it } from 'vitest';
import { AvailabilityName, COMPANY_PRODUCTION_SUFFIX } from './offerValues';
import type { Offer } from '../records';
import { isOrderable, isPriceHidden } from './productStates';

it.each([
  [AvailabilityName.AVAILABLE, true],
  [AvailabilityName.UNAVAILABLE, false],
  [AvailabilityName.SHOP_ONLY, false],
])('an offer of the own make that is "%s" can be ordered: %s', (name, expected) => {
  // The suffix stands after every name, so these cases pass only if it is taken off before the
  // comparison.
  expect(isOrderable({ availability: { name: name + COMPANY_PRODUCTION_SUFFIX } } as Offer)).toBe(expected);
});

it.each([
  ['that its producer hides', { price_gross: 9900, switches: { showProductPrice: false } }, true],
  ['that the catalogue lacks', {}, true],
  ['of 0, which may be really free,', { price_gross: 0 }, false],
  ["that wasn't asked for", { price_gross: undefined }, false],
  ['of an older gift card', { availability: { type: 'gift_card' } }, false],
  ['of a newer gift card', { system_attributes: [{ original_name: 'pim_type', values: ['zunt'] }] }, false],
  ['of a sold out product', { availability: { name: AvailabilityName.UNAVAILABLE } }, false],
  ['of a sold outlet piece', { availability: { name: AvailabilityName.OUTLET_UNAVAILABLE } }, false],
])('a price %s is told by the cart alone: %o, %s', (_, members, expected) => {
  // The price is null unless a row says otherwise. The row is spread last, so even an explicit
  // `undefined` replaces the null, which tells a price not asked for from one the catalogue lacks.
  expect(isPriceHidden({ price_gross: null, ...members } as never)).toBe(expected);
});
