import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { MenuNode } from '@/services/menu/records';

export class MarketplaceCategoriesRepository extends Repository {
  protected override readonly errorType = ApiErrorType.PRODUCTS_CATEGORIES;

  /** A list with the root of the categories in which the seller has offers. */
  getCategory(sellerId: number, parsedFilters = ''): Promise<MenuNode[]> {
    const query = { filter: decodeURIComponent(parsedFilters) };
    return this.get({ url: `/categories/seller/${sellerId}/categories-trees`, query }, { paginationLimit: 100_000 });
  }
}
