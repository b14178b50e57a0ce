import { write } from '../finger';
import { expect, test } from '../test';
import { openAccount, seeHeading, tapButton } from './customerSteps';
import { addPaper, buyAgain, BUYER, fillOpinions, openDocuments, openMenuOf, rateOrder } from './purchaseSteps';
import { tab } from '../locators';

test('an order is bought again as far as it can be, and the next one, which fails to load, offers nothing of it', async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/500.*\/api\/graphql/);
  await shop.start({ customer: BUYER });
  await buyAgain(shop, [9001, 9012]);
  await expect(page.getByText('Nie wszystkie produkty są teraz dostępne.')).toBeVisible();
  await expect(page.getByText('Usługi wybierzesz w koszyku.')).toBeVisible();
  const ticked = page.locator('.buy-again-product-box.is-checked');
  await expect(ticked).toHaveCount(1);
  const name = await ticked.locator('.name').innerText();
  await tapButton(page, 'Dodaj i idź do koszyka');
  await expect(page.locator('.cart-page, .marketplace-cart, main').getByText(name).first()).toBeVisible();

  await openMenuOf(shop, [9018]);
  await shop.settle();
  await sandbox.fault({ kind: 'status', path: '/api/graphql*', times: 1 });
  await tapButton(page, 'Kup ponownie');
  await seeHeading(page, 'Nie udało się wczytać produktów');
  await expect(page.getByRole('button', { name: 'Dodaj i idź do koszyka' })).toBeHidden();
  await tapButton(page, 'Spróbuj ponownie');
  await expect(page.locator('.buy-again-product-box')).toHaveCount(3);
});

test('two purchases are rated in one form: one refused, then both there', async ({ page, shop, expectedErrors }) => {
  expectedErrors.push(/Some opinions were added/);
  await shop.start({ customer: BUYER });
  await rateOrder(shop, [9018]);
  const products = page.locator('.multiple-opinions-form fieldset.product');
  const star = products.last().getByRole('radiogroup').first().locator('label').last();
  await star.tap();
  await shop.settle();
  await expect(star).toBeInViewport();
  await products.last().getByRole('checkbox').first().tap();
  await fillOpinions(page, ['Polecam', 'cenzura']);
  const consent = page.getByRole('checkbox', { name: /Akceptuję/ });
  await consent.tap();
  await consent.tap();
  await tapButton(page, 'Wyślij opinie');
  await expect(products).toHaveCount(3);
  await consent.tap();
  await tapButton(page, 'Wyślij opinie');

  await expect(page.getByText('Wysłane opinie: 1 z 2', { exact: true })).toBeVisible();
  await expect(products).toHaveCount(2);
  await write(products.first().getByLabel('Tytuł'), 'Też polecam');
  const last = products.last();
  await last.getByRole('checkbox').first().tap();
  await write(last.getByLabel('Tytuł'), 'Polecam');
  await write(last.getByLabel('Treść opinii'), 'Działa jak trzeba.');
  await tapButton(page, 'Wyślij opinie');
  await expect(last.getByRole('alert').filter({ hasText: 'Oceń wszystkie cechy' })).toBeFocused();
  await last.getByRole('checkbox').first().tap();
  await tapButton(page, 'Wyślij opinie');
  await seeHeading(page, 'Dziękujemy za opinie');
  await tapButton(page, 'Zobacz je');
  await seeHeading(page, 'Moje opinie');
  await tab(page, 'Moje opinie').tap();
  await expect(page.getByText('Czytamy Twoją opinię')).toHaveCount(2);
  await openAccount(page);
});

test('a receipt from paper is refused for its amount, then stands first in the list', async ({
  page,
  phone,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/500/);
  await shop.start({ customer: BUYER });
  await openDocuments(page);
  // An iPhone leaves the keyboard open while the button is tapped.
  await phone.keyboard.open(page.viewportSize()!.height - 264);
  await sandbox.fault({ kind: 'status', method: 'POST', path: '/api/customers/documents/receipts', times: 1 });
  await addPaper(page, 'S101/000026030001', '24,90');
  await expect(page.getByRole('dialog').getByText('Nie udało się dodać dokumentu')).toBeInViewport();
  await phone.keyboard.close();
  await page.getByRole('dialog').getByRole('button', { name: 'Dodaj dokument' }).tap();
  await expect(page.getByText('Na tym dokumencie jest inna kwota')).toBeVisible();
  await write(page.getByLabel('Kwota brutto'), '249.00 zł');
  await page.getByRole('dialog').getByRole('button', { name: 'Dodaj dokument' }).tap();
  await expect(page.getByText('Dokument jest już na Twoim koncie')).toBeVisible();
  await expect(page.locator('.document').first()).toContainText('S101/000026030001');
});
