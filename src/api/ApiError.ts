/** What kind of request failed; the texts appear in logs and error records. */
export const ApiErrorType = {
  LOGIN: 'LOGIN',
  PREVIEW_VALIDATION: 'PREVIEW_VALIDATION',
  LOGOUT: 'LOGOUT',
  CART: 'CART',
  CONTACT_CENTER: 'CONTACT_CENTER',
  PROMO_CODES: 'PROMO_CODES',
  CUSTOMER: 'CUSTOMER',
  RESET_PASSWORD: 'RESET_PASSWORD',
  COMPARATOR: 'COMPARATOR',
  GEOLOCATION: 'GEOLOCATION',
  EDITOR_API: 'EDITOR_API',
  PRODUCT_ATTRIBUTES: 'PRODUCT_ATTRIBUTES',
  INSTALMENTS: 'INSTALMENTS',
  INSTALLMENTS_MPS: 'INSTALLMENTS_MPS',
  ORDER: 'ORDER',
  BUY_AGAIN_LINK: 'BUY_AGAIN_LINK',
  NOTIFICATION: 'NOTIFICATION',
  PRODUCT_SHOW: 'PRODUCT_SHOW',
  ORDER_PAYMENT: 'ORDER_PAYMENT',
  REFUND_MONEY: 'REFUND_MONEY',
  TPAY_CARDS: 'TPAY_CARDS',
  SEARCH: 'SEARCH',
  GIFT_CARD: 'GIFT_CARD',
  TEACHER_VOUCHER: 'TEACHER_VOUCHER',
  PRODUCT_RELATIONS: 'PRODUCT_RELATIONS',
  AD_SERVER: 'AD_SERVER',
  CAPTCHA: 'CAPTCHA',
  SEO_TAGS: 'SEO_TAGS',
  CONTROL_PANEL_VALUE: 'CONTROL_PANEL_VALUE',
  MENU: 'MENU',
  POS: 'POS',
  GUS_DATA: 'GUS_DATA',
  COUNTRIES: 'COUNTRIES',
  CUSTOMER_SSR_DATA: 'CUSTOMER_SSR_DATA',
  CHECK_ORDER: 'CHECK_ORDER',
  PRODUCTS_DELIVERY: 'PRODUCTS_DELIVERY',
  PRODUCTS_CATEGORIES: 'PRODUCTS_CATEGORIES',
  CMS_PAGE: 'CMS_PAGE',
  FILE_UPLOAD: 'FILE_UPLOAD',
  FILE_THUMBNAIL: 'FILE_THUMBNAIL',
  FILE_TOO_LARGE: 'FILE_TOO_LARGE',
  TOTAL_FILES_SIZE_LIMIT: 'TOTAL_FILES_SIZE_LIMIT',
  FILE_TYPE: 'FILE_TYPE',
  FILE_READ: 'FILE_READ',
  DUPLICATE_FILE: 'DUPLICATE_FILE',
  MAX_FILE_AMOUNT_EXCEEDED: 'MAX_FILE_AMOUNT_EXCEEDED',
  REMOVE_FILE: 'REMOVE_FILE',
  POST_CODE: 'POST_CODE',
  PHONE: 'PHONE',
  SEO_DATA: 'SEO_DATA',
  CART_PROMOTIONS: 'CART_PROMOTIONS',
  GRAPHQL: 'GRAPHQL',
  ADMIN_SSR_API: 'ADMIN_SSR_API',
  ADMIN_PRODUCT_FLAG: 'ADMIN_PRODUCT_FLAG',
  RESELLER_WIZARD: 'RESELLER_WIZARD',
  RESELLER_SERVICES: 'RESELLER_SERVICES',
  RESELLER_TRANSPORT: 'RESELLER_TRANSPORT',
  RESELLER_PAYMENT: 'RESELLER_PAYMENT',
  RESELLER_ORDERS: 'RESELLER_ORDERS',
  INVOICE: 'INVOICE',
  CONSENTS: 'CONSENTS',
  SERVICES: 'SERVICES',
  OPINIONS: 'OPINIONS',
  OMNIBUS: 'OMNIBUS',
  EMBLEMS: 'EMBLEMS',
  DICTIONARY: 'DICTIONARY',
  KORVO_ANALYTICS: 'KORVO_ANALYTICS',
  HARVESTER: 'HARVESTER',
  VERIFY_TOKEN_RESET_PASSWORD: 'VERIFY_TOKEN_RESET_PASSWORD',
  REFRESH_TOKEN: 'REFRESH_TOKEN',
  CUSTOMIZED_PROJECT: 'CUSTOMIZED_PROJECT',
  DELIVERY_CALENDAR: 'DELIVERY_CALENDAR',
  FAQ: 'FAQ',
  INTERNAL_INFO: 'INTERNAL_INFO',
  DELIVERY_CHECKOUT: 'DELIVERY_CHECKOUT',
  FILTERS: 'FILTERS',
  ECATALOG: 'ECATALOG',
  CATEGORY_PROMOTIONS: 'CATEGORY_PROMOTIONS',
  DEBUG_CART: 'DEBUG_CART',
  DEBUG_CALENDAR: 'DEBUG_CALENDAR',
  DEBUG_SERVICES: 'DEBUG_SERVICES',
  RETURNS: 'RETURNS',
  OPERATOR: 'OPERATOR',
  DELIVERY_TIME: 'DELIVERY_TIME',
  REMEMBERED_PICKUP_POINTS: 'REMEMBERED_PICKUP_POINTS',
  VARIANTS: 'VARIANTS',
  PRODUCERS: 'PRODUCERS',
  AUTHORS: 'AUTHORS',
  BREADCRUMB: 'BREADCRUMB',
  WISHLIST_SIMPLE: 'WISHLIST_SIMPLE',
  WISHLIST: 'WISHLIST',
  PROFORMA: 'PROFORMA',
  WARRANTIES_GROUPS: 'WARRANTIES_GROUPS',
  CART_ADDITIONALS: 'CART_ADDITIONALS',
  CAPI: 'CAPI',
  SIMILAR_TO_ARCHIVAL: 'SIMILAR_TO_ARCHIVAL',
  REDIRECT: 'REDIRECT',
  PRODUCT_WITH_FILTERS: 'PRODUCT_WITH_FILTERS',
  BLIK_CODE: 'BLIK_CODE',
  PAYU_CARD_PAYMENT: 'PAYU_CARD_PAYMENT',
  TEACHER_VOUCHER_CODE: 'TEACHER_VOUCHER_CODE',
  PRODUCT_SETS: 'PRODUCT_SETS',
  WARRANTIES: 'WARRANTIES',
  COMPLAINT: 'COMPLAINT',
  INCORECT_PIN: 'INCORECT_PIN',
  PACKAGE_UPDATE_STATUS: 'PACKAGE_UPDATE_STATUS',
  SEO_SITEMAP_COLLECTION: 'SEO_SITEMAP_COLLECTION',
  ACCOUNT_ACTIVATION: 'ACCOUNT_ACTIVATION',
  CASHBACK: 'CASHBACK',
  TUTORIAL: 'TUTORIAL',
  GUIDES: 'GUIDES',
  MARKETPLACE_CART: 'MARKETPLACE_CART',
  CART_PAYMENT: 'CART_PAYMENT',
  INPOST_PAY: 'INPOST_PAY',
  ONDREL_NOTIFICATIONS: 'ONDREL_NOTIFICATIONS',
  BUYBACK_DATA: 'BUYBACK_DATA',
  ACCESSORIES: 'ACCESSORIES',
  SYNERISE: 'SYNERISE',
  LAST_VIEWED: 'LastViewedRepository',
  OWU: 'OWU',
} as const;
export type ApiErrorType = (typeof ApiErrorType)[keyof typeof ApiErrorType];

/** Messages that callers recognise. */
export const ApiErrorMessage = {
  CENSORED: 'Querystring censored',
  DUPLICATE_SERVICE: 'duplicate_service',
} as const;

/**
 * The code of a request that got no answer of the service itself: a refused connection, a time-out, the page of a
 * server in between.
 */
export const NO_ANSWER = 'NO_ANSWER';

/** The code of a request that never left, since there was no network. */
export const NOT_SENT = 'NOT_SENT';

interface ApiErrorDetails {
  message: string;
  type: ApiErrorType;
  /** The HTTP status as text ("404"), or a named code of the feature. */
  code: string;
  /** What the server said, for callers that show or examine it. */
  data?: unknown;
  cause?: unknown;
}

/** Every failure that the data layer reports. */
export class ApiError extends Error {
  override readonly name = 'ApiError';
  readonly type: ApiErrorType;
  readonly code: string;
  readonly data?: unknown;

  constructor({ message, type, code, data, cause }: ApiErrorDetails) {
    super(message, cause === undefined ? undefined : { cause });
    this.type = type;
    this.code = code;
    if (data) this.data = data;
  }

  /** The service has surely acted on nothing. After a lost answer and after a failure of its own, nobody knows. */
  get isNotDone(): boolean {
    return this.firstCode !== NO_ANSWER && !/^5\d\d$/.test(this.firstCode);
  }

  /** From before a feature gave the failure a code of its own. */
  get firstCode(): string {
    return this.cause instanceof ApiError ? this.cause.firstCode : this.code;
  }
}

/** True when the service has heard the request and said no, which may have a reason that the customer can mend. */
export function isRefusal(error: unknown): error is ApiError {
  return error instanceof ApiError && error.isNotDone && error.firstCode !== NOT_SENT;
}

/** True when nothing has left the phone, also for a failure that this one has caused. */
export function isNotSent(error: unknown): boolean {
  if (error instanceof ApiError) return error.firstCode === NOT_SENT;
  return error instanceof Error && error.cause !== undefined && isNotSent(error.cause);
}
