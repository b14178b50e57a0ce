import type { CartAddressData, CartSummaryAddress } from '@/services/address/contract/records';
import type { SellerCartTransport, TransportGroup, TransportMethod } from '@/services/delivery/contract/records';
import type { MarketplacePayment, PaymentGroup, PaymentMethod } from '@/services/payment/contract/records';
import type { DeliveryPickupPoint, InpostPoint, PointOfSale } from '@/services/points/contract/records';
import type { Offer } from '@/services/product/records';
import type { ServiceFrontParameters, ServicePromotion } from '@/services/productServices/contract/records';
import type {
  AppliedPromoCode,
  GratisCollection,
  GratisEntry,
  PriorityConflict,
  PromotionProposal,
  PromotionToChoose,
} from '@/services/promotions/contract/records';
import type { WarrantyTerms } from '@/services/warranties/contract/records';
import type { CartAlertType, CartItemType, CartLocation, CartServiceType, InvoiceDocumentType } from './constants';

// All amounts are whole grosze.

interface Elements<T> {
  elements?: T[];
}

export type CartIndex = string;

export interface AddToCartRequest {
  /** The retailer's offer needs only its `id`; a seller's also `product_id`, `switches` and `marketplace_sellers`. */
  offer: Pick<Offer, 'id'> & Partial<Offer>;
  quantity?: number;
  transport_type?: string;
  payment_type?: number;
  /** Of a pickup within the hour; passed on unread. */
  ozg?: unknown;
  pos_id?: number | string | null;
  cartIndex?: number;
  gift_card_custom_price?: number;
  gift_card_message?: string;
}

/** The hashes of the new lines; for a set, its products too. */
export type AddToCartResponse = string | string[] | AddedSet | null;

export interface AddedSet {
  hashes: string[];
  separated_items: SetItem[];
}

/** The retailer's own cart. */
export interface CartSummaryData {
  cart_number?: string;
  items_quantity?: number;
  total?: number;
  items_total?: number;
  items_total_without_promotions?: number;
  transport_total?: number;
  /** The surcharge of the payment. */
  payment_total?: number;
  discount_total?: number;
  /** The balance of the gift cards that pay this cart, which may be more than its total. */
  gift_cards_total?: number;
  /** What is left to pay after gift cards and vouchers. */
  remaining_cart_total?: number;
  services_total?: number;
  warranty_total?: number;
  loyalty_program_discount_total?: number;
  loyalty_program_total?: number;
  voucher_for_teacher?: number | null;
  /** Sent back with the order. */
  version?: number;
  promo_codes?: AppliedPromoCode[];
  promotion_services_prices?: ServicePromotionPrice[] | null;
  is_proforma?: boolean;
  invoice_type?: InvoiceDocumentType;
  is_delivery_calendar_selected_day_conflict?: boolean;
  _embedded?: CartResources;
}

export interface CartResources {
  items?: Elements<CartElement>;
  services?: CartServiceRow[];
  transport?: TransportMethod | null;
  transportGroup?: TransportGroup | null;
  payment?: PaymentMethod | null;
  paymentGroup?: PaymentGroup | null;
  accountAddress?: CartSummaryAddress | null;
  transportAddress?: CartSummaryAddress | null;
  billingAddress?: CartSummaryAddress | null;
  billingRecipientAddress?: CartSummaryAddress | null;
  installationSiteAddress?: CartSummaryAddress | null;
  sameTransportAddress?: boolean;
  sameBillingAddress?: boolean;
  /** Something in the cart is fitted on site, so the checkout asks where. */
  displayInstallationAddress?: boolean;
  deliveryInpost?: InpostPoint | null;
  deliveryPos?: PointOfSale | null;
  /** The hours of that day, as a text. */
  selectedTimeRange?: string | null;
  shipmentDate?: string | null;
  deliveryPickupPoint?: DeliveryPickupPoint | null;
  /** The store that fulfils the order. */
  realizePos?: PointOfSale | null;
  excludes?: { block_purchase_with_unfulfilled_qx_box?: boolean; block_purchase_by_private?: boolean };
  account_plus_info?: {
    account_plus_subscription_in_cart?: boolean;
    operator_entered_account_plus_data?: boolean;
    /** The first one is offered. */
    account_plus_subscriptions?: AccountPlusSubscription[];
  };
  splitPayment?: { potential_split_payment?: boolean; status?: boolean | string | null } | null;
  only_private_order?: boolean;
  actions_to_choose?: Elements<PromotionToChoose>;
  actions_to_propose?: Elements<PromotionProposal>;
  priority_conflict?: PriorityConflict | null;
  display_free_transport?: boolean;
  flash_messages?: Elements<{ type: CartAlertType; text: string }>;
}

export interface AccountPlusSubscription {
  product_id?: number;
  offer_id?: number;
  price?: { amount: number };
  benefits?: string[];
}

export interface ServicePromotionPrice {
  /** May come as a text. */
  product_id: number | string;
  promotion_price: number;
  eligible_for_plus_account: boolean;
}

/** A service or warranty of the second generation that is in the cart. */
export interface CartServiceRow {
  id: number;
  /** Of the row itself: it is removed by this. */
  hash: string;
  serviceId: number;
  name: string;
  type: CartServiceType;
  /** The line or set item that it belongs to; a service that stands alone has none. */
  parentHash?: string | null;
  erp_id?: string;
  quantity?: number;
  priceGross?: number;
  frontParameters?: {
    warranty?: WarrantyTerms;
    front_parameter?: ServiceFrontParameters;
    /** For a warranty, its group. */
    configuration_group?: { id?: number; name?: string } | null;
  };
  promotions?: ServicePromotion | null;
}

/** A warranty of one product of a set. */
export type SetWarranty = CartServiceRow & Pick<SetItem, 'offer_id' | 'product_name'>;

/** A line of a cart, the retailer's or a seller's. */
export interface CartElement {
  /** "item" for a product, "subset" for a service that stands alone. */
  type: string;
  index: string | number;
  quantity: number;
  /** Only a seller's line has one. */
  cart_index?: CartIndex;
  cart_item: CartItem;
  sub_items?: CartSubItem[];
  product_set_items_separated?: Elements<SetItem> | null;
}

export interface CartItem {
  hash: string;
  id?: number;
  product_id: number;
  name: string;
  type?: CartItemType;
  /** Of one piece, after every promotion. */
  price_gross: number;
  price_net?: number;
  price_original_gross?: number;
  discount?: { amount: number } | null;
  is_item_in_price?: boolean;
  applied_promo_actions?: AppliedPromoAction[];
  gratis_to_choose_collection?: GratisEntry[];
  gratis_to_choose_v3_collection?: GratisCollection[];
  grouped_discount?: { discount_has_account_plus?: boolean } | null;
  upcoming_price?: Offer['upcoming_price'];
  system_data?: {
    elements?: {
      gift_card_origin_offer_specification?: { data: { variant_id: number } };
      warehouse?: { data?: unknown };
      discount_only_from_gratis_subitem?: { data: unknown };
    };
  };
  _embedded: { offer: Offer; promotion_price?: unknown };
}

export interface AppliedPromoAction {
  id?: number;
  code?: string | null;
  is_price_before_code?: boolean;
}

/** A gift, or a service of the first generation, attached to a line. */
export interface CartSubItem {
  id?: number;
  hash: string;
  type: string;
  name?: string;
  product_id?: number;
  price_gross: number;
  price_net?: number;
  /** Of all its pieces. */
  total?: number;
  is_item_in_price?: boolean;
  applied_promo_actions?: AppliedPromoAction[];
  _embedded?: { offer?: Offer };
}

export interface SetItem {
  hash: string;
  offer_id: number;
  product_id?: number;
  product_name: string;
}

/** The whole cart, as one step of the checkout reads it. */
export interface MarketplaceCartStep {
  carts: SellerCart[];
  legacy_cart: CartSummaryData | null;
  /** Chosen for the sellers' carts. */
  payment: MarketplacePayment | null;
  summary: MarketplaceStepSummary | null;
  addresses: CartAddressData[];
  parameters: Record<string, unknown> | null;
  /** Sent back with the order, which is refused when the cart has changed since. */
  checksum: string;
}

export interface MarketplaceStepSummary {
  products_total?: number;
  transport_total?: number;
  payment_total?: number;
  discount_total?: number;
  total?: number;
  marketplace_total?: number;
  /** The retailer's cart with its delivery. */
  legacy_total?: number;
  legacy_products_and_services_total?: number;
}

export interface SellerCart {
  cart_index: CartIndex;
  seller: CartSeller;
  items: SellerCartItem[];
  transport: SellerCartTransport | null;
  total: number;
  /** Days. */
  lead_time_to_ship?: number | null;
}

/** A cart names its seller by `id`, an offer by `identifier`. */
export interface CartSeller {
  id?: string | number;
  identifier?: string;
  name: string;
  /** The seller's path in the shop. */
  website_route?: string;
  /** True for the retailer. */
  isDefault?: boolean;
}

export interface SellerCartItem {
  /** The product. */
  item_id: string | number;
  /** Serves as the line's hash. */
  item_key: string;
  quantity: number;
  price: number;
}

export interface CartAlert {
  id: string | number;
  /** Absent for alerts of the whole cart. */
  cart_id?: CartIndex | null;
  /** HTML. */
  alert: string;
  headline?: string | null;
  extended_message?: string | null;
  cart_alert_type_enum: string;
}

/** Why a step was refused. */
export interface StepErrorData {
  /** Where the customer has to go back to. */
  to_step?: CartLocation | null;
  need_recalculate?: boolean;
  error_code?: string;
}

export interface CartTotals {
  products: number;
  services: number;
  warranty: number;
  transport: number;
  payment: number;
  discount: number;
  loyaltyDiscount: number;
  loyaltyCard: number;
  /** What the gift cards pay; never more than the retailer's cart costs. */
  giftCardsTotal: number;
  /** What a teacher's voucher pays. */
  voucher: number;
  /** What is left after them. */
  total: number;
}

/** A payment of the order, as the summary shows it. */
export interface PaymentMethodData {
  name: string;
  amount: number;
  icon: string | null;
  bank: { name: string | null; icon: string | null };
}

export interface TeacherVoucherData {
  name: string;
  amount: number;
  remainingAmount?: number;
  summaryText: string;
  additionalText?: string;
  icon: string;
}

export interface MiniCartSummary {
  items_quantity: number;
  total: number;
  items: { product_id: number; quantity: number; price: number }[];
  services: { type: string; service_id: number; quantity: number; price: number; ref_number: string }[];
  cart_indexes: CartIndex[];
}

export interface ShareResult {
  /** A `CartShareResult`, or a `CartShareMessageKey`. */
  status: string;
  /** For the customer. */
  message: string;
}

export interface ServicePair {
  serviceId: number;
  parentHash: string;
}

/** The lines by the delivery that they would come with; its reader knows the rest. */
export type GroupedItems = Record<string, unknown>;
