/*
 * Checks that a gift collection disappears from the suggestions once its stock is found to be
 * gone, and that a newly mounted component leaves it out too.
 */
import { expect, it, vi } from 'vitest';
import { markRaw, toRaw } from 'vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Promotions } from '@/services/promotions/identifiers';
import { startCart } from '../../../start/testing/startCart';
import { installGlobalComponents } from '../../UI/installGlobalComponents';
import { catalogueOf } from '../../../../../../sandbox/model/catalogue/catalogue';
import MarketplaceSuggestedGratis from './MarketplaceSuggestedGratis.vue';

it('offers no gift that has turned out to be sold out, also once the customer looks at another', async () => {
  const { cart, container, sandbox } = await startCart([90_310]);
  const gratis = container.get(Promotions.CartGratisV3Service);
  const mount = () => {
    // Lines that a reload leaves as they were keep their objects.
    const props = { cartElement: markRaw(toRaw(cart.items[0])) };
    return mountComponent(MarketplaceSuggestedGratis, { container, props, install: installGlobalComponents }).element;
  };
  const shown = mount();
  // The cart must bring at least two collections: one to sell out and another to look at.
  const [sold, other] = gratis.gratisCollections;
  expect(shown.textContent).toContain(sold.promo_action_name);

  // Each offer of the collection loses its stock, so that nothing of it is left to give.
  for (const { product_id: id } of sold.available_offers) {
    sandbox.world.stock[catalogueOf(sandbox.world).mainOffer(id)!.id] = { pieces: {}, reserved: {} };
  }
  gratis.setGratisToChange({ gratis: sold });
  await vi.waitFor(() => expect(shown.textContent).not.toContain(sold.promo_action_name));

  // The second mount has no state of its own from the first, so what was learned about the stock
  // must outlive the component and the cart's reload.
  await cart.refresh();
  gratis.setGratisToChange({ gratis: other });
  expect(mount().textContent).not.toContain(sold.promo_action_name);
});
