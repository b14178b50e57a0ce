import { detectLanguage } from '@/framework/translation/detectLanguage';

/** Nine digits that begin as Polish numbers do. */
export const POLISH_NUMBER = /(?:1[2-8]|2[2-69]|3[2-49]|4[1-68]|5\d|6[0-35-9]|[78][1-9]|9[145])\d{7}/;
/** Nine digits, perhaps with full stops between groups of three. */
const OTHER = /\d{3}(\.?)\d{3}\1\d{3}/;

/** The form rule "phone": a number may stand with its country code and in any usual notation. */
export const phoneRule = {
  validate(value: string, { locale = detectLanguage() }: { locale?: string } = {}): boolean {
    return (locale.toLowerCase() === 'pl' ? POLISH_NUMBER : OTHER).test(value.replace(/[\s\-_()]/g, ''));
  },
};
