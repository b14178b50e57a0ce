/*
 * Reads and changes the comparison list on the platform. Changes are handed to `repeatIfLost` as
 * functions, not as promises, so that a request can be sent anew; the reads are sent plainly.
 */
import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import type { Offer } from '@/services/product/records';
import type { CompareGroupsAnswer } from './records';

const LIST = '/product-offers/comparisons';

/** The products that the platform keeps aside for this session to compare. */
export class CompareProductsRepository extends Repository {
  protected override readonly errorType = ApiErrorType.COMPARATOR;

  /**
   * The path names the product and PUT sets it, so sending it twice leaves the same list as
   * sending it once.
   */
  addProduct(productId: number): Promise<unknown> {
    return repeatIfLost(() => this.put(`/product-offers/${productId}/comparisons`));
  }

  removeProduct(productId: number): Promise<unknown> {
    return repeatIfLost(() => this.delete(`/product-offers/${productId}/comparisons`));
  }

  getProductsList(): Promise<Offer[]> {
    return this.get(LIST);
  }

  /**
   * The `template_id` alone tells this request from the one in `removeProducts`: without it, the
   * whole list would be addressed.
   */
  removeGroup(templateId: number): Promise<void> {
    return repeatIfLost(() => this.delete(LIST, { template_id: templateId }));
  }

  removeProducts(): Promise<void> {
    return repeatIfLost(() => this.delete(LIST));
  }

  getGroupsList(): Promise<CompareGroupsAnswer> {
    return this.get(`${LIST}/groups`);
  }

  /** The groups that these products would form; the list stays as it is. */
  getProductsById(productIds: number[]): Promise<CompareGroupsAnswer> {
    return this.get({ url: `${LIST}/by-product-id`, query: { filter: { product_id: productIds } } });
  }

  /**
   * The answer has no declared shape, here and in the two simple lists below, so a caller has to
   * narrow it before use.
   */
  getGroupsIdList(): Promise<unknown> {
    return this.get(`${LIST}/groups-ids`);
  }

  getSimpleList(): Promise<unknown> {
    return this.get(`${LIST}/simple`);
  }

  getSimpleIdList(): Promise<unknown> {
    return this.get(`${LIST}/simple-ids`);
  }
}
