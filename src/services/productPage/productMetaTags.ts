/*
 * Turns an offer into a flat map of tag names and texts. Missing values become empty texts, so
 * every key is present.
 */
import { getOfferAttribute, getOfferItemId } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import { isArchival, isShopOnly, isSoldOut } from '@/services/product/offer/productStates';

export const PART_NUMBER_TAG = 'product:retailer_part_no';

/** What the view of a product's page tells the marketing scripts. */
export function productMetaTags(offer: Offer): Record<string, string> {
  // From grosze to złoty with two decimals: 12 990 gives '129.90', and a missing price '0.00'.
  const price = ((offer.price_gross ?? 0) / 100).toFixed(2);
  return {
    [PART_NUMBER_TAG]: getOfferItemId(offer),
    'product:brand': getOfferAttribute(offer, 'producer') ?? '',
    'product:availability': availabilityOf(offer),
    'product:price:amount': price,
    'product:original_price:amount': price,
    'product:category': (offer.categories ?? [])
      .map(({ name }) => name)
      .reverse()
      .join(' > '),
    'og:image': offer.gallery?.[0] ?? '',
  };
}

function availabilityOf(offer: Offer): string {
  // Asked first, so a sold-out product that is sold in shops only still counts as not available.
  if (isArchival(offer) || isSoldOut(offer)) return 'notavailable';
  return isShopOnly(offer) ? 'selected_stores' : 'available';
}
