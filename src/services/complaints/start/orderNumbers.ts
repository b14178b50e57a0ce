/** The purchase behind a complaint; filed ones hold the same texts. */
export const OrderNumberType = { ONLINE: 'online', OFFLINE: 'offline' } as const;
export type OrderNumberType = (typeof OrderNumberType)[keyof typeof OrderNumberType];

const INVOICE_START_LETTERS_REGEX = /f|sp/i;
const ECOMMERCE_INVOICE_START_LETTERS_REGEX = /fs/i;

// What a number looks like, whatever is still missing of it.

export const invoiceFormatValidator = (number: string) => INVOICE_START_LETTERS_REGEX.test(number);
export const eCommerceInvoiceFormatValidator = (number: string) => ECOMMERCE_INVOICE_START_LETTERS_REGEX.test(number);
export const isReceipt = (number: string) => /^s/i.test(number);
export const isOnlineOrder = (number: string) => /^\d/.test(number);
