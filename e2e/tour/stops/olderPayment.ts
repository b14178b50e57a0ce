/*
 * Walks the older checkout through its transport, payment and summary steps, each with a factory
 * that makes stops from a name, a last action and changes to the defaults. `prepare` makes the
 * earlier choices through the API, and `go` then taps through the page to the step, so both must
 * agree on what is already chosen. Stops that fail on loading, or take another path, spread a
 * factory's result and put their own `go` over it.
 */
import type { Page } from '@playwright/test';
import { COMPANY_ADDRESS } from '../../../sandbox/checkoutSteps';
import { PaymentId } from '../../../sandbox/model/payment/paymentMethods';
import { reachSummary, type CheckoutChoices } from '../../../sandbox/orderSteps';
import { LAPTOP, SPEAKER } from '../../buying/cartSteps';
import { goOn, leaveCart, reachAddress, reachPayment, seeDrawer, withChoices } from '../../buying/checkoutSteps';
import { WASHER, addCarrying } from '../../buying/deliverySteps';
import { frontButton, heading } from '../../locators';
import type { Visitor } from '../../Shop';
import type { Stop } from '../Stop';

const ANNA = 'anna@example.test';
const COMPANY = 'firma@example.test';
const AIR_CONDITIONER = 9050;

const sections = (page: Page) => page.locator('.transport-step');
const payments = (page: Page) => page.locator('.payments-list');

/** Anna at the transport step. */
function atTransport(name: string, then?: Stop['go'], situation: Partial<Stop> = {}): Stop {
  // `situation` may replace the customer and the cart, but not `go`, which is set after it. There
  // is no default `prepare`, so the step opens with nothing chosen unless a stop brings its own.
  return {
    name,
    customer: ANNA,
    cart: [SPEAKER],
    ...situation,
    async go(page, tools) {
      await leaveCart(page);
      await sections(page).waitFor();
      await then?.(page, tools);
    },
  };
}

/**
 * `hasText` matches part of the text in any case, so 'Paczkomat' is enough for a longer label, and
 * `first` settles several matches.
 */
const chooseTransport = (page: Page, name: string) => page.locator('.choice', { hasText: name }).first().tap();

export const olderTransport: Stop[] = [
  atTransport('step'),
  atTransport('store', undefined, { prepare: withChoices(undefined, { code: 'Odbior' }) }),
  atTransport('locker-map', async (page) => {
    await chooseTransport(page, 'Paczkomat');
    // Leaflet puts this class on a tile once its picture has loaded, so the stop does not end on
    // an empty grey map.
    await page.locator('.leaflet-tile-loaded').first().waitFor();
  }),
  atTransport(
    'foreign-number',
    async (page) => {
      await goOn(page, 'Przejdź do płatności');
      await seeDrawer(page, /numer/);
    },
    {
      // Goes through the whole checkout by API with a German number and a locker, so that going on
      // from the transport step meets the conflict. The spread copies the company's address before
      // changing the phone, which leaves the shared constant as it was.
      prepare: (api) =>
        reachSummary(api, {
          payment: PaymentId.BLIK,
          transport: { code: 'inpost' },
          addresses: [{ ...COMPANY_ADDRESS, phone_prefix: '+49', phone: '15112345678' }],
        }),
    },
  ),
  atTransport(
    'services',
    async (page) => {
      await goOn(page, 'Przejdź do płatności');
      await page.getByRole('dialog').filter({ hasText: 'Wniesienie' }).waitFor();
    },
    {
      cart: [WASHER],
      // Carrying is added first and collection in the store is chosen afterwards, so the cart
      // holds a service that the chosen transport then calls into question. `withChoices` only
      // returns a function, which is why it is called again with `api`.
      async prepare(api) {
        await addCarrying(api);
        await withChoices(undefined, { code: 'Odbior' })(api);
      },
    },
  ),
  {
    ...atTransport('failed'),
    expectedErrors: [/500/],
    // The inherited `go` would wait for the transport sections, which never appear when their
    // request fails. The fault has to be set before leaving the cart.
    async go(page, { sandbox }) {
      await sandbox.fault({ kind: 'status', path: '/api/carts/transport-groups' });
      await leaveCart(page);
      await page.getByText('Nie udało się wczytać sposobów dostawy').waitFor();
    },
  },
];

/** Anna at the payment step, with an air conditioner by courier unless the stop says otherwise. */
function atPayment(name: string, then?: Stop['go'], situation: Partial<Stop> = {}): Stop {
  // As with `atTransport`, `situation` wins over the defaults and `go` over `situation`. A stop
  // that passes its own `prepare` also loses the default courier and must choose the transport
  // itself.
  return {
    name,
    customer: ANNA,
    cart: [AIR_CONDITIONER],
    prepare: withChoices(),
    ...situation,
    async go(page, tools) {
      await reachPayment(page);
      await then?.(page, tools);
    },
  };
}

const choosePayment = (page: Page, name: string) => payments(page).getByText(name, { exact: true }).tap();

/**
 * Takes the service and payment now and returns a `prepare` for later. It reads the first item of
 * the cart and hangs the service on it by its hash, then chooses the payment. The cart must not be
 * empty: destructuring a missing first element throws.
 */
const withWarranty = (serviceId: number, payment: number) => async (api: Visitor) => {
  const [{ cart_item: item }] = (await api('GET /api/carts/items')).data.elements;
  await api('PUT /api/carts/services/multiple', [{ serviceId, parentHash: item.hash }]);
  await withChoices(payment, { day: 5 })(api);
};

/**
 * Returns a function, so it can serve as a stop's whole last action or be called at once with
 * `page`, as `bank-missing` does.
 */
const goingOn = (question: string | RegExp) => async (page: Page) => {
  await goOn(page, 'Przejdź do adresu');
  await seeDrawer(page, question);
};

export const olderPayment: Stop[] = [
  atPayment('step'),
  atPayment('description', async (page) => {
    await frontButton(page, /^Szczegóły\s*: BLIK/).tap();
    await seeDrawer(page, 'BLIK');
  }),
  atPayment(
    'banks',
    async (page) => {
      await choosePayment(page, 'Szybki przelew');
      await seeDrawer(page, /bank/i);
    },
    { customer: undefined },
  ),
  atPayment(
    'bank-missing',
    async (page) => {
      // Closing the list with Escape leaves the transfer chosen but no bank, and going on then
      // asks for one.
      await choosePayment(page, 'Szybki przelew');
      await seeDrawer(page, /bank/i);
      await page.keyboard.press('Escape');
      await goingOn('Szybki przelew: wybierz bank')(page);
    },
    { customer: undefined },
  ),
  atPayment('leasing-person', async (page) => {
    await choosePayment(page, 'Leasing');
    await seeDrawer(page, 'Leasing jest dla firm');
  }),
  atPayment('leasing-warranty', goingOn('Leasing nie obejmuje ochrony'), {
    prepare: withWarranty(41_120, PaymentId.LEASING),
  }),
  atPayment('instalment-warranty', goingOn(/ochron|gwarancj|rat/i), {
    prepare: withWarranty(41_121, PaymentId.INSTALMENTS_MPS),
  }),
  atPayment('instalment-info', goingOn('Płatność na raty'), {
    prepare: withChoices(PaymentId.INSTALMENTS, { day: 5 }),
  }),
  atPayment(
    'pro-forma',
    async (page) => {
      // BLIK is already chosen by `prepare`, so tapping the traditional transfer is a real change
      // of payment, and that opens the question. The customer and address are a company's.
      await choosePayment(page, 'Przelew tradycyjny');
      await seeDrawer(page, 'Czy chcesz fakturę pro forma?');
    },
    {
      customer: COMPANY,
      prepare: (api) => reachSummary(api, { payment: PaymentId.BLIK, addresses: [COMPANY_ADDRESS] }),
    },
  ),
  atPayment('gift-cards', async (page) => {
    await page.getByRole('checkbox', { name: 'Karta podarunkowa' }).tap();
    await page.getByText('Zaznacz karty').waitFor();
  }),
  atPayment(
    'gift-card-new',
    async (page) => {
      // Without a customer there are no saved cards to tick, unlike in `gift-cards`, so the way
      // leads through the button for adding one.
      await page.getByRole('checkbox', { name: 'Karta podarunkowa' }).tap();
      await frontButton(page, 'Dodaj kartę').tap();
      await seeDrawer(page, /kart/i);
    },
    { customer: undefined },
  ),
  {
    ...atPayment('failed'),
    expectedErrors: [/500/],
    async go(page, { sandbox }) {
      // Ahead of the cart, which asks for them too.
      await sandbox.fault({ kind: 'status', path: '/api/carts/payment-groups*' });
      await leaveCart(page);
      await goOn(page, 'Przejdź do płatności');
      await page.getByText('Nie udało się wczytać').waitFor();
    },
  },
];

const summary = (page: Page) => page.locator('.cart-summary');

/**
 * Although `prepare` has made the choices through the API, the page still passes the address step.
 * The heading is looked for inside the summary only, so the same words elsewhere do not count.
 */
async function openSummary(page: Page) {
  await reachAddress(page);
  await goOn(page, 'Przejdź do podsumowania');
  await heading(summary(page), 'Twoje dane').waitFor();
}

function atSummary(name: string, choices: CheckoutChoices, then?: Stop['go'], situation: Partial<Stop> = {}): Stop {
  // `choices` feeds the default `prepare`; a `prepare` given in `situation` would replace it and
  // leave them unused. `go` again comes last.
  return {
    name,
    customer: ANNA,
    cart: [SPEAKER],
    prepare: (api) => reachSummary(api, choices),
    ...situation,
    async go(page, tools) {
      await openSummary(page);
      await then?.(page, tools);
    },
  };
}

async function buy(page: Page) {
  await frontButton(page, /^(Kupuję|Zamawiam)/).tap();
}

export const olderSummary: Stop[] = [
  atSummary('locker', { payment: PaymentId.BLIK, transport: { code: 'inpost', day: null } }),
  {
    ...atSummary('refused', { payment: PaymentId.WIRE_TRANSFER, transport: { day: 5 } }),
    cart: [{ offer: 90_090, quantity: 2 }],
    expectedErrors: [/409/],
    // Two refusals are met here. The cart already opens the one about ordering by phone, and it
    // must be closed before the checkout can go on; trying to reach the summary then brings it
    // back together with the second.
    async go(page) {
      await page.getByRole('tab', { name: /^Koszyk/ }).tap();
      await seeDrawer(page, /telefonicznie/);
      await page.keyboard.press('Escape');
      await reachAddress(page);
      await goOn(page, 'Przejdź do podsumowania');
      // The cart says both at once.
      await heading(page, 'Nie możemy przyjąć tego zamówienia').waitFor();
      // The phone drawer is in front, so Escape closes it first and uncovers the refusal. Waiting
      // for the heading beforehand makes sure that both are there by then.
      await seeDrawer(page, /telefonicznie/);
      await page.keyboard.press('Escape');
      await seeDrawer(page, 'Nie możemy przyjąć tego zamówienia');
    },
  },
  atSummary('day', { payment: PaymentId.FAST_TRANSFER }, async (page) => {
    await frontButton(page, 'Zmień termin').tap();
    await heading(page, 'Dzień dostawy').waitFor();
  }),
  {
    ...atSummary('transfer', { payment: PaymentId.WIRE_TRANSFER, transport: { day: 5 } }, async (page) => {
      // This places an order, which changes what the customer has, and the stop is marked
      // `isAlone`.
      await buy(page);
      await page.getByText('Dane do przelewu').first().waitFor();
    }),
    isAlone: true,
  },
  {
    ...atSummary('instalments-form', { payment: PaymentId.INSTALMENTS_FORM }),
    controls: { instalment_form_enabled: '1' },
    isAlone: true,
    // Needs its own path because an extra 'Rozumiem, dalej' stands between the payment and the
    // address, which `openSummary` does not tap. The drawer must be confirmed before the address
    // step can be left.
    async go(page) {
      await reachPayment(page);
      await goOn(page, 'Przejdź do adresu');
      await frontButton(page, 'Rozumiem, dalej').tap();
      await goOn(page, 'Przejdź do podsumowania');
      await buy(page);
      await page.getByText('Rata miesięczna').last().waitFor();
    },
  },
  {
    ...atSummary(
      'leasing-countdown',
      { payment: PaymentId.LEASING, addresses: [COMPANY_ADDRESS], transport: { day: null } },
      async (page) => {
        // Replaces `window.open` before the tap that would use it, so no second window takes over
        // and the countdown stays on this page. `void` keeps the assigned function from being the
        // result that `evaluate` has to send back.
        await page.evaluate(() => void (window.open = () => null));
        await buy(page);
        await frontButton(page, 'Przejdź do wniosku').tap();
        await page.getByRole('timer').waitFor();
        await frontButton(page, 'Zamknij').tap();
        // After closing the countdown any drawer with a title will do, as the pattern matches a
        // single character.
        await seeDrawer(page, /./);
      },
      { customer: COMPANY, cart: [LAPTOP] },
    ),
    isAlone: true,
  },
];
