/*
 * Reads, saves and removes the comparisons in the customer's account. Reading and removing wrap a
 * failure in a general error with the original as its `cause`. Saving passes the original on,
 * which `CustomerCompareService` needs to tell whether the save was surely not done.
 */
import { nullFor } from '@/api/answers';
import { ApiErrorType } from '@/api/ApiError';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import { Repository } from '@/api/Repository';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import type { SavedComparison } from './records';

const SAVED = '/customers/comparisons';

/** The comparisons that the customer has saved in the account. */
export class CustomerCompareRepository extends Repository {
  protected override readonly errorType = ApiErrorType.COMPARATOR;

  getCustomerComparisons(): Promise<SavedComparison[]> {
    return this.get<SavedComparison[]>(SAVED).catch(failAs('Cannot get user comparisons.'));
  }

  getCustomerComparison(id: number): Promise<SavedComparison> {
    return this.get<SavedComparison>(`${SAVED}/${id}`).catch(failAs('Cannot load user comparisons.'));
  }

  /** One that another phone has removed is gone as well. */
  async removeCustomerComparison({ id }: SavedComparison): Promise<void> {
    // NOT_FOUND is turned into null before the other failures are wrapped, so a repeated request
    // that finds the comparison already gone counts as a success.
    const request = repeatIfLost(() => this.delete(`${SAVED}/${id}`)).catch(nullFor(HttpStatusCode.NOT_FOUND));
    await request.catch(failAs('Cannot remove user comparison.'));
  }

  saveTheComparison(productIds: number[], title: string): Promise<void> {
    // Not repeated when the answer is lost, since a second POST could save the comparison twice.
    return this.post(SAVED, { product: productIds, title });
  }
}

function failAs(message: string) {
  // Returns `never`, so a `catch` with it leaves the type of the promise unchanged.
  return (cause: unknown): never => {
    throw new Error(message, { cause });
  };
}
