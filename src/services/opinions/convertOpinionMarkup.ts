/**
 * What an author has typed, as HTML that is nothing but text. The opinion app sends texts for HTML pages: a sign that
 * it has escaped isn't escaped once more.
 */
export function escapeOpinion(text: string | null | undefined): string {
  const unescaped = /&(?!(?:[a-z]\w*|#\d+|#x[\da-f]+);)|[<>"']/gi;
  return (text ?? '').replace(unescaped, (sign) => `&#${sign.charCodeAt(0)};`);
}

/** The same for the text of an opinion, in which [b], [u] and [i] become their tags. */
export function convertOpinionMarkup(text: string | null | undefined): string {
  return escapeOpinion(text).replace(/\[(\/?[bui])\]/g, '<$1>');
}
