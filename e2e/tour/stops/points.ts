/*
 * Lists the stops for choosing a pickup point, finding a store and checking which stores hold a
 * product. The checkout stops come from modal, which sets the transport through the API, opens the
 * transport step and its map, and hands over to an optional action. The finder and availability
 * stops need no checkout and drive the page directly.
 */
import type { Page } from '@playwright/test';
import { chooseTransport, type TransportChoice } from '../../../sandbox/checkoutSteps';
import {
  ANNA,
  findInStores,
  MOUSE,
  ONLY_IN_STORES,
  openStoreFinder,
  openTransportStep,
  searchFor,
} from '../../buying/deliverySteps';
import { button, tab } from '../../locators';
import { write } from '../../finger';
import type { Stop } from '../Stop';

/** The modal in which the transport's point is chosen. */
function modal(name: string, choice: TransportChoice, go?: (page: Page) => Promise<unknown>): Stop {
  return {
    name,
    customer: ANNA,
    cart: [MOUSE],
    // The null day is a default that a choice may override: { code: 'inpost' } becomes { day:
    // null, code: 'inpost' }. A null point is passed on explicitly, which differs from leaving the
    // point out.
    prepare: (api) => chooseTransport(api, { day: null, ...choice }),
    async go(page) {
      await openTransportStep(page);
      // Accepts both wordings, so stops with and without a chosen point can share this step.
      await button(page, /^(Wybierz|Zmień) punkt/).tap();
      // Depending on zoom and density the map may show pins or clusters, so either one proves that
      // the points have arrived.
      await page.locator('.map-pin, .map-cluster').first().waitFor();
      await go?.(page);
    },
  };
}

async function selectInList(page: Page) {
  await tab(page, 'Lista').tap();
  // Selects the first entry, whichever point that is, so the stop does not depend on a certain
  // one.
  await page.locator('.pos-item .choice').first().tap();
}

/**
 * Serves both as the action given to modal and as a step inside the finder-store stop.
 */
const details = (page: Page) => page.getByRole('dialog', { name: 'Szczegóły punktu' }).waitFor();

export const points: Stop[] = [
  modal('lockers', { code: 'inpost', point: null }),
  modal('locker-details', { code: 'inpost' }, details),
  modal('orlen-list', { code: 'orlen_pickup_point', point: null }, selectInList),
  modal('zabka', { code: 'dpd_pudo_zabka' }, details),
  modal('remembered', { code: 'dpd_pickup', point: null }, async (page) => {
    // Clears the search first, because the recent points are suggested when the empty field is
    // tapped.
    await button(page, 'Wyczyść').tap();
    await page.getByRole('search').getByRole('textbox').tap();
    await page.getByText('Ostatnio wybierane').waitFor();
  }),
  modal('stores-list', { code: 'Odbior', point: null }, selectInList),
  modal('one-hour-list', { code: 'ozg', point: null }, selectInList),
  modal('qxbox-details', { code: 'Odbior', point: 101, qxBox: true }, details),
  { name: 'finder', go: openStoreFinder },
  {
    name: 'finder-hints',
    async go(page) {
      await openStoreFinder(page);
      // Three letters are enough to bring up the hint; the stop ends without choosing it.
      await write(page.getByRole('search').getByRole('textbox'), 'Gda');
      await button(page, /Gdańsk/).waitFor();
    },
  },
  {
    name: 'finder-store',
    async go(page) {
      await openStoreFinder(page);
      await searchFor(page, 'Łódź');
      await page.locator('.map-pin').first().tap();
      await details(page);
      // Waits for a distance in brackets, such as "(12,5 km)". The \s also matches a non-breaking
      // space, and the first match is taken because there may be several.
      await page
        .getByText(/\([\d,]+\skm\)/)
        .first()
        .waitFor();
    },
  },
  {
    name: 'availability',
    product: ONLY_IN_STORES,
    async go(page) {
      await findInStores(page, '00-892');
      await button(page, 'Godziny otwarcia').first().tap();
    },
  },
  {
    name: 'availability-failed',
    isAlone: true,
    product: ONLY_IN_STORES,
    async go(page, { sandbox }) {
      // Must precede the search, since that is what asks for the nearby stores.
      await sandbox.fault({ kind: 'status', status: 429, path: '/api/product-offers/*/nearby-pos' });
      await findInStores(page, 'Warszawa');
      await page.getByText('Nie udało się sprawdzić').waitFor();
    },
  },
];
