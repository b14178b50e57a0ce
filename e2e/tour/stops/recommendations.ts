/*
 * These stops show recommendations and recently viewed products across the app, from the home
 * screen to the order confirmation. Many start from `known`, a visitor with consent and a
 * remembered history, and then scroll to a heading through `downTo`. Others go through the cart or
 * a purchase first, and have to wait for the recommendation script before they move on.
 */
import { expect, type Page } from '@playwright/test';
import { PaymentId } from '../../../sandbox/model/payment/paymentMethods';
import { searchFor } from '../../shopping/catalogueSteps';
import { buy, readyToOrder } from '../../buying/orderSteps';
import { rememberProducts, scrollDownTo, sentToScript } from '../../shopping/recommendationSteps';
import type { Stop } from '../Stop';

/**
 * Spread into the stops that need a visitor with a history. `as const` keeps `consent` as the
 * literal 'given' instead of widening it to string.
 */
const known = {
  consent: 'given',
  prepare: rememberProducts([100_001, 9018, 100_200, 100_300], [9018, 100_001]),
} as const;

/**
 * The last match is taken when several headings share the name.
 */
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true }).last();
/**
 * Returns a `go`, so it can stand directly in a stop or be called at the end of longer steps.
 */
const downTo =
  (name: string): Stop['go'] =>
  (page, { shop }) =>
    scrollDownTo(shop, heading(page, name));

async function openCart(page: Page) {
  await page.getByRole('tab', { name: /Koszyk/ }).tap();
}

async function openLastSeen(page: Page) {
  await page.getByRole('tab', { name: 'Moje konto' }).tap();
  await page
    .getByRole('button', { name: /Ostatnio oglądane/ })
    .last()
    .tap();
}

export const recommendations: Stop[] = [
  { name: 'home', ...known, go: downTo('Promocje dla Ciebie') },
  { name: 'home-bought', ...known, go: downTo('Sprawdź pasujące produkty') },
  { name: 'home-categories', ...known, go: downTo('Kategorie dla Ciebie') },
  {
    name: 'listing',
    ...known,
    link: '/agd/pranie-i-suszenie/wszystkie',
    // Finds the zone by its class rather than by a heading, unlike the stops that use `downTo`.
    go: (page, { shop }) => scrollDownTo(shop, page.locator('.listing-banner-zone')),
  },
  { name: 'product', ...known, product: 100_001, go: downTo('Inni kupili także') },
  {
    name: 'last-viewed-drawer',
    ...known,
    async go(page) {
      await page.getByRole('button', { name: 'Ostatnio oglądane Zobacz więcej' }).tap();
      await page.locator('.last-seen-offer-box').first().waitFor();
    },
  },
  {
    name: 'last-seen',
    ...known,
    customer: 'anna@example.test',
    async go(page) {
      await openLastSeen(page);
      await page.locator('.last-seen-offer-box').first().waitFor();
    },
  },
  {
    name: 'last-seen-without-consent',
    customer: 'anna@example.test',
    async go(page) {
      await openLastSeen(page);
      // This stop does not spread `known`, so it has neither the consent nor the history, and the
      // empty state is what it expects.
      await heading(page, 'Jeszcze nic tu nie ma').waitFor();
    },
  },
  {
    name: 'empty-cart',
    ...known,
    async go(page, tools) {
      await openCart(page);
      // `go` is optional in `Stop`, hence the `!`; `downTo` does return a function.
      await downTo('Może zaczniesz od tego?')!(page, tools);
    },
  },
  {
    name: 'empty-search',
    ...known,
    async go(page) {
      await searchFor(page, 'qwertyuiop');
      await page.locator('.search-empty-recommendations-zone article').first().waitFor();
    },
  },
  {
    name: 'cart-line',
    consent: 'given',
    product: 100_001,
    async go(page, { shop }) {
      // Reads the sent records again until the location of the last one contains '/pralki/'.
      // Adding to the cart sooner would run before the script had heard of this product page.
      await expect.poll(async () => (await sentToScript(page)).at(-1)?.location).toContain('/pralki/');
      // Passed as a string because `_editorApi` is a global of the page. The id has to match the
      // `product` of this stop.
      await page.evaluate('_editorApi.addToCart({ productId: 100001 })');
      await shop.settle();
      await page.keyboard.press('Escape');
      await openCart(page);
      await page.getByRole('button', { name: /Często kupowane razem/ }).tap();
      await page.locator('.product-accessories-dynamic-zone .slider').scrollIntoViewIfNeeded();
    },
  },
  {
    name: 'confirmation',
    consent: 'given',
    ...readyToOrder({ payment: PaymentId.CASH_ON_DELIVERY }),
    async go(page, tools) {
      // The campaign would stand between the cart and the order.
      await page.waitForFunction('window.SR?.sent?.length');
      // Must be registered before `buy`. `&&=` replaces only a callback that exists, so a zone
      // without one stays as it was, and the others get a function that returns null. The wait
      // above needs at least one sent record; a missing `SR` merely prolongs it.
      await page.evaluate("Korvo.addEventListener('Zone:AfterReady', ({ zone }) => (zone.callback &&= () => null))");
      await buy(page);
      await page.getByText('Jak Ci się kupowało?').waitFor();
      await downTo('Przyda się do Twoich zakupów')!(page, tools);
    },
  },
  {
    name: 'cart-services',
    consent: 'given',
    cart: [100_001, 9018],
    async go(page, { shop }) {
      await openCart(page);
      await page.locator('.cart-recommendations').waitFor();
      await shop.settle();
      // Chosen by position, so this depends on the order of the buttons in the bar.
      await page.locator('.page-bar').getByRole('button').last().tap();
      await page.getByRole('button', { name: 'Zobacz szczegóły' }).tap();
      await page.getByRole('button', { name: 'Dodaj usługę' }).last().waitFor();
    },
  },
];
