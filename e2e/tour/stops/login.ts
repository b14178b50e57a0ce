/*
 * Takes the tour through logging in, registering and resetting a password, including the refusals.
 * Two helpers open registration and the forgotten password form from the account, and the stops
 * build on them or on `openAccount` directly. The two welcome stops are marked `isFirstStart` and
 * tap the buttons of the first screen instead. The reset stop gets its link from the sandbox's
 * mails, so it needs the request for the mail to come first.
 */
import type { Page } from '@playwright/test';
import { logIn, logOut, openAccount, register, seeHeading, tapButton } from '../../account/customerSteps';
import { takePhone } from '../../buying/orderSteps';
import { write } from '../../finger';
import type { Stop } from '../Stop';

async function openRegistration(page: Page) {
  await openAccount(page);
  await tapButton(page, 'Załóż konto');
  await page.getByText('Zaznacz wszystkie').waitFor();
}

async function openForgotPassword(page: Page) {
  await openAccount(page);
  await tapButton(page, 'Nie pamiętam hasła');
  await seeHeading(page, 'Nie pamiętasz hasła?');
}

export const login: Stop[] = [
  {
    name: 'welcome-login',
    isFirstStart: true,
    // By default Playwright matches a name as a substring, so without `exact` a longer one such as
    // 'Zaloguj się przez Apple' would match too.
    async go(page) {
      await page.getByRole('button', { name: 'Zaloguj się', exact: true }).tap();
      await page.getByLabel('E-mail').waitFor();
    },
  },
  {
    name: 'welcome-registration',
    isFirstStart: true,
    async go(page) {
      await tapButton(page, 'Załóż konto');
      await page.getByText('Zaznacz wszystkie').waitFor();
    },
  },
  { name: 'form', go: openAccount },
  {
    // With Apple's button, which has logged Anna in and out.
    name: 'iphone',
    isAlone: true,
    // The phone is chosen before the account opens, so that the screen is already drawn for iOS.
    // Ending with `logOut` also shows that Apple's button did log somebody in.
    async go(page) {
      await takePhone(page, 'ios');
      await openAccount(page);
      await tapButton(page, 'Zaloguj się przez Apple');
      await logOut(page);
    },
  },
  {
    name: 'refused',
    isAlone: true,
    async go(page) {
      await openAccount(page);
      // The third argument is a wrong password; `unconfirmed` leaves it out and relies on the
      // default of `logIn`.
      await logIn(page, 'anna@example.test', 'Inne1234');
      await page.getByRole('alertdialog').waitFor();
    },
  },
  {
    name: 'unconfirmed',
    isAlone: true,
    async go(page) {
      await openAccount(page);
      await logIn(page, 'nowy@example.test');
      await seeHeading(page, 'Twoje konto czeka na potwierdzenie');
    },
  },
  {
    name: 'registration-errors',
    // Only the password is written, so the consents stay unticked and sending brings up their
    // message. `exact` keeps longer labels out, and `last` picks one field where several share the
    // label.
    async go(page) {
      await openRegistration(page);
      await write(page.getByLabel('Hasło', { exact: true }).last(), 'haslo1');
      await tapButton(page, 'Załóż konto');
      await page.getByText('Ta zgoda jest potrzebna').waitFor();
    },
  },
  {
    name: 'registration-captcha',
    isAlone: true,
    async go(page) {
      await openRegistration(page);
      await register(page, 'robot@example.test');
      // The dialog has to be closed and gone from the page before the stop looks for the code's
      // picture.
      await page.getByRole('alertdialog').getByRole('button').tap();
      await page.getByRole('alertdialog').waitFor({ state: 'detached' });
      await page.getByAltText('Kod do przepisania').waitFor();
    },
  },
  { name: 'forgot-password', go: openForgotPassword },
  {
    name: 'forgot-password-sent',
    isAlone: true,
    async go(page) {
      await openForgotPassword(page);
      await write(page.getByLabel('E-mail'), 'anna@example.test');
      await tapButton(page, 'Wyślij link');
      await seeHeading(page, 'Sprawdź pocztę');
    },
  },
  {
    name: 'new-password',
    isAlone: true,
    // Asking for the mail must come before reading the list, and `data[0]` counts on that mail
    // being the first one there. An empty list would throw here, before any page is opened.
    async go(page, { shop }) {
      await shop.api('POST /api/customers/password-reset-email', { email: 'anna@example.test' });
      await shop.open((await shop.api('GET /_sandbox/mails')).data[0].link);
      await page.getByRole('button', { name: 'Zmień hasło' }).waitFor();
    },
  },
  { name: 'reset-link-expired', link: '/reset/stary', go: (page) => seeHeading(page, 'Ten link już nie działa') },
];
