import type { SentForm } from '../../sandbox/world';
import type { Shop } from '../Shop';
import { pressBack, write } from '../finger';
import { drawPhoto } from '../photos';
import { expect, test } from '../test';
import { logIn, openAccount, tapButton } from './customerSteps';
import { copyCaptcha, fillForm, formOn, FORM_PAGE } from './formSteps';

const ANNA = 'anna@example.test';
const LETTER = 'Czy mogę odebrać zamówienie jutro?';

/** In the dialog that a link opens over the page. */
async function writeLetter(shop: Shop) {
  await shop.open('/centrum-pomocy/formularz-kontaktowy');
  const form = formOn(shop.page);
  await write(form.getByLabel('Imię'), 'Anna');
  await write(form.getByLabel('E-mail'), ANNA);
  await write(form.getByLabel('Wiadomość'), LETTER);
  await copyCaptcha(shop.page);
  return form;
}

test.describe('a form of the contact centre', () => {
  test.use({ expectedErrors: [/500.* PUT /] });

  test('is refused, lost on the way and then sent, and the shop gets what the screen showed', async ({
    page,
    phone,
    shop,
    sandbox,
    request,
  }) => {
    await shop.start();
    await shop.open(FORM_PAGE);
    const form = formOn(page);
    const send = () => form.getByRole('button', { name: 'Wyślij' }).tap();
    const addPhoto = form.getByRole('button', { name: 'Wybierz zdjęcie' });
    await send();
    await expect(form.getByText('Bez adresu nie odpowiemy')).toBeInViewport();

    await fillForm(page);
    await form.getByText('Firma').tap();
    await write(form.getByLabel('NIP'), '1234563218');
    await form.getByRole('switch', { name: 'Dodaj zdjęcia' }).tap();
    phone.camera.next = await drawPhoto(page, 'red');
    for (const number of [1, 2]) {
      await addPhoto.tap();
      await form.getByText(`obrazek${number}`).waitFor();
    }
    await send();
    await expect(form.getByText('To zdjęcie jest już w formularzu')).toBeInViewport();
    await form.getByRole('button', { name: 'Usuń obrazek2' }).tap();
    await expect(addPhoto).toBeFocused();
    await expect(form.getByText('To zdjęcie jest już w formularzu')).toHaveCount(0);

    await copyCaptcha(page);
    await sandbox.fault({ kind: 'status', status: 500, method: 'PUT', path: '/api/contact-center/*', times: 1 });
    await send();
    await expect(form.getByText('Nie wiemy jeszcze, czy formularz')).toBeInViewport();
    // Whoever doesn't wait for the photo sends it all the same.
    await sandbox.fault({ kind: 'slow', seconds: 2, method: 'POST', path: '/api/files', times: 1 });
    phone.camera.next = await drawPhoto(page, 'blue');
    await addPhoto.tap();
    await send();
    await expect(page.getByRole('heading', { name: 'Wysłane' })).toBeInViewport();

    const [sent, ...others] = (await (await request.get('/_sandbox/forms')).json()) as SentForm[];
    const values = Object.fromEntries(sent.values.map((field) => [field.form_field_id, field.values[0]]));
    expect(others).toEqual([]);
    expect(values).toMatchObject({ 801: '0', 803: '1234563218', 805: 'Anna', 815: 'produkt' });
    expect(sent).toMatchObject({ consents: ['21', '22'], displayed_consents: [22, 23, 21] });
    expect(sent.attachments).toHaveLength(2);

    await page.getByRole('button', { name: 'Zamknij' }).tap();
    await expect(form.getByLabel('Imię')).toHaveValue('');
  });

  test('says in sight that nobody knows whether it has arrived', async ({ page, shop, sandbox }) => {
    await shop.start();
    await shop.open(FORM_PAGE);
    await fillForm(page);
    await sandbox.fault({ kind: 'status', status: 500, method: 'PUT', path: '/api/contact-center/*', times: 1 });
    const button = formOn(page).getByRole('button', { name: 'Wyślij' });
    // Where a thumb leaves it: nothing below it is in sight.
    await button.evaluate((it) => it.scrollIntoView({ block: 'end' }));
    await button.tap();
    await expect(formOn(page).getByText('Nie wiemy jeszcze, czy formularz')).toBeInViewport();
  });
});

test('the contact form opens over any page, closes with its confirmation, and is blank the next time', async ({
  page,
  shop,
}) => {
  await shop.start();
  const form = await writeLetter(shop);
  await form.getByRole('button', { name: 'Wyślij' }).tap();
  await page.locator('.dynamic-form-confirmation .close-btn').tap();
  await expect(form).toBeHidden();

  await shop.open('/centrum-pomocy/formularz-kontaktowy');
  await expect(form.getByLabel('Wiadomość')).toHaveValue('');
  // Its code is there at once this time, and it opens below the loader of the link.
  await expect(page.locator('.navigation-root')).toHaveAttribute('inert');
});

test('a letter waits while its customer, whose session was lost, logs in above it', async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/40[01]|Sesja wygasła/);
  await shop.start({ customer: ANNA });
  const form = await writeLetter(shop);
  await sandbox.fault({ kind: 'session-lost', times: 1 });
  await form.getByRole('button', { name: 'Wyślij' }).tap();
  await page.getByRole('button', { name: 'Zaloguj się', exact: true }).tap();
  await expect(form.getByLabel('Wiadomość')).toHaveValue('');
  await expect(form.getByText('Nic nie zniknęło')).toHaveCount(0);

  await logIn(page, ANNA);
  await expect(form.getByLabel('Wiadomość')).toHaveValue(LETTER);
  await copyCaptcha(page);
  await form.getByRole('button', { name: 'Wyślij' }).tap();
  await expect(page.getByRole('heading', { name: 'Wysłane' })).toBeInViewport();
});

test('a begun letter outlasts a restart, a left one is over', { tag: '@iphone' }, async ({ page, phone, shop }) => {
  await shop.start();
  await shop.open(FORM_PAGE);
  const form = formOn(page);
  await write(form.getByLabel('Wiadomość'), LETTER);
  const addPhoto = async () => {
    await form.getByRole('switch', { name: 'Dodaj zdjęcia' }).tap();
    await form.getByRole('button', { name: 'Wybierz zdjęcie' }).tap();
  };
  phone.camera.next = await drawPhoto(page, 'red');
  await addPhoto();
  await form.getByText('obrazek1').waitFor();

  await shop.restart();
  await shop.open(FORM_PAGE);
  await expect(form.getByLabel('Wiadomość')).toHaveValue(LETTER);
  const isWithout = form.getByText('Zdjęć nie mogliśmy zachować');
  await expect(isWithout).toBeVisible();
  await addPhoto();
  await expect(isWithout).toBeHidden();

  await shop.goHome();
  await shop.restart();
  await shop.open(FORM_PAGE);
  await form.getByLabel('Imię').waitFor();
  await shop.settle();
  await expect(form.getByLabel('Wiadomość')).toHaveValue('');
});

test('a report that is left while its photo is on its way arrives with the photo', async ({
  page,
  phone,
  shop,
  sandbox,
  request,
}) => {
  await shop.start({ customer: ANNA });
  await openAccount(page);
  await tapButton(page, 'Zgłoś błąd');
  const form = formOn(page);
  await write(form.getByLabel('E-mail'), ANNA);
  await write(form.getByLabel('Imię'), 'Anna');
  await write(form.getByLabel('Co nie działa'), 'Koszyk się nie otwiera.');
  await form.getByRole('switch', { name: 'Dodaj zdjęcia' }).tap();
  await sandbox.fault({ kind: 'slow', seconds: 2, method: 'POST', path: '/api/files', times: 1 });
  phone.camera.next = await drawPhoto(page, 'red');
  await form.getByRole('button', { name: 'Wybierz zdjęcie' }).tap();
  await form.getByRole('button', { name: 'Zgłoś błąd' }).tap();
  await pressBack(page);
  await expect(page.getByText('Zajmiemy się tym błędem')).toBeVisible();
  const [{ attachments }] = (await (await request.get('/_sandbox/forms')).json()) as SentForm[];
  expect(attachments).toHaveLength(1);
});
