import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { GiftCardAmountVariant, GiftCardInfo } from '../records';

/** What can be chosen for a gift card that is being bought. */
export class GiftCardRepository extends Repository {
  protected override readonly errorType = ApiErrorType.GIFT_CARD;

  /** Of an older card: its amounts, each with its kinds and their looks. */
  getGiftCardVariants(productId: number): Promise<GiftCardAmountVariant[]> {
    return this.get(`/product-offers/${productId}/gift-card-variants`);
  }

  /** Of a newer card. */
  getGiftCardInfo(productId: number): Promise<GiftCardInfo> {
    return this.get(`/product-offers/${productId}/gift-card-info`);
  }
}
