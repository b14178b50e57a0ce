import type { Page } from '@playwright/test';
import { button, dialog } from '../locators';
import { openAccount, tapButton } from './customerSteps';

export const requestDrawer = (page: Page) => dialog(page, 'Dać Ci znać, gdy paczka ruszy?');
export const ratingDrawer = (page: Page) => dialog(page, 'Podoba Ci się ta aplikacja?');
export const notification = (page: Page, title: string | RegExp) => button(page.locator('.notifications'), title);

export async function openInbox(page: Page): Promise<void> {
  await button(page, /^Powiadomienia/)
    .first()
    .tap();
  await page.getByRole('heading', { name: 'Powiadomienia', exact: true }).waitFor();
}

export async function openRating(page: Page): Promise<void> {
  await openAccount(page);
  await tapButton(page, 'Oceń aplikację');
  await ratingDrawer(page).waitFor();
}
