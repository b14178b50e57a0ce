/*
 * Fills in what the shared details service needs for invoices: the fetch by id, the total and the
 * PDF, each request going through the invoices repository.
 */
import { inject } from '@/framework/ioc';
import { BillingDocumentDetailsService } from './BillingDocumentDetailsService';
import { BillingDocuments } from './identifiers';
import type { InvoicesRepository } from './InvoicesRepository';
import type { InvoiceDocument } from './records';

export class InvoiceDetailsService extends BillingDocumentDetailsService<InvoiceDocument> {
  @inject(BillingDocuments.InvoicesRepository) readonly gInvoicesRepository!: InvoicesRepository;

  getTotalPrice({ amount_total: total, invoice_order_items: items = [] }: InvoiceDocument): number {
    // A total of 0 counts as missing, so the items are summed then: 1000 and 250 give 1250, no
    // items give 0.
    return total || items.reduce((sum, { gross_amount }) => sum + gross_amount, 0);
  }

  downloadInvoicePdf(hash: string): Promise<{ filename: string; blob: Blob } | null> {
    return this.gInvoicesRepository.getInvoicePdf(hash);
  }

  protected getDocument(id: string): Promise<InvoiceDocument> {
    return this.gInvoicesRepository.getInvoice(id);
  }
}
