import type { Container } from '@/framework/ioc';
import { BillingDocuments } from './identifiers';
import { InvoiceDetailsService } from './InvoiceDetailsService';
import { ReceiptDetailsService } from './ReceiptDetailsService';

/** What a screen of one document binds for itself, so that no two show each other's. */
export function documentScope(container: Container): void {
  container.bind(BillingDocuments.InvoiceDetailsService, InvoiceDetailsService);
  container.bind(BillingDocuments.ReceiptDetailsService, ReceiptDetailsService);
}
