/*
 * Plays two visits of one customer to see when the question about merging carts comes back.
 */
import { expect, it } from 'vitest';
import { Cart } from '@/services/cart/identifiers';
import { startCart } from '../../../start/testing/startCart';
import { CartMergeDrawer } from './CartMergeDrawer.vue';

const [SPEAKER, KETTLE] = [90_170, 90_160];
const customer = 'firma@example.test';

it('keeps the cart of the last visit, and asks again, until the customer has answered', async () => {
  const { sandbox } = await startCart([SPEAKER], { customer });
  // Shares the sandbox and the customer with the first visit, which is how the speaker's cart is
  // remembered.
  const { container } = await startCart([KETTLE], { customer, sandbox });
  const merge = container.get(Cart.CartMergeService);
  const drawer = container.resolve(CartMergeDrawer);
  const isAsked = async () => {
    await merge.mergeAfterLogin();
    return merge.state.isOpened;
  };

  expect(await isAsked()).toBe(true);
  await drawer.closeModal();
  // The order matters: `isOpened` is read before `isAsked` runs the merge again, which can reopen
  // the drawer.
  expect([merge.state.isOpened, await isAsked()]).toEqual([false, true]);
  await drawer.dropRemembered();
  expect([merge.state.isOpened, await isAsked()]).toEqual([false, false]);
});
