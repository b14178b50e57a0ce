import type { NestedOfferBlocks, OfferBlocks } from '../queries/ProductGQLCollectionGenerator';

export interface ECatalogAdditionals {
  ecatalog?: { price?: number | string | null; price_after_code_discount?: number | string | null } | null;
}

/** The prices of the stores' e-catalogue. Only that application binds one. */
export interface ECatalogAdditionalService {
  /** Asked of each offer beside its other additional data. */
  readonly gqlEcatalogBlocks: OfferBlocks;
  /** And of the offers related to it. */
  readonly gqlEcatalogNestedBlocks: NestedOfferBlocks['OFFERS'];
  getAdditionals(productId: number): ECatalogAdditionals | null;
  loadAdditionalForOffer(productId: number): Promise<void>;
}
