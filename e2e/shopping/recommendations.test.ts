import type { Page } from '@playwright/test';
import { cartPage, showCart } from '../buying/cartSteps';
import { addButton } from '../buying/extrasSteps';
import { button } from '../locators';
import { openCookieSettings, rememberProducts, scrollDownTo, sentToScript } from './recommendationSteps';
import { expect, test } from '../test';

const WASHER = 100_001;
const lastViewed = (page: Page) => page.getByRole('region', { name: 'Ostatnio oglądane' });
const visits = async (page: Page) => (await sentToScript(page)).flatMap(({ location }) => location ?? []);

// It makes the letters larger itself.
test('the script comes with the consent, and hears nothing more once that is withdrawn @not-everybodys-phone', async ({
  page,
  shop,
}) => {
  await shop.start({ consent: 'undecided', customer: 'anna@example.test' });
  await page.getByRole('link', { name: 'polityce cookies' }).tap();
  await expect(page.getByRole('heading', { name: 'Polityka cookies' })).toBeVisible();
  await page
    .getByRole('dialog', { name: 'Regulaminy' })
    .getByRole('button', { name: /Zamknij/ })
    .tap();
  await expect(page.locator('#synerise_script')).toHaveCount(0);

  await button(page, 'Akceptuję wszystkie').tap();
  await expect.poll(() => visits(page)).toContain('/mobile/home/index');
  await expect.poll(() => sentToScript(page)).toContainEqual({ type: 'login', email: 'anna@example.test' });
  await shop.openProduct(9018);
  // Only what somebody has looked at counts as seen.
  await shop.settle();
  await shop.openProduct(WASHER);
  await expect.poll(async () => (await visits(page)).at(-1)).toContain('/mobile/pralki/');
  const clock = button(page, 'Ostatnio oglądane');
  await clock.waitFor();
  const setTextSize = (size: string) =>
    page.evaluate((it) => document.documentElement.style.setProperty('font-size', it, 'important'), size);
  await setTextSize('200%');
  expect((await clock.boundingBox())!.x, 'beside the rest of the bar').toBeGreaterThan(300);
  await setTextSize('100%');
  await clock.tap();
  await expect(page.locator('.product-actions').getByText(/zł · /)).toBeVisible();
  await addButton(page).tap({ trial: true });
  await page.getByRole('tab', { name: /Start|główna/ }).tap();
  await expect(lastViewed(page).getByRole('button', { name: /Pralka/ })).toBeVisible();

  await openCookieSettings(page);
  await page.locator('#ot-sdk-btn').tap();
  await page.getByRole('checkbox', { name: /Rekomendacje/ }).tap();
  await button(page, 'Zapisz wybór').tap();
  const told = await sentToScript(page);
  await page.getByRole('tab', { name: /Start|główna/ }).tap();
  await shop.settle();
  await expect(lastViewed(page)).toHaveCount(0);
  expect(await sentToScript(page)).toEqual(told);
  expect(await page.evaluate(() => decodeURIComponent(document.cookie))).toContain('UserConsents=QX002,QX003,QX004');
});

test('a zone that fills moves nothing that the customer looks at', async ({ page, shop }) => {
  let answer!: () => void;
  const answered = new Promise<void>((resolve) => (answer = resolve));
  await page.route('**/recommendations/zones', (route) => answered.then(() => route.continue()));
  await shop.start({ consent: 'given', prepare: rememberProducts([WASHER, 9018]) });
  const deal = page.getByRole('heading', { name: 'Hit dnia' }).first();
  await page.locator('.home .recommended').first().scrollIntoViewIfNeeded();
  await expect(page.locator('.zone-homepage-recommendations article').first()).toBeAttached();
  await scrollDownTo(shop, deal, { isSettled: false });
  await expect(page.locator('.home .zone-place').first()).toHaveClass(/is-held/);
  const before = await deal.boundingBox();

  answer();
  const promotions = page.getByRole('heading', { name: 'Promocje dla Ciebie', includeHidden: true });
  await promotions.waitFor({ state: 'attached' });
  await shop.settle();
  expect((await deal.boundingBox())!.y).toBeCloseTo(before!.y, 0);
  const byCategory = page.getByRole('heading', { name: 'Podobne do oglądanych' });
  await expect(byCategory).toHaveCount(0);
  await page.locator('.home ion-content').evaluate((it: HTMLIonContentElement) => it.scrollToTop(0));
  await expect(promotions).toBeVisible();

  await page.getByRole('tab', { name: /Koszyk/ }).tap();
  await shop.settle();
  await page.getByRole('tab', { name: /Start|główna/ }).tap();
  await expect(byCategory).toBeVisible();
});

test('without its script the shop still recommends, and no screen waits for it', async ({ page, shop, sandbox }) => {
  await sandbox.fault({ kind: 'status', status: 404, path: '/_app/recommendations/script.js' });
  await shop.start({ consent: 'given', customer: 'anna@example.test' });
  await page.locator('#synerise_script').waitFor({ state: 'attached' });
  await page.locator('.home .recommended').first().scrollIntoViewIfNeeded();
  await expect(page.locator('.zone-homepage-recommendations article')).toHaveCount(10);

  await page.getByRole('tab', { name: 'Moje konto' }).tap();
  await button(page, /Ostatnio oglądane/).tap();
  await expect(page.getByRole('heading', { name: 'Jeszcze nic tu nie ma' })).toBeVisible();
});

test('what couldn’t be loaded of the last seen products is named, and tried again', async ({
  page,
  shop,
  expectedErrors,
}) => {
  expectedErrors.push(/500.* GET .*product-offer/);
  await shop.start({ consent: 'given', customer: 'anna@example.test', prepare: rememberProducts([WASHER, 9018], []) });
  await page.getByRole('tab', { name: 'Moje konto' }).tap();
  await shop.settle();
  const offers = /graphql\/product-offer/;
  await page.route(offers, (route) => route.fulfill({ status: 500, body: '{}' }));
  await button(page, /Ostatnio oglądane/)
    .last()
    .tap();
  await page.getByText('Nie udało się wczytać wszystkich produktów').waitFor();
  await page.unroute(offers);
  await button(page, 'Spróbuj ponownie').tap();
  await expect(page.locator('.last-seen-offer-box')).toHaveCount(2);
  await expect(button(page, 'Spróbuj ponownie')).toHaveCount(0);
});

test('a campaign offers its service once, and the cart shows what was taken', async ({ page, shop }) => {
  await shop.start({ consent: 'given', cart: [WASHER] });
  await showCart(page, { shop });
  await page.locator('.cart-recommendations').waitFor();
  await shop.settle();
  const next = page.locator('.marketplace-index .page-bar').getByRole('button').last();
  await next.tap();
  await button(page, 'Zobacz szczegóły').tap();
  await page.getByRole('dialog').getByRole('button', { name: 'Dodaj usługę' }).tap();

  await expect(page.getByText('Usługa jest w koszyku')).toBeVisible();
  await expect(cartPage(page).getByText('Wniesienie do mieszkania').first()).toBeVisible();
  await next.tap();
  await expect(cartPage(page)).toBeHidden();
});

test('an older campaign offers one product', async ({ page, shop }) => {
  await shop.start({ cart: [WASHER] });
  await showCart(page, { shop });
  const offered = { productId: 9017, productIndex: '10100001', html1: 'Głośnik do pralni', header1: 'Głośnik' };
  await page.evaluate(`void Korvo.zone('Cart:Drawer').addDrawer(() => (${JSON.stringify(offered)}))`);
  await page.locator('.marketplace-index .page-bar').getByRole('button').last().tap();
  await button(page, 'Zobacz szczegóły').tap();
  await page.getByRole('dialog').getByRole('button', { name: 'Dodaj do koszyka' }).tap();
  await expect(page.getByText('Produkt jest w koszyku')).toBeVisible();
  await expect(page.getByRole('tab', { name: /^Koszyk.*2/ })).toBeVisible();
});

test('the script of a campaign page fills the lists and the cart, and opens what it needs', async ({ page, shop }) => {
  await page.addInitScript(() => {
    navigator.share = async (shared) => void Object.assign(window, { shared });
  });
  await shop.start({ consent: 'given' });
  await shop.open('/lp,tydzien-prania');
  const card = page.locator('.week article').first();
  await card.getByLabel('Do schowka').tap();
  await expect(page.getByText('Dodano do schowka')).toBeVisible();
  await card.getByLabel('Porównaj').tap();
  await expect(page.getByText('Dodano do porównania')).toBeVisible();
  await page.locator('.week').getByText('Udostępnij').tap();
  await expect.poll(() => page.evaluate('window.shared?.url')).toContain('/lp,tydzien-prania');

  for (const name of ['Etykieta energetyczna', 'W sklepach', 'Do koszyka']) {
    await card.getByText(name).tap();
    await expect(page.getByRole('dialog').last(), name).toBeVisible();
    await shop.settle();
    await page.keyboard.press('Escape');
    await expect(page.getByRole('dialog')).toHaveCount(0);
  }

  await button(page, 'Dodaj wszystkie do koszyka').tap();
  await expect(cartPage(page)).toBeVisible();
  await expect(page.getByRole('tab', { name: /^Koszyk.*4/ })).toBeVisible();
  await expect(button(page, /Często kupowane razem/).first()).toBeVisible();
});
