import { pressBack, write } from '../finger';
import { expect, test } from '../test';
import { logIn, logOut, openAccount, seeHeading, tapButton } from './customerSteps';
import {
  ACCOUNT_NUMBER,
  addPhoto,
  beginReturn,
  chooseMethod,
  chooseProduct,
  giveAccount,
  giveReason,
  openFiledReturn,
  openGuestOrder,
  STALA,
} from './returnSteps';

test(
  'two of three products go back by parcel locker, with a photo, and are paid back',
  { tag: '@iphone' },
  async ({ page, phone, sandbox, shop, expectedErrors }) => {
    expectedErrors.push(/500/);
    await shop.start({ customer: STALA });
    await beginReturn(page, /Czajnik/);
    for (let press = 0; press < 2; press++) {
      await tapButton(page, 'Dalej');
      await expect(page.getByRole('alert').first()).toBeFocused();
    }
    await chooseProduct(page, 1);
    const damaged = page.locator('.returns-product').last();
    await damaged.getByRole('checkbox').tap();
    await expect(damaged.getByRole('alert')).toHaveCount(0);
    await damaged.getByRole('button', { name: 'Podaj powód zwrotu' }).tap();
    await giveReason(page, 'Produkt jest uszkodzony');
    await page.getByText('Dodaj zdjęcia').tap();
    await sandbox.fault({ kind: 'slow', seconds: 2, method: 'POST', path: '/api/files', times: 1 });
    await addPhoto(page, phone);
    await tapButton(page, 'Zapisz');
    await seeHeading(page, 'Co zwracasz?');
    await chooseMethod(page, 'Automat paczkowy');
    await tapButton(page, 'Dalej');

    await write(page.locator('.return-card', { hasText: 'Telefon do automatu' }).getByLabel('Telefon'), '500600700');
    await giveAccount(page);
    await tapButton(page, 'Przejdź do podsumowania');
    await seeHeading(page, 'Zwracane produkty (2)');
    for (const [status, words] of [
      [409, 'Sklep nie przyjął tego zwrotu'],
      [500, 'nie wiemy, czy zgłoszenie dotarło'],
    ] as const) {
      await sandbox.fault({ kind: 'status', status, method: 'POST', path: '/api/refund/', times: 1 });
      await tapButton(page, 'Wyślij zgłoszenie');
      await expect(page.getByText(words)).toBeVisible();
    }
    await tapButton(page, 'Wyślij zgłoszenie');
    await seeHeading(page, 'Mamy Twoje zgłoszenie');

    await tapButton(page, 'Moje zwroty');
    await openFiledReturn(page, /Smartfon/);
    await sandbox.advance('5d');
    await openFiledReturn(page, /Smartfon/);
    await expect(page.locator('.return-screen').last()).toContainText('Pieniądze zwrócone');
    await expect(page.getByAltText('image1.jpeg')).toBeVisible();
  },
);

test('a return outlasts its cross, a restart, and the session at its reason and while it is sent', async ({
  page,
  phone,
  sandbox,
  shop,
  expectedErrors,
}) => {
  expectedErrors.push(/40[01]/);
  await shop.start({ customer: STALA });
  await beginReturn(page, /Ekspres do/);
  await tapButton(page, 'Podaj powód zwrotu');
  await giveReason(page);
  await write(page.getByLabel('Opis'), 'Ekspres jest za wysoki.');
  await page.getByText('Dodaj zdjęcia').tap();
  await sandbox.fault({ kind: 'session-lost', times: 1 });
  await addPhoto(page, phone);
  await page.getByText('Nie udało się dodać zdjęcia').waitFor();
  await tapButton(page, 'Zamknij');
  await shop.settle();
  await logIn(page, STALA);
  await expect(page.getByLabel('Opis')).toHaveValue('Ekspres jest za wysoki.');
  await tapButton(page, 'Zapisz');

  await seeHeading(page, 'Co zwracasz?');
  await tapButton(page, 'Zamknij');
  await page.reload();
  await beginReturn(page, /Ekspres do/);
  await expect(page.getByText('Ekspres jest za wysoki.')).toBeVisible();
  await tapButton(page, 'Dalej');
  await giveAccount(page);
  await tapButton(page, 'Przejdź do podsumowania');
  await sandbox.fault({ kind: 'session-lost', times: 1 });
  await tapButton(page, 'Wyślij zgłoszenie');
  await expect(page.getByText('Twoje logowanie wygasło')).toBeVisible();
  await shop.settle();
  await logIn(page, STALA);
  await expect(page.getByText(ACCOUNT_NUMBER)).toBeVisible();
  // No way back leads out of a return that is being sent, and whoever leaves by a tab sees its number all the same.
  let hasStayed = false;
  const filing = (url: URL) => /\/api\/refund\/?$/.test(url.pathname);
  await page.route(filing, async (route) => {
    await tapButton(page, 'Zamknij');
    await tapButton(page, /^Wróć/);
    await pressBack(page);
    await page.waitForTimeout(500);
    hasStayed = await page.getByRole('button', { name: 'Wyślij zgłoszenie' }).isVisible();
    await openAccount(page);
    await route.continue();
  });
  await tapButton(page, 'Wyślij zgłoszenie');
  await seeHeading(page, 'Mamy Twoje zgłoszenie');
  expect(hasStayed).toBe(true);
});

test('a guest sends a return, and finds nothing of the one that somebody left', async ({ page, shop }) => {
  await shop.start({ customer: STALA });
  await beginReturn(page, /Ekspres do/);
  await chooseProduct(page, 0);
  await tapButton(page, 'Dalej');
  await giveAccount(page);
  await openAccount(page).catch(() => undefined);
  await logOut(page);

  const { number, email } = await page.evaluate(async () => (await fetch('/_sandbox/guest-order')).json());
  await shop.open('/centrum-pomocy/zwroty/zglos-zwrot');
  await page.getByText('Bez konta, jako gość').tap();
  await tapButton(page, 'Dalej');
  await openGuestOrder(page, '26000000000', email);
  await expect(page.getByText('Nie ma takiego zamówienia.')).toBeVisible();
  await openGuestOrder(page, number, email);

  await seeHeading(page, 'Co zwracasz?');
  await chooseProduct(page, 0);
  await chooseMethod(page, 'Oddam w sklepie');
  await tapButton(page, 'Dalej');
  await expect(page.getByText(ACCOUNT_NUMBER)).toBeHidden();
  await giveAccount(page);
  await expect(page.getByText('Karol Nowak')).toBeVisible();
  await tapButton(page, 'Przejdź do podsumowania');
  await tapButton(page, 'Wyślij zgłoszenie');
  await seeHeading(page, 'Mamy Twoje zgłoszenie');
  await expect(page.getByRole('button', { name: 'Moje zwroty' })).toBeHidden();
  await pressBack(page);
  await seeHeading(page, 'Dobrze Cię widzieć');
});
