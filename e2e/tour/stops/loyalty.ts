/*
 * Shows the customer card and the loyalty programme as different customers meet them. The same tab
 * leads to two screens, so there are two helpers, each waiting for its own heading, and the
 * customer of a stop decides which one fits.
 */
import type { Page } from '@playwright/test';
import { seeHeading, tapButton } from '../../account/customerSteps';
import type { Stop } from '../Stop';

async function openPlusTab(page: Page) {
  await page.getByRole('tab', { name: /program lojalnościowy/ }).tap();
  await seeHeading(page, 'Co daje Ci Plus');
}

/**
 * Taps the same tab as `openPlusTab` but expects the choice of packages, which `plus-join` gets
 * with no customer set. Using the wrong helper for a customer ends in a timeout on the heading.
 */
async function openPlusOffer(page: Page) {
  await page.getByRole('tab', { name: /program lojalnościowy/ }).tap();
  await seeHeading(page, 'Wybierz pakiet');
}

export const loyalty: Stop[] = [
  {
    name: 'card',
    customer: 'anna@example.test',
    async go(page) {
      await page
        .getByRole('button', { name: /Karta Klienta/i })
        .first()
        .tap();
      await page.getByText('Pokaż ten kod przy kasie').waitFor();
    },
  },
  { name: 'plus-join', go: openPlusOffer },
  {
    name: 'plus-renew',
    customer: 'byly@example.test',
    // Renewing starts from the benefits and ends at the same heading that `openPlusOffer` finds
    // directly.
    async go(page) {
      await openPlusTab(page);
      await tapButton(page, 'Przedłuż Plusa');
      await seeHeading(page, 'Wybierz pakiet');
    },
  },
  { name: 'plus', customer: 'plus@example.test', go: openPlusTab },
  { name: 'plus-ended-old-benefits', customer: 'byly@example.test', controls: { new_benefits: '0' }, go: openPlusTab },
  {
    name: 'plus-conditions',
    customer: 'plus@example.test',
    async go(page) {
      await openPlusTab(page);
      await tapButton(page, 'Nowe warunki programu');
      await page.getByText('Cena się nie zmienia').waitFor();
    },
  },
  {
    name: 'plus-questions',
    customer: 'plus@example.test',
    async go(page) {
      await openPlusTab(page);
      await tapButton(page, 'Zobacz odpowiedzi');
      await tapButton(page, 'Jak skorzystać z Ceny Plus?');
    },
  },
];
