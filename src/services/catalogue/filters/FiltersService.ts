/*
 * Keeps two versions of a listing's filters: the selected ones, which the listing on screen was
 * loaded with, and the active ones, which the drawer edits. The editing methods change the active
 * version and mostly publish an event, without loading anything. prepareRouteFilters turns the
 * active version into a query, and the answer comes back through setFiltersState, which makes both
 * versions equal again. Filters may arrive with a listing's answer or through the load methods
 * here, and a newer answer takes precedence over a load still running.
 */
import type { ApiTransformer } from '@/api/ApiTransformer';
import { Ondrel } from '@/api/identifiers';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { deepFreeze } from '@/framework/utils/objects/deepFreeze';
import { Latest } from '@/framework/utils/requests/Latest';
import { Requests } from '@/framework/utils/requests/Requests';
import type { ResolvedRoute } from '@/services/links/records';
import type { MenuNode } from '@/services/menu/records';
import type { ListingFilter, ListingFilterValue } from '@/services/product/queries/listingRecords';
import { Search } from '@/services/search/identifiers';
import type { SearchRepository } from '@/services/search/SearchRepository';
import { FilterAddedEvent, FilterRemovedEvent } from '../events';
import { findCategoryPath } from '../findCategoryPath';
import { Catalogue } from '../identifiers';
import {
  type FilterAnswer,
  FilterPosition,
  FilterSpecialCode,
  NO_CATEGORY,
  type ParsedFilters,
  type PriceFilter,
} from '../records';
import {
  addFilter,
  excludeChildFromParentGroup,
  type FilterSelection,
  getParentActiveFilter,
  removeFilter,
  withTick,
} from './filterSelection';
import type { FiltersParseService } from './FiltersParseService';
import type { FiltersRepository } from './FiltersRepository';

const HIGHEST_BOUND = 999_999_999;

interface FiltersState {
  /** The drawer. */
  isOpen: boolean;
  isLoading: boolean;
  categoryId: number;
  filters: readonly ListingFilter[];
  /** What the listing on screen is filtered by. */
  filtersSelected: FilterSelection;
  /**
   * In both prices a bound of 0 means no bound.
   */
  filtersSelectedPrice: PriceFilter;
  /** What the drawer edits, until the listing is loaded with it. */
  filtersActive: FilterSelection;
  filtersActivePrice: PriceFilter;
  /** A list with the root of the categories in which the listing's phrase finds offers. */
  categoriesForSearch: readonly MenuNode[] | null;
  areCategoriesLoading: boolean;
}

interface FiltersLoad {
  categoryId: number;
  /** Without them, those of the working selection. */
  parsedFilters?: string;
}

/** The filters of one listing. */
export class FiltersService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Ondrel.ApiTransformer) readonly gApiTransformer!: ApiTransformer;
  @inject(Catalogue.FiltersParseService) readonly gFiltersParseService!: FiltersParseService;
  @inject(Catalogue.FiltersRepository) readonly gFiltersRepository!: FiltersRepository;
  @inject(Search.SearchRepository) readonly gSearchRepository!: SearchRepository;

  @Reactive() private fState: FiltersState = {
    isOpen: false,
    isLoading: false,
    categoryId: NO_CATEGORY,
    filters: [],
    filtersSelected: [],
    filtersSelectedPrice: { min: 0, max: 0 },
    filtersActive: [],
    filtersActivePrice: { min: 0, max: 0 },
    categoriesForSearch: null,
    areCategoriesLoading: false,
  };

  /**
   * Lets a load find out whether a newer one has overtaken it, so that a late answer doesn't
   * replace a fresher one.
   */
  private readonly fLoads = new Latest();
  /**
   * Separate from fLoads, so that loading categories and loading filters don't cancel each other.
   */
  private readonly fCategories = new Requests(this, ({ isLoading }) => (this.fState.areCategoriesLoading = isLoading));

  /**
   * The live object and not a copy, so readers see later changes.
   */
  get state(): Readonly<FiltersState> {
    return this.fState;
  }

  /** The filters that the drawer lists. */
  get shownFilters(): ListingFilter[] {
    return this.fState.filters.filter(
      ({ hidden, position, code }) => !hidden && position === FilterPosition.LEFT && code !== FilterSpecialCode.VARIANT,
    );
  }

  /** A whole group of values counts as one. */
  get filtersCount(): number {
    // Counts the selected version, so the number stays put while the drawer is being edited.
    return excludeChildFromParentGroup(this.fState.filtersSelected).flatMap(({ values }) => values).length;
  }

  get filtersCountWithActivePrice(): number {
    const { min, max } = this.fState.filtersSelectedPrice;
    // Each bound adds one: a range of 100 to 500 adds two, and a minimum of 100 alone adds one.
    return this.filtersCount + Number(min > 0) + Number(max > 0);
  }

  /**
   * Looks at the price being edited, unlike the count above.
   */
  get hasPriceBound(): boolean {
    return this.fState.filtersActivePrice.min > 0 || this.fState.filtersActivePrice.max > 0;
  }

  /** The category that a search is narrowed to. */
  get currentMenuItem(): MenuNode | null {
    const [root] = this.fState.categoriesForSearch ?? [];
    // The last node on the path to the current category. Null when no categories are loaded or the
    // category isn't among them.
    return findCategoryPath(root?.children ?? [], this.fState.categoryId).at(-1) ?? null;
  }

  getSelectedFilterByCode(code: string): readonly ListingFilterValue[] {
    return this.fState.filtersSelected.find(({ parent }) => parent.code === code)?.values ?? [];
  }

  /** The working selection as a query's `parsedFilters`, with the filters and the prices that an address names. */
  prepareRouteFilters(route?: ResolvedRoute | null, decodeCustomFilters?: Partial<ParsedFilters>): string {
    const { filtersActive, filtersActivePrice } = this.fState;
    // Prices of an address are rounded to whole numbers: [99.5, 200.4] becomes 100 and 200. A
    // missing bound becomes 0.
    const [min = 0, max = 0] = (route?.filters?.priceFilter ?? []).map(Math.round);
    // One bound in the address is enough to replace the whole edited price. With [0, 200] in the
    // address, an edited minimum of 50 is not kept.
    const price = min || max ? { min, max } : filtersActivePrice;
    return this.gFiltersParseService.prepareRouteFilters(
      { filters: route?.filters, price, decodeCustomFilters },
      filtersActive,
    );
  }

  /** Takes over what the platform answered to a query with these filters. */
  setFiltersState(categoryId: number, answer: FilterAnswer, parsedFilters = this.prepareRouteFilters()): void {
    // The chosen bounds are read from the query that was sent; the answer supplies just the
    // discount details below.
    const { min = 0, max = 0 } = this.gFiltersParseService.readParsedFilters(parsedFilters).price ?? {};
    const { only_discounted, discounts = 0 } = answer.price_range ?? {};
    // That of the price may have null for its values.
    const filters = deepFreeze(
      (answer.filters ?? []).map((it) => (it.filter_value ? it : { ...it, filter_value: [] })),
    );
    const selection = this.gFiltersParseService.getActiveFilters(answer.filters_active, filters);
    // Drops a load still under way, so its answer can't overwrite this one. isLoading has to be
    // reset below for that reason, since the dropped load no longer does it.
    this.fLoads.cancel();
    // Edits not yet loaded are replaced by what the answer names as active. The two prices must be
    // separate objects, because the price setters change filtersActivePrice in place and would
    // otherwise alter the selected price too.
    Object.assign(this.fState, {
      isLoading: false,
      categoryId,
      filters,
      filtersSelected: selection,
      filtersActive: selection,
      filtersSelectedPrice: { min, max },
      filtersActivePrice: { min, max, only_discounted, discounts },
    });
  }

  /** For an answer that brought no filters: the known ones stay, with those of its query chosen. */
  keepFilters(categoryId: number, parsedFilters?: string): void {
    const { parameters = {} } = this.gFiltersParseService.readParsedFilters(parsedFilters);
    // Rebuilds the form that an answer has, so that setFiltersState can read it: {"12": [3, 4]}
    // becomes group "12" with the values "3" and "4".
    const chosen = Object.entries(parameters).map(([id, values]) => ({
      filter_group_id: id,
      filter_value_id: values.map(String),
    }));
    this.setFiltersState(categoryId, { filters: [...this.fState.filters], filters_active: chosen }, parsedFilters);
  }

  /** Fails when they can't be had. */
  loadFilters({ outlet, posId, ...load }: FiltersLoad & { outlet?: boolean; posId?: number }): Promise<void> {
    return this.load(load, (request) => this.gFiltersRepository.getFiltersForCategory({ ...request, outlet, posId }));
  }

  /** After a failure the filters stay as they were. */
  loadFiltersFromSearch({ searchQuery, ...load }: FiltersLoad & { searchQuery: string }): Promise<void> {
    return this.loadQuietly(load, (request) =>
      this.gFiltersRepository.getFiltersForSearch({ ...request, searchQuery }),
    );
  }

  /** After a failure the filters stay as they were. */
  loadFiltersFromCustomList({ customListId, ...load }: FiltersLoad & { customListId: number | string }): Promise<void> {
    return this.loadQuietly(load, (request) =>
      this.gFiltersRepository.getFiltersForCustomList({ ...request, customListId }),
    );
  }

  /** After a failure the categories stay as they were. */
  fetchCategoriesForSearch(phrase: string, parsedFilters?: string): Promise<void> {
    return this.fCategories.load(
      'fetchCategoriesForSearch',
      () => this.gSearchRepository.getCategoriesForSearch(phrase, parsedFilters),
      (categories) => (this.fState.categoriesForSearch = deepFreeze(categories)),
      { tag: 'ExtFiltersService', message: 'Failed to load categories for search', level: 'error' },
    );
  }

  clearCategoriesForSearch(): void {
    // Cancelled first, so that a request under way doesn't fill the list again after it was
    // cleared.
    this.fCategories.cancel();
    this.fState.categoriesForSearch = null;
  }

  setIsOpen(isOpen: boolean): void {
    this.fState.isOpen = isOpen;
  }

  /**
   * Pass false for publish when the listeners of FilterAddedEvent shouldn't hear of the change.
   */
  setFilter(filter: ListingFilter, value: ListingFilterValue, publish = true): void {
    this.fState.filtersActive = addFilter(this.fState.filtersActive, filter, value);
    if (publish) this.gEvents.publish(FilterAddedEvent, { filterId: filter.id });
  }

  unsetFilter(filter: ListingFilter, value: ListingFilterValue, publish = true): void {
    this.fState.filtersActive = removeFilter(this.fState.filtersActive, filter, value);
    if (publish) this.gEvents.publish(FilterRemovedEvent, { filterId: filter.id });
  }

  setManyFilters(filter: ListingFilter, values: readonly ListingFilterValue[]): void {
    // Publishes one event per value, not one for the whole set.
    for (const value of values) this.setFilter(filter, value);
  }

  /** As a check box does: with the values that it groups. */
  setTicked(filter: ListingFilter, value: ListingFilterValue, isTicked: boolean): void {
    // Publishes no event, unlike setFilter and unsetFilter.
    this.fState.filtersActive = withTick(this.fState.filtersActive, filter, value, isTicked);
  }

  /** Gives the identifier of the filter that has the value. */
  setFilterByChildId(valueId: number | string): number | null {
    // A value that none of the loaded filters has changes nothing and gives null.
    const found = this.findValue(valueId);
    if (found) this.setFilter(found.filter, found.value);
    return found?.filter.id ?? null;
  }

  /** Clears the whole filter that has the value, and gives its identifier. */
  unsetFilterByChildId(valueId: number | string): number | null {
    const found = this.findValue(valueId);
    // Removes the filter's other chosen values along with this one, and without an event, whereas
    // setFilterByChildId publishes one.
    if (found) this.clearFilter(found.filter, false);
    return found?.filter.id ?? null;
  }

  clearFilter(filter: ListingFilter, publish = true): void {
    // When the filter has nothing chosen there is no entry and the selection keeps its contents,
    // but the event is still published.
    const entry = getParentActiveFilter(this.fState.filtersActive, filter);
    this.fState.filtersActive = this.fState.filtersActive.filter((other) => other !== entry);
    if (publish) this.gEvents.publish(FilterRemovedEvent, { filterId: filter.id });
  }

  clearFilters(): void {
    this.fState.filtersActive = [];
    this.fState.filtersActivePrice = { min: 0, max: 0 };
    // The missing filterId tells listeners that everything was removed.
    this.gEvents.publish(FilterRemovedEvent, {});
  }

  /**
   * The bounds are set independently and not compared, so a minimum above the maximum is stored as
   * given.
   */
  setFiltersPrice(min: number, max: number): void {
    this.setFiltersMinPrice(min);
    this.setFiltersMaxPrice(max);
  }

  setFiltersMinPrice(value: number): void {
    // NaN and 0 both end as 0, which is no bound, and larger numbers are cut to the limit:
    // 1,500,000,000 becomes 999,999,999. Changing the member in place keeps the discount details
    // beside it.
    this.fState.filtersActivePrice.min = Math.min(value || 0, HIGHEST_BOUND);
  }

  setFiltersMaxPrice(value: number): void {
    this.fState.filtersActivePrice.max = Math.min(value || 0, HIGHEST_BOUND);
  }

  private findValue(valueId: number | string) {
    const all = this.fState.filters.flatMap((filter) => filter.filter_value.map((value) => ({ filter, value })));
    // Compared as numbers, so "45" from an address finds the value 45. Text that isn't a number
    // finds nothing, and the first filter with the value wins.
    return all.find(({ value }) => Number(value.id) === Number(valueId));
  }

  private async load(load: FiltersLoad, request: (load: Required<FiltersLoad>) => Promise<FilterAnswer>) {
    // The filters are fixed before the request, so the same text is sent and later read back for
    // the price, even if the drawer was edited meanwhile.
    const { categoryId, parsedFilters = this.prepareRouteFilters() } = load;
    const isLatest = this.fLoads.begin();
    this.fState.isLoading = true;
    try {
      const answer = await request({ categoryId, parsedFilters });
      // Works on the answer in place, as its result isn't used, so it has to run before
      // setFiltersState freezes the filters.
      this.gApiTransformer.truncateFilters(answer.filters ?? [], 'FILTER', 'FILTER_VALUE');
      if (isLatest()) this.setFiltersState(categoryId, answer, parsedFilters);
    } finally {
      // Serves the failed load, since a successful one was reset in setFiltersState. An overtaken
      // load leaves the flag to the newer one, which is still running.
      if (isLatest()) this.fState.isLoading = false;
    }
  }

  /**
   * The promise resolves even after a failure, which is logged as a warning, so callers can't tell
   * the outcome from it.
   */
  private loadQuietly(...load: Parameters<FiltersService['load']>): Promise<void> {
    return this.load(...load).catch((error: unknown) =>
      this.gLogger.warn('FiltersService', 'Cannot get filters for search', error),
    );
  }
}
