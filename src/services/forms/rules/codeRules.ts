/**
 * Checks the form of codes and numbers, not whether they exist.
 */
const DOCUMENT_NUMBERS = [
  /^S\d{3,4}\/DD([A-Z][0-9]{1,3})(\/\d{2})?\/\d{4}\/\d{3,4}$/,
  /^S\d{3,4}\/DD[A-Z]\/\d{7}$/,
  /^\d{11}$/,
];

/** Numbers of orders and documents, and codes that customers are sent. */
export const codeRules = {
  verification_code: (text: string) => /^\d{6}$/.test(text.replace(/\s/g, '')),
  // Counts the parts between commas, up to five, whatever they hold.
  order_numbers: (text: string) => text.split(',').length <= 5,
  order_numbers_full: (text: string) => /^[0-9]+(-[0-9]{2})?$/.test(text),
  order_numbers_illegal_chars: (text: string) => /^[0-9]*$/.test(text),
  delivery_and_order_number: (text: string) => DOCUMENT_NUMBERS.some((pattern) => pattern.test(text)),
  // There is no end anchor, so text after the sixteenth character passes, as in "ABCD1234EFGH5678
  // i".
  teacher_voucher_code: (text: string) => /^[A-Z0-9]{16}/i.test(text),
  teacher_voucher_sms_code: (text: string) => /^\d{8}/.test(text),
};
