/*
 * Stops around complaints: the public page that explains them, and a customer's own purchases and
 * filed complaints. The stops of the first kind mostly come from one factory, which opens the
 * landing link, waits for its heading and then runs the stop's own steps. The second kind names a
 * customer and goes in through openComplaints, openComplaint or seeFiled. Failures are produced by
 * sandbox faults set just before the request they should hit, or by entering a number the sandbox
 * does not know, and the errors this causes are listed in expectedErrors.
 */
import type { Page } from '@playwright/test';
import {
  beginComplaint,
  LANDING,
  openComplaint,
  openComplaints,
  openGuestForm,
  seeFiled,
} from '../../account/complaintSteps';
import { seeHeading, tapButton } from '../../account/customerSteps';
import { STALA } from '../../account/orderSteps';
import { write } from '../../finger';
import type { Stop } from '../Stop';

/** On the page that explains complaints, to whoever is there. */
const explained = (name: string, go: NonNullable<Stop['go']>, more: Partial<Stop> = {}): Stop => ({
  name,
  link: LANDING,
  // The second argument is the whole set of tools, not a shop, and is handed on unchanged;
  // 'unchecked-complaint' takes the sandbox out of it.
  async go(page, shop) {
    // The steps that follow start on a page that has rendered. A stop whose landing page shows
    // something else, such as 'by-phone', cannot use this factory.
    await seeHeading(page, 'Kto sprzedał produkt?');
    await go(page, shop);
  },
  ...more,
});

/** What editors have written below is loaded once it comes into view. */
async function tapBelow(page: Page, name: string): Promise<void> {
  // This text serves as the anchor: without scrolling to it the wanted button may not be in the
  // page at all.
  await page.getByText('Jak możesz zgłosić').scrollIntoViewIfNeeded();
  await tapButton(page, name);
}

/**
 * Types the first three letters and then taps the full name among what the search offers. The
 * producer must therefore be spelled exactly as its button shows it, and a seven-letter name is
 * still found by its first three.
 */
async function findCentres(page: Page, producer: string): Promise<void> {
  await tapBelow(page, 'Znajdź serwis producenta');
  await write(page.getByRole('searchbox', { name: 'Nazwa producenta' }), producer.slice(0, 3));
  await tapButton(page, producer);
}

/**
 * The match is exact because getByText otherwise accepts parts of a text: 'Sprawdź' would also
 * find 'Sprawdź status'. first() is needed where the same words stand in several places. Nothing
 * is awaited after the tap, so callers wait for the tab's content themselves.
 */
const opensTab = (page: Page, name: string) => page.getByText(name, { exact: true }).first().tap();

export const complaints: Stop[] = [
  explained('landing', async () => {}),
  explained('landing-more', async (page) => {
    await tapButton(page, 'Więcej');
    await tapButton(page, 'Jak możesz zgłosić');
    await seeHeading(page, 'Infolinia');
  }),
  explained(
    'landing-sellers',
    async (page) => {
      await opensTab(page, 'Inni sprzedawcy');
      await seeHeading(page, 'U innego sprzedawcy');
    },
    { isAlone: true },
  ),
  explained('who-sold-it', async (page) => {
    await tapButton(page, 'Jak rozpoznać sprzedawcę?');
    await page.getByText('Nazwę sprzedawcy znajdziesz').waitFor();
  }),
  explained('centres', async (page) => {
    // This stop and the next two differ in the producer alone, which decides how the search ends:
    // with contact details, with advice on what to do before sending a phone, or with a note that
    // there is no service in Poland.
    await findCentres(page, 'Dustero');
    await page.getByText('12 300 20 22').waitFor();
  }),
  explained('one-centre', async (page) => {
    await findCentres(page, 'Google Pixel');
    await page.getByText('wyloguj telefon').waitFor();
  }),
  explained('no-centre', async (page) => {
    await findCentres(page, 'Kaltmar');
    await page.getByText('nie ma serwisu w Polsce').waitFor();
  }),
  explained('from-door-to-door', async (page) => {
    await tapBelow(page, 'Kurier od drzwi do drzwi');
    await page.getByText('Zapakuj produkt').waitFor();
  }),
  explained('in-a-store', async (page) => {
    await tapButton(page, 'Jak możesz zgłosić');
    await tapButton(page, 'Jak to zrobić');
    await tapButton(page, 'Kto może odebrać produkt?');
    await page.getByText('Każdy, kto ma').waitFor();
  }),
  explained('claims', async (page) => {
    await tapButton(page, 'Więcej');
    await tapButton(page, 'Rodzaje roszczeń');
    await tapButton(page, 'Gwarancja');
    await page.getByText('na warunkach z karty').waitFor();
  }),
  explained('begin', async (page) => {
    await tapButton(page, 'Zgłoś reklamację');
    await seeHeading(page, 'Nie masz konta?');
  }),
  explained('begin-with-login', async (page) => {
    await tapButton(page, 'Zgłoś reklamację');
    await tapButton(page, 'Zaloguj się i zgłoś');
    // The page may hold more than one login form; the last in document order is the one awaited.
    await page.locator('.login-form').last().waitFor();
  }),
  explained(
    'unknown-number',
    async (page) => {
      await openGuestForm(page);
      // The key of the object is the label of the field to fill in, here the amount paid, written
      // with a decimal comma. The number belongs to no known receipt, so the lookup ends in the
      // 404 listed below.
      await beginComplaint(page, 'S104/000026020016', { 'Zapłacona kwota': '1,5' });
      await page.getByText('Nie możemy znaleźć tego paragonu').waitFor();
    },
    { expectedErrors: [/404/, /NOT_FOUND/] },
  ),
  explained('where-is-the-number', async (page) => {
    await openGuestForm(page);
    await tapButton(page, 'Gdzie znajdę numer?');
    await page.getByText('Na samym dole').waitFor();
  }),
  explained('look-up', async (page) => {
    // Stops at the tab itself; the stops that follow go on from here to a particular form.
    await opensTab(page, 'Sprawdź');
    await page.getByText('Podaj numer i adres e-mail ze zgłoszenia').waitFor();
  }),
  explained(
    'unknown-complaint',
    async (page) => {
      await opensTab(page, 'Sprawdź');
      await tapButton(page, 'Sprawdź status');
      // The sandbox has no complaint with this number, which gives the 404 expected below. The
      // next stop enters the same number and gets another message purely because of its fault.
      await write(page.getByLabel('Numer reklamacji'), '12345678');
      await tapButton(page, 'Sprawdź');
      await page.getByText('Nie możemy znaleźć').waitFor();
    },
    { expectedErrors: [/404/, /NOT_FOUND/] },
  ),
  explained(
    'unchecked-complaint',
    async (page, { sandbox }) => {
      await opensTab(page, 'Sprawdź');
      await tapButton(page, 'Sprawdź status');
      await write(page.getByLabel('Numer reklamacji'), '12345678');
      // Set after the form is filled in and right before the tap, since times: 1 limits the fault
      // to one request and an earlier one could use it up. The trailing star lets the path match
      // with a query behind it.
      await sandbox.fault({ kind: 'status', path: '/api/refund/status-by-type*', times: 1 });
      await tapButton(page, 'Sprawdź');
      await page.getByText('Nie możemy tego teraz sprawdzić').waitFor();
    },
    { expectedErrors: [/500/] },
  ),
  explained('whole-complaint', async (page) => {
    await opensTab(page, 'Sprawdź');
    await tapButton(page, 'Zobacz szczegóły');
    await page.getByLabel('Numer reklamacji').waitFor();
  }),
  explained('rules', (page) => opensTab(page, 'Zasady')),
  explained('topics', async (page) => {
    await opensTab(page, 'Zasady');
    await tapButton(page, 'Ile to trwa');
    await page.getByText('Sama naprawa trwa').waitFor();
  }),
  {
    name: 'by-phone',
    controls: { mobile_app_new_complaints: '0' },
    link: LANDING,
    // With the control above at '0' the landing page asks people to ring or write, so this text is
    // awaited in place of the heading that explained looks for.
    go: (page) => page.getByText('Zadzwoń albo napisz').waitFor(),
  },
  {
    name: 'orders',
    customer: STALA,
    async go(page) {
      await openComplaints(page);
      // One order is enough to show that the list has loaded.
      await page.locator('.order-item').first().waitFor();
    },
  },
  { name: 'filed', customer: STALA, go: seeFiled },
  {
    name: 'questions',
    customer: STALA,
    async go(page) {
      await openComplaints(page);
      await tapButton(page, 'Pytania i odpowiedzi');
      await tapButton(page, 'Ile mam czasu na reklamację?');
      await page.getByText('Dwa lata od odbioru').waitFor();
    },
  },
  {
    name: 'ways',
    customer: STALA,
    async go(page) {
      await openComplaints(page);
      await tapButton(page, 'Porównaj');
      await page.getByText('Adres serwisu znajdziesz').waitFor();
    },
  },
  {
    name: 'empty',
    customer: 'anna@example.test',
    // This customer has no purchases, which is why the next stop uses the same account to show the
    // empty list of complaints.
    async go(page) {
      await openComplaints(page);
      await page.getByText('Nie masz jeszcze zakupów').waitFor();
    },
  },
  {
    name: 'none-filed',
    customer: 'anna@example.test',
    async go(page) {
      await openComplaints(page);
      // Purchases are what openComplaints shows first, so the filed complaints need a tap on their
      // tab.
      await opensTab(page, 'Zgłoszone');
      await page.getByText('Nie masz reklamacji w toku').waitFor();
    },
  },
  {
    name: 'filed-failed',
    customer: STALA,
    expectedErrors: [/500/],
    isAlone: true,
    async go(page, { sandbox }) {
      // Set before the page opens, so it holds no matter when the list is requested. The purchases
      // come from another path and still load; the failure appears behind the tab.
      await sandbox.fault({ kind: 'status', path: '/api/refund-complaint/list*' });
      await openComplaints(page);
      await opensTab(page, 'Zgłoszone');
      await seeHeading(page, 'Nie udało się wczytać reklamacji');
    },
  },
  {
    name: 'failed',
    customer: STALA,
    expectedErrors: [/500/],
    isAlone: true,
    async go(page, { sandbox }) {
      // Here the purchases fail and not the filed complaints, so the error stands in the first
      // view and no tab is tapped.
      await sandbox.fault({ kind: 'status', path: '/api/refund-complaint/orders*' });
      await openComplaints(page);
      await seeHeading(page, 'Nie udało się wczytać zakupów');
    },
  },
  { name: 'at-a-store', customer: STALA, go: (page) => openComplaint(page, 0) },
  {
    name: 'barcode',
    customer: STALA,
    async go(page) {
      // The number tells the customer's complaints apart: 0 is the one at a store, 1 at home, 2 by
      // courier, 3 of a code, 4 of a delivery and 6 by locker. Changing the seeded complaints can
      // put a different one behind a number and break the stop that relies on it.
      await openComplaint(page, 0);
      await tapButton(page, 'Powiększ kod');
      await seeHeading(page, 'Kod do zeskanowania w sklepie');
    },
  },
  { name: 'at-home', customer: STALA, go: (page) => openComplaint(page, 1) },
  { name: 'by-courier', customer: STALA, go: (page) => openComplaint(page, 2) },
  { name: 'of-a-code', customer: STALA, go: (page) => openComplaint(page, 3) },
  { name: 'of-a-delivery', customer: STALA, go: (page) => openComplaint(page, 4) },
  { name: 'by-locker', customer: STALA, go: (page) => openComplaint(page, 6) },
  {
    name: 'withdrawal',
    customer: STALA,
    async go(page) {
      // Goes only as far as the question about the reason. Complaint 0 is not withdrawn, which
      // matters because 'at-a-store' and 'barcode' open it too.
      await openComplaint(page, 0);
      await tapButton(page, 'Wycofaj reklamację');
      await page.getByText('dlaczego z niej rezygnujesz').waitFor();
    },
  },
];
