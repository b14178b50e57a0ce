import type { Page } from '@playwright/test';
import { PaymentId } from '../../sandbox/model/payment/paymentMethods';
import type { HarvestedEvent } from '../../sandbox/world';
import { showCart } from '../buying/cartSteps';
import { addToCart, PHONE } from '../buying/extrasSteps';
import { buy, placed, readyToOrder } from '../buying/orderSteps';
import { pressBack } from '../finger';
import { button } from '../locators';
import { expect, test } from '../test';
import { offers, WASHING_MACHINES } from '../shopping/catalogueSteps';
import { openCookieSettings } from '../shopping/recommendationSteps';

interface Params {
  value: number;
  transaction_id: string;
  items: { item_id: string; item_list_name: string }[];
  pagePath: string;
}

interface Logged {
  options: { name: string; params: Params };
}

const harvested = async (page: Page): Promise<HarvestedEvent[]> =>
  (await page.request.get('/_sandbox/harvester')).json();

test('who refuses everything is reported to no advertiser, and who agrees later is', async ({ page, phone, shop }) => {
  test.slow();
  const order = readyToOrder({ payment: PaymentId.FAST_TRANSFER, isMixed: true });
  await shop.start({ ...order, customer: 'plus@example.test', consent: 'undecided' });
  await button(page, 'Odrzucam wszystkie').tap();
  await buy(page);

  const logged = async (name: string) =>
    ((await phone.calls('FirebaseAnalytics', 'logEvent')) as Logged[]).filter(({ options }) => options.name === name);
  await expect.poll(() => logged('purchase')).toHaveLength(2);
  const [{ orders }] = await placed(page);
  const totals = Object.fromEntries(orders.map(({ number, total }) => [number, total / 100]));
  const reported = (await logged('purchase')).map(({ options: { params } }) => [params.transaction_id, params.value]);
  expect(Object.fromEntries(reported)).toEqual(totals);
  // Firebase takes no more, and would drop the items first.
  const sizes = (await logged('purchase')).map(({ options: { params } }) => Object.keys(params).length);
  expect(Math.max(...sizes)).toBeLessThanOrEqual(25);

  const flags = await page.evaluate(() => {
    const calls = window.phone.calls.filter(({ plugin }) => plugin === 'FirebaseAnalytics');
    const start = calls.findIndex(({ method }) => method === 'setEnabled');
    return calls.slice(0, start).flatMap(({ method, options }) => (method === 'setConsent' ? [options] : []));
  });
  expect(flags).toMatchObject([{}, {}, {}, {}].map(() => ({ status: 'DENIED' })));
  const told = () => page.evaluate(() => window.phone.calls.filter(({ plugin }) => plugin === 'AppsFlyerPlugin'));
  expect(await told()).toEqual([]);
  await expect.poll(async () => (await harvested(page)).length).toBeGreaterThan(0);
  expect((await harvested(page)).filter(({ sessionId, customerId }) => sessionId || customerId)).toEqual([]);

  await button(page, 'Wróć do sklepu').tap();
  await openCookieSettings(page);
  await page.locator('#ot-sdk-btn').tap();
  for (const box of await page.locator('#onetrust-pc-sdk').getByRole('checkbox').all()) await box.tap();
  await button(page, 'Zapisz wybór').tap();
  await shop.openProduct(PHONE);
  await addToCart(page);
  await expect
    .poll(() => phone.calls('AppsFlyerPlugin', 'logEvent'))
    .toContainEqual(expect.objectContaining({ options: expect.objectContaining({ eventName: 'af_add_to_cart' }) }));
  await expect.poll(() => logged('add_to_cart')).toHaveLength(1);
  await expect
    .poll(async () => (await harvested(page)).map(({ eventType }) => eventType))
    .toContain('Analytics:AddToCart');
});

// A product counts as seen once nearly all of it is on the screen, which has no room for that there.
test('who agrees to statistics alone is counted from the first page on, each event where it happened @not-everybodys-phone', async ({
  page,
  phone,
  shop,
  shopUrl,
}) => {
  const consents = { OptanonConsent: 'QX001.QX003', OneTrustUserConsents: 'QX001%2CQX003', OptanonAlertBoxClosed: '1' };
  await page.context().addCookies(Object.entries(consents).map(([name, value]) => ({ name, value, url: shopUrl })));
  await shop.start({ cart: [PHONE] });
  const logged = async (name: string) =>
    ((await phone.calls('FirebaseAnalytics', 'logEvent')) as Logged[])
      .filter(({ options }) => options.name === name)
      .map(({ options }) => options.params);
  await expect.poll(() => logged('page_view')).toMatchObject([{ pagePath: '/' }]);

  await shop.open(WASHING_MACHINES);
  await offers(page).first().waitFor();
  await shop.settle();
  await offers(page).first().getByRole('heading').tap();
  await expect(offers(page)).toHaveCount(0);
  await shop.settle();
  await pressBack(page);
  await offers(page).first().waitFor();
  await shop.settle();
  await shop.goHome();
  await showCart(page, { shop });
  await expect.poll(() => logged('begin_checkout')).toHaveLength(1);

  const [{ items, ...view }] = await logged('view_item');
  const [{ item_id: id }] = items;
  expect(view).toMatchObject({ ecomm_prodid: id, ecomm_pagetype2: 'KartaProduktu' });
  const [{ items: lines, ...begin }] = await logged('begin_checkout');
  const cart = { pagePath: '/koszyk/lista', ecomm_pagename: 'zawartosc', ecomm_prodid: lines[0].item_id };
  expect(begin).toMatchObject(cart);
  const impressions = (await logged('view_item_list')).filter((it) => it.items[0].item_list_name.startsWith('Listing'));
  expect(impressions.map(({ pagePath }) => pagePath)).toEqual([WASHING_MACHINES, WASHING_MACHINES]);
});

test("an advertisement's link fills the cart once its SDK may start, and not when the phone starts the application anew", async ({
  page,
  phone,
  shop,
  shopUrl,
}) => {
  const deepLink = { deep_link_value: `${shopUrl}cart/add-items?product_id=100001`, utm_source: 'gazetka' };
  const found = { status: 'FOUND', deepLink };
  phone.answers.AppsFlyerPlugin.initSDK = () => void phone.emit('AppsFlyerPlugin', 'udl_callback', found);
  await shop.start({ customer: 'anna@example.test', consent: 'undecided' });
  const cart = page.getByRole('tab', { name: /^Koszyk/ });
  await button(page, 'Akceptuję wszystkie').tap();
  await expect(cart).toHaveAttribute('aria-selected', 'true');
  await shop.settle();
  await expect(cart.locator('.badge')).toHaveText('1');
  const campaigns = ((await phone.calls('FirebaseAnalytics', 'logEvent')) as Logged[]).filter(
    ({ options }) => options.name === 'campaign_details',
  );
  expect(campaigns.at(-1)).toMatchObject({ options: { params: { source: 'gazetka' } } });

  await page.reload();
  await expect(cart).toHaveAttribute('aria-selected', 'true');
  await shop.settle();
  await expect(cart.locator('.badge')).toHaveText('1');
  await phone.emit('AppsFlyerPlugin', 'udl_callback', found);
  await expect(cart.locator('.badge')).toHaveText('2');
});
