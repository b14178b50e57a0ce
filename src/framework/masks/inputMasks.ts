export interface InputMask {
  /**
   * The layout: "9" is a digit, "m" and "r" are the digits of a month and a year, "N" is a whole number, "P"
   * the name of a place, and the rest stands for itself. Of several layouts the one that fits the text serves.
   */
  mask: string | string[];
  /** The field's value is what was typed, without the rest of the layout. */
  autoUnmask?: boolean;
  /** Stands in empty positions, "_" by default. An empty text shows the layout only as far as it is filled. */
  placeholder?: string;
  /** Rewrites text that comes in one piece: pasted, filled in by the browser or set by the application. */
  onBeforePaste?: (text: string) => string;
  /** Digits that some type first, although they stand beside the field. They make room for the rest. */
  needlessStart?: string;
  /** The key of a text that tells people who can't see the layout about it. */
  description?: string;
}

/**
 * Drops the country code, also one without a plus when it stands before a whole number. Nothing stays of another
 * country's number: cut to nine digits it would be that of a stranger.
 */
function toPolishNumber(text: string): string {
  const number = text.replace(/[^\d+]/g, '').replace(/^(?:(?:\+|00)48|48(?=\d{9}$))/, '');
  return /^(?:\+|00)\d{8}/.test(number) ? '' : number;
}

/** The codes of the countries that the shop's customers call from have two digits, or begin with these. */
function toNationalNumber(text: string): string {
  return text.replace(/[^\d+]/g, '').replace(/^(?:\+|00)(?:3[578]\d|42\d|\d\d)/, '');
}

/** Browsers may fill in the whole year. */
function toShortYear(text: string): string {
  return text.replace(/20(?=\d\d$)/, '');
}

export const inputMasks: Record<string, InputMask> = {
  accountNumber: { mask: '99 9999 9999 9999 9999 9999 9999' },
  blikCode: { mask: '999 999' },
  cardCVV: { mask: '999', autoUnmask: true },
  cardNumber: { mask: '9999999999999999' },
  cardNumberWithSpaces: { mask: '9999 9999 9999 9999' },
  cardPeriod: { mask: 'mm/rr', onBeforePaste: toShortYear },
  city: { mask: 'P', placeholder: '' },
  date: { mask: '9999-99-99' },
  fixedPostcodeAndCity: { mask: '99-999 P', placeholder: '' },
  giftCardNumber: { mask: '99999999999999999999', autoUnmask: true },
  giftCardPin: { mask: '9999', autoUnmask: true },
  nip: { mask: '9999999999', autoUnmask: true },
  orderNumber: { mask: '99999999999' },
  phone: { mask: '999 999 999', autoUnmask: true, onBeforePaste: toPolishNumber, needlessStart: '48' },
  // A country's numbers differ in length, so empty positions would ask for digits that there aren't.
  phoneNonPl: { mask: '999 999 999 9999', placeholder: '', autoUnmask: true, onBeforePaste: toNationalNumber },
  phoneWithPrefix: { mask: '+99 999 999 999' },
  postcode: { mask: '99-999' },
  postcodeAndCity: { mask: ['99-999 P', 'P'], placeholder: '' },
  quantityNumber: { mask: 'N szt.', autoUnmask: true },
  verificationCode: { mask: '999 999' },
};
