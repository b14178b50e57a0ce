import { OrderStage } from '@/services/customer/OrderListConstants';
import {
  type CustomerOrder,
  type CustomerOrderListEntry,
  OrderFrontendStatus,
  type OrderInvoice,
  OrderQRCodeType,
  type OrderStatusRecord,
} from './records';

export type AnyOrder = CustomerOrder | CustomerOrderListEntry;

/** What an order's actions depend on, whichever shape it has. */
export interface OrderFacts {
  status: OrderStatusRecord;
  isFinal: boolean;
  isRealized: boolean;
  isBeingCancelled: boolean;
  /** It is on its way, or soon will be. */
  isAwaited: boolean;
  /** From the payment on, until somebody cancels it. */
  isFollowable: boolean;
  isCancellable: boolean;
  isPayable: boolean;
  /** Without services, sets' parts and repetitions. */
  productIds: number[];
  trackingLink?: string;
  invoices: OrderInvoice[];
  /** Its invoices are shown as a list. */
  hasAdvanceInvoices: boolean;
  invoiceHash?: string;
  hasProforma: boolean;
  /** It is picked up from a QXBox; the code may come later. */
  hasQXBoxPickup: boolean;
  qxBoxCode?: string;
  shopCode?: string;
}

const WITHOUT_PARCEL: (string | undefined)[] = [OrderFrontendStatus.UNPAID, OrderFrontendStatus.CANCELED];
/** By then an order has come. */
const LONGEST_WAY = 14 * 24 * 3_600_000;

/** Whole orders have their status at the top. */
export function isWholeOrder(order: AnyOrder): order is CustomerOrder {
  return 'status' in order && Boolean(order.status);
}

export function readOrder(order: AnyOrder): OrderFacts {
  const { qr_code, invoices } = order;
  const embedded = order._embedded ?? {};
  const isWhole = isWholeOrder(order);
  const status = { ...embedded.status, ...(isWhole && order.status) };
  const links = isWhole ? order.trackingLinks : order._embedded?.trackingLinks;
  const elements = invoices?.elements ?? [];
  const { type, qr_code_base64: code } = qr_code?.pick_up ?? {};
  const hasQXBoxPickup = type === OrderQRCodeType.QX_BOX;
  const isBeingCancelled = embedded.is_during_cancellation === true;
  const isFinal = status.status_type === OrderStage.FINAL;
  const isFollowable = !isBeingCancelled && !WITHOUT_PARCEL.includes(status.status_code);
  return {
    status,
    isFinal,
    isRealized: status.status_code === OrderFrontendStatus.REALIZED,
    isBeingCancelled,
    isAwaited: isFollowable && !isFinal,
    isFollowable,
    isCancellable: embedded.cancellation_possibility === true && !isBeingCancelled,
    isPayable: order.is_payment_change_eligible === true && !isBeingCancelled,
    productIds: productIdsOf(order),
    trackingLink: links?.elements?.[0]?.link,
    invoices: elements,
    hasAdvanceInvoices: order.is_advance_invoice === true && elements.length > 0,
    invoiceHash: order.invoice_hashes?.[0],
    hasProforma: isWhole && order.is_proforma_invoice_link_possible_to_display === true,
    hasQXBoxPickup,
    qxBoxCode: hasQXBoxPickup ? code : undefined,
    shopCode: type === OrderQRCodeType.SHOP || type === OrderQRCodeType.QXSK ? code : undefined,
  };
}

function productIdsOf(order: AnyOrder): number[] {
  const { items } = order;
  const ids = Array.isArray(items)
    ? items.filter((item) => item.is_standard_item).map((item) => item.product_id)
    : (items?.elements ?? []).map((item) => item.order_item?.product_id);
  return [...new Set(ids.filter((id) => id !== undefined && id > 0))] as number[];
}

/**
 * There is something to complain about: it has come, or should have. Without a word on how far an order is, that is
 * left to the platform.
 */
export function isComplainable(
  { status_code: code, status_type: stage }: OrderStatusRecord,
  created = '',
  now = Date.now(),
): boolean {
  if (WITHOUT_PARCEL.includes(code)) return false;
  if (stage === undefined || stage === OrderStage.FINAL) return true;
  return now > new Date(created).getTime() + LONGEST_WAY;
}
