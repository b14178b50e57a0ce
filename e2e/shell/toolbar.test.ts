import type { Locator, Page } from '@playwright/test';
import { test as inBrowser } from '../browserTest';
import { write } from '../finger';
import { offers, searchFor } from '../shopping/catalogueSteps';
import { expect, test } from '../test';
import { beDeveloper, closePanel, enterCode, openTools } from '../toolbarSteps';

const member = (tree: Locator, name: string | RegExp) => tree.getByRole('button', { name }).first();

test('a developer unlocks the tools by a code, finds what was asked before, and leaves', async ({ page, shop }) => {
  await shop.start();
  await enterCode(page, '1357');
  await expect(page.getByRole('tab', { name: 'Dołącz do Plusa' })).toBeVisible();
  await enterCode(page);
  await expect(page.getByText('Tryb dewelopera jest włączony')).toBeVisible();

  const panel = await openTools(page, 'Zapytania API');
  await expect(panel.getByText('/api/customers/authentication')).toBeVisible();
  await closePanel(page);
  await page.reload();
  await openTools(page);
  await page.getByRole('button', { name: 'Wyłącz tryb dewelopera' }).tap();
  await expect(page.getByRole('tab', { name: 'Dołącz do Plusa' })).toBeVisible();
});

test('a search can be sent again from the list of requests, and finds the same', async ({ page, shop }) => {
  await shop.start({ prepare: beDeveloper });
  const answers: Promise<string>[] = [];
  page.on('response', (response) => {
    if (response.url().includes('OfferBySearch')) answers.push(response.text());
  });
  await searchFor(page, 'telefonów & etui');
  await expect(offers(page).first()).toContainText('Etui');
  await shop.settle();
  const asked = answers.length;

  const panel = await openTools(page, 'Zapytania API');
  await panel
    .getByRole('button', { name: /OfferBySearch/ })
    .last()
    .tap();
  const entry = page.getByRole('dialog', { name: /OfferBySearch/ });
  await entry.getByText('REQUEST', { exact: true }).tap();
  await entry.getByRole('button', { name: 'Edit and send' }).tap();
  const tool = page.getByRole('dialog', { name: 'Request', exact: true });
  await tool.getByRole('button', { name: 'Send' }).tap();
  await expect(tool.getByText('status code: 200')).toBeVisible();
  const texts = await Promise.all(answers);
  expect(texts).toHaveLength(asked + 1);
  expect(texts.slice(0, asked)).toContain(texts.at(-1));
});

test('the stage changes with all that the shop shows, and back', async ({ page, shop }) => {
  const department = (name: string) => page.getByText(name, { exact: true }).filter({ visible: true }).first();
  const switchTo = async (stage: string) => {
    const panel = await openTools(page, 'Środowisko i ustawienia');
    await Promise.all([page.waitForEvent('load'), panel.getByRole('button', { name: stage }).tap()]);
    await page.locator('.home').waitFor();
    await page.getByRole('tab', { name: /^Kategorie/ }).tap();
  };
  await shop.start({ prepare: beDeveloper });
  await switchTo('PRE');
  await expect(department('AGD PRE')).toBeVisible();
  await switchTo('Produkcja');
  await expect(department('AGD')).toBeVisible();
});

// A phone would show the last of them as a page of the website.
inBrowser('the link tester opens what the shop has, and nothing else', async ({ page, shop, shopUrl }) => {
  await shop.start({ prepare: beDeveloper });
  await (await openTools(page)).getByRole('button', { name: 'Test linków' }).tap();
  const drawer = page.getByRole('dialog', { name: 'Test linków' });
  const send = async (link: string) => {
    await write(drawer.getByRole('textbox'), link);
    await drawer.getByRole('button', { name: 'Zatwierdź' }).tap();
  };
  for (const link of [`${shopUrl.replace(/\/$/, '')}.other.test/`, 'https://', '/no/such/page']) {
    await send(link);
    await expect(drawer.getByRole('alert')).toBeVisible();
  }
  await send('/regulamin');
  await expect(drawer).toBeHidden();
  await expect(page.getByRole('dialog', { name: 'Narzędzia' })).toBeHidden();
  await expect(page.getByRole('heading', { name: 'Regulamin' }).first()).toBeVisible();
});

test('a page that is still being written runs its script, and hears that it is closed', async ({ page, shop }) => {
  await shop.start({ prepare: beDeveloper });
  const panel = await openTools(page, 'Podgląd z edytora');
  await write(panel.getByLabel('Token edytora'), 'wrong');
  await write(panel.getByLabel('Numery stron'), '501, 502');
  await panel.getByRole('button', { name: 'Pokaż strony' }).tap();
  await expect(panel.getByRole('alert')).toBeVisible();
  await write(panel.getByLabel('Token edytora'), 'edytor-2026');
  await panel.getByRole('button', { name: 'Pokaż strony' }).tap();
  const preview = page.getByRole('dialog', { name: 'Strony z edytora' });
  await expect(preview.getByText('Skrypt działa')).toHaveCount(2);
  await preview.getByRole('button', { name: 'Zamknij' }).tap();
  const heard = () => page.evaluate(() => (window as { destroyedPages?: number[] }).destroyedPages);
  await expect.poll(heard).toEqual([501, 502]);
});

test('the data layer is kept for pages that were left, and an entry that holds itself does no harm', async ({
  page,
  shop,
}) => {
  await shop.start({ prepare: beDeveloper });
  await page.getByRole('tab', { name: 'Narzędzia' }).waitFor();
  await shop.settle();
  const push = (event: string) =>
    page.evaluate((name) => {
      const entry: Record<string, unknown> = { event: name };
      if (name === 'loop') entry.self = { entry };
      (window as { dataLayer?: object[] }).dataLayer?.push(entry);
    }, event);
  await push('first-page');
  for (const tab of [/^Kategorie/, /^Koszyk/, /konto/]) {
    await page.getByRole('tab', { name: tab }).tap();
    await shop.settle();
  }
  await push('loop');
  const panel = await openTools(page, 'Data layer');
  await expandAll(page, panel, 'loop');
  await panel.getByRole('button', { name: /^OPEN/ }).first().tap();
  await expect(panel.getByText('first-page').last()).toBeVisible();
});

async function expandAll(page: Page, panel: Locator, event: string) {
  const item = panel.getByRole('article').filter({ hasText: event });
  await item.getByRole('button', { name: 'expandAll' }).tap();
  await expect(member(item, /^\d+ ?entry/)).toBeVisible();
}
