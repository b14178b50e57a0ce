import type { Page } from '@playwright/test';
import { openAccount, seeHeading, tapButton } from './customerSteps';

/** Whoever has bought here for long: orders and returns of every kind stand in `sandbox/seed/past.ts`. */
export const STALA = 'stala@example.test';

/** The account's list, on the tab that is named. */
export async function openReturns(page: Page, tab: 'Zgłoś zwrot' | 'Zgłoszone' = 'Zgłoszone'): Promise<void> {
  await openAccount(page);
  await page.getByRole('button', { name: 'Zwroty' }).tap();
  await seeHeading(page, 'Zwroty');
  await page.getByRole('tab', { name: tab }).tap();
}

/** The form for the order that holds the product, whichever of several it is. */
export async function beginReturn(page: Page, product: string | RegExp): Promise<void> {
  await openReturns(page, 'Zgłoś zwrot');
  const order = page
    .locator('.returns-list .item')
    .filter({ has: page.getByText(product).or(page.getByAltText(product)) });
  await order.getByRole('button', { name: 'Zwróć produkty' }).tap();
  await seeHeading(page, 'Co zwracasz?');
}

export async function openFiledReturn(page: Page, content: string | RegExp): Promise<void> {
  await openReturns(page);
  const filed = page.locator('.returns-list .item').filter({ hasText: content }).first();
  await filed.getByRole('button', { name: 'Szczegóły zwrotu' }).tap();
  await seeHeading(page, 'Twój zwrot');
  await page.locator('.returned-product').first().waitFor();
}

export { seeHeading, tapButton };
