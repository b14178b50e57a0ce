import { ApiError, ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import { isNotDone, repeatIfLost } from '@/framework/utils/requests/Outcome';
import type { GiftCard, GiftCardForm } from '../contract/records';

/** The gift cards that may pay the cart. A card's number never stands in an address, where it would be logged. */
export class CartGiftCardRepository extends Repository {
  protected override readonly errorType = ApiErrorType.GIFT_CARD;

  getAllGiftCards(): Promise<{ cards: GiftCard[] } | null> {
    return this.get('/carts/gift-cards');
  }

  /** After a lost answer the list tells whether the card is there. */
  async addGiftCard({ number, pin }: GiftCardForm): Promise<void> {
    try {
      await this.post('/carts/gift-cards', { number, pin });
    } catch (error) {
      const list = isNotDone(error) ? null : await this.getAllGiftCards().catch(() => null);
      if (!list?.cards.some((card) => card.number === number)) withServerText(error as ApiError);
    }
  }

  setActivityGiftCard({ number, is_active }: GiftCardActivity): Promise<void> {
    const set = () => this.put('/carts/gift-cards/statuses', { number, is_active });
    return repeatIfLost(set).catch(withServerText);
  }

  deactivateAllGiftCards(): Promise<void> {
    return repeatIfLost(() => this.delete('/carts/gift-cards/statuses')).catch(withServerText);
  }
}

export type GiftCardActivity = Pick<GiftCard, 'number' | 'is_active'>;

/** The error's message becomes what the platform has to tell the customer; empty when that is nothing. */
function withServerText(cause: ApiError): never {
  const message = (cause.data as { message?: string } | undefined)?.message ?? '';
  throw new ApiError({ type: cause.type, code: cause.code, message, cause });
}
