/*
 * Turns a query into the first part of a listing and a pager for the rest. A phrase without a
 * custom list goes through `openSearch`, which may send the customer to another view or open the
 * category to which the platform redirects; other queries load straight away. A search checks
 * `isLatest` once its offers and a redirect's route have come, and null means that there is no
 * listing to show. Filters that don't come with the offers are loaded separately, without holding
 * these up.
 */
import { ApiError } from '@/api/ApiError';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { ViewStackInstance } from '@/framework/navigation/ViewStackInstance';
import type { AdServerEntry } from '@/services/content/records';
import type { ResolvedRoute } from '@/services/links/records';
import type { MenuNode } from '@/services/menu/records';
import type {
  CustomListResult,
  ListingPageResult,
  ListingQueryParams,
  SearchResult,
} from '@/services/product/queries/listingRecords';
import { SearchErrorCode } from '@/services/search/records';
import { ProductListLoadedEvent } from '../events';
import { Catalogue } from '../identifiers';
import { LISTED_OFFERS } from './FirstOffersService';
import { categoryIdOf, type ListingQuery } from './listingQuery';
import { ListingService, type OpenedListing } from './ListingService';
import type { ListingPager } from './pagers';
import type { SearchEndService } from './SearchEndService';

/**
 * Stands in for the answer to a refused search, both as first part and as any next one. It is one
 * shared object, so it must not be changed.
 */
const NOTHING: SearchResult = {
  pages: 0,
  offers_count: 0,
  offers: [],
  redirect: null,
  attributionToken: null,
  strategy: null,
};

/** The listing of a category, of a custom list or of a phrase. */
export class ProductListService extends ListingService {
  /** The listing that was in front last. */
  static current: ProductListService | null = null;

  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Catalogue.SearchEndService) readonly gSearchEndService!: SearchEndService;

  /** Set by the screen: the stack on which a search ends elsewhere. */
  findViewStack: () => ViewStackInstance | null = () => null;

  /** By which the search knows what came of its answer; null for other listings. */
  attributionToken: string | null = null;

  protected readonly logTag = 'ProductListService';
  protected readonly offerScope = LISTED_OFFERS;

  get rootCategory(): MenuNode | null {
    // Null until the categories of a search have come, which may be after its offers.
    return this.gFiltersService.state.categoriesForSearch?.[0] ?? null;
  }

  get currentCategory(): MenuNode | null {
    return this.gFiltersService.currentMenuItem;
  }

  /** One page of a custom list, also for whoever shows it elsewhere. Fails when it can't be had. */
  loadProductsForCustomList(params: ListingQueryParams): Promise<CustomListResult> {
    return this.gFirstOffersService.loadProductsForCustomList(params);
  }

  override close(): void {
    super.close();
    // Another listing may have come to the front since, and its entry must survive the closing of
    // this one.
    if (ProductListService.current === this) ProductListService.current = null;
  }

  protected async open(query: ListingQuery, isLatest: () => boolean): Promise<OpenedListing | null> {
    // A custom list outranks a phrase: with both set, the query is loaded as the list and can't
    // end elsewhere.
    if (query.phrase && !query.productListId) return this.openSearch(query, query.phrase, isLatest);
    // Otherwise `rootCategory` would still give the category of an earlier search.
    this.gFiltersService.clearCategoriesForSearch();
    return { query, ...(await this.gFirstOffersService.load(query)) };
  }

  protected categoryIdOf(route: ResolvedRoute): number | undefined {
    // Without `this`, the name means the imported function, so the method doesn't call itself.
    return categoryIdOf(route);
  }

  protected async getSearchBanners(): Promise<AdServerEntry[]> {
    return [];
  }

  /** The platform sends filters with the offers only within a category. */
  protected override takeFilters(opened: OpenedListing): void {
    const { productListId, phrase, categoryId, parsedFilters } = opened.query;
    if (productListId && !opened.firstPart.filters) {
      // Comes before the load, which isn't awaited and may fail, so that the chosen filters aren't
      // lost with it.
      this.gFiltersService.keepFilters(categoryId, parsedFilters);
      void this.gFiltersService.loadFiltersFromCustomList({ customListId: productListId, categoryId, parsedFilters });
      return;
    }
    super.takeFilters(opened);
    // With category 0 nothing is asked for, as a phrase alone has no filters to load.
    if (phrase && categoryId > 0 && !opened.firstPart.filters)
      void this.gFiltersService.loadFiltersFromSearch({ searchQuery: phrase, categoryId, parsedFilters });
  }

  protected override append(part: ListingPageResult, pager: ListingPager): void {
    super.append(part, pager);
    this.gEvents.publish(ProductListLoadedEvent);
  }

  /** Only the search as it was typed may end elsewhere: filters that leave one offer, or none, keep their listing. */
  private async openSearch(
    query: ListingQuery,
    phrase: string,
    isLatest: () => boolean,
  ): Promise<OpenedListing | null> {
    // Read before the first wait, so that it tells how things stood when the search was made.
    const isNewSearch = !this.fOpened;
    // Not awaited: slow categories must not hold up the offers.
    void this.gFiltersService.fetchCategoriesForSearch(phrase, query.parsedFilters);
    // Only a censored phrase becomes null. Other errors go on to the caller, so a failed search
    // isn't taken for an empty one.
    const opened = await this.gFirstOffersService.load<SearchResult>(query).catch(nullWhenCensored);
    if (!isLatest()) return null;
    if (!opened) {
      await this.gSearchEndService.followRefusal(phrase, this.findViewStack());
      return { query, pager: { hasMore: false, next: async () => NOTHING }, firstPart: NOTHING };
    }
    const { firstPart: answer } = opened;
    // Set after the check above, so an outdated search can't replace the token of a newer one.
    this.attributionToken = answer.attributionToken;
    if (answer.redirect?.url) {
      const route = await this.gRouteResolverService.resolveRoute(answer.redirect.url);
      // `isLatest` is asked first, so an outdated search doesn't move the customer to another
      // view.
      if (!isLatest() || (await this.gSearchEndService.followRedirect(route, phrase, this.findViewStack())))
        return null;
      const categoryId = this.categoryIdOf(route) ?? query.categoryId;
      // A new search takes the filters of the address it is led to. A later one keeps those of its
      // query, or the customer's choice would be lost.
      const parsedFilters = isNewSearch ? this.gFiltersService.prepareRouteFilters(route) : query.parsedFilters;
      // Without the phrase, `open` takes its other branch, so this second call can't come back
      // here.
      return this.open({ ...query, phrase: undefined, categoryId, parsedFilters }, isLatest);
    }
    if (isNewSearch) await this.gSearchEndService.followResults(answer, phrase, this.findViewStack());
    return { query, ...opened };
  }
}

function nullWhenCensored(error: unknown): null {
  if (error instanceof ApiError && error.code === SearchErrorCode.CENSORED) return null;
  throw error;
}
