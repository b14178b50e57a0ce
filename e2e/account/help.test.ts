import { expect, test } from '../test';
import { openAccount, seeHeading, tapButton } from './customerSteps';

test('a search in the help centre leads to an open answer, and back to where it began', async ({ page, shop }) => {
  await shop.start({ customer: 'anna@example.test' });
  await openAccount(page);
  await tapButton(page, 'Centrum pomocy');
  const search = page.getByRole('searchbox', { name: 'Wyszukaj w centrum pomocy' });
  await search.fill('pracownikow');
  await tapButton(page, 'Jak zamówić karty dla pracowników?');

  await seeHeading(page, 'Karta podarunkowa');
  await expect(page.getByText('przygotujemy je z logo firmy')).toBeInViewport();
  await tapButton(page, 'Jak zamówić karty dla pracowników?');
  await expect(page.getByText('przygotujemy je z logo firmy')).toBeHidden();

  const goBack = () => page.evaluate(() => window._korvo_backButton!());
  await goBack();
  await expect(page.getByRole('button', { name: 'Jak zamówić karty' })).toBeInViewport();
  await goBack();
  await expect(search).toHaveValue('');
  await expect(page.getByRole('button', { name: 'Płatności' })).toBeVisible();
  await goBack();
  await openAccount(page);
});
