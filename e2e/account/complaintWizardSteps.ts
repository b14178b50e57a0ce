import type { Page } from '@playwright/test';
import { PAST_ORDERS, pastPurchases } from '../../sandbox/seed/past';
import type { Shop } from '../Shop';
import { write } from '../finger';
import { openAccount, seeHeading, tapButton } from './customerSteps';

/** Begins a complaint about an order of `sandbox/seed/past.ts`, from the account's list. */
export async function beginComplaintOf(page: Page, shop: Shop, key: string, orders = PAST_ORDERS): Promise<void> {
  const all = { 'pagination-limit': String(orders.length) };
  const { data } = await shop.api('GET /api/refund-complaint/orders', undefined, all);
  const { number } = data.elements[pastPurchases(orders).findIndex((order) => order.key === key)];
  await openAccount(page);
  await tapButton(page, 'Reklamacje');
  await write(page.getByRole('search').getByRole('textbox'), number);
  await page.getByRole('search').getByRole('button', { name: 'Szukaj' }).tap();
  await page.getByRole('button', { name: new RegExp(`${number}$`) }).tap();
}

/** On the first page, and in the list of products where there are several. */
export async function chooseArea(page: Page, button: string, product?: string | RegExp): Promise<void> {
  await tapButton(page, button);
  if (product) {
    await page.getByRole('dialog').getByRole('radio', { name: product }).tap();
    await tapButton(page, 'Dalej');
  }
  await seeHeading(page, 'Wybierz powód');
}

export async function giveReason(page: Page, reason: string): Promise<void> {
  await page.getByRole('radio', { name: reason }).tap();
  await tapButton(page, 'Dalej');
}
