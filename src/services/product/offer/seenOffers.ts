import type { Offer } from '../records';

/** Two pages of a list, from which the next product is opened. Each is large, and the phone's memory isn't. */
const MOST_OFFERS = 60;

const offers = new Map<number, Offer>();

/** Lists call this with what they load. Whoever opens one of them sees at once what its card showed. */
export function rememberOffers(loaded: readonly Offer[]): void {
  for (const offer of loaded) {
    // Some ask only for what is missing on their screen.
    if (!offer.product_id || !offer.name || !offer.gallery) continue;
    // The latest stand last, so the first are the ones to forget.
    offers.delete(offer.product_id);
    offers.set(offer.product_id, offer);
  }
  for (const productId of [...offers.keys()].slice(0, Math.max(0, offers.size - MOST_OFFERS))) offers.delete(productId);
}

/** The offer as a list had it, to be shown until the product's own answer is there. */
export const seenOffer = (productId: number | undefined): Offer | null =>
  (productId !== undefined && offers.get(productId)) || null;
