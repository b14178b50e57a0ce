/*
 * Lists the tour's stops from the order summary, through buying, to a placed order and a change of
 * its payment. An entry pairs a starting state, mostly spread from readyToOrder, with a go
 * function that drives the page to the screen wanted. The two helpers build on each other:
 * openChange first runs refuseAtBank, and later stops continue from either. Where a stop uses a
 * sandbox fault, its place among the steps decides which request meets it, so the order of the
 * lines matters.
 */
import { expect, type Page } from '@playwright/test';
import { choosePayment, COMPANY_ADDRESS } from '../../../sandbox/checkoutSteps';
import { PaymentId } from '../../../sandbox/model/payment/paymentMethods';
import { reachSummary } from '../../../sandbox/orderSteps';
import { GiftCardNumber } from '../../../sandbox/seed/giftCards';
import { GIFTED } from '../../buying/cartSteps';
import { seeDrawer } from '../../buying/checkoutSteps';
import { PHONE, withServices } from '../../buying/extrasSteps';
import { frontButton, heading } from '../../locators';
import { atBank, buy, openSummary, readyToOrder, summary } from '../../buying/orderSteps';
import type { Stop } from '../Stop';

/**
 * Product number, not an offer number: the split-payment stop multiplies it by ten, so its cart
 * holds offer 90500.
 */
const AIR_CONDITIONER = 9050;
/**
 * Passed whole by some stops and spread by others, which add a transport or a gift card to the
 * same pair of payments.
 */
const TWO_PAYMENTS = { payment: PaymentId.WIRE_TRANSFER, forSellers: PaymentId.BLIK_P24, isMixed: true };

/**
 * Leaves the page on an order that is placed but unpaid, because the bank page is answered with a
 * refusal.
 */
async function refuseAtBank(page: Page) {
  await buy(page);
  await atBank(page, frontButton(page, 'Przejdź do płatności'), 'Odrzuć');
  // Waiting for this button means callers can go on at once, knowing the shop has taken in the
  // refusal.
  await frontButton(page, 'Zmień sposób płatności').waitFor();
}

/**
 * Reaches the choice of a new payment by way of a refused one, so each stop that uses it has a
 * placed order behind it.
 */
async function openChange(page: Page) {
  await refuseAtBank(page);
  await frontButton(page, 'Zmień sposób płatności').tap();
  await heading(page, 'Wybierz sposób płatności').waitFor();
}

export const order: Stop[] = [
  { name: 'summary', ...readyToOrder({ payment: PaymentId.BLIK }), go: openSummary },
  {
    name: 'summary-code-missing',
    ...readyToOrder({ payment: PaymentId.BLIK }),
    // Buys without typing a code. The ratio of 1 demands that the whole message be in the
    // viewport, so a message that is present but partly scrolled away fails the stop.
    async go(page) {
      await openSummary(page);
      await frontButton(page, 'Kupuję i płacę').tap();
      await expect(page.getByRole('paragraph').filter({ hasText: 'Wpisz kod BLIK' })).toBeInViewport({ ratio: 1 });
    },
  },
  {
    name: 'summary-without-day',
    isAlone: true,
    expectedErrors: [/429/],
    ...readyToOrder({ payment: PaymentId.BLIK, transport: { day: null } }),
    async go(page, { sandbox }) {
      // Has to come before the summary opens, because the text awaited below reports that loading
      // the dates failed. The same status is listed in expectedErrors.
      await sandbox.fault({ kind: 'status', status: 429, path: '/api/delivery-calendars/*' });
      await openSummary(page);
      await summary(page).getByText('nie udało się wczytać terminów').waitFor();
    },
  },
  {
    name: 'summary-mixed',
    ...readyToOrder({ ...TWO_PAYMENTS, transport: { code: 'inpost' }, giftCard: GiftCardNumber.LOOSE_200 }),
    go: openSummary,
  },
  {
    name: 'summary-services',
    customer: 'anna@example.test',
    cart: [{ offer: PHONE * 10, quantity: 2 }, GIFTED.twoPieces],
    // Works on the cart in a fixed order: services first, then the gift, then the checkout
    // choices, so that the summary is reached with a finished cart.
    async prepare(api) {
      await withServices([811, 832, 42_241], [841])(api);
      // Reads the cart after the services are added, so the hash is the current one. Index 1 is
      // the second element, matching the gifted product's place in the cart above; reordering that
      // cart would pick the wrong line.
      const { hash, gratis_to_choose_v3_collection: gifts } = (await api('GET /api/carts/items')).data.elements[1]
        .cart_item;
      // Takes two pieces of the gift at index 0, rather than one each of two gifts.
      const selectedItems = [{ itemIdentifier: { index: 0 }, quantity: 2 }];
      await api('POST /api/promotions/gratis/choose', {
        hash,
        benefitId: gifts[0].benefit_id,
        isResigned: false,
        selectedItems,
      });
      await reachSummary(api, { payment: PaymentId.BLIK });
    },
    go: openSummary,
  },
  {
    name: 'summary-payments',
    ...readyToOrder({ ...TWO_PAYMENTS, giftCard: GiftCardNumber.LOOSE_200 }),
    async go(page) {
      await openSummary(page);
      // Scrolls inside the page. The evaluate call waits for the section to exist, so no separate
      // wait is needed.
      await page.locator('.payment-section').evaluate((section) => section.scrollIntoView());
    },
  },
  {
    name: 'summary-company',
    ...readyToOrder({ payment: PaymentId.FAST_TRANSFER, addresses: [COMPANY_ADDRESS] }),
    customer: 'firma@example.test',
    // The customer is written after the spread, so it wins over one that readyToOrder may bring.
    async go(page) {
      await openSummary(page);
      await page.locator('.payment-section').evaluate((section) => section.scrollIntoView());
    },
  },
  {
    name: 'summary-split-payment',
    customer: 'firma@example.test',
    cart: [{ offer: AIR_CONDITIONER * 10, quantity: 6 }],
    prepare: (api) => reachSummary(api, { payment: PaymentId.FAST_TRANSFER, addresses: [COMPANY_ADDRESS] }),
    // Makes the open summary out of date: it was loaded with a fast transfer, then the payment
    // becomes a card through the API. The first tap on the buy button meets the changed cart, and
    // the second reaches the drawer about split payment.
    async go(page, { shop }) {
      await openSummary(page);
      // Makes sure the summary has been drawn with the old payment before the API changes it;
      // otherwise the page might load the new one and have no change to report.
      await heading(summary(page), 'Adres montażu').waitFor();
      // As from another phone.
      await choosePayment(shop.api, PaymentId.CARD);
      // This attempt is expected to end in the notice about the changed cart, not in an order.
      await frontButton(page, 'Kupuję i płacę').tap();
      await summary(page).getByText('Koszyk zmienił się').waitFor();
      await frontButton(page, 'Kupuję i płacę').tap();
      await seeDrawer(page, /podzielonej płatności/);
    },
  },
  {
    name: 'summary-unanswered',
    ...readyToOrder({ payment: PaymentId.WIRE_TRANSFER }),
    expectedErrors: [/503/],
    async go(page, { sandbox }) {
      await openSummary(page);
      // Set once the summary is open, just before the tap that sends the order.
      await sandbox.fault({ kind: 'status', status: 503, path: '/api/mp/carts/orders' });
      await frontButton(page, 'Kupuję i płacę').tap();
      await summary(page).getByText('Nie dostaliśmy odpowiedzi').waitFor();
    },
  },
  {
    name: 'unheard',
    isAlone: true,
    ...readyToOrder({ payment: PaymentId.WIRE_TRANSFER }),
    expectedErrors: [/Failed to fetch|ERR_/],
    async go(page, { sandbox, shop }) {
      await openSummary(page);
      // Unlike the stop above, no status comes back at all, which is why expectedErrors lists
      // failed fetches instead of a number.
      await sandbox.fault({ kind: 'lose-answer', path: '/api/mp/carts/orders' });
      await frontButton(page, 'Kupuję i płacę').tap();
      await summary(page).getByText('Nie dostaliśmy odpowiedzi').waitFor();
      // Leaves the summary for the cart, where the uncertain wording about the order must show as
      // well.
      await shop.goHome();
      await page.getByRole('tab', { name: /^Koszyk/ }).tap();
      await page.getByText('najprawdopodobniej').waitFor();
    },
  },
  { name: 'on-delivery', ...readyToOrder({ payment: PaymentId.CASH_ON_DELIVERY }), go: (page) => buy(page) },
  { name: 'transfer', ...readyToOrder({ payment: PaymentId.WIRE_TRANSFER }), go: (page) => buy(page) },
  { name: 'two-payments', ...readyToOrder(TWO_PAYMENTS), go: (page) => buy(page) },
  {
    name: 'orders-of-payment',
    ...readyToOrder(TWO_PAYMENTS),
    async go(page) {
      await buy(page);
      await frontButton(page, 'Za co płacę?').tap();
      // Needs the whole placed order in view, and exactly one element of that class, since the
      // assertion rejects several matches.
      await expect(page.locator('.placed-order')).toBeInViewport({ ratio: 1 });
    },
  },
  {
    name: 'not-loaded',
    ...readyToOrder({ payment: PaymentId.FAST_TRANSFER }),
    async go(page, { sandbox }) {
      // Fails the reading of the order's summary, not the buying, so the tap below still goes
      // through and the page that follows has nothing to show.
      await sandbox.fault({ kind: 'status', status: 404, path: '/api/mp/orders/summary/*' });
      await openSummary(page);
      await frontButton(page, 'Kupuję i płacę').tap();
      await page.getByText('Nie udało się wczytać zamówienia').waitFor();
    },
  },
  { name: 'status', ...readyToOrder({ payment: PaymentId.FAST_TRANSFER }), go: refuseAtBank },
  {
    name: 'cancelled',
    isAlone: true,
    ...readyToOrder({ payment: PaymentId.FAST_TRANSFER }),
    async go(page, { sandbox }) {
      await refuseAtBank(page);
      // Moves the sandbox's time on by four days after the refusal, while the page still offers to
      // finish the payment. The tap then finds the payment cancelled.
      await sandbox.advance('4d');
      await frontButton(page, 'Dokończ płatność').tap();
      await page.getByText('Płatność anulowana').waitFor();
    },
  },
  {
    name: 'unpaid-after-restart',
    isAlone: true,
    ...readyToOrder({ payment: PaymentId.FAST_TRANSFER }),
    async go(page) {
      await refuseAtBank(page);
      // A reload drops whatever the page held in memory, so the drawer has to come from state that
      // outlives it.
      await page.reload();
      await seeDrawer(page, /czeka na płatność/);
    },
  },
  {
    name: 'unpaid-in-cart',
    isAlone: true,
    ...readyToOrder({ payment: PaymentId.FAST_TRANSFER }),
    // Returns to the shop without a reload, and looks for the unpaid order in the cart instead of
    // in a drawer.
    async go(page) {
      await refuseAtBank(page);
      await frontButton(page, 'Wróć do sklepu').tap();
      await page.getByRole('tab', { name: /^Koszyk/ }).tap();
      await page.locator('.unpaid-order').waitFor();
    },
  },
  { name: 'change', ...readyToOrder({ payment: PaymentId.FAST_TRANSFER }), go: openChange },
  {
    name: 'change-bank',
    ...readyToOrder({ payment: PaymentId.FAST_TRANSFER }),
    async go(page) {
      await openChange(page);
      // Choosing this payment unfolds the banks; the stop ends there with no bank picked.
      await page.getByRole('radio', { name: 'Szybki przelew' }).tap();
      await page.getByRole('radio', { name: 'Bank Karpacki' }).waitFor();
    },
  },
  {
    name: 'change-to-card',
    ...readyToOrder({ payment: PaymentId.FAST_TRANSFER }),
    async go(page) {
      await openChange(page);
      await page.getByRole('radio', { name: 'Karta płatnicza' }).tap();
      await frontButton(page, 'Przejdź do płatności').tap();
      await page.getByLabel('Numer karty').waitFor();
    },
  },
  {
    name: 'change-unanswered',
    isAlone: true,
    expectedErrors: [/payment-change|ERR_EMPTY_RESPONSE/],
    ...readyToOrder({ payment: PaymentId.FAST_TRANSFER }),
    async go(page, { sandbox }) {
      await openChange(page);
      await page.getByRole('radio', { name: 'Przelew tradycyjny' }).tap();
      // Limited to POST, so other methods on the same path are left alone, and set after the new
      // payment is picked, so the loss falls on sending the change.
      await sandbox.fault({ kind: 'lose-answer', method: 'POST', path: '/api/orders/*/payment-change' });
      await frontButton(page, 'Przejdź do płatności').tap();
      await page.getByText('Połączenie się urwało').waitFor();
    },
  },
  {
    name: 'change-refused-at-bank',
    ...readyToOrder({ payment: PaymentId.FAST_TRANSFER }),
    async go(page) {
      await openChange(page);
      await page.getByRole('radio', { name: 'BLIK' }).tap();
      // A second refusal, this time of the changed payment. The page then offers to pay again, a
      // different button from the one after the first refusal.
      await atBank(page, frontButton(page, 'Przejdź do płatności'), 'Odrzuć');
      await frontButton(page, 'Zapłać ponownie').waitFor();
    },
  },
];
