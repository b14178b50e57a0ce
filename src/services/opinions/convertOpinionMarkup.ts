/**
 * What an author has written, as HTML: [b], [u] and [i] become their tags, and everything else stays text. The opinion
 * app sends texts for HTML pages: a sign that it has escaped isn't escaped once more.
 */
export function convertOpinionMarkup(text: string | null | undefined): string {
  return (text ?? '')
    .replace(/&(?!(?:[a-z]\w*|#\d+|#x[\da-f]+);)|[<>"']/gi, (sign) => `&#${sign.charCodeAt(0)};`)
    .replace(/\[(\/?[bui])\]/g, '<$1>');
}
