import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import type { PaymentIntegration } from '@/services/payment/contract/paymentCodes';
import type { SavedPaymentCard } from '../contract/records';

export class CustomerCardsRepository extends Repository {
  protected override readonly errorType = ApiErrorType.TPAY_CARDS;

  /** The customer's saved cards, of all operators. */
  getCards(): Promise<SavedPaymentCard[]> {
    return this.get('/customers/payment-cards');
  }

  removeCard(hash: string, integration: PaymentIntegration): Promise<void> {
    return this.delete(`/payments/${integration}/cards/${pathSegment(hash)}`);
  }
}
