const wordsOf = (text = '') => text.split(/\s+/).filter(Boolean);

export function hasClass(text: string | undefined, word: string): boolean {
  return wordsOf(text).includes(word);
}

/** The class text with the word once, or without it. */
export function withClass(text: string | undefined, word: string, isWanted: boolean): string {
  const others = wordsOf(text).filter((other) => other !== word);
  return (isWanted ? [...others, word] : others).join(' ');
}
