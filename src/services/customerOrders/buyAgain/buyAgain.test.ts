/*
 * Runs the buy-again service in a whole shop with a sandbox behind it, and compares its groups,
 * selection and error flags with what the sandbox's carts really hold. A test opens the shop with
 * some product ids, then changes stock or prices in the sandbox's world or makes a request fail,
 * and calls the service again. In the data used here an offer's id is the product's id with a 0 at
 * its end, so product 9018 is bought as offer 90180.
 */
import { expect, it } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Cart } from '@/services/cart/identifiers';
import { CartErrorMessageEvent } from '@/services/cart/contract/events';
import { getShownPrice } from '@/services/product/prices/PriceDisplayHelpers';
import { UI } from '@/services/ui/identifiers';
import { CustomerOrders } from '../identifiers';
import { purchaseKindOf } from './purchaseKinds';

const GRAPHQL = '/api/graphql*';

/**
 * Starts a shop of its own for the test and waits until the products are loaded, so the selection
 * is already made on return. What bought gives comes from the sandbox's world across its carts,
 * not from the app's cart service, so it shows what has really arrived there.
 */
async function open(productIds: number[]) {
  const shop = await startShop({ chunks: ['CustomerOrders', 'Cart'], customer: 'stala@example.test' });
  const again = shop.container.get(CustomerOrders.BuyAgainService);
  await again.loadProducts(productIds);
  const cart = shop.container.get(Cart.CartService);
  const bought = () => Object.values(shop.sandbox.world.carts).flatMap(({ lines }) => lines.map(({ offer }) => offer));
  return { ...shop, again, cart, bought };
}

it('offers what can be bought, and puts into the cart what is ticked', async () => {
  const { again, bought } = await open([9001, 9012, 9018, 100001]);
  expect(again.availabilityGroups.map(({ offers }) => offers.map((offer) => purchaseKindOf(offer)))).toEqual([
    ['available', 'available'],
    ['shops-only'],
    ['unavailable'],
  ]);
  expect(again.alertContent).toContain('alertNotEveryAvailable');
  // Loading ticks the two available products and leaves the shops-only and unavailable ones
  // unticked. The order of the ids is not part of the check, hence the sorted copy.
  expect([...again.state.selectedProductData].sort((a, b) => a - b)).toEqual([9018, 100001]);

  again.unsetSelectedProductId(100001);
  expect(await again.mobileAppAddToCart('1')).toBe(true);
  expect(bought()).toEqual([90180]);
});

it('takes over new prices behind the list, whose selection stays', async () => {
  const { again, sandbox } = await open([9018, 100001]);
  // One product is unticked first, since a renewal that ticked everything available again would
  // otherwise go unnoticed.
  again.unsetSelectedProductId(100001);
  const priceOf = (id: number) => getShownPrice(again.availableOffers.find((offer) => offer.product_id === id)!);
  const before = priceOf(9018);
  for (const price of sandbox.world.prices[90180]) price.gross += 1000;
  // Not awaited yet: the next line looks at the list while the renewal is under way, and both
  // offers must still be there.
  const renewal = again.renewProducts();
  expect(again.availableOffers).toHaveLength(2);
  await renewal;
  expect([priceOf(9018), again.state.selectedProductData]).toEqual([before + 1000, [9018]]);
});

it('leaves out what was ticked and has sold out since', async () => {
  const { again, bought, container, sandbox } = await open([9018, 100001]);
  // The offer sells out after it was ticked. The purchase must go on with the other product alone
  // and still count as a success, without a snackbar.
  sandbox.world.stock[90180] = { pieces: {}, reserved: {} };
  await again.renewProducts();
  expect(await again.mobileAppAddToCart('1')).toBe(true);
  expect([bought(), container.get(UI.SnackbarService).state.snackbars]).toEqual([[1000010], []]);
});

it('offers nothing of the order before when the next one fails to load', async () => {
  const { again, sandbox } = await open([9018]);
  // Fails a single request, so the second loadProducts ends with no groups and no selection
  // instead of those of product 9018. The empty load after it also clears the failure flag.
  sandbox.fault({ kind: 'status', path: GRAPHQL, times: 1 });
  await again.loadProducts([100001]);
  expect([again.availabilityGroups, again.state.selectedProductData, again.state.isLoadFailed]).toEqual([[], [], true]);
  await again.loadProducts([]);
  expect([again.availableOffers, again.state.isLoadFailed]).toEqual([[], false]);
});

it('looks into the cart when the answer was lost, before anybody buys twice', async () => {
  const { again, cart, sandbox } = await open([9018]);
  await cart.refresh();
  const path = '/api/carts/add-items-by-url-share';
  // A dropped request leaves nothing in the cart, and that can be found out, so the outcome is a
  // known failure. With a lost answer the product does get into the cart: the call gives true and
  // the count is 1.
  sandbox.fault({ kind: 'drop', path, times: 1 });
  expect(await again.mobileAppAddToCart('1')).toBe(false);
  expect(again.state).toMatchObject({ isBuyAgainError: true, isOutcomeUnknown: false });
  sandbox.fault({ kind: 'lose-answer', path, times: 1 });
  expect([await again.mobileAppAddToCart('1'), cart.count]).toEqual([true, 1]);

  sandbox.fault({ kind: 'lose-answer', path, times: 1 });
  // Now the cart cannot be read either, so nothing tells whether the product was added, and the
  // outcome stays unknown.
  sandbox.fault({ kind: 'status', path: '/api/mp/carts/*', times: 9 });
  expect(await again.mobileAppAddToCart('1')).toBe(false);
  expect(again.state.isOutcomeUnknown).toBe(true);
});

it('keeps the selection when the cart refuses it, and passes on the reason', async () => {
  const { again, events, sandbox } = await open([9018]);
  const told: CartErrorMessageEvent[] = [];
  // Listens before the purchase, as the event is sent while it runs. The void keeps the listener
  // from returning the new length that push gives.
  events.on(CartErrorMessageEvent, (event) => void told.push(event));
  sandbox.fault({ kind: 'status', status: 400, path: '/api/carts/add-items-by-url-share', times: 1 });
  expect(await again.mobileAppAddToCart('26000000001')).toBe(false);
  expect(told).toMatchObject([{ message: expect.stringContaining('400'), orderNumber: '26000000001' }]);
  expect(again.state).toMatchObject({ isBuyAgainError: true, selectedProductData: [9018], isLoading: false });
});
