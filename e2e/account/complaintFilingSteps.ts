import { expect, type Page } from '@playwright/test';
import { writeComplaint } from '../../sandbox/complaintSteps';
import type { Shop } from '../Shop';
import { beginComplaintOf, chooseArea } from './complaintWizardSteps';
import { seeHeading, tapButton } from './customerSteps';

/** To the step with the customer's data; what comes before is answered already, and only looked through. */
export async function goToComplaintData(
  page: Page,
  shop: Shop,
  order: string,
  { isFailing = false, answers = {} as Record<string, string> } = {},
): Promise<void> {
  await beginComplaintOf(page, shop, order);
  await seeHeading(page, 'Czego dotyczy reklamacja?');
  await writeComplaint(shop.api, await tokenOf(page), answers);
  await shop.api('DELETE /api/refund-complaint/transports', undefined, { 'x-refund-session': await tokenOf(page) });
  await chooseArea(page, 'Zgłoś produkt');
  await tapButton(page, 'Dalej');
  await seeHeading(page, 'Opisz problem');
  await tapButton(page, 'Dalej');
  if (isFailing) await page.getByText('Nie udało się wczytać danych').waitFor();
  else await seeHeading(page, 'Kto zgłasza');
}

async function tokenOf(page: Page): Promise<string> {
  return (await page.evaluate(() => localStorage.getItem('refund_session_cookie')))!;
}

/** Without an account for a refund. */
export async function goToComplaintSummary(page: Page): Promise<void> {
  await page.getByText('Nie mam konta bankowego').tap();
  await tapButton(page, 'Dalej');
  await seeHeading(page, 'Podsumowanie');
}

/** The first on which the courier comes, in the modal that asks for it. */
export async function saveCourierDay(page: Page): Promise<void> {
  const modal = page.getByRole('dialog').last();
  await modal.getByRole('textbox', { name: /Dzień odbioru/ }).tap();
  await page.locator('.day').first().waitFor();
  expect(await page.locator('.day.is-past:enabled').count(), 'days that have passed').toBe(0);
  await page.locator('.day:not([disabled])').first().tap();
  await tapButton(page, 'Zapisz');
}
