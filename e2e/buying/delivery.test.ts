import type { Page } from '@playwright/test';
import { chooseTransport } from '../../sandbox/checkoutSteps';
import { showCart } from './cartSteps';
import { seeDrawer } from './checkoutSteps';
import {
  addCarrying,
  addSellersParcel,
  ANNA,
  chooseTile,
  findInStores,
  MOUSE,
  ONLY_IN_STORES,
  openStoreFinder,
  openTransportStep,
  pickFromList,
  searchFor,
  tile,
  WASHER,
} from './deliverySteps';
import { button, dialog, tab } from '../locators';
import { refusal } from '../refusal';
import type { Shop } from '../Shop';
import { pressBack, write } from '../finger';
import { expect, test } from '../test';
import { enlargeText, findFlaws } from '../tour/inspect';

const SELLER = 'Audio Zakątek';

const AT_SEA = { coords: { latitude: 55.5, longitude: 18 } };

const cartOf = async (shop: Shop) => (await shop.api('GET /api/mp/carts/step/transport')).data;
const calendar = (page: Page) => dialog(page, /^Kiedy/);
const openDays = (page: Page) => calendar(page).locator('.days button:enabled');

test('a guest is asked for a postcode, goes on to the calendar, and a day that was not saved stays open', async ({
  page,
  phone,
  shop,
  sandbox,
}) => {
  await shop.start({ cart: [MOUSE] });
  const { getCurrentPosition: atHome } = phone.answers.Geolocation;
  phone.answers.Geolocation.getCurrentPosition = AT_SEA;
  await showCart(page, { shop });
  const generalDay = page.getByText('u Ciebie');
  await expect(generalDay).toBeVisible();
  await openTransportStep(page, { asGuest: true });
  for (let press = 0; press < 2; press++) {
    await button(page, 'Przejdź do płatności').tap();
    await expect(page.getByRole('alert').filter({ hasText: 'Wybierz sposób dostawy' })).toBeFocused();
  }
  await chooseTile(page, 'Paczkomat');
  const lockers = dialog(page, /Paczkomat/);
  await lockers.locator('.leaflet-marker-icon').first().waitFor();
  await shop.settle();
  await expect(lockers).not.toContainText('Na liście nie ma punktów');
  await button(lockers, 'Użyj mojej lokalizacji').tap();
  await expect(page.getByText('W pobliżu nie ma punktu')).toBeVisible();
  await pressBack(page);
  await expect(tile(page, 'W wybranym dniu')).toContainText(/14,99\szł/);
  await chooseTile(page, 'W wybranym dniu');
  const postcode = page.getByRole('textbox', { name: 'Kod pocztowy' });
  await write(postcode, '30-001');
  await button(page, 'Użyj mojej lokalizacji').tap();
  await expect(page.getByText('Nie udało się ustalić Twojej lokalizacji')).toBeVisible();
  await expect(postcode).toHaveValue('30-001');
  phone.answers.Geolocation.getCurrentPosition = atHome;
  await button(page, 'Użyj mojej lokalizacji').tap();
  await expect(postcode).toHaveValue(/^00-\d{3}$/);
  await button(dialog(page, 'Kod pocztowy'), 'Zapisz').tap();

  await seeDrawer(page, /^Kiedy/);
  await button(calendar(page), 'Zapisz').tap();
  await expect(calendar(page).getByRole('alert')).toHaveText('Wybierz termin dostawy');
  await openDays(page).filter({ hasNotText: 'sobot' }).first().tap();
  await button(calendar(page), /18:00 – 21:00/).tap();
  await sandbox.fault({ kind: 'status', status: 409, method: 'POST', path: '/api/delivery-calendars/*', times: 1 });
  await sandbox.fault({ kind: 'slow', seconds: 1, path: '/api/mp/carts/step/transport', times: 1 });
  await button(calendar(page), 'Zapisz').tap();
  await expect(calendar(page).getByRole('alert')).toContainText('Nie udało się zapisać terminu');

  await button(calendar(page), 'Zapisz').tap();
  await expect(calendar(page)).toBeHidden();
  await expect(tile(page, 'W wybranym dniu')).toContainText('(18:00 – 21:00)');
  expect((await cartOf(shop)).summary.transport_total).toBe(1499 + 1999);
  await button(page, 'Przejdź do płatności').tap();
  await expect(button(page, 'Przejdź do adresu')).toBeVisible();

  // Now the cart has a day of its own.
  await shop.goHome();
  await showCart(page, { shop });
  await expect(generalDay).toBeHidden();
});

// It makes the letters larger itself.
test('a member of Plus who has set their text twice as large reads each way of delivery in whole words @not-everybodys-phone', async ({
  page,
  shop,
}) => {
  await page.addInitScript(enlargeText, 200);
  await shop.start({ customer: 'plus@example.test', cart: [MOUSE] });
  await openTransportStep(page);
  await shop.settle();
  expect(await page.evaluate(findFlaws)).toEqual([]);
});

test(
  'of ways of delivery tapped in a row the last counts, and whoever goes on meanwhile needs no second tap',
  {
    tag: '@iphone',
  },
  async ({ page, shop, sandbox, expectedErrors }) => {
    expectedErrors.push(/409/);
    await shop.start({ customer: ANNA, cart: [MOUSE] });
    await openTransportStep(page);
    await shop.settle();
    const choice = { method: 'POST', path: '/api/carts/transport-groups/statuses' };
    await sandbox.fault({ kind: 'slow', seconds: 1, times: 2, ...choice });
    await chooseTile(page, 'W wybranym dniu');
    await expect(page.locator('.action-loader')).toBeAttached();
    await chooseTile(page, 'Jeszcze dziś');
    await button(page, 'Przejdź do płatności').tap();
    await expect(button(page, 'Przejdź do adresu')).toBeVisible();
    expect((await cartOf(shop)).legacy_cart._embedded.transport.code).toBe('delivery_today');

    await pressBack(page);
    await shop.settle();
    await sandbox.fault({ kind: 'slow', seconds: 1, times: 1, ...choice });
    await sandbox.fault({ kind: 'status', status: 409, times: 1, ...choice });
    await chooseTile(page, 'Sklep Żabka');
    await button(page, 'Przejdź do płatności').tap();
    await expect(page.getByText('Nie udało się zapisać')).toBeVisible();
    await shop.settle();
    await expect(button(page, 'Przejdź do płatności')).toBeInViewport();

    // Back to the one that the cart still has.
    await sandbox.fault({ kind: 'slow', seconds: 1, times: 1, ...choice });
    await chooseTile(page, 'Sklep Żabka');
    await expect(page.locator('.action-loader')).toBeAttached();
    await chooseTile(page, 'Jeszcze dziś');
    await button(page, 'Przejdź do płatności').tap();
    await expect(button(page, 'Przejdź do adresu')).toBeVisible();
  },
);

test('a refused way of delivery is told, though one for another parcel is tapped meanwhile', async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/409/);
  await shop.start({ customer: ANNA, cart: [MOUSE], prepare: addSellersParcel });
  await openTransportStep(page);
  await shop.settle();
  const choice = { path: '/api/carts/transport-groups/statuses', times: 1 };
  await sandbox.fault({ kind: 'slow', seconds: 1, ...choice });
  await sandbox.fault({ kind: 'status', status: 409, ...choice });
  await chooseTile(page, 'Sklep Żabka');
  await expect(page.locator('.action-loader')).toBeAttached();
  const { x, y } = (await tile(page, 'Kurier', SELLER).boundingBox())!;
  await page.touchscreen.tap(x + 60, y + 30);
  await expect(page.getByText('Nie udało się zapisać')).toBeVisible();
});

test('a full locker is refused in the open modal, and a seller’s parcel may go to the retailer’s locker', async ({
  page,
  shop,
}) => {
  await shop.start({ customer: ANNA, cart: [MOUSE], prepare: addSellersParcel });
  await openTransportStep(page);
  await chooseTile(page, 'Paczkomat');
  await searchFor(page, 'Warszawa');
  await expect(dialog(page, /Paczkomat/).getByText(/^Znaleźliśmy \d+ punkt/)).toBeAttached();
  await pickFromList(page, 'WAW03M');
  await expect(page.getByText('Nie udało się zapisać tego punktu')).toBeVisible();
  await pickFromList(page, 'WAW01M');
  await seeDrawer(page, /^Kiedy/);
  await openDays(page).first().tap();
  await button(calendar(page), 'Zapisz').tap();
  await expect(tile(page, 'Paczkomat')).toContainText('(WAW01M)');

  // What the other parcel lacks is said once the customer wants to go on.
  const alert = page.locator('.no-transport-alert');
  await shop.settle();
  await expect(alert).toHaveCount(0);
  await button(page, 'Przejdź do płatności').tap();
  await expect(alert).toBeVisible();
  await chooseTile(page, 'Paczkomat', SELLER);
  await searchFor(page, 'Warszawa');
  await pickFromList(page, 'WAW01M');
  await expect(tile(page, 'Paczkomat', SELLER)).toContainText('(WAW01M)');
  await expect(calendar(page)).toBeHidden();
});

test('a locker that is chosen while another place is looked up stays chosen', async ({ page, shop, sandbox }) => {
  await shop.start({ customer: ANNA, cart: [MOUSE] });
  await openTransportStep(page);
  await chooseTile(page, 'Paczkomat');
  await searchFor(page, 'Warszawa');
  await expect(dialog(page, /Paczkomat/).getByText(/^Znaleźliśmy \d+ punkt/)).toBeAttached();
  await tab(page, 'Lista').tap();
  await shop.settle();
  await sandbox.fault({ kind: 'slow', seconds: 2, path: '/api/geocoder/localize/*', times: 1 });
  const answer = page.waitForResponse(/geocoder.localize/);
  await searchFor(page, 'Kraków');
  await page.locator('.pos-item .choice').filter({ hasText: 'WAW01M' }).tap();
  await answer;
  await shop.settle();
  await button(page.locator('.pos-list'), 'Odbiorę tutaj').tap();
  await seeDrawer(page, /^Kiedy/);
});

test('the QXBox offer changes the retailer’s parcel, also after a seller’s locker was chosen', async ({
  page,
  shop,
}) => {
  await shop.start({
    customer: ANNA,
    cart: [MOUSE],
    prepare: (api) => addSellersParcel(api).then(() => chooseTransport(api, { code: 'Odbior', point: 103 })),
  });
  await openTransportStep(page);
  await chooseTile(page, 'Paczkomat', SELLER);
  await button(page, 'Wyczyść').tap();
  await page.getByRole('search').getByRole('textbox').tap();
  await button(page, /^Paczkomat KRA01M/).tap();
  await button(page, 'Odbiorę tutaj').tap();

  await button(page, 'Odbierz w automacie QX Box').tap();
  await expect(tile(page, 'Odbiór w sklepie')).toContainText('QX103');
  expect((await cartOf(shop)).carts[0].transport.point.id).toBe('KRA01M');
});

test('the store modal asks for each list once, and moving the map keeps its markers', async ({ page, shop }) => {
  await shop.start({
    customer: ANNA,
    cart: [MOUSE],
    prepare: (api) => chooseTransport(api, { code: 'Odbior', point: null }),
  });
  await openTransportStep(page);
  await shop.settle();
  const asked: string[] = [];
  page.on('request', (request) => /\/api\/(pos|geocoder|remembered)/.test(request.url()) && asked.push(request.url()));
  await button(page, /^Wybierz punkt/).tap();
  const marker = page.locator('.map-pin, .map-cluster').first();
  await marker.waitFor();
  await shop.settle();
  expect(asked).toHaveLength(4);
  expect(new Set(asked).size).toBe(4);

  const element = await marker.elementHandle();
  await page.getByRole('application').press('ArrowUp');
  await expect.poll(() => asked.length).toBe(5);
  expect(await element!.evaluate((node) => node.isConnected)).toBe(true);
});

test('a service that the store can’t do leads to the courier and its calendar', async ({ page, shop }) => {
  await shop.start({
    customer: ANNA,
    cart: [WASHER],
    prepare: (api) => chooseTransport(api, { code: 'Odbior' }).then(() => addCarrying(api)),
  });
  await openTransportStep(page);
  await button(page, 'Przejdź do płatności').tap();
  await expect(dialog(page, /^Te usługi/)).toContainText('Wniesienie do mieszkania');
  await button(page, 'Zmień na dostawę kurierem').tap();
  await expect(dialog(page, 'Kiedy ma przyjechać kurier?')).toBeVisible();
});

test('whoever goes back while the services are checked stays in the cart', async ({ page, shop, sandbox }) => {
  await shop.start({
    customer: ANNA,
    cart: [WASHER],
    prepare: (api) => chooseTransport(api).then(() => addCarrying(api)),
  });
  await openTransportStep(page);
  await sandbox.fault({ kind: 'slow', path: '/api/carts/simulator/*', times: 1 });
  const checked = page.waitForResponse(/simulator/);
  await button(page, 'Przejdź do płatności').tap();
  await pressBack(page);
  await checked;
  await shop.settle();
  await expect(button(page, /^Przejdź do dostawy/)).toBeInViewport();
});

test('the store finder asks for nothing from afar, and lists the stores near the phone, with their hours', async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/^500 for GET/, /\[500\]/);
  await shop.start();
  await openStoreFinder(page);
  await shop.settle();
  const asked: string[] = [];
  page.on('request', (request) => request.url().includes('/api/pos') && asked.push(request.url()));
  await page.getByRole('application').press('ArrowUp');
  await shop.settle();
  expect(asked).toEqual([]);
  await sandbox.fault({ kind: 'status', path: '/api/pos*', times: 1 });
  await button(page, 'Użyj mojej lokalizacji').tap();
  await expect(page.getByText('Nie udało się wczytać punktów')).toBeVisible();
  await button(page, 'Użyj mojej lokalizacji').tap();
  await expect(page.getByRole('search').getByRole('textbox')).toHaveValue(/Warszawa$/);
  await tab(page, 'Lista').tap();
  await expect(page.locator('.pos-item')).toHaveCount(4);
  await page.locator('.pos-item .choice').first().tap();
  await expect(page.locator('.pos-item').first()).toContainText('Pon. – sob.');
});

test('a phone tells where it is once it may, finds the town that its keyboard composes, and a remembered point waits for that', async ({
  page,
  phone,
  shop,
}) => {
  const isFound = phone.answers.Geolocation.getCurrentPosition;
  phone.answers.Geolocation = {
    getCurrentPosition: refusal('refused'),
    checkPermissions: { location: 'denied', coarseLocation: 'denied' },
  };
  await shop.start({
    customer: ANNA,
    cart: [MOUSE],
    prepare: (api) => chooseTransport(api, { code: 'inpost', point: null, day: null }),
  });
  await openTransportStep(page);
  await button(page, /^Wybierz punkt/).tap();
  const field = page.getByRole('search').getByRole('textbox');
  await button(page, 'Użyj mojej lokalizacji').tap();
  await button(page, 'Otwórz ustawienia').tap();
  await expect.poll(() => phone.calls('NativeSettings', 'open')).toHaveLength(1);
  phone.answers.Geolocation.getCurrentPosition = isFound;
  await button(page, 'Użyj mojej lokalizacji').tap();
  await expect(field).toHaveValue(/Warszawa$/);

  await button(page, 'Wyczyść').tap();
  const keyboard = await page.context().newCDPSession(page);
  await keyboard.send('Input.imeSetComposition', { text: 'Krak', selectionStart: 4, selectionEnd: 4 });
  await button(page, /^Kraków/).waitFor();
  await button(page, 'Wyczyść').tap();
  await expect(field).toHaveValue('');
  await expect(field).toBeFocused();
  await button(page.getByRole('search'), 'Szukaj').tap();
  await expect(field).toHaveAccessibleDescription('Uzupełnij to pole');
  await page.getByText('Uzupełnij to pole').tap({ trial: true });
  await field.tap();
  await phone.keyboard.open();
  await button(page, /^Paczkomat KRA01M/).tap();
  await expect(field).not.toBeFocused();
  await expect(dialog(page, 'Szczegóły punktu')).toBeHidden();
  await phone.keyboard.close();
  await expect(dialog(page, 'Szczegóły punktu')).toContainText('KRA01M');
});

test('a product that only stores have is bought for pickup in one of them', async ({ page, shop }) => {
  await shop.start({ customer: ANNA });
  await shop.openProduct(ONLY_IN_STORES);
  await findInStores(page, '00-892');
  await button(page.locator('.availability-item').first(), /koszyka/).tap();
  await expect(dialog(page, 'Dostępność w sklepach')).toBeHidden();
  expect((await cartOf(shop)).legacy_cart._embedded).toMatchObject({
    transport: { code: 'ozg' },
    deliveryPos: { id: 103 },
  });
});
