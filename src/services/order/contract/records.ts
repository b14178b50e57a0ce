import type { CartElement, CartSummaryData, SellerCart } from '@/services/cart/contract/records';
import type { EAddressType } from '@/services/payment/contract/checkoutEnums';
import type { FrontParameters } from '@/services/payment/contract/records';
import type { Offer } from '@/services/product/records';
import type { UIAlertType } from '@/services/ui/enums';

// All amounts are whole grosze.

export enum OrderType {
  ORDER = 'order',
  INQUIRY = 'inquiry',
  MARKETPLACE = 'marketplace',
}

export enum OrderItemType {
  SET = 'set',
  SINGLE = 'single',
  SUBSET = 'subset',
  PROMO = 'promo',
}

/** Everything that one checkout made. */
export interface FinishedOrders {
  orders: PlacedOrder[];
  payments: PlacedOrderPayment[];
}

/** As it is kept on the phone. */
export interface KeptCheckout {
  hash: string;
  /** The customer was asked about it after a start. */
  wasOffered?: boolean;
  /** Of its orders the one, by its own hash, whose payment page was opened last. */
  paidOrder?: string;
}

export interface UnpaidCheckout {
  hash: string;
  /** Before all else the code of a teacher's voucher is to be given; what is due then isn't known yet. */
  awaitsVoucher: boolean;
  /** Of the orders that the money is for. */
  numbers: string[];
  toPay: number;
  /** It was paid while nobody was looking. */
  isPaid: boolean;
  /** The application has nothing to collect, and says where the money goes. */
  isTransfer: boolean;
  /** A bank decides on it, and may have the application already. */
  isApplication: boolean;
}

export interface PlacedOrder {
  order_id: number;
  order_number: string;
  order_type: `${OrderType}`;
  /** Of this one order; the orders of a checkout also share a hash. */
  unique_hash: string;
  /** Absent for the retailer. */
  seller?: { id: string | number; name?: string } | null;
  items: PlacedOrderItem[];
  order_amount?: { total: number };
  transport_code?: string;
  transport_name?: string;
  client_type?: string;
  totals?: { key: string; value: number }[];
}

export interface PlacedOrderItem {
  product_id?: number | null;
  hash?: string;
  name?: string;
  /** "SERVICE_V2" for a service. */
  type_name: string;
  erp_id?: string;
  price?: number;
  club_price?: number | null;
  quantity: number;
  subitems?: PlacedOrderItem[];
  /** Only a service has these. */
  serviceId?: number;
  type_service?: string;
  priceGross?: number;
  total?: number;
  /** Of the item that it was bought with. */
  parent_hash?: string;
}

/** One payment may pay several orders. */
export interface PlacedOrderPayment {
  payment_id: number;
  payment_name?: string;
  payment_type?: string;
  payment_integration?: string;
  payment_icon_mobile?: string;
  front_parameters?: FrontParameters;
  order_ids: number[];
  to_pay: number;
  /** "waiting_for_payment", "paid" or "cancelled". */
  payment_status_code: string;
  payment_total: { amount: number };
  /** What is charged, where that isn't the total. */
  original_transaction_amount?: number | null;
  wire_transfer_details?: WireTransferDetails | null;
  voucher_for_teacher?: number | null;
}

export interface WireTransferDetails {
  account_number: string;
  transfer_title: string;
  recipient?: {
    name: string;
    street: string;
    building_number: string;
    apartment_number?: string | null;
    postcode: string;
    city: string;
  };
}

export interface MpsPaymentDetails {
  status: 'approved' | 'rejected' | 'in_progress' | 'error' | 'in_process';
}

/** The carts as they were when the order was placed. */
export interface PlacedCartsSnapshot {
  carts: SellerCart[];
  legacy_cart: CartSummaryData | null;
  /** The store of a one-hour pickup handed out nothing more on that day. */
  isShopClosed?: boolean;
}

/** One of the orders that the retailer's cart will become. */
export interface SplitOrder {
  items: CartElement[];
}

/** What a step of the checkout shows above its content. */
export interface StepperCommonError {
  /** A text key. */
  error: string;
  type: `${UIAlertType}`;
  /** The name of the view that shows it. */
  place: string;
  displayed?: boolean;
  /** It is about an order, certain or not, that whoever is logged in finds among theirs. */
  isOrderPlaced?: boolean;
}

/** An order that left the phone, and of which no answer has come: the platform may have taken it. */
export interface UnansweredOrder {
  /** When it was sent. */
  time: number;
  /** Its payment would have begun with the answer. */
  isPaidAhead: boolean;
}

/** An order as the screens that pay one order at a time hold it. */
export interface OrderRecord {
  id: number;
  number: string;
  unique_hash: string;
  /** Of all orders of its checkout. */
  order_hash?: string;
  total: number;
  to_pay: number;
  /** Where it is paid by a transfer from the customer's own bank. */
  order_wire_transfer_details?: WireTransferDetails;
  payment: {
    id: number;
    name?: string;
    display_name?: string;
    icon?: string;
    icon_mobile?: string;
    type: { code: string; integration?: string };
    strategies?: string[];
    front_parameters?: FrontParameters;
  };
}

/** An order of the retailer's cart alone, as analytics are told of it. */
export interface AnalyzedOrder extends OrderRecord {
  order_type?: `${OrderType}`;
  tax_total?: number;
  transport_total?: number;
  items?: { elements: AnalyzedOrderElement[] };
}

export interface AnalyzedOrderElement {
  type?: `${OrderItemType}`;
  quantity: number;
  order_item: {
    name?: string;
    product_id?: number;
    price: number;
    ref_number?: string;
    _embedded?: { offer?: Offer | null };
  };
  sub_items?: AnalyzedSubItem[];
}

/** A service or a part of an element. Prices are whole grosze. */
export interface AnalyzedSubItem {
  name?: string;
  /** Of one piece. */
  price?: number;
  total?: number;
  quantity?: number;
  ref_number?: string;
  /** A part of a set has the set's own number. */
  set_index?: string;
  _embedded?: {
    offer?: Offer | null;
    /** Only the second generation has one. */
    service?: { type?: string; warranty?: { external_code?: string; payment_type?: string } | null } | null;
  };
}

/** The orders of one payment, standing in for a single order. */
export interface SimpleOrderRecord extends OrderRecord {
  multi_payment: boolean;
  voucher_for_teacher?: number;
  orders: PlacedOrder[];
  transport: { code?: string };
  items: PlacedOrderItem[];
}

/** An order as analytics are told of it; its totals stand beside these members under their keys. */
export interface PurchaseOrderData {
  [total: string]: unknown;
  order_id: number;
  order_number: string;
  order_type: string;
  payment_total: number;
  account_address: { address_type: string };
  items: (PlacedOrderItem & { offer?: Offer })[];
  services: PlacedOrderItem[];
  payment: { display_name: string };
  transport: { display_name: string };
}

export type InfoBoxRole = `${EAddressType}` | 'shipping_point' | 'legacy_shipping';

/** Of a pickup point, `company_name` is the carrier, `first_name` the transport and `last_name` the point's code. */
export interface InfoBoxAddress {
  address_type: InfoBoxRole;
  client_type?: string | null;
  first_name?: string | null;
  last_name?: string | null;
  company_name?: string | null;
  nip?: string | null;
  email?: string | null;
  phone?: string | null;
  phone_prefix?: string | null;
  street?: string | null;
  house_number?: string | null;
  apartment_number?: string | null;
  postcode?: string | null;
  city?: string | null;
  country?: string | null;
  description?: string | null;
}
