import { comeBackAfter } from '../absence';
import { openComplaint } from '../account/complaintSteps';
import { openAccount, tapButton } from '../account/customerSteps';
import { STALA } from '../account/orderSteps';
import { cartPage, showCart } from '../buying/cartSteps';
import { seeDrawer } from '../buying/checkoutSteps';
import { ANNA, chooseTile, openTransportStep, tile } from '../buying/deliverySteps';
import { openSummary, readyToOrder } from '../buying/orderSteps';
import { PaymentId } from '../../sandbox/model/payment/paymentMethods';
import { KETTLE } from '../buying/extrasSteps';
import { offers, scrollTo, TELEVISIONS } from '../shopping/catalogueSteps';
import { openWishList, wished } from '../shopping/listSteps';
import { button, frontButton } from '../locators';
import { expect, test } from '../test';

// Whoever comes back the next day finds the screen that they left, with today's prices and days.

/** Costs 50 zł more from midnight on. */
const DEARER = 100_166;
const [YESTERDAY, TODAY] = ['579,00 zł', '629,00 zł'];

const nameOfCode = (text: string) => text.split('\n')[0];

// On a small screen its dearer product is too far above, and so not drawn.
test('a long listing keeps its place and its offers, of which one has a new price @not-everybodys-phone', async ({
  page,
  shop,
  sandbox,
}) => {
  await shop.start();
  await shop.open(TELEVISIONS);
  await scrollTo(page, '.offers > :nth-child(14)');
  await shop.settle();
  const count = await offers(page).count();
  const dearer = offers(page).filter({ hasText: 'Nowa cena od' });
  const [, price] = /Nowa\scena\sod\s.*:\s*(.*\szł)/.exec(await dearer.innerText())!;
  const name = await dearer.getByRole('heading').innerText();
  const seen = offers(page).nth(13);
  const { y } = (await seen.boundingBox())!;

  await comeBackAfter('1d', { page, sandbox });
  await expect(offers(page).filter({ hasText: name }).locator('.main-price')).toContainText(price);
  // The next ones may have been on their way.
  await expect(offers(page).nth(count - 1)).toBeVisible();
  expect(Math.abs((await seen.boundingBox())!.y - y)).toBeLessThan(40);
});

test('a product has its new price, is reported once, and a short look elsewhere loads nothing', async ({
  page,
  shop,
  sandbox,
}) => {
  await page.addInitScript(() => Object.assign(window, { dataLayer: [] }));
  await shop.start();
  await shop.openProduct(DEARER);
  const price = page.locator('.product-show-view .main-price').first();
  await expect(price).toContainText(YESTERDAY);
  await shop.settle();
  const questions: string[] = [];
  page.on('request', (request) => request.url().includes('/graphql/') && questions.push(request.url()));
  await comeBackAfter('1s', { page, sandbox });
  await shop.settle();
  expect(questions).toEqual([]);

  await comeBackAfter('1d', { page, sandbox });
  await expect(price).toContainText(TODAY);
  await shop.settle();
  const reported = () => page.evaluate(() => JSON.stringify((window as { dataLayer?: object[] }).dataLayer));
  for (const view of ['page_view', 'view_item']) expect((await reported()).split(`"${view}"`)).toHaveLength(2);
});

test('the wish list has its new prices', async ({ page, shop, sandbox }) => {
  await shop.start({ prepare: wished([DEARER]) });
  await openWishList(page);
  const price = page.locator('.lazy-wish-offer .main-price');
  await expect(price).toContainText(YESTERDAY);
  await comeBackAfter('1d', { page, sandbox });
  await expect(price).toContainText(TODAY);
});

test('the cart says that prices have changed, also when the customer comes to it later', async ({
  page,
  shop,
  sandbox,
}) => {
  await shop.start({ cart: [DEARER] });
  await showCart(page, { shop });
  await expect(cartPage(page)).toContainText(YESTERDAY);
  await comeBackAfter('1d', { page, sandbox });
  await expect(cartPage(page)).toContainText('Ceny się zmieniły');
  await expect(cartPage(page)).toContainText(TODAY);
});

test('the step of the delivery keeps the courier, and its open calendar goes on', async ({ page, shop, sandbox }) => {
  await shop.start({ cart: [KETTLE], customer: ANNA });
  await openTransportStep(page);
  await chooseTile(page, 'Kurier');
  const firstDay = (await seeDrawer(page, 'Kiedy ma przyjechać kurier?')).locator('.days button').first();
  const before = await firstDay.innerText();
  await comeBackAfter('1d', { page, sandbox });
  await expect(firstDay).not.toHaveText(before);
  await expect(tile(page, 'Kurier')).toContainClass('is-selected');
});

test('whoever comes back to the summary before the network does is told of no failure', async ({
  page,
  context,
  shop,
  sandbox,
}) => {
  await shop.start(readyToOrder({ payment: PaymentId.BLIK }));
  await openSummary(page);
  await shop.settle();
  await context.setOffline(true);
  await comeBackAfter('1s', { page, sandbox });
  await expect(page.getByText('Brak połączenia z internetem')).toBeVisible();
  await context.setOffline(false);
  await shop.settle();
  await frontButton(page, 'Kupuję i płacę').tap({ trial: true });
});

test('a complaint tells what has become of it, and can’t be withdrawn any more', async ({ page, shop, sandbox }) => {
  await shop.start({ customer: STALA });
  await openComplaint(page, 0);
  const withdrawal = page.getByRole('button', { name: 'Wycofaj reklamację' });
  await expect(withdrawal).toBeVisible();
  await comeBackAfter('60d', { page, sandbox });
  await expect(page.getByText('Reklamacja uznana')).toBeVisible();
  await expect(withdrawal).toHaveCount(0);
});

test('what has arrived meanwhile can be complained about and reviewed, and has its receipt', async ({
  page,
  shop,
  sandbox,
}) => {
  await shop.start({ customer: STALA });
  for (const [entry, list, action, span] of [
    ['Moje opinie', '.reviews', 'Dodaj opinię', '2d'],
    ['Reklamacje', '.orders-list', 'Zgłoś reklamację', '1d'],
    ['Paragony i faktury', '.billing-documents-list', 'Paragon', '1d'],
  ] as const) {
    await openAccount(page);
    await tapButton(page, entry);
    const count = async () => Number(/\((\d+)\)/.exec(await page.locator(list).innerText())?.[1]);
    await expect.poll(count).toBeGreaterThan(0);
    await shop.settle();
    const before = await count();
    await button(page.locator(list), action).first().focus();
    await comeBackAfter(span, { page, sandbox });
    await expect.poll(count, { message: entry }).toBeGreaterThan(before);
    await expect(page.locator(`${list} button:focus`), entry).toContainText(action);
  }
});

test('discount codes that have ended are gone, and the others stay in their chosen order', async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/promo/i);
  await shop.start({ customer: STALA });
  await openAccount(page);
  await tapButton(page, 'Kody rabatowe');
  const codes = page.locator('.discount-coupons li');
  const first = nameOfCode(await codes.first().innerText());
  await tapButton(page, 'Sortuj');
  await page.getByRole('dialog').locator('label').last().tap();
  await expect(codes.first()).not.toContainText(first);
  const before = await codes.allInnerTexts();
  await sandbox.fault({ kind: 'status', path: '/api/promotions*', times: 1 });
  await comeBackAfter('30d', { page, sandbox });
  await expect(codes).toHaveCount(7);
  expect((await codes.allInnerTexts()).map(nameOfCode)).toEqual(before.slice(0, 7).map(nameOfCode));
});
