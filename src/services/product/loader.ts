import type { Container } from '@/framework/ioc';
import { AdultOnlyLayerService } from './offer/AdultOnlyLayerService';
import { EnergyClassesForSetsService } from './attributes/EnergyClassesForSetsService';
import { EnergyService } from './attributes/EnergyService';
import { Product } from './identifiers';
import { OmnibusRepository } from './prices/OmnibusRepository';
import { OmnibusService } from './prices/OmnibusService';
import { ProductAttributesRepository } from './attributes/ProductAttributesRepository';
import { ProductAttributesService } from './attributes/ProductAttributesService';
import { ProductNotificationService } from './ProductNotificationService';
import { ProductRepository } from './ProductRepository';

/**
 * Covers only part of `Product`: `Product.ProductListAdditionalService`, which `OutletTabService`
 * injects, isn't bound by this function, so calling it alone doesn't make that service resolvable.
 */
export function productLoader(container: Container): void {
  container.bind(Product.AdultOnlyLayerService, AdultOnlyLayerService);
  container.bind(Product.EnergyClassesForSetsService, EnergyClassesForSetsService);
  container.bind(Product.EnergyService, EnergyService);
  container.bind(Product.OmnibusRepository, OmnibusRepository);
  container.bind(Product.OmnibusService, OmnibusService);
  container.bind(Product.ProductAttributesRepository, ProductAttributesRepository);
  container.bind(Product.ProductAttributesService, ProductAttributesService);
  container.bind(Product.ProductNotificationService, ProductNotificationService);
  container.bind(Product.ProductRepository, ProductRepository);
}
