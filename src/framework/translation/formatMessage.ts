/** Values for the message's `{name}` places. */
export type MessageParams = Record<string, unknown>;

const FORM_SEPARATOR = ' | ';
export const PLACE = /\{(\w+)\}/;
const PLACES = new RegExp(PLACE, 'g');

/** Which of a message's forms a count takes: 0 none, 1 one, 2 few, 3 many. */
const PLURAL_RULES: Record<string, (count: number) => number> = {
  pl(count) {
    if (count === 0 || count === 1) return count;
    const isFew = count % 10 >= 2 && count % 10 <= 4 && (count % 100 < 10 || count % 100 >= 20);
    return isFew ? 2 : 3;
  },
  cz(count) {
    if (count === 0 || count === 1) return count;
    return [2, 3, 4].includes(count) ? 2 : 3;
  },
};

/**
 * Fills the places of the message. Of several forms ("żaden | jeden | {count} pliki | {count} plików")
 * the parameter `count` chooses; a message with fewer forms uses its last one for the rest.
 */
export function formatMessage(message: string, params: MessageParams, language: string): string {
  const forms = message.split(FORM_SEPARATOR);
  const chosen = forms.length > 1 ? PLURAL_RULES[language](Number(params.count ?? 1)) : 0;
  return forms[Math.min(chosen, forms.length - 1)].replace(PLACES, (place, name: string) =>
    name in params ? String(params[name] ?? '') : place,
  );
}

const ENTITIES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' };

export function escapeHtml(text: string): string {
  return text.replace(/[&<>"']/g, (character) => ENTITIES[character]);
}
