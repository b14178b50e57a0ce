export interface WishListSummary {
  isEmpty: boolean;
}

/** Nobody has a wish list, until one can be filled. */
export class PendingWishListManagerService {
  getDefaultWishListForProducts(): WishListSummary | null {
    return null;
  }
}
