/*
 * Takes a complaint from the data step through the summary to its filing, halting at the dialogs
 * and messages on the way. `goToComplaintData` leads to the data step for a chosen order, then the
 * way of handing over the product is picked, and `goToComplaintSummary` moves on. The summary is
 * reached only after the handover is settled, where the product needs one. Each stop starts the
 * complaint afresh and relies on nothing from another stop.
 */
import type { Page } from '@playwright/test';
import { goToComplaintData, goToComplaintSummary, saveCourierDay } from '../../account/complaintFilingSteps';
import { beginComplaintOf, chooseArea, giveReason } from '../../account/complaintWizardSteps';
import { seeHeading, tapButton } from '../../account/customerSteps';
import { STALA } from '../../account/orderSteps';
import type { Shop } from '../../Shop';
import { write } from '../../finger';
import type { Stop } from '../Stop';

/**
 * Gives the stops their common customer and marks each of them `isAlone`, as they change what the
 * sandbox holds for that customer.
 */
const stop = (name: string, go: (page: Page, shop: Shop) => Promise<unknown>, more: Partial<Stop> = {}): Stop => ({
  name,
  customer: STALA,
  isAlone: true,
  // Hands on only the page and the shop. A stop that needs the sandbox's faults, such as
  // `data-failed`, is written out in full.
  go: (page, { shop }) => go(page, shop),
  ...more,
});

export const complaintFiling: Stop[] = [
  stop('data-empty', async (page, shop) => {
    await goToComplaintData(page, shop, 'one');
    // Going on with nothing chosen is what brings up the message.
    await tapButton(page, 'Dalej');
    await page.getByText('Wybierz, jak przekażesz').waitFor();
  }),
  stop('courier', async (page, shop) => {
    await goToComplaintData(page, shop, 'one');
    await page.getByText('Kurier odbierze produkt').tap();
    await seeHeading(page, 'Skąd odebrać produkt?');
  }),
  stop('courier-address', async (page, shop) => {
    await goToComplaintData(page, shop, 'one');
    await page.getByText('Kurier odbierze produkt').tap();
    await seeHeading(page, 'Skąd odebrać produkt?');
    // Looked for inside the dialog, since the page beneath may have buttons of the same name.
    await page.getByRole('dialog').getByRole('button', { name: 'Zmień' }).tap();
    await seeHeading(page, 'Adres');
  }),
  stop('locker', async (page, shop) => {
    await goToComplaintData(page, shop, 'one');
    await page.getByText('Nadam w automacie').tap();
    await seeHeading(page, 'Dokąd odesłać produkt?');
    // Saves what the dialog proposes, without picking another parcel machine.
    await tapButton(page, 'Zapisz');
    await page.getByText('Kod nadania wyślemy').first().waitFor();
  }),
  stop('at-home', async (page, shop) => {
    await goToComplaintData(page, shop, 'washer');
    // The washer is dealt with at home, so an address is asked for instead of a way of sending.
    await tapButton(page, 'Podaj adres');
    await page.getByText('Pod ten adres przyjedzie serwis').waitFor();
  }),
  stop('summary', async (page, shop) => {
    await goToComplaintData(page, shop, 'one');
    await page.getByText('Nadam w automacie').tap();
    await tapButton(page, 'Zapisz');
    await page.getByText('Kod nadania wyślemy').first().waitFor();
    await goToComplaintSummary(page);
  }),
  stop('summary-day-passed', async (page, shop) => {
    await goToComplaintData(page, shop, 'one');
    await page.getByText('Kurier odbierze produkt').tap();
    await saveCourierDay(page);
    await goToComplaintSummary(page);
    // The clock moves only after the day is saved and the summary is open. Moved earlier, it would
    // shift the days on offer as well, and the chosen one would still lie ahead when the complaint
    // is sent.
    await shop.api('POST /_sandbox/clock', { advance: '6d' });
    await tapButton(page, 'Wyślij reklamację');
    await page.getByText('Na wybrany dzień').waitFor();
  }),
  stop('summary-transport', async (page, shop) => {
    await goToComplaintData(page, shop, 'one');
    await page.getByText('Oddam produkt w sklepie').tap();
    await goToComplaintSummary(page);
    // Several sections have a 'Zmień' button, so the section is found first by its text. That text
    // is the handover chosen above, and another choice would need another text here.
    await page.locator('.order-section', { hasText: 'Oddam produkt' }).getByRole('button', { name: 'Zmień' }).tap();
    await seeHeading(page, 'Jak przekażesz produkt?');
  }),
  stop('summary-description', async (page, shop) => {
    await goToComplaintData(page, shop, 'one');
    await page.getByText('Oddam produkt w sklepie').tap();
    await goToComplaintSummary(page);
    await page.locator('.order-section', { hasText: 'Data zauważenia' }).getByRole('button', { name: 'Zmień' }).tap();
    await page.getByRole('dialog').getByRole('textbox').first().waitFor();
  }),
  stop('summary-of-a-delivery', async (page, shop) => {
    // A late delivery has no product to hand over, so the steps are taken one by one instead of
    // through `goToComplaintData`.
    await beginComplaintOf(page, shop, 'one');
    await chooseArea(page, 'Zgłoś dostawę');
    await giveReason(page, 'Paczka dotarła później');
    await seeHeading(page, 'Opisz problem');
    await write(page.getByRole('textbox', { name: /^Opis/ }), 'Paczka dotarła tydzień po terminie.');
    await tapButton(page, 'Dalej');
    // Both this step and the one before it have a 'Dalej' button. Waiting for the heading keeps
    // the second tap from landing on the earlier step.
    await seeHeading(page, 'Kto zgłasza');
    await tapButton(page, 'Dalej');
    await seeHeading(page, 'Podsumowanie');
  }),
  stop('summary-of-a-code', async (page, shop) => {
    // The code's own question is answered through `answers`, and with nothing to send back the
    // summary follows directly.
    await goToComplaintData(page, shop, 'e-code', { answers: { digital_product_issue: 'Kod nie działa' } });
    await goToComplaintSummary(page);
  }),
  stop('filed-with-a-seller', async (page, shop) => {
    await goToComplaintData(page, shop, 'sellers');
    await page.getByText('Nadam w automacie').tap();
    await tapButton(page, 'Zapisz');
    await page.getByText('Kod nadania wyślemy').first().waitFor();
    await goToComplaintSummary(page);
    await tapButton(page, 'Wyślij reklamację');
    await seeHeading(page, 'Mamy Twoją reklamację');
    await tapButton(page, 'Zasady sprzedawcy');
    // The rules open in a dialog over the confirmation, so the text is looked for there.
    await page.getByRole('dialog').getByText('Reklamację rozpatruje').waitFor();
  }),
  {
    name: 'data-failed',
    customer: STALA,
    isAlone: true,
    expectedErrors: [/500/],
    async go(page, { sandbox, shop }) {
      // Set before the complaint is begun, so that reading the address fails on arrival at the
      // data step. `method` limits the fault to reading.
      await sandbox.fault({ kind: 'status', path: '/api/refund-complaint/address', method: 'GET' });
      await goToComplaintData(page, shop, 'one', { isFailing: true });
    },
  },
  stop('filed', async (page, shop) => {
    await goToComplaintData(page, shop, 'one');
    // Handing over in a shop opens no dialog to save, so the summary can follow at once.
    await page.getByText('Oddam produkt w sklepie').tap();
    await goToComplaintSummary(page);
    await tapButton(page, 'Wyślij reklamację');
    await seeHeading(page, 'Mamy Twoją reklamację');
  }),
];
