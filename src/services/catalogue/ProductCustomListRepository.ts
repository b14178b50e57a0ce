/*
 * Fetches the offers of a custom list and replacements for unavailable products. Both methods
 * build a path and query and hand them to the inherited get, with paging as separate options.
 */
import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import type { ListingPageResult, ListingQueryParams } from '@/services/product/queries/listingRecords';
import type { Offer } from '@/services/product/records';

interface CustomListRequest extends ListingQueryParams {
  productListId: number | string;
  simpleOfferGalleryLink?: boolean;
}

const SIMILAR = '/product-offers/similar-products-for-unavailable-products';

/** Custom lists over REST, for scripts of the page; listings read them through GraphQL. */
export class ProductCustomListRepository extends Repository {
  protected override readonly errorType = ApiErrorType.PRODUCTS_CATEGORIES;

  /**
   * Malformed parsedFilters throw right at the call instead of rejecting the promise, because the
   * method isn't async.
   */
  getProductsForCustomList(request: CustomListRequest, responseScope?: string): Promise<ListingPageResult> {
    const {
      productListId,
      itemsPerPage,
      page,
      sort,
      parsedFilters = '{}',
      categoryId = 0,
      simpleOfferGalleryLink = true,
    } = request;
    // The encoded filters are opened to put the category in, and encoded again below. category_id
    // comes last and so replaces one already there: {"price":null} without a categoryId becomes
    // {"price":null,"category_id":0}.
    const filter = { ...(JSON.parse(decodeURIComponent(parsedFilters)) as object), category_id: categoryId };
    const query = {
      filter: encodeURIComponent(JSON.stringify(filter)),
      sort: sort ?? '',
      response_scope: responseScope,
    };
    const url = `/product-lists/${pathSegment(String(productListId))}/offers-with-filters`;
    return this.get({ url, query }, { paginationLimit: itemsPerPage, paginationPage: page, simpleOfferGalleryLink });
  }

  /** What can be bought in place of the unavailable products of a list, or else of those given. */
  getSimilarProducts(
    listId: number | string | null,
    productIds: readonly number[],
    limit: number,
    sort = '',
  ): Promise<Offer[]> {
    // A list id of null, 0 or an empty string selects the search by product ids. With a list,
    // productIds are ignored, and sort applies to that case alone.
    const path = listId
      ? { url: `${SIMILAR}/product-list/${pathSegment(String(listId))}`, query: { sort } }
      : { url: SIMILAR, query: { filter: { product_ids: productIds } } };
    return this.get(path, { paginationLimit: limit });
  }
}
