import type { Page } from '@playwright/test';
import { PaymentId } from '../../sandbox/model/payment/paymentMethods';
import { logIn, openAccount, seeHeading, tapButton } from '../account/customerSteps';
import { notification, openInbox } from '../account/notificationSteps';
import { openStoreFinder } from '../buying/deliverySteps';
import { openSummary, placed, readyToOrder, summary, tiles } from '../buying/orderSteps';
import { swipe } from '../finger';
import { dialog, frontButton } from '../locators';
import { refusal } from '../refusal';
import { expect, test } from '../test';

test.use({ platform: 'ios' });

/** From the left edge, as one goes back. */
const swipeBack = (page: Page) => swipe(page, { x: 5, y: 400 }, { x: 345, y: 400 });

test('one that lacks newer functions starts the shop, shows its map and opens a message', async ({
  page,
  phone,
  shop,
}) => {
  await page.addInitScript(() => {
    for (const list of [Array, String]) Reflect.deleteProperty(list.prototype, 'at');
    Reflect.deleteProperty(Object, 'hasOwn');
    Reflect.deleteProperty(URL, 'canParse');
    Reflect.deleteProperty(window, 'structuredClone');
    Reflect.deleteProperty(HTMLElement.prototype, 'inert');
  });
  await shop.start({ customer: 'stala@example.test' });
  await openStoreFinder(page);
  await tapButton(page, 'Zamknij dialog');
  await openInbox(page);
  await notification(page, /^Ta strona już nie istnieje/).tap();
  await expect.poll(() => phone.browser.front?.url()).toContain('/dawno-temu');
});

test('whoever has to update gets to the store', async ({ page, phone, sandbox }) => {
  await sandbox.control('mobile_app_min_required_build', '31600001');
  await page.goto('/');
  await frontButton(page, 'Aktualizuj w App Store').tap();
  expect(await phone.calls('AppUpdate', 'openAppStore')).toMatchObject([{ options: { appId: '1234567890' } }]);

  phone.answers.AppUpdate.openAppStore = refusal(undefined, 'appId is invalid.');
  await frontButton(page, 'Aktualizuj w App Store').tap();
  await expect(page.getByText('Nie udało się otworzyć sklepu z aplikacjami')).toBeVisible();
});

test('a login changes the tab of QX Plus before its pages can be swiped', async ({ page, shop }) => {
  let letThrough!: () => void;
  const changed = new Promise<void>((resolve) => (letThrough = resolve));
  await page.route('**/answerSwipes*', (route) => changed.then(() => route.continue()));
  await shop.start();
  await openAccount(page);
  await logIn(page, 'anna@example.test');
  await seeHeading(page, /^Cześć, /);
  const arrived = page.waitForResponse('**/answerSwipes*');
  letThrough();
  await (await arrived).finished();
  await shop.settle();
});

test('a swipe leads out of a step, but out of no order', async ({ page, shop }) => {
  await shop.start(readyToOrder({ payment: PaymentId.CARD }));
  await openSummary(page);
  await swipeBack(page);
  await expect(summary(page)).toBeHidden();
  await frontButton(page, 'Przejdź do podsumowania').tap();

  let hasStayed = false;
  await page.route('**/api/mp/carts/orders', async (route) => {
    await swipeBack(page);
    await page.waitForTimeout(1000);
    hasStayed = await summary(page).isVisible();
    await route.continue();
  });
  await frontButton(page, 'Kupuję i płacę').tap();
  await tiles(page).first().waitFor();
  expect(hasStayed).toBe(true);
  expect(await placed(page)).toHaveLength(1);

  await swipeBack(page);
  await expect(dialog(page, 'Przerwać płatność?')).toBeVisible();
});
