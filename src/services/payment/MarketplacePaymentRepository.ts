import { failureOf } from '@/api/answers';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import { PaymentBanksRepository } from './PaymentBanksRepository';
import type { BestBankOffer, KeyPayment, MarketplacePayment, PaymentCompatibility } from './contract/records';

/** The payment of the whole order. */
export class MarketplacePaymentRepository extends PaymentBanksRepository {
  getPayments(): Promise<MarketplacePayment[]> {
    return this.get('mp/carts/payments');
  }

  getKeyPayments(): Promise<KeyPayment[]> {
    return this.get('carts/key-payments');
  }

  loadBestBankOfferForPayment(paymentId: number): Promise<BestBankOffer> {
    return this.get(`carts/payment/${paymentId}/best-bank-offer`);
  }

  setPayment(paymentId: number | null, bankId: number | null = null): Promise<void> {
    return this.put('mp/carts/payments', { payment_id: paymentId, bank_id: bankId });
  }

  /** For the sellers' carts, when the main payment can't pay them. */
  setAdditionalPayment(paymentId: number, bankId: number | null = null): Promise<void> {
    return this.put('mp/carts/payments/surcharges', { payment_id: paymentId, bank_id: bankId });
  }

  async checkAdvancePayment(): Promise<string> {
    return (await this.get<{ alert: string }>('/carts/validators/advance-payment')).alert;
  }

  /** Null when the payment goes with the cart's warranties. */
  async checkPaymentCompatibility(): Promise<PaymentCompatibility | null> {
    const response = await this.gOndrelApiService.post('/carts/validators/warranty-payment');
    if (response.isOk) return null;
    if (response.status === HttpStatusCode.CONFLICT) return response.data as PaymentCompatibility;
    throw failureOf(response, this.errorType);
  }

  /** Fails when the cart's delivery day can't be kept with this payment. */
  async getPaymentCalendarAvailability(paymentId: number): Promise<true> {
    await this.get({ url: '/carts/calendars/day/availability', query: { filter: { paymentId: String(paymentId) } } });
    return true;
  }
}
