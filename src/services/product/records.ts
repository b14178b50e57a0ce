import type {
  AvailabilityName,
  DiscountType,
  OfferAvailabilityType,
  OfferServiceType,
  OfferViewMode,
  RelationType,
  RelationZone,
} from './offer/offerValues';

/** Amounts are whole grosze. */
export interface Money {
  amount: number;
  currency: string;
}

/** An object that may lack any of its members. */
type Embedded = Partial<OfferResources>;

/**
 * A product offer, as every screen reads it. Which members a record has depends on the fields that
 * were asked for: readers treat a missing member like an empty one. Prices are whole grosze.
 */
export interface Offer {
  id: number;
  product_id: number;
  name: string;
  /** The path in the shop. */
  link?: string;
  type?: OfferServiceType;
  /** What kind of service a service offer is. */
  service_type?: OfferServiceType;
  internal_code?: string;
  stock_shipment?: number;
  stock_shop?: number;
  /** Takes the place of the stock in trimmed records: more than one piece can be sent. */
  test_add_to_cart?: boolean;
  is_product_set?: boolean;
  is_outlet?: boolean;
  is_renewed?: boolean;
  /** The indexes of a product that stands for several. */
  grouped_identifiers?: { erp_id?: string[]; pre_index?: string[] };
  /** The product can only be looked at yet: the text says why. */
  preview_info?: string | null;
  /** A product of the stores can be ordered from one. */
  is_szs_available?: boolean;
  available_in_store?: boolean;
  has_accessory?: boolean;
  has_accessory_group?: boolean;
  has_warranties?: boolean;
  has_sets?: boolean;
  has_screen_protection_services?: boolean;
  product_list_relation?: { product_ids: number[]; url?: string } | null;
  /** The place among the variants of its group. */
  sort_value?: number;
  description?: string;

  price_gross?: number;
  price_net?: number;
  /** Only the offer of a cart's line has these two. */
  club_price?: number | null;
  promotion_app_prices?: Offer['app_prices'];
  discount?: { old_price: Money; value: Money } | null;
  promotionPricesSalesChannel?: { app?: ChannelPrices | null; web?: ChannelPrices | null } | null;
  /** The price outside its set. */
  salesPanelPrice?: number;
  /** A price for the application's customers only. */
  app_prices?: { price: number; code: string; end_date: string } | null;
  /** The lowest price of the last 30 days. */
  omnibus_price_app?: number | null;
  omnibus_price_web?: number | null;
  producer_price?: number | null;
  upcoming_price?: { value: number; date: string; hour: string } | null;
  /** Comes before every other price. */
  b2b?: { price: number } | null;
  unit_price_app?: UnitPrice | null;
  unit_club_price_app?: UnitPrice | null;
  unit_use_price_app?: UsePrice | null;
  unit_use_club_price_app?: UsePrice | null;
  /** By the variant's name. */
  variant_unit_price_app?: Record<string, UnitPrice & { label: string }> | null;

  availability?: OfferAvailability;
  system_attributes?: OfferAttribute[];
  unassigned_attributes?: OfferAttribute[];
  key_attributes?: OfferAttribute[];
  /** The short list on tiles. */
  menu_item_attributes?: OfferAttribute[];
  attributes?: OfferAttribute[];
  specification?: { name: string; attributes: OfferAttribute[] }[];

  /** Addresses of pictures. */
  gallery?: string[];
  /** Decides alone what the gallery shows, when there is any. */
  multimedia_order?: { attribute_code: string; attribute_value: string }[];
  emblems?: OfferEmblem[];
  /** The address of a picture that a recommendation lays over the photo. */
  installmentEmblem?: string;
  /** A flag is set when its member is true. */
  flags?: Record<string, boolean | undefined>;
  switches?: {
    marketplace?: boolean;
    showProductPrice?: boolean;
    showAvailabilityNameInCart?: boolean;
    isDigitalDistribution?: boolean;
  };
  whatYouGains?: OfferGain[];
  categories?: OfferCategory[];
  variants?: OfferVariantGroup[];
  marketplace_sellers?: OfferSeller[];
  _embedded?: Embedded;
}

export interface OfferResources {
  promoPrice: { club_price?: number | null };
  opinionsAvegares: OpinionsAverages;
  /** The same as `opinionsAvegares`, in some answers. */
  opinionsAverages: OpinionsAverages;
  relations: { type: RelationType; zone: RelationZone; offers: Offer[] }[];
  bestPaymentBankOffer: BankOffer;
  pickupDate: PickupDate;
  /** True when the offer can be collected in a store within the hour. */
  ozg: { status: boolean };
  /** The time of day until which an express order arrives today. */
  expressOrderFinalHour: string;
  postscripts: { elements: OfferPostscript[] };
}

/** The promotions of one sales channel. */
export interface ChannelPrices {
  /** The price with a code. */
  _for_action_price?: {
    code: string;
    code_price?: Money | null;
    date_to?: string;
    /** A promotion of so many pieces; without remaining ones it is over. */
    hot_deal?: { quantity_promoted: number; remaining_quantity: number } | null;
    _discount_info?: DiscountInfo[];
  } | null;
  club_price?: Money | null;
  /** The code's price after its last piece was sold. */
  _exhausted_price_with_code?: { code_price: Money } | null;
  _sales_panel_price?: { _discount_info?: DiscountInfo[] } | null;
}

export type ActionPrice = NonNullable<ChannelPrices['_for_action_price']>;

export interface DiscountInfo {
  info_type: DiscountType;
  value: number;
}

/** The price of a unit of measure. */
export interface UnitPrice {
  price: number;
  currency: string;
  unit: string;
  /** "prefix" puts the unit before the variant's name. */
  display_location_of_unit?: string;
}

/** The price of one use, as of a washing tablet. */
export interface UsePrice {
  amount: number;
  currency: string;
  name: string;
  calculate_details: string;
}

export interface OfferAvailability {
  id?: number;
  /** Decides how the offer is shown. */
  name: AvailabilityName;
  display_name?: string;
  color_hash?: string;
  type?: OfferAvailabilityType;
}

export interface OfferAttribute {
  id?: number;
  name: string;
  /** The attribute's code. */
  original_name: string;
  is_hint_long?: boolean;
  values: string[];
  extended_values?: OfferAttributeValue[];
}

export interface OfferAttributeValue {
  id: number;
  name: string;
  /** HTML. */
  hint?: string | null;
  /** The listing of products that have this value. */
  filter_link?: string | null;
}

/** An attribute, or one of its values, as the product information system explains it. */
export interface PimAttribute {
  id: number;
  name: string;
  /** HTML. */
  hint?: string | null;
  filter_link?: string | null;
}

/** A short note beside the price. Its texts are HTML. */
export interface OfferPostscript {
  place: string;
  zone?: string;
  content: string;
  name?: string;
  tooltip?: string | null;
}

export interface OfferEmblem {
  id: number;
  name: string;
  place: string;
  zone: string;
  /** HTML. */
  content: string;
  tooltip?: string;
  content_images?: string[];
  /** What analytics calls it, where that isn't its name. */
  gtm_name_ads?: string;
  /** Its first entry takes the place of the content above a name. */
  above_name_search?: string[];
  url?: string;
  campaign_id?: number;
  page_id?: number;
}

export interface OfferGain {
  title: string;
  headline: string;
  image: string;
  link: string;
  campaign_id: number;
  page_id: number;
}

export interface OfferCategory {
  id: number;
  name: string;
  main_category: boolean;
  route: string;
  /** The settings of the category that were asked for. */
  attributes?: { id: number; code: string; name: string; value: string }[];
}

export interface OfferVariantGroup {
  label: string;
  display_method: OfferViewMode;
  /** Not shown with a single variant. */
  hide_single_value?: boolean;
  show_unit_price?: boolean;
  show_price_diff?: boolean;
  type?: string;
  /** By the text shown for the variant. */
  offers: Record<string, Offer & { price_diff?: number; unit_price?: UnitPrice | null }>;
}

export interface OfferSeller {
  /** "0" is the retailer. */
  identifier: string;
  name: string;
  isDefault?: boolean;
  link: string;
  minimum_shipping_price?: number;
}

export interface OpinionsAverages {
  /** Of 5. */
  average: number;
  count: number;
  variants?: RatedProduct[];
  componentsOfSet?: RatedProduct[];
}

interface RatedProduct {
  /** The ERP identifier. */
  id: number | string;
  attributes: { attribute_name: string; attribute_value: string }[];
}

/** The best offer of instalments. */
export interface BankOffer {
  installment_amount: Money;
  installments_number: number;
  interest_on_loan: number;
  display_strategy: number;
  general_information?: string;
  marketing_note?: string;
  has_marketing_note_highlighted?: boolean;
  prefix?: string;
  suffix?: string;
  provider_id?: number;
  option_id?: number;
}

export interface PickupDate {
  customer_delivery_display_label?: string;
  customer_delivery_display_date?: string;
  pos_delivery_display_label?: string;
  pos_label?: CutOffLabel;
  customer_label?: CutOffLabel;
}

/** The text changes at a time of day. */
export interface CutOffLabel {
  delivery_display_label_before_cut_off: string;
  delivery_display_label_after_cut_off: string;
  cutoff_time: string;
}
