/*
 * Requests the filters of a category, a search or a custom list. The category has an endpoint of
 * its own, and the other two share getWithin, which takes the category as a query parameter.
 */
import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import type { FilterAnswer } from '../records';

interface FiltersRequest {
  /**
   * Goes out as given, so the caller must have encoded it already.
   */
  parsedFilters: string;
  categoryId?: number;
}

/** The filters of a listing by themselves, for where its offers don't bring them. */
export class FiltersRepository extends Repository {
  protected override readonly errorType = ApiErrorType.PRODUCTS_CATEGORIES;

  getFiltersForCategory({
    categoryId,
    parsedFilters,
    outlet,
    posId,
  }: FiltersRequest & { outlet?: boolean; posId?: number }) {
    // When outlet is off the value is undefined, not 0.
    const query = { filter: parsedFilters, outlet: outlet ? 1 : undefined, pos_id: posId };
    return this.get<FilterAnswer>({ url: `/categories/${categoryId}/filters`, query });
  }

  getFiltersForSearch({ searchQuery, ...request }: FiltersRequest & { searchQuery: string }) {
    return this.getWithin(`/search/${pathSegment(searchQuery)}`, request);
  }

  getFiltersForCustomList({ customListId, ...request }: FiltersRequest & { customListId: number | string }) {
    return this.getWithin(`/product-lists/${pathSegment(String(customListId))}`, request);
  }

  private getWithin(source: string, { parsedFilters, categoryId = 0 }: FiltersRequest) {
    // Just a positive id narrows the source; 0, the default, stands for no category and is turned
    // into undefined.
    const query = { filter: parsedFilters, category_id: categoryId > 0 ? categoryId : undefined };
    return this.get<FilterAnswer>({ url: `${source}/filters`, query });
  }
}
