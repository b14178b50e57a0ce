import { createServiceIdentifier } from '@/framework/ioc';
import type { FiltersParseService } from './filters/FiltersParseService';
import type { FiltersRepository } from './filters/FiltersRepository';
import type { FiltersService } from './filters/FiltersService';
import type { FiltersStrategy } from './filters/FiltersStrategy';
import type { QuickFiltersRepository } from './filters/QuickFiltersRepository';
import type { QuickFiltersService } from './filters/QuickFiltersService';
import type { FirstOffersService } from './listing/FirstOffersService';
import type { MarketplaceCategoriesRepository } from './listing/MarketplaceCategoriesRepository';
import type { MarketplaceProductListService } from './listing/MarketplaceProductListService';
import type { ProductListContextProvider } from './listing/ProductListContextProvider';
import type { ProductListService } from './listing/ProductListService';
import type { SearchEndService } from './listing/SearchEndService';
import type { ProductCustomListRepository } from './ProductCustomListRepository';

export const Catalogue = {
  FiltersParseService: createServiceIdentifier<FiltersParseService>('Filters:FiltersParseService'),
  FiltersRepository: createServiceIdentifier<FiltersRepository>('Filters:FiltersRepository'),
  FiltersStrategy: createServiceIdentifier<FiltersStrategy>('Filters:FiltersStrategy'),
  FirstOffersService: createServiceIdentifier<FirstOffersService>('Product:FirstOffersService'),
  MarketplaceCategoriesRepository: createServiceIdentifier<MarketplaceCategoriesRepository>(
    'TKZ0026A00:MarketplaceCategoriesRepository',
  ),
  ProductCustomListRepository: createServiceIdentifier<ProductCustomListRepository>(
    'Product:ProductCustomListRepository',
  ),
  QuickFiltersRepository: createServiceIdentifier<QuickFiltersRepository>('Filters:QuickFiltersRepository'),
  SearchEndService: createServiceIdentifier<SearchEndService>('Search:SearchEndService'),

  // Each open listing has its own of these (`listingScopes.ts`), and of the two list services one.
  FiltersService: createServiceIdentifier<FiltersService>('Filters:FiltersService'),
  MarketplaceProductListService: createServiceIdentifier<MarketplaceProductListService>(
    'TKZ0026M01:MarketplaceProductListService',
  ),
  ProductListContextProvider: createServiceIdentifier<ProductListContextProvider>(
    'TKZ0026M01:ProductListContextProvider',
  ),
  ProductListService: createServiceIdentifier<ProductListService>('Product:ProductListService'),
  QuickFiltersService: createServiceIdentifier<QuickFiltersService>('Filters:QuickFiltersService'),
};
