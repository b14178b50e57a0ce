import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { QuickFilter } from '../records';

export class QuickFiltersRepository extends Repository {
  protected override readonly errorType = ApiErrorType.PRODUCTS_CATEGORIES;

  getQuickFilters(categoryId: number): Promise<QuickFilter[]> {
    return this.get(`/categories/${categoryId}/quick-filters`, { cache: true });
  }
}
