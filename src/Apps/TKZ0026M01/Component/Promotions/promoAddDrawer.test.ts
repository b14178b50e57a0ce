/*
 * Checks when the drawer takes a typed promo code for one that is already active. The `type`
 * helper stands in for the input field: it sets `code`, calls `handleCode` and reads the flag.
 */
import { expect, it } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Cart } from '@/services/cart/identifiers';
import { MarketplacePromoAddDrawer } from './MarketplacePromoAddDrawer.vue';

it('offers to remove a code to whoever types it, not to whoever has just sent it', async () => {
  const { container } = await startShop({ chunks: ['Cart'], customer: 'anna@example.test' });
  await container.get(Cart.CartRepository).gOndrelApiService.put('/carts/items', { offer_id: 1_000_010, quantity: 1 });
  await container.get(Cart.CartService).refresh();
  const drawer = container.resolve(MarketplacePromoAddDrawer);
  const type = (code: string) => {
    drawer.code = code;
    drawer.handleCode();
    return drawer.isActiveCode;
  };
  expect(type('WITAJ5')).toBe(false);
  await drawer.gCheckoutPromoCodesService.addCode('WITAJ5');
  // Adding the code doesn't raise the flag by itself; only typing it again does, and in either
  // case of letters.
  expect(drawer.isActiveCode).toBe(false);
  expect(type('witaj5')).toBe(true);
});
