import type { Page } from '@playwright/test';

/** The code of the builds that talk to the sandbox, see sandbox/settings.ts. */
const CODE = '2468';

export async function tapHomeTab(page: Page, times = 7) {
  const home = page.getByRole('tab', { name: 'Start' });
  for (let taps = 0; taps < times; taps += 1) await home.tap();
}

export async function enterCode(page: Page, code = CODE) {
  await tapHomeTab(page);
  await page.getByLabel('Kod dewelopera').last().fill(code);
  await page.getByRole('button', { name: 'Zatwierdź' }).tap();
}

/** As after an earlier unlocking, which the cookie remembers. */
export async function startAsDeveloper(page: Page) {
  await page.evaluate(() => void (document.cookie = 'IS_TOOLBAR_ACTIVE=true; Path=/'));
  await page.reload();
  await page.getByRole('tab', { name: 'Narzędzia' }).waitFor();
}

export async function openTools(page: Page, panel = '') {
  await page.getByRole('tab', { name: 'Narzędzia' }).tap();
  const menu = page.getByRole('dialog', { name: 'Narzędzia' });
  if (panel) await menu.getByRole('button', { name: panel, exact: true }).tap();
  return panel ? page.getByRole('dialog', { name: panel, exact: true }) : menu;
}
