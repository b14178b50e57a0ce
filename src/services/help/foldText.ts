/** Letters with marks by language, with the plain ones that customers type in their place. */
const DiacriticFoldingTable: Record<string, Record<string, string> | undefined> = {
  pl: { ą: 'a', ć: 'c', ę: 'e', ł: 'l', ń: 'n', ó: 'o', ś: 's', ź: 'z', ż: 'z' },
  en: {},
};

/** For matching: in small letters, and the same whether it was typed with marks or without. */
export function foldText(text: string, language: string): string {
  const table = DiacriticFoldingTable[language];
  if (!table) throw new Error(`Locale ${language} is not supported.`);
  return text.toLocaleLowerCase().replace(/[^\x00-\x7F]/g, (letter) => table[letter] ?? letter);
}
