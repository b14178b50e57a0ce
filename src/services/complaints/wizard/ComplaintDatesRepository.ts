import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import type { EDynamicFieldDateCodes } from '../fieldConstants';

/** The days that may be answered; texts that a date is read from. */
export interface ComplaintDateRange {
  /** Empty without a limit. */
  minDate: string;
  maxDate: string;
  excludedDates: string[];
}

export class ComplaintDatesRepository extends Repository {
  protected override readonly errorType = ApiErrorType.COMPLAINT;

  getComplaintDates(fieldCode: EDynamicFieldDateCodes): Promise<ComplaintDateRange> {
    return this.get(`/refund-complaint/dates/${pathSegment(fieldCode)}`);
  }
}
