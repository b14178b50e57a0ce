import { choosePayment, COMPANY_ADDRESS } from '../../sandbox/checkoutSteps';
import { PaymentId } from '../../sandbox/model/payment/paymentMethods';
import { reachSummary } from '../../sandbox/orderSteps';
import { GIFT_CARD_PIN, GiftCardNumber } from '../../sandbox/seed/giftCards';
import { visit } from '../../sandbox/visit';
import {
  acceptRegulations,
  addressForm,
  fill,
  goOn,
  leaveCart,
  OLA,
  reachAddress,
  reachPayment,
  seeDrawer,
  STREET,
  withChoices,
  unfold,
} from './checkoutSteps';
import { logIn, register, tapButton } from '../account/customerSteps';
import { openSummary, summary } from './orderSteps';
import type { Shop } from '../Shop';
import { pressBack, write } from '../finger';
import { expect, test } from '../test';

const AIR_CONDITIONER = 9050;
const KETTLE = 9016;
const PHONE = 9018;
const SELLERS_GRILL = 9008;
const TO_ADDRESS = 'Przejdź do adresu';
const TO_SUMMARY = 'Przejdź do podsumowania';

const heldStep = async (shop: Shop) => (await shop.api('GET /api/mp/carts/step/list')).data;

test('a guest who logs in goes on to the delivery', async ({ page, shop }) => {
  await shop.start({ cart: [KETTLE] });
  await leaveCart(page);
  await logIn(page, 'anna@example.test');
  await expect(page.getByRole('button', { name: 'Przejdź do płatności' })).toBeVisible();
});

test('a guest who registers goes on to the delivery', async ({ page, shop }) => {
  await shop.start({ cart: [KETTLE] });
  await leaveCart(page);
  await tapButton(page, 'Załóż konto');
  await register(page, 'ola@example.test');
  await expect(page.getByRole('button', { name: 'Przejdź do płatności' })).toBeVisible();
});

test('a customer with a remembered cart decides about it before the delivery', async ({ page, shop }) => {
  await shop.start({ cart: [KETTLE] });
  const earlier = await visit(
    { fetch: (path, init) => fetch(new URL(path as string, page.url()), init) },
    'anna@example.test',
  );
  await earlier('PUT /api/carts/items', { offer_id: AIR_CONDITIONER * 10, quantity: 1 });
  await leaveCart(page);
  await logIn(page, 'anna@example.test');

  const question = await seeDrawer(page, 'Masz zapisany koszyk');
  const next = page.getByRole('button', { name: 'Przejdź do płatności' });
  await expect(next).toBeHidden();
  await question.getByRole('button', { name: 'Nie, dziękuję' }).tap();
  await expect(next).toBeVisible();
});

test(
  'of payments tapped in a row the last counts, and whoever goes on meanwhile needs no second tap',
  {
    tag: '@iphone',
  },
  async ({ page, shop, sandbox }) => {
    await shop.start({ customer: 'anna@example.test', cart: [KETTLE], prepare: withChoices(PaymentId.CARD) });
    await reachPayment(page);
    await sandbox.fault({ kind: 'slow', method: 'PUT', path: '/api/mp/carts/payments', times: 1 });
    const [transfer, blik] = ['Szybki przelew', 'BLIK'].map((name) => page.getByRole('radio', { name }));
    await transfer.tap();
    await expect(transfer).toBeChecked();
    expect(await blik.isEnabled()).toBe(true);
    await blik.tap();
    await page.getByRole('button', { name: TO_ADDRESS }).tap();
    await expect(addressForm(page)).toBeVisible();
    expect((await heldStep(shop)).legacy_cart._embedded.payment.id).toBe(PaymentId.BLIK);
  },
);

test('giving up the delivery day for a slow payment opens the calendar over the payment step', async ({
  page,
  shop,
}) => {
  await shop.start({ cart: [AIR_CONDITIONER], prepare: withChoices() });
  await reachPayment(page);
  await page.getByRole('radio', { name: 'Przelew tradycyjny' }).tap();
  const question = await seeDrawer(page, /a termin dostawy/);
  await question.getByRole('button', { name: /^Zmień termin/ }).tap();

  await seeDrawer(page, 'Kiedy ma przyjechać kurier?');
  expect((await heldStep(shop)).legacy_cart._embedded.payment.id).toBe(PaymentId.WIRE_TRANSFER);
});

test("a postcode out of the delivery's reach is saved, and a new day is chosen over the form", async ({
  page,
  shop,
  expectedErrors,
}) => {
  expectedErrors.push(/40[09]/);
  await shop.start({
    customer: 'anna@example.test',
    cart: [KETTLE],
    prepare: withChoices(PaymentId.BLIK, { code: 'delivery_today' }),
  });
  await reachAddress(page);
  await fill(addressForm(page), { 'Kod pocztowy': '90-001' });
  await expect(addressForm(page).getByLabel('Miejscowość')).toHaveValue('Łódź');
  await acceptRegulations(page);
  await goOn(page, TO_SUMMARY);
  const question = await seeDrawer(page, /90-001/);
  await question.getByRole('button', { name: 'Zmień termin dostawy' }).tap();

  await expect(question).toBeHidden();
  const calendar = await seeDrawer(page, /^Kiedy/);
  await calendar.locator('.days button:enabled').first().tap();
  await calendar.getByRole('button', { name: 'Zapisz' }).tap();
  await expect(calendar).toBeHidden();
  await goOn(page, TO_SUMMARY);
  await expect(page.locator('.marketplace-summary')).toContainText('Termin dostawy');
  expect((await heldStep(shop)).addresses).toMatchObject([{ postcode: '90-001', city: 'Łódź' }]);
});

test("a guest with a seller's item picks a bank, mends what the platform refuses, and reaches the summary", async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/500/);
  await shop.start({ cart: [SELLERS_GRILL], prepare: withChoices() });
  await reachPayment(page);
  for (let press = 0; press < 2; press++) {
    await goOn(page, TO_ADDRESS);
    await expect(page.getByRole('alert').filter({ hasText: 'Wybierz sposób płatności' })).toBeFocused();
  }
  // The arrows pass by, and the space bar chooses.
  const transfer = page.getByRole('radio', { name: 'Szybki przelew' });
  await page.getByRole('radio').first().focus();
  for (let presses = 0; presses < 9; presses++) {
    if (await transfer.evaluate((radio) => radio === document.activeElement)) break;
    await page.keyboard.press('ArrowDown');
  }
  await shop.settle();
  await expect(page.getByRole('radio', { checked: true })).toHaveCount(0);
  await page.keyboard.press('Space');
  await seeDrawer(page, 'Wybierz bank');
  await page.getByRole('radio', { name: 'Żubr Bank' }).tap();
  await sandbox.fault({ kind: 'status', method: 'PUT', path: '/api/mp/carts/payments', times: 1 });
  await tapButton(page, 'Zapisz');
  await expect(page.getByText('Nie udało się zapisać banku')).toBeVisible();
  await tapButton(page, 'Zapisz');
  await expect(page.getByRole('radio', { name: 'Szybki przelew Żubr Bank' })).toBeChecked();
  await goOn(page, TO_ADDRESS);

  const form = addressForm(page);
  await fill(form, { ...OLA, 'E-mail': 'ola@tymczasowy.test' });
  await acceptRegulations(page);
  await page.getByRole('link', { name: 'regulamin sklepu' }).tap();
  await expect(page.getByRole('heading', { name: 'Regulamin sklepu' }).last()).toBeVisible();
  await pressBack(page);
  await goOn(page, TO_SUMMARY);
  await expect(form.getByLabel('E-mail')).toHaveAccessibleDescription(/skrzynki tymczasowe/);

  await fill(form, { 'E-mail': 'ola@example.test' });
  await sandbox.fault({ kind: 'status', path: '/api/mp/carts/addresses', times: 2 });
  await goOn(page, TO_SUMMARY);
  await expect(page.getByText('Nie udało się zapisać danych')).toBeVisible();
  await goOn(page, TO_SUMMARY);
  await expect(page.getByRole('button', { name: 'Kupuję i płacę' })).toBeVisible();
  expect(await heldStep(shop)).toMatchObject({
    payment: { bank_name: 'Żubr Bank' },
    addresses: [{ city: 'Warszawa', phone: OLA.Telefon }],
  });
});

test('while the payment is checked no other can be chosen, and whoever goes back stays there', async ({
  page,
  shop,
  sandbox,
}) => {
  await shop.start({ customer: 'anna@example.test', cart: [KETTLE, PHONE], prepare: withChoices(PaymentId.BLIK) });
  await reachPayment(page);
  await sandbox.fault({ kind: 'slow', path: '/api/carts/validators/cart-split', times: 1 });
  const checked = page.waitForResponse(/cart-split/);
  await goOn(page, TO_ADDRESS);
  // oxlint-disable-next-line shop/fingers-only -- the tile says that it takes no tap, and a finger lands there all the same
  await page.getByRole('radio', { name: 'Szybki przelew' }).tap({ force: true });
  await pressBack(page);
  await checked;
  await shop.settle();

  await expect(page.getByRole('heading', { name: 'Dostawa', level: 1 })).toBeVisible();
  expect((await heldStep(shop)).legacy_cart._embedded.payment.id).toBe(PaymentId.BLIK);
});

test("the sellers' carts get their own payment and bank", async ({ page, shop }) => {
  await shop.start({ cart: [KETTLE, SELLERS_GRILL], prepare: withChoices() });
  await reachPayment(page);
  await page.getByRole('radio', { name: /^Gotówka przy odbiorze/ }).tap();
  const modal = page.getByRole('dialog', { name: 'Gotówka przy odbiorze' });
  await modal.getByRole('radio', { name: 'Szybki przelew' }).tap();
  const banks = await seeDrawer(page, 'Wybierz bank');
  await banks.getByRole('radio', { name: 'Odra Direct' }).tap();
  await banks.getByRole('button', { name: 'Zapisz' }).tap();
  await modal.getByRole('button', { name: 'Zapisz' }).tap();

  await expect(page.getByText('Szybki przelew, Odra Direct')).toBeVisible();
  await goOn(page, TO_ADDRESS);
  await expect(addressForm(page)).toBeVisible();
});

test('a gift card that is registered pays for everything', async ({ page, shop }) => {
  await shop.start({ cart: [KETTLE], prepare: withChoices() });
  await reachPayment(page);
  await page.getByRole('checkbox', { name: 'Karta podarunkowa' }).tap();
  await tapButton(page, 'Dodaj kartę');
  const form = await seeDrawer(page, 'Wpisz dane karty');
  await write(form.getByLabel('Numer karty'), GiftCardNumber.LOOSE_5000);
  await write(form.getByLabel('PIN', { exact: true }), GIFT_CARD_PIN);
  await form.getByRole('button', { name: 'Dodaj kartę' }).tap();
  await expect(page.getByRole('checkbox', { name: /Dostępne środki/ })).toBeChecked();
  await tapButton(page, 'Zapłać wybranymi kartami');

  await expect(page.getByRole('radio', { name: 'BLIK' })).toBeHidden();
  await goOn(page, TO_ADDRESS);
  await expect(addressForm(page)).toBeVisible();

  await pressBack(page);
  await shop.settle();
  // oxlint-disable-next-line shop/fingers-only -- the tile's label lies over its text
  await page.getByText('Karta podarunkowa:').last().tap({ force: true });
  await expect(page.getByRole('radio', { name: 'BLIK' })).toBeVisible();
});

test('a company that may not split its payment buys as a person, also from the summary', async ({ page, shop }) => {
  await shop.start({
    customer: 'firma@example.test',
    cart: [{ offer: AIR_CONDITIONER * 10, quantity: 6 }],
    prepare: (api) => reachSummary(api, { payment: PaymentId.FAST_TRANSFER, addresses: [COMPANY_ADDRESS] }),
  });
  await openSummary(page);
  // As from another phone.
  await choosePayment(shop.api, PaymentId.CARD);
  await goOn(page, 'Kupuję i płacę');
  await summary(page).getByText('Koszyk zmienił się').waitFor();
  await goOn(page, 'Kupuję i płacę');
  const question = await seeDrawer(page, /podzielonej płatności/);
  await question.getByRole('button', { name: 'Kupię jako osoba prywatna' }).tap();

  await expect(page.getByRole('radio', { name: 'Osoba prywatna' })).toBeChecked();
  await expect(addressForm(page).getByLabel('Imię')).toBeVisible();
});

test('the register is asked for a number that is typed, never for one from the address book', async ({
  page,
  shop,
}) => {
  await shop.start({ customer: 'firma@example.test', cart: [KETTLE], prepare: withChoices(PaymentId.BLIK) });
  const lookUps: string[] = [];
  page.on('request', (request) => request.url().includes('/gus/') && lookUps.push(request.url()));
  await reachAddress(page);
  const form = addressForm(page);
  await tapButton(page, 'Wybierz z zapisanych adresów');
  await page.getByRole('dialog').locator('.ui-tab', { hasText: 'Do faktury' }).tap();
  await tapButton(page, /NIP 1234563218/);
  await tapButton(page, 'Użyj tego adresu');
  // A private buyer's invoice would have neither that number nor the company's name.
  const note = form.getByText('To dane firmy.');
  await expect(note).toBeVisible();
  await page.getByRole('radio', { name: 'Firma' }).tap();
  await expect(note).toBeHidden();
  await expect(form.getByLabel('NIP')).toHaveValue('1234563218');
  await shop.settle();
  expect(lookUps).toEqual([]);

  await fill(form, { NIP: '', 'Nazwa firmy': '' });
  await fill(form, { NIP: '1234563218' });
  await expect(form.getByLabel('Nazwa firmy')).toHaveValue(/Zieliński Projekty/);
});

test('a slow register fills in what nobody has typed, and the next company replaces only its own', async ({
  page,
  shop,
}) => {
  await shop.start({ cart: [KETTLE], prepare: withChoices(PaymentId.BLIK) });
  await page.route('**/api/gus/*', async (route) => {
    const response = await route.fetch();
    await page.waitForTimeout(1500);
    const { name, nip } = await response.json();
    const isFirst = nip === '1234563218';
    const place = { street: isFirst ? 'Lipowa' : 'Dębowa', property_number: '12', apartment_number: '', city: 'Łódź' };
    await route.fulfill({ response, json: { name, nip, ...place, zip_code: isFirst ? '90001' : '90002' } });
  });
  await reachAddress(page);
  await page.getByRole('radio', { name: 'Firma' }).tap();
  const form = addressForm(page);
  const type = async (label: string, text: string) => {
    await form.getByLabel(label).tap();
    await page.keyboard.press('Control+A');
    await page.keyboard.type(text);
  };
  await type('NIP', '1234563218');
  await expect(form.getByLabel('Kod pocztowy')).toHaveValue('90-001');
  await type('NIP', '5261040828');
  await expect(form.getByLabel('Ulica')).toHaveValue('Dębowa');

  await type('NIP', '1234563218');
  // Keyboards end a word that they complete with a space, which goes as the field is left.
  await type('Ulica', 'Magazynowa ');
  await form.getByLabel('Nr domu').tap();
  await expect(form.getByLabel('Nazwa firmy')).toHaveValue(/Zieliński/);
  await expect(form.getByLabel('Ulica')).toHaveValue('Magazynowa');
  await expect(form.getByLabel('Kod pocztowy')).toHaveValue('90-002');

  // After a look at another step the form is drawn anew.
  await shop.settle();
  await pressBack(page);
  await goOn(page, 'Przejdź do adresu');
  await unfold(form);
  await type('NIP', '5261040828');
  await expect(form.getByLabel('Nazwa firmy')).toHaveValue(/Wrona/);
  await expect(form.getByLabel('Ulica')).toHaveValue('Magazynowa');

  await shop.restart();
  await reachAddress(page);
  await unfold(form);
  await type('NIP', '1234563218');
  await expect(form.getByLabel('Nazwa firmy')).toHaveValue(/Zieliński/);
  await expect(form.getByLabel('Ulica')).toHaveValue('Magazynowa');
});

test("a company's data outlast a look at another application, a step back and a restart", async ({ page, shop }) => {
  await shop.start({ cart: [KETTLE], prepare: withChoices(PaymentId.BLIK) });
  await reachAddress(page);
  const form = addressForm(page);
  await page.getByRole('radio', { name: 'Firma' }).tap();
  await fill(form, { 'Nazwa firmy': 'Zieliński Projekty', ...STREET });
  const seeData = async () => {
    await expect(page.getByRole('radio', { name: 'Firma' })).toBeChecked();
    await expect(form.getByLabel('Nazwa firmy')).toHaveValue('Zieliński Projekty');
    await expect(form.getByLabel('Ulica')).toHaveValue('Polna');
    await expect(form.getByLabel('Miejscowość')).toHaveValue('Warszawa');
  };
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await shop.settle();
  await seeData();

  await pressBack(page);
  await shop.settle();
  await goOn(page, TO_ADDRESS);
  await seeData();
  await page.reload();
  await reachAddress(page);
  await seeData();
});

test('an address that a lost session has interrupted waits for the same customer, and for nobody else', async ({
  page,
  sandbox,
  shop,
  expectedErrors,
}) => {
  expectedErrors.push(/40[013]/);
  const prepare = withChoices(PaymentId.BLIK, { code: 'delivery_today' });
  await shop.start({ customer: 'anna@example.test', cart: [KETTLE], prepare });
  const company = await shop.visit('firma@example.test');
  await company('PUT /api/carts/items', { offer_id: PHONE * 10, quantity: 1 });
  await prepare(company);
  await reachAddress(page);
  const loseWith = async (street: string) => {
    await fill(addressForm(page), { ...OLA, Ulica: street });
    await acceptRegulations(page);
    await sandbox.fault({ kind: 'session-lost', times: 1 });
    await goOn(page, TO_SUMMARY);
    await expect(page.getByText('Twoje logowanie wygasło')).toBeVisible();
  };

  await loseWith('Magazynowa');
  await logIn(page, 'anna@example.test');
  await expect(addressForm(page)).toContainText('Magazynowa 8');
  await shop.settle();
  await expect(page.getByText('Wybrana dostawa nie obejmuje')).toBeHidden();
  await acceptRegulations(page);
  await goOn(page, TO_SUMMARY);
  await expect(summary(page)).toContainText('Magazynowa 8');

  await tapButton(page, 'Wróć');
  await addressForm(page).getByRole('button', { name: 'Zmień dane' }).tap();
  await loseWith('Ukryta');
  await logIn(page, 'firma@example.test');
  await shop.settle();
  await goOn(page, /^Przejdź do dostawy/);
  await goOn(page, 'Przejdź do płatności');
  await goOn(page, TO_ADDRESS);
  await expect(addressForm(page)).toContainText(/Tomasz Zieliński.*Lipowa 12/);
});

test('a buyer from abroad gives a foreign number and a Polish address for the delivery', async ({ page, shop }) => {
  await shop.start({ customer: 'anna@example.test', cart: [KETTLE], prepare: withChoices(PaymentId.CARD) });
  await reachAddress(page);
  const form = await unfold(addressForm(page));
  await form.getByLabel('Kraj').tap();
  await page.getByText('Niemcy (DE)').tap();
  await form.getByLabel('Kierunkowy').tap();
  await page.getByText('+49', { exact: true }).tap();
  // A phone's keyboard puts a space behind what it suggests.
  await fill(form, { 'Kod pocztowy': '10115 ', Telefon: '15123456789' });
  await write(form.getByLabel('Miejscowość'), 'Berlin ');
  await expect(page.getByRole('switch', { name: 'Inny adres dostawy' })).toBeDisabled();
  await fill(addressForm(page, 'Adres dostawy'), OLA);
  await expect(addressForm(page, 'Adres dostawy').getByLabel('Miejscowość')).toHaveValue('Warszawa');
  await acceptRegulations(page);
  await goOn(page, TO_SUMMARY);

  await expect(page.getByRole('button', { name: 'Kupuję i płacę' })).toBeVisible();
  expect((await heldStep(shop)).addresses).toMatchObject([
    { country: 'de', city: 'Berlin', phone_prefix: '+49' },
    { address_type: 'shipping', country: 'pl', postcode: '00-625' },
  ]);
});
