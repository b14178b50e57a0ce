/*
 * These stops walk through the developer menu: the log, API requests, service state, cart
 * debugging, the editor preview, link tests and more. `panel` opens a named panel and waits for a
 * text in it; `openCartPart` and `openEntry` build on it to go one level deeper. All three are
 * called with names while the list is built and do their work only when given a page. They return
 * the dialog, so that longer stops can go on inside it. At the end `beDeveloper` is added to the
 * stops of `ofDevelopers`.
 */
import type { Page } from '@playwright/test';
import { askForCode, beDeveloper, openTools } from '../../toolbarSteps';
import { write } from '../../finger';
import type { Stop } from '../Stop';

const PHONE = 9018;
const WASHER = 100_001;
/**
 * Spread into the stops that need positions in the cart; `cart-empty` leaves it out on purpose.
 */
const CART = { cart: [PHONE, WASHER] };

/** Opens a panel of the menu, and waits for a text in it. */
const panel = (name: string, text: string | RegExp) => async (page: Page) => {
  const dialog = await openTools(page, name);
  await dialog.getByText(text).first().waitFor();
  return dialog;
};

/**
 * First waits for the cart panel itself, then switches to the part. The second wait matters
 * because the dialog stays the same and only its content changes.
 */
const openCartPart = (name: string, text: string | RegExp) => async (page: Page) => {
  const dialog = await panel('Koszyk', 'Pozycje w koszyku')(page);
  await dialog.getByRole('button', { name }).tap();
  await dialog.getByText(text).first().waitFor();
  return dialog;
};

/**
 * Opens the authentication request from the list and one of its tabs. The entry is a second
 * dialog, found by a name that starts with POST. The exact match on `tab` keeps 'DATA' from
 * matching a longer text or one in lower case.
 */
const openEntry = (tab: string, text: string | RegExp) => async (page: Page) => {
  const dialog = await panel('Zapytania API', /authentication/)(page);
  await dialog.getByRole('button', { name: /authentication/ }).tap();
  const entry = page.getByRole('dialog', { name: /^POST/ });
  await entry.getByText(tab, { exact: true }).tap();
  await entry.getByText(text).first().waitFor();
  return entry;
};

const ofDevelopers: Stop[] = [
  {
    name: 'menu',
    async go(page) {
      await (await openTools(page)).getByText('Wyłącz tryb dewelopera').waitFor();
    },
  },
  { name: 'log', go: panel('Log', /AsyncContainerLoader|Service/) },
  {
    name: 'log-empty',
    async go(page) {
      const dialog = await panel('Log', 'Filters')(page);
      // A phrase that should match no record, so the list gives way to its empty message.
      await write(dialog.getByPlaceholder('Search...'), 'nothing like this');
      await dialog.getByText('No record matches').waitFor();
    },
  },
  { name: 'api', go: panel('Zapytania API', /categories\/tree/) },
  { name: 'entry-data', go: openEntry('DATA', /statusCode/) },
  { name: 'entry-request', go: openEntry('REQUEST', 'Edit and send') },
  { name: 'entry-response', go: openEntry('RESPONSE', 'Body') },
  { name: 'entry-source', go: openEntry('SOURCE', /at /) },
  {
    name: 'request-error',
    async go(page) {
      const dialog = await panel('Zapytania API', /categories\/tree/)(page);
      await dialog.getByRole('button', { name: 'New request' }).tap();
      const tool = page.getByRole('dialog', { name: 'Request', exact: true });
      await write(tool.getByLabel('Resource'), 'graphql/product-offer/query');
      // Malformed on purpose: the bracket opened in `[1` is never closed, so the answer is an
      // error and the tool shows an alert.
      await write(tool.getByLabel('Query'), 'Offers{byId(id:[1)}');
      await tool.getByRole('button', { name: 'Send' }).tap();
      await tool.getByRole('alert').waitFor();
    },
  },
  {
    name: 'request-answer',
    async go(page) {
      const dialog = await panel('Zapytania API', /categories\/tree/)(page);
      await dialog.getByRole('button', { name: 'New request' }).tap();
      const tool = page.getByRole('dialog', { name: 'Request', exact: true });
      await write(tool.getByLabel('Resource'), 'categories/tree');
      // The payload is emptied and a header row is added without being filled in; the request is
      // still expected to end with status 200.
      await write(tool.getByLabel('Payload'), '');
      await tool.getByRole('button', { name: 'Add header' }).tap();
      await tool.getByRole('button', { name: 'Send' }).tap();
      await tool.getByText('status code: 200').waitFor();
    },
  },
  {
    name: 'state',
    async go(page) {
      const dialog = await panel('Stan serwisów', /ClientService/)(page);
      // Filters the list first, so that the service to open is easy to reach.
      await write(dialog.getByPlaceholder('Search...'), 'client');
      await dialog.getByRole('button', { name: /Layout:.*ClientService/ }).tap();
      await dialog.getByText('isDarkTheme').waitFor();
    },
  },
  { name: 'cart', ...CART, go: panel('Koszyk', 'Pozycje w koszyku') },
  { name: 'cart-empty', go: panel('Koszyk', 'Koszyk nie ma pozycji') },
  {
    name: 'packing',
    ...CART,
    async go(page) {
      const dialog = await openCartPart('Packing', 'Dostępne / najwięcej')(page);
      // The details are folded, and 'Spakowany' is awaited only after the first of them is opened.
      await dialog.locator('summary').first().tap();
      await dialog.getByText('Spakowany', { exact: true }).waitFor();
    },
  },
  {
    name: 'packing-narrow',
    ...CART,
    async go(page) {
      // Narrowed before the panel opens, so that it is laid out at 320 pixels from the start. This
      // stop unfolds the last of the details, where `packing` takes the first.
      await page.setViewportSize({ width: 320, height: 640 });
      const dialog = await openCartPart('Packing', 'Dostępne / najwięcej')(page);
      await dialog.locator('summary').last().tap();
      await dialog.getByText('Spakowany', { exact: true }).waitFor();
    },
  },
  {
    name: 'services',
    ...CART,
    async go(page) {
      const dialog = await openCartPart('Services', 'Unavailable:')(page);
      await write(dialog.getByPlaceholder('Search by name or ID of service'), 'uruchomienie');
      await dialog.getByRole('button', { name: /Pierwsze uruchomienie/ }).tap();
    },
  },
  {
    name: 'services-failed',
    ...CART,
    isAlone: true,
    expectedErrors: [/500 for GET .*debug\/services/, /OndrelApiService/],
    async go(page, { sandbox }) {
      // Has to come before the part is opened, as opening it requests the services.
      await sandbox.fault({ kind: 'status', path: '/api/debug/services' });
      await openCartPart('Services', 'Cannot get services debug')(page);
    },
  },
  { name: 'promotion', ...CART, go: openCartPart('Promotion', 'promotion_subject') },
  { name: 'tools', go: panel('Środowisko i ustawienia', 'Powiadomienia push') },
  { name: 'memory', go: panel('Pamięć', 'Węzły strony') },
  { name: 'editor', go: panel('Podgląd z edytora', 'Źródło stron') },
  {
    name: 'editor-page',
    async go(page) {
      const dialog = await panel('Podgląd z edytora', 'Źródło stron')(page);
      // Both fields are filled before the button is tapped, and the page numbers go in as one list
      // separated by a comma. The text awaited afterwards comes from the shown page, not from the
      // panel.
      await write(dialog.getByLabel('Token edytora'), 'edytor-2026');
      await write(dialog.getByLabel('Numery stron'), '501, 502');
      await dialog.getByRole('button', { name: 'Pokaż strony' }).tap();
      await page.getByText('Skrypt działa').first().waitFor();
    },
  },
  {
    name: 'links',
    async go(page) {
      await (await openTools(page)).getByText('Test linków').tap();
      // The host typed here only begins like the shop's name and belongs to another domain, so the
      // stop ends on an alert and not on an opened page.
      await write(page.getByLabel('Link albo ścieżka').last(), 'https://shop.test.other.test');
      await page.getByRole('dialog', { name: 'Test linków' }).getByRole('button', { name: 'Zatwierdź' }).tap();
      await page.getByRole('alert').waitFor();
    },
  },
  { name: 'complaints-and-returns', go: panel('Reklamacje i zwroty', '__USE_RETURNS_MARKETPLACE__') },
  {
    name: 'data-layer',
    async go(page) {
      await page.evaluate(() => {
        const time = { eventTimeIso: '2026-03-16T10:00:00Z', items: [{ item_id: '9018' }] };
        // Pushed by hand so that the panel has a known entry. The first two elements give the
        // title awaited below, 'event -> view_item', and the third is the object to expand.
        // Without a `dataLayer` on the page the push is skipped, and that wait would fail.
        (window as { dataLayer?: unknown[] }).dataLayer?.push(['event', 'view_item', time]);
      });
      // Opened after the push, so the entry is already there when the panel appears.
      const dialog = await openTools(page, 'Data layer');
      await dialog.getByText('event -> view_item', { exact: true }).waitFor();
      await dialog.getByRole('button', { name: 'expandAll' }).first().tap();
    },
  },
  // Last, since what it chooses stays.
  {
    name: 'api-filters',
    async go(page) {
      const dialog = await panel('Zapytania API', /categories\/tree/)(page);
      await dialog.getByRole('button', { name: 'Filters' }).tap();
      await page.getByRole('button', { name: 'Methods' }).tap();
      await page.getByLabel('GET').tap();
    },
  },
];

/**
 * `prepare` follows the spread, so it would replace one that a stop had of its own. The `code`
 * stop stays outside the map, since it shows the question that comes before developer mode is on.
 * `map` keeps the order, so `api-filters` remains last.
 */
export const toolbar: Stop[] = [
  { name: 'code', go: askForCode },
  ...ofDevelopers.map((stop) => ({ ...stop, prepare: beDeveloper })),
];
