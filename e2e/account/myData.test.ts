import { PaymentId } from '../../sandbox/model/payment/paymentMethods';
import { fill, reachAddress, seeDrawer, withChoices } from '../buying/checkoutSteps';
import { Shop } from '../Shop';
import { pressBack } from '../finger';
import { expect, test } from '../test';
import { logIn, openAccount, seeHeading, tapButton } from './customerSteps';

test('an address added on the way through the checkout is there to be used', async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/customers\/addresses/);
  await shop.start({ customer: 'anna@example.test', cart: [9016], prepare: withChoices(PaymentId.BLIK) });
  await reachAddress(page);
  await tapButton(page, 'Wybierz z zapisanych adresów');
  await tapButton(page, 'Moje dane');
  await tapButton(page, 'Dodaj adres dostawy');
  const drawer = await seeDrawer(page, 'Nowy adres dostawy');
  await fill(drawer, {
    'Nazwa adresu': 'Działka',
    Imię: 'Anna',
    Nazwisko: 'Wiśniewska',
    'E-mail': 'anna@example.test',
    Ulica: 'Polna',
    'Numer domu': '8',
    'Kod pocztowy': '00-625',
    'Numer telefonu': '501502503',
  });
  await expect(drawer.getByLabel('Miejscowość')).toHaveValue('Warszawa');

  await sandbox.fault({ kind: 'status', method: 'PUT', path: '/api/customers/addresses/*', times: 1 });
  await tapButton(page, 'Zapisz');
  await page.getByText('Nie udało się zapisać adresu.').waitFor();
  await expect(drawer.getByLabel('Ulica')).toHaveValue('Polna');
  await tapButton(page, 'Zapisz');
  await expect(drawer).toHaveCount(0);
  await expect(page.getByText('Działka')).toBeVisible();

  await pressBack(page);
  await tapButton(page, 'Wybierz z zapisanych adresów');
  await tapButton(page, /^Działka/);
  await tapButton(page, 'Użyj tego adresu');
  await expect(page.getByLabel('Ulica').first()).toHaveValue('Polna');
});

test('Anna logs out her other phone, then this one', async ({ page, shop, shopUrl, browser }) => {
  const context = await browser.newContext();
  const otherPage = await context.newPage();
  await new Shop(otherPage, shopUrl).start({ customer: 'anna@example.test' });
  await openAccount(otherPage);

  await shop.start({ customer: 'anna@example.test' });
  await openAccount(page);
  await tapButton(page, 'Bezpieczeństwo');
  const device = page.getByRole('listitem').filter({ hasText: 'Przeglądarka' });
  await expect(device).toHaveCount(2);
  await device.filter({ hasNotText: 'To urządzenie' }).getByRole('button').tap();
  await seeDrawer(page, 'Wylogować wybrane urządzenie?');
  await tapButton(page, 'Wyloguj');
  await expect(device).toHaveCount(1);
  await otherPage.reload();
  await otherPage.getByRole('tab', { name: 'Moje konto' }).tap();
  await expect(otherPage.locator('.login-form:visible').first()).toBeVisible();
  await context.close();

  await device.getByRole('button').tap();
  await seeDrawer(page, 'Wylogować wybrane urządzenie?');
  await tapButton(page, 'Wyloguj');
  await logIn(page, 'plus@example.test');
  await seeHeading(page, 'Cześć, Magdalena!');
  await tapButton(page, 'Moje dane i adresy');
  await seeHeading(page, 'Dane do faktury');
  await expect(page.getByText('Magdalena Kowalczyk').first()).toBeVisible();
  await shop.settle();
  const hers = /anna@example|Wiśniewska|Tablet Ani/;
  expect(await page.locator('body').textContent()).not.toMatch(hers);
  await shop.goHome();
  expect(await page.locator('body').textContent()).not.toMatch(hers);
});

test('the finger is switched on and off in Security', async ({ page, phone, shop }) => {
  phone.answers.BiometricAuthNative.checkBiometry = { strongBiometryIsAvailable: true };
  await shop.start();
  await openAccount(page);
  await logIn(page, 'anna@example.test');
  await seeDrawer(page, 'Loguj się bez hasła');
  await tapButton(page, 'Nie, dziękuję');
  await tapButton(page, 'Bezpieczeństwo');
  const choice = page.getByRole('switch', { name: 'Logowanie palcem lub twarzą' });
  await choice.tap();
  await page.getByText('Logowanie biometryczne jest włączone').waitFor();
  await expect(choice).toBeChecked();
  await choice.tap();
  await page.getByText('Logowanie biometryczne jest wyłączone').waitFor();
  await expect(choice).not.toBeChecked();
});
