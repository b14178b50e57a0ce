import { nextTick } from 'vue';
import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import Barcode from './Barcode.vue';

it('draws the code, and another in its place when it changes', async () => {
  const { find, props } = mountComponent(Barcode, { props: { code: '123', options: { displayValue: false } } });
  const bars = () => find('.barcode').innerHTML;
  await vi.waitFor(() => expect(bars()).toContain('<rect'));
  const former = bars();
  props.code = '456';
  await nextTick();
  expect(bars()).toBe('');
  await vi.waitFor(() => expect(bars()).toContain('<rect'));
  expect(bars()).not.toBe(former);
});
