import { pressBack, write } from '../finger';
import { expect, test } from '../test';
import { openAccount, seeHeading, tapButton } from './customerSteps';

test('a search in the help centre leads to an open answer, and back to where it began', async ({ page, shop }) => {
  await shop.start({ customer: 'anna@example.test' });
  await openAccount(page);
  await tapButton(page, 'Centrum pomocy');
  const search = page.getByRole('searchbox', { name: 'Wyszukaj w centrum pomocy' });
  await write(search, 'pracownikow');
  await tapButton(page, 'Jak zamówić karty dla pracowników?');

  await seeHeading(page, 'Karta podarunkowa');
  await expect(page.getByText('przygotujemy je z logo firmy')).toBeInViewport();
  await tapButton(page, 'Jak zamówić karty dla pracowników?');
  await expect(page.getByText('przygotujemy je z logo firmy')).toBeHidden();

  const goBack = () => pressBack(page);
  await goBack();
  await expect(page.locator('.help-center-search').getByText('Jak zamówić karty')).toBeInViewport();
  await goBack();
  await expect(search).toHaveValue('');
  await expect(page.getByRole('button', { name: 'Płatności' })).toBeVisible();
  await goBack();
  await openAccount(page);
});

test('guides are read from the category menu, and their products open', async ({ page, sandbox, shop }) => {
  await shop.start();
  await page.getByRole('tab', { name: 'Kategorie' }).tap();
  await shop.settle();
  await sandbox.fault({ kind: 'slow', seconds: 2, path: '/api/categories/tree', times: 1 });
  await tapButton(page, 'Poradniki');
  const newest = page.locator('.guide-category > *').getByText('OLED czy QLED').first();
  await expect(newest).toBeVisible();
  const other = page.getByRole('textbox', { name: 'Inne kategorie' });
  await expect(other).toBeDisabled();
  const placeOf = (guide: Element) =>
    guide.getBoundingClientRect().top - guide.closest('.content')!.getBoundingClientRect().top;
  const place = await newest.evaluate(placeOf);
  await expect(other).toBeEnabled();
  expect(await newest.evaluate(placeOf)).toBeCloseTo(place, 1);
  await tapButton(page, 'Zobacz wszystkie z tej kategorii');
  await seeHeading(page, 'Pranie');
  await expect(page.getByText('Ile proszku wsypać').last()).toBeVisible();

  await pressBack(page);
  await expect(page.getByRole('heading', { name: 'Najnowsze wpisy' })).toHaveCount(1);
  await expect(newest).toBeVisible();
  await tapButton(page, 'Jaki telewizor wybrać?');
  await page.getByRole('link', { name: 'Zobacz telewizory' }).tap();
  await expect(page.getByRole('heading', { name: 'Telewizory' }).last()).toBeVisible();
});
