/*
 * Fetches the sets that hold a product, with a pagination limit of 99 and an error type of their
 * own for failures.
 */
import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { ProductSet } from '../records';

export class SetsRepository extends Repository {
  protected override readonly errorType = ApiErrorType.PRODUCT_SETS;

  /** The sets that hold the product. */
  getProductSets(productId: number): Promise<ProductSet[]> {
    return this.get(`/product-offers/${productId}/sets`, { paginationLimit: 99 });
  }
}
