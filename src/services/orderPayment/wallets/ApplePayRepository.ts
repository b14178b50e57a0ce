/*
 * Asks the platform for Apple Pay session and order data by hash; the answers stay unknown, so
 * callers must check their shape.
 */
import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';

/** Apple Pay on web pages, through TPay. */
export class ApplePayRepository extends Repository {
  protected override readonly errorType = ApiErrorType.ORDER_PAYMENT;

  getApplePaySessionData(validationUrl: string, hash: string, domainName?: string): Promise<unknown> {
    // An undefined or empty domainName is left out of the body altogether.
    return this.post('/payments/tpay/applepay/endpoint', { validationUrl, hash, ...(domainName && { domainName }) });
  }

  getApplePayOrderData(hash: string): Promise<unknown> {
    return this.get(`/payment/tpay/applepay/${pathSegment(hash)}`, { version: 'v2' });
  }
}
