import { failureOf } from '@/api/answers';
import { ApiError, ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import type { ApiRequestContext } from '@/api/records';
import { Repository } from '@/api/Repository';
import type { OrderRecord } from './contract/records';

export const INVALID_CART_VERSION = 'invalid_version_cart_changed';
export const ERROR_REDIRECT = 'ERROR_REDIRECT';

/** Single orders: placing the retailer's cart, their documents, and finding them without a login. */
export class OrderRepository extends Repository {
  protected override readonly errorType = ApiErrorType.ORDER;

  makeOrder(): Promise<{ elements: OrderRecord[] }> {
    return this.putOrder();
  }

  /** Is refused when the cart has changed since that version. */
  makeCartVersionValidationOrder(cartVersion: number): Promise<{ elements: OrderRecord[] }> {
    return this.putOrder({ cartVersion }, { version: 'v2' });
  }

  executeOrder(orderHash: string, parameters: object): Promise<void> {
    return this.post(`/payments/transaction/success/order/hash/${pathSegment(orderHash)}`, parameters);
  }

  getInvoiceForGuest(number: string, phone: string, invoice: string) {
    return this.download(`/invoices/download/${pathSegment(invoice)}/0`, { number, phone });
  }

  getConfirmationPdf(orderId: number, orderNumber: string, phone: string) {
    return this.download(`/orders/${orderId}/details/download/0`, { order_number: orderNumber, phone_number: phone });
  }

  async confirmOrder(orderId: number): Promise<true> {
    await this.put(`/orders/${orderId}/confirm`);
    return true;
  }

  getPickupQRCode(order: string): Promise<unknown> {
    return this.get(`/orders/${pathSegment(order)}/qr-code`);
  }

  getOrderByEmailAndNumber(email: string, number: string): Promise<unknown> {
    return this.get(groupedItemsPath('return_item', number, email));
  }

  getOrderForReturnItem(email: string, number: string): Promise<unknown> {
    return this.get(groupedItemsPath('return_item', number, email), undefined, ApiErrorType.CUSTOMER);
  }

  /** The status 400 or 404 itself where the platform knows no such order. */
  getOrderForComplaint(email: string, number: string): Promise<unknown> {
    return this.get(groupedItemsPath('complaint', number, email)).catch((error: unknown) => {
      if (error instanceof ApiError && ['400', '404'].includes(error.code)) return Number(error.code);
      throw error;
    });
  }

  getOrderCancelByHash(orderHash: string): Promise<unknown> {
    return this.get(`/orders/${pathSegment(orderHash)}/cancel/products`);
  }

  private async putOrder(body?: object, context?: ApiRequestContext): Promise<{ elements: OrderRecord[] }> {
    try {
      return await this.put('/carts/orders', body, context);
    } catch (cause) {
      if (!(cause instanceof ApiError) || cause.code !== '409') {
        throw new Error(`Cannot make order: ${(cause as Error).message}`, { cause });
      }
      const { message = '', error_code } = (cause.data ?? {}) as { message?: string; error_code?: string };
      const code = body && error_code === INVALID_CART_VERSION ? INVALID_CART_VERSION : ERROR_REDIRECT;
      throw new ApiError({ type: ApiErrorType.CART, code, message, cause });
    }
  }

  private async download(path: string, body: object): Promise<{ blob: Blob; filename: string }> {
    const { isOk, status, blob, filename } = await this.gOndrelApiService.requestAsBlob('post', path, body);
    if (!isOk) throw failureOf({ isOk, status, data: null }, this.errorType);
    return { blob, filename };
  }
}

function groupedItemsPath(purpose: string, number: string, email: string): string {
  return `/orders/order-items-grouped/${purpose}/${pathSegment(number)}/${pathSegment(email)}`;
}
