import { ApiError } from '@/api/ApiError';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { ViewStackInstance } from '@/framework/navigation/ViewStackInstance';
import type { AdServerEntry } from '@/services/content/records';
import type { ResolvedRoute } from '@/services/links/records';
import type { MenuNode } from '@/services/menu/records';
import { ListingFilterBlocks } from '@/services/product/queries/filterFields';
import type {
  CustomListResult,
  ListingPageResult,
  ListingQueryParams,
  ListingScope,
  SearchResult,
} from '@/services/product/queries/listingRecords';
import { ProductGQLScopeTable } from '@/services/product/queries/productScopes';
import { SearchErrorCode } from '@/services/search/records';
import { ProductListLoadedEvent } from '../events';
import { Catalogue } from '../identifiers';
import { type ListingQuery, ListingService, type OpenedListing } from './ListingService';
import { IDENTIFIERS_PER_PAGE, type ListingPager, PagedOffers, PRODUCTS_PER_PAGE, QueuedOffers } from './pagers';
import type { SearchEndService } from './SearchEndService';

const OFFERS: ListingScope = {
  offerBlock: ProductGQLScopeTable.PRODUCT_LIST,
  nestedOfferBlocks: { VARIANT: ProductGQLScopeTable.PRODUCT_LIST_VARIANT },
};
const IDENTIFIERS: ListingScope = { offerBlock: ['PRODUCT_ID'] };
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
  protected readonly offerScope = OFFERS;

  get rootCategory(): MenuNode | null {
    return this.gFiltersService.state.categoriesForSearch?.[0] ?? null;
  }

  get currentCategory(): MenuNode | null {
    return this.gFiltersService.currentMenuItem;
  }

  /** One page of a custom list, also for whoever shows it elsewhere. Fails when it can't be had. */
  loadProductsForCustomList(params: ListingQueryParams): Promise<CustomListResult> {
    return this.gProductGQLRepository.getProductsForCustomListV2(params, scopeOfPage(OFFERS, params.page));
  }

  override close(): void {
    super.close();
    if (ProductListService.current === this) ProductListService.current = null;
  }

  protected async open(query: ListingQuery, isLatest: () => boolean): Promise<OpenedListing | null> {
    if (query.phrase && !query.productListId) return this.openSearch(query, query.phrase, isLatest);
    const pager = query.productListId
      ? new PagedOffers((page) => this.loadProductsForCustomList({ ...query, page, itemsPerPage: PRODUCTS_PER_PAGE }))
      : this.createCategoryPager(query);
    this.gFiltersService.clearCategoriesForSearch();
    return { query, pager, firstPart: await pager.next() };
  }

  protected categoryIdOf(route: ResolvedRoute): number | undefined {
    return Number(route.source_id) || undefined;
  }

  protected async getSearchBanners(): Promise<AdServerEntry[]> {
    return [];
  }

  /** The platform sends filters with the offers only within a category. */
  protected override takeFilters(opened: OpenedListing): void {
    const { productListId, phrase, categoryId, parsedFilters } = opened.query;
    if (productListId && !opened.firstPart.filters) {
      this.gFiltersService.keepFilters(categoryId, parsedFilters);
      void this.gFiltersService.loadFiltersFromCustomList({ customListId: productListId, categoryId, parsedFilters });
      return;
    }
    super.takeFilters(opened);
    if (phrase && categoryId > 0 && !opened.firstPart.filters)
      void this.gFiltersService.loadFiltersFromSearch({ searchQuery: phrase, categoryId, parsedFilters });
  }

  protected override append(part: ListingPageResult, pager: ListingPager): void {
    super.append(part, pager);
    this.gEvents.publish(ProductListLoadedEvent);
  }

  private createCategoryPager(query: ListingQuery): ListingPager {
    const identifiers = new PagedOffers((page) => {
      const params = { ...query, page, itemsPerPage: IDENTIFIERS_PER_PAGE };
      return this.gProductGQLRepository.getProductsForCategoryV2(params, scopeOfPage(IDENTIFIERS, page));
    });
    return new QueuedOffers(identifiers, async (productIds) => {
      const { offerBlock, nestedOfferBlocks } = OFFERS;
      const [offers] = await Promise.all([
        this.gProductGQLRepository.getProductOffersByProduct('productId', productIds, offerBlock, nestedOfferBlocks),
        this.completeTiles(productIds),
      ]);
      return offers;
    });
  }

  /** Only the search as it was typed may end elsewhere: filters that leave one offer, or none, keep their listing. */
  private async openSearch(
    query: ListingQuery,
    phrase: string,
    isLatest: () => boolean,
  ): Promise<OpenedListing | null> {
    const isNewSearch = !this.fOpened;
    const pager = new PagedOffers((page) => {
      const params = { ...query, page, itemsPerPage: PRODUCTS_PER_PAGE };
      return this.gProductGQLRepository.getProductsFromSearchResults(params, scopeOfPage(OFFERS, page));
    });
    void this.gFiltersService.fetchCategoriesForSearch(phrase, query.parsedFilters);
    const answer = await pager.next().catch(nullWhenCensored);
    if (!isLatest()) return null;
    if (!answer) {
      await this.gSearchEndService.followRefusal(phrase, this.findViewStack());
      return { query, pager: { hasMore: false, next: async () => NOTHING }, firstPart: NOTHING };
    }
    this.attributionToken = answer.attributionToken;
    if (answer.redirect) {
      const route = await this.gRouteResolverService.resolveRoute(answer.redirect.url);
      if (!isLatest() || (await this.gSearchEndService.followRedirect(route, phrase, this.findViewStack())))
        return null;
      const categoryId = this.categoryIdOf(route) ?? query.categoryId;
      const parsedFilters = isNewSearch ? this.gFiltersService.prepareRouteFilters(route) : query.parsedFilters;
      return this.open({ ...query, phrase: undefined, categoryId, parsedFilters }, isLatest);
    }
    if (isNewSearch) await this.gSearchEndService.followResults(answer, phrase, this.findViewStack());
    return { query, pager, firstPart: answer };
  }
}

/** Filters come with the first page alone. */
export function scopeOfPage(scope: ListingScope, page: number): ListingScope {
  return page === 1 ? { ...scope, filterBlocks: ListingFilterBlocks } : scope;
}

function nullWhenCensored(error: unknown): null {
  if (error instanceof ApiError && error.code === SearchErrorCode.CENSORED) return null;
  throw error;
}
