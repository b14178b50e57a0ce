import { nullFor } from '@/api/answers';
import { ApiErrorType } from '@/api/ApiError';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import { Repository } from '@/api/Repository';
import { Cached } from '@/framework/storage/Cached';
import type { CustomerProfile, ProfileFields } from './records';

/** The customer's profile, and what else the platform keeps under their name. */
export class CustomerRepository extends Repository {
  protected override readonly errorType = ApiErrorType.CUSTOMER;

  /** Null for a guest. */
  getCustomerSummary(): Promise<CustomerProfile | null> {
    return this.get<CustomerProfile>('/customers/summaries').catch(nullFor(HttpStatusCode.FORBIDDEN));
  }

  updateProfile(fields: ProfileFields): Promise<unknown> {
    return this.post('/customers/profile', fields);
  }

  /** Never fails. */
  async checkCustomerExists(field: string, value: string): Promise<boolean> {
    const request = { url: '/customer/exists', query: { filter: { [field]: value } } };
    const response = await this.gOndrelApiService.get(request).catch(() => null);
    return response?.status === HttpStatusCode.OK;
  }

  async getCustomerIdByTaxId(nip: string): Promise<number | undefined> {
    return (await this.get<number[]>({ url: '/customer/search', query: { filter: { nip } } }))[0];
  }

  /** Mails the terms of a warranty. */
  sendOwuEmail(email: string, warrantyTermsUrl: string): Promise<void> {
    return this.post('/customers/send-owu-email', { email, warranty_terms_url: warrantyTermsUrl });
  }

  removeOperatorRole(): Promise<unknown> {
    return this.post('/customers/operator/hang-role');
  }

  deleteAccount(): Promise<unknown> {
    return this.delete('/customers/profile/delete');
  }

  assignBarcodeIdentifier(): Promise<{ barcode_identifier: string }> {
    return this.post('/customers/assign-barcode-identifier');
  }

  /** What each kind of availability means for buying a product again; the same for all customers. */
  @Cached('CustomerRepository::loadBuyAgainData')
  loadBuyAgainData<T = unknown>(): Promise<T> {
    return this.get<T>('/buy-again/availability-mapping/mapping');
  }
}
