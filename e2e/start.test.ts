/*
 * Opens the root address and waits until `#korvo`, directly in the body, has content.
 */
import { expect, test } from './test';

test('the shop starts', async ({ page }) => {
  await page.goto('/');
  await expect(page.locator('body > #korvo')).not.toBeEmpty();
});
