/*
 * Translates filters between addresses, queries and the platform's answers. The strategy does the
 * reading and writing of each form, while this class merges the address with the selection and
 * wraps the result as URI-encoded JSON.
 */
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { ListingFilter } from '@/services/product/queries/listingRecords';
import { RouteFiltersDecodedEvent } from '../events';
import { Catalogue } from '../identifiers';
import type { ActiveFilter, FilterAnswer, ParsedFilters, PriceFilter } from '../records';
import type { FilterSelection } from './filterSelection';
import type { FiltersStrategy, RouteFiltersSource } from './FiltersStrategy';

/** Reads filters from addresses and answers, and writes them for queries and addresses. */
export class FiltersParseService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Catalogue.FiltersStrategy) readonly gFiltersStrategy!: FiltersStrategy;

  /** The `parsedFilters` of a query. The selection holds over the address. */
  prepareRouteFilters(source: RouteFiltersSource, selection: FilterSelection = []): string {
    const routeFilters = this.gFiltersStrategy.decodeRouterFilters(source);
    // Listeners get the address's filters before the selection is merged in.
    this.gEvents.publish(RouteFiltersDecodedEvent, { routeFilters });
    const { parameters, price } = this.gFiltersStrategy.createFiltersParams(selection, routeFilters.price);
    // The selection replaces a group's values and doesn't add to them: an address with {12: [1,
    // 2], 30: [5]} and a selection of {12: [7]} give {12: [7], 30: [5]}.
    return encodeURIComponent(JSON.stringify({ parameters: { ...routeFilters.parameters, ...parameters }, price }));
  }

  /**
   * The reverse of prepareRouteFilters' encoding. No argument gives an empty object, and malformed
   * text throws.
   */
  readParsedFilters(parsedFilters = '{}'): Partial<ParsedFilters> {
    return JSON.parse(decodeURIComponent(parsedFilters)) as Partial<ParsedFilters>;
  }

  getActiveFilters(filtersActive: FilterAnswer['filters_active'], filters?: readonly ListingFilter[]): ActiveFilter[] {
    return this.gFiltersStrategy.decode(filtersActive, filters);
  }

  /** The part of a listing's address that follows its category's. */
  createFilterString(selection: FilterSelection, price?: PriceFilter | null): string {
    return this.gFiltersStrategy.createEncodedUrl(this.gFiltersStrategy.encode(selection, price));
  }
}
