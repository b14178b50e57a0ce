import { createServiceIdentifier } from '@/framework/ioc';
import type { ProductGQLCollectionGenerator } from './ProductGQLCollectionGenerator';
import type { ProductGQLRepository } from './ProductGQLRepository';

export const ProductGQL = {
  ProductGQLCollectionGenerator: createServiceIdentifier<ProductGQLCollectionGenerator>(
    'ProductGQL:ProductGQLCollectionGenerator',
  ),
  ProductGQLRepository: createServiceIdentifier<ProductGQLRepository>('ProductGQL:ProductGQLRepository'),
};
