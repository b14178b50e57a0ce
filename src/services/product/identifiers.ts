import { createServiceIdentifier } from '@/framework/ioc';
import type { AdultOnlyLayerService } from './offer/AdultOnlyLayerService';
import type { ECatalogAdditionalService } from './prices/ECatalogAdditionalService';
import type { EnergyClassesForSetsService } from './attributes/EnergyClassesForSetsService';
import type { EnergyService } from './attributes/EnergyService';
import type { OmnibusRepository } from './prices/OmnibusRepository';
import type { OmnibusService } from './prices/OmnibusService';
import type { OutletTabService } from './offer/OutletTabService';
import type { ProductAttributesRepository } from './attributes/ProductAttributesRepository';
import type { ProductAttributesService } from './attributes/ProductAttributesService';
import type { ProductGQLCollectionGenerator } from './queries/ProductGQLCollectionGenerator';
import type { ProductGQLRepository } from './queries/ProductGQLRepository';
import type { ProductListAdditionalService } from './queries/ProductListAdditionalService';
import type { ProductNotificationService } from './ProductNotificationService';
import type { ProductRepository } from './ProductRepository';
import type { ProductService } from './ProductService';
import type { PromoCodeCopyService } from './prices/PromoCodeCopyService';

export const ProductGQL = {
  ProductGQLCollectionGenerator: createServiceIdentifier<ProductGQLCollectionGenerator>(
    'ProductGQL:ProductGQLCollectionGenerator',
  ),
  ProductGQLRepository: createServiceIdentifier<ProductGQLRepository>('ProductGQL:ProductGQLRepository'),
};

export const Product = {
  AdultOnlyLayerService: createServiceIdentifier<AdultOnlyLayerService>('TKZ0026M01:AdultOnlyLayerService'),
  ECatalogAdditionalService: createServiceIdentifier<ECatalogAdditionalService>('TKZ0026A00:ECatalogAdditionalService'),
  EnergyClassesForSetsService: createServiceIdentifier<EnergyClassesForSetsService>(
    'TKZ0026A00:EnergyClassesForSetsService',
  ),
  EnergyService: createServiceIdentifier<EnergyService>('TKZ0026M01:EnergyService'),
  OmnibusRepository: createServiceIdentifier<OmnibusRepository>('Omnibus:OmnibusRepository'),
  OmnibusService: createServiceIdentifier<OmnibusService>('Omnibus:OmnibusService'),
  OutletTabService: createServiceIdentifier<OutletTabService>('TKZ0026A00:OutletTabService'),
  ProductAttributesRepository: createServiceIdentifier<ProductAttributesRepository>(
    'Product:ProductAttributesRepository',
  ),
  ProductAttributesService: createServiceIdentifier<ProductAttributesService>('Product:ProductAttributesService'),
  ProductListAdditionalService: createServiceIdentifier<ProductListAdditionalService>(
    'Product:ProductListAdditionalService',
  ),
  ProductNotificationService: createServiceIdentifier<ProductNotificationService>('Product:ProductNotificationService'),
  ProductRepository: createServiceIdentifier<ProductRepository>('Product:ProductRepository'),
  ProductService: createServiceIdentifier<ProductService>('TKZ0026A00:ProductService'),
  PromoCodeCopyService: createServiceIdentifier<PromoCodeCopyService>('Product:PromoCodeCopyService'),
};
