import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';

export class ComplaintWarrantyRepository extends Repository {
  protected override readonly errorType = ApiErrorType.COMPLAINT;

  /** Where the guarantor of the chosen product takes complaints; null without one. */
  getGuarantorLink(): Promise<{ link: string } | null> {
    return this.get('/refund-complaint/guarantor');
  }
}
