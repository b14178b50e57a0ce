/*
 * Lists the stops at which a placed order is being paid, with two at the end that start from the
 * cart instead. Most entries spread a starting state and let buy place the order; their go
 * functions then act on the payment screen. The outcome is steered by the code or card number
 * typed, by a sandbox fault, or by a change made to the page itself. CARD_IN_DOUBT is a nameless
 * stop shared by two entries, one of which runs its go function and carries on from there.
 */
import { expect, type Page } from '@playwright/test';
import { COMPANY_ADDRESS } from '../../../sandbox/checkoutSteps';
import { PaymentId } from '../../../sandbox/model/payment/paymentMethods';
import { TEACHER_VOUCHER } from '../../../sandbox/model/payment/teacherVouchers';
import { addToCart, headphonesOf, reachSummary } from '../../../sandbox/orderSteps';
import { LAPTOP } from '../../buying/cartSteps';
import { goOn, seeDrawer } from '../../buying/checkoutSteps';
import { frontButton, heading } from '../../locators';
import {
  buy,
  goods,
  readyToOrder,
  takePhone,
  teacherReadyToOrder,
  typeCard,
  walletSheet,
} from '../../buying/orderSteps';
import { write } from '../../finger';
import type { Stop } from '../Stop';

/**
 * Shared by the stops below, which differ in the code they give to buy: 333333 leaves the payment
 * waiting, 123456 gets it accepted, and 111111 and 222222 lead to the offer of another payment.
 */
const BLIK = { ...readyToOrder({ payment: PaymentId.BLIK }), isAlone: true };
const CARD = { ...readyToOrder({ payment: PaymentId.CARD }), isAlone: true };

/**
 * Help is reached through two refusals of the same card, so the loop pays twice without typing the
 * number again.
 */
async function askForHelp(page: Page) {
  await buy(page);
  await typeCard(page, '4000000000000002');
  // The first alert is told by one text and the second by the other. Without the filter, the
  // second round could be satisfied by the alert left over from the first.
  for (const news of ['Sprawdź:', 'znowu']) {
    await frontButton(page, 'Zapłać').tap();
    await page.locator('.card-error-alert').filter({ hasText: news }).waitFor();
  }
  await frontButton(page, 'Sprawdź, co możesz zrobić').tap();
  await seeDrawer(page, 'Co możesz zrobić');
}

/** Nobody has heard how the payment went. */
const CARD_IN_DOUBT = {
  ...CARD,
  expectedErrors: [/504/],
  // The satisfies clause checks the shape and types the parameters, yet keeps the object's own
  // type, so go can be called directly by the stop that extends this one.
  async go(page, { sandbox }) {
    await buy(page);
    await typeCard(page, '5555555555554444');
    // Only one request gets the 504, so later ones to the same path are answered normally. It is
    // set before the tap that pays, or the payment would already be decided.
    await sandbox.fault({ kind: 'status', status: 504, path: '/api/payments/tpay/card-payments/*', times: 1 });
    await frontButton(page, 'Zapłać').tap();
    await page.getByText('Sprawdzamy to').waitFor();
  },
} satisfies Omit<Stop, 'name'>;

export const orderPayment: Stop[] = [
  {
    name: 'blik-waiting',
    ...BLIK,
    async go(page) {
      await buy(page, '333333');
      // The heading must be wholly visible, not merely present, for the stop to count as reached.
      await expect(heading(page, 'Potwierdź płatność w aplikacji banku')).toBeInViewport({ ratio: 1 });
    },
  },
  {
    name: 'blik-paid',
    ...BLIK,
    async go(page) {
      await buy(page, '123456');
      await heading(page, 'Płatność przyjęta').waitFor();
    },
  },
  {
    name: 'blik-declined',
    ...BLIK,
    async go(page) {
      await buy(page, '111111');
      await frontButton(page, 'Zmień sposób płatności').waitFor();
      // After the refusal the code field must be fully in view too, so that another code can be
      // typed without scrolling.
      await expect(page.getByRole('textbox', { name: 'Kod BLIK' })).toBeInViewport({ ratio: 1 });
    },
  },
  {
    name: 'blik-change',
    ...BLIK,
    async go(page) {
      await buy(page, '222222');
      await frontButton(page, 'Zmień sposób płatności').tap();
      await heading(page, 'Wybierz sposób płatności').waitFor();
    },
  },
  {
    name: 'card-refused',
    ...CARD,
    async go(page) {
      await buy(page);
      await typeCard(page, '4000000000000002');
      await frontButton(page, 'Zapłać').tap();
      await page.locator('.card-error-alert').waitFor();
      // The alert may leave this button outside the viewport, so it is brought in for the final
      // view.
      await frontButton(page, 'Zmień sposób płatności').scrollIntoViewIfNeeded();
    },
  },
  {
    name: 'card-help',
    ...CARD,
    go: askForHelp,
  },
  {
    name: 'card-report',
    ...CARD,
    async go(page) {
      await askForHelp(page);
      await frontButton(page, 'Napisz do nas').tap();
      await page.getByText('podaj numer zamówienia').waitFor();
    },
  },
  {
    name: 'card-in-doubt',
    ...CARD_IN_DOUBT,
  },
  {
    name: 'card-in-doubt-open',
    ...CARD_IN_DOUBT,
    // Replaces the go spread in above, but starts by running it, so the doubt has already begun
    // when the clock is shifted.
    async go(page, tools) {
      await CARD_IN_DOUBT.go(page, tools);
      await page.evaluate(() => {
        // Keeps the real function, so the shifted clock still ticks: a reading of 1,000,000
        // becomes 1,070,000, and a second later 1,071,000. Timers are untouched; just code that
        // reads Date.now sees the 70 seconds pass at once.
        const now = Date.now;
        Date.now = () => now() + 70_000;
      });
      await frontButton(page, 'Dokończ płatność').waitFor();
      await page.getByText('Zanim zapłacisz jeszcze raz').waitFor();
    },
  },
  {
    name: 'card-saved',
    ...CARD,
    async go(page, { sandbox }) {
      await buy(page);
      await typeCard(page, '4111111111111111');
      // Refuses one payment whatever the card, so the button below saves the card while the order
      // stays unpaid. Finishing the payment then offers a choice of cards.
      await sandbox.fault({ kind: 'refuse-payment', times: 1 });
      await frontButton(page, 'Zapisz kartę i zapłać').tap();
      await frontButton(page, 'Dokończ płatność').tap();
      await page.getByText('Wybierz kartę').waitFor();
    },
  },
  {
    name: 'card-in-frame',
    ...readyToOrder({ payment: PaymentId.CARD_P24, isMixed: true }),
    async go(page) {
      await buy(page);
      // The form sits in an iframe, so typeCard is given the frame instead of the page; locators
      // made from the page do not look inside frames.
      await typeCard(page.frameLocator('#p24-card-form iframe'), '5555 5555 5555 4444');
    },
  },
  {
    name: 'apple-pay',
    ...readyToOrder({ payment: PaymentId.APPLE_PAY }),
    async go(page) {
      // Comes before buying, so the phone is already in place when the payment screen is drawn.
      await takePhone(page, 'ios');
      await buy(page);
      await frontButton(page, 'Zapłać z Apple Pay').tap();
      await walletSheet(page).waitFor();
    },
  },
  {
    name: 'voucher-code',
    ...teacherReadyToOrder(PaymentId.CARD),
    async go(page) {
      await buy(page);
      // Three characters are too few, so asking for the SMS code brings up the message about a
      // code of 16.
      await write(page.getByLabel('Kod bonu'), 'BON');
      await frontButton(page, 'Wyślij mi kod SMS-em').tap();
      await page.getByText('Kod bonu ma 16').waitFor();
    },
  },
  {
    name: 'voucher-sms-code',
    ...teacherReadyToOrder(PaymentId.CARD),
    async go(page) {
      await buy(page);
      // With the full code the same button leads on to the field for the SMS code.
      await write(page.getByLabel('Kod bonu'), TEACHER_VOUCHER.code);
      await frontButton(page, 'Wyślij mi kod SMS-em').tap();
      await page.getByLabel('Kod z SMS-a').waitFor();
    },
  },
  {
    name: 'bank',
    ...readyToOrder({ payment: PaymentId.FAST_TRANSFER }),
    async go(page) {
      // Makes window.open return null, as it does when a browser blocks a new window. The change
      // lives in the current document, so it must come before buying and would be lost on a
      // reload. The void keeps the arrow from returning the stub.
      await page.evaluate(() => void (window.open = () => null));
      await buy(page);
    },
  },
  {
    name: 'bank-unopened',
    ...readyToOrder({ payment: PaymentId.FAST_TRANSFER }),
    async go(page) {
      await page.evaluate(() => void (window.open = () => null));
      await buy(page);
      // Starts like the stop before, but goes on until the drawer offers to open the payment page
      // by hand.
      await seeDrawer(page, /Otwórz stronę płatności/);
    },
  },
  {
    name: 'instalments',
    ...readyToOrder({ payment: PaymentId.INSTALMENTS }),
    async go(page) {
      await buy(page);
      await frontButton(page, 'Wybierz raty i złóż wniosek').tap();
      // The text can occur more than once, and waiting on several matches would throw; the last
      // one is taken.
      await page.getByText('Rata miesięczna').last().waitFor();
    },
  },
  {
    name: 'leasing',
    customer: 'firma@example.test',
    cart: [LAPTOP],
    // Calls reachSummary itself because this stop brings its own customer and cart. The null day
    // leaves the delivery without a chosen date.
    prepare: (api) =>
      reachSummary(api, { payment: PaymentId.LEASING, addresses: [COMPANY_ADDRESS], transport: { day: null } }),
    async go(page) {
      await buy(page);
      await frontButton(page, 'Przejdź do wniosku').waitFor();
    },
  },
  {
    name: 'inpost-pay',
    customer: 'plus@example.test',
    // Just fills the cart: this way of paying starts there, so no address, transport or payment is
    // set beforehand.
    prepare: (api) => addToCart(api, headphonesOf(goods(), 'retailer')),
    async go(page) {
      await page.getByRole('tab', { name: /Koszyk/ }).tap();
      await page.getByRole('button', { name: /InPost Pay/ }).scrollIntoViewIfNeeded();
    },
  },
  {
    name: 'inpost-pay-unbound',
    customer: 'plus@example.test',
    prepare: (api) => addToCart(api, headphonesOf(goods(), 'retailer')),
    async go(page) {
      await page.getByRole('tab', { name: /Koszyk/ }).tap();
      await frontButton(page, 'Kup z InPost Pay').tap();
      await frontButton(page, 'Zamów i zapłać z InPost Pay').waitFor();
      // Although the express order is on offer, the stop takes the ordinary way to delivery, and
      // the drawer appears in response.
      await goOn(page, /^Przejdź do dostawy/);
      await seeDrawer(page, /InPost Pay/);
    },
  },
];
