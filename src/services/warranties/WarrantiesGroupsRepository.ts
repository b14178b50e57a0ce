import { nullFor } from '@/api/answers';
import { ApiErrorType } from '@/api/ApiError';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import { Repository } from '@/api/Repository';
import type { WarrantiesGroupsV1Response } from './contract/records';

export class WarrantiesGroupsRepository extends Repository {
  protected override readonly errorType = ApiErrorType.WARRANTIES_GROUPS;

  /** Null for a product without any. */
  getProductWarrantiesGroups(productId: number): Promise<WarrantiesGroupsV1Response | null> {
    return this.get<WarrantiesGroupsV1Response>(`/product-offers/${productId}/warranties-groups`).catch(
      nullFor(HttpStatusCode.NOT_FOUND),
    );
  }
}
