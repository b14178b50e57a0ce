import { expect, it } from 'vitest';
import { Cart } from '@/services/cart/identifiers';
import { Login } from '@/services/login/identifiers';
import { startShop } from '../../start/testing/startShop';
import { BiometricLoginDrawer } from './BiometricLoginDrawer.vue';

it('offers the finger once nothing is asked about the cart any more', async () => {
  const { container } = await startShop({ chunks: ['Login', 'Cart'], customer: 'anna@example.test' });
  const merge = container.get(Cart.CartMergeService);
  const drawer = container.resolve(BiometricLoginDrawer);
  const turns = [];

  const settled = merge.mergeAfterLogin();
  container.get(Login.BiometricLoginService).setIsDrawerOpen(true);
  turns.push(drawer.turn);
  await settled;
  merge.onModalOpen({ isCheckout: false });
  turns.push(drawer.turn);
  merge.close();
  expect([...turns, drawer.turn]).toEqual(['waits', 'waits', 'opens']);
});
