/*
 * Reads, adds and downloads the customer's invoices, with every path built on one root. The JSON
 * calls go through the methods inherited from the base class, while the PDF is asked for as a blob
 * and its status looked at here.
 */
import { ApiErrorType } from '@/api/ApiError';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { BillingDocumentsPage, DocumentsRequest, InvoiceDocument, TypedDocument } from './records';

const INVOICES = '/customers/documents/invoices';

export class InvoicesRepository extends Repository {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  protected override readonly errorType = ApiErrorType.CUSTOMER;

  getInvoices({ query, context }: DocumentsRequest = {}): Promise<BillingDocumentsPage> {
    return this.get({ url: INVOICES, query }, context);
  }

  getInvoice(id: string): Promise<InvoiceDocument> {
    return this.get(`${INVOICES}/${pathSegment(id)}`);
  }

  saveInvoice({ amount, number }: TypedDocument): Promise<unknown> {
    // Receipts are sent under other field names, so the two save calls can't share a body.
    return this.post(INVOICES, { invoice_amount: amount, invoice_number: number });
  }

  /** Null when there is none. */
  async getInvoicePdf(hash: string): Promise<{ filename: string; blob: Blob } | null> {
    const path = `${INVOICES}/download/${pathSegment(hash)}`;
    const { isOk, status, filename, blob } = await this.gOndrelApiService.requestAsBlob('get', path);
    // A 204 counts as success but carries no file, so it ends as null like a failed answer. A
    // request that rejects isn't caught here and reaches the caller.
    if (isOk && blob && status !== HttpStatusCode.NO_CONTENT) return { filename, blob };
    this.gLogger.warn('InvoicesRepository:getInvoicePdf', `Cannot find invoice pdf for hash '${hash}'`);
    return null;
  }
}
