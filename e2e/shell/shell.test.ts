import type { Page } from '@playwright/test';
import { test as inBrowser } from '../browserTest';
import { pressBack } from '../finger';
import { expect, test } from '../test';

const tab = (page: Page, name: string) => page.getByRole('tab', { name });
const startOnTabs = (page: Page) => page.addInitScript(() => localStorage.setItem('skipSplashScreen', '1'));

test('a new customer is welcomed once', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Wchodzę jako gość' }).tap();
  await expect(page.getByRole('heading', { name: 'Odbierz zamówienie szybciej' })).toBeVisible();
  await page.getByRole('button', { name: 'Dalej' }).tap();
  await page.getByRole('button', { name: 'Dalej' }).tap();
  await page.getByRole('button', { name: 'Zaczynamy' }).tap();
  await expect(tab(page, 'Start')).toHaveAttribute('aria-selected', 'true');

  await page.reload();
  await expect(tab(page, 'Start')).toBeVisible();
});

inBrowser('each tab keeps its place, and the browser goes back through them', async ({ page, shop }) => {
  await startOnTabs(page);
  // The browser's button passes over entries that were made while nobody touched the page; `goBack` doesn't.
  await page.addInitScript(() => {
    const pushState = history.pushState.bind(history);
    history.pushState = (...entry) => void (window.event?.type === 'click' && pushState(...entry));
  });
  await page.goto('/_sandbox');
  await page.goto('/');
  await tab(page, 'Moje konto').tap();
  await shop.open('/profile/order/list');
  const orders = page.getByRole('heading', { name: 'Moje zamówienia' });
  await expect(orders).toBeVisible();

  await tab(page, 'Koszyk').tap();
  await expect(orders).toBeHidden();
  await tab(page, 'Moje konto').tap();
  await expect(orders).toBeVisible();

  await page.goBack();
  await expect(orders).toBeHidden();
  await expect(tab(page, 'Moje konto')).toHaveAttribute('aria-selected', 'true');
  await page.goBack();
  await expect(tab(page, 'Start')).toHaveAttribute('aria-selected', 'true');
  await page.goBack();
  await expect(page).toHaveURL('/_sandbox');
});

test('without a connection the shop says so, and goes on when it returns', async ({
  page,
  context,
  shop,
  expectedErrors,
}) => {
  // The toolkit loads some of its extras in idle time, and does without those that it can't have.
  expectedErrors.push(/^TypeError: Failed to fetch dynamically imported module: .*\/p-/);
  await startOnTabs(page);
  await page.goto('/');
  await page.locator('.home').waitFor();
  await shop.settle();
  await context.setOffline(true);
  const notice = page.getByRole('alert').filter({ hasText: 'Brak połączenia z internetem' });
  await expect(notice).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Cześć!' })).toBeHidden();
  await tab(page, 'Kategorie').tap();
  await pressBack(page);
  await expect(tab(page, 'Kategorie')).toHaveAttribute('aria-selected', 'true');
  await shop.handOver('/agd');
  await context.setOffline(false);
  await expect(notice).toBeHidden();
  await expect(page.getByRole('button', { name: /^Zmywarki/ })).toBeVisible();
});
