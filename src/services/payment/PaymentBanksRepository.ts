import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { PaymentBank, SuggestedBank } from './contract/records';

/** The requests about banks, which are the same for the whole order and for the retailer's own cart. */
export abstract class PaymentBanksRepository extends Repository {
  protected override readonly errorType = ApiErrorType.CART_PAYMENT;

  getPaymentBanks(paymentId?: number): Promise<PaymentBank[]> {
    return this.get(paymentId ? `/payments/methods/banks/${paymentId}` : '/payments/methods/banks');
  }

  /** The bank that the customer paid with before; null when there is none. */
  getSuggestedBank(): Promise<SuggestedBank | null> {
    return this.get('/payment/tpay/suggested-bank');
  }

  setPaymentBank(bankId: number): Promise<void> {
    return this.post('/carts/payment-methods/banks/statuses', { payment_bank: bankId });
  }
}
