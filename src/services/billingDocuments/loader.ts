/*
 * Binds the list service, the submit service and the three repositories to their identifiers. The
 * details services are absent because documentScope binds those for each screen.
 */
import type { Container } from '@/framework/ioc';
import { BillingDocumentsListService } from './BillingDocumentsListService';
import { BillingDocumentsRepository } from './BillingDocumentsRepository';
import { BillingDocumentSubmitService } from './BillingDocumentSubmitService';
import { BillingDocuments } from './identifiers';
import { InvoicesRepository } from './InvoicesRepository';
import { ReceiptsRepository } from './ReceiptsRepository';

export function billingDocumentsLoader(container: Container): void {
  container.bind(BillingDocuments.BillingDocumentsListService, BillingDocumentsListService);
  container.bind(BillingDocuments.BillingDocumentsRepository, BillingDocumentsRepository);
  container.bind(BillingDocuments.BillingDocumentSubmitService, BillingDocumentSubmitService);
  // InvoiceDetailsService injects this repository and ReceiptDetailsService the next one, so the
  // screens' own bindings rely on these two.
  container.bind(BillingDocuments.InvoicesRepository, InvoicesRepository);
  container.bind(BillingDocuments.ReceiptsRepository, ReceiptsRepository);
}
