/*
 * Opens buying again with products that can be bought in part, entirely or not at all. The helper
 * is imported as `openBuyAgain` because the exported list bears its name.
 */
import { buyAgain as openBuyAgain, BUYER } from '../../account/purchaseSteps';
import type { Stop } from '../Stop';

export const buyAgain: Stop[] = [
  {
    name: 'mixed',
    customer: BUYER,
    async go(page, { shop }) {
      await openBuyAgain(shop, [9001, 9012]);
      // Waiting for the last box rather than the first gives the list time to fill.
      await page.locator('.buy-again-product-box').last().waitFor();
    },
  },
  {
    name: 'all',
    customer: BUYER,
    async go(page, { shop }) {
      await openBuyAgain(shop, [9018]);
      await page.locator('.buy-again-product-box').last().waitFor();
    },
  },
  {
    name: 'sold-out',
    customer: BUYER,
    async go(page, { shop }) {
      await openBuyAgain(shop, [9072]);
      await page.getByText('Żadnego z tych produktów nie można teraz kupić').waitFor();
    },
  },
];
