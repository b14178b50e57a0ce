/*
 * Starts a test shop with the chunks that a product page uses, opens a child container for one
 * page on top of it and returns both with the page's main services. With `params` the load has
 * ended before the caller gets them.
 */
import { onTestFinished } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { ChildContainer } from '@/framework/ioc';
import { ProductPage } from '../identifiers';
import { ProductShowScope } from '../screen/ProductShowScope';
import type { ProductShowParams } from '../records';

/** For tests: the services of one product's page, loaded as the screen has them loaded. */
export async function openPage(params?: ProductShowParams) {
  const shop = await startShop({ chunks: ['ProductPage', 'ProductServices', 'Warranties', 'Opinions'] });
  const page = new ChildContainer(shop.container);
  page.expand(ProductShowScope);
  // Registered before the load, so the page is disposed even when loading fails.
  onTestFinished(() => page.dispose());

  const loader = page.get(ProductPage.ProductPageLoader);
  if (params) await loader.load(params);
  const menu = page.get(ProductPage.ProductMenuService);
  return { ...shop, page, loader, menu, product: page.get(ProductPage.ProductShowService) };
}
