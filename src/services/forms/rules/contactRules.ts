/*
 * Checks phone numbers by language, and e-mail addresses both as a whole and by single flaws, so
 * that a form can give each flaw its own message. `ValidationRulesService` puts the rule of the
 * phone mask in place of `phone`, while `mobile_phone` still goes through `isPhoneNumber`.
 */
import { POLISH_NUMBER } from '@/framework/masks/phoneRule';
import { detectLanguage } from '@/framework/translation/detectLanguage';

/** National numbers by language, after blanks, hyphens, underscores and brackets are gone. */
const PHONE_NUMBERS: Record<string, RegExp> = {
  pl: POLISH_NUMBER,
  en: /([0-9]{3})([ .-]?)([0-9]{3})\2([0-9]{4})/,
  ro: /^[0-9]{10}$/,
  sl: /^((\+?386)|0)([1-7][0-9]{7}|([347]0|[3457]1|6[4589]){6})$/,
  hr: /^(\+385)?[1-9]{1}[0-9]{7,8}$/,
  sk: /^(09).{8}$/,
  cs: /^[0-9]{9}$/,
  hu: /^[0-9]{9}$/,
  lt: /^6\d{7}$/,
  bg: /^[0-9]{9}$/,
  cz: /^([67])[0-9]{8}$/,
  de: /^\+?\d{9,}$/,
  ua: /^[3-7,9]{1}[0-9]{8}$/,
};
const POLISH_MOBILE_NUMBER = /^(45|5[0137]|6[069]|7[2389]|88)/;

const LOCAL_PART = /^[a-zA-Z0-9][a-zA-Z0-9.!#$%&'*+\\/=?^_`{|}~-]*$/;
/**
 * At least one dot is needed, and each part has up to 63 characters with no hyphen at either end.
 */
const DOMAIN = /^[a-zA-Z0-9](?:[a-zA-Z0-9-]{0,61}[a-zA-Z0-9])?(?:\.[a-zA-Z0-9](?:[a-zA-Z0-9-]{0,61}[a-zA-Z0-9])?)+$/;

/** Phone numbers, e-mail addresses and passwords. */
export const contactRules = {
  phone: isPhoneNumber,
  // The prefix is tested on the text as typed, so "501 234 567" passes by its "50", but
  // "+48501234567" fails. The page's language decides whether it is tested, not `locale`.
  mobile_phone: (text: string, locale?: string) =>
    isPhoneNumber(text, locale) && (detectLanguage() !== 'pl' || POLISH_MOBILE_NUMBER.test(text)),

  email(text: string): boolean {
    const [local, domain, ...others] = text.split('@');
    const isLocalPart = LOCAL_PART.test(local) && !local.endsWith('.') && !local.includes('..');
    return isLocalPart && others.length === 0 && DOMAIN.test(domain ?? '');
  },
  email_multi_sign: (text: string) => !/@.+@|@+@/.test(text),
  email_domain: (text: string) => /@(?![\W_])([\w-]+\.){1,2}[\w-]{2,}$/.test(text),
  email_without_domain: (text: string) => text.includes('@'),
  email_without_dot_at_start: (text: string) => !text.startsWith('.'),
  // Two empty addresses don't count as the same.
  same_email: (text: string, other = '') => text !== '' && text.toLowerCase() === other.toLowerCase(),

  password: (text: string) => [/[a-z]/, /[A-Z]/, /\d/, /^.{8,}$/].every((pattern) => pattern.test(text)),
};

function isPhoneNumber(text: string, locale = detectLanguage()): boolean {
  // An own key is asked for, so that an inherited name such as "toString" isn't taken for a
  // language.
  if (!Object.hasOwn(PHONE_NUMBERS, locale)) {
    throw new Error(`Unknown locale regexp for phone validator ${locale}`);
  }
  return PHONE_NUMBERS[locale].test(text.replace(/[\s\-_()]/g, ''));
}
