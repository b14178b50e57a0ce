import type { Container } from '@/framework/ioc';
import { AdultOnlyLayerService } from './AdultOnlyLayerService';
import { EnergyClassesForSetsService } from './EnergyClassesForSetsService';
import { EnergyService } from './EnergyService';
import { Product, ProductGQL } from './identifiers';
import { OmnibusRepository } from './OmnibusRepository';
import { OmnibusService } from './OmnibusService';
import { OutletTabService } from './OutletTabService';
import { ProductAttributesRepository } from './ProductAttributesRepository';
import { ProductAttributesService } from './ProductAttributesService';
import { ProductGQLCollectionGenerator } from './ProductGQLCollectionGenerator';
import { ProductGQLRepository } from './ProductGQLRepository';
import { ProductListAdditionalService } from './ProductListAdditionalService';
import { ProductNotificationService } from './ProductNotificationService';
import { ProductRepository } from './ProductRepository';
import { ProductService } from './ProductService';
import { PromoCodeCopyService } from './PromoCodeCopyService';

export function productLoader(container: Container): void {
  container.bind(ProductGQL.ProductGQLRepository, ProductGQLRepository);
  container.bind(ProductGQL.ProductGQLCollectionGenerator, ProductGQLCollectionGenerator);
  container.bind(Product.AdultOnlyLayerService, AdultOnlyLayerService);
  container.bind(Product.EnergyClassesForSetsService, EnergyClassesForSetsService);
  container.bind(Product.EnergyService, EnergyService);
  container.bind(Product.OmnibusRepository, OmnibusRepository);
  container.bind(Product.OmnibusService, OmnibusService);
  container.bind(Product.OutletTabService, OutletTabService);
  container.bind(Product.ProductAttributesRepository, ProductAttributesRepository);
  container.bind(Product.ProductAttributesService, ProductAttributesService);
  container.bind(Product.ProductListAdditionalService, ProductListAdditionalService);
  container.bind(Product.ProductNotificationService, ProductNotificationService);
  container.bind(Product.ProductRepository, ProductRepository);
  container.bind(Product.ProductService, ProductService);
  container.bind(Product.PromoCodeCopyService, PromoCodeCopyService);
}
