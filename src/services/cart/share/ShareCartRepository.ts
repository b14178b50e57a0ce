/*
 * Puts shared products into the cart through two PUT endpoints, one fed by the request body and
 * one by a hash in the path. A resolved answer can still be a refusal, which `isShareRefused`
 * reads from its status.
 */
import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import { MULTI_SELLER_HEADERS } from '../contract/constants';
import type { ShareResult } from '../contract/records';

type ShareRequest = Record<string, string | boolean | null>;

/** Fills the cart with what a link names. */
export class ShareCartRepository extends Repository {
  protected override readonly errorType = ApiErrorType.CART;

  addItemsByUrlShare(request: ShareRequest): Promise<ShareResult> {
    return this.put('/carts/add-items-by-url-share', request, { headers: MULTI_SELLER_HEADERS });
  }

  addItemsByHashShare(hash: string, request: ShareRequest = {}): Promise<ShareResult> {
    return this.put(`/carts/sharing/${pathSegment(hash)}`, request, { headers: MULTI_SELLER_HEADERS });
  }
}
