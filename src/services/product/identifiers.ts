import { createServiceIdentifier } from '@/framework/ioc';
import type { AdultOnlyLayerService } from './AdultOnlyLayerService';
import type { ECatalogAdditionalService } from './ECatalogAdditionalService';
import type { EnergyClassesForSetsService } from './EnergyClassesForSetsService';
import type { EnergyService } from './EnergyService';
import type { OmnibusRepository } from './OmnibusRepository';
import type { OmnibusService } from './OmnibusService';
import type { OutletTabService } from './OutletTabService';
import type { ProductAttributesRepository } from './ProductAttributesRepository';
import type { ProductAttributesService } from './ProductAttributesService';
import type { ProductGQLCollectionGenerator } from './ProductGQLCollectionGenerator';
import type { ProductGQLRepository } from './ProductGQLRepository';
import type { ProductListAdditionalService } from './ProductListAdditionalService';
import type { ProductNotificationService } from './ProductNotificationService';
import type { ProductRepository } from './ProductRepository';
import type { ProductService } from './ProductService';
import type { PromoCodeCopyService } from './PromoCodeCopyService';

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
