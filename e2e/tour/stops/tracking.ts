/*
 * These stops show the tracking of an order, a link that leads to no order, and the help page of a
 * buyer.
 */
import type { Page } from '@playwright/test';
import { BUYER, openHelpPage, trackingLinkOf } from '../../account/purchaseSteps';
import type { Shop } from '../../Shop';
import type { Stop } from '../Stop';

/**
 * The link is obtained for the given products first, and opening it leads to the order's history.
 */
async function follow(page: Page, shop: Shop, productIds: number[]) {
  await shop.open(await trackingLinkOf(shop, productIds));
  await page.getByText('Historia zamówienia').waitFor();
}

export const tracking: Stop[] = [
  { name: 'parcels', go: (page, { shop }) => follow(page, shop, [9018]) },
  {
    name: 'rejected',
    isAlone: true,
    expectedErrors: [/404/],
    async go(page, { shop }) {
      // An unknown order, hence the 404 among the expected errors.
      await shop.open('/status-zamowienia/nieznany');
      await page.getByText('Nie znaleźliśmy tego zamówienia').waitFor();
    },
  },
  { name: 'help', customer: BUYER, go: (page, { shop }) => openHelpPage(page, shop) },
];
