/*
 * Turns each payment operation into one request to the platform and hands back its promise,
 * keeping no state of its own. Hashes and other text go through pathSegment before they become
 * part of a path. Failures carry the repository's error type, except for the BLIK code and the
 * PayU card, which name their own and have the refusal's body turned into the error's code.
 */
import { ApiError, ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import type { PaymentTransaction } from './contract/records';

const WALLET_TOKEN = '/payments/payment_data/white-label-token';

/** Transactions of single orders. */
export class OrderPaymentRepository extends Repository {
  protected override readonly errorType = ApiErrorType.ORDER_PAYMENT;

  generatePaymentForOrderHash(hash: string, body: object): Promise<PaymentTransaction> {
    return this.post(`/payments/transaction/order/hash/${pathSegment(hash)}`, body);
  }

  generatePaymentForPaymentHash(hash: string, body: object): Promise<PaymentTransaction> {
    return this.post(`/payments/transaction/payment/hash/${pathSegment(hash)}`, body);
  }

  sendPaymentToken(token: string): Promise<void> {
    return this.post(WALLET_TOKEN, { token });
  }

  createGooglePayPaymanet(token: string, hash: string): Promise<void> {
    return this.post(WALLET_TOKEN, { token, hash, encode: false }, { version: 'v2' });
  }

  /** The token with which the operator's mobile library completes the payment. */
  async generateGooglePayPaymentToken(sdkVersion: string, hash: string): Promise<string | null> {
    // This posts a transaction for the order, so asking for the token is more than a read.
    const { data } = await this.generatePaymentForOrderHash(hash, { mobileLib: 1, sdkVersion });
    // Takes what follows the last slash: "host/request/AB12" gives "AB12". An address that ends in
    // a slash gives an empty string, and a missing one gives null.
    return /\/([^/]*)$/.exec(data?.p24_url ?? '')?.[1] ?? null;
  }

  getMillenniumPaymentStatus(id: string): Promise<unknown> {
    return this.get(`/payments/millennium/applications/${pathSegment(id)}`);
  }

  loadOrderByPaymentHash(hash: string): Promise<unknown> {
    return this.get(`/payments/payment_data/order/info/${pathSegment(hash)}`);
  }

  loadPaymentByHash(hash: string): Promise<unknown> {
    return this.post(`/payments/payment_data/info/${pathSegment(hash)}`);
  }

  getPaymentLink(orderId: number): Promise<{ payment_link: string }> {
    return this.post(`/payments/payment-link/order/${orderId}`);
  }

  checkBlikCode(blikCode: string): Promise<void> {
    const request = this.post('/payments/payment_data/przelewy_24_blik', { blikCode }, {}, ApiErrorType.BLIK_CODE);
    return request.catch(throwWithBodyAsCode);
  }

  submitPayUCardData(data: object, token = ''): Promise<void> {
    const request = this.put(`/payments/payu/token/${pathSegment(token)}`, data, {}, ApiErrorType.PAYU_CARD_PAYMENT);
    return request.catch(throwWithBodyAsCode);
  }
}

/** These resources answer a refusal with nothing but its code. */
function throwWithBodyAsCode(cause: ApiError): never {
  // A body of 12 becomes the code "12", with the first error kept as the cause. Without a body, as
  // when no answer came, that error is thrown on unchanged, since its code would otherwise read
  // "undefined".
  const { type, message, data } = cause;
  throw data === undefined ? cause : new ApiError({ type, message, code: String(data), data, cause });
}
