/*
 * Binds the repositories and services for offers to their identifiers in the container it is
 * given, so that classes can have them injected by identifier. It asks for none of them itself.
 */
import type { Container } from '@/framework/ioc';
import { Product, ProductGQL } from './identifiers';
import { OutletTabService } from './offer/OutletTabService';
import { PromoCodeCopyService } from './prices/PromoCodeCopyService';
import { ProductGQLCollectionGenerator } from './queries/ProductGQLCollectionGenerator';
import { ProductGQLRepository } from './queries/ProductGQLRepository';
import { ProductListAdditionalService } from './queries/ProductListAdditionalService';
import { ProductService } from './ProductService';

/** What loads offers and draws their tiles. */
export function offersLoader(container: Container): void {
  // The two GraphQL classes are bound under `ProductGQL` and the services below under `Product`. A
  // class has to be asked for by the same group it is bound in.
  container.bind(ProductGQL.ProductGQLRepository, ProductGQLRepository);
  container.bind(ProductGQL.ProductGQLCollectionGenerator, ProductGQLCollectionGenerator);
  container.bind(Product.OutletTabService, OutletTabService);
  container.bind(Product.ProductListAdditionalService, ProductListAdditionalService);
  container.bind(Product.ProductService, ProductService);
  container.bind(Product.PromoCodeCopyService, PromoCodeCopyService);
}
