/*
 * Opens the customer's documents as a full, empty or filtered list, as a single receipt or
 * invoice, and after adding a paper receipt goes wrong. `openDocuments` comes first on each road,
 * and the stops differ in the customer and in what is done next.
 */
import type { Page } from '@playwright/test';
import { seeHeading, tapButton } from '../../account/customerSteps';
import { addPaper, BUYER, openDocuments } from '../../account/purchaseSteps';
import type { Stop } from '../Stop';

async function openFirst(page: Page, name: 'Paragon' | 'Faktura') {
  await openDocuments(page);
  // The text narrows the list to one kind of document, and the first match is enough.
  await page.locator('.document', { hasText: name }).first().tap();
  await page.getByText('Razem').waitFor();
}

export const billingDocuments: Stop[] = [
  {
    name: 'list',
    customer: BUYER,
    async go(page) {
      await openDocuments(page);
      await page.locator('.document').first().waitFor();
    },
  },
  {
    name: 'empty',
    customer: 'anna@example.test',
    async go(page) {
      await openDocuments(page);
      await seeHeading(page, 'Nie masz jeszcze dokumentów');
    },
  },
  {
    name: 'filtered',
    customer: 'plus@example.test',
    async prepare(api) {
      // This customer gets a receipt, so that filtering by invoices finds none while the list
      // itself has something in it.
      await api('POST /api/customers/documents/receipts', {
        receipt_number: 'S101/000026030001',
        receipt_amount: 24_900,
      });
    },
    async go(page) {
      await openDocuments(page);
      await tapButton(page, 'Filtruj');
      // Without `exact` the name would also match longer labels that contain it.
      await page.getByRole('radio', { name: 'Faktury', exact: true }).tap();
      await seeHeading(page, 'Nie masz jeszcze faktur');
    },
  },
  {
    name: 'refused',
    customer: BUYER,
    isAlone: true,
    expectedErrors: [/400/],
    async go(page) {
      await openDocuments(page);
      // The number is well formed but the amount is not the receipt's, which is what the message
      // is about.
      await addPaper(page, 'S101/000026030001', '12,50');
      await page.getByText('Na tym dokumencie jest inna kwota').waitFor();
    },
  },
  {
    name: 'unanswered',
    customer: BUYER,
    isAlone: true,
    expectedErrors: [/500/],
    async go(page, { sandbox }) {
      await openDocuments(page);
      // Set after the list has opened, so that only what follows meets the fault.
      await sandbox.fault({ kind: 'status', path: '/api/customers/documents/*' });
      await addPaper(page, 'S101/000026030001', '249');
      await page.getByText('Nie wiemy jeszcze, czy dokument').waitFor();
    },
  },
  { name: 'receipt', customer: BUYER, go: (page) => openFirst(page, 'Paragon') },
  { name: 'invoice', customer: BUYER, go: (page) => openFirst(page, 'Faktura') },
];
