import { digitsOf } from './generalRules';

/** Cards, codes of payments, bank accounts and amounts. */
export const paymentRules = {
  /** Visa, and both ranges of Mastercard: 5… and 2221 to 2720 */
  card_available_types: (text: string) => /^([45]|222[1-9]|22[3-9]|2[3-6]|27[01]|2720)/.test(text),
  card_format: (text: string) => /\d{16}/.test(text.replace(/[\s-]/g, '')),
  card_period_format: (text: string) => /(0[1-9]|1[0-2])\/\d{2}/.test(text.replace(/\s/g, '')),
  blik_code: (text: string) => /^\d{3}\s\d{3}$/.test(text),
  blik_code_no_space: (text: string) => /^\d{6}$/.test(text),

  account_number: (text: string) => isIban(`${bankCountry()}${text.replace(/\s/g, '')}`),
  account_number_min_length: (text: string, limit: string) => digitsOf(text).length >= Number(limit),

  price: (text: string) => /\d+,\d\d zł/.test(text),
  min_amount: (text: string, limit: string) => Number(digitsOf(text)) >= Number(limit),
  max_amount: (text: string, limit: string) => Number(digitsOf(text)) <= Number(limit),
};

/** Accounts are typed without their country, which is the page's. */
function bankCountry(): string {
  const meta = document.querySelector('meta[name="lang"]');
  const country = meta ? (meta.getAttribute('content') ?? 'PL') : document.documentElement.lang || 'pl-PL';
  return country.split('-')[0].toUpperCase();
}

/** By ISO 13616: with the first four characters at the end and letters as numbers from 10 on, 1 is left of 97. */
function isIban(text: string): boolean {
  if (!/^[A-Z]{2}\d{2}[A-Z\d]{11,30}$/.test(text)) return false;
  const digits = (text.slice(4) + text.slice(0, 4)).replace(/[A-Z]/g, (letter) => String(parseInt(letter, 36)));
  return BigInt(digits) % 97n === 1n;
}
