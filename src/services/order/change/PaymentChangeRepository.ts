import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import type { PaymentGroup } from '@/services/payment/contract/records';
import type { PaymentChangeAnswer, PaymentChangeConfig, PaymentChangeDetails, PaymentChangeRequest } from './records';

const orderPath = (hash: string) => `/orders/${pathSegment(hash)}`;

/** Another payment for a placed order, which is named by its own hash. */
export class PaymentChangeRepository extends Repository {
  protected override readonly errorType = ApiErrorType.ORDER_PAYMENT;

  getAvailablePaymentMethodsByOrderHash(hash: string): Promise<PaymentGroup[]> {
    return this.get(`${orderPath(hash)}/payment-change/payment-groups`);
  }

  getOrderDetailsByHash(hash: string): Promise<PaymentChangeDetails> {
    return this.get(`${orderPath(hash)}/payment-change/order-details`);
  }

  savePaymentMethod(hash: string, body: PaymentChangeRequest): Promise<PaymentChangeAnswer> {
    return this.post(`${orderPath(hash)}/payment-change`, body, { version: body.paymentId ? 'v3' : 'v1' });
  }

  checkAvailability(hash: string): Promise<{ is_eligible: boolean }> {
    return this.get(`${orderPath(hash)}/payment-change/check`);
  }

  updatePaymentChangeAvailable(hash: string): Promise<void> {
    return this.put(`${orderPath(hash)}/set-status-change-payment-method-available`);
  }

  getConfig(hash: string): Promise<PaymentChangeConfig> {
    return this.get(`${orderPath(hash)}/payment-change/configuration`);
  }

  checkPaymentChangeAvailabilityByStrategyOnly(hash: string): Promise<{ is_available: boolean }> {
    return this.get(`${orderPath(hash)}/payment-change/availability`);
  }
}
