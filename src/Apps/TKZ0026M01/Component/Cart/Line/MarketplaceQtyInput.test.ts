/*
 * Types quantities into a cart line while an earlier change is still being sent, and records what
 * the field shows meanwhile.
 */
import { computed, watch } from 'vue';
import { expect, it } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { startCart } from '../../../start/testing/startCart';
import { installGlobalComponents } from '../../UI/installGlobalComponents';
import MarketplaceQtyInput from './MarketplaceQtyInput.vue';

const BOOMI = 90_170;

it('sends what is typed while the cart is busy once that is over, never shows the former number in between, and takes no 0', async () => {
  const { cart, container, sandbox } = await startCart([BOOMI]);
  // A computed line, so that the prop follows the cart after each change instead of keeping the
  // first line.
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
  /** What the field shows with each quantity that the cart has had. */
  const shown: [quantity: number, text: string][] = [];
  // With `flush: 'post'` the callback runs after the page is updated, so it records what the
  // customer would see.
  watch(
    () => line.value.quantity,
    (quantity) => shown.push([quantity, field.value]),
    { flush: 'post' },
  );

  // Holds back the answer to 3 for 0.8 seconds, which leaves time to type 5 while the cart is
  // busy.
  sandbox.fault({ kind: 'slow', seconds: 0.8, path: '/api/carts/items/*', times: 1 });
  type('3');
  await expect.poll(() => cart.state.isBusy).toBe(true);
  type('5');
  await expect.poll(() => line.value.quantity).toBe(5);
  // The cart passes through 3, but the field must show 5 already then.
  expect(shown).toEqual([
    [3, '5'],
    [5, '5'],
  ]);

  type('0');
  await expect.poll(() => [field.value, line.value.quantity]).toEqual(['5', 5]);
});
