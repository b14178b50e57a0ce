import type { Locator, Page } from '@playwright/test';
import { seeDrawer } from '../buying/checkoutSteps';
import { tapButton } from '../account/customerSteps';
import type { Shop } from '../Shop';

/** From a product's page. */
export async function openReviews(page: Page): Promise<void> {
  await page.locator('.product-bookmarks-item-reviews').tap();
  await page.getByRole('button', { name: 'Dodaj opinię' }).waitFor();
}

/** From the reviews. Waits until the sheet stands, since it takes the focus then. */
export async function openReviewForm(shop: Shop): Promise<Locator> {
  const { page } = shop;
  await tapButton(page, 'Dodaj opinię');
  const form = page.locator('form', { has: page.getByLabel('Treść opinii') });
  await form.waitFor();
  await page.locator('ion-modal:focus-within', { has: form }).waitFor();
  await shop.settle();
  return form;
}

/** From the form; gives the rows of stars. */
export async function openRatings(shop: Shop): Promise<Locator> {
  await tapButton(shop.page, 'Oceń produkt');
  const drawer = await seeDrawer(shop.page, 'Oceń produkt');
  await shop.settle();
  await drawer.getByRole('radiogroup').first().waitFor();
  return drawer.getByRole('radiogroup');
}

/** Gives every feature five stars. */
export async function rateAll(shop: Shop): Promise<void> {
  for (const feature of await (await openRatings(shop)).all()) await feature.locator('label').last().tap();
  await tapButton(shop.page, 'Zapisz ocenę');
  await shop.page.getByRole('button', { name: 'Zapisz ocenę' }).waitFor({ state: 'hidden' });
}
