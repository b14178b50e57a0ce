/*
 * Sorts an offer into what the customer can do about it, by looking its availability name up in a
 * table.
 */
import { AvailabilityName } from '@/services/product/offer/offerValues';
import { getAvailabilityName } from '@/services/product/offer/OfferViewHelpers';
import type { Offer } from '@/services/product/records';

/** What a customer can do about a product that they want again. */
export type PurchaseKind = 'available' | 'shops-only' | 'unavailable' | 'archival' | 'none';

/**
 * Holds just the names that cannot simply be bought; the others fall through to purchaseKindOf.
 */
const KINDS: Record<string, PurchaseKind | undefined> = {
  [AvailabilityName.SHOP_ONLY]: 'shops-only',
  [AvailabilityName.ARCHIVAL]: 'archival',
  [AvailabilityName.UNAVAILABLE]: 'unavailable',
  [AvailabilityName.UNAVAILABLE_PREORDER]: 'unavailable',
  [AvailabilityName.OUTLET_UNAVAILABLE]: 'unavailable',
  [AvailabilityName.GRATIS]: 'unavailable',
  [AvailabilityName.E_CODE_MARKETPLACE]: 'none',
  [AvailabilityName.GIFT_CARD_ECARD_OLD]: 'none',
  [AvailabilityName.MARKETPLACE_UNAVAILABLE]: 'none',
  [AvailabilityName.ARCHIVAL_MI_VO]: 'none',
};

const NAMES: string[] = Object.values(AvailabilityName);

export function purchaseKindOf(offer: Offer): PurchaseKind {
  const name = getAvailabilityName(offer);
  // A known name without an entry in KINDS counts as available, so a name added to
  // AvailabilityName is offered for sale until it gets one. A name unknown to both gives 'none'.
  return KINDS[name] ?? (NAMES.includes(name) ? 'available' : 'none');
}
