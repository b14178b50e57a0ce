/*
 * Goes through the valuation of an old device from a phone's product page, each stop halting a
 * little further on. `reachSummary` covers the road up to the result, and `saved` carries on from
 * there.
 */
import type { Page } from '@playwright/test';
import { answerQuestions, chooseOldDevice, openSection, PHONE, startValuation } from '../../buying/extrasSteps';
import { exactButton } from '../../locators';
import type { Stop } from '../Stop';

async function reachSummary(page: Page) {
  // The helper returns the valuation, so `Dalej` is looked for inside it and not across the whole
  // page.
  const valuation = await chooseOldDevice(page);
  await answerQuestions(page, 'Tak', 'Tak', 'Tak', 'Nie');
  await exactButton(valuation, 'Dalej').tap();
  await page.getByText('Co dalej?').waitFor();
}

export const buyback: Stop[] = [
  {
    name: 'programme',
    product: PHONE,
    async go(page) {
      await openSection(page, /Program odkupu/);
      await exactButton(page, /^Wyceń swój/).waitFor();
    },
  },
  { name: 'device', product: PHONE, go: async (page) => (await startValuation(page)).getByLabel('Marka').waitFor() },
  {
    name: 'questions',
    product: PHONE,
    async go(page) {
      await chooseOldDevice(page);
      // Only two answers, against four in `reachSummary`, so the questions stay on screen.
      await answerQuestions(page, 'Tak', 'Nie');
    },
  },
  { name: 'summary', product: PHONE, go: reachSummary },
  {
    name: 'saved',
    product: PHONE,
    async go(page) {
      await reachSummary(page);
      await exactButton(page, 'Zapisz wycenę').tap();
      // `evaluate` waits for the button to appear, so this also confirms that the valuation was
      // saved.
      await exactButton(page, 'Usuń wycenę').evaluate((trash) => trash.scrollIntoView({ block: 'center' }));
    },
  },
];
