/*
 * Lists the stops at the payment step of the checkout, before an order exists. Nearly all are
 * built by atPayment, which supplies a customer, a cart and a preparation, walks to the step and
 * then runs the stop's own action. Preparation happens through the API by way of withChoices and
 * the helpers around it, while the actions work on the page. The login stop is written out by hand
 * because it halts before the step is reached.
 */
import type { Page } from '@playwright/test';
import { PaymentId } from '../../../sandbox/model/payment/paymentMethods';
import { GIFT_CARD_PIN, GiftCardNumber } from '../../../sandbox/seed/giftCards';
import { goOn, leaveCart, reachPayment, seeDrawer, withChoices } from '../../buying/checkoutSteps';
import { seeHeading, tapButton } from '../../account/customerSteps';
import type { Visitor } from '../../Shop';
import type { Stop } from '../Stop';

const AIR_CONDITIONER = 9050;
const KETTLE = 9016;
const SELLERS_GRILL = 9008;

/**
 * No payment is given, so stops prepared this way arrive with none chosen, as the none-chosen stop
 * requires.
 */
const byCourier = withChoices();
const byTransfer = withChoices(PaymentId.FAST_TRANSFER);

/** Anna at the payment step, with an air conditioner unless the stop says otherwise. */
function atPayment(name: string, then?: Stop['go'], situation: Partial<Stop> = {}): Stop {
  // The situation is spread after the defaults, so it can replace the customer, cart or
  // preparation. The go function comes last and wins over one in the situation; a stop's own steps
  // have to be passed as the second argument.
  return {
    name,
    customer: 'anna@example.test',
    cart: [AIR_CONDITIONER],
    prepare: byCourier,
    ...situation,
    async go(page, tools) {
      await reachPayment(page);
      // Without an action the stop ends on the payment step as it was prepared.
      await then?.(page, tools);
    },
  };
}

/**
 * Returns a function instead of acting at once, so the result can be handed to atPayment as the
 * action. Inside a longer action it is called straight away with the page, as in the leasing stop.
 */
const opening = (button: string | RegExp, heading: string | RegExp) => async (page: Page) => {
  await tapButton(page, button);
  await seeDrawer(page, heading);
};

/**
 * Adds the service to the cart line first and makes the checkout choices afterwards, so they are
 * made for a cart that already holds the warranty.
 */
const withWarranty = (serviceId: number, payment: number) => async (api: Visitor) => {
  // Takes the first line of the cart, whose hash ties the service to its product. The cart must
  // not be empty, or the destructuring throws.
  const [{ cart_item: item }] = (await api('GET /api/carts/items')).data.elements;
  await api('PUT /api/carts/services/multiple', [{ serviceId, parentHash: item.hash }]);
  await withChoices(payment, { day: 5 })(api);
};

/**
 * The card is added after the choices, so it applies to a checkout that already has its delivery.
 * One stop uses a card that leaves a rest to pay, the other a card that covers the whole.
 */
const withCard = (number: string) => async (api: Visitor) => {
  await withChoices()(api);
  await api('POST /api/carts/gift-cards', { number, pin: GIFT_CARD_PIN });
};

async function openGiftCards(page: Page) {
  // Ticking the box opens the list of cards, hence the wait for its heading before a caller
  // touches anything in it.
  await page.getByRole('checkbox', { name: 'Karta podarunkowa' }).tap();
  await seeHeading(page, 'Karty podarunkowe');
}

export const payment: Stop[] = [
  {
    name: 'login',
    cart: [KETTLE],
    // No customer is set, so leaving the cart leads to the login screen with its offer to buy as a
    // guest.
    async go(page) {
      await leaveCart(page);
      await page.getByRole('button', { name: 'Kup bez logowania' }).waitFor();
    },
  },
  atPayment('step', undefined, { prepare: byTransfer }),
  atPayment('none-chosen', async (page) => {
    // Tries to go on with no payment chosen. The alert is picked by its text, as the page may show
    // others.
    await goOn(page, 'Przejdź do adresu');
    await page.getByRole('alert').filter({ hasText: 'Wybierz sposób płatności' }).waitFor();
  }),
  atPayment('banks', opening('Zmień bank', 'Wybierz bank'), { prepare: byTransfer }),
  atPayment('details', opening(/^Szczegóły ?: BLIK/, 'BLIK')),
  atPayment('not-offered', (page) => tapButton(page, 'Nie widzisz swojej płatności?'), {
    cart: [SELLERS_GRILL],
  }),
  atPayment('instalments', async (page) => {
    // The space before the colon is optional in the pattern, and the anchors keep it from matching
    // a longer label.
    await tapButton(page, /^Szczegóły i oferta ?: Raty$/);
    await tapButton(page, 'Jak kupić na raty?');
    await page.getByText('Złóż zamówienie.').waitFor();
  }),
  atPayment('leasing', async (page) => {
    await opening(/^Szczegóły i oferta ?: Leasing/, 'Leasing')(page);
    // Searches within the dialog, so a similar button on the page below is not hit. Either word in
    // the label will do, in upper or lower case.
    await page
      .getByRole('dialog')
      .getByRole('button', { name: /kalkulac|przykład/i })
      .tap();
    await seeHeading(page, 'Przykładowa kalkulacja');
  }),
  atPayment(
    'gift-cards',
    async (page) => {
      await openGiftCards(page);
      // Picks the card by the amount in its label.
      await page.getByRole('checkbox', { name: /100,00/ }).tap();
    },
    { cart: [KETTLE, SELLERS_GRILL] },
  ),
  atPayment(
    'gift-cards-seller',
    async (page) => {
      await openGiftCards(page);
      // Goes one level deeper, from the list of cards to the seller's drawer.
      await opening('sprzedaje Quendrix', 'O sprzedawcy')(page);
    },
    { cart: [KETTLE, SELLERS_GRILL] },
  ),
  atPayment(
    'gift-card-form',
    async (page) => {
      await openGiftCards(page);
      await opening('Dodaj kartę', 'Wpisz dane karty')(page);
    },
    { customer: 'plus@example.test' },
  ),
  atPayment('gift-card-rest', undefined, { prepare: withCard(GiftCardNumber.LOOSE_200) }),
  atPayment('gift-card-whole', undefined, { prepare: withCard(GiftCardNumber.LOOSE_5000) }),
  atPayment('sellers-choice', (page) => page.getByRole('dialog').getByRole('radio', { name: 'BLIK' }).tap(), {
    cart: [KETTLE, SELLERS_GRILL],
    prepare: withChoices(PaymentId.CASH_ON_DELIVERY),
  }),
  atPayment(
    'sellers-chosen',
    async (page) => {
      await tapButton(page, 'Zapisz');
      // Waits for the dialog to go before scrolling, so that the stop does not end with it still
      // over the payment step.
      await page.getByRole('dialog').waitFor({ state: 'hidden' });
      await page.getByRole('button', { name: 'Zmień płatność' }).scrollIntoViewIfNeeded();
    },
    { cart: [KETTLE, SELLERS_GRILL], prepare: withChoices([PaymentId.CASH_ON_DELIVERY, PaymentId.FAST_TRANSFER]) },
  ),
  atPayment('with-code', undefined, { cart: [KETTLE, 9006] }),
  atPayment('with-plus', undefined, { cart: [KETTLE, 9029] }),
  atPayment('delivery-day', async (page) => {
    // Choosing leasing here conflicts with the delivery day, which brings up the drawer without a
    // further tap.
    await page.getByRole('radio', { name: 'Leasing' }).tap();
    await seeDrawer(page, /a termin dostawy/);
  }),
  atPayment('split', opening('Przejdź do adresu', 'Podzielić zamówienie?'), {
    cart: [AIR_CONDITIONER, KETTLE],
    prepare: withChoices(PaymentId.BLIK),
  }),
  atPayment('monthly-warranty', opening('Przejdź do adresu', 'Gwarancja płatna co miesiąc'), {
    prepare: withWarranty(41_121, PaymentId.INSTALMENTS_MPS),
  }),
  atPayment('leased-warranty', opening('Przejdź do adresu', 'Leasing nie obejmuje ochrony'), {
    prepare: withWarranty(41_120, PaymentId.LEASING),
  }),
];
