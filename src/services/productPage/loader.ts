/*
 * Binds the repositories and services that can be used outside a single product page, such as
 * accessories and chargers, to their identifiers in the given container. The classes are imported
 * for real here, unlike in the identifiers, so loading this module loads their code too.
 */
import type { Container } from '@/framework/ioc';
import { AccessoriesRepository } from './accessories/AccessoriesRepository';
import { AccessoriesService } from './accessories/AccessoriesService';
import { ChargerInfoService } from './chargers/ChargerInfoService';
import { RecommendedChargerService } from './chargers/RecommendedChargerService';
import { ProductDeliveryCalendarRepository } from './delivery/ProductDeliveryCalendarRepository';
import { GiftCardRepository } from './giftCard/GiftCardRepository';
import { ProductPage } from './identifiers';
import { SetsRepository } from './sets/SetsRepository';

/** What all product pages share. What each has of its own stands in `ProductShowScope`. */
export function productPageLoader(container: Container): void {
  container.bind(ProductPage.AccessoriesRepository, AccessoriesRepository);
  container.bind(ProductPage.AccessoriesService, AccessoriesService);
  container.bind(ProductPage.ChargerInfoService, ChargerInfoService);
  container.bind(ProductPage.GiftCardRepository, GiftCardRepository);
  // The repository is shared, while the calendar service that uses it holds one page's answers and
  // is bound per page.
  container.bind(ProductPage.ProductDeliveryCalendarRepository, ProductDeliveryCalendarRepository);
  container.bind(ProductPage.RecommendedChargerService, RecommendedChargerService);
  container.bind(ProductPage.SetsRepository, SetsRepository);
}
