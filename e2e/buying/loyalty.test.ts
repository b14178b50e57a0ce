import type { Page } from '@playwright/test';
import { acceptRegulations, goOn } from './checkoutSteps';
import { logIn, openAccount, seeHeading, tapButton } from '../account/customerSteps';
import { pressBack, write } from '../finger';
import { addButton } from './extrasSteps';
import { summary, tiles } from './orderSteps';
import { expect, test } from '../test';

const plusTab = (page: Page) => page.getByRole('tab', { name: /program lojalnościowy/ });
const fact = (page: Page, label: string) => page.locator('.information .named-value', { hasText: label }).locator('dd');

/** From the programme's page to a paid order, and back to the loyalty tab. */
async function buyAYear(page: Page) {
  await page.getByRole('link', { name: /^12 miesięcy/ }).tap();
  await addButton(page).tap();
  await goOn(page, 'Przejdź do koszyka');
  await goOn(page, /^Przejdź do/);
  await page.locator('.choice', { hasText: 'Wysyłka e-mailem' }).tap();
  await goOn(page, 'Przejdź do płatności');
  await page.getByRole('radio', { name: /^BLIK/ }).tap();
  await goOn(page, 'Przejdź do adresu');
  await acceptRegulations(page);
  await goOn(page, 'Przejdź do podsumowania');
  await write(summary(page).getByLabel('Kod BLIK'), '123456');
  await tapButton(page, 'Kupuję i płacę');
  await expect(tiles(page)).toContainText('Zapłacono');
  await tapButton(page, 'Wróć do sklepu');
  await plusTab(page).tap();
}

test('a guest reads about loyalty plus, logs in, pays for it and is a member', async ({ page, phone, shop }) => {
  await shop.start();
  await page.route(/_route.*konto-plus/, (route) => route.fulfill({ status: 429 }), { times: 1 });
  // The web shop is tried in place of the page that can't be had.
  await plusTab(page).tap();
  await expect.poll(() => phone.browser.front).toBeDefined();
  await phone.browser.leave();
  await tapButton(page, 'Spróbuj ponownie');
  await seeHeading(page, 'Wybierz pakiet');
  await openAccount(page);
  await logIn(page, 'anna@example.test');
  await seeHeading(page, 'Cześć, Anna!');
  // Back to the tab, which has begun anew for her.
  await tapButton(page, 'Wróć');

  await buyAYear(page);
  await expect(fact(page, 'Status')).toHaveText('AKTYWNY');
});

test('a member extends loyalty plus before it ends', async ({ page, shop }) => {
  await shop.start({ customer: 'plus@example.test' });
  await openAccount(page);
  await tapButton(page, 'Quendrix Plus');
  await expect(fact(page, 'Status')).toBeVisible();
  await expect(page.locator('.savings')).toContainText(/418,70\szł/);
  await pressBack(page);
  await tapButton(page, 'Quendrix Plus');
  const year = Number((await fact(page, 'Ważny do').innerText()).slice(-4));
  await tapButton(page, 'Przedłuż Plusa');

  await buyAYear(page);
  await expect(fact(page, 'Ważny do')).toContainText(String(year + 1));
  await expect(page.getByText('Twój Plus kończy się')).toBeHidden();
});

test('a member whose profile is late is sold no membership', async ({ page, shop, expectedErrors }) => {
  expectedErrors.push(/503/);
  let isLate = true;
  await page.route('**/customers/summaries*', (route) => (isLate ? route.fulfill({ status: 503 }) : route.continue()));
  await shop.start({ customer: 'plus@example.test' });
  await expect(page.getByRole('button', { name: 'Dołącz do Plusa' })).toBeHidden();
  await plusTab(page).tap();
  await shop.settle();
  await expect(page.getByText('Kup za')).toBeHidden();
  isLate = false;
  await expect(fact(page, 'Status')).toHaveText('AKTYWNY');
});
