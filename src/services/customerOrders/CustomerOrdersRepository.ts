/*
 * Builds the paths, queries and bodies for the platform's order endpoints and hands back the
 * answers, keeping no order data of its own. JSON calls mostly go through the inherited `get`,
 * `put` and `delete`, while documents are fetched as blobs through `demand`. `find` wraps `demand`
 * for documents whose absence is an ordinary result, so those callers get null where the others
 * get a rejection. Values such as hashes and order numbers pass through `pathSegment` before they
 * enter a path. CustomerOrdersService sits on top and turns answers and failures into screen
 * state.
 */
import { failureOf, nullFor } from '@/api/answers';
import { ApiError, ApiErrorType } from '@/api/ApiError';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { OrdersOwner } from '@/services/customer/OrderListConstants';
import type {
  CancellationAnswer,
  CustomerOrder,
  CustomerOrderList,
  OrderDocumentFile,
  OrderHistoryEntry,
  OrdersFilter,
  OrdersPage,
} from './records';

/**
 * Shared prefix of the operator routes: the list itself, one order by id, the proforma and
 * additional files.
 */
const OPERATOR_ORDERS = '/customers/operators/orders';
/**
 * Applies only when the caller names no limit; the service passes its own, for example 3 for the
 * newest orders.
 */
const PAGE_SIZE = 10;

/** The orders of whoever is logged in. */
export class CustomerOrdersRepository extends Repository {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  /**
   * Goes into the errors thrown by `addItemToOrder` and `demand`.
   */
  protected override readonly errorType = ApiErrorType.ORDER;

  getOrders(filter: OrdersFilter = {}, scope = OrdersOwner.DEFAULT): Promise<CustomerOrderList> {
    return this.get({ url: listOf(scope), query: { filter } });
  }

  getOrdersWithPagination(
    filter: OrdersFilter = {},
    pagination: OrdersPage = {},
    scope = OrdersOwner.DEFAULT,
    sort?: string,
  ): Promise<CustomerOrderList> {
    // Page and limit travel beside the version in the second argument, so the query holds only the
    // filter and the sort.
    return this.get({ url: listOf(scope), query: { filter, sort } }, { version: 'v2', ...headersOf(pagination) });
  }

  getRecentOrders(): Promise<unknown> {
    return this.get('/customers/orders/recent');
  }

  searchOrdersWithPagination(
    filter: OrdersFilter = {},
    pagination: OrdersPage = {},
    sort?: string,
  ): Promise<CustomerOrderList> {
    const path = { url: '/customers/orders/search', query: { filter, sort } };
    return this.get(path, { version: 'v1', ...headersOf(pagination) });
  }

  /** Null when the customer has no such order; any other failure is one. */
  async getOrderByNumber(number: string): Promise<CustomerOrder | null> {
    const request = this.get<CustomerOrder>(`/orders/customer/${pathSegment(number)}/details`);
    // A 404 has to become null before the await, or the warning below would be skipped and the
    // caller would get a rejection. The service depends on that null to tell an order that doesn't
    // exist from a failed load.
    const order = await request.catch(nullFor(HttpStatusCode.NOT_FOUND));
    if (!order) {
      this.gLogger.warn('CustomerOrdersRepository:getOrderByNumber', `Cannot find order for orderNumber '${number}'`);
    }
    return order;
  }

  /**
   * Unlike `getOrderByNumber`, a missing order rejects here, because nothing turns the 404 into
   * null.
   */
  getOrderByNumberAndSubNumber(number: string, subNumber: string): Promise<CustomerOrder> {
    return this.get(`/orders/customer/${pathSegment(number)}/details/${pathSegment(subNumber)}`);
  }

  getOrderById(id: number, scope = OrdersOwner.DEFAULT): Promise<CustomerOrder> {
    // The default base differs from that of the lists: id 7 gives `/orders/7`, or
    // `/customers/operators/orders/7` for an operator.
    return this.get(`${scope === OrdersOwner.OPERATOR ? OPERATOR_ORDERS : '/orders'}/${id}`);
  }

  getProforma(orderId: number): Promise<OrderDocumentFile | null> {
    const path = `/orders/${orderId}/documents/invoice-proforma-pdfs`;
    return this.find(path, 'getInvoice', `Cannot find invoice for orderId '${orderId}'`);
  }

  getProformaForOperator(uniqueHash: string): Promise<OrderDocumentFile | null> {
    const path = `${OPERATOR_ORDERS}/proforma/${pathSegment(uniqueHash)}`;
    return this.find(path, 'getInvoice', `Cannot find invoice for orderId '${uniqueHash}'`);
  }

  async getAdditionalFile(uniqueHash: string, type: string): Promise<OrderDocumentFile> {
    const path = `${OPERATOR_ORDERS}/${pathSegment(uniqueHash)}/additional_file/${pathSegment(type)}/`;
    return this.demand(path, 'getAdditionalFile', `Cannot find file for type ${type} hash '${uniqueHash}'`);
  }

  getVat(invoiceHash: string): Promise<OrderDocumentFile | null> {
    const path = `/invoices/download/${pathSegment(invoiceHash)}`;
    return this.find(path, 'getVat', `Cannot find invoice for invoice hash '${invoiceHash}'`);
  }

  /**
   * Rejects when there is no receipt; the service then keeps a null file and shows its own error
   * text.
   */
  getReceipt(orderId: number): Promise<OrderDocumentFile> {
    const path = `/customers/documents/receipts/download-for-order/${orderId}`;
    return this.demand(path, 'getReceipt', `Cannot find receipt for order id '${orderId}'`);
  }

  getRelateOrders(order: number | string): Promise<unknown> {
    return this.get(`/orders/${pathSegment(order)}/related`);
  }

  /** False when the platform has taken the request and added nothing. */
  async addItemToOrder(orderId: number, item: { offer_id: number; quantity: number }): Promise<boolean> {
    const body = { order_id: orderId, offer_id: item.offer_id, quantity: item.quantity };
    // Posts directly because the result lies in the status: 201 gives true, another success such
    // as 200 gives false, and a failure throws.
    const response = await this.gOndrelApiService.post('/orders/items', body);
    if (!response.isOk) throw failureOf(response, this.errorType);
    return response.status === HttpStatusCode.CREATED;
  }

  getBuyAgainLink(order: number | string): Promise<{ url: string }> {
    // The `undefined` fills the options' place so that the error type lands third, standing in for
    // the class's usual one.
    return this.get(`/orders/${pathSegment(order)}/share`, undefined, ApiErrorType.BUY_AGAIN_LINK);
  }

  changeOrderPriceAndQuantity(inquiryId: number, offerId: number, price: number, quantity: number): Promise<unknown> {
    return this.put(`/marketplace/inquiry/${inquiryId}/offers/${offerId}`, { price, quantity });
  }

  changeOrderItemPrice(orderId: number, productId: number, price: number): Promise<unknown> {
    return this.put(`/marketplace/orders/${orderId}/products/${productId}/price`, { price });
  }

  removeItemFromOrder(orderId: number, offerId: number, quantity: number): Promise<void> {
    return this.delete(`/orders/${orderId}/offers/${offerId}`, { quantity });
  }

  /**
   * Takes the order's hash, whereas the service's check on an uncertain cancellation reads the
   * order by its number.
   */
  cancelOrder(uniqueHash: string): Promise<CancellationAnswer> {
    return this.put(`/orders/${pathSegment(uniqueHash)}/cancel`);
  }

  loadOrderHistoryOfStatuses(uniqueHash: string): Promise<OrderHistoryEntry[]> {
    return this.get(`/orders/tracking-history/${pathSegment(uniqueHash)}`);
  }

  /** Null, with a note in the log, when the platform has no such document. */
  private async find(path: string, method: string, message: string): Promise<OrderDocumentFile | null> {
    return this.demand(path, method, message).catch((error: unknown) => {
      // Every ApiError becomes null whatever its code, and `demand` has logged it by then.
      // Anything else, such as a programming error, still reaches the caller.
      if (error instanceof ApiError) return null;
      throw error;
    });
  }

  private async demand(path: string, method: string, message: string): Promise<OrderDocumentFile> {
    const { isOk, status, filename, blob } = await this.gOndrelApiService.requestAsBlob('get', path);
    // A 204 counts as success but carries no file, so it is handled like a failed answer and ends
    // up as an error with code '204'.
    if (isOk && status !== HttpStatusCode.NO_CONTENT) return { filename, blob };
    this.gLogger.warn(`CustomerOrdersRepository:${method}`, message);
    // The message stays empty; the readable text goes only to the log.
    throw new ApiError({ type: this.errorType, code: String(status), message: '' });
  }
}

function listOf(scope: OrdersOwner): string {
  return scope === OrdersOwner.OPERATOR ? OPERATOR_ORDERS : '/customers/orders/list';
}

/**
 * Defaults fill in only what is undefined: `{}` gives page 1 and limit 10, `{ page: 3 }` gives
 * page 3 and limit 10. A `pages` count is ignored here, since the service makes one call per page.
 */
function headersOf({ page = 1, limit = PAGE_SIZE }: OrdersPage) {
  return { paginationPage: page, paginationLimit: limit };
}
