import { logIn, seeHeading, tapButton } from '../account/customerSteps';
import { write } from '../finger';
import { chooseComparisonAction, compared, openComparison, WASHERS } from './listSteps';
import { expect, test } from '../test';

test('the row of products sticks, scrolls with the table, and the last removal closes the screen', async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/500/);
  await shop.start({ prepare: compared([...WASHERS, 9018]) });
  await openComparison(page);
  const row = page.locator('.comparison-view .products');
  const table = page.locator('.comparison-view .specification');

  await table.evaluate((element) => (element.scrollLeft = 120));
  await expect(row).toHaveJSProperty('scrollLeft', 120);
  await row.evaluate((element) => (element.scrollLeft = 40));
  await expect(table).toHaveJSProperty('scrollLeft', 40);

  await page
    .locator('.comparison-view .attribute')
    .last()
    .evaluate((last) => last.scrollIntoView());
  await expect(row).toHaveClass(/is-collapsed/);
  await expect(row).toBeInViewport({ ratio: 0.9 });
  await page.locator('.comparison-categories').evaluate((tabs) => tabs.scrollIntoView());
  await expect(row).not.toHaveClass(/is-collapsed/);

  await page
    .getByRole('button', { name: /^Usuń z porównania/ })
    .first()
    .tap();
  await expect(page.locator('.comparison-cell')).toHaveCount(3);

  await sandbox.fault({ kind: 'status', method: 'DELETE', path: '/api/product-offers/comparisons', times: 2 });
  await chooseComparisonAction(page, 'Usuń porównanie');
  await tapButton(page, 'Tak, usuń');
  await expect(page.getByText('Nie udało się usunąć porównania')).toBeVisible();
  await tapButton(page, 'Tak, usuń');
  await expect(page.locator('.comparison-cell')).toHaveCount(1);
  const leftOf = async (selector: string) => (await page.locator(selector).first().boundingBox())!.x;
  expect(await leftOf('.comparison-cell')).toBeLessThan(await leftOf('.add-more'));

  await tapButton(page, /^Usuń porównanie: /);
  await tapButton(page, 'Tak, usuń');
  await expect(page.locator('.comparison-categories')).toHaveCount(0);
});

test('a guest saves the second group across a login, keeps the first, and deletes the saved one', async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/500/);
  await shop.start({ prepare: compared([9018, ...WASHERS]) });
  await openComparison(page);
  await tapButton(page, /^Pralki$/);
  await chooseComparisonAction(page, 'Zapisz porównanie');
  await logIn(page, 'anna@example.test');

  await write(page.getByLabel('Nazwa porównania'), 'Do łazienki');
  await sandbox.fault({ kind: 'status', status: 422, method: 'POST', path: '/api/customers/comparisons', times: 1 });
  await tapButton(page, /^Zapisz$/);
  await expect(page.getByText('Nie udało się zapisać porównania')).toBeVisible();
  await tapButton(page, /^Zapisz$/);
  await tapButton(page, /^Do łazienki/);
  await expect(page.locator('.comparison-details .comparison-cell')).toHaveCount(4);
  await chooseComparisonAction(page, 'Usuń porównanie');
  await tapButton(page, 'Tak, usuń');
  await seeHeading(page, 'Nie masz zapisanych porównań');

  await tapButton(page, 'Wróć na stronę główną');
  await openComparison(page);
  await expect(page.locator('.comparison-category')).toHaveText(['Smartfony']);
});
