/** Rules for any field. */
export const generalRules = {
  required: (text: string) => text.trim() !== '',
  select_required: (text: string) => text !== '',
  checked: (text: string) => text === 'true',

  min: (text: string, limit: string) => text.length >= Number(limit),
  max: (text: string, limit: string) => text.length <= Number(limit),
  length: (text: string, length: string) => text.length === Number(length),
  max_digits: (text: string, limit: string) => digitsOf(text).length <= Number(limit),

  numeric: (text: string) => /^[0-9]+$/.test(text),
  starts_with_number: (text: string) => /^[0-9]/.test(text),
  starts_with_specific_digits: (text: string, ...digits: string[]) => digits.includes(text.charAt(0)),
  alpha: (text: string) => /^\p{L}*$/u.test(text),
  alpha_dash: (text: string) => /^[\p{L}\d_-]*$/u.test(text),
  alpha_num: (text: string) => /^[\p{L}\d]*$/u.test(text),
  alpha_spaces: (text: string) => /^[\p{L}\s]*$/u.test(text),

  // A copy, since a pattern that finds every match remembers where it stopped.
  regex: (text: string, pattern: RegExp | string) => new RegExp(pattern).test(text),
  required_sign: (text: string, pattern: string) => new RegExp(pattern).test(text),
  /** Countries name their postcodes and tax numbers this way: the patterns come with or without slashes. */
  multiple_regex: (text: string, ...patterns: string[]) =>
    new RegExp(`^(${patterns.join('|').replace(/[/^$]/g, '')})$`).test(text),

  /** The same as was typed in another field. */
  confirmed: (text: string, other: string) => text === other,

  minDate: (text: string, limit: string | Date) => new Date(text) > new Date(limit),
  maxDate: (text: string, limit: string | Date) => new Date(text) <= new Date(limit),

  // A form gives a field one of these to show its message.
  custom_error: () => false,
  same_passwords: () => false,
  same_email_as_order: () => false,
};

export const digitsOf = (text: string) => text.replace(/\D/g, '');
