import type { Page, Route } from '@playwright/test';
import { COMPANY_ADDRESS } from '../../sandbox/checkoutSteps';
import { PaymentId } from '../../sandbox/model/payment/paymentMethods';
import { addToCart as putInCart, headphonesOf, placeOrder, reachSummary } from '../../sandbox/orderSteps';
import { GiftCardNumber } from '../../sandbox/seed/giftCards';
import { LAPTOP } from './cartSteps';
import { offers, searchFor } from '../shopping/catalogueSteps';
import { acceptRegulations, addressForm, fill, goOn, OLA, reachAddress, seeDrawer, STREET } from './checkoutSteps';
import { chooseTile, openTransportStep, pickFromList, searchFor as searchPoints } from './deliverySteps';
import { addToCart } from './extrasSteps';
import { logIn } from '../account/customerSteps';
import { openOrders } from '../account/orderSteps';
import { dialog, frontButton, heading } from '../locators';
import {
  amountIn,
  atBank,
  buy,
  goods,
  openSummary,
  payUnheard,
  placed,
  readyToOrder,
  summary,
  tiles,
  typeCard,
} from './orderSteps';
import type { Shop } from '../Shop';
import { comeBackAfter } from '../absence';
import { test as inBrowser } from '../browserTest';
import { pressBack, write } from '../finger';
import { playTranslator } from '../playTranslator';
import { expect, test } from '../test';

const SELLER_NAME = () => goods().sellers[headphonesOf(goods(), 'seller').seller].name;

const paidTile = (page: Page) => tiles(page).filter({ hasText: 'Zapłacono' });
const totalOfSummary = (page: Page) =>
  amountIn(summary(page).locator('.summary-section').getByText('Do zapłaty').locator('..'));

/** The cart of before stays until the platform has added up the new one. */
async function totalOfCart(page: Page, shop: Shop) {
  await shop.settle();
  return amountIn(page.locator('.marketplace-navigation .total'));
}

/** From the home page, through the listing and the product's page. */
async function findAndAdd(page: Page) {
  const { name } = goods().products[headphonesOf(goods(), 'retailer').product_id];
  await searchFor(page, name.split(' ').slice(0, 2).join(' '));
  await offers(page).getByText(name).first().tap();
  const precart = await addToCart(page);
  await frontButton(precart, /^(Pokaż koszyk|Przejdź do koszyka)/).tap();
  await expect(frontButton(page, /^Przejdź do dostawy/)).toBeEnabled();
}

async function chooseFirstDay(page: Page) {
  const calendar = dialog(page, /^Kiedy/);
  await calendar.locator('.days button:enabled').filter({ hasNotText: 'sobot' }).first().tap();
  await frontButton(calendar, 'Zapisz').tap();
  await expect(calendar).toBeHidden();
}

async function chooseLocker(page: Page, seller?: string) {
  await chooseTile(page, 'Paczkomat', seller);
  await searchPoints(page, 'Warszawa');
  await pickFromList(page, 'WAW01M');
  if (!seller) await chooseFirstDay(page);
}

/** Buys, and answers what the summary's payment and its total both say. */
async function buyFor(page: Page): Promise<number> {
  await heading(summary(page), 'Twoje dane').waitFor();
  const total = await totalOfSummary(page);
  expect(await amountIn(summary(page).locator('.payment-section .method'))).toBe(total);
  await frontButton(page, 'Kupuję i płacę').tap();
  return total;
}

async function expectCharged(page: Page, total: number) {
  await expect(paidTile(page)).toBeVisible();
  expect(await amountIn(paidTile(page).locator('.amount'))).toBe(total);
  const checkouts = await placed(page);
  expect(checkouts.map(({ charged }) => charged)).toEqual([total]);
  return checkouts[0];
}

for (const [whose, told] of [
  ['retailer', 'Twoje ostatnie zamówienie najprawdopodobniej zostało już złożone'],
  // Nobody has confirmed that cart a moment before.
  ['seller', 'Ten koszyk został już zamówiony albo opróżniony'],
] as const) {
  test(`an order of a ${whose}'s cart that the browser sends twice by itself is placed once, and found`, async ({
    page,
    shop,
    sandbox,
  }) => {
    await shop.start({
      customer: 'anna@example.test',
      async prepare(api) {
        await putInCart(api, headphonesOf(goods(), whose));
        await reachSummary(api, { payment: PaymentId.FAST_TRANSFER, transport: { day: 5 } });
      },
    });
    await openSummary(page);
    await sandbox.fault({ kind: 'lose-answer', path: '/api/mp/carts/orders', times: 1 });
    await frontButton(page, 'Kupuję i płacę').tap();
    await expect(page.getByRole('alert').filter({ hasText: told })).toBeVisible();
    const [{ orders }, ...others] = await placed(page);
    expect(others).toEqual([]);
    await frontButton(page, 'Zobacz zamówienia').tap();
    await expect(page.getByText(orders[0].number).first()).toBeVisible();
  });
}

test('a guest goes from a search to an order paid by BLIK', { tag: '@iphone' }, async ({ page, shop }) => {
  await shop.start();
  await findAndAdd(page);
  const inCart = await totalOfCart(page, shop);
  await openTransportStep(page, { asGuest: true });
  await chooseLocker(page);
  await goOn(page, 'Przejdź do płatności');
  await page.getByRole('radio', { name: /^BLIK/ }).tap();
  await goOn(page, 'Przejdź do adresu');
  await fill(addressForm(page), { ...OLA, 'E-mail': 'ola@example.test' });
  await acceptRegulations(page);
  await goOn(page, 'Przejdź do podsumowania');

  await write(summary(page).getByLabel('Kod BLIK'), '123456');
  const total = await buyFor(page);
  const { orders } = await expectCharged(page, total);
  expect(total).toBe(inCart + orders[0].delivery.price);
  await expect(heading(page, orders[0].number)).toBeVisible();

  await frontButton(page, 'Wróć do sklepu').tap();
  await page.getByRole('tab', { name: /^Koszyk/ }).tap();
  await expect(page.locator('.marketplace-index')).toContainText(/pusty/);
});

test('Anna pays a mixed cart to a locker with a gift card and a card', async ({ page, shop }) => {
  await shop.start({
    customer: 'anna@example.test',
    prepare: (api) => putInCart(api, headphonesOf(goods(), 'seller')),
  });
  await findAndAdd(page);
  const inCart = await totalOfCart(page, shop);
  await openTransportStep(page);
  await chooseLocker(page);
  await chooseTile(page, 'Kurier', SELLER_NAME());
  await goOn(page, 'Przejdź do płatności');
  await page.getByRole('checkbox', { name: /^Karta podarunkowa/ }).tap();
  await page.getByRole('checkbox', { name: /100,00/ }).tap();
  await frontButton(page, 'Zapłać wybranymi kartami').tap();
  await page.getByRole('radio', { name: /^Karta płatnicza/ }).tap();
  await goOn(page, 'Przejdź do adresu');
  await acceptRegulations(page);
  await goOn(page, 'Przejdź do podsumowania');

  const total = await buyFor(page);
  await typeCard(page.frameLocator('#p24-card-form iframe'), '5555 5555 5555 4444');
  await frontButton(page, 'Zapisz kartę i zapłać').tap();
  await frontButton(page, 'Potwierdź').tap();
  const { orders } = await expectCharged(page, total);
  expect(orders.map(({ delivery, credit }) => [delivery.point, credit])).toEqual([
    ['WAW01M', 10_000],
    [undefined, 0],
  ]);
  expect(total).toBe(inCart + orders[0].delivery.price + orders[1].delivery.price - 10_000);
});

test('a company orders with an invoice and pays at its bank', async ({ page, shop }) => {
  await shop.start({ customer: 'firma@example.test' });
  await findAndAdd(page);
  const inCart = await totalOfCart(page, shop);
  await openTransportStep(page);
  await chooseLocker(page);
  await goOn(page, 'Przejdź do płatności');
  await page.getByRole('radio', { name: /^Szybki przelew/ }).tap();
  await page.getByRole('radio', { name: 'Żubr Bank' }).tap();
  await frontButton(page, 'Zapisz').tap();
  await goOn(page, 'Przejdź do adresu');
  await page.getByRole('radio', { name: 'Firma' }).tap();
  await fill(addressForm(page), { NIP: '1234563218', 'Nazwa firmy': 'Zieliński Projekty sp. z o.o.', ...STREET });
  await acceptRegulations(page);
  await goOn(page, 'Przejdź do podsumowania');
  await expect(summary(page)).toContainText(/NIP:? 1234563218/);

  const total = await buyFor(page);
  await tiles(page).waitFor();
  await atBank(page, frontButton(page, 'Przejdź do płatności'), 'Zapłać');
  const { orders } = await expectCharged(page, total);
  expect(total).toBe(inCart + orders[0].delivery.price);
  expect(orders[0].addresses?.main).toMatchObject({ client_type: 'company', nip: '1234563218' });
});

test('a double tap on the order button gives one order', async ({ page, shop }) => {
  await shop.start(readyToOrder({ payment: PaymentId.CASH_ON_DELIVERY }));
  await openSummary(page);
  const sent: string[] = [];
  page.on('request', (request) => request.url().endsWith('/carts/orders') && sent.push(request.url()));
  const { x, y, width, height } = (await frontButton(page, 'Kupuję i płacę').boundingBox())!;
  for (let tap = 0; tap < 2; tap++) await page.touchscreen.tap(x + width / 2, y + height / 2);
  await expect(tiles(page)).toContainText('Do zapłaty');
  expect([sent.length, (await placed(page)).length]).toEqual([1, 1]);
});

test('an order whose answer is lost is not placed again, and the customer learns that it waits for money', async ({
  page,
  sandbox,
  shop,
  expectedErrors,
}) => {
  expectedErrors.push(/ERR_CONNECTION_RESET/);
  await shop.start(readyToOrder({ payment: PaymentId.BLIK }));
  await openSummary(page);
  await write(page.getByLabel('Kod BLIK'), '123456');
  const loseAnswer = async (route: Route) => {
    await route.fetch();
    // Whoever wants to go back meanwhile stays.
    await pressBack(page);
    await route.abort('connectionreset');
  };
  await page.route('**/api/mp/carts/orders', loseAnswer, { times: 1 });
  await frontButton(page, 'Kupuję i płacę').tap();
  await expect(summary(page).getByText('nie wiemy, czy zamówienie zostało złożone')).toBeVisible();
  await frontButton(page, 'Kupuję i płacę').tap();
  await expect(page.locator('.marketplace-index')).toContainText(
    /najprawdopodobniej.*Płatność się wtedy nie rozpoczęła/,
  );
  expect(await placed(page)).toMatchObject([{ charged: 0 }]);
  // It sends the customer to their e-mail.
  await comeBackAfter('1s', { page, sandbox });
  await shop.settle();
  await frontButton(page, 'Zobacz zamówienia').tap();
  await frontButton(page, 'Opłać zamówienie').tap();
  await page.getByRole('radio', { name: 'BLIK' }).tap();
  await atBank(page, frontButton(page, 'Przejdź do płatności'), 'Zapłać');
  await expectCharged(page, (await placed(page))[0].payments[0].amount);
});

test('who comes back after the phone has ended the application with an order on its way hears of it', async ({
  page,
  shop,
}) => {
  await shop.start(readyToOrder({ payment: PaymentId.CASH_ON_DELIVERY }));
  await openSummary(page);
  await page.route('**/api/mp/carts/orders', (route) => route.fetch(), { times: 1 });
  await frontButton(page, 'Kupuję i płacę').tap();
  await expect.poll(() => placed(page)).toHaveLength(1);
  await shop.restart();
  // Also whoever has begun the next cart before they look at it.
  await findAndAdd(page);
  const cart = page.locator('.marketplace-index');
  await expect(cart.getByText('najprawdopodobniej zostało już złożone')).toBeVisible();
  await shop.restart();
  await page.getByRole('tab', { name: /^Koszyk/ }).tap();
  await expect(frontButton(page, /^Przejdź do dostawy/)).toBeEnabled();
  await expect(cart.getByText('najprawdopodobniej')).toBeHidden();
});

test('a cart whose order may have been taken is shown also when the platform stays silent', async ({
  page,
  shop,
  expectedErrors,
}) => {
  expectedErrors.push(/ERR_CONNECTION_RESET/);
  await shop.start(readyToOrder({ payment: PaymentId.WIRE_TRANSFER }));
  await openSummary(page);
  await page.route('**/api/mp/carts/orders', (route) => route.abort('connectionreset'));
  await frontButton(page, 'Kupuję i płacę').tap();
  await expect(summary(page).getByText('nie wiemy, czy zamówienie zostało złożone')).toBeVisible();
  await shop.goHome();
  await page.route('**/api/mp/**', () => {});
  await page.getByRole('tab', { name: /^Koszyk/ }).tap();
  await expect(page.locator('.marketplace-index').getByText('Kod produktu').first()).toBeVisible({ timeout: 15_000 });
});

test('a code given for one sum pays no higher one', async ({ page, shop }) => {
  const { LOOSE_200: giftCard } = GiftCardNumber;
  await shop.start(readyToOrder({ payment: PaymentId.BLIK, giftCard }));
  await openSummary(page);
  await write(page.getByLabel('Kod BLIK'), '123456');
  // The card is spent elsewhere in the last moment.
  const spend = async (route: Route) => {
    const response = await route.fetch();
    const other = await shop.visit();
    await putInCart(other, headphonesOf(goods(), 'retailer'));
    await placeOrder(other, { payment: PaymentId.CASH_ON_DELIVERY, giftCard });
    await route.fulfill({ response });
  };
  await page.route('**/api/carts/summaries', spend, { times: 1 });
  const total = await buyFor(page);
  await expect(tiles(page).getByLabel('Kod BLIK')).toHaveValue(/^\D*$/);
  expect(await amountIn(tiles(page).locator('.amount'))).toBe(total + 20_000);
  await write(tiles(page).getByLabel('Kod BLIK'), '123456');
  await frontButton(page, 'Zapłać BLIKIEM').tap();
  await expect(paidTile(page)).toBeVisible();
});

test('the day is changed from the summary, and anew when it has passed, and the order still goes through', async ({
  page,
  sandbox,
  shop,
}) => {
  await shop.start(readyToOrder({ payment: PaymentId.CASH_ON_DELIVERY }));
  await openSummary(page);
  await frontButton(page, 'Zmień termin').tap();
  await chooseFirstDay(page);
  await sandbox.advance('4d');
  await frontButton(page, 'Kupuję i płacę').tap();
  await expect(dialog(page, /^Kiedy/)).toContainText('Wybrany termin nie jest już dostępny');
  await chooseFirstDay(page);
  await buyFor(page);
  await expect(heading(page, 'Dziękujemy za zakupy!')).toBeVisible();
});

inBrowser.describe('for who has the page translated', () => {
  inBrowser.use({ locale: 'uk-UA' });

  inBrowser('the order button names what is charged, also after a change on the summary', async ({ page, shop }) => {
    await page.addInitScript(playTranslator);
    await shop.start(readyToOrder({ payment: PaymentId.BLIK }));
    await openSummary(page);
    await write(page.getByLabel('Kod BLIK'), '123456');
    await frontButton(page, 'Zmień termin').tap();
    const calendar = dialog(page, /^Kiedy/);
    await calendar.locator('.days button:enabled').filter({ hasText: 'sobot' }).first().tap();
    await frontButton(calendar, 'Zapisz').tap();
    await expect(calendar).toBeHidden();
    await shop.settle();
    const named = await amountIn(frontButton(page, 'Kupuję i płacę'));
    await frontButton(page, 'Kupuję i płacę').tap();
    await expect(paidTile(page)).toBeVisible();
    expect((await placed(page)).map(({ charged }) => charged)).toEqual([named]);
  });
});

test('a transfer that has arrived is asked for no more when the customer comes back', async ({
  page,
  shop,
  sandbox,
}) => {
  const situation = readyToOrder({ payment: PaymentId.WIRE_TRANSFER });
  await shop.start(situation);
  await buy(page);
  await expect(tiles(page)).toContainText('Dane do przelewu');
  await payUnheard(page);
  await comeBackAfter('1d', { page, sandbox });
  await expect(paidTile(page)).toBeVisible();
  await expect(tiles(page)).not.toContainText('Dane do przelewu');

  await frontButton(page, 'Wróć do sklepu').tap();
  await situation.prepare!(shop.api, shop);
  await buy(page);
  await page.getByRole('tab', { name: /^Koszyk/ }).tap();
  await expect(page.locator('.unpaid-order')).toBeVisible();
  await payUnheard(page);
  await comeBackAfter('1h', { page, sandbox });
  await expect(page.locator('.unpaid-order')).toBeHidden();
});

test('after a declined BLIK a new code pays', async ({ page, shop, sandbox }) => {
  // So low that the field for the new code lies below the fold.
  await page.setViewportSize({ width: 390, height: 560 });
  await shop.start(readyToOrder({ payment: PaymentId.BLIK }));
  await buy(page, '111111');
  await expect(tiles(page).getByRole('alert')).toContainText('odrzucona');
  await write(tiles(page).getByLabel('Kod BLIK'), '12');
  // The customer looks for another code in the bank's application.
  await comeBackAfter('1m', { page, sandbox });
  await shop.settle();
  await expect(tiles(page).getByLabel('Kod BLIK')).toHaveValue(/^12/);
  await expect(tiles(page)).toContainText('Płatność się nie udała');
  await write(tiles(page).getByLabel('Kod BLIK'), '123456');
  await frontButton(page, 'Zapłać BLIKIEM').tap();
  await expectCharged(page, (await placed(page))[0].payments[0].amount);
  await expect(heading(page, 'Dziękujemy za zakupy!')).toBeInViewport();
});

for (const [payment, field] of [
  ['BLIK', 'Kod BLIK'],
  ['CARD', 'Numer karty'],
] as const) {
  test(`from the cart one tap leads back to a refused ${payment}, and another payment is offered there`, async ({
    page,
    shop,
  }) => {
    await shop.start(readyToOrder({ payment: PaymentId[payment] }));
    await buy(page, payment === 'BLIK' ? '111111' : undefined);
    if (payment === 'CARD') {
      await typeCard(page, '4000000000000002');
      await frontButton(page, 'Zapłać').tap();
    }
    await expect(tiles(page).getByRole('alert')).toContainText(/odrzucona|nie udała/);
    await frontButton(page, 'Wróć do sklepu').tap();
    if (payment === 'CARD') await frontButton(page, 'Tak, przerwij').tap();
    await page.getByRole('tab', { name: /^Koszyk/ }).tap();
    await frontButton(page, 'Dokończ płatność').tap();
    await expect(tiles(page).getByLabel(field)).toBeInViewport();
    await expect(frontButton(page, 'Zmień sposób płatności')).toBeVisible();
  });
}

test('two payments are paid each on its own tile', async ({ page, shop }) => {
  await shop.start(readyToOrder({ payment: PaymentId.PAYPO, forSellers: PaymentId.BLIK_P24, isMixed: true }));
  await buy(page);
  await write(tiles(page).getByLabel('Kod BLIK'), '123456');
  await frontButton(page, 'Zapłać BLIKIEM').tap();
  await expect(paidTile(page)).toHaveCount(1);
  await atBank(page, frontButton(page, 'Zapłać'), 'Potwierdź zakup');
  await expect(paidTile(page)).toHaveCount(2);
  const [{ payments, charged }] = await placed(page);
  expect(charged).toBe(payments[0].amount + payments[1].amount);
});

test('of two orders the one that was paid from the account leaves the other to be paid at once', async ({
  page,
  shop,
}) => {
  await shop.start({
    customer: 'anna@example.test',
    async prepare(api) {
      for (const whose of ['retailer', 'seller'] as const) await putInCart(api, headphonesOf(goods(), whose));
      await placeOrder(api, { payment: PaymentId.PAYPO, forSellers: PaymentId.BLIK_P24, transport: { day: 5 } });
    },
  });
  await openOrders(page);
  await frontButton(page, 'Opłać zamówienie').tap();
  await page.getByRole('radio', { name: 'Szybki przelew' }).tap();
  await page.getByRole('radio', { name: 'Bank Wiślany' }).tap();
  await atBank(page, frontButton(page, 'Przejdź do płatności'), 'Zapłać');
  await write(tiles(page).getByLabel('Kod BLIK'), '123456');
  await frontButton(page, 'Zapłać BLIKIEM').tap();
  await expect(paidTile(page)).toHaveCount(2);
  const [{ payments, charged }] = await placed(page);
  expect(charged).toBe(payments[0].amount + payments[1].amount);
});

inBrowser(
  'the countdown opens the bank once; where windows are blocked, a drawer offers the same page',
  async ({ page, shop }) => {
    await shop.start(readyToOrder({ payment: PaymentId.FAST_TRANSFER }));
    const transactions: string[] = [];
    page.on('request', (request) => request.url().includes('/transaction/') && transactions.push(request.url()));
    await page.evaluate(() => {
      const { open } = window;
      window.open = () => {
        window.open = open;
        return null;
      };
    });
    await buy(page);
    const offer = dialog(page, 'Otwórz stronę płatności');
    await atBank(page, frontButton(offer, 'Przejdź do płatności'), 'Zapłać');
    await expect(paidTile(page)).toBeVisible();
    expect(transactions).toHaveLength(1);
  },
);

inBrowser('a card that the bank wants confirmed is paid once where windows are blocked', async ({ page, shop }) => {
  await shop.start(readyToOrder({ payment: PaymentId.CARD }));
  const attempts: string[] = [];
  page.on('request', (request) => request.url().includes('/card-payments/') && attempts.push(request.url()));
  await page.evaluate(() => {
    const { open } = window;
    window.open = () => {
      window.open = open;
      return null;
    };
  });
  await buy(page);
  await typeCard(page, '5555555555554444');
  await frontButton(page, 'Zapłać').tap();
  await frontButton(dialog(page, 'Otwórz stronę płatności'), 'Nie teraz').tap();
  await atBank(page, frontButton(page, 'Zapłać'), 'Zapłać');
  await expect(paidTile(page)).toBeVisible();
  expect(attempts).toHaveLength(1);
});

test('a payment refused at the bank is changed to a card', async ({ page, shop }) => {
  await shop.start(readyToOrder({ payment: PaymentId.FAST_TRANSFER }));
  await buy(page);
  await atBank(page, frontButton(page, 'Przejdź do płatności'), 'Odrzuć');
  await frontButton(page, 'Zmień sposób płatności').tap();
  await page.getByRole('radio', { name: 'Karta płatnicza' }).tap();
  await frontButton(page, 'Przejdź do płatności').tap();
  await typeCard(page, '4111111111111111');
  await atBank(page, frontButton(page, 'Zapłać'), 'Zapłać');
  await expectCharged(page, (await placed(page))[0].payments[0].amount);
  await expect(paidTile(page)).toContainText('Karta płatnicza');

  await page.getByRole('tab', { name: /^Koszyk/ }).tap();
  await expect(page.locator('.marketplace-index')).toContainText(/pusty/);
});

test('whoever changes a payment that was made meanwhile finds it paid, and pays no second time', async ({
  page,
  shop,
}) => {
  await shop.start(readyToOrder({ payment: PaymentId.FAST_TRANSFER }));
  await buy(page);
  await atBank(page, frontButton(page, 'Przejdź do płatności'), 'Odrzuć');
  await frontButton(page, 'Wróć do sklepu').tap();
  await openOrders(page);
  await frontButton(page, 'Opłać zamówienie').tap();
  await page.getByRole('radio', { name: 'Karta płatnicza' }).tap();
  await frontButton(page, 'Przejdź do płatności').tap();
  await typeCard(page, '4111111111111111');
  await payUnheard(page);
  await frontButton(page, 'Zapłać').tap();
  await expectCharged(page, (await placed(page))[0].payments[0].amount);

  await page.getByRole('tab', { name: 'Moje konto' }).tap();
  await expect(heading(page, 'Konto')).toBeVisible();
});

test('whoever cancels one of two unpaid orders is asked for no money meanwhile, and then for the other alone', async ({
  page,
  shop,
  sandbox,
}) => {
  await shop.start(readyToOrder({ payment: PaymentId.FAST_TRANSFER, isMixed: true }));
  await buy(page);
  await atBank(page, frontButton(page, 'Przejdź do płatności'), 'Odrzuć');
  await frontButton(page, 'Wróć do sklepu').tap();
  const [cancelled, other] = (await placed(page))[0].orders;
  await shop.open(`/profile/order/${cancelled.number}`);
  await frontButton(page, 'Anuluj zamówienie').tap();
  await frontButton(page, 'Tak, anuluj zamówienie').tap();
  await page.getByText('Przyjęliśmy prośbę').waitFor();

  await page.getByRole('tab', { name: /^Koszyk/ }).tap();
  await shop.settle();
  await expect(page.locator('.unpaid-order')).toBeHidden();
  const question = dialog(page, /czeka na płatność/);
  await shop.restart();
  await expect(question).toBeHidden();

  await sandbox.advance('2h');
  await shop.restart();
  await expect(question).toContainText(`Zamówienie ${other.number} jest złożone`);
  await frontButton(question, 'Dokończ płatność').tap();
  await frontButton(page, 'Dokończ płatność').tap();
  await atBank(page, frontButton(page, 'Przejdź do płatności'), 'Zapłać');
  await expectCharged(page, other.total);
});

test('a guest whose card is refused finds the order after a restart, and pays it in another way', async ({
  page,
  shop,
}) => {
  await shop.start({ ...readyToOrder({ payment: PaymentId.CARD }), customer: undefined });
  await reachAddress(page);
  await fill(addressForm(page), { ...OLA, 'E-mail': 'ola@example.test' });
  await acceptRegulations(page);
  await goOn(page, 'Przejdź do podsumowania');
  await frontButton(page, 'Kupuję i płacę').tap();
  await typeCard(page, '4000000000000002');
  await frontButton(page, 'Zapłać').tap();
  await expect(frontButton(page, 'Zmień sposób płatności')).toBeVisible();

  await page.reload();
  await frontButton(dialog(page, /czeka na płatność/), 'Dokończ płatność').tap();
  await frontButton(page, 'Zmień sposób płatności').tap();
  await page.getByRole('radio', { name: 'BLIK' }).tap();
  await atBank(page, frontButton(page, 'Przejdź do płatności'), 'Zapłać');
  await expectCharged(page, (await placed(page))[0].payments[0].amount);
  await page.getByRole('tab', { name: /^Koszyk/ }).tap();
  await expect(page.locator('.marketplace-index')).toContainText(/pusty/);
  await expect(page.locator('.unpaid-order')).toBeHidden();
});

test('a card saved with one order pays the next, after another card was refused', async ({ page, shop }) => {
  const situation = readyToOrder({ payment: PaymentId.CARD_P24, isMixed: true });
  const frame = page.frameLocator('#p24-card-form iframe');
  await shop.start(situation);
  await buy(page);
  await typeCard(frame, '4111 1111 1111 1111');
  await frontButton(page, 'Zapisz kartę i zapłać').tap();
  await expect(paidTile(page)).toBeVisible();
  await frontButton(page, 'Wróć do sklepu').tap();

  await situation.prepare!(shop.api, shop);
  await buy(page);
  await frontButton(page, 'Użyj innej karty').tap();
  await seeDrawer(page, 'Nowa karta');
  await typeCard(frame, '4000 0000 0000 0002');
  await frontButton(page, 'Zapłać').tap();
  await expect(dialog(page, 'Nowa karta').getByRole('alert')).toContainText('Płatność kartą się nie udała');
  await frontButton(page, 'Zamknij dialog').tap();
  await expect(dialog(page, 'Nowa karta')).toBeHidden();
  await page.getByRole('radio', { name: /1111/ }).tap();
  await frontButton(page, 'Zapłać').tap();
  await expect(paidTile(page)).toBeVisible();
  for (const { charged, payments } of await placed(page)) expect(charged).toBe(payments[0].amount);
});

test('while a card is tried once more, no other payment is offered that would be paid as well', async ({
  page,
  shop,
  expectedErrors,
}) => {
  expectedErrors.push(/ERR_CONNECTION_REFUSED/, /Cannot pay/);
  await shop.start(readyToOrder({ payment: PaymentId.CARD_P24, isMixed: true }));
  const verification = '**/payment/card/verify.js/**';
  await page.route(verification, (route) => route.abort('connectionrefused'));
  await buy(page);
  await typeCard(page.frameLocator('#p24-card-form iframe'), '4111 1111 1111 1111');
  await frontButton(page, 'Zapłać').tap();
  const another = frontButton(page, 'Zmień sposób płatności');
  await expect(another).toBeVisible();
  const held = new Promise<Route>((resolve) => void page.route(verification, resolve));
  await frontButton(page, 'Zapłać').tap();
  const script = await held;
  await expect(another).toBeHidden();
  await script.continue();
  await expect(paidTile(page)).toBeVisible();
});

test('instalments are applied for at the chosen bank', async ({ page, shop }) => {
  await shop.start(readyToOrder({ payment: PaymentId.INSTALMENTS }));
  await buy(page);
  // An order that is left by mistake would stay unpaid.
  await pressBack(page);
  await frontButton(page, 'Nie, chcę zapłacić').tap();
  await frontButton(page, 'Wybierz raty i złóż wniosek').tap();
  await atBank(page, frontButton(page, 'Przejdź do wniosku'), 'Podpisz umowę');
  await expect(paidTile(page)).toBeVisible();
});

test("a lease is applied for on the lessor's page", async ({ page, shop }) => {
  await shop.start({
    customer: 'firma@example.test',
    cart: [LAPTOP],
    prepare: (api) =>
      reachSummary(api, { payment: PaymentId.LEASING, addresses: [COMPANY_ADDRESS], transport: { day: null } }),
  });
  await buy(page);
  await atBank(page, frontButton(page, 'Przejdź do wniosku'), 'Podpisz umowę');
  await expectCharged(page, (await placed(page))[0].payments[0].amount);
});

test('a basket ordered in InPost Pay leaves the cart', async ({ page, shop }) => {
  await shop.start({
    customer: 'plus@example.test',
    prepare: (api) => putInCart(api, headphonesOf(goods(), 'retailer')),
  });
  await page.getByRole('tab', { name: /^Koszyk/ }).tap();
  await frontButton(page, 'Kup z InPost Pay').tap();
  await frontButton(page, 'Zamów i zapłać z InPost Pay').tap();
  await expect(page.locator('.marketplace-index')).toContainText(/pusty/);
  expect((await placed(page))[0].payments).toMatchObject([{ status: 'paid' }]);
});

test('a lost session takes nobody from their payment, and on a step it brings the login and the step again', async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/40[013]/);
  await shop.start(readyToOrder({ payment: PaymentId.CARD }));
  await openSummary(page);
  await sandbox.fault({ kind: 'session-lost', times: 1 });
  await frontButton(page, 'Kupuję i płacę').tap();
  await expect(page.getByText('Twoje logowanie wygasło')).toBeVisible();
  await logIn(page, 'anna@example.test');
  await heading(summary(page), 'Twoje dane').waitFor();

  await frontButton(page, 'Kupuję i płacę').tap();
  await tiles(page).first().waitFor();
  await sandbox.fault({ kind: 'session-lost', times: 1 });
  await typeCard(page, '4111 1111 1111 1111');
  await frontButton(page, 'Zapłać').tap();
  await expect(page.getByRole('alert')).toContainText('Płatność kartą się nie udała');
  await frontButton(page, 'Zapłać').tap();
  await expect(page.getByText('Dziękujemy za zakupy!')).toBeVisible();
});

test('a login over the cart names the unpaid order there again', async ({ page, shop, sandbox, expectedErrors }) => {
  expectedErrors.push(/40[013]/);
  await shop.start(readyToOrder({ payment: PaymentId.FAST_TRANSFER }));
  await buy(page);
  await frontButton(page, 'Wróć do sklepu').tap();
  await page.locator('.home').waitFor();
  await shop.settle();
  await sandbox.fault({ kind: 'session-lost', times: 1 });
  await page.getByRole('tab', { name: /^Koszyk/ }).tap();
  await logIn(page, 'anna@example.test');
  await expect(page.locator('.unpaid-order')).toBeVisible();
});
