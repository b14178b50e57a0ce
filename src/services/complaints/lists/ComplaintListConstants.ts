/** How far a complaint has come, as the platform filters them. */
export const StatusType = { NEW: 1, IN_PROGRESS: 2, COMPLETED: 3 } as const;
export type StatusType = (typeof StatusType)[keyof typeof StatusType];

/** The two lists of what was filed. */
export const StrictStatusType = { IN_PROGRESS: 'in_progress', COMPLETED: 'completed' } as const;
export type StrictStatusType = (typeof StrictStatusType)[keyof typeof StrictStatusType];

export const AreaType = { CC: 'cc', REFUND: 'refund' } as const;

export const ItemType = { PRODUCT: 'product', SERVICE: 'service' } as const;

export const VariantType = { PRIMARY: 'primary', SECONDARY: 'secondary' } as const;

/** The two lists of what was bought. */
export const OrderType = { ONLINE: 'online', INSHOP: 'inShop' } as const;
export type OrderType = (typeof OrderType)[keyof typeof OrderType];
