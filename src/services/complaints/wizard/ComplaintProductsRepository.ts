import { nullFor } from '@/api/answers';
import { ApiErrorType } from '@/api/ApiError';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import { Repository } from '@/api/Repository';
import type { ComplaintProduct } from '../records';

const PRODUCT = '/refund-complaint/product';

/** What the complaint being written may be about, and what it is about. */
export class ComplaintProductsRepository extends Repository {
  protected override readonly errorType = ApiErrorType.COMPLAINT;

  loadComplaintProducts(): Promise<ComplaintProduct[]> {
    return this.get('/refund-complaint/products');
  }

  saveSelectedComplaintProduct(orderItemId: number): Promise<void> {
    return this.put(PRODUCT, { orderItemId });
  }

  loadSelectedComplaintProduct(): Promise<ComplaintProduct> {
    return this.get(PRODUCT);
  }

  /** A complaint that is gone has none: whoever wrote it can leave. */
  async deleteSelectedComplaintProduct(): Promise<void> {
    await this.delete(PRODUCT).catch(nullFor(HttpStatusCode.NOT_FOUND));
  }
}
