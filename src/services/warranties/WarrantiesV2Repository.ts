import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { ProductOfferWarrantiesV2, ProductWarrantiesV2 } from './contract/records';

export class WarrantiesV2Repository extends Repository {
  protected override readonly errorType = ApiErrorType.WARRANTIES;

  /** Version 3 answers for each offer of the product: a set has one for each of its items. */
  getProductWarrantiesGroups(productId: number, version: 'v3'): Promise<ProductOfferWarrantiesV2[]>;
  getProductWarrantiesGroups(productId: number): Promise<ProductWarrantiesV2>;
  getProductWarrantiesGroups(productId: number, version?: 'v3'): Promise<unknown> {
    return this.get(`/product-offers/${productId}/warranties`, { version });
  }
}
