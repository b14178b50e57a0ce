import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { ComplaintCategoriesData } from '../records';

export class ComplaintCategoriesRepository extends Repository {
  protected override readonly errorType = ApiErrorType.COMPLAINT;

  /** The purchase behind the complaint being written, and what of it can be complained about. */
  getCategoriesData(): Promise<ComplaintCategoriesData> {
    return this.get('/refund-complaint/categories');
  }
}
