import { expect, it, vi } from 'vitest';
import { h, nextTick } from 'vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { ProductPage } from '@/services/productPage/identifiers';
import { openPage } from '@/services/productPage/testing/openPage';
import AddPageOfferButton from './AddPageOfferButton.vue';

vi.mock('../../Cart/AddToCartButton.vue', () => ({
  default: {
    props: ['cy', 'data'],
    inheritAttrs: false,
    setup: (props: { cy: string; data: { payment_type: number } }) => () => `${props.cy} ${props.data.payment_type}`,
  },
}));

it('sells a gift card, by whichever payment, only once it has an amount', async () => {
  const { page } = await openPage({ productId: 9065 });
  const { element } = mountComponent(AddPageOfferButton, {
    container: page,
    props: { cy: 'instalments', wishes: { payment_type: 23 } },
    install: (app) => app.provide('viewStack', null).component('UIButton', { render: () => h('button') }),
  });
  expect(element.querySelector('button')?.disabled).toBe(true);

  page.get(ProductPage.ProductShowNewGiftCardService).selectedPrice = 200;
  await nextTick();
  expect(element.textContent).toBe('instalments 23');
});
