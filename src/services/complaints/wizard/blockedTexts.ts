/*
 * Finds the translation key for the text on why something can't be complained about, first by its
 * kind and then by the reason. Both lookups have a fallback, so a key comes back for unknown
 * values too.
 */
import { Area, ComplaintStatus } from '../constants';

const { REFUND_COMPLAINT, TICKET_COMPLAINT, ORDER, REFUND, CBD } = ComplaintStatus;

/** The keys of what is said where something can't be complained about, by its kind and the reason. */
const TEXTS: Record<string, Record<string, string | undefined> & { default: string }> = {
  [Area.PRODUCT]: {
    [REFUND_COMPLAINT]: 'Complaints.product.alert.complaint',
    [TICKET_COMPLAINT]: 'Complaints.product.alert.ticket.complaint',
    [ORDER]: 'Complaints.product.alert.order',
    [REFUND]: 'Complaints.product.alert.refund',
    [CBD]: 'Complaints.product.alert.cbd',
    default: 'Complaints.product.alert.default',
  },
  [Area.SERVICE]: {
    [REFUND_COMPLAINT]: 'Complaints.service.alert.complaint',
    [TICKET_COMPLAINT]: 'Complaints.service.alert.ticket.complaint',
    [ORDER]: 'Complaints.service.alert.order',
    [REFUND]: 'Complaints.service.alert.refund',
    [CBD]: 'Complaints.service.alert.cbd',
    default: 'Complaints.service.alert.default',
  },
  [Area.DELIVERY]: {
    [REFUND_COMPLAINT]: 'Complaints.delivery.alert.complaint',
    [TICKET_COMPLAINT]: 'Complaints.delivery.alert.ticket.complaint',
    [ORDER]: 'Complaints.delivery.alert.order',
    [REFUND]: 'Complaints.delivery.alert.refund',
    [CBD]: 'Complaints.delivery.alert.cbd',
    default: 'Complaints.delivery.alert.default',
  },
  [Area.PICKUP_POS]: {
    [REFUND_COMPLAINT]: 'Complaints.pickup_pos.alert.complaint',
    [TICKET_COMPLAINT]: 'Complaints.pickup_pos.alert.ticket.complaint',
    [ORDER]: 'Complaints.pickup_pos.alert.order',
    [REFUND]: 'Complaints.pickup_pos.alert.refund',
    [CBD]: 'Complaints.pickup_pos.alert.cbd',
    default: 'Complaints.pickup_pos.alert.default',
  },
};

/**
 * Takes plain strings, so a kind or reason that the table doesn't list is accepted and ends in a
 * fallback.
 */
export function blockedTextKey(kind: string, reason?: string | null): string {
  // An unlisted kind borrows the product texts but keeps its reason: with ORDER it gives
  // 'Complaints.product.alert.order'.
  const texts = TEXTS[kind] ?? TEXTS[Area.PRODUCT];
  // A null or absent reason reads the default entry directly; an unlisted one finds nothing and
  // gets there through the second ??. For Area.SERVICE both give
  // 'Complaints.service.alert.default'.
  return texts[reason ?? 'default'] ?? texts.default;
}
