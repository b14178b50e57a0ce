/*
 * Stops on a customer's page of discount codes: the general list with its sorting and help, the
 * customer's own codes, and the empty and failed versions. One helper opens the page and a second
 * goes on to the tab of own codes; the stops then wait for their own result. Empty lists come from
 * a customer without codes or a replaced answer, failures from sandbox faults.
 */
import type { Page } from '@playwright/test';
import { openAccount, seeHeading, tapButton } from '../../account/customerSteps';
import { tab } from '../../locators';
import type { Stop } from '../Stop';

const ANNA = 'anna@example.test';

/**
 * The sentence awaited here has to show even when there are no codes or they fail to load, since
 * those stops pass through here as well.
 */
async function openCoupons(page: Page) {
  await openAccount(page);
  await tapButton(page, 'Kody rabatowe');
  await page.getByText('Skopiuj kod i wklej go w koszyku').waitFor();
}

/**
 * Nothing is awaited after the tap, because the tab holds either codes or a heading that there are
 * none.
 */
async function openOwn(page: Page) {
  await openCoupons(page);
  await tab(page, 'Tylko Twoje').tap();
}

export const coupons: Stop[] = [
  { name: 'general', customer: ANNA, go: openCoupons },
  {
    name: 'sorting',
    customer: ANNA,
    async go(page) {
      await openCoupons(page);
      await tapButton(page, 'Sortuj kody');
      await page.getByText('Ważne najdłużej').waitFor();
    },
  },
  {
    name: 'help',
    customer: ANNA,
    async go(page) {
      await openCoupons(page);
      await tapButton(page, 'Pomoc');
      await seeHeading(page, 'Jak użyć kodu?');
    },
  },
  {
    name: 'help-failed',
    customer: ANNA,
    isAlone: true,
    expectedErrors: [/500.*pages/],
    // Covers the help's content alone, so the codes still load and openCoupons gets through.
    prepare: (api) => api('POST /_sandbox/faults', { kind: 'status', path: '/api/pages*' }),
    async go(page) {
      await openCoupons(page);
      await tapButton(page, 'Pomoc');
      await seeHeading(page, 'Nie udało się wczytać pomocy');
    },
  },
  {
    name: 'individual',
    customer: ANNA,
    consent: 'given',
    async go(page) {
      await openOwn(page);
      await page.getByText('WRACAM-25').waitFor();
    },
  },
  {
    name: 'none-individual',
    customer: 'plus@example.test',
    async go(page) {
      await openOwn(page);
      await seeHeading(page, 'Nie masz własnych kodów');
    },
  },
  {
    name: 'none',
    customer: ANNA,
    isAlone: true,
    async go(page) {
      // Registered before the page is opened, as a route does not affect requests already sent.
      // The empty list is answered in the browser, and the sandbox never sees the request.
      await page.route('**/promotion-codes*', (route) => route.fulfill({ json: [] }));
      await openCoupons(page);
      await seeHeading(page, 'Nie mamy teraz kodów');
    },
  },
  {
    name: 'failed',
    customer: ANNA,
    expectedErrors: [/500.*promotion-codes/],
    // The star takes in whatever lies directly under actions; the request that fails in this stop
    // is the one for promotion-codes, as the expected error shows.
    prepare: (api) => api('POST /_sandbox/faults', { kind: 'status', path: '/api/promotions/actions/*' }),
    async go(page) {
      await openCoupons(page);
      await seeHeading(page, 'Nie udało się wczytać kodów');
    },
  },
];
