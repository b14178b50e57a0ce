import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Product } from '@/services/product/identifiers';
import EarlierPrices from './EarlierPrices.vue';

vi.mock('@/Core/UI/Component/UIPrice.vue', async () => {
  const { h } = await import('vue');
  return { default: { props: ['val'], render: ({ val }: { val: number }) => h('b', val) } };
});

const reduced = (amount: number) => ({ old_price: { amount } });
const withCode = { app_prices: { price: 90, code: 'KOD' } };

it.each([
  ['once, where the old price was the lowest', { discount: reduced(120), omnibus_price_app: 120 }, '120'],
  ['both, where it was cheaper in between', { discount: reduced(120), omnibus_price_app: 110 }, '120 110'],
  ['also where that is what it costs now', { discount: reduced(120), omnibus_price_app: 100 }, '120 100'],
  ['none, where nothing is reduced', { omnibus_price_app: 100 }, ''],
  [
    'what the cart asks beside a price with a code, also if it was the lowest',
    { ...withCode, omnibus_price_app: 100 },
    '100 100',
  ],
  ['the same of an outlet piece', { ...withCode, is_outlet: true }, '100'],
])('shows %s', (_, prices, amounts) => {
  const { element } = mountComponent(EarlierPrices, {
    props: { offer: { price_gross: 100, ...prices } },
    bind: (container) =>
      container.bindMock(Product.OutletTabService, {
        getOutletRelatedProducts: () => [],
        relatedOutletProductPrice: () => 0,
      }),
    install: (app) => app.component('UIIcon', () => null),
  });
  expect([...element.parentElement!.querySelectorAll('b')].map((amount) => amount.textContent).join(' ')).toBe(amounts);
});
