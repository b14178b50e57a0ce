import { expect, test, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Cart } from '@/services/cart/identifiers';
import type { CartElement } from '@/services/cart/contract/records';
import { startShop } from '../../../start/testing/startShop';
import { installGlobalComponents } from '../../UI/installGlobalComponents';
import SplitCartItemsList from './SplitCartItemsList.vue';

const line = (id: number, name: string, type: string) =>
  ({ cart_item: { _embedded: { offer: { id, name, availability: { type } } } } }) as CartElement;

test('names only the goods that the rest of the order would wait for', async () => {
  const { container } = await startShop({ chunks: ['Cart'] });
  vi.spyOn(container.get(Cart.MarketPlaceCartService), 'legacyCartElements', 'get').mockReturnValue([
    line(1, 'Czajnik', 'available'),
    line(2, 'Pianino', 'available_on_request'),
  ]);
  const { find } = mountComponent(SplitCartItemsList, { container, install: installGlobalComponents });
  expect(find('ul').textContent?.trim()).toBe('Pianino');
});
