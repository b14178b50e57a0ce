/*
 * Holds the keys under which the container finds the services and repositories for billing
 * documents. The classes are imported as types only, so nothing of them is loaded from here, and
 * they can import this object for their own injections without a cycle at run time. The loader
 * binds the list, the submit service and the repositories; documentScope binds the two details
 * services.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { BillingDocumentsListService } from './BillingDocumentsListService';
import type { BillingDocumentsRepository } from './BillingDocumentsRepository';
import type { BillingDocumentSubmitService } from './BillingDocumentSubmitService';
import type { InvoiceDetailsService } from './InvoiceDetailsService';
import type { InvoicesRepository } from './InvoicesRepository';
import type { ReceiptDetailsService } from './ReceiptDetailsService';
import type { ReceiptsRepository } from './ReceiptsRepository';

/**
 * The type argument is what ties a key to its class; the text is a plain string that the compiler
 * doesn't compare with the class name.
 */
export const BillingDocuments = {
  BillingDocumentsListService: createServiceIdentifier<BillingDocumentsListService>(
    'TKZ0026A00:BillingDocumentsListService',
  ),
  BillingDocumentsRepository: createServiceIdentifier<BillingDocumentsRepository>(
    'TKZ0026A00:BillingDocumentsRepository',
  ),
  BillingDocumentSubmitService: createServiceIdentifier<BillingDocumentSubmitService>(
    'TKZ0026A00:BillingDocumentSubmitService',
  ),
  /** One for each screen. */
  InvoiceDetailsService: createServiceIdentifier<InvoiceDetailsService>('BillingDocuments:InvoiceDetailsService'),
  InvoicesRepository: createServiceIdentifier<InvoicesRepository>('BillingDocuments:InvoicesRepository'),
  /** One for each screen. */
  ReceiptDetailsService: createServiceIdentifier<ReceiptDetailsService>('BillingDocuments:ReceiptDetailsService'),
  ReceiptsRepository: createServiceIdentifier<ReceiptsRepository>('BillingDocuments:ReceiptsRepository'),
};
