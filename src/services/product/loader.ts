import type { Container } from '@/framework/ioc';
import { ProductGQL } from './identifiers';
import { ProductGQLCollectionGenerator } from './ProductGQLCollectionGenerator';
import { ProductGQLRepository } from './ProductGQLRepository';

export function productLoader(container: Container): void {
  container.bind(ProductGQL.ProductGQLRepository, ProductGQLRepository);
  container.bind(ProductGQL.ProductGQLCollectionGenerator, ProductGQLCollectionGenerator);
}
