/*
 * Spares the parts of a screen from knowing which list service their container holds: both are
 * injected as optional, and the presence of the marketplace one decides.
 */
import { injectOptional } from '@/framework/ioc';
import { Catalogue } from '../identifiers';
import type { ListingService } from './ListingService';
import type { MarketplaceProductListService } from './MarketplaceProductListService';
import type { ProductListService } from './ProductListService';

/** Hands the parts of a listing screen its list service, whichever of the two it is. */
export class ProductListContextProvider {
  @injectOptional(Catalogue.MarketplaceProductListService)
  readonly gMarketplaceProductListService!: MarketplaceProductListService | null;
  @injectOptional(Catalogue.ProductListService) readonly gProductListService!: ProductListService | null;

  get provider(): ListingService {
    // The marketplace service wins if both are there. The container must hold at least one,
    // because the assertion hides a null from the type check.
    return this.gMarketplaceProductListService ?? this.gProductListService!;
  }

  get isMarketplaceProductList(): boolean {
    return Boolean(this.gMarketplaceProductListService);
  }
}
