import type { Page } from '@playwright/test';
import type { Shop } from '../Shop';
import { pressBack, write } from '../finger';
import { expect, test } from '../test';
import { goToComplaintData, goToComplaintSummary, saveCourierDay } from './complaintFilingSteps';
import { beginComplaint, LANDING, openComplaints } from './complaintSteps';
import { chooseArea, giveReason } from './complaintWizardSteps';
import { seeHeading, tapButton } from './customerSteps';
import { STALA } from './orderSteps';
import { ACCOUNT_NUMBER } from './returnSteps';

const modal = (page: Page) => page.getByRole('dialog').last();
const section = (page: Page, text: string) => page.locator('.order-section', { hasText: text }).last();

/** What the platform has made of the newest complaint. */
async function filedOf(shop: Shop) {
  const { elements, pagination } = (await shop.api('GET /api/refund-complaint/list?filter={"status_type":[1]}')).data;
  const { data } = await shop.api(`GET /api/refund-complaint/details/${elements[0].hash}`);
  const answers = Object.fromEntries(
    data.fieldsData.map((it: { fieldCode: string; data: string }) => [it.fieldCode, it.data]),
  );
  return { ...data, answers, total: pagination.total };
}

test('a complaint gets a new day once the first has passed', { tag: '@iphone' }, async ({ page, shop, sandbox }) => {
  await shop.start({ customer: STALA });
  await goToComplaintData(page, shop, 'one');
  // Until it has answered, no day can be chosen, and none that has passed either.
  await sandbox.fault({ kind: 'slow', seconds: 2, path: '/api/refund-complaint/dates/*', times: 1 });
  await page.getByText('Kurier odbierze produkt').tap();
  await saveCourierDay(page);
  await expect(page.getByText('Skąd odbierzemy produkt:')).toBeVisible();
  await write(page.getByLabel('Numer konta'), ACCOUNT_NUMBER);
  await tapButton(page, 'Dalej');
  await seeHeading(page, 'Podsumowanie');

  await shop.settle();
  await sandbox.advance('6d');
  await page.reload();
  await openComplaints(page);
  await tapButton(page, 'Dokończ');
  await seeHeading(page, 'Podsumowanie');
  // Who looks at the transport and leaves it doesn't lose it.
  await section(page, 'Jak przekażesz').getByRole('button', { name: 'Zmień' }).first().tap();
  await tapButton(page, 'Anuluj');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await tapButton(page, 'Wyślij reklamację');
  await tapButton(page, 'Wybierz dzień');
  await tapButton(page, 'Zapisz');
  await expect(modal(page).getByText('Wybierz dzień odbioru')).toBeVisible();
  await saveCourierDay(page);
  await expect(page.getByText('Na wybrany dzień')).toHaveCount(0);
  await tapButton(page, 'Wyślij reklamację');
  await seeHeading(page, 'Mamy Twoją reklamację');
  const { refundNumber, answers, courierPickupAddress } = await filedOf(shop);
  expect(answers).toMatchObject({
    transport_code: 'complaint_courier',
    preferred_pickup_date: expect.stringMatching(/^\d{4}-/),
    bank_account_number: ACCOUNT_NUMBER.replace(/ /g, ''),
  });
  expect(courierPickupAddress.street).toContain('Lipowa');

  await page.getByRole('button', { name: 'swoim koncie' }).first().tap();
  await expect(page.locator('.complaint-item').first()).toContainText(refundNumber);
  // Whoever goes back while the list still slides in doesn't see the thanks.
  await shop.settle();
  // The way back doesn't come by the steps, nor by the thanks for ever.
  const goBack = () => pressBack(page);
  await goBack();
  await seeHeading(page, 'Mamy Twoją reklamację');
  await shop.settle();
  await goBack();
  await expect(page.locator('.complaint-item').first()).toBeVisible();
  await goBack();
  await expect(page.getByRole('button', { name: 'Reklamacje' })).toBeVisible();
});

test('a guest complains for a company, and sends again what couldn’t be sent', async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/save/, /Failed to load/, /Cannot save complaint/);
  await shop.start();
  const owner = await shop.visit(STALA);
  const { elements } = (await owner('GET /api/refund-complaint/documents')).data;
  const receipt = elements.find(({ number }: { number: string }) => number === 'S101/000025060015');
  await shop.open(LANDING);
  await tapButton(page, 'Zgłoś reklamację');
  await shop.settle();
  await tapButton(page, 'Zgłoś bez logowania');
  await beginComplaint(page, receipt.number, { 'Zapłacona kwota': String(receipt.total / 100).replace('.', ',') });
  await chooseArea(page, 'Zgłoś produkt');
  await giveReason(page, 'Produkt różni się od opisu');
  await seeHeading(page, 'Opisz problem');
  await write(page.getByRole('textbox', { name: /^Opis/ }), 'Ekspres jest zielony, a miał być biały.');
  await page.getByRole('radio', { name: /Gwarancja/ }).tap();
  await page.getByRole('radio', { name: 'Naprawa produktu' }).tap();
  await page.getByRole('radio', { name: 'Tak' }).tap();
  await tapButton(page, 'Dalej');

  await seeHeading(page, 'Kto zgłasza');
  await page.getByText('Firma', { exact: true }).tap();
  await tapButton(page, 'Dalej');
  await expect(page.getByText('Podaj NIP')).toBeVisible();
  const client = page.locator('.client-address');
  await write(client.getByLabel('NIP'), '1234563218');
  await expect(client.getByLabel('Nazwa firmy')).toHaveValue(/Zieliński/);
  await client.getByLabel('Ulica').tap();
  await page.keyboard.press('Control+A');
  await page.keyboard.type('Magazynowa');
  // The next number brings its company, but no other street than the one that was typed before the restart.
  await shop.restart();
  await shop.open(LANDING);
  await tapButton(page, 'Dokończ');
  await write(client.getByLabel('NIP'), '5261040828');
  await expect(client.getByLabel('Nazwa firmy')).toHaveValue(/Wrona/);
  await expect(client.getByLabel('Ulica')).toHaveValue('Magazynowa');
  await write(client.getByLabel('E-mail'), 'biuro@example.test');
  await write(client.getByLabel('Telefon'), '500600700');
  await goToComplaintSummary(page);
  await sandbox.fault({ kind: 'status', path: '/api/refund-complaint/save', times: 1 });
  await tapButton(page, 'Wyślij reklamację');
  await expect(page.getByText('nie wiemy, czy reklamacja dotarła')).toBeVisible();
  await tapButton(page, 'Wyślij reklamację');
  await seeHeading(page, 'Mamy Twoją reklamację');
  await expect(page.getByText('biuro@example.test').first()).toBeVisible();
});

test('what was looked at and dropped again in the summary isn’t in the complaint', async ({ page, shop }) => {
  await shop.start({ customer: STALA });
  await goToComplaintData(page, shop, 'one');
  await page.getByText('Kurier odbierze produkt').tap();
  await seeHeading(page, 'Skąd odebrać produkt?');
  await tapButton(page, 'Zamknij dialog');
  await expect(page.getByRole('radio', { name: /Kurier/ })).not.toBeChecked();
  await page.getByText('Oddam produkt w sklepie').tap();
  await goToComplaintSummary(page);
  await tapButton(page, 'Wróć');
  await page.getByText('Nie mam konta bankowego').tap();
  await write(page.getByLabel('Numer konta'), ACCOUNT_NUMBER);
  await tapButton(page, 'Dalej');
  await expect(page.getByText(`PL ${ACCOUNT_NUMBER}`)).toBeVisible();

  const change = () => section(page, 'Jak przekażesz').getByRole('button', { name: 'Zmień' }).tap();
  await change();
  await modal(page).getByText('Nadam w automacie').tap();
  await expect(modal(page).getByRole('heading', { name: 'Automat paczkowy' })).toBeVisible();
  await tapButton(page, 'Zapisz');
  await expect(modal(page).getByText('Dokąd wróci produkt')).toBeVisible();
  await tapButton(page, 'Anuluj');
  await tapButton(page, 'Zamknij');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(section(page, 'Jak przekażesz')).toContainText('Oddam produkt w sklepie');
  await change();
  await tapButton(page, 'Anuluj');
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await tapButton(page, 'Wyślij reklamację');
  await seeHeading(page, 'Mamy Twoją reklamację');
  const { answers } = await filedOf(shop);
  expect(answers).toMatchObject({
    transport_code: 'complaint_stationary_shop',
    bank_account_number: ACCOUNT_NUMBER.replace(/ /g, ''),
    bank_account_number_not_exists: '',
  });
});

test('a locker needs a Polish number, which the form that opens by itself says at once', async ({ page, shop }) => {
  await shop.start({ customer: STALA });
  await page.route('**/api/refund-complaint/address', async (route) => {
    const response = await route.fetch();
    const json = await response.json();
    Object.assign(json.client_address ?? json.data.client_address, { phonePrefix: '+49', phoneNumber: '15112345678' });
    await route.fulfill({ response, json });
  });
  await goToComplaintData(page, shop, 'one');
  await page.getByText('Nadam w automacie').tap();
  await seeHeading(page, 'Adres');
  await expect(modal(page).getByLabel('Telefon')).toHaveAttribute('aria-invalid', 'true');
});
