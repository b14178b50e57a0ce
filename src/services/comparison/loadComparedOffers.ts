import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import { ProductGQLScopeTable } from '@/services/product/queries/productScopes';
import type { Offer } from '@/services/product/records';

/** With all that a grid shows of them. Frozen, since specifications are long and never change. */
export async function loadComparedOffers(repository: ProductGQLRepository, productIds: number[]): Promise<Offer[]> {
  const offers = await repository.getProductOffersByProduct(
    ProductIdentifierType.PRODUCT_ID,
    productIds,
    ProductGQLScopeTable.COMPARISON_OFFER,
    undefined,
    { description: 'Load offer comparison' },
  );
  return offers.map((offer) => Object.freeze(offer));
}
