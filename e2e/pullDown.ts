import { expect, type Locator, type Page } from '@playwright/test';

/** Pulls the page down until the result is there: a page that has just opened feels no finger yet. */
export async function pullDown(page: Page, result: Locator): Promise<void> {
  const finger = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x: 195, y }] });
  await expect(async () => {
    await touch('touchStart', 200);
    for (let y = 220; y <= 500; y += 20) await touch('touchMove', y);
    await touch('touchEnd');
    await expect(result).toBeVisible({ timeout: 2000 });
  }).toPass();
}
