type Translate = (key: string, params?: Record<string, number | undefined>) => string;

/** In characters. */
export const OPINION_LIMITS = {
  author_nick: { min: 3, max: 255 },
  title: { min: 3, max: 255 },
  content: { min: 2, max: 2000 },
} as const;

const lengthRule = ({ min, max }: { min: number; max: number }) => `required|min:${min}|max:${max}`;

export const OPINION_RULES = {
  author_nick: lengthRule(OPINION_LIMITS.author_nick),
  author_email: 'required|email',
  title: lengthRule(OPINION_LIMITS.title),
  content: lengthRule(OPINION_LIMITS.content),
} as const;

type Field = keyof typeof OPINION_RULES;

const REQUIRED: Record<Field, string> = {
  author_nick: 'Opinion.validation.messages.author_nick.required',
  author_email: 'Opinion.validation.messages.author_email.required',
  title: 'Opinion.validation.messages.title.required',
  content: 'Opinion.validation.messages.content.required',
};

/** A message stands at its field, so these needn't name it. */
const TOO_SHORT = 'Opinion.validation.messages.min';
const TOO_LONG = 'Opinion.validation.messages.max';

/** What a field says for each rule that it fails. */
export function fieldMessages(field: Field, translate: Translate): Record<string, string> {
  const required = translate(REQUIRED[field]);
  if (field === 'author_email') return { required, email: required };
  const { min, max } = OPINION_LIMITS[field];
  return { required, min: translate(TOO_SHORT, { length: min }), max: translate(TOO_LONG, { length: max }) };
}

interface Refusal {
  fields?: { fields: string; code: string; parameters?: { min?: number; max?: number } }[];
}

/** Why the opinion app refused an opinion, by the fields of the form. */
export function refusalMessages(body: unknown, translate: Translate): Record<string, string[]> {
  const refused = ((body as Refusal | undefined)?.fields ?? []).filter(({ fields }) => Object.hasOwn(REQUIRED, fields));
  return Object.fromEntries(
    refused.map(({ fields: field, code, parameters: { min, max } = {} }) => {
      const messages: Record<string, () => string> = {
        'global.invalid_value': () => translate(REQUIRED[field as Field]),
        'global.value_length_min': () => translate(TOO_SHORT, { length: min }),
        'global.value_length_max': () => translate(TOO_LONG, { length: max }),
        'global.value_length_range': () => translate('Opinion.validation.messages.range', { min, max }),
        'domain.create_opinion.field_contains_banned_word': () => translate('Opinion.validation.messages.banned_words'),
      };
      return [field, [messages[code]?.() ?? translate('Opinion.validation.messages.refused')]];
    }),
  );
}
