/*
 * Maps calls about payment groups and operator data to the platform's endpoints, adding to the
 * bank calls it inherits. Two methods look at `isOk` themselves and turn a refusal into an empty
 * value, while the others return what the inherited helpers give.
 */
import { PaymentBanksRepository } from './PaymentBanksRepository';
import type { PaymentConfigurationEntry, PaymentGroup } from './contract/records';

/** The payment groups of the retailer's own cart, and what a payment's operator needs to know. */
export class PaymentRepository extends PaymentBanksRepository {
  getPaymentGroups(): Promise<PaymentGroup[] | null> {
    return this.get('/carts/payment-groups');
  }

  /** An empty record when it is refused. */
  async createApplePaySession(endpoint: string, domainName: string, displayName: string): Promise<unknown> {
    const body = { endpointApplePay: endpoint, domainName, displayName };
    // Posts through the API service directly, since the response itself is needed to tell a
    // refusal from data.
    const response = await this.gOndrelApiService.post('/payments/payment_data/apple-pay/create-session', body);
    return response.isOk ? response.data : {};
  }

  getPaymentConfig(methodId: number): Promise<PaymentConfigurationEntry[] | null> {
    return this.get(`/payments/${methodId}/configurations`);
  }

  /**
   * Null stands for a refused request, so a caller can't tell it from an empty answer.
   */
  async getSelectedPaymentGroup(): Promise<PaymentGroup | null> {
    const response = await this.gOndrelApiService.get('/carts/payment-groups/statuses');
    return response.isOk ? (response.data as PaymentGroup) : null;
  }

  /**
   * Only the id is sent, so a caller needs no complete group. It writes to the same path that
   * `getSelectedPaymentGroup` reads.
   */
  setSelectedPaymentGroup(group: Pick<PaymentGroup, 'id'>, cartIndex?: number): Promise<unknown> {
    return this.post('/carts/payment-groups/statuses', { payment_group: group.id }, { cartIndex });
  }

  resetPaymentGroup(): Promise<void> {
    return this.delete('/carts/payment');
  }
}
