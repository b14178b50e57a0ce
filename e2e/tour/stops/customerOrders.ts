/*
 * Stops in a customer's order history: the list with its search, sorting and menus, and the
 * details of single orders. Stops that need a filled list begin with seeOrders, while those that
 * end in an empty or failed list use openOrders and wait for their own message. Details are mostly
 * reached by searching for a product and opening the first match, so they depend on the seeded
 * orders. Where a fault is used, its place among the steps decides which message appears.
 */
import type { Page } from '@playwright/test';
import { seeHeading, tapButton } from '../../account/customerSteps';
import { openOrders, searchOrders, seeOrders, STALA } from '../../account/orderSteps';
import type { Stop } from '../Stop';

/**
 * The orders in the list have their own option buttons, and Playwright refuses to tap a locator
 * with several matches, hence first(). After a search this is the first order found.
 */
function tapFirst(page: Page, name: RegExp): Promise<void> {
  return page.getByRole('button', { name }).first().tap();
}

/** The latest order with a product of that name, see `sandbox/seed/past.ts`. */
async function openOrder(page: Page, phrase: string): Promise<void> {
  await seeOrders(page);
  await searchOrders(page, phrase);
  // The list narrows some time after the phrase is typed, and a tap made too early would open the
  // first order of the old list. This waits until no item without the phrase is left: for
  // 'Tablet', a monitor's order still showing holds it up. If such items are already gone, it
  // passes at once.
  await page.locator('.order-item').filter({ hasNotText: phrase }).first().waitFor({ state: 'detached' });
  // The label must begin with these words, followed by digits and a space, which leaves out
  // buttons that mention the order later in their label.
  await page
    .getByRole('button', { name: /^Zamówienie nr \d+ / })
    .first()
    .tap();
  await seeHeading(page, 'Podsumowanie');
}

export const customerOrders: Stop[] = [
  { name: 'list', customer: STALA, go: seeOrders },
  {
    name: 'empty',
    customer: 'anna@example.test',
    async go(page) {
      await openOrders(page);
      await seeHeading(page, 'Nie masz jeszcze zamówień');
    },
  },
  {
    name: 'guest',
    link: '/profile/order/list',
    go: (page) => seeHeading(page, 'Zaloguj się, aby zobaczyć zamówienia'),
  },
  {
    name: 'nothing-found',
    customer: STALA,
    async go(page) {
      await seeOrders(page);
      await searchOrders(page, 'wieloryb');
      await page.getByText('Żadne zamówienie nie pasuje').waitFor();
    },
  },
  {
    name: 'list-failed',
    customer: STALA,
    expectedErrors: [/500/],
    isAlone: true,
    async go(page, { sandbox }) {
      // Set before the first load, so there is nothing earlier to show and the whole list gives
      // way to an error.
      await sandbox.fault({ kind: 'status', path: '/api/customers/orders/search*' });
      await openOrders(page);
      await seeHeading(page, 'Nie udało się wczytać zamówień');
    },
  },
  {
    name: 'list-outdated',
    customer: STALA,
    expectedErrors: [/500/],
    isAlone: true,
    async go(page, { shop, sandbox }) {
      // The order matters: the list loads properly once, the customer leaves, and only then does
      // the request start to fail. On return the shop still has the earlier orders and merely says
      // it could not refresh them. With the fault set first this would be 'list-failed'.
      await seeOrders(page);
      await shop.goHome();
      await sandbox.fault({ kind: 'status', path: '/api/customers/orders/search*' });
      await openOrders(page);
      await page.getByText('Nie udało się odświeżyć danych').waitFor();
    },
  },
  {
    name: 'menu',
    customer: STALA,
    async go(page) {
      await seeOrders(page);
      await tapButton(page, /opcje/);
      await page.getByRole('button', { name: 'Szczegóły zamówienia' }).waitFor();
    },
  },
  {
    name: 'sort',
    customer: STALA,
    async go(page) {
      await seeOrders(page);
      await tapButton(page, 'Sortowanie');
      await page.getByRole('radio', { name: 'Najnowsze' }).waitFor();
    },
  },
  {
    name: 'menu-cancel',
    customer: STALA,
    async go(page) {
      await seeOrders(page);
      await tapFirst(page, /opcje/);
      await tapButton(page, 'Anuluj zamówienie');
      // Stops at the question about the reason, so the order is not cancelled.
      await page.getByText('Dlaczego rezygnujesz?').waitFor();
    },
  },
  {
    name: 'cancel-unanswered',
    customer: STALA,
    isAlone: true,
    expectedErrors: [/500/],
    async go(page, { sandbox }) {
      await seeOrders(page);
      // Set after the list has loaded and before the cancellation is confirmed. The list is
      // fetched from a different path, which this pattern does not cover. As the cancelling
      // request fails, the shop can only say that it does not know the outcome.
      await sandbox.fault({ kind: 'status', path: '/api/orders/*' });
      await tapFirst(page, /opcje/);
      await tapButton(page, 'Anuluj zamówienie');
      await tapButton(page, 'Tak, anuluj zamówienie');
      await page.getByText('Nie wiemy jeszcze, czy zamówienie').waitFor();
    },
  },
  {
    name: 'qr-code',
    customer: STALA,
    async go(page) {
      await seeOrders(page);
      // Narrowing the list first makes the first options button that of the order searched for,
      // not of the latest one.
      await searchOrders(page, 'Smartwatch', 1);
      await tapFirst(page, /opcje/);
      await tapButton(page, 'Pokaż kod do QX Box');
      await page.getByRole('img', { name: 'Kod QR do odbioru zamówienia' }).waitFor();
    },
  },
  {
    name: 'history',
    customer: STALA,
    async go(page) {
      await seeOrders(page);
      await searchOrders(page, 'Pralka', 2);
      await tapFirst(page, /opcje/);
      await tapButton(page, 'Historia zamówienia');
      await page.locator('.timeline').waitFor();
    },
  },
  {
    name: 'proofs',
    customer: STALA,
    async go(page) {
      await seeOrders(page);
      await searchOrders(page, 'Odkurzacz', 2);
      await tapButton(page, /opcje/);
      await tapButton(page, /Dowody zakupu/);
      // The count is part of the awaited text, so the seeded order must keep exactly two advance
      // invoices.
      await page.getByText('Faktura zaliczkowa (2)').waitFor();
    },
  },
  {
    name: 'order-missing',
    customer: STALA,
    link: '/profile/order/123',
    go: (page) => page.getByText('Nie znaleźliśmy tego zamówienia').waitFor(),
  },
  {
    name: 'order-failed',
    customer: STALA,
    expectedErrors: [/500/],
    isAlone: true,
    async go(page, { shop, sandbox }) {
      // The page is opened by hand and not through a link field, because the fault has to be there
      // before the order is requested. The number is the same as in 'order-missing', so the fault
      // alone turns 'not found' into a failed load.
      await sandbox.fault({ kind: 'status', path: '/api/orders/customer/*' });
      await shop.open('/profile/order/123');
      await seeHeading(page, 'Nie udało się wczytać zamówienia');
    },
  },
  { name: 'order-unpaid', customer: STALA, go: (page) => openOrder(page, 'Tablet') },
  { name: 'order-on-the-way', customer: STALA, go: (page) => openOrder(page, 'Słuchawki Basalto') },
  { name: 'order-in-qx-box', customer: STALA, go: (page) => openOrder(page, 'Smartwatch') },
  { name: 'order-in-store', customer: STALA, go: (page) => openOrder(page, 'Ekspres') },
  { name: 'order-being-cancelled', customer: STALA, go: (page) => openOrder(page, 'Monitor') },
  { name: 'order-with-returns', customer: STALA, go: (page) => openOrder(page, 'Wentylator') },
  { name: 'order-with-services', customer: STALA, go: (page) => openOrder(page, 'Pralka') },
];
