import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import type { BlikAnswer, CardPaymentAnswer, CardRegistration, SavedCard } from '../contract/records';

/** Cards and BLIK of TPay. Orders are named by their own hash. */
export class TPayRepository extends Repository {
  protected override readonly errorType = ApiErrorType.TPAY_CARDS;

  /** With the operator's public key, as Base64 of its PEM form. */
  getCustomerCards(orderHash: string): Promise<{ cards: SavedCard[]; rsa_key: string }> {
    return this.get(`/payments/tpay/cards/${pathSegment(orderHash)}`);
  }

  saveCustomerCard(card: CardRegistration): Promise<SavedCard> {
    return this.post('/payments/tpay/cards', card);
  }

  processCardPayment(orderHash: string, cardHash: string, ignorePending = false): Promise<CardPaymentAnswer> {
    const body = { card_hash: cardHash, ...(ignorePending && { ignore_pending: true }) };
    return this.post(`/payments/tpay/card-payments/${pathSegment(orderHash)}`, body);
  }

  setBlikPayment(uniqueHash: string, blikCode: string): Promise<BlikAnswer> {
    return this.post(`/payments/tpay/blik/pay/${pathSegment(uniqueHash)}`, { blikToken: blikCode });
  }
}
