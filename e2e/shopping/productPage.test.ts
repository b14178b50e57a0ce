import type { Page } from '@playwright/test';
import { allowPosition } from '../buying/deliverySteps';
import { pressBack, write } from '../finger';
import { tab } from '../locators';
import { askCalendar, openView, productPageOf, sheetOf } from './productPageSteps';
import { test as inBrowser } from '../browserTest';
import { expect, test } from '../test';

const PHONE = 9018;
const LAPTOP = 9010;
const KETTLE = 9016;
const RENEWED_LAPTOP = 9019;

const button = (page: Page, name: string | RegExp) => productPageOf(page).getByRole('button', { name }).first();
const back = (page: Page) => productPageOf(page).locator('ion-header button').first().tap();
const grosze = (text: string | null) => Number(text!.replace(/\D/g, ''));

/** What the next addition sends to the cart. */
async function added(page: Page, tap: () => Promise<unknown>): Promise<unknown> {
  const [request] = await Promise.all([page.waitForRequest('**/api/carts/items'), tap()]);
  return request.postDataJSON();
}

const VARIANT = 'a variant opens with its choices under the finger, and going back finds the page where it was left';
test(VARIANT, { tag: '@iphone' }, async ({ page, shop }) => {
  await shop.start();
  await shop.openProduct(PHONE);
  const variants = productPageOf(page).locator('.variants-section');
  const other = variants.getByRole('button', { name: /\+.*zł/ }).first();
  await other.scrollIntoViewIfNeeded();
  await shop.settle();
  const place = (await variants.boundingBox())!.y;
  const name = await productPageOf(page).locator('h1').textContent();

  await other.tap();
  await expect(productPageOf(page).locator('h1')).not.toHaveText(name!);
  const placeNow = async () => (await productPageOf(page).locator('.variants-section').boundingBox())!.y;
  expect(await placeNow()).toBeCloseTo(place, 0);
  await shop.settle();
  expect(await placeNow()).toBeCloseTo(place, 0);
  await back(page);
  await expect(page.locator('.product-show-view')).toHaveCount(1);
  await shop.settle();
  expect((await variants.boundingBox())!.y).toBeCloseTo(place, 0);
});

test('a link to the film plays it once, not with each return to the page', async ({ page, shop }) => {
  await shop.start();
  const { data: offer } = await shop.api(`GET /api/product-offers/${LAPTOP}`);
  await shop.open(`${offer.link}#gallery-movie-1`);
  await expect(sheetOf(page).locator('iframe')).toHaveAttribute('src', /autoplay=1/);
  await sheetOf(page)
    .getByRole('button', { name: /^Zdjęcie, 1 z/ })
    .tap();
  await expect(page.locator('iframe')).toHaveCount(0);
  await sheetOf(page).getByRole('button', { name: 'Zamknij' }).tap();

  await button(page, /^Szukaj|^Wyszuk/).tap();
  await shop.settle();
  await pressBack(page);
  await expect(button(page, 'Do koszyka')).toBeVisible();
  await shop.settle();
  await expect(sheetOf(page)).toHaveCount(0);
});

test("a tile's stars open the product at its reviews, once", async ({ page, shop }) => {
  await shop.start();
  await shop.settle();
  await page.locator('[data-offer-stars] .ui-stars').first().tap();
  await expect(sheetOf(page).getByRole('button', { name: 'Dodaj opinię' })).toBeVisible();
  await sheetOf(page).getByRole('button', { name: 'Zamknij' }).first().tap();
  await expect(sheetOf(page)).toHaveCount(0);

  await button(page, /^Szukaj|^Wyszuk/).tap();
  await shop.settle();
  await pressBack(page);
  await expect(productPageOf(page).locator('.product-actions')).toBeVisible();
  await shop.settle();
  await expect(sheetOf(page)).toHaveCount(0);
});

test('a product that could not be loaded comes with the next try', async ({ page, shop }) => {
  await shop.start();
  const offers = /graphql.*specification/;
  await page.route(offers, (route) => route.fulfill({ status: 429, json: {} }));
  await shop.openProduct(KETTLE);
  const retry = button(page, 'Spróbuj ponownie');
  await expect(retry).toBeVisible();
  await page.unroute(offers);
  await retry.tap();
  await expect(button(page, 'Do koszyka')).toBeVisible();
});

test('the calendar prices each transport, follows the typed postcode and remembers it, or finds one', async ({
  page,
  shop,
}) => {
  await shop.start();
  await shop.openProduct(RENEWED_LAPTOP);
  await askCalendar(page, '00-001');
  const days = sheetOf(page).locator('.delivery-calendar-day');
  await expect(days).toHaveCount(6);
  await expect(sheetOf(page).locator('.delivery-calendar-offer')).toContainText('Cena nowego produktu');
  await tab(page, 'Paczkomat').tap();
  await page.getByRole('button', { name: 'Pokaż więcej dni' }).tap();
  await expect(days.filter({ hasText: /\d+\/\d\d\.\d\d\s*Weekend/ }).first()).toBeVisible();

  await write(page.getByLabel('Kod pocztowy'), '99-999');
  await expect(page.getByText('Nie mamy terminów dla kodu 99-999')).toBeVisible();
  await sheetOf(page).getByRole('button', { name: 'Zamknij' }).tap();
  await expect(sheetOf(page)).toHaveCount(0);
  await button(page, /^U Ciebie/).tap();
  await expect(page.getByLabel('Kod pocztowy')).toHaveValue('99-999');

  await allowPosition(page);
  await sheetOf(page).locator('.locate').tap();
  await expect(page.getByLabel('Kod pocztowy')).toHaveValue(/^0\d-\d{3}$/);
});

test('instalments add up with the first payment, and go to the cart as the payment', async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  // Whatever else asks at that moment is refused too, such as the inbox.
  expectedErrors.push(/Sesja wygasła/);
  await shop.start({ customer: 'anna@example.test' });
  await shop.openProduct(LAPTOP);
  // The offers are the same for a guest.
  await sandbox.fault({ kind: 'session-lost', path: '/api/payments/bankoffers/product-offers/*', times: 1 });
  await openView(page, 'Raty i Leasing');
  await page.getByRole('button', { name: /^Małe raty Karpacki/ }).tap();
  await page.getByLabel(/^Pierwsza wpłata/).clear();
  await page.getByLabel(/^Pierwsza wpłata/).pressSequentially('1x000,5', { delay: 20 });
  await expect(page.getByLabel(/^Pierwsza wpłata/)).toHaveValue('1000,5');
  await page.getByLabel(/^Pierwsza wpłata/).blur();
  await expect(page.getByLabel(/^Pierwsza wpłata/)).toHaveValue('1000,50');

  await expect(page.locator('.instalment-footer')).toContainText('Karpacki Bank Ratalny');
  const [price, total] = (await sheetOf(page).locator('dd').allTextContents()).map(grosze);
  const monthly = Math.trunc(((price - 100_050) * (100 + 3 * 7.9)) / 36 / 100);
  expect(total).toBe(100_050 + 36 * monthly);

  const request = await added(page, () => page.getByRole('button', { name: 'Kup na raty online' }).tap());
  expect(request).toMatchObject({ offer_id: LAPTOP * 10, transport_type: 'courier', payment_type: 23 });
  await expect(page.locator('.instalment-item')).toHaveCount(0);
});

for (const [generation, product, offer] of [
  ['an older', 9005, 90_610],
  ['a newer', 9065, 90_660],
] as const) {
  test(`${generation} gift card goes to the cart in the chosen look, for an amount within the limits`, async ({
    page,
    shop,
  }) => {
    await shop.start();
    let areChoicesLate = true;
    await page.route('**/gift-card-*', async (route) => {
      while (areChoicesLate) await page.waitForTimeout(20);
      await route.continue();
    });
    await shop.openProduct(product);
    const placeOfPrice = () =>
      productPageOf(page)
        .locator('.product-show-price')
        .evaluate((price: HTMLElement) => price.offsetTop);
    const place = await placeOfPrice();
    areChoicesLate = false;
    await button(page, 'Świąteczny').waitFor();
    expect(await placeOfPrice()).toBe(place);

    await button(page, 'Świąteczny').tap();
    await shop.settle();
    await button(page, 'Wpisz własną kwotę').tap();
    await write(page.getByLabel('Kwota od 20 do 500 zł'), '900');

    const request = await added(page, () => button(page, 'Do koszyka').tap());
    expect(request).toMatchObject({ offer_id: offer, gift_card_custom_price: 50_000 });
  });
}

test('a set and an outlet piece open in the tab that the customer is in', async ({ page, shop }) => {
  await shop.start();
  await shop.openProduct(100_001);
  await openView(page, 'Zestawy');
  await page.getByRole('button', { name: 'Zobacz zestaw' }).tap();
  await expect(button(page, /10009004/)).toBeVisible();

  await shop.openProduct(9003);
  await button(page, /^Nowy/).tap();
  await button(page, /^Outlet od/).tap();
  await expect(sheetOf(page).getByRole('article')).toHaveText([/Po naprawie/, /Powystawowy/]);
  await sheetOf(page).getByRole('button', { name: 'Zobacz produkt' }).first().tap();
  await expect(button(page, /10009071/)).toBeVisible();
});

test('chargers that cannot be had are asked for again only on request', async ({ page, shop, sandbox }) => {
  await shop.start();
  await shop.openProduct(PHONE);
  await sandbox.fault({ kind: 'status', status: 429, path: '*/all-accessories-groups*', times: 1 });
  await openView(page, /Brak ładowarki/);
  await shop.settle();
  await sheetOf(page).getByRole('button', { name: 'Spróbuj ponownie' }).tap();
  await expect(sheetOf(page).getByRole('article')).toHaveCount(3);
});

test('a charger goes to the cart without the foil that was ticked for the phone', async ({ page, shop }) => {
  await shop.start();
  await shop.openProduct(PHONE);
  await productPageOf(page).getByText('Folia ochronna z montażem').tap();
  await openView(page, /Brak ładowarki/);
  const services: string[] = [];
  page.on('request', (request) => {
    if (request.method() !== 'GET' && /carts.*services/.test(request.url())) services.push(request.url());
  });
  await added(page, () => sheetOf(page).getByRole('button', { name: 'Do koszyka' }).first().tap());
  await shop.settle();
  expect(services).toEqual([]);
});

// The page that its link opens could take hold of the shop's in a browser only.
inBrowser(
  "a seller's description runs nothing, asks for nothing, and gets no hold of the shop",
  async ({ page, shop, expectedErrors }) => {
    expectedErrors.push(/another host: https:\/\/seller\.test\/x$/);
    await shop.start();
    await page.route(/graphql.*specification/, async (route) => {
      const answer = await (await route.fetch()).json();
      answer.data.byId[0].description = `<img src="https://seller.test/x" width="900" onerror="throw new Error('ran')">
      <button popovertarget="login">Zaloguj się</button><div id="login" popover>Hasło <input type="password"></div>
      <a href="/dostawa?zrodlo=opis">Dostawa</a> <a href="tel:223001000">Zadzwoń</a> <a href="https://seller.test/">Sklep</a>`;
      await route.fulfill({ json: answer });
    });
    const pictures: Record<string, string>[] = [];
    await page.context().route('https://seller.test/**', async (route, request) => {
      if (request.resourceType() === 'image') pictures.push(await request.allHeaders());
      await route.fulfill({ contentType: 'text/html', body: '<script>document.title = String(opener)</script>' });
    });
    await shop.openProduct(9008);
    await openView(page, 'Opis produktu');
    await expect(sheetOf(page).locator('.sellers-markup :is([popover], input, button)')).toHaveCount(0);
    // A lost picture leaves no hole.
    const lost = sheetOf(page).locator('.sellers-markup img');
    await expect.poll(async () => (await lost.boundingBox())?.height).toBeLessThan(50);
    const [sellersPage] = await Promise.all([
      page.waitForEvent('popup'),
      sheetOf(page).getByRole('link', { name: 'Sklep' }).tap(),
    ]);
    await expect(sellersPage).toHaveTitle('null');
    await sellersPage.close();
    expect(pictures.map(({ referer }) => referer)).toEqual([undefined]);

    const isLeftToPhone = await sheetOf(page)
      .getByRole('link', { name: 'Zadzwoń' })
      .evaluate((link) => link.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true })));
    expect(isLeftToPhone).toBe(true);
    const asked = page.waitForRequest(/zrodlo(=|%3D)opis/);
    await sheetOf(page).getByRole('link', { name: 'Dostawa' }).tap();
    await asked;
  },
);

test('a product for adults is left on refusal, and stays uncovered once the age is confirmed', async ({
  page,
  shop,
}) => {
  await shop.start();
  await shop.openProduct(9007);
  const choices = sheetOf(page).getByRole('button');
  await choices.last().tap();
  await expect(page.locator('.product-show-view')).toHaveCount(0);

  await shop.openProduct(9007);
  await choices.first().tap();
  await expect(sheetOf(page)).toHaveCount(0);
  await expect(button(page, 'Do koszyka')).toBeVisible();
});

test("a description's styles reach nothing but it, wherever they come from", async ({ page, shop, expectedErrors }) => {
  expectedErrors.push(/another host: https:\/\/producer\.test/);
  const headers = { 'access-control-allow-origin': '*' };
  await page.route('https://producer.test/open.css', (route) =>
    route.fulfill({ headers, contentType: 'text/css', body: 'button, em { opacity: 0.5 }' }),
  );
  await page.route('https://producer.test/closed.css', (route) =>
    route.fulfill({ contentType: 'text/css', body: '* { opacity: 0.2 }' }),
  );
  await page.route(/graphql.*specification/, async (route) => {
    const answer = await (await route.fetch()).json();
    answer.data.byId[0].description = `<style>
        @import url("https://producer.test/closed.css");
        html, body { letter-spacing: 3px }
        body::before { content: ''; position: fixed; inset: 0; z-index: 99999 }
        button, em:not(.a, :is(.b, .c:not(.d, .e))), [title="a,b"] { text-decoration: underline }
        @media (min-width: 1px) { * { word-spacing: 2px } }
        @layer producer { @supports (display: grid) { button, em { text-indent: 5px } } }
        @container (min-width: 1px) { h1, .price { display: none } }
      </style>
      <link rel="stylesheet" href="https://producer.test/open.css" media="print" onload="this.media = 'all'">
      <link rel="stylesheet" href="https://producer.test/closed.css"><em>Opis</em>`;
    await route.fulfill({ json: answer });
  });
  const looks = (elements: Element[]) =>
    elements.map((element) => {
      const { letterSpacing, wordSpacing, textDecorationLine, textIndent, opacity } = getComputedStyle(element);
      return [letterSpacing, wordSpacing, textDecorationLine, textIndent, opacity].join();
    });
  await shop.start();
  await shop.openProduct(KETTLE);
  await shop.settle();
  const outside = productPageOf(page).locator('h1, .product-actions button');
  const before = await outside.evaluateAll(looks);
  await openView(page, 'Opis produktu');
  const description = sheetOf(page).getByText('Opis', { exact: true });
  await expect.poll(() => description.evaluateAll(looks)).toEqual(['3px,2px,underline,5px,0.5']);
  expect(await outside.evaluateAll(looks)).toEqual(before);
  await sheetOf(page).getByRole('button', { name: 'Zamknij' }).tap();
  await expect(sheetOf(page)).toHaveCount(0);
});

test('a description is there although a foreign script hangs, and so are the scripts behind it', async ({
  page,
  shop,
  expectedErrors,
}) => {
  expectedErrors.push(/another host: https:\/\/producer\.test/);
  await page.clock.install();
  await page.route('https://producer.test/**', () => undefined);
  await page.route(/graphql.*specification/, async (route) => {
    const answer = await (await route.fetch()).json();
    answer.data.byId[0].description = `<script src="https://producer.test/hangs.js"></script>
      <script>document.querySelector('.own').textContent = 'Opis z filmem'</script><p class="own">Opis</p>`;
    await route.fulfill({ json: answer });
  });
  await shop.start();
  await shop.openProduct(KETTLE);
  await openView(page, 'Opis produktu');
  const description = sheetOf(page).locator('.own');
  await expect(description).toHaveText('Opis');
  await expect(description).toBeVisible();
  await page.clock.fastForward(10_000);
  await expect(description).toHaveText('Opis z filmem');
});
