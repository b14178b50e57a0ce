import { ApiError, ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { PimAttribute } from '../records';

/** What the product information system says of attributes and their values. */
export class ProductAttributesRepository extends Repository {
  protected override readonly errorType = ApiErrorType.PRODUCT_ATTRIBUTES;

  loadAttributeById(attributeId: number): Promise<PimAttribute> {
    return this.first(`/pim/attributes/${attributeId}`, 'Cannot get attribute by id');
  }

  loadAttributeByValueId(attributeId: number, valueId: number): Promise<PimAttribute> {
    return this.first(`/pim/attributes/${attributeId}/values/${valueId}`, 'Cannot get attribute by value id');
  }

  private async first(path: string, message: string): Promise<PimAttribute> {
    const { data } = await this.gOndrelApiService.get(path);
    if (!Array.isArray(data) || !data.length) throw new ApiError({ type: this.errorType, code: 'EMPTY', message });
    return data[0] as PimAttribute;
  }
}
