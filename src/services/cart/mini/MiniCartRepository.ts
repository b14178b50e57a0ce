import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { MiniCartSummary } from '../contract/records';

export class MiniCartRepository extends Repository {
  protected override readonly errorType = ApiErrorType.CART;

  /** With the sellers' carts. */
  getMiniSummaryExtended(): Promise<MiniCartSummary> {
    return this.get('/mp/carts/mini-carts/stats', { noCache: true });
  }

  getMiniSummary(): Promise<MiniCartSummary> {
    return this.get('/carts/mini-carts', { noCache: true });
  }

  getCrossDeviceMiniSummary(): Promise<MiniCartSummary> {
    return this.get('/carts/cross-device-mini-carts', { noCache: true });
  }
}
