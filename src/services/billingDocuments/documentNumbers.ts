import { BillingDocumentType } from './records';

const { RECEIPT, INVOICE, SPECIFICATION, ELECTRONIC } = BillingDocumentType;

/** What the fields take of what is typed. */
export const BillingDocumentRegexes = {
  numberAllowed: /[A-Za-z0-9/-]/g,
  amountAllowed: /[0-9,.]/g,
  /** More than nothing. */
  amountValid: /^(?!0(?:,00:|,0)?$)(?!0+(?:,0*)?$)(\d+(,\d*)?)$/,
};

interface DocumentKind {
  firstLetter: string;
  /** In characters: the whole number with a first part of four, and with one of five. */
  lengths: [number, number];
  /** A number of any length between the two is right. */
  isLengthFree?: boolean;
  fits: (parts: string[]) => boolean;
}

const isSpecification = ([, second = '']: string[]) => /^SP/i.test(second);
const isInvoice = ([, second = '']: string[]) => /^F/i.test(second);

/** In the order in which they are recognised. */
const KINDS: Record<BillingDocumentType, DocumentKind> = {
  [RECEIPT]: {
    firstLetter: 'S',
    lengths: [17, 18],
    fits: (parts) => parts.length === 2 && !isSpecification(parts) && !isInvoice(parts),
  },
  [INVOICE]: { firstLetter: 'S', lengths: [20, 21], fits: isInvoice },
  [SPECIFICATION]: { firstLetter: 'S', lengths: [21, 22], fits: isSpecification },
  [ELECTRONIC]: {
    firstLetter: 'F',
    lengths: [16, 22],
    isLengthFree: true,
    fits: (parts) => parts.length > 1 && !isSpecification(parts),
  },
};

/** How the numbers of each kind are written; a kind without an entry isn't taken. */
export type NumberPatterns = Partial<Record<BillingDocumentType, RegExp>>;

export interface NumberCheck {
  /** Null while the number fits no kind. */
  type: BillingDocumentType | null;
  /** With which letters a number may begin. */
  firstLetters: string[];
  isFirstLetterRight: boolean;
  min: number;
  max: number;
  pattern: RegExp;
}

/** Tells the kind of a document by the form of its number, and what a number of that kind has to be. */
export function checkNumber(number: string, patterns: NumberPatterns): NumberCheck {
  const kinds = Object.entries(KINDS).filter(([type]) => type in patterns) as [BillingDocumentType, DocumentKind][];
  const parts = number.split('/');
  const first = number.charAt(0).toUpperCase();
  const firstLetters = [...new Set(kinds.map(([, { firstLetter }]) => firstLetter))];
  const isFirstLetterRight = firstLetters.includes(first);
  const known = kinds.find(([, { firstLetter, fits }]) => firstLetter === first && fits(parts));
  const common = { firstLetters, isFirstLetterRight };

  if (known) {
    const [type, { lengths, isLengthFree }] = known;
    const exact = lengths[parts[0].length === 5 ? 1 : 0];
    const [min, max] = isLengthFree ? lengths : [exact, exact];
    return { ...common, type, min, max, pattern: patterns[type]! };
  }
  const anyKind = kinds.map(([type]) => patterns[type]!.source).join('|');
  return {
    ...common,
    type: null,
    min: Math.min(...kinds.map(([, { lengths }]) => lengths[0])),
    max: Math.max(...kinds.map(([, { lengths }]) => lengths[1])),
    pattern: new RegExp(`^(${isFirstLetterRight ? `${anyKind})$` : `${firstLetters.join('|')})`}`, 'i'),
  };
}

interface PatternEntry {
  code: string;
  regex: string;
  /** Its being there is what counts. */
  isEnabled?: boolean;
}

/** The kinds as the control panel sets them. What can't be read is left out, and told. */
export function readPatterns(json: string, warn: (message: string, error?: unknown) => void): NumberPatterns {
  let entries: PatternEntry[];
  try {
    entries = JSON.parse(json || '[]') as PatternEntry[];
  } catch (error) {
    warn('Cannot read the document types', error);
    return {};
  }
  const patterns: NumberPatterns = {};
  for (const entry of entries) {
    if (!Object.hasOwn(KINDS, entry.code)) warn(`Regex code not supported: ${entry.code}`);
    else if ('isEnabled' in entry) {
      try {
        patterns[entry.code as BillingDocumentType] = new RegExp(entry.regex, 'i');
      } catch (error) {
        warn(`Cannot read the regex of ${entry.code}`, error);
      }
    }
  }
  return patterns;
}
