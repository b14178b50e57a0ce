import type { Page } from '@playwright/test';
import { openAccount, seeHeading, tapButton } from '../../account/customerSteps';
import { STALA } from '../../account/orderSteps';
import type { Stop } from '../Stop';

async function openComplaints(page: Page): Promise<void> {
  await openAccount(page);
  await tapButton(page, 'Reklamacje');
  await page.getByRole('tab', { name: 'Zgłoszone' }).waitFor();
}

async function seeFiled(page: Page): Promise<void> {
  await openComplaints(page);
  await page.getByRole('tab', { name: 'Zgłoszone' }).tap();
  await page.locator('.complaint-item').first().waitFor();
}

/** The complaint at that place of the list, see `sandbox/seed/pastComplaints.ts`. */
async function openComplaint(page: Page, place: number): Promise<void> {
  await seeFiled(page);
  await page.locator('.complaint-item').nth(place).getByRole('button').tap();
  await seeHeading(page, 'Historia');
}

export const complaints: Stop[] = [
  {
    name: 'orders',
    customer: STALA,
    async go(page) {
      await openComplaints(page);
      await page.locator('.order-item').first().waitFor();
    },
  },
  { name: 'filed', customer: STALA, go: seeFiled },
  {
    name: 'empty',
    customer: 'anna@example.test',
    async go(page) {
      await openComplaints(page);
      await page.getByText('Nie masz jeszcze zakupów').waitFor();
    },
  },
  {
    name: 'failed',
    customer: STALA,
    expectedErrors: [/500/],
    isAlone: true,
    async go(page, { sandbox }) {
      await sandbox.fault({ kind: 'status', path: '/api/refund-complaint/orders*' });
      await openComplaints(page);
      await seeHeading(page, 'Nie udało się wczytać zakupów');
    },
  },
  { name: 'at-a-store', customer: STALA, go: (page) => openComplaint(page, 0) },
  {
    name: 'barcode',
    customer: STALA,
    async go(page) {
      await openComplaint(page, 0);
      await tapButton(page, 'Powiększ kod');
      await seeHeading(page, 'Kod do zeskanowania w sklepie');
    },
  },
  { name: 'at-home', customer: STALA, go: (page) => openComplaint(page, 1) },
  { name: 'by-courier', customer: STALA, go: (page) => openComplaint(page, 2) },
  { name: 'of-a-code', customer: STALA, go: (page) => openComplaint(page, 3) },
  {
    name: 'withdrawal',
    customer: STALA,
    async go(page) {
      await openComplaint(page, 0);
      await tapButton(page, 'Wycofaj reklamację');
      await page.getByText('dlaczego z niej rezygnujesz').waitFor();
    },
  },
];
