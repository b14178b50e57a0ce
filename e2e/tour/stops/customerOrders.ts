import type { Page } from '@playwright/test';
import { openAccount, seeHeading, tapButton } from '../../account/customerSteps';
import type { Stop } from '../Stop';

const STALA = 'stala@example.test';

async function openOrders(page: Page): Promise<void> {
  await openAccount(page);
  await page.getByRole('button', { name: 'Zamówienia' }).tap();
  await page.getByRole('heading', { name: 'Moje zamówienia' }).waitFor();
}

async function seeOrders(page: Page): Promise<void> {
  await openOrders(page);
  await page.locator('.order-item').first().waitFor();
}

async function search(page: Page, phrase: string): Promise<void> {
  await page.getByRole('searchbox', { name: 'Numer zamówienia lub produkt' }).fill(phrase);
  await page.keyboard.press('Enter');
}

export const customerOrders: Stop[] = [
  { name: 'list', customer: STALA, go: seeOrders },
  {
    name: 'empty',
    customer: 'anna@example.test',
    async go(page) {
      await openOrders(page);
      await seeHeading(page, 'Nie masz jeszcze zamówień');
    },
  },
  {
    name: 'nothing-found',
    customer: STALA,
    async go(page) {
      await seeOrders(page);
      await search(page, 'wieloryb');
      await page.getByText('Żadne zamówienie nie pasuje').waitFor();
    },
  },
  {
    name: 'list-failed',
    customer: STALA,
    expectedErrors: [/500/],
    isAlone: true,
    async go(page, { sandbox }) {
      await sandbox.fault({ kind: 'status', path: '/api/customers/orders/search*' });
      await openOrders(page);
      await seeHeading(page, 'Nie udało się wczytać zamówień');
    },
  },
  {
    name: 'menu',
    customer: STALA,
    async go(page) {
      await seeOrders(page);
      await tapButton(page, /opcje/);
      await page.getByRole('button', { name: 'Szczegóły zamówienia' }).waitFor();
    },
  },
  {
    name: 'sort',
    customer: STALA,
    async go(page) {
      await seeOrders(page);
      await tapButton(page, 'Sortowanie');
      await page.getByRole('radio', { name: 'Najnowsze' }).waitFor();
    },
  },
];
