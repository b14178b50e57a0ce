import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';

export interface ComplaintStatusData {
  name: string;
  /** HTML */
  description?: string;
}

/** Finds complaints that were filed by what their owner knows of them. */
export class ComplaintDetailsRepository extends Repository {
  protected override readonly errorType = ApiErrorType.COMPLAINT;

  getStatusByComplaintNumber(complaintNumber: string): Promise<ComplaintStatusData> {
    // Filters go out as they are written.
    const number = encodeURIComponent(complaintNumber);
    return this.get({ url: '/refund/status-by-type', query: { filter: { number, type: 'complaint' } } });
  }

  getDetailsByComplaintNumber(complaintNumber: string, email: string): Promise<{ hash?: string }> {
    const filter = { number: encodeURIComponent(complaintNumber), email: encodeURIComponent(email) };
    return this.get({ url: '/refund-complaint/find', query: { filter } });
  }
}
