/*
 * Visits the screens about notifications: the invitation after a first login, the request for
 * consent, the inbox in its various states and the rating of the app. The inbox stops differ
 * mainly in their customer, one having messages and the other none. The last stop checks that the
 * chat and the bar of last viewed products are on the page together.
 */
import { logIn, tapButton } from '../../account/customerSteps';
import { notification, openInbox, openRating, requestDrawer } from '../../account/notificationSteps';
import { takePhone } from '../../buying/orderSteps';
import { button, exactButton, heading } from '../../locators';
import { rememberProducts } from '../../shopping/recommendationSteps';
import type { Stop } from '../Stop';

const REGULAR = 'stala@example.test';
const ANNA = 'anna@example.test';

export const notifications: Stop[] = [
  {
    name: 'slide',
    isFirstStart: true,
    async go(page) {
      await exactButton(page, 'Zaloguj się').tap();
      await logIn(page, ANNA);
      await heading(page, 'Nie przegap okazji').waitFor();
    },
  },
  {
    name: 'request',
    customer: ANNA,
    isAsked: true,
    isAlone: true,
    // The phone is set to Android first, and the drawer is then awaited without any tap, so it has
    // to open by itself.
    async go(page) {
      await takePhone(page, 'android');
      await requestDrawer(page).waitFor();
    },
  },
  {
    name: 'inbox',
    customer: REGULAR,
    async go(page) {
      await openInbox(page);
      await notification(page, /^Tydzień prania/).waitFor();
    },
  },
  {
    name: 'settings',
    customer: REGULAR,
    async go(page) {
      await openInbox(page);
      await button(page, 'Ustawienia aplikacji').first().tap();
      await page.getByRole('switch').waitFor();
    },
  },
  {
    name: 'inbox-failed',
    customer: REGULAR,
    isAlone: true,
    expectedErrors: [/500/],
    // `settle` comes before the fault, so that the failure is kept for the request the inbox makes
    // and not spent on earlier loading. Setting it after `openInbox` would be too late.
    async go(page, { shop, sandbox }) {
      await shop.settle();
      await sandbox.fault({ kind: 'status', status: 500, path: '/api/customers/push-notifications*' });
      await openInbox(page);
      await heading(page, 'Nie udało się wczytać powiadomień').waitFor();
    },
  },
  {
    name: 'inbox-empty',
    customer: ANNA,
    async go(page) {
      await openInbox(page);
      await heading(page, 'Nie masz jeszcze powiadomień').waitFor();
    },
  },
  { name: 'rating', customer: ANNA, go: openRating },
  {
    name: 'feedback',
    customer: ANNA,
    async go(page) {
      await openRating(page);
      await tapButton(page, 'Nie bardzo');
      await page.getByLabel('Co możemy poprawić').last().waitFor();
    },
  },
  {
    name: 'chat-above-last-viewed',
    consent: 'given',
    prepare: rememberProducts([100_001, 9018, 100_200, 100_300], []),
    // Both elements are awaited because the stop shows how one sits above the other. The bar has
    // products to show because `prepare` remembers four of them.
    async go(page) {
      await page.locator('.inteliwise-loader').waitFor();
      await page.locator('.fixed-last-viewed').last().waitFor();
    },
  },
];
