/** "abcd" gives "a**d". */
export function maskPhrase(phrase: string): string {
  return phrase.replace(
    /^(.)(.+)(.)$/gmu,
    (_, first: string, middle: string, last: string) => first + middle.replace(/./gu, '*') + last,
  );
}

/** The text in pieces, of which those that spell the phrase, in any case, are matches. */
export function splitByPhrase(text: string, phrase: string): { text: string; isMatch: boolean }[] {
  if (!phrase) return [{ text, isMatch: false }];
  const pattern = new RegExp(`(${phrase.replace(/[.*+?^$|(){}[\]\\]/g, '\\$&')})`, 'i');
  return text
    .split(pattern)
    .map((piece, index) => ({ text: piece, isMatch: index % 2 === 1 }))
    .filter((piece) => piece.text);
}

/** The platform takes no double quotes. */
export function getReplacedPhrase(phrase: string): string {
  return phrase.replaceAll('"', '');
}

/** The phrase of an address of the web shop's search; null for any other address. */
export function phraseOfAddress(address: string): string | null {
  return new URLSearchParams(address.split('?')[1]).get('query[querystring]');
}
