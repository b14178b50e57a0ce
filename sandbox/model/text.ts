/** Small letters without diacritics: "Łódź" and "lodz" are the same word to a search and in an address. */
export function fold(text: string): string {
  return text.toLowerCase().replace(/[^\0-\x7f]/g, foldLetter);
}

function foldLetter(letter: string): string {
  return letter === 'ł' ? 'l' : letter.normalize('NFD').replace(/\p{M}/gu, '');
}

/** A text as part of an address: "Płyta 60 cm" is "plyta-60-cm". */
export function slug(text: string): string {
  return fold(text)
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '');
}

const attributeCodes = new Map<string, string>();

/** "Klasa energetyczna" goes by the code "klasa_energetyczna". */
export function attributeCode(name: string): string {
  let code = attributeCodes.get(name);
  if (!code) attributeCodes.set(name, (code = slug(name).replaceAll('-', '_')));
  return code;
}

/** The form of a noun for a count: `plural(5, 'opinia', 'opinie', 'opinii')` is "opinii". */
export function plural(count: number, one: string, few: string, many: string): string {
  if (count === 1) return one;
  const last = count % 10;
  const isTeen = count % 100 >= 12 && count % 100 <= 14;
  return last >= 2 && last <= 4 && !isTeen ? few : many;
}

/** A text as it has to stand in HTML or SVG. */
export function escapeHtml(text: string): string {
  return text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);
}
