import { computed } from 'vue';
import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { startCart } from '../../../start/testing/startCart';
import { installGlobalComponents } from '../../UI/installGlobalComponents';
import MarketplaceQtyInput from './MarketplaceQtyInput.vue';

const BOOMI = 90_170;

it('sends what is typed while the cart is busy once that is over, never shows the former number in between, and takes no 0', async () => {
  const { cart, container, sandbox } = await startCart([BOOMI]);
  const line = computed(() => cart.items[0]);
  const { find, props } = mountComponent(MarketplaceQtyInput, {
    container,
    props: { cartElement: line },
    install: installGlobalComponents,
  });
  const field = find<HTMLInputElement>('input');
  const type = (text: string) => {
    field.value = text;
    field.dispatchEvent(new Event('input'));
  };
  expect(props.cartElement).toBe(line.value);

  sandbox.fault({ kind: 'slow', seconds: 0.8, path: '/api/carts/items/*', times: 1 });
  type('3');
  await vi.waitFor(() => expect(cart.state.isBusy).toBe(true), { timeout: 2000 });
  type('5');
  await vi.waitFor(() => expect(line.value.quantity).toBe(3), { timeout: 3000 });
  expect(field.value).toBe('5');
  await vi.waitFor(() => expect(line.value.quantity).toBe(5), { timeout: 3000 });
  expect(field.value).toBe('5');

  type('0');
  await vi.waitFor(() => expect([field.value, line.value.quantity]).toEqual(['5', 5]), { timeout: 3000 });
});
