import type { Offer } from '@/services/product/records';

export interface WishListSummary {
  isEmpty: boolean;
  hasItem(productId: number): boolean;
  add(offer: Offer, context: Record<string, unknown>): Promise<void>;
  remove(offer: Offer): Promise<void>;
  loadOffers(page: number): Promise<void>;
}

/** Nobody has a wish list, until one can be filled. */
export class PendingWishListManagerService {
  getDefaultWishListForProducts(): WishListSummary | null {
    return null;
  }
}
