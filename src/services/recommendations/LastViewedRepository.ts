/*
 * Reads a visitor's list in one of three versions and adds products to it, all under one path.
 */
import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { LastViewedRecord } from './records';

const PATH = '/product-offers/last-viewed/';

/** The platform's own list of what a visitor has looked at. */
export class LastViewedRepository extends Repository {
  protected override readonly errorType = ApiErrorType.LAST_VIEWED;

  lastViewed(uuid: string, useV2 = false): Promise<LastViewedRecord[] | null> {
    return this.get(PATH, { uuid, version: useV2 ? 'v2' : 'v1' });
  }

  lastViewedV3(uuid: string): Promise<LastViewedRecord[] | null> {
    return this.get(PATH, { uuid, version: 'v3' });
  }

  addToLastViewed(productId: number, uuid: string): Promise<void> {
    // The product goes into the path and the visitor is passed separately, so the body stays
    // empty.
    return this.post(PATH + productId, {}, { uuid });
  }
}
