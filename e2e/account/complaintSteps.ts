import type { Page } from '@playwright/test';
import { tapButton } from './customerSteps';

/** What was bought in stores, see `sandbox/seed/shopPurchases.ts`. */
export const PURCHASES = { receipt: 'S104/000026020016' };

/** From a page with the way to a complaint to the form for those who don't log in. */
export async function openGuestForm(page: Page): Promise<void> {
  await tapButton(page, 'Zgłoś reklamację');
  await tapButton(page, 'Zgłoś bez logowania');
}

/** Names a purchase, and what proves it by the field's label. */
export async function beginComplaint(page: Page, number: string, proof: Record<string, string>): Promise<void> {
  await page.getByRole('textbox', { name: 'Numer', exact: true }).fill(number);
  for (const [label, value] of Object.entries(proof)) await page.getByRole('textbox', { name: label }).fill(value);
  await tapButton(page, 'Dalej');
}
