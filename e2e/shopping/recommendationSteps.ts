import { expect, type Locator, type Page } from '@playwright/test';
import type { Shop } from '../Shop';

/** All that the application has told the sandbox's recommendation script. */
export function sentToScript(page: Page): Promise<{ type: string; location?: string }[]> {
  return page.evaluate(() => (window as { SR?: { sent?: { type: string }[] } }).SR?.sent ?? []);
}

/** The script has been here before, and has seen these products viewed and bought. */
export function rememberProducts(viewed: number[], bought: number[] = []) {
  const indexes = (ids: number[]) => ids.map((id) => String(10_000_000 + id));
  const memory = JSON.stringify({ viewed: indexes(viewed), bought: indexes(bought) });
  return (_api: unknown, shop: Shop) =>
    shop.page.addInitScript((text) => (localStorage['snr-memory'] ??= text), memory);
}

/** Waits for the script's answer first, and then goes down the page in front until the target is on the screen. */
export async function scrollDownTo(shop: Shop, target: Locator, { isSettled = true } = {}): Promise<void> {
  await expect.poll(async () => (await sentToScript(shop.page)).length).toBeGreaterThan(0);
  if (isSettled) await shop.settle();
  const content = shop.page.locator('ion-content:visible').last();
  await expect(async () => {
    if (!(await target.isVisible())) await content.evaluate((it: HTMLIonContentElement) => it.scrollByPoint(0, 400, 0));
    await expect(target).toBeVisible({ timeout: 200 });
  }).toPass({ intervals: [100], timeout: 30_000 });
  await target.evaluate((element) => element.scrollIntoView({ block: 'center' }));
}

export async function openCookieSettings(page: Page): Promise<void> {
  await page.getByRole('tab', { name: 'Moje konto' }).tap();
  await page.getByRole('button', { name: 'Ustawienia cookies' }).tap();
  await page.getByRole('heading', { name: 'Polityka cookies' }).waitFor();
}
