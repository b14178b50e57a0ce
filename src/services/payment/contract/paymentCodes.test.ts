/*
 * Pins how payment codes, BLIK errors, flags and bank pictures are looked up, by feeding plain
 * values to pure functions.
 */
import { expect, test } from 'vitest';
import { suggestedBankIconOf } from '../banks';
import { blikErrorKindOf } from './blikCodes';
import { isExcludedOnMobileApp } from './frontParameters';
import { cardBrandFromNumber, isInstalmentBank } from './paymentCodes';

test('a card tells its brand by its first digit', () => {
  // An empty number has no first digit, so the lookup misses and gives an empty brand, as it does
  // for 6.
  expect(['4111', '5100', '2221', '6011', ''].map(cardBrandFromNumber)).toEqual([
    'visa',
    'mastercard',
    'mastercard',
    '',
    '',
  ]);
});

test('both operators name the same BLIK errors by other codes', () => {
  const kinds = ['63', '28', '104', '70', '60', '999', null].map(blikErrorKindOf);
  expect(kinds).toEqual([
    'blik_error',
    'blik_error',
    'timeout',
    'timeout',
    'error_limit',
    'payment_failed',
    'payment_failed',
  ]);
});

test('a lessor is no instalment bank, and codes count exactly as written', () => {
  // "Millennium" differs from the listed code only by its capital and is dropped.
  const codes = ['PEKAO_INSTALMENT', 'pekao_instalment', 'mps', 'pko_leasing_v2', 'lease_link_v2', 'Millennium'];
  expect(codes.filter(isInstalmentBank)).toEqual(codes.slice(0, 3));
});

test('only a 1 keeps a payment out of the application', () => {
  // "true" becomes NaN and undefined becomes 0, so neither equals 1.
  const values = ['1', 1, '0', 'true', undefined];
  expect(
    values.filter((value) => isExcludedOnMobileApp({ front_parameters: { excluded_on_mobile_app: value } })),
  ).toEqual(['1', 1]);
});

test("bank 1 doesn't get the picture of bank 12", () => {
  // The entry for 12 stands first, so matching by the bare prefix "1" would return "b.svg".
  expect(suggestedBankIconOf({ front_parameters: { '12_image_alt': 'b.svg', '1_image_alt': 'a.svg' } }, 1)).toBe(
    'a.svg',
  );
});
