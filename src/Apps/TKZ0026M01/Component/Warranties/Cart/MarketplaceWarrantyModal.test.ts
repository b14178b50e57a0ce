import { expect, it, vi } from 'vitest';
import { h, type FunctionalComponent } from 'vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Warranties } from '@/services/warranties/identifiers';
import { offerById, startCart } from '../../../start/testing/startCart';
import { baseComponents } from '../../UI/baseComponents';
import { firstComponents } from '../../UI/firstComponents';
import { laterComponents } from '../../UI/laterComponents';
import MarketplaceWarrantyModal from './MarketplaceWarrantyModal.vue';

const [PHONE, KETTLE] = [90_180, 1_001_190];

const UIModal: FunctionalComponent = (_, { attrs, slots }) =>
  attrs['is-open'] ? h('dialog', slots.content?.()) : h('i');

it("shows what the line has, also from another phone, and never a product's whose page was still loading", async () => {
  const { cart, container } = await startCart([PHONE], { chunks: ['Cart', 'Warranties'] });
  const warranties = container.get(Warranties.WarrantiesService);
  const { hash: parentHash, _embedded } = cart.items[0].cart_item;
  await cart.gCartRepository.addSubitemsServices([{ serviceId: 42_240, parentHash }]);
  container.get(Warranties.WarrantiesGroupsService).setCurrentOffer(_embedded.offer);
  container.get(Warranties.CheckoutWarrantyDrawerService).show();
  const { element } = mountComponent(MarketplaceWarrantyModal, {
    container,
    install(app) {
      const kit = { ...firstComponents, ...baseComponents, ...laterComponents, UIModal };
      for (const [name, component] of Object.entries(kit)) app.component(name, component);
      app.config.globalProperties.$escapeHtml = (text) => text;
    },
  });
  const prices = () => [...element.querySelectorAll('.warranty-tile .price')].map((price) => price.textContent);
  await vi.waitFor(() => expect(prices()).toHaveLength(3));
  expect(element.querySelector('.warranty-tile.is-selected')?.textContent).toContain('Pełna ochrona');
  const own = prices();

  warranties.setCurrentOffer(offerById(KETTLE));
  await warranties.loadWarrantiesData();
  expect(prices()).toEqual([]);
  await vi.waitFor(() => expect(prices()).toEqual(own));
});
