import { expect, it, vi } from 'vitest';
import { h } from 'vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { openPage } from '@/services/productPage/testing/openPage';
import RelatedOfferButton from './RelatedOfferButton.vue';

vi.mock('../../Offer/Prices/EarlierPrices.vue', () => ({
  default: { props: ['offer', 'reversePrice'], render: () => 'without a code: 100' },
}));

const withCode = { price_gross: 100, app_prices: { price: 90, code: 'KOD' } };

it.each([
  ['the price with a code beside the one without', 'new', [withCode], '90 without a code: 100'],
  ['what the cart asks for where one stands alone', 'outlet', [withCode], '100'],
  ['the least that it asks for any of several', 'renewed', [withCode, { price_gross: 95 }], '95'],
  ['the least of those that have a price', 'outlet', [{ price_gross: null }, { price_gross: 95 }], '95'],
  ['no price where only the cart tells it', 'new', [{ price_gross: null }], ''],
])('shows %s', async (_, type, offers, text) => {
  const { page } = await openPage();
  const { element } = mountComponent(RelatedOfferButton, {
    props: { offers, type, variant: 'simple' },
    container: page,
    install: (app) =>
      app
        .provide('viewStack', null)
        .component('UIClickable', (_props, { slots }) => slots.default?.())
        .component('UIPrice', ({ val }: { val: number }) => h('b', ` ${val} `))
        .component('UIIcon', () => null),
  });
  expect(element.textContent!.replace(/[\w.]*relatedOfferButton[\w.]*/g, '').trim()).toBe(text);
});
