import type { Offer, OfferSeller } from '@/services/product/records';
import { MarketplaceCartConstants } from '../contract/constants';

/** The seller whose cart takes the offer. */
export function defaultSellerOf({ marketplace_sellers: sellers }: Partial<Offer>): OfferSeller | null {
  return sellers?.find((seller) => seller.isDefault) ?? sellers?.[0] ?? null;
}

/** Null for an offer that isn't on the marketplace. */
export function marketplaceSellerOf(offer: Partial<Offer>): OfferSeller | null {
  return offer.switches?.marketplace ? defaultSellerOf(offer) : null;
}

export function isSoldBySeller(offer: Partial<Offer>): boolean {
  const seller = marketplaceSellerOf(offer);
  return seller !== null && String(seller.identifier) !== MarketplaceCartConstants.RETAILER_ID;
}
