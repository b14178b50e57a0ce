import { pressBack } from '../finger';
import { offers, openFilters, scrollTo, searchFor, TELEVISIONS, type, WASHING_MACHINES } from './catalogueSteps';
import { button, lastDialog } from '../locators';
import { expect, test } from '../test';

const COFFEE_MACHINES = '/male-agd/kawa-i-herbata/ekspresy-do-kawy';

test('a long listing scrolls to its end, stays light, and is found where it was left', async ({ page, shop }) => {
  // Recommendations stand between the products then, and some come only while another page is in front.
  await shop.start({ consent: 'given' });
  await shop.open(COFFEE_MACHINES);
  await scrollTo(page, '.offers > :nth-child(31 of .product-offer-box)');
  await expect(page.getByText(/^3[01] z\s31$/)).toBeVisible();
  await expect.poll(() => offers(page).count()).toBeLessThan(15);

  const last = offers(page).last().getByRole('heading');
  await last.scrollIntoViewIfNeeded();
  await shop.settle();
  const { y } = (await last.boundingBox())!;
  await last.tap();
  await expect(offers(page)).toHaveCount(0);
  await shop.settle();
  await pressBack(page);
  await last.waitFor();
  await shop.settle();
  expect(Math.abs((await last.boundingBox())!.y - y)).toBeLessThan(1);
});

test('filters narrow a listing by nested values, and a chip takes them back', async ({ page, shop, sandbox }) => {
  await shop.start();
  await shop.open(TELEVISIONS);
  const count = page.locator('[aria-current=page]:visible');
  await expect(count).toContainText('(');
  const all = await count.innerText();
  await openFilters(page);
  await lastDialog(page)
    .getByRole('button', { name: /^Przekątna/ })
    .tap();
  await button(page, 'Rozwiń: 50"–59"').tap();
  await page.getByRole('checkbox', { name: /^55"/ }).tap();
  await expect(page.getByRole('checkbox', { name: /^50"–59"/ })).toBeChecked({ indeterminate: true });
  await page.emulateMedia({ forcedColors: 'active' });
  await expect(page.getByRole('checkbox', { name: /^55"/ })).toHaveCSS('appearance', 'auto');
  await expect(button(page, 'Pokaż wyniki')).toHaveCSS('border-top-style', 'solid');
  await page.emulateMedia({ forcedColors: 'none' });
  await sandbox.fault({ kind: 'slow', seconds: 1, path: '/api/graphql/*', times: 1 });
  await button(page, 'Pokaż wyniki').tap();
  // Its head stays, without a number that is no longer true.
  await expect(count).toHaveText(/^Telewizory$/);
  await expect(button(page, 'Filtry (1)')).toBeVisible();
  await expect(offers(page).first()).toContainText('55"');
  await expect(page.getByRole('status').filter({ hasText: /^Znaleźliśmy \d+ produkt/ })).toBeAttached();

  await openFilters(page);
  await button(page, /^Usuń filtr/).tap();
  await expect(count).toHaveText(all);
});

test(
  'an offer goes from a listing to the cart without opening its page',
  { tag: '@iphone' },
  async ({ page, shop }) => {
    await shop.start();
    await shop.open(WASHING_MACHINES);
    const added = page.waitForResponse((response) => response.url().includes('/carts/items') && response.ok());
    await offers(page)
      .first()
      .getByRole('button', { name: /koszyka/ })
      .tap();
    await added;
    await expect(offers(page).first()).toBeAttached();
  },
);

test('each listing keeps its own path', async ({ page, shop }) => {
  await shop.start();
  await shop.open(WASHING_MACHINES);
  await button(page, 'Pranie i suszenie').waitFor();
  await page.getByRole('banner').getByRole('button', { name: /szuk/i }).tap();
  await page.getByRole('searchbox').waitFor();
  await searchFor(page, 'telewizor');
  await expect(offers(page).first()).toContainText('Telewizor');
  await pressBack(page);
  await expect(page.getByRole('searchbox')).toHaveValue('telewizor');
  await pressBack(page);
  await expect(button(page, 'Pranie i suszenie')).toBeVisible();
});

test('a search without results leads back to the field, where the recent searches are', async ({ page, shop }) => {
  await shop.start();
  await searchFor(page, 'qwertyuiop');
  await expect(page.getByRole('heading', { name: 'Nic nie znaleźliśmy' })).toBeVisible();
  await expect(page.getByRole('status').filter({ hasText: 'Nic nie znaleźliśmy' })).toBeAttached();
  await shop.settle();
  await button(page, 'Zmień frazę').tap();
  await expect(page.getByRole('searchbox')).toBeFocused();
  await expect(page.getByRole('searchbox')).toHaveValue('qwertyuiop');
  await shop.settle();
  await pressBack(page);
  await expect(button(page, 'Czego szukasz?')).toBeFocused();

  await searchFor(page, 'qwertyuiop');
  await button(page, 'Zmień frazę').waitFor();
  await shop.settle();
  await pressBack(page);
  await expect(page.getByRole('searchbox')).toHaveValue('');
  await expect(button(page, 'qwertyuiop')).toHaveCount(1);
  await type(page, 'agd exp');
  await button(page, 'AGD Express').tap();
  await expect(page.getByText('Oferty sprzedawcy AGD Express')).toBeVisible();
});

test('a product for adults is shown after the age is confirmed', async ({ page, shop }) => {
  await shop.start();
  await shop.open('/gry-i-konsole/gry');
  await scrollTo(page, '.adult-only-layer');
  await button(page, 'Tak, mam 18 lat').first().tap();
  await expect(page.locator('.adult-only-layer')).toHaveCount(0);
});

test('a notification that fails keeps the customer’s address for another try', async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/500/);
  await shop.start({ customer: 'anna@example.test' });
  await shop.open('/rtv-i-audio/audio/sluchawki');
  await scrollTo(page, '.notify-me-button');
  await button(page, 'Powiadom mnie').first().tap();
  await expect(lastDialog(page).getByRole('textbox')).toHaveValue('anna@example.test');
  await sandbox.fault({ kind: 'status', status: 422, path: '/api/products/*/availability-notifications', times: 1 });
  const send = lastDialog(page).getByRole('button', { name: 'Powiadom mnie' });
  await send.tap();
  await expect(lastDialog(page)).toContainText('Nie udało się zapisać');
  await send.tap();
  await expect(page.getByText('Napiszemy, gdy produkt będzie dostępny.').first()).toBeVisible();
});

test('the offer of the day is loaded anew after midnight', async ({ page, shop }) => {
  await shop.start();
  await page.locator('.offer-of-the-day').scrollIntoViewIfNeeded();
  await page.getByRole('timer').waitFor();
  const asked = page.waitForRequest(/daily_deal_app/);
  await page.evaluate(() => {
    const { now } = Date;
    const tomorrow = new Date().setHours(24, 0, 1, 0);
    Date.now = () => Math.max(now(), tomorrow);
  });
  await asked;
});
