import type { Page, Request } from '@playwright/test';
import { pastPurchases } from '../../sandbox/seed/past';
import { write } from '../finger';
import { expect, test } from '../test';
import { beginComplaint, LANDING, openComplaints, openGuestForm } from './complaintSteps';
import { beginComplaintOf, chooseArea, giveReason } from './complaintWizardSteps';
import { logIn, seeHeading, tapButton } from './customerSteps';
import { STALA } from './orderSteps';

const PIXEL = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';
const isAttaching = (request: Request) => request.method() === 'PUT' && request.url().endsWith('complaint/files');
const MANY = { 'pagination-limit': '50' };

async function attach(page: Page, name: string): Promise<void> {
  const chooser = page.waitForEvent('filechooser');
  await tapButton(page, 'Dodaj plik');
  // What follows the picture tells one file from the other.
  const buffer = Buffer.concat([Buffer.from(PIXEL, 'base64'), Buffer.from(name)]);
  await (await chooser).setFiles({ name, mimeType: 'image/png', buffer });
  await page.getByText(name).first().waitFor();
}

test('exactly the photos that were kept are sent, whatever couldn’t be saved or read on the way', async ({
  page,
  sandbox,
  shop,
  expectedErrors,
}) => {
  expectedErrors.push(/500/);
  await shop.start({ customer: STALA });
  await beginComplaintOf(page, shop, 'one');
  await chooseArea(page, 'Zgłoś produkt');
  await giveReason(page, 'Produkt dotarł uszkodzony');
  await seeHeading(page, 'Opisz problem');
  for (const name of ['przod.png', 'obok.png', 'tyl.png']) await attach(page, name);
  await page.getByRole('button', { name: /Usuń.*obok/ }).tap();
  await write(page.getByRole('textbox', { name: /^Opis/ }), 'Obudowa jest pęknięta z przodu i z tyłu.');
  await page.getByRole('radio', { name: /Gwarancja/ }).tap();
  await page.getByRole('radio', { name: 'Naprawa produktu' }).tap();
  await page.getByRole('radio', { name: 'Tak' }).tap();
  await shop.settle();

  await sandbox.fault({ kind: 'status', path: '/api/refund-complaint/fields', method: 'PUT', times: 2 });
  await tapButton(page, 'Dalej');
  await page.getByRole('alert').getByText('Nie udało się zapisać').waitFor();
  await tapButton(page, 'Dalej');
  await seeHeading(page, 'Kto zgłasza');

  await sandbox.fault({ kind: 'status', path: '/api/refund-complaint/files', method: 'GET', times: 1 });
  await tapButton(page, 'Wróć');
  await attach(page, 'pudelko.png');
  await tapButton(page, 'Dalej');
  await seeHeading(page, 'Kto zgłasza');
  await page.getByText('Oddam produkt w sklepie').tap();
  await page.getByText('Nie mam konta bankowego').tap();
  await tapButton(page, 'Dalej');
  await tapButton(page, 'Wyślij reklamację');
  await seeHeading(page, 'Mamy Twoją reklamację');

  const { elements } = (await shop.api('GET /api/refund-complaint/list?filter={"status_type":[1]}')).data;
  const { attachments } = (await shop.api(`GET /api/refund-complaint/details/${elements[0].hash}`)).data;
  const names = attachments.map(({ filename }: { filename: string }) => filename.replace(/-\d+\./, '.'));
  expect(names.sort()).toEqual(['przod.png', 'pudelko.png', 'tyl.png']);
});

test('a complaint goes on after a restart, without the photo that was switched off, and says nothing of it later', async ({
  page,
  shop,
}) => {
  await shop.start({ customer: STALA });
  await beginComplaintOf(page, shop, 'one');
  await chooseArea(page, 'Zgłoś produkt');
  await giveReason(page, 'Produkt nie działa');
  await seeHeading(page, 'Opisz problem');
  const text = page.getByRole('textbox', { name: /^Opis/ });
  const photos = page.getByText('Dodaj zdjęcia lub dokumenty');
  await write(text, 'Nie włącza się od wczoraj, choć jest podłączony.');
  await photos.tap();
  await attach(page, 'kabel.png');
  await shop.settle();

  await page.reload();
  await openComplaints(page);
  await tapButton(page, 'Dokończ');
  await seeHeading(page, 'Opisz problem');
  await expect(text).toHaveValue(/od wczoraj/);
  await expect(page.getByText('kabel').first()).toBeVisible();
  await photos.tap();
  await page.getByRole('textbox', { name: /zauważenia/ }).tap();
  await page.locator('.day:not([disabled])').first().tap();
  await page.getByRole('radio', { name: /Gwarancja/ }).tap();
  await page.getByRole('radio', { name: 'Naprawa produktu' }).tap();
  await page.getByRole('radio', { name: 'Tak' }).tap();
  const attached = page.waitForRequest(isAttaching);
  await tapButton(page, 'Dalej');
  await seeHeading(page, 'Kto zgłasza');
  expect((await attached).postDataJSON()).toEqual({ files: [] });

  await tapButton(page, 'Wróć');
  await seeHeading(page, 'Opisz problem');
  await tapButton(page, 'Wróć');
  await seeHeading(page, 'Wybierz powód');
  await tapButton(page, 'Wróć');
  await tapButton(page, 'Wróć do wyboru');
  await chooseArea(page, 'Zgłoś produkt');
  await giveReason(page, 'Produkt nie działa');
  await seeHeading(page, 'Opisz problem');
  await expect(text).toHaveValue('');
});

test('who loses the session in the middle of a complaint logs in and is back in it', async ({
  page,
  sandbox,
  shop,
  expectedErrors,
}) => {
  expectedErrors.push(/40[013]/);
  await shop.start({ customer: STALA });
  await beginComplaintOf(page, shop, 'one');
  await chooseArea(page, 'Zgłoś produkt');
  await giveReason(page, 'Produkt dotarł uszkodzony');
  await seeHeading(page, 'Opisz problem');
  const text = page.getByRole('textbox', { name: /^Opis/ });
  await write(text, 'Obudowa jest pęknięta z przodu.');
  await shop.settle();
  await sandbox.fault({ kind: 'session-lost', times: 1 });
  await page.getByRole('radio', { name: /Gwarancja/ }).tap();
  await expect(page.getByText('Twoje logowanie wygasło')).toBeVisible();
  await logIn(page, STALA);
  await seeHeading(page, 'Opisz problem');
  await expect(text).toHaveValue('Obudowa jest pęknięta z przodu.');
  await page.getByRole('radio', { name: /Gwarancja/ }).tap();
  await page.getByRole('radio', { name: 'Naprawa produktu' }).tap();
  await page.getByRole('radio', { name: 'Tak' }).tap();
  await tapButton(page, 'Dalej');
  await seeHeading(page, 'Kto zgłasza');
});

test('a guest names a seller’s late order, whose short form gets nothing of the complaint that was left', async ({
  page,
  sandbox,
  shop,
}) => {
  await shop.start();
  const begin = async ({ number, email }: { number: string; email: string }) => {
    await shop.open(LANDING);
    await openGuestForm(page);
    await beginComplaint(page, number, { 'E-mail z zamówienia': email });
  };
  await begin(await page.evaluate(async () => (await fetch('/_sandbox/guest-order')).json()));
  await chooseArea(page, 'Zgłoś produkt', /Czajnik/);
  await giveReason(page, 'Produkt dotarł uszkodzony');
  await attach(page, 'czajnik.png');

  const stala = await shop.visit(STALA);
  const { elements: orders } = (await stala('GET /api/refund-complaint/orders', undefined, MANY)).data;
  await sandbox.advance('10d');
  await begin(orders[pastPurchases().findIndex(({ key }) => key === 'sellers')]);
  await tapButton(page, 'Zacznij nową');
  await seeHeading(page, 'Który produkt?');
  await write(page.getByRole('textbox', { name: /^Opis/ }), 'Słuchawki nie ładują się.');
  await page.getByText('Dodaj zdjęcia lub dokumenty').tap();
  await tapButton(page, 'Wyślij');
  await page.getByText('Dodaj przynajmniej jeden plik').waitFor();
  await attach(page, 'sluchawki.png');
  const attached = page.waitForRequest(isAttaching);
  await tapButton(page, 'Wyślij');
  await seeHeading(page, 'Reklamacja wysłana');
  await tapButton(page, 'Gotowe');
  const { files } = (await attached).postDataJSON() as { files: { filename: string }[] };
  expect(files).toEqual([expect.objectContaining({ filename: expect.stringMatching(/^sluchawki/) })]);

  // Nothing of the steps that were left is there any more.
  await shop.goHome();
});
