/*
 * Reads and adds the customer's receipts under one root path, and asks a contact-centre path for
 * the documents of a sale.
 */
import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import type { BillingDocumentsPage, DocumentsRequest, ReceiptDocument, TypedDocument } from './records';

const RECEIPTS = '/customers/documents/receipts';

export class ReceiptsRepository extends Repository {
  protected override readonly errorType = ApiErrorType.CUSTOMER;

  getReceipts({ query, context }: DocumentsRequest = {}): Promise<BillingDocumentsPage> {
    return this.get({ url: RECEIPTS, query }, context);
  }

  getReceipt(id: string): Promise<ReceiptDocument> {
    return this.get(`${RECEIPTS}/${pathSegment(id)}`);
  }

  saveReceipt({ amount, number }: TypedDocument): Promise<unknown> {
    // The field names are those of receipts; an invoice has its own pair.
    return this.post(RECEIPTS, { receipt_amount: amount, receipt_number: number });
  }

  /** What was sold with a document, for the contact centre's forms. */
  getSaleDocuments(number: string, key: string): Promise<unknown> {
    // Document numbers hold slashes themselves, as in S101/000026030001. Put in raw, that one
    // would add a segment to the path, so both values pass through pathSegment.
    return this.get(`/contact-center/forms/sale-documents/${pathSegment(number)}/${pathSegment(key)}`);
  }
}
