/*
 * Shows the account panel for different customers, the question before logging out, and the panel
 * when its data cannot be loaded.
 */
import { openAccount, seeHeading, tapButton } from '../../account/customerSteps';
import type { Stop } from '../Stop';

export const account: Stop[] = [
  { name: 'menu', customer: 'anna@example.test', go: openAccount },
  { name: 'member', customer: 'plus@example.test', go: openAccount },
  { name: 'former-member', customer: 'byly@example.test', go: openAccount },
  {
    name: 'logout',
    customer: 'anna@example.test',
    async go(page) {
      await openAccount(page);
      await tapButton(page, 'Wyloguj się');
      await seeHeading(page, 'Wylogować Cię?');
    },
  },
  {
    name: 'out-of-reach',
    customer: 'anna@example.test',
    expectedErrors: [/500/],
    isAlone: true,
    async go(page, { sandbox }) {
      // The fault has to be in place before the reload, so that the data asked for afterwards
      // meets it. The expected 500 is declared on the stop.
      await sandbox.fault({ kind: 'status', path: '/api/customers/summaries' });
      await page.reload();
      await page.getByRole('tab', { name: 'Moje konto' }).tap();
      await seeHeading(page, 'Nie udało się wczytać Twojego konta');
    },
  },
];
