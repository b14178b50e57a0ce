import type { Country } from '@/services/common/lookups/CountriesRepository';
import type { Rules } from '@/services/forms/rules/parseRules';

// What an address may hold. Forms that ask for something else say only that.

const CITY = 'required|select_required';
const FIRST_NAME = 'required|min:2|max:20|illegal_chars';
const LAST_NAME = 'required|min:2|max:65|illegal_chars';

export const NAME_RULES = { first_name: FIRST_NAME, last_name: LAST_NAME };

export const STREET_RULES = {
  street: 'required|min:2|max:65|illegal_street_chars|max_digits:6',
  house_number: 'required|max:10|illegal_house_number_chars',
  apartment_number: 'max:10|illegal_house_number_chars',
  postcode: 'required|postal',
  city: CITY,
};

export const EMAIL_RULES = 'required|email|max:256';
export const PHONE_RULES = 'required|phone';
export const NIP_RULES = 'required|nip';

/** For addresses outside Poland, in forms that don't know the country's own patterns. */
export const FOREIGN_RULES = {
  postcode_non_pl: 'required|max:8|postal_non_pl',
  city_non_pl: 'required|max:60|city_non_pl',
  phone_non_pl: 'required|max:13',
  nip_non_pl: 'required|min:3|max:14',
};

/** As the country writes its postcodes; without its patterns, any. */
export function postcodeRulesOf(country: Country | null): Rules {
  return matching(country?.postcode_validation, true);
}

/** For a company's tax number, likewise. */
export function nipRulesOf(country: Country | null, isDefaultCountry: boolean, required = true): Rules {
  return isDefaultCountry ? { required, nip: true } : matching(country?.tax_validation, required);
}

function matching(patterns: readonly string[] | null | undefined, required: boolean): Rules {
  return patterns?.length ? { required, multiple_regex: [...patterns] } : { required };
}

export function optional(rules: string): string {
  return rules.replace('required|', '');
}

export function withoutDoubleChars(rules: string): string {
  return `${rules}|illegal_double_chars`;
}
