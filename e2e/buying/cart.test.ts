import {
  cartPage,
  LAPTOP,
  LAST_KETTLE,
  SELLERS_GRILL,
  showCart,
  SPEAKER,
  typeCode,
  WITH_CODE,
  withCodes,
  withRememberedCart,
} from './cartSteps';
import { seeDrawer } from './checkoutSteps';
import { logIn, openAccount } from '../account/customerSteps';
import { write } from '../finger';
import { dialog, exactButton } from '../locators';
import { expect, test } from '../test';

/** Sent after five days, which the cart says in an alert. */
const SLOW_SELLERS_SPEAKER = 90175;

test('a quantity is typed or tapped, one that is none or too large goes back, and a restart changes nothing', async ({
  page,
  shop,
}) => {
  await shop.start({ cart: [SPEAKER, LAST_KETTLE] });
  await showCart(page, { shop });
  const [speaker, kettle] = await page.getByRole('textbox', { name: 'Liczba sztuk' }).all();
  const tab = page.getByRole('tab', { name: /^Koszyk/ });
  await expect(exactButton(page, 'Zmniejsz liczbę sztuk')).toHaveCount(0);

  await write(speaker, '3');
  await expect(tab).toContainText('4');
  await exactButton(page, 'Zmniejsz liczbę sztuk').first().tap();
  await expect(tab).toContainText('3');
  await exactButton(page, 'Zmniejsz liczbę sztuk').first().tap();
  await expect(page.getByRole('group', { name: /^Liczba sztuk/ }).first()).toBeFocused();
  await expect(tab).toContainText('2');
  await write(speaker, '2');
  await expect(tab).toContainText('3');
  await write(speaker, '1.5');
  await expect(speaker).toHaveValue('2');

  await write(kettle, '7');
  await expect(dialog(page, 'Nie możemy tego zrobić')).toContainText('Nie mamy tylu sztuk');
  await expect(cartPage(page).locator('.quantity-input').last()).toHaveValue('1');

  await page.reload();
  await expect(tab).toContainText('3');
});

test(
  'each tap for one more counts, also while the cart is busy with the last',
  { tag: '@iphone' },
  async ({ page, shop, sandbox }) => {
    await shop.start({ cart: [SPEAKER, WITH_CODE] });
    await showCart(page, { shop });
    for (const [line, pieces] of [4, 6].entries()) {
      await sandbox.fault({ kind: 'slow', path: '/api/carts/items/*', times: 1 });
      const more = exactButton(page, 'Zwiększ liczbę sztuk').nth(line);
      await more.tap();
      await expect(page.locator('.action-loader')).toBeAttached();
      // It doesn't wait until the cover has gone.
      await more.tap({ timeout: 1500 });
      await expect(page.getByRole('tab', { name: /^Koszyk/ })).toContainText(`${pieces}`);
      await shop.settle();
    }
  },
);

test('whoever goes on while a quantity is still typed or saved needs no second tap, and stays if it is refused', async ({
  page,
  shop,
  sandbox,
}) => {
  await shop.start({ customer: 'anna@example.test', cart: [LAST_KETTLE, SPEAKER] });
  await showCart(page, { shop });
  const goOn = exactButton(page, 'Przejdź do dostawy');
  await sandbox.fault({ kind: 'slow', seconds: 1, path: '/api/carts/items/*', times: 2 });
  await exactButton(page, 'Zwiększ liczbę sztuk').first().tap();
  await expect(page.locator('.action-loader')).toBeAttached();
  await goOn.tap();
  await exactButton(dialog(page, 'Nie możemy tego zrobić'), 'Zamknij').tap();

  await write(page.getByRole('textbox', { name: 'Liczba sztuk' }).last(), '3');
  await goOn.tap();
  await expect(page.getByRole('heading', { name: 'Dostawa', exact: true })).toBeVisible();
  const { legacy_cart: cart, summary } = (await shop.api('GET /api/mp/carts/step/transport')).data;
  expect(cart.items_quantity).toBe(4);
  const next = page.getByRole('button', { name: /^Przejdź do płatności/ });
  const amount = (summary.total / 100).toFixed(2).replace('.', ',');
  await expect.poll(async () => (await next.innerText()).replace(/\s/g, '')).toContain(`${amount}zł`);
});

test('a line is removed after a question, also while the cart is busy, and then all the rest', async ({
  page,
  shop,
  sandbox,
}) => {
  await shop.start({ cart: [SPEAKER, SELLERS_GRILL] });
  await showCart(page, { shop });
  await expect(page.getByText('Zamówienie 2 z 2')).toBeVisible();
  await sandbox.fault({ kind: 'slow', path: '/api/carts/items/*', times: 1 });
  await exactButton(page, 'Zwiększ liczbę sztuk').first().tap();
  await expect(page.locator('.action-loader')).toBeAttached();
  await exactButton(page, /^Usuń z koszyka: Grill/).tap();
  await exactButton(await seeDrawer(page, 'Usunąć produkt z koszyka?'), 'Tak, usuń').tap();
  await expect(page.getByText('Produkt został usunięty z koszyka.')).toBeVisible();
  await expect(page.getByText(/^Zamówienie \d/)).toHaveCount(0);

  await exactButton(page, 'Usuń wszystkie produkty z koszyka').tap();
  await exactButton(await seeDrawer(page, 'Usunąć wszystko z koszyka?'), 'Tak, wyczyść koszyk').tap();
  await expect(page.getByRole('heading', { name: 'Twój koszyk jest pusty' })).toBeVisible();
});

test('a refused add is explained on a tab that never saw the cart', async ({ page, shop }) => {
  await shop.start({ cart: [9002] });
  await shop.openProduct(SPEAKER);
  await page
    .locator('.product-actions')
    .getByRole('button', { name: /koszyka/ })
    .tap();
  await expect(dialog(page, 'Nie możemy tego zrobić')).toContainText('osobne zamówienie');
});

test('a typed code takes the place of a promotion, which is then switched on again', async ({ page, shop }) => {
  await shop.start({ cart: [SPEAKER], prepare: withCodes('WITAJ5') });
  await showCart(page, { shop });
  await typeCode(page, 'list7');
  await exactButton(await seeDrawer(page, 'Te promocje się nie łączą'), 'Włącz nową promocję').tap();
  await expect(page.getByText('Z kodem: LIST7')).toBeVisible();

  await exactButton(page, 'Promocje').tap();
  const promotion = (await seeDrawer(page, /^Promocje$/)).getByRole('switch', { name: '5% na powitanie' });
  await promotion.tap();
  await exactButton(await seeDrawer(page, 'Te promocje się nie łączą'), 'Włącz nową promocję').tap();
  await expect(promotion).toBeChecked();
  await exactButton(page, 'Gotowe').tap();
  await expect(page.getByText('Z kodem: WITAJ5')).toBeVisible();
});

test('the button of an offered code stays under the finger, whatever the code adds above it', async ({
  page,
  shop,
  sandbox,
}) => {
  await shop.start({ cart: [WITH_CODE, SPEAKER] });
  await showCart(page, { shop });
  const place = async (name: string) => (await exactButton(page, name).boundingBox())!.y;
  // The cart is busy then, and the code waits for that.
  await sandbox.fault({ kind: 'slow', seconds: 1, path: '/api/carts/items/*', times: 1 });
  await exactButton(page, 'Zwiększ liczbę sztuk').last().tap();
  await expect(page.locator('.action-loader')).toBeAttached();
  await exactButton(page, 'Użyj kodu').tap({ trial: true });
  const before = await place('Użyj kodu');
  await exactButton(page, 'Użyj kodu').tap();
  await expect(page.getByText('Z kodem: MINUS10')).toBeVisible();
  expect(await place('Usuń kod')).toBeCloseTo(before, 0);
});

test("a seller's alert that comes late leaves the lines in their place", async ({ page, shop }) => {
  const delay = { kind: 'slow', path: '/api/carts/alerts/list', seconds: 4 };
  await shop.start({ cart: [{ offer: SLOW_SELLERS_SPEAKER }], prepare: (api) => api('POST /_sandbox/faults', delay) });
  await page.getByRole('tab', { name: /^Koszyk/ }).tap();
  const line = page.locator('.marketplace-product').first();
  await line.tap({ trial: true });
  const before = (await line.boundingBox())!.y;
  await expect(page.getByText(/sprzedawca wyśle/)).toBeVisible();
  await shop.settle();
  expect((await line.boundingBox())!.y).toBeCloseTo(before, 0);
});

test('the cart of the last visit joins this one after a login', async ({ page, shop }) => {
  await shop.start({ cart: [SPEAKER], prepare: withRememberedCart('anna@example.test', LAPTOP) });
  await openAccount(page);
  await logIn(page, 'anna@example.test');
  await exactButton(await seeDrawer(page, 'Masz zapisany koszyk'), 'Tak, połącz').tap();
  await expect(page.getByRole('tab', { name: /^Koszyk/ })).toContainText('2');
});

test("a seller's data that can't be had aren't replaced by the retailer's", async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/500/);
  await shop.start({ cart: [SPEAKER, SELLERS_GRILL] });
  await showCart(page, { shop });
  await exactButton(page, 'Dom i Taras').tap();
  await shop.settle();
  await sandbox.fault({ kind: 'status', times: 1 });
  await exactButton(await seeDrawer(page, 'O sprzedawcy'), 'Dane i kontakt').tap();
  const details = await seeDrawer(page, 'Dane sprzedawcy');
  await expect(details).toContainText('Nie udało się wczytać');
  await expect(details).not.toContainText(/quendrix/i);
  await exactButton(details, 'Spróbuj ponownie').tap();
  await expect(details).toContainText('NIP');
});

test('a cart is shared, and its link fills an empty one', async ({ page, shop }) => {
  await page.addInitScript(() => {
    navigator.share = async (shared) => sessionStorage.setItem('shared', shared?.url ?? '');
  });
  await shop.start({ cart: [SPEAKER, SELLERS_GRILL] });
  await showCart(page, { shop });
  await exactButton(page, 'Udostępnij').tap();
  const link = await (await page.waitForFunction(() => sessionStorage.getItem('shared'))).jsonValue();

  await shop.api('DELETE /api/carts', {});
  await shop.open(link!);
  await expect(cartPage(page)).toContainText('Dodaliśmy produkty z udostępnionego koszyka');
  await expect(cartPage(page).locator('.marketplace-product')).toHaveCount(2);
});
