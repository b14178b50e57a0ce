import { getOfferAttribute } from './OfferHelpers';
import { AvailabilityName, OfferAvailabilityType, ProductDocumentAttribute } from './offerValues';
import { getAvailabilityName } from './OfferViewHelpers';
import type { Offer, OfferAttribute } from '../records';

// What an offer's page depends on.

type MaybeOffer = Offer | null | undefined;

/** The `pim_type` of the retailer's newer gift cards. */
const NEW_GIFT_CARD = 'zunt';

const hasAvailability =
  (...names: string[]) =>
  (offer: MaybeOffer): boolean =>
    names.includes(getAvailabilityName(offer));

export const isArchival = hasAvailability(AvailabilityName.ARCHIVAL);
export const isGratis = hasAvailability(AvailabilityName.GRATIS);
export const isPreorder = hasAvailability(AvailabilityName.PREORDER);
export const isShopOnly = hasAvailability(AvailabilityName.SHOP_ONLY);
export const isSoldOut = hasAvailability(AvailabilityName.UNAVAILABLE);

/** An outlet piece that was sold: it never comes back. */
export const isArchivalOutlet = hasAvailability(AvailabilityName.OUTLET_UNAVAILABLE);

/** Can't be bought now, but may come back. */
export const isUnavailable = hasAvailability(
  AvailabilityName.UNAVAILABLE,
  AvailabilityName.MARKETPLACE_UNAVAILABLE,
  AvailabilityName.UNAVAILABLE_PREORDER,
);

/** Can go into the cart as it is. */
export function isOrderable(offer: Offer): boolean {
  const obstacles = [isUnavailable, isArchival, isArchivalOutlet, isGratis, isShopOnly];
  return !offer.preview_info && !obstacles.some((applies) => applies(offer));
}

export function isOldGiftCard(offer: MaybeOffer): boolean {
  return offer?.availability?.type === OfferAvailabilityType.GIFT_CARD;
}

export function isNewGiftCard(offer: MaybeOffer): boolean {
  return getOfferAttribute(offer, 'pim_type') === NEW_GIFT_CARD;
}

export function isGiftCard(offer: MaybeOffer): boolean {
  return isOldGiftCard(offer) || isNewGiftCard(offer);
}

/**
 * Only the cart tells what it costs: the producer wants it so, or the catalogue has no price for it. One that wasn't
 * asked for is undefined, and 0 may be really free.
 */
export function isPriceHidden(offer: MaybeOffer): boolean {
  if (offer?.switches?.showProductPrice === false) return true;
  const needsNone = [isGiftCard, isUnavailable, isArchivalOutlet].some((applies) => applies(offer));
  return offer?.price_gross === null && !needsNone;
}

/** Nothing is shipped: a code or a card comes by e-mail. */
export function isSentByEmail(offer: Offer): boolean {
  const isECard = hasAvailability(AvailabilityName.GIFT_CARD_ECARD_OLD, AvailabilityName.GIFT_ECARD_NEW);
  return offer.availability?.type === OfferAvailabilityType.ELECTRONIC_PRODUCT || (isGiftCard(offer) && isECard(offer));
}

/** The manual and the mounting plan, in the offer's order. */
export function instructionsOf(offer: MaybeOffer): OfferAttribute[] {
  const codes: string[] = Object.values(ProductDocumentAttribute);
  return offer?.system_attributes?.filter(({ original_name: code }) => codes.includes(code)) ?? [];
}
