import type { CartIndex } from '@/services/cart/contract/records';

/** The switches of a transport; all are texts. */
export interface TransportFrontParameters {
  /** "true": the cart must know a postcode first. */
  postcode_required?: string;
  /** "1": the postcode is checked against the cities that the transport serves. */
  check_post_code_address_2_0?: string;
  /** "true": the customer chooses a day. */
  calendar_required?: string;
  /** A number but zero: the parcel may wait in a store's QXBox. */
  show_qx_box?: string;
  /** "true": the store that realises the order is shown. */
  show_realize_pos?: string;
  delivery_additional_text?: string;
  /** A number but zero: the goods come by e-mail. */
  digital_transport?: string;
  /** "true": the one-hour pickup is offered for carts of several pieces too. */
  ozg_encouragement_many_products?: string;
  minimal_stock_for_encouragement?: string;
  /** "true" in any letter case: the delivery address is the main one. */
  block_different_addresses?: string;
  do_not_override_default_address?: string;
  /** As texts about the postcode call the transport. */
  transport_name?: string;
  calendar_for_refund?: string;
  check_post_code_address?: string;
  transport_text?: string;
  name_ps?: string;
  description_ps?: string;
  pdf_refund_form?: string;
}

export interface TransportMethod {
  id: number;
  /** A `TransportCode`. */
  code: string;
  /** A `TransportTypeCode`. */
  type: { code: string };
  name?: string;
  display_name: string;
  /** May hold markup. */
  description?: string | null;
  amount: number;
  icon?: string | null;
  discount?: {
    available_loyalty_price?: number | null;
    loyalty_program_crossed_price?: number | null;
    loyalty_program_discount?: number | null;
  } | null;
  postcode_required?: boolean;
  show_transport_address?: boolean;
  front_parameters?: TransportFrontParameters;
}

/** What the retailer's own cart is delivered by. Its id is not its method's. */
export interface TransportGroup {
  id: number;
  name: string;
  sort_order: number;
  default_group: boolean;
  description?: string | null;
  /** The longer explanation, as markup. */
  description_label?: string | null;
  /** In practice one. */
  transport: TransportMethod[];
}

export interface SellerTransportMethod {
  id: number;
  name: string;
  /** A `TransportTypeCode`; it also serves as the code. */
  type: string;
  price: number;
  icon?: string | null;
  description?: string | null;
  description_label?: string | null;
  front_parameters?: TransportFrontParameters;
}

export interface SellerCartTransports {
  cart_index: CartIndex;
  transports: SellerTransportMethod[];
}

/** The transport that a seller's cart has. */
export interface SellerCartTransport {
  id: number;
  type: string;
  name: string;
  price: number;
  point: SellerTransportPoint | null;
  front_parameters?: TransportFrontParameters;
}

export interface SellerTransportPoint {
  id: string;
  name: string;
  city: string;
  street: string;
  house_number: string;
  post_code: string;
  latitude: number;
  longitude: number;
  description: string;
  payment_type?: string;
  payment_available?: boolean;
  opening_hours?: string;
}

/** A point of one of the customer's earlier orders. */
export interface RememberedPickupPoint {
  pickup_point_id: string;
  integration_code?: string;
  details: {
    town?: string;
    street?: string;
    /** Of lockers and stores. */
    house_nr?: string;
    /** Of all other points. */
    house_no?: string;
    apartment_nr?: string;
    post_code?: string;
    lat?: number;
    lng?: number;
    description?: string;
    name?: string;
  };
  place_configuration?: { display_as_qxbox?: boolean; qxBoxCode?: string };
}

export interface RememberedPointsFilter {
  /** A `TransportTypeCode`. */
  type?: string | null;
  useVersionV2?: boolean;
}

/** One tile of the transport step: a group of the own cart, or a transport of a seller's. */
export interface TransportRadioBlockItem {
  id: number;
  name: string;
  displayName: string | null;
  code: string | null;
  description: string | null;
  drawerText: string | null;
  price: number | null;
  icon: string | null;
  customIcon: boolean;
  showEmptyPrice: boolean;
  plusAccountDiscount: number | null;
  plusAccountCrossedPrice?: number | null;
  availablePlusAccountPrice?: number | null;
  nameParam?: string;
  isSelected?: boolean;
  isDeliverable: boolean;
  isCourierType?: boolean;
  additionalText?: string | null;
  front_parameters?: TransportFrontParameters;
  /** The own cart's tiles have none. */
  cartIndex?: CartIndex | null;
  checkedItem?: number | null;
}

/** For which cart and transport a point is being chosen. */
export interface ActivePickupContext {
  /** Null for the own cart. */
  cartIndex: CartIndex | null;
  transportCode: string | null;
  /** Of the seller's transport. */
  transportId: number | null;
}

export interface CalendarPrice {
  amount: number;
  currency: string;
}

export interface DeliveryTimeRange {
  id: number;
  label: string;
  /** "8:00 - 12:00" */
  time: string;
  price: CalendarPrice;
}

export interface DeliveryTimeRangeGroup {
  id?: number;
  /** What the groups are sorted by. */
  service_day_time_interval: string;
  label: string;
  description?: string | null;
  time_range: { elements: DeliveryTimeRange[] };
}

export interface DeliveryCalendarDay {
  id: number;
  /** Begins with the date, "2026-03-17". */
  day: string;
  /** Calendar 0 joins its weekends by other rules. */
  calendar_id: number;
  is_combined_day: boolean;
  disabled: boolean;
  /** The day that the cart has. */
  active: boolean;
  postscript?: string | null;
  /** The surcharge. */
  price?: CalendarPrice | null;
  loyalty_program_crossed_price?: number | null;
  selected_time_range_id?: number | null;
  time_range_grouped?: { elements: DeliveryTimeRangeGroup[] } | null;
  /** "is-today", "is-tomorrow", "is-dayAfterTomorrow", "is-saturday", "is-weekend", or a colour. */
  day_color?: string | null;
  day_text_color?: string | null;
  day_price_color?: string | null;
}

export interface IncompatibleService {
  name: string;
  /** Of the cart line that carries it. */
  parent_hash: string;
}

/** The services of the own cart that its transport can't bring. */
export interface ServicesCompatibilityConflict {
  /** The id of the transport group that can. */
  compatible_transport_method_id?: number | null;
  incompatible_cart_item_collection?: {
    incompatible_cart_items?: {
      service?: { elements: IncompatibleService[] };
      service_v2?: { elements: IncompatibleService[] };
    };
    parent_cart_items?: { elements: Record<string, { name: string; image_url?: string | null }> };
  };
}
