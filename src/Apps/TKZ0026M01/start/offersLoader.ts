import type { Container } from '@/framework/ioc';
import { offersLoader as productOffersLoader } from '@/services/product/offersLoader';
import { Recommendations } from '@/services/recommendations/identifiers';
import { ShopListService } from '@/services/recommendations/ShopListService';

/** Binds what the home page's first products are loaded and drawn with. */
export function offersLoader(container: Container): void {
  container.use(productOffersLoader);
  container.bind(Recommendations.ShopListService, ShopListService);
}
