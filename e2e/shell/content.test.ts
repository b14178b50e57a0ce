import type { Locator } from '@playwright/test';
import { expect, test } from '../test';

const isPlaying = (film: Locator) => film.evaluate((video: HTMLVideoElement) => !video.paused);

test("the editors' films play one at a time, and only while they are seen", { tag: '@iphone' }, async ({ page }) => {
  await page.addInitScript(() => localStorage.setItem('skipSplashScreen', '1'));
  await page.goto('/');
  const first = page.getByLabel('Kawa jak z kawiarni');
  const second = page.getByLabel('Pralka, która nie skacze');
  await expect(async () => {
    await page.locator('.editor-blocks > :last-child').scrollIntoViewIfNeeded({ timeout: 1000 });
    await first.scrollIntoViewIfNeeded({ timeout: 1000 });
  }).toPass();

  await expect.poll(() => isPlaying(first)).toBe(true);
  await second.evaluate((video: HTMLVideoElement) => video.play());
  await expect.poll(() => isPlaying(first)).toBe(false);
  expect(await isPlaying(second)).toBe(true);

  // Another screen covers the page.
  await page.getByRole('link', { name: 'cappuccino' }).tap();
  await expect(second).toBeHidden();
  await expect.poll(() => isPlaying(second)).toBe(false);
});
