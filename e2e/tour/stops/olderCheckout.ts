/*
 * Walks the older cart and the older address step through their usual, refused and failed states.
 * What a stop needs in the cart and which choices are already made is declared in `cart` and
 * `prepare`, so `go` only has to reach the screen and do the last taps. Two factories do the
 * shared work: `opening` makes a `go` for a dialog in the cart, and `atAddress` makes a whole stop
 * at the address step.
 */
import type { Page } from '@playwright/test';
import { PaymentId } from '../../../sandbox/model/payment/paymentMethods';
import { tapButton } from '../../account/customerSteps';
import {
  GIFTED,
  LAPTOP,
  LAST_KETTLE,
  scrollToTotals,
  showCart,
  SPEAKER,
  WITH_CODE,
  withCodes,
} from '../../buying/cartSteps';
import {
  acceptRegulations,
  addressForm,
  fill,
  goOn,
  OLA,
  reachAddress,
  reachPayment,
  seeDrawer,
  withChoices,
} from '../../buying/checkoutSteps';
import { exactButton } from '../../locators';
import type { Stop } from '../Stop';

const PHONE = 9018;
const E_CODE = 9006;
const WASHER = 100_001;
const AIR_CONDITIONER = 9050;
const BIG_TELEVISION = 1_001_860;
/** It becomes dearer soon. */
const FRIDGE = 100_041;

/** In the cart, after this button, this dialog. */
function opening(title: string | RegExp, button?: string | RegExp): Stop['go'] {
  // Without `button` the dialog must open by itself once the cart is shown, as in `first-gift`.
  // With it, only the first matching button is tapped, so several lines in the cart do no harm.
  return async (page, tools) => {
    await showCart(page, tools);
    if (button) await exactButton(page, button).first().tap();
    await seeDrawer(page, title);
  };
}

async function openServices(page: Page) {
  await page.getByRole('button', { name: 'Usługi', exact: true }).first().tap();
}

export const olderCart: Stop[] = [
  { name: 'empty', go: showCart },
  { name: 'lines', cart: [WASHER, { offer: 90_170, quantity: 2 }, FRIDGE], go: showCart },
  { name: 'gifts', cart: [GIFTED.oneOfThree, WITH_CODE], go: showCart },
  {
    name: 'code-and-parcel',
    cart: [SPEAKER, E_CODE],
    // A speaker and a code share the cart, and the awaited sentence about sending codes shows that
    // the cart tells them apart.
    async go(page, tools) {
      await showCart(page, tools);
      await page.getByText(/^E-kody wyślemy/).waitFor();
    },
  },
  {
    name: 'totals',
    cart: [SPEAKER, LAPTOP],
    prepare: withCodes('WITAJ5'),
    async go(page, tools) {
      await showCart(page, tools);
      await scrollToTotals(page);
    },
  },
  { name: 'first-gift', cart: [GIFTED.firstGeneration], go: opening(/Gratis|promocj/i) },
  { name: 'remove', cart: [SPEAKER], go: opening('Usunąć produkt z koszyka?', /^Usuń z koszyka/) },
  { name: 'refused', cart: [LAST_KETTLE], go: opening('Nie możemy tego zrobić', 'Zwiększ liczbę sztuk') },
  {
    name: 'services',
    customer: 'anna@example.test',
    cart: [PHONE],
    async go(page, tools) {
      await showCart(page, tools);
      await openServices(page);
      await page.getByText('Ochrona ekranu').waitFor();
    },
  },
  {
    name: 'too-many',
    isAlone: true,
    customer: 'anna@example.test',
    cart: [{ offer: BIG_TELEVISION, quantity: 37 }],
    prepare: withChoices(PaymentId.WIRE_TRANSFER, { day: 5 }),
    // The 37 televisions get as far as the address form, and the refusal comes only on going on to
    // the summary. The form and the regulations therefore have to be completed first, or their own
    // errors would stop the way there.
    async go(page) {
      await reachAddress(page);
      await fill(addressForm(page), OLA);
      await acceptRegulations(page);
      await goOn(page, 'Przejdź do podsumowania');
      await seeDrawer(page, 'Nie możemy przyjąć tego zamówienia');
    },
  },
  {
    name: 'failed',
    expectedErrors: [/500.*GET .*step\/list/],
    cart: [SPEAKER],
    // The fault is set here because `go` is the plain `showCart`, which has no place for it before
    // the cart loads.
    prepare: (api) => api('POST /_sandbox/faults', { kind: 'status', path: '/api/mp/carts/step/*' }),
    go: showCart,
  },
];

/** Anna at the address step, with a kettle by courier unless the stop says otherwise. */
function atAddress(name: string, then?: Stop['go'], situation: Partial<Stop> = {}): Stop {
  // The order of the properties matters. `situation` comes after the defaults and replaces them,
  // so `customer: undefined` in `mistakes` removes Anna. `go` comes after `situation`, so one
  // passed in there would be lost; a stop that needs its own spreads the result and adds it, as
  // `failed` does.
  return {
    name,
    customer: 'anna@example.test',
    cart: [LAST_KETTLE],
    prepare: withChoices(PaymentId.BLIK),
    ...situation,
    async go(page, tools) {
      await reachAddress(page);
      await then?.(page, tools);
    },
  };
}

const tapSwitch = (page: Page, name: string) => page.getByRole('switch', { name }).tap();

export const olderAddress: Stop[] = [
  atAddress('step'),
  atAddress(
    'locker',
    (page) => page.locator('.address-card .point').evaluate((point) => point.scrollIntoView({ block: 'center' })),
    {
      prepare: withChoices(PaymentId.BLIK, { code: 'inpost', day: null }),
    },
  ),
  atAddress(
    'mistakes',
    async (page) => {
      // With no customer the form starts without saved data, and going on marks its fields.
      // Several can be marked, hence `first`.
      await goOn(page, 'Przejdź do podsumowania');
      await page.locator('.has-error').first().waitFor();
    },
    { customer: undefined },
  ),
  atAddress(
    'company',
    async (page) => {
      // The company radio comes first, because the tax number and the further switches belong to
      // its form. Each switch then opens one more part, so the screen shows the form at its
      // longest.
      await page.getByRole('radio', { name: 'Firma' }).tap();
      // The number passes the NIP check: the weighted sum of its first nine digits is 118, and 118
      // modulo 11 gives 8, its last digit. A made-up number would usually fail.
      await fill(addressForm(page), { NIP: '1234563218' });
      await tapSwitch(page, 'Inny adres dostawy');
      await tapSwitch(page, 'Inne dane na fakturze');
      await tapSwitch(page, 'Dodaj odbiorcę faktury');
    },
    { prepare: withChoices(PaymentId.WIRE_TRANSFER, { day: 5 }) },
  ),
  atAddress('installation', (page) => page.getByRole('radio', { name: 'Pod innym adresem' }).tap(), {
    cart: [AIR_CONDITIONER],
  }),
  atAddress('book', async (page) => {
    await tapButton(page, 'Wybierz z zapisanych adresów');
    await seeDrawer(page, 'Wybierz z zapisanych adresów');
  }),
  atAddress(
    'leasing-person',
    async (page) => {
      // Leasing is already chosen by `prepare`, so turning to a private person contradicts it and
      // opens the drawer. `paypo-company` is the same conflict the other way round.
      await page.getByRole('radio', { name: 'Osoba prywatna' }).tap();
      await seeDrawer(page, 'Ta płatność jest tylko dla firm');
    },
    { cart: [AIR_CONDITIONER], prepare: withChoices(PaymentId.LEASING) },
  ),
  atAddress(
    'paypo-company',
    async (page) => {
      await page.getByRole('radio', { name: 'Firma' }).tap();
      await seeDrawer(page, 'Ta płatność jest tylko dla osób prywatnych');
    },
    { prepare: withChoices(PaymentId.PAYPO) },
  ),
  {
    ...atAddress('failed'),
    expectedErrors: [/500/],
    // Replaces the inherited `go`, which reaches the address step before anything else could run.
    // Here the fault is in place first, and the last step is taken by hand from the payment step
    // because the form will not load.
    async go(page, { sandbox }) {
      await sandbox.fault({ kind: 'status', path: '/api/carts/consents/form' });
      await reachPayment(page);
      await goOn(page, 'Przejdź do adresu');
      await page.getByText('Nie udało się wczytać formularza').waitFor();
    },
  },
];
