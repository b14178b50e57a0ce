/*
 * Binds the services of one open listing into the container it is given. The two exported scopes
 * differ only in the list service they add; the filters and the context come from one shared step.
 */
import type { Container } from '@/framework/ioc';
import { FiltersService } from './filters/FiltersService';
import { QuickFiltersService } from './filters/QuickFiltersService';
import { Catalogue } from './identifiers';
import { MarketplaceProductListService } from './listing/MarketplaceProductListService';
import { ProductListContextProvider } from './listing/ProductListContextProvider';
import { ProductListService } from './listing/ProductListService';

// What a listing screen binds for itself, so that two open listings share nothing.

export function productListScope(container: Container): void {
  container.bind(Catalogue.ProductListService, ProductListService);
  bindListing(container);
}

export function sellerListScope(container: Container): void {
  container.bind(Catalogue.MarketplaceProductListService, MarketplaceProductListService);
  bindListing(container);
}

/**
 * Both scopes pass through here, so a service bound here reaches products' and sellers' lists
 * alike.
 */
function bindListing(container: Container): void {
  container.bind(Catalogue.FiltersService, FiltersService);
  container.bind(Catalogue.ProductListContextProvider, ProductListContextProvider);
  container.bind(Catalogue.QuickFiltersService, QuickFiltersService);
}
