import type { Page } from '@playwright/test';
import { pressBack } from '../finger';
import { pullDown } from '../pullDown';
import { expect, test } from '../test';

/** Adds up how far the page's content jumped by itself. */
function watchJumps(page: Page) {
  return page.addInitScript(() => {
    window.jumps = 0;
    new PerformanceObserver((list) => {
      for (const entry of list.getEntries()) window.jumps += (entry as unknown as { value: number }).value;
    }).observe({ type: 'layout-shift', buffered: true });
  });
}

declare global {
  interface Window {
    jumps: number;
  }
}

const startOnTabs = (page: Page) => page.addInitScript(() => localStorage.setItem('skipSplashScreen', '1'));
const categories = (page: Page) => page.getByRole('navigation', { name: 'Kategorie' });
const carousel = (page: Page) => page.getByRole('region', { name: 'Najważniejsze promocje' });

test('a first start leads to the home page, which fills without a jump', async ({ page, sandbox, shop }) => {
  await watchJumps(page);
  await sandbox.fault({ kind: 'slow', path: '/api/announcements*', seconds: 0.5 });
  await page.goto('/');
  await page.getByRole('button', { name: 'Wchodzę jako gość' }).tap();
  await page.getByRole('button', { name: 'Pomiń' }).tap();

  await expect(page.getByRole('heading', { name: 'Cześć!' })).toBeVisible();
  await page.evaluate(() => (window.jumps = 0));
  await expect(carousel(page).getByRole('button').first()).toBeVisible();
  await expect(categories(page).getByText('AGD', { exact: true })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Pranie robi się samo' })).toBeVisible();
  expect(await page.evaluate(() => window.jumps)).toBeLessThan(0.01);

  // What the editors built further down is fetched on the way there, and its links open.
  const guide = page.getByRole('link', { name: 'Jaki telewizor wybrać?' });
  await page.locator('.home').hover();
  await expect(async () => {
    await page.mouse.wheel(0, 400);
    await expect(guide).toBeAttached({ timeout: 300 });
  }).toPass();
  await guide.scrollIntoViewIfNeeded();
  await shop.settle();
  await guide.tap();
  await expect(guide).toBeHidden();
  await pressBack(page);
  await expect(guide).toBeInViewport();
});

test('a section that fails is left out until the page is pulled down', async ({
  page,
  sandbox,
  expectedErrors,
  request,
}) => {
  expectedErrors.push(/^500 for GET/, /\[500\]/);
  await startOnTabs(page);
  await sandbox.fault({ kind: 'status', path: '/api/categories/tree?*categorySlider*' });
  await page.goto('/');
  await expect(page.getByRole('button', { name: 'Pranie robi się samo' })).toBeVisible();
  await expect(categories(page)).toBeHidden();

  await request.delete('/_sandbox/faults');
  await pullDown(page, categories(page));
});

test('when nothing can be had the customer can try again', async ({ page, sandbox, expectedErrors, request }) => {
  expectedErrors.push(/^500 for GET/, /\[500\]/);
  await startOnTabs(page);
  await sandbox.fault({ kind: 'status', path: '/api/announcements*' });
  await sandbox.fault({ kind: 'status', path: '/api/categories*' });
  await page.goto('/');
  await expect(page.getByRole('alert')).toContainText('Nie udało się wczytać oferty');
  await request.delete('/_sandbox/faults');
  await page.getByRole('button', { name: 'Spróbuj ponownie' }).tap();
  await expect(carousel(page)).toBeVisible();
  await expect(page.getByRole('alert')).toBeHidden();
});

test('without the platform what was seen before is still there', async ({ page, sandbox, expectedErrors }) => {
  expectedErrors.push(/ERR_EMPTY_RESPONSE|control panel config/);
  await startOnTabs(page);
  await page.goto('/');
  await expect(carousel(page)).toBeVisible();
  await expect(categories(page)).toBeVisible();
  await sandbox.fault({ kind: 'drop', path: '/api/*' });
  await page.reload();
  await expect(carousel(page)).toBeVisible();
  await expect(categories(page)).toBeVisible();
});
