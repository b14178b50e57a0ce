import { shopDate } from '@/services/common/shopTime';
import { DeliveryCutOffAttribute, DeliveryLabelAttribute } from './offerValues';
import type { PickupDate } from '../records';

/** Delivery to the customer, or pickup in a store. */
export type CutOffGroup = 'customer_label' | 'pos_label';
type OlderLabelField = 'customer_delivery_display_label' | 'pos_delivery_display_label';
type Pickup = PickupDate | null | undefined;

const OLDER_FIELDS: Record<CutOffGroup, OlderLabelField> = {
  customer_label: DeliveryLabelAttribute.CUSTOMER_DELIVERY_DISPLAY_LABEL,
  pos_label: DeliveryLabelAttribute.POS_DELIVERY_DISPLAY_LABEL,
};

const WEEKDAYS = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'];

/** The warehouse's day counts, wherever the phone is. `time` is in milliseconds since its midnight. */
export function shopTimeAt(now: number): { weekday: string; time: number } {
  const date = shopDate(now);
  const seconds = (date.getHours() * 60 + date.getMinutes()) * 60 + date.getSeconds();
  return { weekday: WEEKDAYS[date.getDay()], time: seconds * 1000 + date.getMilliseconds() };
}

/** In milliseconds since the shop's midnight; null when the group has none. */
export function cutoffOf(pickupDate: Pickup, group: CutOffGroup): number | null {
  return timeOfDay(pickupDate?.[group]?.[DeliveryCutOffAttribute.CUTOFF_TIME] ?? '');
}

export function usesOlderLabel(pickupDate: Pickup, group: CutOffGroup): boolean {
  return cutoffOf(pickupDate, group) === null;
}

export function olderLabel(pickupDate: Pickup, group: CutOffGroup): string {
  return pickupDate?.[OLDER_FIELDS[group]] ?? '';
}

/** What the group says at that moment; empty when it says nothing. */
export function labelAt(pickupDate: Pickup, group: CutOffGroup, now: number): string {
  const cutoff = cutoffOf(pickupDate, group);
  if (cutoff === null) return olderLabel(pickupDate, group);
  const { DELIVERY_DISPLAY_LABEL_BEFORE_CUT_OFF: before, DELIVERY_DISPLAY_LABEL_AFTER_CUT_OFF: after } =
    DeliveryCutOffAttribute;
  return pickupDate?.[group]?.[shopTimeAt(now).time < cutoff ? before : after] ?? '';
}

export function meansSaturday(label: string, now: number): boolean {
  const { weekday } = shopTimeAt(now);
  return label === 'w sobotę' || (label === 'dzisiaj' && weekday === 'Sat') || (label === 'jutro' && weekday === 'Fri');
}

/** Nothing is scheduled for a cut-off that has passed. */
export function scheduleCutoffRefresh(cutoff: number | null, now: number, callback: () => void): number | undefined {
  const delay = cutoff === null ? 0 : cutoff - shopTimeAt(now).time;
  return delay > 0 ? window.setTimeout(callback, delay) : undefined;
}

export function cancelCutoffRefresh(handle: number | undefined): void {
  window.clearTimeout(handle);
}

function timeOfDay(text: string): number | null {
  const [, hours, minutes, seconds = 0] = /^(\d{1,2}):(\d\d)(?::(\d\d))?$/.exec(text) ?? [];
  return hours ? ((Number(hours) * 60 + Number(minutes)) * 60 + Number(seconds)) * 1000 : null;
}
