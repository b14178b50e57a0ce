import { expect, it, vi } from 'vitest';
import type { ClassComponentHost } from '@/framework/components/BaseComponent';
import { ChildContainer } from '@/framework/ioc';
import { afterPaint } from '@/framework/utils/time/afterPaint';
import { ProductPage } from '@/services/productPage/identifiers';
import { ProductShowScope } from '@/services/productPage/screen/ProductShowScope';
import { Warranties } from '@/services/warranties/identifiers';
import { offerById } from '../../start/testing/startCart';
import { startShop } from '../../start/testing/startShop';
import { ProductShow } from './ProductShow.vue';

it('leaves the warranties to what the customer does next, when it is left before it has loaded', async () => {
  const { container } = await startShop({ chunks: ['ProductPage', 'Precart', 'Buyback'] });
  const pageContainer = new ChildContainer(container);
  ProductShowScope(pageContainer);
  const page = pageContainer.resolve(ProductShow);
  page.$host = { $props: { productId: 9018 } } as unknown as ClassComponentHost;
  page.$created();
  page.$beforeDestroy();

  const warranties = container.get(Warranties.WarrantiesService);
  const added = offerById(1_001_190);
  warranties.setCurrentOffer(added);
  await vi.waitFor(() => expect(pageContainer.get(ProductPage.ProductShowService).state.offer).not.toBeNull());
  for (let frame = 0; frame < 3; frame += 1) await afterPaint();
  expect(warranties.state.currentOffer?.id).toBe(added.id);
});
