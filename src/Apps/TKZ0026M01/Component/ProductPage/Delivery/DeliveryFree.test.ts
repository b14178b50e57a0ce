import { expect, it } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import DeliveryFree from './DeliveryFree.vue';

it('tells what a postscript without a name says', () => {
  const postscript = { zone: 'below_price', content: 'Darmowa dostawa' };
  const { element } = mountComponent(DeliveryFree, {
    props: { offer: { _embedded: { postscripts: { elements: [postscript] } } } },
    install: (app) => app.component('UIIcon', () => null),
  });
  expect(element.textContent!.trim()).toBe('Darmowa dostawa');
});
