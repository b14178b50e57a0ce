/*
 * Walks to the address step of the checkout and shows its forms, drawers and messages. `atAddress`
 * builds the stops from shared defaults: it reaches the step first and then runs the stop's own
 * actions, if it has any. What is bought, and how it is paid for and delivered, is settled
 * beforehand through `cart` and `prepare`, because the step looks different for each choice.
 */
import { expect, type Page } from '@playwright/test';
import { PaymentId } from '../../../sandbox/model/payment/paymentMethods';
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
  unfold,
} from '../../buying/checkoutSteps';
import { tapButton } from '../../account/customerSteps';
import type { Stop } from '../Stop';

/**
 * Used both as a plain cart entry and, times ten, as an `offer`: the `split-payment` stop puts
 * offer 90500 in the cart six times.
 */
const AIR_CONDITIONER = 9050;
const NEXT = 'Przejdź do podsumowania';

const withBlik = withChoices(PaymentId.BLIK);

/** Anna at the address step, with a kettle by courier unless the stop says otherwise. */
function atAddress(name: string, then?: Stop['go'], situation: Partial<Stop> = {}): Stop {
  // `situation` comes after the defaults, so `{ cart: [AIR_CONDITIONER] }` replaces the kettle but
  // keeps Anna and BLIK, and an explicit `customer: undefined` takes Anna away. `go` comes last,
  // so a `go` given in `situation` would be lost; pass the actions as `then`.
  return {
    name,
    customer: 'anna@example.test',
    cart: [9016],
    prepare: withBlik,
    ...situation,
    async go(page, tools) {
      await reachAddress(page);
      await then?.(page, tools);
    },
  };
}

/**
 * Returns the action instead of running it, so that it can be handed to `atAddress` as `then`.
 */
const choosing = (type: string, heading: string | RegExp) => async (page: Page) => {
  await page.getByRole('radio', { name: type }).tap();
  await seeDrawer(page, heading);
};

async function openBook(page: Page) {
  await tapButton(page, 'Wybierz z zapisanych adresów');
  await page.getByText('Adres domyślny').waitFor();
}

const SAME_DAY = { prepare: withChoices(PaymentId.BLIK, { code: 'delivery_today' }) };

/**
 * Fills in Ola's address with only the postcode changed. The drawer is recognised by that same
 * postcode, so the two must change together.
 */
async function moveOutOfReach(page: Page) {
  await fill(addressForm(page), { ...OLA, 'Kod pocztowy': '90-001' });
  await acceptRegulations(page);
  await goOn(page, NEXT);
  await seeDrawer(page, /90-001/);
}

export const address: Stop[] = [
  {
    ...atAddress('failed'),
    expectedErrors: [/500/],
    // Replaces the `go` from `atAddress`, which would reach the form before a fault could be set.
    // Here the fault is set first and the form is asked for afterwards.
    async go(page, { sandbox }) {
      await sandbox.fault({ kind: 'status', path: '/api/carts/consents/form' });
      await reachPayment(page);
      await goOn(page, 'Przejdź do adresu');
      await page.getByText('Nie udało się wczytać formularza').waitFor();
    },
  },
  atAddress('step'),
  atAddress(
    'mistakes',
    async (page) => {
      await goOn(page, NEXT);
      await page.locator('.has-error').first().waitFor();
    },
    { customer: undefined },
  ),
  atAddress('company', async (page) => {
    await page.getByRole('radio', { name: 'Firma' }).tap();
    await fill(addressForm(page), { NIP: '1234563218' });
  }),
  atAddress(
    'invoice',
    async (page) => {
      await page.getByRole('radio', { name: 'Firma' }).tap();
      await page.getByRole('switch', { name: 'Dodaj odbiorcę faktury' }).tap();
      // A plain `scrollIntoView` brings the heading to the top even if it is already visible,
      // where `scrollIntoViewIfNeeded` would leave the page as it is.
      await page.getByRole('heading', { name: 'Dokument sprzedaży' }).evaluate((heading) => heading.scrollIntoView());
    },
    { prepare: withChoices(PaymentId.WIRE_TRANSFER, { day: 5 }) },
  ),
  atAddress('abroad', async (page) => {
    await (await unfold(addressForm(page))).getByLabel('Kraj').tap();
    await page.getByText('Niemcy (DE)').tap();
    await page.getByText('Dostarczamy tylko w Polsce').scrollIntoViewIfNeeded();
  }),
  atAddress(
    'installation',
    async (page) => {
      await page.getByRole('radio', { name: 'Nie, podam inny adres' }).tap();
    },
    { cart: [AIR_CONDITIONER] },
  ),
  atAddress('instalments', undefined, { cart: [AIR_CONDITIONER], prepare: withChoices(PaymentId.INSTALMENTS_MPS) }),
  atAddress('book', openBook),
  atAddress('book-removal', async (page) => {
    await openBook(page);
    await tapButton(page, /^Opcje adresu/);
    await seeDrawer(page, 'Opcje adresu');
    await tapButton(page, 'Usuń adres');
    await seeDrawer(page, 'Usunąć ten adres?');
  }),
  atAddress('leasing-person', choosing('Osoba prywatna', 'Leasing jest tylko dla firm'), {
    cart: [AIR_CONDITIONER],
    prepare: withChoices(PaymentId.LEASING),
  }),
  atAddress('split-payment', choosing('Firma', /podzielonej płatności/), {
    cart: [{ offer: AIR_CONDITIONER * 10, quantity: 6 }],
  }),
  atAddress(
    'polish-number',
    async (page) => {
      // `force` skips Playwright's checks that the field can be acted on, so the tap is sent even
      // if the field is disabled or covered.
      await (await unfold(addressForm(page))).getByLabel('Kierunkowy').tap({ force: true });
      await seeDrawer(page, 'Potrzebny jest polski numer');
    },
    { prepare: withChoices(PaymentId.BLIK, { code: 'inpost' }) },
  ),
  atAddress('zabka', undefined, { prepare: withChoices(PaymentId.BLIK, { code: 'dpd_pudo_zabka' }) }),
  atAddress('postcode-out-of-reach', moveOutOfReach, SAME_DAY),
  atAddress(
    'new-day',
    async (page) => {
      await moveOutOfReach(page);
      await tapButton(page, 'Zmień termin dostawy');
      await seeDrawer(page, /^Kiedy/);
      // Changing the day must leave the customer at the address step, with the form still there
      // behind the drawer.
      await expect(addressForm(page)).toBeVisible();
    },
    SAME_DAY,
  ),
];
