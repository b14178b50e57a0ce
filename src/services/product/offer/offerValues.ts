// The values that offers are compared with, as the platform writes them.

import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';

/**
 * These are compared as whole strings, so a changed letter, space or dash makes an offer fall out
 * of its state without an error. `productStates` builds its checks on them: `UNAVAILABLE` alone
 * means sold out, while `MARKETPLACE_UNAVAILABLE` and `UNAVAILABLE_PREORDER` join it in the wider
 * check for what can't be bought now.
 */
export const AvailabilityName = {
  UNAVAILABLE: 'Niedostępny',
  UNAVAILABLE_PREORDER: 'Niedostępny (przedsprzedaż)',
  AVAILABLE: 'Dostępny od ręki',
  E_CODE: 'E-Kod',
  E_CODE_VAT_0: 'E-Kod vat0',
  E_CODE_VAT: 'E-Kod vat23',
  E_CODE_MARKETPLACE: 'Marketplace E-Kod',
  SHOP_ONLY: 'Produkt tylko w sklepie',
  PREORDER: 'Przedsprzedaż',
  ARCHIVAL: 'Produkt archiwalny QX',
  ARCHIVAL_MI_VO: 'Produkt archiwalny MI VO',
  GIFT_CARD: 'Karta podarunkowa',
  GIFT_CARD_ECARD_OLD: 'Karta podarunkowa ekarta',
  NEW_GIFT_CARD: 'Nowa karta podarunkowa',
  GIFT_ECARD_NEW: 'Karta podarunkowa ekarta NEW',
  GIFT_CARD_NEW: 'Karta podarunkowa plastikowa NEW',
  OUTLET_UNAVAILABLE: 'Produkt Archiwalny Outlet',
  AVAILABLE_2_4_DAYS: 'Dostawa 2-4 dni',
  AVAILABLE_2_5_DAYS: 'Dostawa 2-5 dni',
  AVAILABLE_5_7_DAYS: 'Dostawa 5-7 dni',
  AVAILABLE_7_14_DAYS: 'Dostawa 7-14 dni',
  AVAILABLE_14_21_DAYS: 'Dostawa 14-21 dni',
  GRATIS: 'Produkt gratisowy',
  ACCOUNT_PLUS: 'Konto Plus',
  MARKETPLACE_SHIPPING_IN_1_DAY: 'Marketplace - Wysyłka w 1 dzień roboczy',
  MARKETPLACE_SHIPPING_IN_2_DAYS: 'Marketplace - Wysyłka w 2 dni robocze',
  MARKETPLACE_SHIPPING_IN_3_DAYS: 'Marketplace - Wysyłka w 3 dni robocze',
  MARKETPLACE_SHIPPING_IN_4_DAYS: 'Marketplace - Wysyłka w 4 dni robocze',
  MARKETPLACE_SHIPPING_IN_5_DAYS: 'Marketplace - Wysyłka w 5 dni roboczych',
  MARKETPLACE_SHIPPING_IN_6_10_DAYS: 'Marketplace - Wysyłka w 6-10 dni roboczych',
  MARKETPLACE_SHIPPING_IN_11_20_DAYS: 'Marketplace - Wysyłka w 11-20 dni roboczych',
  MARKETPLACE_SHIPPING_IN_21_30_DAYS: 'Marketplace - Wysyłka w 21-30 dni roboczych',
  MARKETPLACE_SHIPPING_IN_30_DAYS: 'Marketplace - Wysyłka powyżej 30 dni roboczych',
  MARKETPLACE_UNAVAILABLE: 'Marketplace - niedostępny',
} as const;
/**
 * A type and a constant may share a name in TypeScript, so one import brings both. The type is the
 * union of the values, not of the keys.
 */
export type AvailabilityName = ValueOf<typeof AvailabilityName>;

/** Some availability names end in this, which is no part of them. */
export const COMPANY_PRODUCTION_SUFFIX = ' - Produkcja Zunt';

/** The kind of an availability. */
export const OfferAvailabilityType = {
  EXPOSITION: 'exposition',
  PREORDER: 'preorder',
  ARCHIVED: 'archived',
  ADVANCE: 'advance',
  ADVANCE_PAYMENT: 'advance_payment',
  ELECTRONIC_PRODUCT: 'electronic_product',
  AVAILABLE: 'available',
  NOT_AVAILABLE: 'not_available',
  SHOPS_ONLY: 'shops_only',
  AVAILABLE_ON_REQUEST: 'available_on_request',
  GIFT_CARD: 'gift_card',
} as const;
/**
 * Read from `availability.type`, whereas `AvailabilityName` is matched with the name; the two
 * aren't interchangeable, although both know a preorder and a gift card.
 */
export type OfferAvailabilityType = ValueOf<typeof OfferAvailabilityType>;

/** The kinds of availability that lines of carts and orders have. */
export const AvailabilityKind = {
  ELECTRONIC_PRODUCT: 'electronic_product',
  GIFT_CARD: 'gift_card',
  SHOPS_ONLY: 'shops_only',
  PRODUCT_TEMPORARILY_UNAVAILABLE_NEW: 'Produkt chwilowo niedostępny (nowy)',
  PRODUCT_TEMPORARILY_UNAVAILABLE: 'Produkt chwilowo niedostępny',
  TEMPORARILY_UNAVAILABLE: 'Chwilowo niedostępny',
  UNAVAILABLE: 'Niedostępny',
  AVAILABLE_ON_REQUEST: 'available_on_request',
  PREORDER: 'preorder',
} as const;

/**
 * Each value repeats its key here, which doesn't hold for the other tables, so code should still
 * go through the constant.
 */
export const OfferServiceType = {
  SERVICE: 'SERVICE',
  CHECKBOX: 'CHECKBOX',
  STANDALONE: 'STANDALONE',
  FULL: 'FULL',
  OUTLET: 'OUTLET',
  WARRANTY: 'WARRANTY',
  GRATIS: 'GRATIS',
} as const;
export type OfferServiceType = ValueOf<typeof OfferServiceType>;

/** What offers can be asked for by. */
export const ProductIdentifierType = {
  ERP_ID: 'erp_id',
  PRE_INDEX: 'pre_index',
  ID: 'id',
  PRODUCT_ID: 'productId',
  PARENT_ID: 'parentId',
  HASH: 'hash',
} as const;
/**
 * Takes the values, such as 'productId', and not keys such as 'PRODUCT_ID'.
 */
export type ProductIdentifierType = ValueOf<typeof ProductIdentifierType>;

/** What scripts of the page name offers by. */
export const OfferIdentifierKey = { ERP_ID: 'erp_id', ID: 'id', PRODUCT_ID: 'productIds', EAN: 'eans' } as const;

export const AttributeGroupType = {
  SYSTEM: 'system_attributes',
  UNASSIGNED: 'unassigned_attributes',
  KEY: 'key_attributes',
} as const;

/**
 * Holds two generations of fields. `customer_label` and `pos_label` are groups with a cut-off
 * inside, and the two `..._display_label` fields are plain texts that `cutOffLabels` falls back to
 * when a group has no readable cut-off. That module types its table with the literal names, so
 * dropping `as const` would stop it from compiling.
 */
export const DeliveryLabelAttribute = {
  CUSTOMER_DELIVERY_DISPLAY_LABEL: 'customer_delivery_display_label',
  CUSTOMER_DELIVERY_DISPLAY_DATE: 'customer_delivery_display_date',
  POS_DELIVERY_DISPLAY_LABEL: 'pos_delivery_display_label',
  POS_LABEL: 'pos_label',
  CUSTOMER_LABEL: 'customer_label',
} as const;

/**
 * The fields inside such a group. The time is read as hours and minutes with optional seconds:
 * '14:30' becomes 52,200,000 ms after the shop's midnight. The label before the cut-off holds
 * while the time is smaller, so at exactly 14:30:00.000 the one after it is already shown.
 */
export const DeliveryCutOffAttribute = {
  DELIVERY_DISPLAY_LABEL_BEFORE_CUT_OFF: 'delivery_display_label_before_cut_off',
  DELIVERY_DISPLAY_LABEL_AFTER_CUT_OFF: 'delivery_display_label_after_cut_off',
  CUTOFF_TIME: 'cutoff_time',
} as const;

/**
 * The codes are the platform's own words and needn't resemble their keys, so look an attribute up
 * by the value.
 */
export const SpecialAttributeCode = {
  /** What the loyalty programme gives for the offer. */
  ACCOUNT_PLUS_BENEFITS: 'konto_korzysci',
  ONLY_ONE_PIECE: 'okres',
} as const;

/**
 * `instructionsOf` takes all values of this table, so an entry added here also appears among an
 * offer's instructions.
 */
export const ProductDocumentAttribute = {
  INSTALLATION: 'schemat_montazu',
  INSTRUCTION: 'instrukcja_obslugi',
} as const;

/** How a group of variants is shown. */
export const OfferViewMode = { DEFAULT: 'DEFAULT', LIST: 'LIST', NAME: 'NAME', PHOTO: 'PHOTO' } as const;
export type OfferViewMode = ValueOf<typeof OfferViewMode>;

/**
 * `NEXT_MODEL` is the one value in lower case. Comparisons are exact, so changing it to look like
 * the others would stop it from matching.
 */
export const RelationType = {
  UPSELL: 'UPSELL',
  ACCESSORY: 'ACCESSORY',
  SIMILAR: 'SIMILAR',
  ACCESSORY_BY_RECEIPT: 'ACCESSORY_BY_RECEIPT',
  HINT_BY_RECEIPT: 'HINT_BY_RECEIPT',
  PRODUCT_CARD_1: 'PRODUCT_CARD_1',
  PRODUCT_CARD_2: 'PRODUCT_CARD_2',
  PRODUCT_CARD_3: 'PRODUCT_CARD_3',
  OUTLET: 'OUTLET',
  RENEWED_PRODUCT: 'RENEWED_PRODUCT',
  DESCRIPTION_BOTTOM: 'DESCRIPTION_BOTTOM',
  COLLECTION_VARIANT: 'COLLECTION_VARIANT',
  SAME_CATEGORY_CROSS_LINK: 'SAME_CATEGORY_CROSS_LINK',
  SPARE_PART: 'SPARE_PART',
  NEXT_MODEL: 'next_model',
} as const;
export type RelationType = ValueOf<typeof RelationType>;

/**
 * No zone can be derived from a relation's type. The cards 1 to 3 are spelled alike in both
 * tables, but `ACCESSORY` is 'accessory' here and 'ACCESSORY' there, and `COLLECTION_VARIANT` is
 * 'outlet_outlet_card'.
 */
export const RelationZone = {
  ACCESSORY: 'accessory',
  PRODUCT_CARD_1: 'PRODUCT_CARD_1',
  PRODUCT_CARD_2: 'PRODUCT_CARD_2',
  PRODUCT_CARD_3: 'PRODUCT_CARD_3',
  OUTLET_CARD: 'outlet_card',
  NEXT_MODEL_CARD: 'next_model_card',
  DESCRIPTION_BOTTOM: 'description_bottom',
  COLLECTION_VARIANT: 'outlet_outlet_card',
  OUTLET_PRODUCT_LIST: 'outlet_product_list',
  SAME_CATEGORY_CROSS_LINK: 'same_category_cross_link',
  SPARE_PART: 'spare_part',
} as const;
export type RelationZone = ValueOf<typeof RelationZone>;

/**
 * `FULLSCREEN` differs from the rest in its case, which an exact comparison has to keep.
 */
export const MediaType = {
  PICTURE: 'PICTURE',
  VIDEO: 'VIDEO',
  PICTURE_360: 'PICTURE_360',
  FULLSCREEN: 'fullscreen',
} as const;

export const DiscountType = {
  TOTAL_VALUE_DISCOUNT: 'total_value_discount',
  PERCENTAGE_DISCOUNT: 'percentage_discount',
} as const;
export type DiscountType = ValueOf<typeof DiscountType>;

export const PriceLabelVersion = { LONG: 'long', SHORT: 'short' } as const;
/**
 * Resolves to 'long' | 'short', so a misspelt version is a compile error.
 */
export type PriceLabelVersion = ValueOf<typeof PriceLabelVersion>;

/** Where the offers of instalments are asked for; ends the path of the request. */
export const InstalmentCalculatorType = {
  DEFAULT: 'default',
  CALCULATOR: 'calculator',
  INSTALLMENT_FORM: 'installment-form/orders',
  LEASING_FORM: 'leasing-form/orders',
  ORDER: 'default/orders',
} as const;
/**
 * Three of the values contain a slash. Encoding one as a single part of a path would turn that
 * slash into %2F and ask for another address.
 */
export type InstalmentCalculatorType = ValueOf<typeof InstalmentCalculatorType>;

/** Why an offer can't join a comparison. */
export const CompareErrorCode = {
  OUTLET_MISMATCH: 'tkz.compare.outlet_mismatch',
  WRONG_TEMPLATE: 'tkz.compare.product_wrong_template',
  TOO_MANY_OFFERS: 'tkz.compare.too_many_offers_to_compare',
  UKNOWNN_EXCEPTION: 'tkz.unknown_exception',
} as const;

/** The group of a gift card's variants that tells plastic from e-mail. */
export const GiftCardVariantLabel = { CARD_TYPE: 'Rodzaj karty' } as const;

/** The control panel's keys of the amounts that a gift card may have. */
export const GiftCardLimitKey = {
  MINIMUM: ControlPanelKeys.GIFT_CARD_MINIMUM_AMOUNT,
  MAXIMUM: ControlPanelKeys.GIFT_CARD_MAXIMUM_AMOUNT,
} as const;

/** Of these groups, compared in lower case, a customer may choose several services at once. */
export const ServiceGroupNames: ReadonlySet<string> = new Set(['hod', 'skl', 'pf', 'tpsp', 'unassigned']);

/**
 * Indexing a type with all its own keys gives the union of its values. That is only useful on
 * tables declared `as const`; without it the values widen and the result is plain `string`, which
 * accepts anything.
 */
type ValueOf<T> = T[keyof T];
