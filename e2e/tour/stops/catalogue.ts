/*
 * Shows product listings with their special boxes, sorting, filters and hints, as well as the
 * offer of the day. Most stops start from a `link` and then wait for, scroll to or tap one thing.
 * Those about filters begin with `openFilters` and work in the dialog on top. The failing listing
 * has no link, since it has to be opened by hand after its fault is set.
 */
import { offers, openFilters, scrollTo, TELEVISIONS, WASHING_MACHINES } from '../../shopping/catalogueSteps';
import { button, lastDialog } from '../../locators';
import { write } from '../../finger';
import type { Stop } from '../Stop';

export const catalogue: Stop[] = [
  { name: 'listing', link: WASHING_MACHINES, go: (page) => offers(page).first().waitFor() },
  { name: 'promotions', link: '/hity-cenowe', go: (page) => scrollTo(page, '.promo-code') },
  { name: 'seller', link: '/sprzedawca-marketplace/agd-express', go: (page) => offers(page).first().waitFor() },
  { name: 'adults', link: '/gry-i-konsole/gry', go: (page) => scrollTo(page, '.adult-only-layer') },
  { name: 'stores-only', link: '/dom-i-ogrod/wentylatory', go: (page) => scrollTo(page, '.check-and-buy') },
  { name: 'gift-cards', link: '/gry-i-konsole/karty-podarunkowe-i-kody', go: (page) => offers(page).first().waitFor() },
  {
    name: 'notify-me',
    link: '/rtv-i-audio/audio/sluchawki',
    async go(page) {
      await scrollTo(page, '.notify-me-button');
      // `first` is needed wherever several products carry the same button, because Playwright
      // refuses to tap when a locator matches more than one element.
      await button(page, 'Powiadom mnie').first().tap();
      await lastDialog(page).getByRole('textbox').waitFor();
    },
  },
  { name: 'sorting', link: WASHING_MACHINES, go: (page) => button(page, 'Sortuj').first().tap() },
  {
    name: 'sorting-information',
    link: WASHING_MACHINES,
    async go(page) {
      await button(page, 'Jak sortujemy produkty?').first().tap();
      await page.getByRole('link', { name: 'zasadach sortowania' }).waitFor();
    },
  },
  {
    name: 'filters',
    link: `${WASHING_MACHINES}/kolor:bialy`,
    // The link already carries a colour, so the filters open with one of them chosen.
    async go(page) {
      await openFilters(page);
    },
  },
  {
    name: 'filter-values',
    link: TELEVISIONS,
    async go(page) {
      await openFilters(page);
      await lastDialog(page)
        .getByRole('button', { name: /^Klasa energetyczna/ })
        .tap();
      await lastDialog(page)
        .getByRole('button', { name: /^Przekątna/ })
        .tap();
      // The sizes are folded into ranges: 55" lies within 50"–59", so that range must be unfolded
      // before its checkbox can be tapped.
      await button(page, 'Rozwiń: 50"–59"').tap();
      await page.getByRole('checkbox', { name: /^55"/ }).tap();
    },
  },
  {
    name: 'no-match',
    link: WASHING_MACHINES,
    async go(page) {
      await openFilters(page);
      // A top price of 5 is lower than any washing machine's here, which leaves the listing
      // without results. The button to clear the filters is the sign that the empty result has
      // arrived.
      await write(page.getByRole('textbox', { name: 'Cena do' }), '5');
      await button(page, 'Pokaż wyniki').tap();
      await button(page, 'Wyczyść filtry').waitFor();
    },
  },
  {
    name: 'hint',
    link: WASHING_MACHINES,
    async go(page) {
      await button(page, 'Ładowność:').first().tap();
      await lastDialog(page).getByText('suchego').waitFor();
    },
  },
  {
    name: 'energy-label',
    link: WASHING_MACHINES,
    // Any class from A to G will do, so the stop does not depend on which product comes first.
    go: (page) =>
      button(page, /^Klasa energetyczna [A-G]/)
        .first()
        .tap(),
  },
  {
    name: 'failed',
    async go(page, { shop, sandbox }) {
      // Only the listing fails, not the home page's products, whose place would close.
      await shop.settle();
      await sandbox.fault({ kind: 'status', status: 500, path: '/api/graphql*' });
      // Opened only now, with the fault in place, so the request for products is the one that
      // fails.
      await shop.open(WASHING_MACHINES);
      await page.getByRole('heading', { name: 'Nie udało się wczytać produktów' }).waitFor();
    },
    expectedErrors: [/500/],
  },
  {
    name: 'offer-of-the-day',
    async go(page) {
      await page.locator('.offer-of-the-day').scrollIntoViewIfNeeded();
      await page.getByRole('timer').waitFor();
      // Scrolled again once the timer is there, because the first scroll only makes sure the card
      // is visible, and this one puts it in the middle.
      await page.locator('.offer-of-the-day').evaluate((card) => card.scrollIntoView({ block: 'center' }));
    },
  },
];
