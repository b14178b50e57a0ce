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
];
