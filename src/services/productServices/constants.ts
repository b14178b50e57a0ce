type ValueOf<T> = T[keyof T];

/** The `internal_code` of first-generation services. */
export const ServiceInternalCode = {
  PROTECTIVE_FOIL: 'PF',
  STANDARD_WARRANTY: 'Standardowa gwarancja',
  SMS: 'SMS',
  APPLE: 'APPLE',
  /** Done in a store. */
  SKL: 'SKL',
  /** Done at the customer's home. */
  HOD: 'HoD',
  /** Gift wrapping. */
  TPSP: 'TPSP',
  PM: 'PM',
} as const;

/** The same codes in lower case, as the cart compares them. */
export const ServiceTypeCode = { PF: 'pf', TPSP: 'tpsp', PM: 'pm', SKL: 'skl' } as const;

export const ServicesTabs = { HOD: 'hod', SKL: 'skl' } as const;

export const ServicesAccordionTabs = { FREE_DELIVERY: 'free-delivery' } as const;

/** How marketing is told where a service is done. */
export const ServiceDeliveryType = { QXKU: 'QXKU', QXSK: 'QXSK' } as const;

export const ProductServicesTabNames = { COURIER: 'COURIER_SERVICES', SHOP: 'SHOP_SERVICES' } as const;
export type ProductServicesTabNames = ValueOf<typeof ProductServicesTabNames>;

export const UNASSIGNED_GROUP = 'unassigned';

/** In the user storage: `{contextOfferId, selectedServiceId}` of a foil that was ticked on a listing. */
export const SCREEN_PROTECTION_STORAGE_KEY = 'screenProtectionServiceV2Checked';

/** The analytics list of a cart line's services. */
export const CART_SERVICES_LIST = 'Koszyk - panel boczny Usługi';
