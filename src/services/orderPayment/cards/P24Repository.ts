import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { CardRegistration, SavedCard } from '../contract/records';

/** The customer's cards at Przelewy24. */
export class P24Repository extends Repository {
  protected override readonly errorType = ApiErrorType.TPAY_CARDS;

  async loadUserSavedCards(): Promise<SavedCard[]> {
    const cards = await this.get<SavedCard[]>('/payments/przelewy24/cards');
    return cards.map(({ cipher, masked_number, type, hash }) => ({ cipher, masked_number, type, hash }));
  }

  registerCardPayment(card: CardRegistration): Promise<{ hash: string }> {
    return this.post('/payments/przelewy24/cards', card);
  }
}
