/*
 * Maps reading and changing a customer's lists onto calls under `/wish-lists`. The platform gives
 * list identifiers as numbers, while the item calls take them as texts, so the caller converts
 * them.
 */
import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';

/** A customer's named lists on the platform. */
export class WishListApiRepository extends Repository {
  protected override readonly errorType = ApiErrorType.WISHLIST;

  getWishLists(): Promise<{ id: number; default: boolean }[]> {
    return this.get('/wish-lists');
  }

  async createWishList(name: string): Promise<number> {
    return (await this.post<{ id: number }>('/wish-lists', { name })).id;
  }

  getWishListItems(wishListId: string, offset: number, limit: number): Promise<number[]> {
    return this.get({ url: itemsOf(wishListId), query: { offset, limit } });
  }

  /**
   * A PUT to the product's own path, which HTTP defines as repeatable.
   */
  add(productId: number, wishListId: string): Promise<void> {
    return this.put(`${itemsOf(wishListId)}/${productId}`);
  }

  remove(productId: number, wishListId: string): Promise<void> {
    return this.delete(`${itemsOf(wishListId)}/${productId}`);
  }

  /**
   * Addresses the items, not the list, whose identifier the caller goes on using.
   */
  clear(wishListId: string): Promise<void> {
    return this.delete(itemsOf(wishListId));
  }
}

/**
 * May stand below the class, since the methods first call it after the module has been evaluated.
 */
const itemsOf = (wishListId: string) => `/wish-lists/${pathSegment(wishListId)}/items`;
