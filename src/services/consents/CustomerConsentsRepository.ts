/*
 * Reads and changes the customer's answers, one request for each call, and passes a failure on to
 * the caller; CustomerConsentsService turns it into state and an alert. No path or payload names
 * the customer.
 */
import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { ConsentChange, CustomerConsent } from './records';

/** The answers of the customer who is logged in. */
export class CustomerConsentsRepository extends Repository {
  protected override readonly errorType = ApiErrorType.CUSTOMER;

  getCustomerConsents(): Promise<CustomerConsent[]> {
    return this.get('/customers/consents');
  }

  /** Gives these consents and withdraws all others. */
  updateCustomerConsents(payload: ConsentChange): Promise<void> {
    return this.post('/customers/consents', payload);
  }

  acceptCustomerConsents(payload: ConsentChange): Promise<void> {
    return this.post('/customers/accept-consents', payload);
  }

  /**
   * Consents that the payload does not name keep their answer: the service's test withdraws 12 and
   * finds 14 still given.
   */
  unacceptCustomerConsents(payload: ConsentChange): Promise<void> {
    return this.delete('/customers/unaccept-consents', payload);
  }
}
