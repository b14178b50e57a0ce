/*
 * Lists the stops on the product page: its special kinds of product, its failures, its sections
 * and the views opened from its menu. SPECIALS is turned into one stop per entry, while section
 * and view build the repeated patterns, and the rest spell out their own steps. Stops that name a
 * product find its page opened for them. Those that must prepare the browser first leave the
 * product out and call openProduct themselves.
 */
import type { Page } from '@playwright/test';
import { tab } from '../../locators';
import { askCalendar, openView, productPageOf, sheetOf } from '../../shopping/productPageSteps';
import { write } from '../../finger';
import type { Stop } from '../Stop';

/**
 * Maps product numbers to stop names. Object.entries yields the keys as strings, so they are
 * turned back with Number: '9001' becomes 9001. A name here must not clash with one written out in
 * the list below.
 */
const SPECIALS = {
  9001: 'sold-out',
  9002: 'presale',
  9003: 'outlet',
  9004: 'set',
  9005: 'gift-card',
  9006: 'e-code',
  9008: 'marketplace',
  9009: 'dearest',
  9010: 'long-name',
  9011: 'no-picture',
  9012: 'stores-only',
  9013: 'hot-deal-sold-out',
  9014: 'announced',
  9015: 'hidden-price',
  9016: 'last-piece',
  9017: 'three-sellers',
  9018: 'variants',
  9019: 'renewed',
  9020: 'archival',
  9065: 'newer-gift-card',
  9072: 'outlet-sold',
  9075: 'promotions',
  9076: 'gratis',
};

const PHONE = 9018;
/**
 * The bookmarks stand for the whole page: once they show, the product is considered drawn.
 */
const isThere = (page: Page) => productPageOf(page).locator('.product-bookmarks').waitFor();
/**
 * Takes the first match, since a name or pattern may fit several buttons and tapping an ambiguous
 * locator throws.
 */
const tap = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).first().tap();

/** The page, scrolled to one of its sections. */
const section = (name: string, product: number, selector: string): Stop => ({
  name,
  product,
  async go(page, { shop }) {
    await isThere(page);
    // Settles before scrolling, because content that arrives later would push the section away
    // from the centre.
    await shop.settle();
    await page.locator(selector).evaluate((element) => element.scrollIntoView({ block: 'center' }));
  },
});

/** A view of the menu, once it shows the text. */
const view = (name: string, product: number, row: string | RegExp, text: string | RegExp): Stop => ({
  name,
  product,
  async go(page) {
    await openView(page, row);
    // A view may open as a dialog or as a sheet, so both are accepted. The first match is used
    // because the text can occur in several places, above all with a pattern such as /./, which
    // fits any text.
    await page.getByRole('dialog').or(sheetOf(page)).getByText(text).first().waitFor();
  },
});

export const productPage: Stop[] = [
  ...Object.entries(SPECIALS).map(([id, name]): Stop => ({ name, product: Number(id), go: isThere })),
  { name: 'adult', product: 9007, go: (page) => page.locator('.adult-only-layer').waitFor() },
  {
    name: 'failed',
    isAlone: true,
    async go(page, { shop }) {
      // The route has to exist before the product is opened, or the request would already be gone.
      // The pattern matches addresses with "graphql" followed later by "specification", leaving
      // other requests alone.
      await page.route(/graphql.*specification/, (route) => route.fulfill({ status: 429, json: {} }));
      await shop.openProduct(9016);
      await page.getByText('Nie udało się wczytać produktu').waitFor();
    },
  },
  {
    name: 'missing',
    isAlone: true,
    async go(page, { shop }) {
      // Here the request succeeds but holds an empty list, so the page must say the product was
      // not found, not that loading failed.
      await page.route(/graphql.*specification/, (route) => route.fulfill({ json: { data: { byId: [] } } }));
      await shop.openProduct(9016);
      await page.getByText('Nie znaleźliśmy tego produktu').waitFor();
    },
  },
  {
    name: 'countdown',
    isAlone: true,
    async go(page, { shop }) {
      // Freezes what the page reads as the current time, while timers keep running, so the
      // countdown shows the same value on each run. Set before opening, so the first drawing uses
      // it too.
      await page.clock.setFixedTime('2026-03-16T10:14:20+01:00');
      await shop.openProduct(9016);
      await productPageOf(page).getByRole('timer').waitFor();
    },
  },
  {
    name: 'price-of-a-cup',
    link: '/male-agd/kawa-i-herbata/ekspresy-do-kawy',
    async go(page) {
      // Starts from the category listing and opens its first product, so the stop relies on that
      // product having a price per use.
      await page.getByRole('article').getByRole('heading').first().tap();
      await productPageOf(page).locator('.unit-use-price button').first().tap();
      await page.getByRole('dialog').first().waitFor();
    },
  },
  section('at-services', PHONE, '.product-bookmarks-item-services'),
  {
    name: 'gift-card-amount',
    product: 9005,
    async go(page) {
      await tap(page, 'Wpisz własną kwotę');
      // The label is matched by its beginning, so the limits that follow in it may change. The
      // amount of 150 is then confirmed with the button below.
      await write(page.getByLabel(/^Kwota od/), '150');
      await tap(page, 'Zatwierdź');
    },
  },
  {
    name: 'gift-card-failed',
    product: 9005,
    isAlone: true,
    expectedErrors: [/500.*gift-card-variants/],
    // The fault is set during preparation because the product page is opened before go runs; in go
    // it would come too late for the first request. No status is given, and expectedErrors names
    // 500.
    prepare: (api) =>
      api('POST /_sandbox/faults', { kind: 'status', path: '/api/product-offers/*/gift-card-variants' }),
    go: (page) => page.getByRole('button', { name: 'Wybierz kwotę' }).waitFor(),
  },
  {
    name: 'gallery',
    product: 9010,
    async go(page) {
      await tap(page, /^Zdjęcie, 1 z/);
      // Waits for the film's button in the sheet, which shows that the gallery has opened with
      // more than pictures.
      await sheetOf(page).getByRole('button', { name: /^Film/ }).waitFor();
    },
  },
  {
    name: 'gallery-360',
    product: 9016,
    async go(page) {
      await tap(page, /^Zdjęcie, 1 z/);
      await sheetOf(page)
        .getByRole('button', { name: /^Widok 360/ })
        .tap();
      // Moves the slider off its start, so the view is turned by a step.
      await write(page.getByRole('slider'), '1');
    },
  },
  {
    name: 'gains',
    product: 9075,
    async go(page) {
      await page.locator('.emblems-list button').first().tap();
      await page.getByRole('button', { name: 'Zobacz szczegóły' }).waitFor();
    },
  },
  {
    name: 'calendar',
    product: 9016,
    async go(page) {
      // The calendar depends on where the parcel goes, so a postal code is given before the days
      // are awaited.
      await askCalendar(page, '00-001');
      await page.locator('.delivery-calendar-day').first().waitFor();
    },
  },
  {
    name: 'outlet-pieces',
    product: 9003,
    async go(page) {
      // Opens the choice of condition, currently new, so that the outlet option below can be
      // tapped.
      await tap(page, /^Nowy/);
      await tap(page, /^Outlet od/);
      await sheetOf(page).locator('.outlet-description').first().waitFor();
    },
  },
  {
    name: 'seller',
    product: 9008,
    async go(page) {
      await page.locator('.seller-name').tap();
      await page.getByRole('dialog').first().waitFor();
    },
  },
  view('description', PHONE, 'Opis produktu', /./),
  view('description-by-seller', 9008, 'Opis produktu', 'HIT SEZONU'),
  view('description-with-styles', 9075, 'Opis produktu', 'Ciasto wyrabia się samo'),
  view('technical-data', PHONE, 'Dane techniczne', 'Pliki do pobrania'),
  view('accessories', PHONE, 'Akcesoria', /zł/),
  view('chargers', PHONE, /Brak ładowarki/, 'Sprawdź pasujące ładowarki'),
  view('compatible', 9031, 'Kompatybilne produkty', 'Dowiedz się więcej'),
  {
    name: 'compatible-list',
    product: 9031,
    async go(page) {
      await openView(page, 'Kompatybilne produkty');
      // Leaves the view for the full list, which is recognised by its heading.
      await tap(page, 'Zobacz więcej produktów');
      await page.getByRole('heading', { name: 'Kompatybilne produkty' }).waitFor();
    },
  },
  view('sets', 100_001, 'Zestawy', 'Zobacz zestaw'),
  view('instructions', PHONE, 'Instrukcje', 'Pobierz instrukcję'),
  view('instalments', 9010, 'Raty i Leasing', 'Miesięczna rata'),
  view('instalments-in-stores', 9012, 'Raty i Leasing', 'Tam też załatwisz raty'),
  {
    name: 'leasing',
    product: 9010,
    async go(page) {
      await openView(page, 'Raty i Leasing');
      // The view covers both ways of paying, so the leasing tab has to be opened before its sample
      // offer can be reached.
      await tab(page, 'Leasing').tap();
      await tap(page, 'Zobacz przykładową ofertę');
      await page.getByText('Rata netto').waitFor();
    },
  },
  {
    name: 'leasing-pko',
    product: 9009,
    async go(page) {
      await openView(page, 'Raty i Leasing');
      await tab(page, 'Leasing').tap();
      await tap(page, /PKO/);
      // Looks for the cart button within the sheet, since the product page has its own.
      await sheetOf(page).locator('.add-to-cart-button').waitFor();
    },
  },
];
