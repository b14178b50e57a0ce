/*
 * Binds the catalogue's services that aren't tied to one open listing: reading and parsing
 * filters, the repositories and the end of a search. None of these keys is bound again by the
 * listing scopes, so a listing's own container adds to these bindings and replaces none.
 */
import type { Container } from '@/framework/ioc';
import { FiltersParseService } from './filters/FiltersParseService';
import { FiltersRepository } from './filters/FiltersRepository';
import { FiltersStrategy } from './filters/FiltersStrategy';
import { QuickFiltersRepository } from './filters/QuickFiltersRepository';
import { Catalogue } from './identifiers';
import { MarketplaceCategoriesRepository } from './listing/MarketplaceCategoriesRepository';
import { SearchEndService } from './listing/SearchEndService';
import { ProductCustomListRepository } from './ProductCustomListRepository';

export function catalogueLoader(container: Container): void {
  container.bind(Catalogue.FiltersParseService, FiltersParseService);
  container.bind(Catalogue.FiltersRepository, FiltersRepository);
  container.bind(Catalogue.FiltersStrategy, FiltersStrategy);
  container.bind(Catalogue.MarketplaceCategoriesRepository, MarketplaceCategoriesRepository);
  container.bind(Catalogue.ProductCustomListRepository, ProductCustomListRepository);
  container.bind(Catalogue.QuickFiltersRepository, QuickFiltersRepository);
  container.bind(Catalogue.SearchEndService, SearchEndService);
}
