/*
 * Stops for the ways to reach the shop: the entries of the contact menu, the regulations and the
 * form for reporting an error. The menu entries share one factory that opens the menu, taps an
 * entry and waits for something inside what opened. The rest start from the account page, and the
 * two failing reports differ in when their fault is set and which requests it covers.
 */
import type { Page } from '@playwright/test';
import { formOn } from '../../account/formSteps';
import { openContact } from '../../account/contactSteps';
import { openAccount, seeHeading, tapButton } from '../../account/customerSteps';
import { write } from '../../finger';
import type { Stop } from '../Stop';

/**
 * The entry is the button's label in the menu, while the name is the stop's own. The result of
 * isThere is ignored; it counts only by resolving or failing, so it must wait for something that
 * belongs to the opened modal.
 */
const modal = (name: string, entry: string, isThere: (page: Page) => Promise<unknown>): Stop => ({
  name,
  async go(page) {
    await openContact(page);
    await tapButton(page, entry);
    await isThere(page);
  },
});

export const contact: Stop[] = [
  { name: 'menu', go: openContact },
  modal('form', 'Napisz do nas', (page) => formOn(page).getByLabel('Wiadomość').waitFor()),
  modal('data', 'Dane kontaktowe', (page) => page.getByText('Zadzwoń:').waitFor()),
  modal('business', 'Kontakt dla firm', (page) => page.getByText('Doradca dla firm').waitFor()),
  modal('digital-services', 'Akt o usługach cyfrowych', (page) => page.getByText('Punkt kontaktowy').waitFor()),
  modal('illegal-content', 'Zgłoś nielegalne treści', (page) => formOn(page).getByLabel('Adres strony').waitFor()),
  modal('translator', 'Tłumacz języka migowego', (page) => page.getByText('Połącz z tłumaczem').waitFor()),
  {
    name: 'regulations',
    async go(page) {
      await openAccount(page);
      await tapButton(page, 'Regulaminy');
      // Without a customer the shop's regulations are awaited; the next stop takes the same path
      // with a customer and waits for the entry that closes an account.
      await page.getByText('Regulamin sklepu').waitFor();
    },
  },
  {
    name: 'regulations-customer',
    customer: 'anna@example.test',
    async go(page) {
      await openAccount(page);
      await tapButton(page, 'Regulaminy');
      await page.getByText('Zamknij konto').waitFor();
    },
  },
  {
    name: 'error-report',
    customer: 'anna@example.test',
    async go(page) {
      await openAccount(page);
      await tapButton(page, 'Zgłoś błąd');
      await formOn(page).getByLabel('Co nie działa').waitFor();
    },
  },
  {
    name: 'error-report-unanswered',
    customer: 'anna@example.test',
    isAlone: true,
    expectedErrors: [/500.*contact-center/],
    async go(page, { sandbox }) {
      await openAccount(page);
      await tapButton(page, 'Zgłoś błąd');
      await write(formOn(page).getByLabel('E-mail'), 'anna@example.test');
      await write(formOn(page).getByLabel('Imię'), 'Anna');
      await write(formOn(page).getByLabel('Co nie działa'), 'Koszyk się nie otwiera');
      // Limited to PUT and set once the form is filled in, so that just the sending fails. The
      // same path without a method, set beforehand, keeps the form from opening at all, as in
      // 'error-report-failed'.
      await sandbox.fault({ kind: 'status', method: 'PUT', path: '/api/contact-center/*' });
      // Looked up within the form because the button that opened it has the same label.
      await formOn(page).getByRole('button', { name: 'Zgłoś błąd' }).tap();
      // Scrolling waits for the message to appear and also brings it into view.
      await page.getByText('Nie wiemy jeszcze, czy formularz').scrollIntoViewIfNeeded();
    },
  },
  {
    name: 'error-report-failed',
    customer: 'anna@example.test',
    expectedErrors: [/500.*contact-center/],
    // With no method given, the fault also meets the request that loads the form.
    prepare: (api) => api('POST /_sandbox/faults', { kind: 'status', path: '/api/contact-center/*' }),
    async go(page) {
      await openAccount(page);
      await tapButton(page, 'Zgłoś błąd');
      await seeHeading(page, 'Nie udało się otworzyć formularza');
    },
  },
];
