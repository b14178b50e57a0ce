/*
 * Gives the stops around the wish list: with different kinds of products on it, empty, switched
 * off for a seller's products, and with its dialogs open. What a list holds is prepared before the
 * application starts, and the ways then mostly just open it. Those that go further end by waiting
 * for what their last tap brings.
 */
import type { Page } from '@playwright/test';
import { seeHeading, tapButton } from '../../account/customerSteps';
import { findInStores } from '../../buying/deliverySteps';
import { openWishList, wished } from '../../shopping/listSteps';
import type { Stop } from '../Stop';

/**
 * Such stops differ in their products alone, so they share one way.
 */
const kinds = (name: string, productIds: number[]): Stop => ({ name, prepare: wished(productIds), go: openWishList });

async function openActions(page: Page) {
  await openWishList(page);
  await page.locator('.lazy-wish-offer [aria-haspopup]').first().tap();
  await page.getByRole('button', { name: 'Dodaj do porównania' }).waitFor();
}

export const wishList: Stop[] = [
  { name: 'list', customer: 'anna@example.test', go: openWishList },
  kinds('coming', [9002, 9014, 9008, 9015]),
  kinds('not-for-the-cart', [9076, 9012, 9001, 9020, 9005, 9006]),
  {
    name: 'from-the-cart',
    cart: [9018],
    product: 9012,
    expectedErrors: [/400|cart/i],
    // Nothing is on the list yet: the way ends at the offer to put the product there, which comes
    // when the cart doesn't take it.
    async go(page) {
      await findInStores(page, 'Warszawa');
      await page.getByRole('dialog').locator('.add-to-cart-button').first().tap();
      await page.getByRole('button', { name: 'Dodaj do schowka i zamknij' }).waitFor();
    },
  },
  { name: 'empty', go: openWishList },
  {
    name: 'nothing-to-show',
    // A seller's, while their products aren't shown here.
    controls: { wish_list_marketplace_enabled: '0' },
    prepare: wished([9008]),
    // Taps the button itself and waits for the notice that stands in place of the list.
    async go(page) {
      await page.getByRole('button', { name: 'Schowek', exact: true }).first().tap();
      await page.getByText(/nie możemy teraz pokazać/).waitFor();
    },
  },
  { name: 'actions', customer: 'anna@example.test', go: openActions },
  {
    name: 'remove-all',
    customer: 'anna@example.test',
    async go(page) {
      await openWishList(page);
      await tapButton(page, 'Usuń wszystko');
      await seeHeading(page, 'Usunąć wszystko ze schowka?');
    },
  },
];
