import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { AccountPlusExpirationData } from './records';

export class AccountPlusRepository extends Repository {
  protected override readonly errorType = ApiErrorType.CUSTOMER;

  getAccountPlusExpirationData(): Promise<AccountPlusExpirationData | null> {
    return this.get('/customers/loyalty-program/expiration');
  }

  closeExpirationAlert(): Promise<void> {
    return this.post('/customers/loyalty-program/expiration/close-alert');
  }
}
