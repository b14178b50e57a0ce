import type { Page } from '@playwright/test';
import { test as inBrowser } from '../browserTest';
import { LAPTOP, SPEAKER, withRememberedCart } from '../buying/cartSteps';
import { seeDrawer } from '../buying/checkoutSteps';
import { write } from '../finger';
import { logIn, logOut, openAccount, register, seeHeading, tapButton } from './customerSteps';
import { refusal } from '../refusal';
import { expect, test } from '../test';

/** All that the page has stored, as one text. */
function storedText(page: Page) {
  return page.evaluate(async () => {
    const done = <T>(request: IDBRequest<T>) =>
      new Promise<T>((resolve) => (request.onsuccess = () => resolve(request.result)));
    const records = [];
    for (const { name } of await indexedDB.databases()) {
      const database = await done(indexedDB.open(name!));
      for (const store of database.objectStoreNames) {
        records.push(await done(database.transaction(store).objectStore(store).getAll()));
      }
      database.close();
    }
    const text = JSON.stringify([localStorage, sessionStorage, document.cookie, records]);
    // Tokens say whose they are.
    return text.replace(/eyJ[\w-]+/g, (part) => atob(part.replaceAll('-', '+').replaceAll('_', '/')));
  });
}

test('nothing of Anna is left for the customer who logs in after her', async ({ page, shop }) => {
  const annas = /anna@example|Wiśniewska|Cześć, Anna|2900000005001|ul\. Lipowa 12|500600001|Haslo123/;
  await shop.start();
  await openAccount(page);
  await logIn(page, 'anna@example.test');
  await seeHeading(page, 'Cześć, Anna!');

  await page.reload();
  await page.getByRole('button', { name: 'Karta Klienta' }).first().tap();
  const card = await seeDrawer(page, 'Karta Klienta');
  await expect(card).toContainText('2900000005001');
  await card
    .getByRole('button', { name: /Zamknij/ })
    .last()
    .tap();
  await shop.openProduct(9018);
  await shop.settle();
  expect(await storedText(page)).toMatch(annas);
  await openAccount(page);
  await logOut(page);
  await expect(page.getByLabel('E-mail')).toHaveValue('');

  await logIn(page, 'plus@example.test', 'Haslo');
  await expect(page.getByRole('alertdialog')).toHaveAccessibleDescription('');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Zamknij' }).tap();
  await expect(page.getByLabel('Hasło', { exact: true })).toBeFocused();
  await logIn(page, 'plus@example.test');
  await seeHeading(page, 'Cześć, Magdalena!');
  await page
    .getByRole('button', { name: /^Karta Klienta/ })
    .last()
    .tap();
  await expect(page.getByRole('dialog')).toContainText('2900000005003');
  await shop.settle();
  expect(await page.locator('body').textContent()).not.toMatch(annas);
  expect(await storedText(page)).not.toMatch(annas);
});

test('what a guest needs a login for leads there, whatever their account showed last', async ({ page, shop }) => {
  await shop.start();
  await openAccount(page);
  await tapButton(page, 'Pomoc i regulaminy');
  await tapButton(page, 'Kontakt');
  await seeHeading(page, 'Kontakt');
  for (const name of ['Zamówienia', 'Karta Klienta']) {
    await page.getByRole('tab', { name: /^Start/ }).tap();
    await page.locator('.home').getByRole('button', { name, exact: true }).first().tap();
    await seeHeading(page, 'Dobrze Cię widzieć');
  }
});

test('a new customer registers from the welcome, gets a card and sees loyalty plus arrive', async ({ page, shop }) => {
  await shop.start({ isFirstStart: true });
  await tapButton(page, 'Załóż konto');
  const all = page.getByRole('checkbox', { name: 'Zaznacz wszystkie' });
  await page.getByRole('checkbox', { name: /SMS/ }).tap();
  await expect(all).not.toBeChecked();
  const listening = page.waitForResponse(/mercure/);
  await register(page, 'ola@example.test');
  await tapButton(page, 'Pomiń');

  await openAccount(page);
  await expect(page.getByRole('button', { name: /^Karta Klienta 29\d{11}/ })).toBeVisible();
  await listening;
  await shop.api('POST /_sandbox/plus', { email: 'ola@example.test' });
  await tapButton(page, 'Zobacz korzyści');
  await expect(page.getByText('AKTYWNY', { exact: true })).toBeVisible();
});

test('with a confirming e-mail the registration ends at the login', async ({ page, shop, sandbox }) => {
  await sandbox.control('enable_double_optin_registration', '1');
  await shop.start();
  await openAccount(page);
  await write(page.getByLabel('E-mail'), 'pomylka@example.test');
  await tapButton(page, 'Załóż konto');
  await register(page, 'ola@example.test');
  await seeHeading(page, 'Potwierdź swój adres e-mail');
  await expect(page.locator('.login-form').getByLabel('E-mail')).toHaveValue('');

  await page.request.get((await shop.api('GET /_sandbox/mails')).data[0].link);
  await logIn(page, 'ola@example.test');
  await seeHeading(page, 'Cześć, Ola!');
});

test('a password forgotten at the welcome is replaced by the link of an e-mail', async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/password-reset-email/);
  await shop.start({ isFirstStart: true });
  await page.getByRole('button', { name: 'Zaloguj się', exact: true }).tap();
  await tapButton(page, 'Nie pamiętam hasła');
  await seeHeading(page, 'Nie pamiętasz hasła?');
  await write(page.getByLabel('E-mail'), 'anna@example.test');
  await sandbox.fault({ kind: 'status', status: 500, path: '/api/customers/password-reset-email', times: 1 });
  await tapButton(page, 'Wyślij link');
  await expect(page.getByRole('alert')).toContainText('Nie wiemy jeszcze, czy wiadomość');
  await tapButton(page, 'Wyślij link');
  await seeHeading(page, 'Sprawdź pocztę');

  await shop.open((await shop.api('GET /_sandbox/mails')).data[0].link);
  await write(page.getByRole('textbox', { name: 'Nowe hasło' }), 'Nowe12345');
  await tapButton(page, 'Zmień hasło');
  await expect(page.locator('ion-modal:visible')).toHaveCount(0);
  await logIn(page, 'anna@example.test', 'Nowe12345');
  await seeHeading(page, 'Cześć, Anna!');
});

test('a customer comes in from the welcome by password', { tag: '@iphone' }, async ({ page, shop }) => {
  await shop.start({ isFirstStart: true });
  await page.getByRole('button', { name: 'Zaloguj się', exact: true }).tap();
  await logIn(page, 'anna@example.test');
  await tapButton(page, 'Pomiń');
  await openAccount(page);
  await seeHeading(page, 'Cześć, Anna!');
});

test('the form can be used again when the session is lost as soon as it began', async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/40[013]|Sesja wygasła|no longer valid/);
  await shop.start({});
  await openAccount(page);
  await sandbox.fault({ kind: 'session-lost', path: '/api/customers/summaries', times: 1 });
  await logIn(page, 'anna@example.test');
  await expect(page.getByText('Twoje logowanie wygasło')).toBeVisible();
  await shop.settle();
  await logIn(page, 'anna@example.test');
  await seeHeading(page, 'Cześć, Anna!');
});

inBrowser('in a browser a window stands in for Google, and another shows the game', async ({ page, shop }) => {
  await shop.start();
  await openAccount(page);
  const [signIn] = await Promise.all([page.waitForEvent('popup'), tapButton(page, 'Zaloguj się przez Google')]);
  await signIn.getByRole('button', { name: 'anna@example.test' }).dispatchEvent('click');
  await seeHeading(page, 'Cześć, Anna!');

  const [game] = await Promise.all([page.waitForEvent('popup'), tapButton(page, 'Zagraj')]);
  await expect(game.getByText('Anna, masz dziś 3 losy')).toBeVisible();
});

test('on a phone the finger logs in, and the card lights the screen up', async ({ page, phone, shop }) => {
  phone.answers.BiometricAuthNative.checkBiometry = { strongBiometryIsAvailable: true };
  phone.accounts.owner = 'anna@example.test';
  await shop.start();
  await openAccount(page);
  await tapButton(page, 'Zaloguj się przez Google');
  await seeDrawer(page, 'Loguj się bez hasła');
  await page.getByRole('button', { name: 'Włącz', exact: true }).tap();
  await page.getByText('Logowanie biometryczne jest włączone').waitFor();
  await expect(page.getByText('Wersja aplikacji 3.15.0 (31500042)')).toBeAttached();

  await tapButton(page, /^Karta Klienta/);
  await seeDrawer(page, 'Karta Klienta');
  const brightness = async () =>
    ((await phone.calls('ScreenBrightness', 'setBrightness')) as { options: object }[]).map(({ options }) => options);
  await expect.poll(brightness).toEqual([{ brightness: 1 }]);
  // Other applications have the customer's own.
  await phone.leave();
  await phone.comeBack();
  await page
    .getByRole('dialog', { name: 'Karta Klienta' })
    .getByRole('button', { name: /Zamknij/ })
    .last()
    .tap();
  await expect.poll(brightness).toEqual([1, 0.4, 1, 0.4].map((level) => ({ brightness: level })));
  await logOut(page);

  phone.answers.BiometricAuthNative.internalAuthenticate = refusal('biometryLockout');
  await page.reload();
  await openAccount(page);
  await page.getByText('Za dużo nieudanych prób').waitFor();
  phone.answers.BiometricAuthNative.internalAuthenticate = null;
  await tapButton(page, /odciskiem palca/);
  await seeHeading(page, 'Cześć, Anna!');
});

test('a first login asks one question after the other, and a hasty second tap answers none', async ({
  page,
  phone,
  shop,
}) => {
  phone.answers.BiometricAuthNative.checkBiometry = { strongBiometryIsAvailable: true };
  const prepare = withRememberedCart('anna@example.test', LAPTOP);
  await shop.start({ cart: [SPEAKER], prepare, isAsked: true });
  await openAccount(page);
  await logIn(page, 'anna@example.test');
  const question = page.getByRole('dialog');
  const asked: string[] = [];
  while (asked.length < 3) {
    await expect(question).toBeVisible();
    await shop.settle();
    await expect(question).toHaveCount(1);
    const title = (await question.getByRole('heading').first().textContent())!.trim();
    asked.push(title);
    const no = question.getByRole('button', { name: /^(Nie, dziękuję|Może później)$/ });
    await no.tap({ trial: true });
    const { x, y, width, height } = (await no.boundingBox())!;
    for (const _ of [1, 2]) await page.touchscreen.tap(x + width / 2, y + height / 2);
    await expect(question.filter({ hasText: title })).toBeHidden();
  }
  // The other two wait for the first, and the quicker one is next.
  expect(asked[0]).toBe('Masz zapisany koszyk');
  expect(asked.slice(1).sort()).toEqual(['Dać Ci znać, gdy paczka ruszy?', 'Loguj się bez hasła']);
});

test('whoever blocks the captcha hears of it, and has an account once nothing blocks it', async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/another host: https:\/\/www\.google\.com/, /ERR_BLOCKED_BY_CLIENT|Could not get token/);
  const path = '/api/customers/registration';
  await sandbox.control('captcha_routes', JSON.stringify([{ route: path, method: 'POST' }]));
  await page.route('https://www.google.com/recaptcha/**', (route) => route.abort('blockedbyclient'));
  await shop.start();
  await openAccount(page);
  await tapButton(page, 'Załóż konto');
  await register(page, 'ola.nowak@example.test');
  const alert = page.getByRole('alertdialog');
  await expect(alert).toContainText('blokada reklam albo prywatny DNS');
  await alert.getByRole('button').tap();

  await page.route('https://www.google.com/recaptcha/**', (route) =>
    route.fulfill({
      contentType: 'text/javascript',
      body: 'grecaptcha = { ready: (tell) => tell(), execute: async () => "a person" }',
    }),
  );
  await page.locator('.registration-form').getByRole('button', { name: 'Załóż konto' }).tap();
  await seeHeading(page, 'Cześć, Ola!');
});

test('Google lets in who cancelled first, and whoever comes next', async ({
  page,
  phone,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/40[013]|Sesja wygasła|no longer valid/);
  await shop.start();
  await openAccount(page);
  await tapButton(page, 'Zaloguj się przez Google');
  await page.getByText('Nie udało się zalogować').waitFor();
  await tapButton(page, 'Zamknij');
  phone.accounts.owner = 'anna@example.test';
  for (let login = 0; login < 2; login++) {
    await tapButton(page, 'Zaloguj się przez Google');
    await seeHeading(page, 'Cześć, Anna!');
    await logOut(page);
  }

  phone.accounts.owner = 'plus@example.test';
  await tapButton(page, 'Zaloguj się przez Google');
  await seeHeading(page, 'Cześć, Magdalena!');
  // The application may not be ready to sign anybody out of Google when a session ends by itself.
  await sandbox.fault({ kind: 'session-lost', times: 1 });
  await phone.restart();
  await openAccount(page);
  phone.accounts.owner = 'anna@example.test';
  await tapButton(page, 'Zaloguj się przez Google');
  await seeHeading(page, 'Cześć, Anna!');
});

test.describe('on an iPhone', () => {
  test.use({ platform: 'ios' });

  test('Facebook needs the consent to tracking, and Apple doesn’t', async ({ page, phone, shop }) => {
    phone.accounts.owner = 'anna@example.test';
    const refused = { status: 'denied' };
    phone.answers.AppTrackingTransparency = { getStatus: refused, requestPermission: refused };
    await shop.start();
    await openAccount(page);
    await tapButton(page, 'Zaloguj się przez Facebooka');
    await page.getByText('na którym nie ma zgody na śledzenie').waitFor();
    await tapButton(page, 'Zamknij');
    await tapButton(page, 'Zaloguj się przez Apple');
    await seeHeading(page, 'Cześć, Anna!');
  });
});
