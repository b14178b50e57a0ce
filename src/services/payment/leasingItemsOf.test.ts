/*
 * Checks which VAT rate leasingItemsOf takes from an offer.
 */
import { expect, it } from 'vitest';
import type { CartElement } from '@/services/cart/contract/records';
import { leasingItemsOf } from './leasingItemsOf';

it("gives the lessor each product's VAT rate as text, and an empty one where it has none", () => {
  const line = (...values: string[]) => {
    const offer = { system_attributes: [{ original_name: 'vat', values }] };
    return { sub_items: [{ name: 'Montaż' }], cart_item: { _embedded: { offer } } } as CartElement;
  };
  // Each line yields a service and a product, so two lines give four rates; '8' is passed over.
  expect(leasingItemsOf([line('23', '8'), line()]).map(({ vatRate }) => vatRate)).toEqual(['23', '23', '', '']);
});
