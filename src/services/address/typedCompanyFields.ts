const PLACE = ['street', 'house_number', 'apartment_number', 'postcode', 'city'] as const;

export type CompanyField = 'company' | (typeof PLACE)[number];

/**
 * Of the fields that the company register fills, those that the customer has typed, which stay as they are. Whoever has
 * typed a part of the place keeps all of it: half of theirs and half of the company's would be nobody's address.
 */
export function typedCompanyFields(hasTyped: (field: CompanyField) => boolean): CompanyField[] {
  return [...(hasTyped('company') ? ['company' as const] : []), ...(PLACE.some(hasTyped) ? PLACE : [])];
}
