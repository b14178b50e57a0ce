import type { Page } from '@playwright/test';
import { tapButton } from '../account/customerSteps';
import { seeDrawer } from '../buying/checkoutSteps';
import type { Visitor } from '../Shop';

export const WASHERS = [100_001, 100_004, 100_007, 100_010];

/** For `prepare`: these products are on the platform's wish list. */
export const wished = (productIds: number[]) => async (api: Visitor) => {
  for (const id of productIds) await api('POST /api/wish-list/item', { product_id: id });
};

/** For `prepare`: these products are being compared. */
export const compared = (productIds: number[]) => async (api: Visitor) => {
  for (const id of productIds) await api(`PUT /api/product-offers/${id}/comparisons`);
};

export async function openWishList(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Schowek', exact: true }).first().tap();
  await page.locator('.lazy-wish-offer .offer-box-name, .empty-state:visible').first().waitFor();
}

export async function openComparison(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Porównywarka', exact: true }).first().tap();
  await page.locator('.comparison-view, .empty-state:visible').first().waitFor();
}

export async function chooseComparisonAction(page: Page, name: string): Promise<void> {
  await tapButton(page, 'Opcje porównania');
  const drawer = await seeDrawer(page, 'Opcje porównania');
  await drawer.getByRole('button', { name, exact: true }).tap();
}
