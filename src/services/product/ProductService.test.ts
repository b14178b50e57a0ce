import { expect, it } from 'vitest';
import { ViewAwaitedEvent } from '@/framework/navigation/events';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { ViewName } from '@/services/navigation/viewNames';
import { Product } from './identifiers';

it("asks for a product while its page's code is on its way, and anew the next time", async () => {
  const { container, events, requests } = await startShop({ chunks: ['Offers'] });
  const asked = () => requests.filter((request) => request.includes('product-offer')).length;
  await events.trigger(ViewAwaitedEvent, { viewName: ViewName.PRODUCT_SHOW, params: { productId: 9018 } });

  const products = container.get(Product.ProductService);
  const [offer, relations] = await Promise.all([
    products.loadProductById([9018]),
    products.loadProductRelationsById([9018]),
  ]);
  expect([offer?.product_id, relations?._embedded && 'relations' in relations._embedded]).toEqual([9018, true]);
  expect(asked()).toBe(2);
  await products.loadProductById([9018]);
  expect(asked()).toBe(3);
});

it('leaves to its page what was loaded ahead of it, once', async () => {
  const { container, events, requests } = await startShop({ chunks: ['Offers'] });
  const asked = () => requests.filter((request) => request.includes('product-offer')).length;
  const products = container.get(Product.ProductService);
  const openPage = async () => {
    await events.trigger(ViewAwaitedEvent, { viewName: ViewName.PRODUCT_SHOW, params: { productId: 9018 } });
    await products.loadProductById([9018]);
  };
  expect(await products.loadAhead(9018)).toBe(true);
  await openPage();
  expect(asked()).toBe(2);
  await openPage();
  expect(asked()).toBe(4);
});
