/*
 * Reads and changes a session's single wish list over the platform's HTTP interface, and turns its
 * answers into the records that the services hold. Adding and removing both answer with the whole
 * list, so a caller can replace its record instead of patching it.
 */
import { ApiError, ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import { ETypes, matchesParams } from '../records';
import type { WishListCollection, WishListId, WishListParams, WishListRecord, WishListRepository } from '../records';

interface PlatformWishList {
  id: WishListId;
  products: WishListId[];
  quantity: number;
}

const V2 = { version: 'v2' };

/** The one list that the platform keeps for a session. */
export class WishListSimpleRepository extends Repository implements WishListRepository<WishListRecord> {
  protected override readonly errorType = ApiErrorType.WISHLIST_SIMPLE;

  async getWishLists(): Promise<WishListCollection> {
    return { wishLists: [{ type: ETypes.PRODUCT, list: [await this.getOnlyList()] }] };
  }

  /**
   * The list is fetched first and then compared, so parameters that describe some other list end
   * in an error and never in the wrong list.
   */
  async getWishList(params: WishListParams): Promise<WishListRecord> {
    const list = await this.getOnlyList();
    if (matchesParams(list, params)) return list;
    const message = `WishListSimpleRepository: Wish list with params: ${JSON.stringify(params)} not found`;
    throw new ApiError({ type: this.errorType, code: '400', message });
  }

  /**
   * The strategy also passes the list's id and type; they aren't needed where there is only one
   * list.
   */
  async add({ productId }: { productId: number }): Promise<WishListRecord> {
    const request = this.post<PlatformWishList>('/wish-list/item', { product_id: productId }, V2);
    return recordOf(await request.catch(failAs('Cannot add product to wish list')));
  }

  async remove({ productId }: { productId: number }): Promise<WishListRecord> {
    const request = this.delete<PlatformWishList>(`/wish-list/item/${productId}`, {}, V2);
    return recordOf(await request.catch(failAs('Cannot remove product from wish list')));
  }

  async clear(): Promise<void> {
    await this.delete('/wish-list/', {}, V2).catch(failAs('Cannot remove products from wish list'));
  }

  /** This is the list that such a token would name. */
  async getLegacyToken(): Promise<{ token?: string }> {
    return {};
  }

  private async getOnlyList(): Promise<WishListRecord> {
    // The manager reads again after a failed write to learn how things stand, so a cached answer
    // won't do.
    const request = this.get<PlatformWishList>('/wish-list/', { ...V2, cache: false });
    return recordOf(await request.catch(failAs('Cannot get wish list')));
  }
}

/**
 * `default: true` with the product type is what lets the manager find this list as the default
 * one, and put it in a placeholder's place.
 */
function recordOf({ id, products, quantity }: PlatformWishList): WishListRecord {
  return { id, default: true, name: '', items: products, itemsCount: quantity, type: ETypes.PRODUCT };
}

/**
 * Makes a handler for `catch` that keeps the cause's type and code. As it returns `never`, the
 * awaited value keeps the request's type.
 */
function failAs(message: string) {
  return (cause: ApiError): never => {
    throw new ApiError({ type: cause.type, code: cause.code, message: `WishListSimpleRepository: ${message}`, cause });
  };
}
