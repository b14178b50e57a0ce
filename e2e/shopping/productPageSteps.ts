import { expect, type Locator, type Page } from '@playwright/test';
import { write } from '../finger';

/** The page in front, where several products are stacked. */
export const productPageOf = (page: Page): Locator => page.locator('.product-show-view:not(.ion-page-hidden)').last();

/** The sheet in front. */
export const sheetOf = (page: Page): Locator => page.locator('ion-modal.show-modal').last();

/** Opens a view by its row on the page. */
export async function openView(page: Page, name: string | RegExp): Promise<void> {
  await productPageOf(page).locator('.product-bookmarks').getByRole('button', { name }).first().tap();
}

export async function askCalendar(page: Page, postcode: string): Promise<void> {
  await productPageOf(page)
    .getByRole('button', { name: /^U Ciebie/ })
    .tap();
  const field = page.getByLabel('Kod pocztowy');
  // The mask loads late, and moves the caret if it lands in the middle of a fill.
  await expect(async () => {
    await write(field, postcode);
    await expect(field).toHaveValue(postcode, { timeout: 1000 });
  }).toPass();
  await page.getByRole('button', { name: 'Sprawdź terminy' }).tap();
}
