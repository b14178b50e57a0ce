/*
 * Fetches one page of the mixed list of documents: sort and filter travel in the query, the page's
 * number and size in the context.
 */
import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { BillingDocumentsPage, DocumentsRequest } from './records';

/** The customer's receipts and invoices in one list. */
export class BillingDocumentsRepository extends Repository {
  protected override readonly errorType = ApiErrorType.CUSTOMER;

  getDocuments({ query, context }: DocumentsRequest = {}): Promise<BillingDocumentsPage> {
    return this.get({ url: '/customers/documents/list', query }, context);
  }
}
