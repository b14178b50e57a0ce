import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import { AvailabilityName } from '@/services/product/offer/offerValues';
import ProductCarouselOffer from './ProductCarouselOffer.vue';

vi.mock('../../Cart/AddToCartButton.vue', () => ({ default: { inheritAttrs: false, render: () => 'add' } }));
vi.mock('../OfferBoxRating.vue', () => ({ default: { render: () => null } }));
vi.mock('../Prices/ProductPrices.vue', () => ({ default: { render: () => null } }));
vi.mock('../ProductImage.vue', () => ({ default: { render: () => null } }));

it.each([
  [AvailabilityName.AVAILABLE, 'add'],
  [AvailabilityName.OUTLET_UNAVAILABLE, 'Common.Availability.Archive'],
  [AvailabilityName.MARKETPLACE_UNAVAILABLE, 'Common.Availability.Unavailable'],
])('has the add button only for what is sold: "%s" shows %s', (name, shown) => {
  const { element } = mountComponent(ProductCarouselOffer, {
    props: { offer: { name: '', availability: { name } }, addToCartBtn: true },
    bind: (container) => container.bindMock(Korvo.ViewStackController, {}),
  });
  expect(element.textContent).toBe(shown);
});
