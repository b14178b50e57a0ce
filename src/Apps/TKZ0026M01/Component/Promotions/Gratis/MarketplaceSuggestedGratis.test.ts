import { expect, it, vi } from 'vitest';
import { markRaw, toRaw } from 'vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Promotions } from '@/services/promotions/identifiers';
import { startCart } from '../../../start/testing/startCart';
import { installGlobalComponents } from '../../UI/installGlobalComponents';
import MarketplaceSuggestedGratis from './MarketplaceSuggestedGratis.vue';

it('offers no gift that has turned out to be sold out, also after the cart has loaded anew', async () => {
  const { cart, container } = await startCart([90_340]);
  const gratis = container.get(Promotions.CartGratisV3Service);
  // Lines that a reload leaves as they were keep their objects.
  const props = { cartElement: markRaw(toRaw(cart.items[0])) };
  const { element } = mountComponent(MarketplaceSuggestedGratis, {
    container,
    props,
    install: installGlobalComponents,
  });
  expect(element.textContent).toMatch(/Słuchawki w\sprezencie/);

  gratis.setGratisToChange({ gratis: gratis.gratisCollections[0] });
  await vi.waitFor(() => expect(gratis.isEveryGratisUnavailable).toBe(true));
  await cart.refresh();
  await vi.waitFor(() => expect(element.textContent).toBe(''));
});
