/** What is written after a number and belongs to it. */
export const UNITS = [
  'zł|gr|Eur|Kč|%|°C?|[tkMG]ys|tys|mln|r(?=\\.)|szt|kpl|pkt|os|rat[ay]?|dni|dnia|dzień|lata?|rok|mies\\p{L}*|tyg\\p{L}*|godz\\p{L}*|min(?:ut[ay]?)?|sek\\p{L}*|cal[ai]',
  '[kMGT]?B|[KMGT]b|[kMGT]?bit|[MG]b/s|[MGT]?pix|[mk]?W|Wp|kWh|mAh|[mk]?V|m?A|[kMG]?Hz|dB|lm|lx|nit|MP|Mpx|fps|dpi|obr|Nm|Pa|bar',
  '[kmcd]?m[²³23]?|[kmµ]?g|[mcdh]?l|[mn]?s|h|["”″]',
  'stycznia|lutego|marca|kwietnia|maja|czerwca|lipca|sierpnia|września|października|listopada|grudnia',
].join('|');

const UNIT = new RegExp(`^(?:${UNITS})(?![\\p{L}\\d])`, 'u');
/** Words too short to end a line, and those that only introduce the next one. */
const LEANING = /^[("„]?(?:[aiouwz]|nr|ul\.|al\.|godz\.)$/i;

/** They would turn around what stands after them on the line, such as a price after a name. */
const TURNING = /[\u061C\u200E\u200F\u202A-\u202E\u2066-\u2069]/g;

const isBound = (word: string, next: string): boolean =>
  LEANING.test(word) || (/\d$/.test(word) && UNIT.test(next)) || (word === '+' && /^\d/.test(next));

/**
 * Writes a text as a typesetter would. Numbers keep their units and one-letter words the next word, where a line
 * would else end between them, and so do the groups of a number and the hours of a day. A dash is a dash, a minus a
 * minus, and phone numbers stand in groups of three digits.
 *
 * Whatever a template shows in `{{ }}` passes through here by itself (`templateRuntime.ts`).
 */
export function typeset(text: string): string {
  if (!/[\s+\u061C\u200E-\u2069-]/.test(text)) return text;
  return (
    text
      .replace(TURNING, '')
      .replace(/(\d) [-–] (?=\d)|(\d:\d\d)[-–](?=\d?\d:\d\d)/g, '$1$2\u00A0–\u00A0')
      .replace(/(\d) (?=\d{2,3}(?!\d))/g, '$1\u00A0')
      .replace(/([\p{L}\d][\p{L}\d.)%]) - (?=[\p{L}\d])/gu, '$1\u00A0– ')
      .replace(/(^|[\s(])-(?=\d)/g, '$1−')
      .replace(/(\+\d\d) ?(\d{3})[ -]?(\d{3})[ -]?(\d{3})(?!\d)/g, '$1\u00A0$2\u00A0$3\u00A0$4')
      // Also a word without a blank behind it: a long one would else be tried anew from each of its letters.
      .replace(/([^\s]+) ?(?=([^\s]*))/g, (all: string, word: string, next: string, at: number, whole: string) => {
        if (all === word) return all;
        // The W of "20 W" is no word that leans on the next.
        const isUnit = /\d\s$/.test(whole.slice(Math.max(at - 2, 0), at)) && UNIT.test(word);
        return !isUnit && isBound(word, next) ? `${word}\u00A0` : all;
      })
  );
}

/** Binds words and numbers in a text with markup, whose tags, scripts and styles stay as they are. */
export function typesetHtml(html: string): string {
  return html.replace(/<(script|style)\b[^]*?(?:<\/\1>|$)|<[^>]*>?|[^<]+/gi, (part) =>
    part.startsWith('<') ? part : typeset(freeWords(part)),
  );
}

const BOUND = /(?:(?:[^\s&]|&(?!nbsp;|#160;)#?\w{1,8};){1,40}(?:&nbsp;|&#160;|\u00A0)){4,}/g;

/** Editors bind whole sentences when a text is pasted, so that every line would break within a word. */
function freeWords(text: string): string {
  return text.replace(BOUND, (words) => words.replace(/&nbsp;|&#160;|\u00A0/g, ' '));
}
