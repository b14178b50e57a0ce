/*
 * Runs `WebCartService` in a started shop with a stub for the router, so redirects are recorded
 * and not followed. Within a test the steps build on each other, since the cart and the storage
 * keep what earlier steps left. The table at the end checks `routeOfError` alone, without a shop.
 */
import { expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Korvo } from '@/framework/identifiers';
import { ShowAlertEvent } from '@/services/ui/events';
import { CartErrorCode as Code } from '../contract/constants';
import { routeOfError } from './errorRoutes';
import { WebCartService } from './WebCartService';
import { CART_ROUTE, WebRouter, type RouteQuery } from './WebRouter';

/**
 * `currentRoute` is a plain object, so a test moves to another address by assigning its `params`.
 */
async function openAt(name: string, query: RouteQuery = {}) {
  const router = { currentRoute: { name, params: {}, query }, redirect: vi.fn(), push: vi.fn() };
  const shop = await startShop({
    chunks: ['CartBasic'],
    bind: (container) => container.bindInstance(WebRouter, router),
  });
  shop.container.bind(WebCartService);
  return { ...shop, router, cart: shop.container.get(WebCartService) };
}

it('adds, changes and removes a line, and hands a refusal back', async () => {
  const { cart } = await openAt(CART_ROUTE);
  await cart.addToCart({ offer: { id: 90_170 } });
  await cart.loadCart();
  await cart.updateQuantity(cart.findElementInSummary(90_170)!, 2);
  // `updateQuantity` reads nothing back, so the count is right only after a reload. The third
  // argument forces a read of the summary, whatever the number of sellers.
  await cart.reloadCart(true, false, true);
  expect(cart.count).toBe(2);

  // The refusal passes through `routed` to the caller: `isError` stays up while `isBusy` is down
  // again.
  await expect(cart.addToCart({ offer: { id: 90_010 } })).rejects.toThrow(Error);
  expect(cart.state).toMatchObject({ isError: true, isBusy: false });
  await cart.removeFromCart(cart.items[0].cart_item.hash);
  await cart.loadCart();
  expect(cart.isEmpty()).toBe(true);
});

it('takes the products of a link, drops them from the address, and tells of it once on the next page', async () => {
  // The 2 in '9017,2' is the quantity, hence the count of 2 at the end.
  const products = JSON.stringify({ items: { 9017: { parent: '9017,2' } } });
  const { cart, router, events } = await openAt('Checkout:Share', { product_id_and_services: products, from: 'mail' });
  const alerts: string[] = [];
  events.on(ShowAlertEvent, ({ message }) => alerts.push(message));
  await cart.acceptSharedCart();
  expect(router.redirect).toHaveBeenCalledWith({ name: CART_ROUTE, query: { from: 'mail' } });

  // The first load shows the stored message and removes it, the second finds none: two loads, one
  // alert.
  await cart.loadCart();
  await cart.loadCart();
  expect([cart.count, alerts]).toEqual([2, ['Dodaliśmy produkty do koszyka.']]);
});

it("adds the products that its address names, and tells of a shared cart that can't be had", async () => {
  const { cart, router, container } = await openAt('Checkout:Add');
  // An id given twice counts twice: two of 9017 and one of 9018 make 3.
  router.currentRoute.params = { productId: '9017,9017,9018' };
  await cart.addProductByProductId();
  await cart.loadCart();
  expect(cart.count).toBe(3);

  router.currentRoute.params = { hash: 'unknown' };
  await cart.acceptSharedCartByHash();
  expect(container.get(Korvo.UserStorage).get('MODAL_SHARE_CART_ERROR')).toBe(true);
  expect(router.push).toHaveBeenLastCalledWith({ name: CART_ROUTE });
});

// The same code leads elsewhere depending on the page and the number of sellers. Null stands for
// no redirect and no throw, an undefined code for an error that has none.
it.each([
  [Code.NO_TRANSPORT_ADDRESS, false, true, { name: 'Checkout:Address' }],
  [Code.NO_TRANSPORT_ADDRESS, false, false, { name: CART_ROUTE }],
  [Code.SELECTED_POS_UNAVAILABLE, false, true, { name: 'Checkout:Transport' }],
  [Code.SELECTED_POS_UNAVAILABLE, false, false, { name: CART_ROUTE, query: { hastransport: 'false' } }],
  [Code.SELECTED_POS_UNAVAILABLE, true, false, 'caller'],
  [Code.CALENDAR_HAS_BEEN_CHANGED, false, true, 'calendar'],
  [Code.PLUS_REMOVED_CART_EMPTY, false, false, null],
  [undefined, true, false, null],
  [undefined, false, false, 'caller'],
])('leads %s (on the cart: %s, several sellers: %s) to %j', (code, isOnCart, isMultiSeller, route) => {
  expect(routeOfError(code, isOnCart, isMultiSeller)).toEqual(route);
});
