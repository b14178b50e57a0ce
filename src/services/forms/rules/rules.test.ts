/*
 * Runs the rules through `validateField` rather than calling them directly, so parsing of rule
 * strings, parameters and the treatment of empty values are covered too. One container serves all
 * the tests, which works because none of them adds or replaces a rule. The helpers for phone
 * numbers are checked as plain functions at the end.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import texts from '@/texts/Form.json';
import { buildPhoneMask } from '../buildPhoneMask';
import { buildPhoneValidationRules } from '../buildPhoneValidationRules';
import { Forms } from '../identifiers';
import { formsLoader } from '../loader';
import { coreRules } from './index';

const container = new Container();
// Returning the key means that no text is found for a field, so the general key becomes the
// message. The tests look only at `valid`.
container.bindMock(Korvo.TranslationService, { translate: (key) => key });
formsLoader(container);
const validation = container.get(Forms.ValidationService);
const passes = (value: unknown, rules: string | Record<string, unknown>) =>
  validation.validateField({ field: 'any', value, rules }).valid;

// `bankCountry` reads the language of the page, and one test changes it, so it is set anew before
// each.
beforeEach(() => {
  document.documentElement.lang = 'pl';
});

// The meta tag keeps the language of the shop while the `lang` of the page is another. Were the
// latter used for the account number, it would be checked as "UK61…" and fail.
it('knows Polish numbers in a page that the browser translates', () => {
  const meta = Object.assign(document.createElement('meta'), { name: 'lang', content: 'pl' });
  document.head.append(meta);
  document.documentElement.lang = 'uk';
  const numbers = {
    phone: '501 234 567',
    mobile_phone: '501 234 567',
    account_number: '61 1090 1014 0000 0712 1981 2874',
  };
  // The second argument of `expect` names the rule in a failure.
  for (const [rule, number] of Object.entries(numbers)) expect(passes(number, rule), rule).toBe(true);
  // The tag would outlive the test, and `beforeEach` resets only the `lang` attribute.
  meta.remove();
});

// Each row has a whole rule string with its parameters, then texts that must pass and texts that
// must fail. The texts aren't empty, since an empty one would be skipped by most rules and prove
// nothing. For `min:2|max:3`, "abcd" passes the first rule and fails the second. For `nip`,
// "1111111111" has the right check digit and fails for its repeated digits, while "12345a3218"
// makes the sum NaN, which equals nothing.
it.each<[rule: string, passing: string[], failing: string[]]>([
  ['phone', ['501 234 567', '+48 501-234-567', '(+48)501234567', 'abc501234567xyz'], ['12345', '101234567']],
  ['mobile_phone', ['501 234 567', '792345678'], ['22 300 10 00', '+48501234567']],
  ['nip', ['123-456-32-18', '12345632189'], ['1111111111', '0000000000', '123456321', '12345a3218']],
  ['postal', ['00-950', '00 -950'], ['00950', '00-95']],
  ['postalWithCity', ['00-950 Warszawa'], ['00950 Warszawa']],
  ['postal_non_pl', ['SW1A 1AA', 'D-10115'], ['10115, Berlin']],
  [
    'email',
    ['jan+sklep@moja-poczta.pl', "o'neil@poczta.pl"],
    ['.jan@poczta.pl', 'jan.@poczta.pl', 'j..an@poczta.pl', 'jan@poczta', 'jan@po@czta.pl', 'jan', 'jan@poczta.pl '],
  ],
  ['email_multi_sign', ['jan@poczta.pl'], ['jan@@poczta.pl', 'jan@po@czta.pl']],
  ['email_domain', ['jan@poczta.pl', 'jan@a.b.pl'], ['jan@poczta', 'jan@-poczta.pl']],
  ['email_without_dot_at_start', ['jan@poczta.pl'], ['.jan@poczta.pl']],
  ['required_sign:@', ['a@'], ['a']],
  ['same_email:Jan@poczta.pl', ['jan@POCZTA.pl'], ['ja@poczta.pl']],
  ['password', ['Haslo123', 'Ab1 żółć!'], ['haslo123', 'HASLO123', 'Haslohaslo', 'Haslo12']],
  ['name', ['Łucja Anna'], ['Jan3', 'Jan!']],
  ['illegal_chars', ['Żółć-Nowak & Syn/Ojciec'], ['Nowak.', 'Noe1']],
  ['illegal_street_chars', ['ul. 3 Maja – "Górna" \\', "o'Connora, 2"], ['ul. Długa #2']],
  ['illegal_house_number_chars', ['12a/3 m. 4\\b'], ['12,3']],
  ['illegal_double_chars', ['a-b/c'], ['a--b', 'a//b', 'a&&b']],
  ['city', ['Bielsko-Biała'], ['Łódź 2', 'Zürich']],
  ['city_non_pl', ['Zürich', 'Šumperk', 'Łódź'], ['Reykjavík Ð', 'Wien 1']],
  ['max_digits:2', ['a1b2'], ['a1b2c3']],
  ['card_available_types', ['4111', '5500', '2221 00', '2720 99'], ['3700', '2220 99', '2721 00']],
  ['card_format', ['4111 1111 1111 1111'], ['4111 1111 1111 111']],
  ['card_period_format', ['12/25', '01 / 30'], ['13/25', '00/25']],
  ['blik_code', ['123 456'], ['123456']],
  ['blik_code_no_space', ['123456'], ['123 456']],
  ['account_number', ['61 1090 1014 0000 0712 1981 2874'], ['61 1090 1014 0000 0712 1981 2875', '61']],
  ['account_number_min_length:26', ['61 1090 1014 0000 0712 1981 2874'], ['61 1090 1014 0000 0712 1981 287_']],
  ['price', ['od 10,00 zł'], ['10 zł']],
  ['min_amount:50', ['50 zł'], ['49 zł', 'zł']],
  ['max_amount:50', ['50 zł'], ['51 zł']],
  ['verification_code', ['123 456'], ['12345']],
  ['order_numbers', ['1,2,3,4,5'], ['1,2,3,4,5,6']],
  ['order_numbers_full', ['12345678901', '1-01'], ['1-1', 'a']],
  ['order_numbers_illegal_chars', ['123'], ['1-2']],
  ['delivery_and_order_number', ['S123/DDA1/22/2024/123', 'S1234/DDB/1234567', '12345678901'], ['S12/DDA/1234567']],
  ['teacher_voucher_code', ['ABCD1234EFGH5678 i', 'abcd1234efgh5678'], ['ABCD1234EFGH567']],
  ['teacher_voucher_sms_code', ['123456789'], ['1234567']],
  ['minDate:2026-03-16', ['2026-03-17'], ['2026-03-16']],
  ['maxDate:2026-03-16', ['2026-03-16'], ['2026-03-17']],
  ['starts_with_specific_digits:5,6', ['61'], ['71']],
  ['numeric', ['012'], ['1.2', '-1']],
  ['min:2|max:3', ['ab', 'abc'], ['a', 'abcd']],
  ['length:3', ['abc'], ['ab']],
  ['custom_error', [], ['anything']],
])('%s', (rule, passing, failing) => {
  // Comparing the wrongly refused texts with an empty list makes a failure show which ones they
  // are.
  expect(passing.filter((text) => !passes(text, rule))).toEqual([]);
  expect(failing.filter((text) => passes(text, rule))).toEqual([]);
});

describe('a field', () => {
  // These cases are about turning values into text and about maps of rules. An option with an
  // empty value counts as empty, and `undefined` or false reaches `checked` as an empty text,
  // which that rule refuses. `required: false` drops the rule, so "" passes without a look at
  // `nip`, but "123" is still checked by it. The patterns of `multiple_regex` lose their slashes
  // and anchors and are joined to one that must match the whole text, so "12-3456" fails.
  it.each<[value: unknown, rules: string | Record<string, unknown>, valid: boolean]>([
    ['', 'max:10|illegal_house_number_chars', true],
    ['', 'required|max:10', false],
    ['  ', 'required', false],
    [undefined, 'checked', false],
    [false, 'checked', false],
    [true, 'checked', true],
    [{ label: 'Inna', value: '' }, 'required', false],
    [{ label: 'Polska', value: 'PL' }, 'required|select_required', true],
    ['', { required: false, nip: true }, true],
    ['123', { required: false, nip: true }, false],
    ['12-345', { required: true, multiple_regex: ['/^\\d{2}-\\d{3}$/', '/^\\d{5}$/'] }, true],
    ['12-3456', { multiple_regex: ['/^\\d{2}-\\d{3}$/', '/^\\d{5}$/'] }, false],
  ])('with %o and the rules %o is valid: %s', (value, rules, valid) => {
    expect(passes(value, rules)).toBe(valid);
  });

  it('checks the same value twice alike, also by a pattern that remembers', () => {
    // A global pattern keeps its `lastIndex`: after matching "a" it would start the second test at
    // 1 and fail, if the rule used it without a copy.
    const rules = { regex: /a/g };
    expect([passes('a', rules), passes('a', rules)]).toEqual([true, true]);
  });
});

// Without a locale, and for Poland whatever else is given, the result is `phone`. Different bounds
// give `min` and `max`, equal ones give `length`.
it.each([
  [{}, 'phone'],
  [{ locale: 'pl', start_numbers: '[5]', minimal_length: 9, maximum_length: 9 }, 'phone'],
  [
    { locale: 'de', start_numbers: '[1,5]', minimal_length: 10, maximum_length: 11 },
    'numeric|min:10|max:11|starts_with_specific_digits:1,5',
  ],
  [
    { locale: 'sk', start_numbers: '[5,6,7]', minimal_length: 9, maximum_length: 9 },
    'numeric|starts_with_specific_digits:5,6,7|length:9',
  ],
])('the rules for phone numbers of %o', (country, rules) => {
  expect(buildPhoneValidationRules(country)).toBe(rules);
});

// A rule added to `coreRules` needs a text in the JSON file as well, and a failure lists the names
// that have none.
it('every rule has a message', () => {
  expect(Object.keys(coreRules).filter((rule) => !(`Form.validation.messages.${rule}` in texts))).toEqual([]);
});

it("makes a mask of a country's way to write phone numbers", () => {
  // Zeros become nines and hyphens become blanks, so the groups keep their lengths.
  expect(buildPhoneMask('00-000-0000')).toBe('99 999 9999');
});
