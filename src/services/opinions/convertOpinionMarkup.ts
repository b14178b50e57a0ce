/** The text of an opinion as HTML: [b], [u] and [i] become their tags, and everything else stays text. */
export function convertOpinionMarkup(text: string): string {
  return text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`).replace(/\[(\/?[bui])\]/g, '<$1>');
}
