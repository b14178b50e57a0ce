import { nullFor } from '@/api/answers';
import { ApiErrorType } from '@/api/ApiError';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import { pathSegment } from '@/api/pathSegment';
import type { ApiBlobResponse } from '@/api/records';
import { Repository } from '@/api/Repository';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type {
  CustomerListKind,
  RefundDetails,
  RefundStatus,
  ReturnableOrder,
  ReturnListEntry,
  ReturnOrderData,
  ReturnPayload,
} from './records';

interface ReturnableOrders {
  refund_order_list: ReturnableOrder[];
}

/** Products that customers send back. */
export class CustomerReturnsRepository extends Repository {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  protected override readonly errorType = ApiErrorType.RETURNS;

  /** The customer's own, or the one order with this number and e-mail address. */
  async getOrders(orderNumber?: string, email?: string): Promise<ReturnableOrders> {
    // Filters go out as they are written.
    const filter =
      orderNumber && email ? { email: encodeURIComponent(email), order_number: encodeURIComponent(orderNumber) } : {};
    const request = this.get<ReturnableOrders>({ url: '/refund/first-step-view', query: { filter } });
    const answer = await request.catch(nullFor(HttpStatusCode.NOT_FOUND));
    if (!answer) this.gLogger.warn('CustomerReturnsRepository:getOrders', 'Cannot find orders');
    return answer ?? { refund_order_list: [] };
  }

  /** With items, the ways back suit those alone. */
  getOrderData(orderHash: string, refundItems?: number[]): Promise<ReturnOrderData> {
    const filter = refundItems ? { refundItems } : {};
    return this.get({ url: `/refund/second-step-view/${pathSegment(orderHash)}`, query: { filter } });
  }

  getOrderDataSummary(orderHash: string): Promise<ReturnOrderData> {
    return this.get(`/refund/summary/${pathSegment(orderHash)}`);
  }

  /** The days on which a courier could come. */
  getCalendar(filter: object): Promise<unknown> {
    return this.get({ url: '/delivery-calendars/refunds/days', query: { filter } });
  }

  sendReturn(payload: ReturnPayload): Promise<{ hash: string }> {
    return this.post('/refund/', payload);
  }

  /** Null when there is none. */
  async getSummaryPdf(returnHash: string): Promise<Pick<ApiBlobResponse, 'filename' | 'blob'> | null> {
    const path = `/refund/pdf/${pathSegment(returnHash)}`;
    const { isOk, filename, blob } = await this.gOndrelApiService.requestAsBlob('get', path);
    if (isOk) return { filename, blob };
    const message = `Cannot find summary pdf for hash '${returnHash}'`;
    this.gLogger.warn('CustomerReturnsRepository:getSummaryPdf', message);
    return null;
  }

  getDetails(returnHash: string): Promise<RefundDetails> {
    return this.get(`/refund/details/${pathSegment(returnHash)}`);
  }

  getReturns(kind: CustomerListKind): Promise<ReturnListEntry[]> {
    return this.get({ url: '/refund/list-detailed', query: { filter: `{"status_type": [${kind.join(',')}]}` } });
  }

  getReturnStatus(filter: object): Promise<unknown> {
    return this.get({ url: '/refund/status', query: { filter } });
  }

  getAvailableStatuses(): Promise<RefundStatus[]> {
    return this.get('/refund/statuses');
  }
}
