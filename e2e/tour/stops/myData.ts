/*
 * Covers the customer's own data, addresses, saved cards and logged-in devices, in two lists of
 * stops. Each list has a helper that opens its screen from the account and waits for a heading,
 * and its stops go on from there to a drawer, a menu or a lower part of the page. The two failure
 * stops skip the helpers, because their fault has to be set between opening the account and
 * tapping on.
 */
import type { Page } from '@playwright/test';
import { openAccount, seeHeading, tapButton } from '../../account/customerSteps';
import { seeDrawer } from '../../buying/checkoutSteps';
import type { Stop } from '../Stop';

const ANNA = 'anna@example.test';

async function openMyData(page: Page) {
  await openAccount(page);
  await tapButton(page, 'Moje dane i adresy');
  await seeHeading(page, 'Dane do faktury');
}

async function openSecurity(page: Page) {
  await openAccount(page);
  await tapButton(page, 'Bezpieczeństwo');
  await seeHeading(page, 'Twoje urządzenia');
}

export const myData: Stop[] = [
  { name: 'all', customer: ANNA, go: openMyData },
  {
    name: 'addresses',
    customer: ANNA,
    async go(page) {
      await openMyData(page);
      // Scrolling waits for the button to appear and then brings the lower part of the page into
      // view, so no separate wait is needed.
      await page.getByRole('button', { name: 'Dodaj dane do faktury' }).scrollIntoViewIfNeeded();
    },
  },
  {
    name: 'edit-data',
    customer: ANNA,
    async go(page) {
      await openMyData(page);
      await tapButton(page, 'Zmień dane');
      await seeDrawer(page, 'Zmień dane');
    },
  },
  {
    name: 'add-address',
    customer: ANNA,
    async go(page) {
      await openMyData(page);
      await tapButton(page, 'Dodaj adres dostawy');
      await seeDrawer(page, 'Nowy adres dostawy');
    },
  },
  {
    name: 'edit-invoice',
    customer: 'firma@example.test',
    async go(page) {
      await openMyData(page);
      // The pattern fixes only the beginning of the button's name, so whatever follows the
      // company's name may change.
      await tapButton(page, /^Opcje adresu: Zieliński Projekty/);
      await tapButton(page, 'Zmień adres');
      await seeDrawer(page, 'Zmień dane do faktury');
    },
  },
  {
    name: 'address-menu',
    customer: 'pelna@example.test',
    async go(page) {
      await openMyData(page);
      await tapButton(page, 'Opcje adresu: Wnuczek 1');
      await page.getByRole('button', { name: 'Usuń adres' }).waitFor();
    },
  },
  {
    name: 'full-book',
    customer: 'pelna@example.test',
    // Taps the same button as `add-address`, but this customer's book is full, so a message is
    // awaited in place of the drawer.
    async go(page) {
      await openMyData(page);
      await tapButton(page, 'Dodaj adres dostawy');
      await page.getByText('Nie zmieści się tu więcej adresów.').waitFor();
    },
  },
  {
    name: 'empty-book',
    customer: ANNA,
    // Empties the book through the API, one address after another, before the page is opened. The
    // path is built from each entry: type T with id 7 becomes `Ts/private-persons/7`. Every entry
    // is deleted as a private person's, so this suits a customer without company addresses. An
    // empty list simply skips the loop.
    async prepare(api) {
      const { data: addresses } = await api('GET /api/customers/addresses');
      for (const { id, relation_type } of addresses) {
        await api(`DELETE /api/customers/addresses/${relation_type}s/private-persons/${id}`);
      }
    },
    async go(page) {
      await openMyData(page);
      await page.getByRole('button', { name: 'Dodaj dane do faktury' }).scrollIntoViewIfNeeded();
    },
  },
  {
    name: 'failed-book',
    customer: ANNA,
    isAlone: true,
    expectedErrors: [/customers\/addresses|Cannot load addresses/],
    // The fault is set after the account has opened, so that loading the account cannot use it up,
    // and before the tap that asks for the addresses. Nine times rather than once lets a repeated
    // request fail as well.
    async go(page, { sandbox }) {
      await openAccount(page);
      await sandbox.fault({ kind: 'status', path: '/api/customers/addresses', times: 9 });
      await tapButton(page, 'Moje dane i adresy');
      await page.getByText('Nie udało się wczytać adresów').first().scrollIntoViewIfNeeded();
    },
  },
  {
    name: 'cards',
    customer: 'stala@example.test',
    async go(page) {
      await openMyData(page);
      await page.getByRole('heading', { name: 'Zapisane karty' }).scrollIntoViewIfNeeded();
    },
  },
  {
    name: 'remove-card',
    customer: 'stala@example.test',
    // Stops at the question without confirming it, so the card is still there for the other stops
    // of this customer.
    async go(page) {
      await openMyData(page);
      await tapButton(page, 'Usuń kartę');
      await seeDrawer(page, 'Usunąć zapisaną kartę?');
    },
  },
];

export const security: Stop[] = [
  { name: 'all', customer: ANNA, go: openSecurity },
  {
    name: 'devices',
    customer: ANNA,
    async go(page) {
      await openSecurity(page);
      await tapButton(page, 'Pokaż więcej');
      // The tablet is looked for only after the list has been extended with 'Pokaż więcej'.
      await page.getByText('Tablet Ani').scrollIntoViewIfNeeded();
    },
  },
  {
    name: 'log-out-device',
    customer: ANNA,
    // Ends at the question, so the laptop stays logged in and `devices` finds the list unchanged.
    async go(page) {
      await openSecurity(page);
      await tapButton(page, 'Wyloguj: Laptop, Firefox');
      await seeDrawer(page, 'Wylogować wybrane urządzenie?');
    },
  },
  {
    name: 'failed-devices',
    customer: ANNA,
    isAlone: true,
    expectedErrors: [/customers\/devices/],
    // Works like `failed-book`: the account opens first, then the fault is set, then the tap asks
    // for the devices.
    async go(page, { sandbox }) {
      await openAccount(page);
      await sandbox.fault({ kind: 'status', path: '/api/customers/devices', times: 9 });
      await tapButton(page, 'Bezpieczeństwo');
      await page.getByText('Nie udało się wczytać urządzeń').scrollIntoViewIfNeeded();
    },
  },
];
