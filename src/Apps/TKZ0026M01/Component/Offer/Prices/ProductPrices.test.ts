import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Customer } from '@/services/customer/identifiers';
import ProductPrices from './ProductPrices.vue';

vi.mock('@/Core/UI/Component/UIPrice.vue', async () => {
  const { h } = await import('vue');
  return { default: { props: ['val'], render: ({ val }: { val: number }) => h('b', val) } };
});
vi.mock('./CheaperBy.vue', () => ({ default: { render: () => null } }));
vi.mock('./EarlierPrices.vue', () => ({ default: { render: () => null } }));
vi.mock('./UnitPrice.vue', () => ({ default: { render: () => null } }));

const offer = { price_gross: 10_000, _embedded: { promoPrice: { club_price: 9000 } } };

it.each([
  ['a member buys again at the plus price', true, 'again', '9000 10000'],
  ['others see it after their own', false, 'again', '10000 9000'],
  ['so do members on a listing', true, 'listing', '10000 9000'],
])('%s', (_, isPlusActive, layout, amounts) => {
  const { element } = mountComponent(ProductPrices, {
    props: { offer, layout },
    bind: (container) => container.bindMock(Customer.CustomerService, { isPlusActive }),
  });
  expect([...element.querySelectorAll('b')].map((amount) => amount.textContent).join(' ')).toBe(amounts);
});
