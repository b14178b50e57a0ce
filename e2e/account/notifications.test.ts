import type { Page } from '@playwright/test';
import { pressBack, write } from '../finger';
import { button, dialog, exactButton, frontButton } from '../locators';
import type { Situation } from '../Shop';
import { expect, test } from '../test';
import { logIn, logOut, openAccount, seeHeading } from './customerSteps';
import { notification, openInbox, ratingDrawer, requestDrawer } from './notificationSteps';

const ANNA = 'anna@example.test';
const PHONE = 9018;

test('notifications follow the phone, the customer and a finger', async ({ page, phone, shop, shopUrl }) => {
  await shop.start({ customer: ANNA, isAsked: true });
  const permit = (display: string) => (phone.answers.LocalNotifications.checkPermissions = { display });
  permit('granted');
  await frontButton(requestDrawer(page), 'Włącz powiadomienia').tap();
  await expect(requestDrawer(page)).toBeHidden();
  await openAccount(page);
  await button(page, 'Ustawienia aplikacji').last().tap();
  await expect(page.getByRole('switch')).toBeChecked();
  permit('denied');
  await phone.emit('App', 'resume');
  await expect(page.getByRole('switch')).not.toBeChecked();

  const tapNotification = (actionType?: string, actionPayload?: string) =>
    phone.emit('PushNotifications', 'pushNotificationActionPerformed', {
      notification: { id: '1', data: { actionType, actionPayload } },
    });
  const { link, name } = await shop.offerOf(PHONE);
  await tapNotification('DEEP_LINKING', link);
  await seeHeading(page, name);
  const outside = page.waitForEvent('popup');
  await tapNotification('OPEN_URL', `${shopUrl}/_sandbox`);
  await (await outside).close();
  await tapNotification();
  await shop.settle();
  await expect(page.getByRole('heading', { name }).first()).toBeVisible();

  // The tab still shows the settings.
  for (const _ of [1, 2]) await page.getByRole('tab', { name: 'Moje konto' }).tap();
  await openAccount(page);
  await logOut(page);
  await logIn(page, 'plus@example.test');
  await expect(requestDrawer(page)).toBeVisible();
});

test('nobody is asked for notifications while they decide about cookies', async ({ page, shop }) => {
  await shop.start({ customer: ANNA, isAsked: true, consent: 'undecided' });
  const refuse = button(page, 'Odrzucam wszystkie');
  await refuse.waitFor();
  await shop.settle();
  await expect(requestDrawer(page)).toBeHidden();
  await refuse.tap();
  await expect(requestDrawer(page)).toBeVisible();
});

for (const platform of ['android', 'ios'] as const) {
  test.describe(platform, () => {
    test.use({ platform });

    test('a tapped notification starts the application where it leads to', async ({ page, phone, shop }) => {
      await shop.start({ customer: ANNA });
      const { link, name } = await shop.offerOf(PHONE);
      const data = { actionType: 'DEEP_LINKING', actionPayload: link };
      await phone.restart({ notification: { id: '1', data } });
      await seeHeading(page, name);
      await phone.restart();
      await page.locator('.home').waitFor();
      await shop.settle();
      await expect(page.getByRole('heading', { name })).toBeHidden();
    });
  });
}

test('the inbox is read to its end, though one page fails on the way', async ({
  page,
  phone,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/500/);
  await shop.start({ customer: 'stala@example.test' });
  const isSeen = page.waitForResponse(/push-notifications\/viewed/);
  await openInbox(page);
  // Below the orders, which come first.
  await notification(page, /^Tydzień prania/).scrollIntoViewIfNeeded();
  await isSeen;
  await shop.settle();
  // The second page alone: the new ones may still be counted at the same address.
  const path = '/api/customers/push-notifications?*:2%7D';
  await sandbox.fault({ kind: 'status', status: 500, path, times: 1 });
  const end = page.locator('.notifications-list > :last-child');
  await end.scrollIntoViewIfNeeded();
  await button(page, 'Spróbuj ponownie').tap();
  const entries = page.locator('.notifications-list li');
  await expect(async () => {
    await end.scrollIntoViewIfNeeded();
    await expect(entries).toHaveCount(40, { timeout: 500 });
  }).toPass();
  // It would run a script.
  await notification(page, /^Wygrana/).tap();
  await expect(page.getByText('Nie udało się otworzyć tej strony')).toBeVisible();
  await notification(page, /^Ta strona już nie istnieje/).tap();
  await expect.poll(() => phone.browser.front?.url()).toMatch(/dawno-temu/);
});

/** Of all that is new, two notifications are left, which are about orders. */
const STALA_WITH_TWO_NEW: Situation = {
  customer: 'stala@example.test',
  async prepare(api) {
    const path = '/api/customers/push-notifications';
    const { data } = await api(`GET ${path}?filter={"is_viewed":false,"limit":100}`);
    const news = data.elements.filter((entry: { subject_type: string }) => entry.subject_type !== 'order');
    await api(`PUT ${path}/viewed`, { ids: news.map(({ id }: { id: number }) => id) });
  },
};

test('the bell rests after a look at the orders', { tag: '@iphone' }, async ({ page, shop }) => {
  await shop.start(STALA_WITH_TWO_NEW);
  await exactButton(page, 'Powiadomienia, nowe: 2').tap();
  await seeHeading(page, 'Twoje zamówienia');
  await shop.settle();
  await pressBack(page);
  await expect(exactButton(page, 'Powiadomienia')).toBeVisible();
});

test('the bell goes on until the orders could be read', async ({ page, shop, sandbox, expectedErrors }) => {
  expectedErrors.push(/500/);
  await shop.start(STALA_WITH_TWO_NEW);
  await sandbox.fault({ kind: 'status', status: 500, path: '/api/customers/orders/recent', times: 2 });
  const ringingBell = exactButton(page, 'Powiadomienia, nowe: 2');
  const retry = button(page, 'Spróbuj ponownie');
  await ringingBell.tap();
  await retry.waitFor();
  await shop.settle();
  await pressBack(page);
  await ringingBell.tap();
  await retry.tap();
  await seeHeading(page, 'Twoje zamówienia');
  await shop.settle();
  await pressBack(page);
  await expect(exactButton(page, 'Powiadomienia')).toBeVisible();
});

async function openAnyPage(page: Page) {
  await page.getByRole('tab', { name: /^Kategorie/ }).tap();
  // It has one of that name, too.
  await expect(page.locator('.home')).toBeHidden();
  await frontButton(page, /^AGD/).tap();
}

test('an opinion on the application gets through, and nobody asks again', async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/500/);
  await page.addInitScript(() => (localStorage['rate-app-service-sessions'] ??= '3'));
  await shop.start({ isAsked: true });
  await shop.settle();
  await openAnyPage(page);
  await button(ratingDrawer(page), 'Nie bardzo').tap();
  await write(page.getByLabel('Co możemy poprawić').last(), 'Więcej zdjęć');
  await sandbox.fault({ kind: 'status', status: 422, method: 'PUT', path: '/api/contact-center/*', times: 1 });
  await frontButton(page, 'Wyślij opinię').tap();
  await expect(page.getByText('Nie udało się wysłać formularza')).toBeVisible();
  await expect(page.getByText('Dziękujemy za opinię')).toBeHidden();
  await frontButton(page, 'Wyślij opinię').tap();
  await expect(page.getByText('Dziękujemy za opinię')).toBeVisible();
  await frontButton(page, 'Zamknij').tap();

  await page.reload();
  await shop.settle();
  await openAnyPage(page);
  await shop.settle();
  await expect(ratingDrawer(page)).toBeHidden();
});

test('the chat opens with the second tap when its script fails the first time', async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/500|Inteliwise/);
  await shop.start();
  await sandbox.fault({ kind: 'status', status: 500, path: '/_app/chat/widget.js', times: 1 });
  const icon = button(page, 'Porozmawiaj z nami na czacie');
  await icon.tap();
  await expect(page.getByText('Nie udało się otworzyć czatu')).toBeVisible();
  await icon.tap();
  await expect(icon).toBeHidden();
  await button(dialog(page, 'Czat'), 'Zakończ czat').tap();
  await expect(icon).toBeVisible();
});
