/*
 * Reads both addresses of the complaint in one request, and writes or deletes them one category at
 * a time under the same path.
 */
import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import type { ComplaintAddressCategory } from './addressConstants';
import type { DraftAddress, SavedAddresses } from './addressRecords';

const ADDRESS = '/refund-complaint/address';

/** The addresses of the complaint being written. */
export class ComplaintAddressRepository extends Repository {
  protected override readonly errorType = ApiErrorType.COMPLAINT;

  getSavedAddresses(): Promise<SavedAddresses> {
    return this.get(ADDRESS);
  }

  /**
   * The request is made inside the callback, so that each repeat sends a new one. The body is a
   * shallow copy of what the caller passed.
   */
  saveAddress(address: Partial<DraftAddress>, category: ComplaintAddressCategory): Promise<void> {
    return repeatIfLost(() => this.put(`${ADDRESS}/${category}`, { ...address }));
  }

  deleteAddress(category: ComplaintAddressCategory): Promise<void> {
    return repeatIfLost(() => this.delete(`${ADDRESS}/${category}`));
  }
}
