export const MASK = '***';
const MAX_DEPTH = 6;
const MAX_LENGTH = 10_000;

// Looking behind a match, `(?<!…)`, would be shorter here, but older iPhones can't.

const SECRET =
  'passw|haslo|secret|token|authori[sz]ation|credential|cookie|jwt|cvv|cvc|(?:blik|pin|sms|verification)_?code|api_?key|salt|card_?(?:number|period|cipher)|account_?number';
const SECRET_NAME = new RegExp(`${SECRET}|pins?$`, 'i');
const SECRET_PAIR = new RegExp(
  String.raw`(^|[^\w-])([\w-]*(?:${SECRET})[\w-]*|[\w-]*pins?)((?:\\*["']|%22)?\s*(?:[=:]|%3[AD])\s*)("(?:[^"\\]|\\.)*"|[^\s&#,;}]+)`,
  'gi',
);
const SECRETS_IN_TEXT: [RegExp, string][] = [
  [/\bBearer\s+[\w.~+/=-]+/gi, `Bearer ${MASK}`],
  [/\b(Cookie:\s*).+/gi, `$1${MASK}`],
  [/\beyJ[\w-]+\.[\w-]+(\.[\w-]*)?/g, MASK],
  [/(\/\/)[^/@\s:]+:[^/@\s]+@/g, `$1${MASK}@`],
  [SECRET_PAIR, `$1$2$3${MASK}`],
  // Of a bank account, in groups or not
  [/(^|[^\w-])(?:PL ?)?\d\d(?:[ -]?\d{4}){6}(?![\w-])/gi, `$1${MASK}`],
  // In an address, also in one within another. A reset-password token may hold what ends any other.
  [/((?:\/|%2F)reset(?:\/|%2F))[^\s"'\])]+/gi, `$1${MASK}`],
  [/((?:\/|%2F)(?:tokens?|hash|biometric-code)(?:\/|%2F))[^/?#&\s"'\])]+/gi, `$1${MASK}`],
  [/((?:[?&]|%3F|%26)(?:code|h|hash)(?:=|%3D))(?:(?!%26)[^&#\s"'\])])+/gi, `$1${MASK}`],
  // A long random part, such as an order's hash, opens to everybody what stands behind it.
  [/\/(?=[^\s/?#]*\d)[\w~=]{20,}(?![\w.~=-])/g, `/${MASK}`],
];
/** What every secret above has something of. Most texts don't, and are spared the long search. */
const SUSPICIOUS = new RegExp(
  String.raw`${SECRET}|pin|bearer|eyJ|reset|hash|code|(?:[?&]|%3F|%26)h(?:=|%3D)|\/\/[^/@\s:]+:[^/@\s]+@|\/[\w~=]{20}|\d(?:[ -]?\d){13}`,
  'i',
);
const CARD_NUMBER = /(^|[^\w-])(\d(?:[ -]?\d){13,18})(?![\w-])/g;

/**
 * A copy of the value without passwords, tokens, PINs and card data. Texts are searched too, since
 * addresses and messages carry them. Only records, lists and errors are looked into: of other
 * objects the copy holds the name of their class.
 */
export function maskSecrets(value: unknown, depth = 0): unknown {
  if (typeof value === 'string') return maskText(value);
  if (typeof value !== 'object' || value === null || value instanceof Date) return value;
  if (value instanceof URL) return maskText(value.href);
  if (depth === MAX_DEPTH) return '…';
  if (value instanceof Error) return maskError(value, depth);
  if (Array.isArray(value)) return value.map((item) => maskSecrets(item, depth + 1));
  const prototype = Object.getPrototypeOf(value) as object | null;
  if (prototype && prototype !== Object.prototype) return `[${prototype.constructor.name}]`;
  return maskFields(value, depth);
}

/** The text, such as an address, without the secrets in it. */
export function maskText(text: string, maxLength = MAX_LENGTH): string {
  const shown = text.length > maxLength ? `${text.slice(0, maxLength)}…` : text;
  if (!SUSPICIOUS.test(shown)) return shown;
  return SECRETS_IN_TEXT.reduce((masked, [pattern, mask]) => masked.replace(pattern, mask), shown).replace(
    CARD_NUMBER,
    (match, before: string, digits: string) => (isCardNumber(digits) ? before + MASK : match),
  );
}

/** Whether a field of that name holds one. */
export const isSecret = (name: string, field: unknown) => SECRET_NAME.test(name) && Boolean(field) && field !== true;

function maskFields(record: object, depth: number): Record<string, unknown> {
  return Object.fromEntries(
    Object.entries(record).map(([name, field]) => [name, isSecret(name, field) ? MASK : maskSecrets(field, depth + 1)]),
  );
}

/** An error again, so that the console shows it as one. */
function maskError(error: Error, depth: number): Error {
  const cause = 'cause' in error ? { cause: maskSecrets(error.cause, depth + 1) } : undefined;
  const copy = new Error(maskText(error.message), cause);
  copy.stack = maskText(error.stack ?? '');
  return Object.assign(copy, { name: error.name }, maskFields(error, depth));
}

/** The check digit tells card numbers from other long numbers. */
function isCardNumber(text: string): boolean {
  const digits = [...text.replace(/\D/g, '')].reverse().map(Number);
  const sum = digits.reduce((total, digit, index) => {
    const value = index % 2 ? digit * 2 : digit;
    return total + (value > 9 ? value - 9 : value);
  }, 0);
  return sum % 10 === 0;
}
