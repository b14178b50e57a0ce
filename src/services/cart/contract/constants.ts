/** Sellers' offers can be bought: the cart of several sellers is the only one that customers have. */
export const IS_MARKETPLACE_ACTIVE = true;

export const ApiVersion = { V1: 'v1', V2: 'v2', V3: 'v3' } as const;
export type ApiVersion = ValueOf<typeof ApiVersion>;

/** The step of the checkout for which the platform answers. */
export const CartLocation = {
  LIST: 'list',
  TRANSPORT: 'transport',
  PAYMENT: 'payment',
  LOGIN: 'login',
  ADDRESS: 'address',
  CALENDAR: 'calendar',
  SUMMARY: 'summary',
  /** The summary, read without changing the cart; also where its alerts are. */
  SUMMATION: 'summation',
} as const;
export type CartLocation = ValueOf<typeof CartLocation>;

export const CartAlertType = {
  SUCCESS: 'cart_success',
  ERROR: 'cart_error',
  WARNING: 'cart_warning',
  INFO: 'cart_info',
  INFO_BLUE: 'cart_blue_info',
  MODAL_INFO: 'cart_modal_info',
  CORE_ERROR: 'error',
} as const;
export type CartAlertType = ValueOf<typeof CartAlertType>;

/** Kinds of rows in carts and orders. */
export const CartItemType = {
  GRATIS: 'GRATIS',
  ITEM: 'ITEM',
  SERVICE: 'SERVICE',
  SERVICE_V2: 'SERVICE_V2',
  SET: 'SET',
  SET_ITEM: 'SET_ITEM',
} as const;
export type CartItemType = ValueOf<typeof CartItemType>;

export const InvoiceDocumentType = { ELECTRONIC: 0, PHYSICAL: 1 } as const;
export type InvoiceDocumentType = ValueOf<typeof InvoiceDocumentType>;

export const CartServiceType = {
  INDEPENDENT: 'independent',
  SIMPLE_STANDALONE: 'simple_standalone',
  PRODUCT_HOD: 'product_hod',
  PRODUCT_COURIER: 'product_courier',
  AT_SHOP: 'at_shop',
  MATERIAL: 'material',
  INCLUDED_IN_PRODUCT: 'included_in_product',
  INFORMATIONAL: 'informational',
  PM: 'pm',
  WARRANTY: 'warranty',
} as const;
export type CartServiceType = ValueOf<typeof CartServiceType>;

export const ServiceAutoAdd = { ALWAYS: 'always' } as const;

export const ServicePlace = { SHOP: 'shop', COURIER: 'courier' } as const;
export type ServicePlace = ValueOf<typeof ServicePlace>;

/** Of material services. */
export const ServiceGroupType = { BAG: 'bag', FOIL: 'foil', GLASS: 'glass', HYBRID: 'hybrid' } as const;
export type ServiceGroupType = ValueOf<typeof ServiceGroupType>;

export const CourierServiceTypes: ReadonlySet<string> = new Set([
  CartServiceType.PRODUCT_HOD,
  CartServiceType.PRODUCT_COURIER,
  CartServiceType.INCLUDED_IN_PRODUCT,
]);
export const ShopServiceTypes: ReadonlySet<string> = new Set([CartServiceType.AT_SHOP]);

/** What is asked for of one product's services. */
export const ProductServicesV2Types: readonly CartServiceType[] = [
  CartServiceType.PRODUCT_HOD,
  CartServiceType.PRODUCT_COURIER,
  CartServiceType.AT_SHOP,
  CartServiceType.MATERIAL,
  CartServiceType.INCLUDED_IN_PRODUCT,
  CartServiceType.INFORMATIONAL,
];
/** What is asked for of the cart's services. */
export const CartServicesV2Types: readonly CartServiceType[] = [
  CartServiceType.SIMPLE_STANDALONE,
  ...ProductServicesV2Types,
];

export const AddToCartPaymentType = {
  PICKUP_IN_STORE: 71,
  ONLINE_INSTALLMENTS: 23,
  PKO_LEASING: 350,
  LEASING: 422,
  LEASING_PROD: 480,
  MPS_INSTALLMENTS: 495,
} as const;

export const AddToCartTransportType = {
  COURIER: 'courier',
  BUY_IN_SHOP: 'buyInShop',
  PARCEL_LOCKER: 'paczkomat',
  POS: 'pos',
  QX_BOX: 'qx_box',
  OZG: 'ozg',
} as const;

/** Codes in capitals are made here; the others are the platform's `error_code`, passed on as they come. */
export const CartErrorCode = {
  OUT_OF_STOCK: 'OUT_OF_STOCK',
  DISALLOW_PRODUCT_WITH_E_CODE: 'DISALLOW_PRODUCT_WITH_E_CODE',
  MAX_GIFTCARD_VALUE: 'MAX_GIFTCARD_VALUE',
  /** The error's message is the text to show. */
  ERROR_WITH_MESSAGE: 'ERROR_WITH_MESSAGE',
  DISALLOW_OTHER_AVAIL_IN_CART: 'DISALLOW_OTHER_AVAIL_IN_CART',
  DISALLOW_OFFERS_WITH_OZG_TRANSPORT_CONFLICT: 'DISALLOW_OFFERS_WITH_OZG_TRANSPORT_CONFLICT',
  QUANTITY_UPDATE_ERROR: 'QUANTITY_UPDATE_ERROR',
  /** A write failed for another reason than a refusal. */
  UNKNOWN_ERROR: 'UNKNOWN_ERROR',
  SERVICE_UNAVAILABLE_FOR_POSTCODE: 'SERVICE_UNAVAILABLE_FOR_POSTCODE',
  /** Leads back to the cart. */
  ERROR_REDIRECT: 'ERROR_REDIRECT',
  CALENDAR_HAS_BEEN_CHANGED: 'cart_calendar_has_been_changed',
  ERROR_VALIDATE: 'ERROR_VALIDATE',
  CART_ITEM_NO_STOCK: 'cart_item_no_stock',
  OZG_NO_STOCK: 'no_stock_for_ozg',
  PLUS_REMOVED_CART_EMPTY: 'account_plus_removed_empty_cart',
  BLACKLIST: 'blacklisted_order',
  MISSING_REQUIRED_SERVICE: 'cart_item_missing_required_service',
  ACCOUNT_PLUS: 'account_plus',
  ACCOUNT_PLUS_STILL_ACTIVE: 'account_plus_still_active_subscription',
  /** The same subscription is in the cart already. */
  IGNORE_CART_ERROR: 'IGNORE_CART_ERROR',
  SELECTED_POS_UNAVAILABLE: 'selected_pos_unavailable',
  MISSING_CONSENTS: 'missing_consents',
  INCOMPATIBLE_ITEMS_IN_CART: 'incompatible_items_in_cart',
  AVAILABILITY_CHANGED_TO_PRODUCT_ONLY_IN_STORE: 'availability_changed_to_product_only_in_store',
  NO_STOCK: 'NO_STOCK',
  COMBINED_CART_VALIDATION: 'combined_cart_validation',
  SELECTED_DELIVERY_METHOD_IS_NOT_AVAILABLE: 'tkz.cart.info.selected_delivery_method_is_not_available',
  NO_SELLERS: 'NO_SELLERS',
  PAYMENT_ONLY_FOR_COMPANY: 'payment_only_for_company_order',
  INVALID_CART_VERSION: 'invalid_version_cart_changed',
  DELIVERY_TODAY_UNAVAILABLE: 'DELIVERY_TODAY_UNAVAILABLE',
  NO_TRANSPORT_ADDRESS: 'NO_TRANSPORT_ADDRESS',
} as const;
export type CartErrorCode = ValueOf<typeof CartErrorCode>;

/** What becomes of the remembered cart at a login. */
export const CartMergeStrategy = {
  RESTORE_PREVIOUS: 'current_empty_restore_remembered_cart',
  MERGE_BOTH: 'add_missing_items_to_current_cart',
  USE_CURRENT: 'save_current_cart',
} as const;
export type CartMergeStrategy = ValueOf<typeof CartMergeStrategy>;

export const CartReloadReason = {
  SET_PAYMENT: 'SET_PAYMENT',
  SET_TRANSPORT: 'SET_TRANSPORT',
  OVERWRITE_PROMOTIONS: 'OVERWRITE_PROMOTIONS',
  CART_ENTER: 'CART_ENTER',
  MINI_CART_ENTER: 'MINI_CART_ENTER',
  QUANTITY_CHANGE: 'QUANTITY_CHANGE',
} as const;
export type CartReloadReason = ValueOf<typeof CartReloadReason>;

export const CartType = { MAIN_CART: 'MAIN_CART', MULTI_CART: 'MULTI_CART', MINI_CART: 'MINI_CART' } as const;
export type CartType = ValueOf<typeof CartType>;

export const MarketplaceCartConstants = {
  /** Stands for the retailer's own cart where carts are told apart. */
  LEGACY_CART: 'legacy_cart',
  /** The seller's name that means the retailer. */
  DEFAULT: 'Quendrix',
  /** The seller's identifier that means the retailer. */
  RETAILER_ID: '0',
} as const;

export const MarketplaceCartErrorCode = {
  CART_EMPTY: 'cart_empty',
  CART_REQUIRE_RECALCULATE: 'cart_require_recalculate',
  CART_INVALID_VERSION_CART_CHANGED: 'invalid_version_cart_changed',
} as const;

export const CartAddressType = {
  MAIN: 'main',
  SHIPPING: 'shipping',
  BILLING: 'billing',
  SHIPPING_POINT: 'shipping_point',
  LEGACY_SHIPPING: 'legacy_shipping',
  INSTALLATION_SITE: 'installation_site',
  BILLING_RECIPIENT: 'billing_recipient',
} as const;
export type CartAddressType = ValueOf<typeof CartAddressType>;

export const MpsPaymentStatus = {
  APPROVED: 'approved',
  REJECTED: 'rejected',
  IN_PROGRESS: 'in_progress',
  ERROR: 'error',
  IN_PROCESS: 'in_process',
} as const;
export type MpsPaymentStatus = ValueOf<typeof MpsPaymentStatus>;

export const InvoiceConstants = {
  TypeCode: { PHYSICAL: '1', ELECTRONIC: '0' },
  TypeIdentifier: {
    PHYSICAL: 'tkz_cart_flow_bundle.invoice.paperinvoice',
    ELECTRONIC: 'tkz_cart_flow_bundle.invoice.einvoice',
  },
  AddressErrorCode: { VALIDATION_FAILED: 'VALIDATION_FAILED', UNKNOWN_ERROR: 'UNKNOWN_ERROR' },
} as const;

/** The platform groups what can be bought again under these titles. */
export const AvailabilityGroupLabel = {
  AVAILABLE: 'Produkty dostępne',
  UNAVAILABLE: 'Produkty niedostępne',
  AVAILABLE_IN_SHOPS: 'Produkty dostępne w wybranych sklepach, złóż osobne zamówienia',
} as const;

export const GratisConstants = {
  CHOOSE_GRATIS: 'CHOOSE_GRATIS',
  RESIGN_GRATIS: 'RESIGN_GRATIS',
  REMOVE_GRATIS: 'REMOVE_GRATIS',
  DEFAULT: 'DEFAULT',
  CHECKBOX: 'CHECKBOX',
  RADIO: 'RADIO',
  SELECT: 'SELECT',
} as const;
export type GratisBusyState = 'CHOOSE_GRATIS' | 'RESIGN_GRATIS' | 'REMOVE_GRATIS';
export type GratisType = 'DEFAULT' | 'CHECKBOX' | 'RADIO' | 'SELECT';

/** Tells the platform that the cart may hold several sellers' items. */
export const MULTI_SELLER_HEADERS = { 'cart-v2': 'true' } as const;

type ValueOf<T> = T[keyof T];
