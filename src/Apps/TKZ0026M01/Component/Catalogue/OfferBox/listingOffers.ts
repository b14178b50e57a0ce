import { AvailabilityName, OfferAvailabilityType } from '@/services/product/offer/offerValues';
import {
  getAvailabilityName,
  getOfferBoxComponentName,
  hasAvailability,
} from '@/services/product/offer/OfferViewHelpers';
import { isPriceHidden } from '@/services/product/offer/productStates';
import type { Offer } from '@/services/product/records';

interface ListingOfferKind {
  hasPrices?: boolean;
  /** What says when it can be had. */
  delivery?: 'days' | 'availability' | 'preorder' | 'store' | 'unavailable';
  /** "page" leads to the product page, where a gift card's amount is chosen. */
  action?: 'cart' | 'store' | 'notify' | 'page';
}

/** The kinds of offer on a listing, by the names that `getOfferBoxComponentName` gives. */
const LISTING_OFFERS: Record<string, ListingOfferKind> = {
  OfferAvailable: { hasPrices: true, delivery: 'days', action: 'cart' },
  OfferOtherAvailable: { hasPrices: true, delivery: 'availability', action: 'cart' },
  OfferPreorder: { hasPrices: true, delivery: 'preorder', action: 'cart' },
  OfferECode: { hasPrices: true, delivery: 'availability', action: 'cart' },
  OfferOnlyInShop: { hasPrices: true, delivery: 'store', action: 'store' },
  OfferGiftCard: { delivery: 'availability', action: 'page' },
  OfferUnavailable: { delivery: 'unavailable', action: 'notify' },
};

export function listingKindOf(offer: Offer): ListingOfferKind {
  const kind = LISTING_OFFERS[getOfferBoxComponentName(getAvailabilityName(offer))];
  if (offer.preview_info) return { hasPrices: kind.hasPrices, action: 'notify' };
  if (offer.availability?.type === OfferAvailabilityType.ARCHIVED) return { delivery: 'unavailable' };
  if (hasAvailability(offer, AvailabilityName.GRATIS)) return { delivery: 'availability', action: 'page' };
  // What has no price here isn't bought from here.
  const isPriceChosen = offer.availability?.type === OfferAvailabilityType.GIFT_CARD;
  if (isPriceChosen) return LISTING_OFFERS.OfferGiftCard;
  return kind.action === 'cart' && isPriceHidden(offer) ? { ...kind, action: 'page' } : kind;
}
