import type { Container } from '@/framework/ioc';
import { Catalogue } from '@/services/catalogue/identifiers';
import { FirstOffersService } from '@/services/catalogue/listing/FirstOffersService';
import { offersLoader as productOffersLoader } from '@/services/product/offersLoader';
import { Recommendations } from '@/services/recommendations/identifiers';
import { ShopListService } from '@/services/recommendations/ShopListService';

/** Binds what the home page's first products are loaded and drawn with, and what asks for the next ones at a tap. */
export function offersLoader(container: Container): void {
  container.use(productOffersLoader);
  container.bind(Catalogue.FirstOffersService, FirstOffersService);
  container.bind(Recommendations.ShopListService, ShopListService);
}
