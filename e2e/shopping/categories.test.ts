import type { Page } from '@playwright/test';
import { pressBack } from '../finger';
import { expect, test } from '../test';

const tab = (page: Page, name: string) => page.getByRole('tab', { name });
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });
/** Its picture also tells how many products it has. */
const category = (page: Page, name: string) =>
  page.getByRole('button', { name: new RegExp(`^${name}( \\(\\d+\\))?$`) });

const startOnTabs = (page: Page) => page.addInitScript(() => localStorage.setItem('skipSplashScreen', '1'));

test('a first start leads down the tree to the products, and back to the same places', async ({ page, shop }) => {
  await page.setViewportSize({ width: 360, height: 480 });
  await page.goto('/');
  await page.getByRole('button', { name: 'Wchodzę jako gość' }).tap();
  await page.getByRole('button', { name: 'Pomiń' }).tap();
  const banner = page.getByRole('button', { name: 'Pranie robi się samo' });
  await banner.scrollIntoViewIfNeeded();
  // What was passed on the way is still coming.
  await shop.settle();
  await banner.scrollIntoViewIfNeeded();
  await shop.settle();
  const homePlace = await banner.boundingBox();

  await tab(page, 'Kategorie').tap();
  // It has buttons of these names, too.
  await expect(page.locator('.home')).toBeHidden();
  const department = category(page, 'Telefony i smartwatche');
  await department.scrollIntoViewIfNeeded();
  const place = await department.boundingBox();
  await department.tap();
  await category(page, 'Akcesoria do telefonów').tap();
  await category(page, 'Ładowarki').tap();
  await expect(heading(page, 'Akcesoria do telefonów')).toBeHidden();
  await pressBack(page);
  await expect(heading(page, 'Akcesoria do telefonów')).toBeVisible();

  await tab(page, 'Start').tap();
  await expect(heading(page, 'Akcesoria do telefonów')).toBeHidden();
  expect(await banner.boundingBox()).toEqual(homePlace);
  await tab(page, 'Kategorie').tap();
  await expect(category(page, 'Ładowarki')).toBeVisible();

  await page.getByRole('button', { name: 'Wróć' }).tap();
  await expect(heading(page, 'Akcesoria do telefonów')).toBeHidden();
  await page.getByRole('button', { name: 'Wróć' }).tap();
  await expect(heading(page, 'Telefony i smartwatche')).toBeHidden();
  expect(await department.boundingBox()).toEqual(place);
  await page.getByRole('button', { name: 'Wróć' }).tap();
  await expect(tab(page, 'Start')).toHaveAttribute('aria-selected', 'true');
});

test("a link to a department shows its categories' pictures, and each opens", async ({ page, shop }) => {
  await startOnTabs(page);
  await page.goto('/');
  await expect(tab(page, 'Start')).toHaveAttribute('aria-selected', 'true');
  await shop.open('/agd');
  await expect(heading(page, 'AGD')).toBeVisible();
  await expect(category(page, 'Zmywarki')).toBeVisible();
  await category(page, 'Gotowanie i pieczenie').tap();
  await expect(heading(page, 'AGD')).toBeHidden();
  await category(page, 'Piekarniki').tap();
  await expect(heading(page, 'Gotowanie i pieczenie')).toBeHidden();
});

for (const name of ['AGD', 'Hity cenowe']) {
  test(`"${name}" on the home page, opened by a key, is read out from its heading`, async ({ page, shop }) => {
    await shop.start();
    await page.locator('.home').getByRole('button', { name, exact: true }).press('Enter');
    await expect(heading(page, name)).toBeFocused();
  });
}

test.describe('when the platform fails', () => {
  test.use({ expectedErrors: [/^500 for GET|\[500\]/] });

  test('the categories can be asked for again', async ({ page, sandbox, request }) => {
    await startOnTabs(page);
    await sandbox.fault({ kind: 'status', path: '/api/categories/tree*' });
    await page.goto('/');
    await tab(page, 'Kategorie').tap();
    await expect(page.getByRole('alert')).toContainText('Nie udało się wczytać kategorii');
    await request.delete('/_sandbox/faults');
    await page.getByRole('button', { name: 'Spróbuj ponownie' }).tap();
    await expect(category(page, 'AGD')).toBeVisible();
  });
});
