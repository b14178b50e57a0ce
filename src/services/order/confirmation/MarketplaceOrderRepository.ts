import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import type { PaymentTransaction } from '@/services/orderPayment/contract/records';
import type { FinishedOrders, MpsPaymentDetails } from '../contract/records';

/** The orders of one checkout, by the hash that they share. */
export class MarketplaceOrderRepository extends Repository {
  protected override readonly errorType = ApiErrorType.CART;

  generatePayment(hash: string, paymentId: number, body?: object): Promise<PaymentTransaction> {
    const path = `/payments/transaction/order/hash/${pathSegment(hash)}/payment/${paymentId}`;
    return this.post(path, body, undefined, ApiErrorType.MARKETPLACE_CART);
  }

  loadFinishedOrders(hash: string): Promise<FinishedOrders> {
    return this.get(`/mp/orders/summary/${pathSegment(hash)}`);
  }

  /** Of a single order, which only its own customer may ask about. */
  async isBeingCancelled(number: string): Promise<boolean> {
    const path = `/orders/customer/${pathSegment(number)}/details`;
    const { _embedded: embedded } = await this.get<{ _embedded?: { is_during_cancellation?: boolean } }>(path);
    return embedded?.is_during_cancellation === true;
  }

  getMpsPaymentDetails(id: number): Promise<MpsPaymentDetails> {
    return this.get(`/payment/mps/status/${id}`);
  }
}
