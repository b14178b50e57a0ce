import { beginComplaintOf } from '../../../e2e/account/complaintWizardSteps';
import { STALA } from '../../../e2e/account/orderSteps';
import { button } from '../../../e2e/locators';
import type { Scene } from '../scenes';
import { walk } from '../walk';

/**
 * Each answer is saved before the platform says what else it asks, so a step has a chain of requests. The last of
 * two of them, for the days and the labels, holds nothing up.
 */
const aims = (roundTrips: number) => ({ answer: 100, roundTrips, layoutShift: 0.02 });

export const scenes: Scene[] = [
  {
    name: 'the complaint wizard',
    customer: STALA,
    async play(bench) {
      const { page, shop } = bench;
      const go = walk(bench);
      const next = button(page, 'Dalej').last();
      await beginComplaintOf(page, shop, 'one');

      await go('reasons', button(page, 'Zgłoś produkt'), '.complaint-step form input[type=radio]', aims(3));
      await page.getByRole('radio', { name: 'Produkt nie działa' }).check();

      await go('description', next, '.description-form textarea', aims(7));
      await page.getByRole('textbox', { name: /^Opis/ }).fill('Nie działa, odkąd spadł śnieg.');
      await page.getByRole('textbox', { name: /^Data/ }).tap();
      await page.locator('.day:not([disabled])').last().tap();
      for (const name of [/^Niezgodność/, /^Naprawa/, /^Tak/]) await page.getByRole('radio', { name }).check();

      await go('data', next, '.client-address', aims(3));
      await page.getByText('Oddam produkt w sklepie').tap();
      await shop.settle();
      await page.getByText('Nie mam konta bankowego').tap();

      await go('summary', next, '.complaint-step > p', aims(3));
      await go('thanks', button(page, 'Wyślij reklamację'), '.complaint-thank-you .details', aims(2));
    },
  },
];
