/** The texts that the data layer knows contexts, kinds and flags by. */
export const AnalyticsConstants = {
  COMPARATOR_SECTION: 'COMPARATOR_SECTION',
  ACCESSORIES_SLIDER: 'ACCESSORIES-SLIDER',
  SETS_SLIDER: 'SETS-SLIDER',
  WARRANTIES: 'WARRANTIES',
  SERVICES: 'SERVICES',
  PRODUCT_SHOW_WARRANTY: 'PRODUCT_SHOW_WARRANTY',
  MODAL_WARRANTY: 'MODAL_WARRANTY',
  DRAWER_WARRANTY: 'DRAWER_WARRANTY',
  CART_WARRANTY: 'CART_WARRANTY',
  MODAL_BOX: 'MODAL_BOX',

  INTERACTION: 'UAEvent',
  SCROLL_INTERACTION: 'UAEvent | PageScroll',
  NON_INTERACTION: 'UAEventNonInteraction',

  YES: 'y',
  NO: 'n',
  NOT_SUPPORTED: 'bd',
  USER_EXTERNAL: 'b',
  USER_QX: 'c',
  USER_SALESMAN: 'd',
  USER_CONTACT_CENTER: 'e',
  USER_B2B: 'f',
  USER_TKZ: 'g',

  /** The retailer's own offers, and those of marketplace sellers. */
  QXX: 'QXX',
  MP: 'MP',
} as const;

/** Where and how the customer last logged in, kept for the purchase event. */
export const AnalyticsStorageKeys = {
  LOGIN_SOURCE_VIEW: 'Analytics:LoginSourceView',
  LOGIN_SOURCE_TYPE: 'Analytics:LoginSourceType',
} as const;
