import { expect, type Locator, type Page } from '@playwright/test';
import { swipe } from './finger';

/** Pulls the page down until the result is there: a page that has just opened feels no finger yet. */
export async function pullDown(page: Page, result: Locator): Promise<void> {
  await expect(async () => {
    await swipe(page, { x: 195, y: 200 }, { x: 195, y: 500 });
    await expect(result).toBeVisible({ timeout: 2000 });
  }).toPass();
}
