/*
 * Fills in what the shared details service needs for receipts, and also fetches the documents of a
 * sale, each request going through the receipts repository.
 */
import { inject } from '@/framework/ioc';
import { BillingDocumentDetailsService } from './BillingDocumentDetailsService';
import { BillingDocuments } from './identifiers';
import type { ReceiptsRepository } from './ReceiptsRepository';
import type { ReceiptDocument } from './records';

export class ReceiptDetailsService extends BillingDocumentDetailsService<ReceiptDocument> {
  @inject(BillingDocuments.ReceiptsRepository) readonly gReceiptsRepository!: ReceiptsRepository;

  getTotalPrice({ receipt_order_items: items }: ReceiptDocument): number {
    // Each amount is added once, not multiplied by its quantity: items of 1500 and 500 give 2000,
    // and none give 0.
    return items.reduce((sum, { amount }) => sum + amount, 0);
  }

  /** Fails to its caller. */
  getSaleDocuments(number: string, key: string): Promise<unknown> {
    return this.fRequests.attempt('getSaleDocuments', () => this.gReceiptsRepository.getSaleDocuments(number, key));
  }

  protected getDocument(id: string): Promise<ReceiptDocument> {
    return this.gReceiptsRepository.getReceipt(id);
  }
}
