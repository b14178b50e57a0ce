import type { Page } from '@playwright/test';
import { write } from '../finger';
import { openAccount } from './customerSteps';

export const STALA = 'stala@example.test';

export async function openOrders(page: Page): Promise<void> {
  await openAccount(page);
  await page.getByRole('button', { name: 'Moje zamówienia' }).tap();
  await page.getByRole('heading', { name: 'Moje zamówienia' }).waitFor();
}

export async function seeOrders(page: Page): Promise<void> {
  await openOrders(page);
  await page.locator('.order-item').first().waitFor();
}

/** Searches the list, and waits until it holds so many orders. */
export async function searchOrders(page: Page, phrase: string, count?: number): Promise<void> {
  await write(page.getByRole('searchbox', { name: 'Numer zamówienia lub produkt' }), phrase);
  await page.keyboard.press('Enter');
  if (count !== undefined) await page.getByRole('button', { name: `Wszystkie ${count}` }).waitFor();
}
