/*
 * Fetches the list of guarantors, each a producer with its service centres, and asks for the
 * answer to be cached.
 */
import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { GuarantorEntry } from '../records';

/** Who repairs what, by producer. */
export class GuarantorsRepository extends Repository {
  protected override readonly errorType = ApiErrorType.COMPLAINT;

  getGuarantors(): Promise<GuarantorEntry[]> {
    return this.get('/refund-complaint/guarantors', { cache: true });
  }
}
