/*
 * These stops cover product returns: the lists of filed and possible returns, the form from
 * products through sender to summary, the confirmation, and the help pages. The form helpers build
 * on each other, `goToSummary` going through `goToSender`, so a stop can halt at any step or
 * provoke an error there. Returns to other sellers take a shorter path of their own. Two
 * factories, `failing` and `confirmed`, produce the stops that differ only in name, path or texts.
 * Stops with a sandbox fault list the 500 among the errors they expect.
 */
import type { Page } from '@playwright/test';
import { seeHeading, tapButton } from '../../account/customerSteps';
import { pickPhoto } from '../../account/formSteps';
import {
  beginReturn,
  chooseMethod,
  chooseProduct,
  giveAccount,
  giveReason,
  openFiledReturn,
  openGuestOrder,
  openReturns,
  STALA,
} from '../../account/returnSteps';
import { seeDrawer } from '../../buying/checkoutSteps';
import { write } from '../../finger';
import type { Stop } from '../Stop';

/**
 * Builds a stop in which loading a list fails. The type of `tab` is taken from `openReturns`, so
 * the two cannot drift apart.
 */
const failing = (name: string, tab: Parameters<typeof openReturns>[1], path: string, title: string): Stop => ({
  name,
  customer: STALA,
  expectedErrors: [/500/],
  isAlone: true,
  async go(page, { sandbox }) {
    // Set before the screen is opened, because opening it is what asks for the list.
    await sandbox.fault({ kind: 'status', path });
    await openReturns(page, tab);
    await seeHeading(page, title);
  },
});

const HELP = '/centrum-pomocy/zwroty';
/**
 * Picks the order by its product, and is shared by the stops that need the coffee machine.
 */
const COFFEE = /Ekspres do/;

/** To the second step, with the coffee machine in hand. */
async function goToSender(page: Page, method?: string): Promise<void> {
  await beginReturn(page, COFFEE);
  await chooseProduct(page, 0);
  // Without a method the preselected one stays, which `goToSummary` treats as the courier.
  if (method) await chooseMethod(page, method);
  await tapButton(page, 'Dalej');
  await seeHeading(page, 'Twoje dane');
}

/**
 * Without `method` the form gets Imię, Nazwisko and Ulica; with 'Oddam w sklepie' it gets only the
 * first two. Any method passed here therefore counts as one that needs no street.
 */
async function goToSummary(page: Page, method?: string): Promise<void> {
  await goToSender(page, method);
  // A courier comes to an address, a store wants none.
  await giveAccount(page, { Imię: 'Ola', Nazwisko: 'Nowak', ...(method ? {} : { Ulica: 'Polna' }) });
  await tapButton(page, 'Przejdź do podsumowania');
  await page.getByRole('button', { name: 'Wyślij zgłoszenie' }).waitFor();
}

/**
 * Spread over the stops where a return to another seller starts with contacting that seller rather
 * than with the form.
 */
const SELLERS_TAKE_THEM = { mobile_app_marketplace_in_returns_seller_contact_enabled: '1' };

async function beginSellersReturn(page: Page): Promise<void> {
  await openReturns(page, 'Zgłoś zwrot');
  // The negative lookahead leaves out the shop's own orders: 'Sprzedawca: Quendrix' does not
  // match, while 'Sprzedawca: ' followed by another name does.
  const order = page.locator('.returns-list .item', { hasText: /Sprzedawca: (?!Quendrix)/ });
  await order.first().getByRole('button', { name: 'Zwróć produkty' }).tap();
  await seeHeading(page, 'Zwrot do sprzedawcy');
}

/**
 * Goes from the products straight to the summary, with no sender step between them, unlike
 * `goToSummary`.
 */
async function goToSellersSummary(page: Page): Promise<void> {
  await beginReturn(page, /Sprzedawca: (?!Quendrix)/);
  await chooseProduct(page, 0);
  await tapButton(page, 'Dalej');
  await page.getByRole('button', { name: 'Wyślij zgłoszenie' }).waitFor();
}

/**
 * Takes the way to the summary as a parameter and adds the sending, so courier, store and seller
 * returns end with the same check.
 */
const confirmed = (name: string, go: (page: Page) => Promise<void>): Stop => ({
  name,
  customer: STALA,
  isAlone: true,
  async go(page) {
    // Only the page is passed on, so `goToSummary` given directly runs without a method, as a
    // courier return.
    await go(page);
    await tapButton(page, 'Wyślij zgłoszenie');
    await seeHeading(page, 'Co dalej?');
  },
});

export const returns: Stop[] = [
  {
    name: 'sellers-contact',
    customer: STALA,
    controls: SELLERS_TAKE_THEM,
    go: beginSellersReturn,
  },
  {
    name: 'sellers-form',
    customer: STALA,
    controls: SELLERS_TAKE_THEM,
    async go(page) {
      await beginSellersReturn(page);
      await tapButton(page, 'Napisz do sprzedawcy');
      await page.getByLabel('Wiadomość do sprzedawcy').waitFor();
    },
  },
  {
    name: 'filed',
    customer: STALA,
    async go(page) {
      await openReturns(page);
      await seeHeading(page, 'Zakończone');
    },
  },
  {
    name: 'to-send',
    customer: STALA,
    async go(page) {
      await openReturns(page, 'Zgłoś zwrot');
      await page.getByRole('button', { name: 'Zwróć produkty' }).first().waitFor();
    },
  },
  {
    name: 'statuses',
    customer: STALA,
    async go(page) {
      await openReturns(page);
      await page
        .getByRole('button', { name: /: co oznacza\?/ })
        .first()
        .tap();
      await seeDrawer(page, 'Co oznaczają statusy zwrotu?');
      // Tapped within the dialog, since a status of the same name may also stand in the list
      // behind it.
      await page.getByRole('dialog').getByRole('button', { name: 'Przyjęty' }).tap();
    },
  },
  {
    name: 'none-filed',
    customer: 'anna@example.test',
    async go(page) {
      await openReturns(page);
      await seeHeading(page, 'Nie masz jeszcze zwrotów');
    },
  },
  {
    name: 'none-to-send',
    customer: 'anna@example.test',
    async go(page) {
      await openReturns(page, 'Zgłoś zwrot');
      await seeHeading(page, 'Nie ma czego zwrócić');
    },
  },
  failing('filed-failed', 'Zgłoszone', '/api/refund/list-detailed*', 'Nie udało się wczytać zwrotów'),
  failing('to-send-failed', 'Zgłoś zwrot', '/api/refund/first-step-view*', 'Nie udało się wczytać zamówień'),
  { name: 'details', customer: STALA, go: (page) => openFiledReturn(page, 'Przyjęty') },
  { name: 'sellers-details', customer: STALA, go: (page) => openFiledReturn(page, /Sprzedawca: (?!Quendrix)/) },
  {
    name: 'products',
    customer: STALA,
    // Nothing is ticked before 'Dalej', so the form refuses to go on. In `reason-missing` the same
    // tap on the coffee machine order is refused for the lack of a reason instead.
    async go(page) {
      await beginReturn(page, /Czajnik/);
      await tapButton(page, 'Dalej');
      await page.getByText('Zaznacz przynajmniej jeden produkt.').waitFor();
    },
  },
  {
    name: 'reason-missing',
    customer: STALA,
    async go(page) {
      await beginReturn(page, COFFEE);
      await tapButton(page, 'Dalej');
      await page.getByText('Podaj powód zwrotu.').waitFor();
    },
  },
  {
    name: 'order-failed',
    customer: STALA,
    expectedErrors: [/500/],
    isAlone: true,
    async go(page, { sandbox }) {
      await openReturns(page, 'Zgłoś zwrot');
      // Set once the list is open, so that the list loads normally and only opening the return
      // fails.
      await sandbox.fault({ kind: 'status', path: '/api/refund/second-step-view/*' });
      await tapButton(page, 'Zwróć produkty');
      await seeHeading(page, 'Nie udało się otworzyć zwrotu');
    },
  },
  {
    name: 'methods',
    customer: STALA,
    async go(page) {
      await beginReturn(page, COFFEE);
      await tapButton(page, 'Zmień');
      await seeDrawer(page, 'Wybierz sposób zwrotu');
    },
  },
  {
    name: 'product-details',
    customer: STALA,
    isAlone: true,
    async go(page) {
      await beginReturn(page, COFFEE);
      await tapButton(page, 'Podaj powód zwrotu');
      // The reason comes before the description and the photo, which belong to the same product.
      await giveReason(page);
      await write(page.getByLabel('Opis'), 'Ekspres jest za wysoki na moją szafkę.');
      await page.getByText('Dodaj zdjęcia').tap();
      await pickPhoto(page, page.locator('.photos-field'));
      await page.getByText('Dodane zdjęcia').waitFor();
    },
  },
  {
    name: 'sender',
    customer: STALA,
    async go(page) {
      await goToSender(page);
      // The sender's data is left as it was, so the tap brings up the request to check it instead
      // of the summary.
      await tapButton(page, 'Przejdź do podsumowania');
      await page.getByText('Sprawdź swoje dane.').waitFor();
    },
  },
  {
    name: 'sender-form',
    customer: STALA,
    async go(page) {
      await goToSender(page);
      // Opens the form for the same data that the `sender` stop shows as incomplete.
      await tapButton(page, 'Uzupełnij dane');
      await seeDrawer(page, /^Dane/);
    },
  },
  {
    name: 'parcel-locker',
    customer: STALA,
    isAlone: true,
    async go(page) {
      // The method is chosen but nothing more is filled in, so going on marks a field with an
      // error.
      await goToSender(page, 'Automat paczkowy');
      await tapButton(page, 'Przejdź do podsumowania');
      await page.locator('.has-error').first().waitFor();
    },
  },
  { name: 'summary', customer: STALA, go: (page) => goToSummary(page) },
  { name: 'sellers-summary', customer: STALA, go: goToSellersSummary },
  {
    name: 'company-summary',
    customer: 'spolka@example.test',
    async go(page) {
      // The same steps as in `sellers-confirmed`, but this customer is stopped at sending and
      // asked to check the data. That is why the drawer with the data is opened from the summary
      // here.
      await goToSellersSummary(page);
      await tapButton(page, 'Wyślij zgłoszenie');
      await page.getByText('Sprawdź swoje dane.').waitFor();
      await tapButton(page, 'Uzupełnij dane');
      await seeDrawer(page, /^Dane/);
    },
  },
  confirmed('confirmed', goToSummary),
  confirmed('confirmed-store', (page) => goToSummary(page, 'Oddam w sklepie')),
  confirmed('sellers-confirmed', goToSellersSummary),
  {
    name: 'confirmed-failed',
    customer: STALA,
    expectedErrors: [/500/],
    isAlone: true,
    async go(page, { sandbox }) {
      await goToSellersSummary(page);
      // Set after the summary is reached and before sending. It hits only the reading of the
      // details, so the return itself is filed, and the heading says so although its details could
      // not be loaded.
      await sandbox.fault({ kind: 'status', path: '/api/refund/details/*' });
      await tapButton(page, 'Wyślij zgłoszenie');
      await seeHeading(page, 'Zwrot jest zgłoszony');
    },
  },
  { name: 'help', link: HELP, go: (page) => seeHeading(page, 'Na zwrot masz 30 dni') },
  {
    name: 'help-sellers',
    link: HELP,
    async go(page) {
      // The page of help has tabs for sellers, and the heading awaited next belongs to the second
      // group.
      await page.locator('.seller-tabs .ui-tab', { hasText: 'Inni sprzedawcy' }).tap();
      await seeHeading(page, 'Jak zgłosić zwrot do innego sprzedawcy');
    },
  },
  {
    name: 'help-recognise-seller',
    link: HELP,
    async go(page) {
      await tapButton(page, 'Jak rozpoznać sprzedawcę?');
      // Searched within the named dialog, so the same words elsewhere on the page would not
      // satisfy the wait.
      await page.getByRole('dialog', { name: 'Kto sprzedał produkt?' }).getByText('nad listą produktów').waitFor();
    },
  },
  {
    name: 'help-status',
    link: `${HELP}/status-zwrotu`,
    go: (page) => page.getByText('Co znaczy „Przyjęty”?').waitFor(),
  },
  { name: 'help-report', link: `${HELP}/zglos-zwrot`, go: (page) => page.getByText('Na moje konto').waitFor() },
  { name: 'help-login', link: `${HELP}/sprawdz-status-kk`, go: (page) => seeHeading(page, 'Zaloguj się') },
  {
    name: 'help-guest',
    link: `${HELP}/zglos-zwrot`,
    async go(page) {
      await tapButton(page, 'Dalej');
      // The order is meant not to be found: the stop ends on the message that there is no such
      // order.
      await openGuestOrder(page, '26000000000', 'gosc@example.test');
      await page.getByText('Nie ma takiego zamówienia.').waitFor();
    },
  },
  {
    name: 'help-not-returnable',
    link: `${HELP}/czego-nie-mozesz-zwrocic`,
    go: (page) => page.getByText('Kodu, który już wysłaliśmy').waitFor(),
  },
  {
    name: 'help-how-to',
    link: `${HELP}/jak-zglosic-zwrot`,
    go: (page) => page.getByText('i wybierz zamówienie z listy').waitFor(),
  },
];
