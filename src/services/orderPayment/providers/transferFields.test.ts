/*
 * Checks that a copied recipient becomes one line with commas, a missing title stays empty, and an
 * amount loses its no-break space and currency.
 */
import { expect, it } from 'vitest';
import { copiedValueOf, transferFieldsOf } from './transferFields';

it('copies each value as the field of a bank takes it', () => {
  const recipient = { name: 'Quendrix', street: 'Prosta', building_number: '1', postcode: '00-001', city: 'Warszawa' };
  const fields = transferFieldsOf({ account_number: '12 3400', recipient } as never, '1\u00A0339,00 zł');
  expect(fields.map(copiedValueOf)).toEqual(['12 3400', 'Quendrix, Prosta 1, 00-001 Warszawa', '', '1339,00']);
});
