import { findInStores, ONLY_IN_STORES, openStoreFinder } from '../buying/deliverySteps';
import { addToCart, chooseWarranty, openCart, PHONE } from '../buying/extrasSteps';
import { askCalendar } from '../shopping/productPageSteps';
import { expect, test } from '../test';

test('a page of the website gives way to the screen that it links to', async ({ page, context }) => {
  await page.addInitScript(() => localStorage.setItem('skipSplashScreen', '1'));
  await page.goto('/');
  const link = page.getByRole('link', { name: 'Jaki telewizor wybrać?' });
  await page.locator('.home').hover();
  // The editors' blocks are fetched on the way to them.
  await expect(async () => {
    await page.mouse.wheel(0, 400);
    await expect(link).toBeAttached({ timeout: 300 });
  }).toPass();
  await link.evaluate((anchor: HTMLAnchorElement) => (anchor.href = '/zwroty'));
  const [website] = await Promise.all([context.waitForEvent('page'), link.tap()]);
  await expect(website.getByRole('heading', { name: 'Sklep internetowy' })).toBeVisible();

  await Promise.all([website.waitForEvent('close'), website.getByRole('link', { name: 'AGD', exact: true }).tap()]);
  await expect(page.getByRole('button', { name: /^Zmywarki/ })).toBeVisible();
});

for (const platform of ['android', 'ios'] as const) {
  test.describe(platform, () => {
    test.use({ platform });

    test('a link in a mail is seen though a page of the web lies above, and one that fails leads nowhere', async ({
      page,
      phone,
      shop,
      shopUrl,
    }) => {
      await shop.start();
      await shop.handOver('/zwroty');
      await expect.poll(() => phone.browser.front?.url()).toContain('/zwroty');
      await phone.leave();
      await phone.comeBack(new URL('/agd', shopUrl).href);
      const category = page.getByRole('button', { name: /^Zmywarki/ });
      await expect(category).toBeVisible();
      await expect.poll(() => phone.browser.front).toBeUndefined();

      await page.context().route('**/zwroty?*', (route) => route.abort());
      await shop.handOver('/zwroty');
      await expect.poll(() => phone.browser.front).toBeDefined();
      await shop.settle();
      await phone.browser.leave();
      await expect(category).toBeVisible();
    });
  });
}

test("the shop's document opens in the phone's reader, and leaves no white page", async ({ page, phone, shop }) => {
  await shop.start();
  const headers = { 'content-type': 'application/pdf', 'content-disposition': 'attachment; filename=regulamin.pdf' };
  await page.context().route('**/regulamin.pdf*', (route) => route.fulfill({ body: '%PDF', headers }));
  const [browser] = await Promise.all([page.context().waitForEvent('page'), shop.handOver('/regulamin.pdf')]);
  if (!browser.isClosed()) await browser.waitForEvent('close');
  expect(phone.browser.front).toBeUndefined();
});

test('a link from outside shows its page, and what lay over the pages is done as if it had been closed', async ({
  page,
  shop,
}) => {
  await shop.start();
  const openLink = async () => {
    await shop.handOver('/agd');
    await page.getByRole('button', { name: /^Zmywarki/ }).tap({ trial: true });
  };

  await openStoreFinder(page);
  await openLink();
  await shop.openProduct(PHONE);
  await askCalendar(page, '00-001');
  await openLink();
  await shop.openProduct(ONLY_IN_STORES);
  await findInStores(page, 'Warszawa');
  await openLink();
  await shop.openProduct(PHONE);
  await addToCart(page);
  await chooseWarranty(page);
  await openLink();

  await openCart(page);
  await expect(page.locator('.selected-service')).toContainText('Pełna ochrona');
});

test.describe('a first start by a link', () => {
  const WASHER = '/cart/add-items?product_id=100001';

  test('opens it once the customer is through', async ({ page, phone, shop, shopUrl }) => {
    await shop.start({ isFirstStart: true });
    await phone.emit('App', 'appUrlOpen', { url: new URL(WASHER, shopUrl).href });
    await page.getByRole('button', { name: /^Wchodzę jako gość/ }).tap();
    await page.getByRole('button', { name: /^Pomiń/ }).tap();
    const cart = page.getByRole('tab', { name: /^Koszyk/ });
    await expect(cart).toHaveAttribute('aria-selected', 'true');
    await expect(cart.locator('.badge')).toHaveText('1');
    await shop.settle();
    await page.getByRole('tab', { name: /^Kategorie/ }).tap();
    await expect(page.getByRole('button', { name: /^AGD/ }).last()).toBeVisible();
  });

  const kinds = [
    {
      by: 'the phone',
      send: (origin: string) => ['App', 'appUrlOpen', { url: `${origin}${WASHER}` }],
      tab: /^Koszyk, 1/,
    },
    {
      by: 'an advertisement',
      send: (origin: string) => [
        'AppsFlyerPlugin',
        'udl_callback',
        { status: 'FOUND', deepLink: { deep_link_value: `${origin}${WASHER}` } },
      ],
      tab: /^Koszyk, 1/,
    },
    {
      by: 'a notification',
      send: () => [
        'PushNotifications',
        'pushNotificationActionPerformed',
        {
          notification: {
            id: '1',
            data: { actionType: 'DEEP_LINKING', actionPayload: '/agd/pranie-i-suszenie/pralki' },
          },
        },
      ],
      tab: /^Kategorie/,
    },
  ];
  for (const { by, send, tab } of kinds) {
    test(`ends the pictures when ${by} hands it over`, async ({ page, phone, shop, shopUrl }) => {
      await shop.start({ isFirstStart: true });
      await page.getByRole('button', { name: /^Wchodzę jako gość/ }).tap();
      await expect(page.getByRole('button', { name: /^Pomiń/ })).toBeVisible();
      const [plugin, event, data] = send(new URL(shopUrl).origin);
      await phone.emit(plugin as string, event as string, data);
      await expect(page.getByRole('tab', { name: tab })).toHaveAttribute('aria-selected', 'true');
      await shop.settle();
      await page.getByRole('tab', { name: 'Moje konto' }).tap();
      await expect(page.getByRole('button', { name: 'Ustawienia cookies' })).toBeVisible();
    });
  }
});
