/*
 * These stops bring the search to its different states: history, suggestions, results, filters,
 * nothing found and a refused phrase. The phrase typed decides which state appears, and most stops
 * wait for something that only that state shows.
 */
import { offers, openFilters, searchFor, type } from '../../shopping/catalogueSteps';
import { button, lastDialog } from '../../locators';
import type { Stop } from '../Stop';

export const search: Stop[] = [
  {
    name: 'start',
    async go(page) {
      // Written before the search is touched, so that the history is there when the empty phrase
      // brings it up.
      await page.evaluate(() => localStorage.setItem('RECENTLY_SEARCHED', '["ekspres do kawy","telewizor 55"]'));
      await type(page, '');
    },
  },
  {
    name: 'suggestions',
    async go(page) {
      await type(page, 'pral');
      await page.getByRole('heading', { name: 'Proponowane produkty' }).waitFor();
    },
  },
  {
    name: 'results',
    async go(page) {
      await searchFor(page, 'smartfon');
      await offers(page).first().waitFor();
    },
  },
  {
    name: 'categories',
    async go(page) {
      await searchFor(page, 'czarny');
      await openFilters(page);
    },
  },
  {
    name: 'in-category',
    async go(page) {
      await type(page, 'pralka');
      // Anchored at both ends, so a longer name that merely contains 'Pralki' does not match.
      await button(page, /^Pralki$/).tap();
      await openFilters(page);
      await lastDialog(page).getByText('Szukasz w').waitFor();
    },
  },
  {
    name: 'empty',
    async go(page) {
      await searchFor(page, 'qwertyuiop');
      await page.getByRole('heading', { name: 'Nic nie znaleźliśmy' }).waitFor();
    },
  },
  {
    name: 'censored',
    async go(page) {
      await searchFor(page, 'cenzura');
      await page.getByRole('heading', { name: 'Może Cię zainteresuje' }).waitFor();
    },
    expectedErrors: [/Querystring censored/],
  },
];
