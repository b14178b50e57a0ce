const EXPRESSION = String.raw`\$\{[^{}]*\}`;
const PIECE = String.raw`(?:[\w-]|${EXPRESSION})+`;
/** A whole literal that reads like a dotted key, perhaps with expressions in it or cut off after a dot. */
const KEY_LITERAL = new RegExp(String.raw`(['"\`])(${PIECE}(?:\.${PIECE})*\.?)\1`, 'g');
const TRANSLATED = /(?:\$t|\$tc|\$tHtml|\btranslate|\btranslateChoice|\btranslateHtml)\(\s*$|<i18n\b[^>]*\spath=$/;
/** One of two words stands in the key. */
const CHOICE = /\$\{[^{}]*\? '([^']*)' : '([^']*)'\}/;
const OTHER_NAME = /(createServiceIdentifier<[^()]*>|@Serializable)\(\s*$|STORAGE_KEY = $/;

/**
 * Makes the function that lists a source's text keys for which there is no text. Keys also stand in
 * tables and conditions, so whatever begins like a known key is taken for one, or for the beginning
 * of some. Of a key that is put together at run time (`Form.messages.${rule}`) one text must fit.
 */
export function findMissingKeys(keys: readonly string[]): (source: string) => string[] {
  const known = new Set(keys);
  // Keys that the platform sends begin with a small letter, and so do its error codes.
  const areas = new Set(keys.map(areaOf).filter((area) => /^[A-Z]/.test(area)));

  function isMissing(text: string, before: string): boolean {
    const isTranslated = TRANSLATED.test(before);
    const isOfArea = text.includes('.') && areas.has(areaOf(text)) && !OTHER_NAME.test(before);
    if (!isTranslated && !isOfArea) return false;

    const pattern = text.replaceAll('.', String.raw`\.`).replace(new RegExp(EXPRESSION, 'g'), '.+');
    const end = text.endsWith('.') ? '' : isTranslated ? '$' : String.raw`(\.|$)`;
    const fitting = new RegExp(`^${pattern}${end}`);
    return !keys.some((key) => fitting.test(key));
  }

  return (source) =>
    Array.from(source.matchAll(KEY_LITERAL)).flatMap(({ 2: literal, index }) => {
      const before = source.slice(Math.max(0, index - 200), index);
      return readingsOf(literal).filter((text) => !known.has(text) && isMissing(text, before));
    });
}

function readingsOf(text: string): string[] {
  const [choice, ...words] = CHOICE.exec(text) ?? [];
  return choice ? words.flatMap((word) => readingsOf(text.replace(choice, word))) : [text];
}

const areaOf = (key: string) => key.split('.')[0];
