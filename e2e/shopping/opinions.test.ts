import { seeDrawer } from '../buying/checkoutSteps';
import { openAccount, tapButton } from '../account/customerSteps';
import { BUYER } from '../account/purchaseSteps';
import { write } from '../finger';
import { sheetOf } from './productPageSteps';
import { openReviewForm, openReviews, rateAll } from './reviewSteps';
import { expect, test } from '../test';

test('a customer reads, votes and scrolls on, and no review runs anything', async ({ page, shop }) => {
  await shop.start();
  await shop.openProduct(9018);
  await openReviews(page);
  const reviews = sheetOf(page).getByRole('article');

  const hostile = reviews.filter({ hasText: '<b>haker</b>' });
  await expect(hostile.getByRole('heading')).toHaveText('<img src=x onerror="alert(1)">Polecam');
  await expect(hostile.locator('img, script')).toHaveCount(0);

  await reviews
    .first()
    .getByRole('button', { name: /^Pomogła/ })
    .tap();
  // The focus reads it out, and no status says it again.
  await expect(reviews.first().getByText('Dziękujemy za głos')).toBeFocused();
  await expect(reviews.first().getByRole('status')).toHaveCount(0);
  await reviews.nth(9).scrollIntoViewIfNeeded();
  await expect(reviews.nth(10)).toBeAttached();
});

test('a draft outlasts the form and a refusal, until it is sent', async ({ page, shop, sandbox, expectedErrors }) => {
  expectedErrors.push(/opinion\/opinions/);
  await shop.start({ customer: 'anna@example.test' });
  await shop.openProduct(9011);
  await openReviews(page);
  const form = await openReviewForm(shop);
  await write(form.getByLabel('Tytuł'), 'To nie cenzura');
  await write(form.getByLabel('Treść opinii'), 'Działa od roku.');
  await tapButton(page, /^Zamknij$/);
  await expect(form).toHaveCount(0);

  await openReviewForm(shop);
  await rateAll(shop);
  await form.getByRole('checkbox', { name: 'Zaznacz wszystkie' }).tap();
  await tapButton(page, 'Dodaj opinię');
  await expect(form).toContainText('Jest tu słowo, którego nie możemy opublikować');

  await write(form.getByLabel('Tytuł'), 'Polecam');
  await sandbox.fault({ kind: 'status', status: 500, path: '/_app/opinion/opinions', times: 1 });
  await tapButton(page, 'Dodaj opinię');
  await seeDrawer(page, 'Nie wiemy jeszcze, czy opinia dotarła');
  await shop.settle();
  await tapButton(page, 'Wyślij ponownie');
  await expect(page.getByText('Opinia pojawi się, gdy ją przeczytamy')).toBeVisible();
  await expect(form).toHaveCount(0);
});

test('a review whose form came without its ratings is sent all the same, as it was typed', async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/opinion\/opinions/);
  await shop.start({ customer: BUYER });
  await openAccount(page);
  await tapButton(page, 'Moje opinie');
  await sandbox.fault({ kind: 'status', status: 500, path: '/_app/opinion/opinions/object/*', times: 1 });
  await page.locator('.ui-card').getByRole('button', { name: 'Dodaj opinię' }).first().tap();
  await page.getByText('Nie udało się wczytać skali ocen').waitFor();
  await write(page.getByLabel('Tytuł'), 'Polecam');
  await write(page.getByLabel('Treść opinii'), 'Działa od roku.');
  await tapButton(page, 'Dodaj opinię');

  await rateAll(shop);
  await page.getByRole('checkbox', { name: 'Zaznacz wszystkie' }).tap();
  await tapButton(page, 'Dodaj opinię');
  await expect(page.getByText('Opinia pojawi się, gdy ją przeczytamy')).toBeVisible();
});
