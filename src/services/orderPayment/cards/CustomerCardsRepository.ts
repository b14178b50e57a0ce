import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import type { PaymentIntegration } from '@/services/payment/paymentCodes';

export class CustomerCardsRepository extends Repository {
  protected override readonly errorType = ApiErrorType.TPAY_CARDS;

  removeCard(hash: string, integration: PaymentIntegration): Promise<void> {
    return this.delete(`/payments/${integration}/cards/${pathSegment(hash)}`);
  }
}
