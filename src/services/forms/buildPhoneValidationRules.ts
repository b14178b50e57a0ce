/*
 * Builds a rule string for `parseRules` from what is known of a country's numbers. Equal bounds
 * become one `length` rule, others a `min` and a `max`.
 */
import type { PhonePrefixData } from '@/services/common/lookups/PhoneRepository';

/** The rules for a phone number of the country. */
export function buildPhoneValidationRules(country?: Partial<PhonePrefixData>): string {
  if (!country?.locale || country.locale === 'pl') return 'phone';
  const { start_numbers: startNumbers = '', minimal_length: min, maximum_length: max } = country;
  const start = `starts_with_specific_digits:${startNumbers.replace(/[[\]]/g, '')}`;
  return min === max ? `numeric|${start}|length:${min}` : `numeric|min:${min}|max:${max}|${start}`;
}
