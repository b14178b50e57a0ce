/*
 * Holds the requests for choosing promotions and their gifts. Each method is a single call whose
 * answer is passed on as it came, so callers must handle a null answer and reload the cart
 * themselves.
 */
import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import type { PromotionChoices, SuggestedPromotion } from './contract/records';

interface SelectedItem {
  itemIdentifier: { index: number };
  quantity: number;
}

/** The cart's promotions and gifts. */
export class PromotionsToChooseRepository extends Repository {
  protected override readonly errorType = ApiErrorType.CART_PROMOTIONS;

  getPromotionToChoose(): Promise<PromotionChoices> {
    return this.get('/promotion/actions/choices');
  }

  getCartPromotionsToChoose(): Promise<SuggestedPromotion[] | null> {
    return this.get('/promotion/actions/action-to-propose');
  }

  /**
   * A successful answer may still name a priority type, which the caller has to check before
   * treating the promotion as set.
   */
  setPromotion(actionId: number): Promise<{ priority_type?: string } | null> {
    return this.post('/promotion/actions/choose', { action_id: actionId });
  }

  unsetPromotion(actionId: number): Promise<void> {
    return this.post('/promotion/actions/unset', { action_id: actionId });
  }

  /** The promotion takes the place of those that it conflicts with. */
  overwritePrimotions(actionId: number): Promise<void> {
    return this.get(`/promotion/actions/overwrite/${actionId}`);
  }

  /**
   * Offer id and line hash are both parts of the path; "none" in place of an id means giving up
   * the gift.
   */
  chooseGratis(benefitId: number, offerId: number | 'none', parentHash: string): Promise<void> {
    return this.post(`/promotion/actions/benefit/${benefitId}/${pathSegment(parentHash)}/choose-gratis/${offerId}`);
  }

  resignFromGratis(benefitId: number, parentHash: string): Promise<void> {
    return this.chooseGratis(benefitId, 'none', parentHash);
  }

  /**
   * Choosing and resigning share one address and differ in `isResigned`. The items are the whole
   * choice, each with its index and quantity.
   */
  chooseGratisV3(hash: string, benefitId: number, selectedItems: SelectedItem[]): Promise<void> {
    return this.post('/promotions/gratis/choose', { hash, benefitId, isResigned: false, selectedItems });
  }

  resignFromGratisV3(hash: string, benefitId: number): Promise<void> {
    return this.post('/promotions/gratis/choose', { hash, benefitId, isResigned: true, selectedItems: [] });
  }
}
