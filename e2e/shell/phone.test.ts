import type { Locator } from '@playwright/test';
import { PaymentId } from '../../sandbox/model/payment/paymentMethods';
import { tapButton } from '../account/customerSteps';
import {
  acceptRegulations,
  addressForm,
  goOn,
  OLA,
  reachAddress,
  seeDrawer,
  withChoices,
} from '../buying/checkoutSteps';
import { summary } from '../buying/orderSteps';
import { write } from '../finger';
import { frontButton } from '../locators';
import { expect, test } from '../test';

test('the phone opens a link, goes back through the application and puts it aside', async ({ page, phone }) => {
  await page.addInitScript(() => localStorage.setItem('skipSplashScreen', '1'));
  await page.goto('/');
  const start = page.getByRole('tab', { name: 'Start' });
  await expect(start).toHaveAttribute('aria-selected', 'true');

  await phone.emit('App', 'appUrlOpen', { url: 'zuntqx://open/%2Fprofile%2Forder%2Flist' });
  await expect(page.getByRole('heading', { name: 'Moje zamówienia' })).toBeVisible();
  await phone.emit('App', 'backButton');
  await expect(page.getByRole('heading', { name: 'Moje zamówienia' })).toBeHidden();
  await phone.emit('App', 'backButton');
  await expect(start).toHaveAttribute('aria-selected', 'true');

  expect(await phone.calls('App', 'minimizeApp')).toHaveLength(0);
  await phone.emit('App', 'backButton');
  expect(await phone.calls('App', 'minimizeApp')).toHaveLength(1);
});

test('without a connection the back button puts the application aside, and what was typed stays', async ({
  page,
  context,
  shop,
  phone,
}) => {
  await shop.start();
  await shop.open('/centrum-pomocy/formularz-kontaktowy');
  const name = page.getByLabel('Imię');
  await name.tap();
  await page.keyboard.type('Anna');
  await context.setOffline(true);
  const notice = page.getByRole('alert').filter({ hasText: 'Brak połączenia z internetem' });
  await expect(notice).toBeVisible();
  await phone.emit('App', 'backButton');
  expect(await phone.calls('App', 'minimizeApp')).toHaveLength(1);

  // By a VPN through which Android can't try the network.
  phone.network.isUntried = true;
  await context.setOffline(false);
  await expect(notice).toBeHidden();
  await expect(name).toHaveValue('Anna');
  await phone.emit('App', 'backButton');
  await expect(name).toBeHidden();
  expect(await phone.calls('App', 'minimizeApp')).toHaveLength(1);
});

test('a newer version is offered, and the back button does not push the offer aside', async ({ page, phone }) => {
  phone.answers.AppUpdate.getAppUpdateInfo = { availableVersionCode: '31600001' };
  await page.goto('/');
  const offer = page.getByRole('dialog', { name: 'Dostępna jest nowa wersja' });
  await expect(offer).toBeVisible();
  await phone.emit('App', 'backButton');
  await page.getByRole('button', { name: 'Aktualizuj' }).tap();
  expect(await phone.calls('AppUpdate', 'openAppStore')).toHaveLength(1);
  await page.getByRole('button', { name: 'Nie teraz' }).tap();
  await expect(offer).toBeHidden();
});

test('a newer version waits until nothing else is open', async ({ page, phone, shop }) => {
  await shop.start({ customer: 'anna@example.test', isAsked: true });
  const question = page.getByRole('dialog', { name: 'Dać Ci znać, gdy paczka ruszy?' });
  await expect(question).toBeVisible();
  // Whoever listens to the screen hears it.
  await expect(question.getByRole('heading')).toBeFocused();
  await page.evaluate(() => window._korvo_forceUpdate!(true, true));
  await shop.settle();
  const offer = page.getByRole('dialog', { name: 'Zaktualizuj aplikację' });
  await expect(offer).toBeHidden();
  await phone.emit('App', 'backButton');
  await expect(question).toBeHidden();
  await expect(offer).toBeVisible();
});

for (const [androidSDKVersion, buttons] of [
  [34, 'DARK'],
  [35, 'DEFAULT'],
] as const) {
  test(`Android ${androidSDKVersion} keeps its clock and buttons readable when it is turned`, async ({
    phone,
    shop,
  }) => {
    phone.answers.Device.getInfo = { platform: 'android', operatingSystem: 'android', androidSDKVersion };
    await shop.start();
    // Capacitor applies the last of each anew. Without any it goes by the theme, and the clock stands on black.
    const styles = async () => {
      const calls = (await phone.calls('SystemBars', 'setStyle')) as { options: { bar: string; style: string } }[];
      return Object.fromEntries(calls.map(({ options: { bar, style } }) => [bar, style]));
    };
    await expect.poll(styles).toEqual({ StatusBar: 'DARK', NavigationBar: buttons });
  });
}

test('the keyboard covers neither the field that called it, nor the way on, nor the way back', async ({
  page,
  phone,
  shop,
}) => {
  await shop.start({ customer: 'anna@example.test', cart: [9016], prepare: withChoices(PaymentId.BLIK) });
  await reachAddress(page);
  await tapButton(page, 'Zmień dane');
  await page.getByLabel('Telefon').tap();
  await phone.keyboard.open();
  await expect(page.getByLabel('Telefon')).toBeInViewport({ ratio: 1 });
  await page.getByLabel('Telefon').tap({ trial: true });
  await frontButton(page, /^Przejdź do podsumowania/).tap({ trial: true });

  await phone.keyboard.close();

  await tapButton(page, 'Wybierz z zapisanych adresów');
  await tapButton(page, 'Moje dane');
  await tapButton(page, 'Dodaj adres dostawy');
  const drawer = await seeDrawer(page, 'Nowy adres dostawy');
  await drawer.getByLabel('Ulica').tap();
  await phone.keyboard.open();
  await expect(drawer.getByRole('button', { name: 'Zamknij' })).toBeInViewport({ ratio: 1 });
});

/** As Chrome does, in this order, with a text that the page learns of only afterwards. */
function fillIn(field: Locator, text: string): Promise<void> {
  return field.evaluate((input: HTMLInputElement, value) => {
    const isEmpty = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')!;
    // It leaves alone what isn't empty.
    if (isEmpty.get!.call(input)) return;
    const tell = (type: string) => input.dispatchEvent(new Event(type, { bubbles: true }));
    for (const type of ['focus', 'keydown']) tell(type);
    isEmpty.set!.call(input, value);
    for (const type of ['input', 'change', 'keyup', 'blur']) tell(type);
  }, text);
}

test('an address is ordered to that the browser has filled in', { tag: '@iphone' }, async ({ page, shop }) => {
  await shop.start({ cart: [9016], prepare: withChoices(PaymentId.BLIK) });
  await reachAddress(page);
  const form = addressForm(page);
  // It comes from the way of delivery.
  await write(form.getByLabel('Kod pocztowy'), '');
  const known = { ...OLA, 'E-mail': 'ola@example.test', 'Kod pocztowy': '00625', Telefon: '+48501502503' };
  for (const [label, text] of Object.entries(known)) {
    await fillIn(form.getByRole('textbox', { name: new RegExp(`^${label}`) }), text);
  }
  await acceptRegulations(page);
  await goOn(page, 'Przejdź do podsumowania');
  await expect(summary(page)).toContainText('501 502 503');
  await expect(summary(page)).toContainText('00-625');
});
