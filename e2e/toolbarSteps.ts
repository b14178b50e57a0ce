import { expect, type Page } from '@playwright/test';
import type { Shop, Visitor } from './Shop';
import { write } from './finger';

/** The code of the builds that talk to the sandbox, see sandbox/settings.ts. */
const CODE = '2468';

/** For a start in developer mode, as after an earlier unlocking, which a cookie remembers. */
export async function beDeveloper(_: Visitor, { page }: Shop) {
  await page.addInitScript(() => {
    if (window === window.top) document.cookie = 'IS_TOOLBAR_ACTIVE=true; Path=/';
  });
}

/** Seven quick taps on the home tab. */
export async function askForCode(page: Page) {
  const field = page.getByRole('textbox', { name: 'Kod dewelopera' });
  // What counts the taps comes a moment after the page.
  await expect(async () => {
    const home = page.getByRole('tab', { name: 'Start' });
    await home.evaluate((tab: HTMLElement) => Array.from({ length: 7 }, () => tab.click()));
    await expect(field).toBeVisible({ timeout: 2000 });
  }).toPass();
  return field;
}

export async function enterCode(page: Page, code = CODE) {
  const field = await askForCode(page);
  await write(field, code);
  await page.getByRole('button', { name: 'Zatwierdź' }).tap();
  await expect(field).toBeHidden();
}

/** The menu, or one of its panels. */
export async function openTools(page: Page, panel = '') {
  await page.getByRole('tab', { name: 'Narzędzia' }).tap();
  const menu = page.getByRole('dialog', { name: 'Narzędzia' });
  if (panel) await menu.getByRole('button', { name: panel, exact: true }).tap();
  return panel ? page.getByRole('dialog', { name: panel, exact: true }) : menu;
}

export const closePanel = (page: Page) => page.getByRole('button', { name: 'Zamknij' }).last().tap();
