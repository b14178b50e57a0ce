/*
 * These stops cover the frame of the app: the first start, the home screen, the categories and the
 * loss of connection.
 */
import type { Stop } from '../Stop';

export const shell: Stop[] = [
  { name: 'welcome', isFirstStart: true },
  {
    name: 'onboarding',
    isFirstStart: true,
    async go(page) {
      // Onboarding comes only after entering as a guest.
      await page.getByRole('button', { name: 'Wchodzę jako gość' }).tap();
      await page.getByRole('button', { name: 'Pomiń' }).waitFor();
    },
  },
  { name: 'home', go: (page) => page.getByRole('region', { name: 'Więcej promocji' }).waitFor() },
  {
    name: 'categories',
    async go(page) {
      await page.getByRole('tab', { name: /^Kategorie/ }).tap();
      await page.getByRole('button', { name: /^AGD/ }).first().waitFor();
    },
  },
  { name: 'department', link: '/agd', go: (page) => page.getByRole('button', { name: /^Zmywarki/ }).waitFor() },
  {
    name: 'offline',
    isAlone: true,
    async go(page, { shop }) {
      // Settled before the connection is cut, so that the alert comes from going offline and not
      // from a page still loading.
      await shop.settle();
      await page.context().setOffline(true);
      await page.getByRole('alert').getByRole('heading').waitFor();
    },
  },
];
