import type { Page } from '@playwright/test';
import { write } from '../finger';
import { tab } from '../locators';
import { openAccount, seeHeading, tapButton } from './customerSteps';

/** What explains complaints, to guests too. */
export const LANDING = '/centrum-pomocy/reklamacje';

export async function openComplaints(page: Page): Promise<void> {
  await openAccount(page);
  await tapButton(page, 'Reklamacje');
  await page.getByRole('tab', { name: 'Zgłoszone' }).waitFor();
}

export async function seeFiled(page: Page): Promise<void> {
  await openComplaints(page);
  await tab(page, 'Zgłoszone').tap();
  await page.locator('.complaint-item').first().waitFor();
}

/** The complaint at that place of the list, see `sandbox/seed/pastComplaints.ts`. */
export async function openComplaint(page: Page, place: number): Promise<void> {
  await seeFiled(page);
  await page.locator('.complaint-item').nth(place).getByRole('button').tap();
  await seeHeading(page, 'Historia');
}

/** From a page with the way to a complaint to the form for those who don't log in. */
export async function openGuestForm(page: Page): Promise<void> {
  await tapButton(page, 'Zgłoś reklamację');
  await tapButton(page, 'Zgłoś bez logowania');
}

/** Names a purchase, and what proves it by the field's label. */
export async function beginComplaint(page: Page, number: string, proof: Record<string, string>): Promise<void> {
  await write(page.getByRole('textbox', { name: 'Numer', exact: true }), number);
  for (const [label, value] of Object.entries(proof)) await write(page.getByRole('textbox', { name: label }), value);
  await tapButton(page, 'Dalej');
}
