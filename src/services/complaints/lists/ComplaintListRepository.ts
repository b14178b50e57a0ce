/*
 * Asks the platform for pages of filed complaints and of online and in-store orders. Each load
 * hands its path to the inherited `get`, along with paging values built by `headersOf`. An online
 * search goes into the query filter, which stays empty when the search text is empty.
 */
import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { ComplaintListEntry, ComplaintListPage, ComplaintOrderEntry, Pagination } from '../records';
import type { StatusType } from './ComplaintListConstants';

const COMPLAINTS_PER_PAGE = 5;
const ORDERS_PER_PAGE = 10;

/** What the customer has filed, and what they could complain about. */
export class ComplaintListRepository extends Repository {
  protected override readonly errorType = ApiErrorType.COMPLAINT;

  loadList(status_type: StatusType[], pagination?: Pagination): Promise<ComplaintListPage<ComplaintListEntry>> {
    const path = { url: '/refund-complaint/list', query: { filter: { status_type } } };
    return this.get(path, headersOf(COMPLAINTS_PER_PAGE, pagination));
  }

  loadOnlineOrdersList(search: string, pagination?: Pagination): Promise<ComplaintListPage<ComplaintOrderEntry>> {
    // Filters go out as they are written.
    const filter = search ? { search: encodeURIComponent(search) } : {};
    return this.get({ url: '/refund-complaint/orders', query: { filter } }, headersOf(ORDERS_PER_PAGE, pagination));
  }

  loadInShopOrdersList(pagination?: Pagination): Promise<ComplaintListPage<ComplaintOrderEntry>> {
    return this.get('/refund-complaint/documents', headersOf(ORDERS_PER_PAGE, pagination));
  }
}

/**
 * Page and limit fall back separately, and `total` is ignored: without a pagination, orders ask
 * for page 1 with 10 entries, while `{ page: 3, limit: 5 }` goes out unchanged.
 */
function headersOf(size: number, { page, limit }: Partial<Pagination> = {}) {
  return { paginationPage: page ?? 1, paginationLimit: limit ?? size };
}
