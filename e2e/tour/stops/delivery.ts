/*
 * Stops on the transport step of the checkout, each with a cart and, where needed, a transport
 * chosen beforehand through the API. A factory puts the usual customer and a cheap product in
 * place, opens the step and then runs the stop's own actions. What a stop shows depends on the
 * product, the chosen transport and the customer, any of which can be replaced. The last two stops
 * are written out because they must set a fault before the step is opened.
 */
import { chooseTransport, type TransportChoice } from '../../../sandbox/checkoutSteps';
import {
  addCarrying,
  addSellersParcel,
  ANNA,
  chooseTile,
  MOUSE,
  openTransportStep,
  tile,
  WASHER,
} from '../../buying/deliverySteps';
import { button, dialog } from '../../locators';
import { write } from '../../finger';
import type { Stop } from '../Stop';

/** Cheap enough for its delivery to cost something; stores 103, 107 and 124 have it. */
const KEYBOARD = 100_339;

/** The transport step with the keyboard in the cart, and with a transport where one is named. */
function step(name: string, choice: TransportChoice | null, go?: Stop['go'], more: Partial<Stop> = {}): Stop {
  // Spreading null adds nothing, so a null choice means no preparation, while an empty object
  // still chooses a transport with the defaults. The extra fields come later and replace the cart,
  // the customer or even prepare; a stop with its own prepare passes null and chooses the
  // transport itself. go stands last, so the opening of the step cannot be replaced.
  return {
    name,
    customer: ANNA,
    cart: [KEYBOARD],
    ...(choice && { prepare: (api) => chooseTransport(api, choice) }),
    ...more,
    async go(page, tools) {
      await openTransportStep(page, { asGuest: 'customer' in more && !more.customer });
      await go?.(page, tools);
    },
  };
}

/**
 * The key has to be there with undefined: it overwrites ANNA in the spread and marks the stop as a
 * guest's.
 */
const guest = { customer: undefined };

export const delivery: Stop[] = [
  step('guest', null, undefined, guest),
  step('courier-plus', { day: 1 }, undefined, { customer: 'plus@example.test' }),
  step('locker', { code: 'inpost', day: 4 }, (page) => tile(page, 'Paczkomat').scrollIntoViewIfNeeded()),
  step(
    'qxbox-offer',
    { code: 'Odbior', point: 103 },
    (page) => button(page, 'Odbierz w automacie QX Box').scrollIntoViewIfNeeded(),
    // A store that has the goods offers them within the hour instead.
    { cart: [MOUSE] },
  ),
  step(
    'one-hour-offer',
    { code: 'Odbior', point: 124 },
    (page) => page.locator('.encouragement').scrollIntoViewIfNeeded(),
    { cart: [MOUSE] },
  ),
  step('one-hour', { code: 'ozg', point: 107 }, (page) => tile(page, 'Odbiór za godzinę').scrollIntoViewIfNeeded()),
  step(
    'two-parcels-incomplete',
    null,
    async (page) => {
      await button(page, 'Przejdź do płatności').tap();
      await page.locator('.no-transport-alert').waitFor();
    },
    {
      async prepare(api) {
        // The transport is chosen while the cart holds a single parcel, and without a pickup
        // point. The seller's parcel is added afterwards, so that choice was not made for it, and
        // going on to payment raises the alert.
        await chooseTransport(api, { code: 'dpd_pickup', point: null });
        await addSellersParcel(api);
      },
    },
  ),
  step('details', null, async (page) => {
    // Several tiles can have a details button; the pattern picks the courier's.
    await button(page, /^Szczegóły.*Kurier/).tap();
    await page.getByText('Rano dostaniesz SMS').waitFor();
  }),
  step(
    'postcode-refused',
    null,
    async (page) => {
      await chooseTile(page, 'Jeszcze dziś');
      await write(page.getByRole('textbox', { name: 'Kod pocztowy' }), '70-100');
      await button(page, 'Sprawdź dostępność').tap();
      await page.getByText('nie obsługuje tego kodu').waitFor();
    },
    guest,
  ),
  step('calendar-courier', {}, async (page) => {
    await button(page, 'Zmień termin').tap();
    await dialog(page, /kurier/).waitFor();
  }),
  step(
    'calendar-locker',
    { code: 'inpost', day: null },
    async (page) => {
      // With day: null no day is chosen yet, so the button says 'Wybierz termin'; in
      // 'calendar-courier', where a day is set, it says 'Zmień termin'.
      await button(page, 'Wybierz termin').tap();
      await button(page, 'Pokaż więcej dni').tap();
    },
    { customer: 'plus@example.test' },
  ),
  step(
    'service-conflict',
    null,
    async (page) => {
      // The washer is prepared with collection and a carrying service, which do not go together;
      // the conflict comes up on the way to payment.
      await button(page, 'Przejdź do płatności').tap();
      await dialog(page, /^Te usługi/).waitFor();
    },
    { cart: [WASHER], prepare: (api) => chooseTransport(api, { code: 'Odbior' }).then(() => addCarrying(api)) },
  ),
  step('qxbox-too-small', null, (page) => dialog(page, /nie zmieści się/).waitFor(), {
    async prepare(api) {
      // The box is chosen while the cart holds just the keyboard, and the washer that does not fit
      // is added after that. The offer's number is the product's times ten, so the keyboard,
      // 100339, would give 1003390.
      await chooseTransport(api, { code: 'Odbior', point: 101, qxBox: true });
      await api('PUT /api/carts/items', { offer_id: WASHER * 10, quantity: 1 });
    },
  }),
  {
    name: 'days-failed',
    isAlone: true,
    customer: ANNA,
    cart: [KEYBOARD],
    prepare: (api) => chooseTransport(api, { day: null }),
    async go(page, { sandbox }) {
      // Set after prepare and before the step opens, so the choice of transport is unaffected and
      // the days fail to load. The status is named here; the faults elsewhere that leave it out
      // are expected as 500.
      await sandbox.fault({ kind: 'status', status: 429, path: '/api/delivery-calendars/*' });
      await openTransportStep(page);
      await page.getByText('nie udało się wczytać terminów').waitFor();
    },
  },
  {
    name: 'failed',
    isAlone: true,
    customer: ANNA,
    cart: [KEYBOARD],
    async go(page, { sandbox }) {
      await sandbox.fault({ kind: 'status', status: 429, path: '/api/carts/transport-groups' });
      await openTransportStep(page);
    },
  },
];
