import type { ApiTransformer } from '@/api/ApiTransformer';
import { Ondrel } from '@/api/identifiers';
import { inject } from '@/framework/ioc';
import { ProductGQL } from './identifiers';
import type { ProductIdentifierType } from './offer/offerValues';
import type { OfferBlocks } from './queries/ProductGQLCollectionGenerator';
import type { ProductGQLRepository } from './queries/ProductGQLRepository';
import { ProductGQLScopeTable } from './queries/productScopes';
import type { Offer } from './records';

type Identifiers = readonly (number | string)[];

const { PRODUCT_SHOW, PRODUCT_SHOW_VARIANT, PRODUCT_RELATIONS, SYNERISE_OFFER_SIMPLE } = ProductGQLScopeTable;
const NESTED = { VARIANT: PRODUCT_SHOW_VARIANT, OFFERS: SYNERISE_OFFER_SIMPLE };
const RELATIONS = 'Load offer relations: NEXT_MODEL, SAME_CATEGORY_CROSS_LINK';

/** One product's offer, as its page needs it; null when there is none. */
export class ProductService {
  @inject(Ondrel.ApiTransformer) readonly gApiTransformer!: ApiTransformer;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;

  loadProductById(productIds: Identifiers, blocks: OfferBlocks = PRODUCT_SHOW) {
    return this.load('productId', productIds, blocks, 'Load offer by id');
  }

  loadProductRelationsById(productIds: Identifiers) {
    return this.load('productId', productIds, PRODUCT_RELATIONS, RELATIONS);
  }

  loadProductByHash(hashes: Identifiers, blocks: OfferBlocks = PRODUCT_SHOW) {
    return this.load('hash', hashes, blocks, 'Load offer with NEXT_MODEL and SAME_CATEGORY_CROSS_LINK relations');
  }

  loadProductRelationsByHash(hashes: Identifiers) {
    return this.load('hash', hashes, PRODUCT_RELATIONS, RELATIONS);
  }

  private async load(
    kind: ProductIdentifierType,
    identifiers: Identifiers,
    blocks: OfferBlocks,
    description: string,
  ): Promise<Offer | null> {
    const [offer] = await this.gProductGQLRepository.getProductOffersByProduct(kind, identifiers, blocks, NESTED, {
      description,
    });
    return offer ? this.gApiTransformer.truncateOffer(offer, 'OFFER_DETAILS') : null;
  }
}
