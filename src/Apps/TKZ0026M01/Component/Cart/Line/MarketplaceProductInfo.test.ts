/*
 * Mounts the product info of a cart line with a made-up offer and reads the name it shows.
 */
import { expect, it } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { startCart } from '../../../start/testing/startCart';
import { installGlobalComponents } from '../../UI/installGlobalComponents';
import MarketplaceProductInfo from './MarketplaceProductInfo.vue';

it('names a line as the page of its product does: shortly, and with what tells it from its variants', async () => {
  const { cart, container } = await startCart([90_170]);
  const [line] = cart.items;
  const offer = {
    ...line.cart_item._embedded.offer,
    system_attributes: [
      { original_name: 'display_name', values: ['Głośnik Boomi'] },
      { original_name: 'additional_text', values: ['czarny'] },
    ],
  };
  // The offer sits two levels down, so each level is copied and the cart's own line keeps its
  // offer.
  const cartElement = { ...line, cart_item: { ...line.cart_item, _embedded: { offer } } };
  const props = { cartElement, productInteraction: false };
  const { find } = mountComponent(MarketplaceProductInfo, { container, props, install: installGlobalComponents });
  // Runs of whitespace are collapsed because line breaks in the markup would otherwise count as
  // part of the name.
  expect(find('.name').textContent?.replace(/\s+/g, ' ').trim()).toBe('Głośnik Boomi czarny');
});
