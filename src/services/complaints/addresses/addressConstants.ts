/** The addresses that a complaint carries; the platform's resource has the same names. */
export const ComplaintAddressCategory = { CLIENT: 'client_address', COURIER_PICKUP: 'courier_pickup_address' } as const;
export type ComplaintAddressCategory = (typeof ComplaintAddressCategory)[keyof typeof ComplaintAddressCategory];

export const ComplaintAddressType = { PERSON: 'person', COMPANY: 'company' } as const;
export type ComplaintAddressType = (typeof ComplaintAddressType)[keyof typeof ComplaintAddressType];

export const ComplaintAddressCopy = { ORIGINAL: 'original', LOCAL: 'local', TEMPORARY: 'temporary' } as const;
export type ComplaintAddressCopy = (typeof ComplaintAddressCopy)[keyof typeof ComplaintAddressCopy];
