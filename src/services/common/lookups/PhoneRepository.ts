import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';

/** What phone numbers of a country look like, without their prefix. */
export interface PhonePrefixData {
  /** "+49" */
  prefix: string;
  /** "pl" for Poland. */
  locale: string;
  /** The digits with which a number may begin: "[5,6,7]". */
  start_numbers: string;
  minimal_length: number;
  maximum_length: number;
}

export class PhoneRepository extends Repository {
  protected override readonly errorType = ApiErrorType.PHONE;

  getPrefixes(): Promise<PhonePrefixData[]> {
    return this.get('/phones/prefixes');
  }
}
