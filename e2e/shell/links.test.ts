import { expect, test } from '../test';

test('a page of the website gives way to the screen that it links to', async ({ page, context }) => {
  await page.addInitScript(() => localStorage.setItem('skipSplashScreen', '1'));
  await page.goto('/');
  const link = page.getByRole('link', { name: 'Jaki telewizor wybrać?' });
  await page.locator('.home').hover();
  // The editors' blocks are fetched on the way to them.
  await expect(async () => {
    await page.mouse.wheel(0, 400);
    await expect(link).toBeAttached({ timeout: 300 });
  }).toPass();
  await link.evaluate((anchor: HTMLAnchorElement) => (anchor.href = '/zwroty'));
  const [website] = await Promise.all([context.waitForEvent('page'), link.tap()]);
  await expect(website.getByRole('heading', { name: 'Sklep internetowy' })).toBeVisible();

  await Promise.all([website.waitForEvent('close'), website.getByRole('link', { name: 'AGD', exact: true }).click()]);
  await expect(page.getByRole('button', { name: /^Zmywarki/ })).toBeVisible();
});
