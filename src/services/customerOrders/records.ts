import type { OrderStage, RefundKind } from '@/services/customer/OrderListConstants';
import type { Offer } from '@/services/product/records';

// An order comes in two shapes: short in lists, whole by itself. `readOrder` tells them apart and reads both.
// Amounts are whole grosze, dates the platform's texts; any member may be missing.

export const OrderFrontendStatus = {
  UNPAID: 'frontend_payment_handling',
  REALIZED: 'frontend_realized',
  CANCELED: 'frontend_canceled_or_not_relized',
  ON_THE_WAY: 'frontend_on_the_way',
} as const;

export const OrderItemType = { SET: 'set', SINGLE: 'single', SUBSET: 'subset', PROMO: 'promo' } as const;

/** What a pickup code opens. */
export const OrderQRCodeType = {
  QX_BOX: 'qx_box_qr_code',
  SHOP: 'npws_order_received_qr_code',
  /** An order that is ready within the hour. */
  QXSK: 'order_number',
} as const;

export interface OrderStatusRecord {
  name?: string;
  color_hash?: string;
  status_code?: string;
  status_type?: OrderStage;
  /** Since when the order has it; only of a whole order. */
  create_date?: string;
}

export interface OrderInvoice {
  type: string;
  hash: string;
}

interface OrderBase {
  id: number;
  number: string;
  unique_hash: string;
  created_at?: string;
  total?: number;
  is_payment_change_eligible?: boolean;
  refund_data?: { has_refund?: boolean; has_complaint?: boolean };
  invoices?: { elements?: OrderInvoice[] };
  is_advance_invoice?: boolean;
  invoice_hashes?: string[];
  /** Base64 of an SVG. */
  qr_code?: { pick_up?: { type?: string; qr_code_base64?: string; pin?: string } } | null;
}

interface CancellationState {
  is_during_cancellation?: boolean;
  cancellation_possibility?: boolean;
}

interface TrackingLinks {
  elements?: { link?: string }[];
}

export interface CustomerOrderListItem {
  name: string;
  thumbnail?: string;
  product_id?: number;
  type?: string;
  is_outlet?: boolean;
  is_standard_item?: boolean;
}

/** An order in a list. */
export interface CustomerOrderListEntry extends OrderBase {
  seller?: { name?: string | null } | null;
  items?: CustomerOrderListItem[];
  /** Of technical orders only. */
  parent_order_unique_hash?: string | null;
  _embedded?: CancellationState & { status?: OrderStatusRecord; trackingLinks?: TrackingLinks };
}

/** The status groups that a customer's orders fall into. */
export interface OrderStatusGroupFilter {
  id: number;
  name: string;
  order_count: number;
}

export interface CustomerOrderList {
  elements: CustomerOrderListEntry[];
  /** Whatever status group is chosen. */
  total_count?: number;
  orders_filters?: OrderStatusGroupFilter[];
}

export interface OrderContact {
  first_name?: string;
  last_name?: string;
  street?: string;
  house_number?: string;
  apartment_number?: string | null;
  postcode?: string;
  city?: string;
  email?: string;
  phone_number?: string;
}

/** What lines and all that belongs to them have of returns and complaints. */
export interface RefundedItem {
  refunds?: { type: RefundKind; hash?: string }[];
  refund_data?: Partial<Record<RefundKind, string[]>>;
}

interface PricedItem extends RefundedItem {
  id?: number;
  name?: string;
  /** Of one piece. */
  price?: number;
  total?: number;
  grouped_discount?: { discount_has_account_plus?: { amount?: number } };
}

export interface OrderedProduct extends PricedItem {
  image?: string;
  product_id?: number;
  _embedded?: { offer?: Offer };
}

/** A service, a warranty or a product of a set. */
export interface CustomerOrderSubItem extends PricedItem {
  id: number;
  quantity?: number;
  _embedded?: {
    offer?: Pick<Offer, 'system_attributes'>;
    service?: { type?: string; warranty?: { duration?: number } | null };
  };
}

export interface CustomerOrderItem {
  type?: string;
  quantity?: number;
  order_item?: OrderedProduct;
  sub_items?: CustomerOrderSubItem[];
}

/** A whole order. */
export interface CustomerOrder extends OrderBase {
  status: OrderStatusRecord;
  payment?: { display_name?: string };
  partially_paid_name?: string | null;
  transport?: {
    code?: string;
    display_name?: string;
    front_parameters?: { show_qx_box?: string | number; qxbox_order?: string | number };
  };
  transport_address?: OrderContact;
  account_address?: OrderContact;
  seller?: { id?: string | number; name?: string; is_marketplace?: boolean } | null;
  items?: { elements?: CustomerOrderItem[] };
  items_total?: number;
  services_total?: number;
  warranty_total?: number;
  transport_total?: number;
  discount_total?: number;
  loyalty_program_discount_total?: number;
  qx_box_pickup_code?: string | number | null;
  is_proforma_invoice_link_possible_to_display?: boolean;
  order_receipt_to_download?: boolean;
  /** The order can be returned today. */
  return_allowed?: boolean;
  /** Its status is one in which returns are offered. */
  return_allowed_by_status?: boolean;
  trackingLinks?: TrackingLinks;
  _embedded?: CancellationState & { delivery_date?: string | null; status?: OrderStatusRecord };
}

export interface OrderHistoryEntry {
  status_name: string;
  status_code?: string;
  created_at: string;
}

export interface OrderDocumentFile {
  filename: string;
  blob: Blob | null;
}

export interface OrdersFilter {
  phrase?: string;
  orders_status_groups?: number[];
  orders_numbers?: string[];
}

export interface OrdersPage {
  page?: number;
  limit?: number;
  /** So many pages from that one on. */
  pages?: number;
}

export interface CancellationAnswer {
  message?: string;
  orderNumber?: string;
}

/** What a tracked order tells of a shipment. */
export interface ShipmentTrace {
  speditor?: { code?: string; name?: string } | null;
  order_tracking_numbers?: { name: string; link?: string }[];
}
