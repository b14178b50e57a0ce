/** The purchase behind a complaint; filed ones hold the same texts. */
export const OrderNumberType = { ONLINE: 'online', OFFLINE: 'offline' } as const;
export type OrderNumberType = (typeof OrderNumberType)[keyof typeof OrderNumberType];

// What a number looks like, whatever is still missing of it.

export const isECommerceInvoice = (number: string) => /fs/i.test(number);
export const isInvoice = (number: string) => /f|sp/i.test(number);
export const isReceipt = (number: string) => /^s/i.test(number);
export const isOnlineOrder = (number: string) => /^\d/.test(number);
