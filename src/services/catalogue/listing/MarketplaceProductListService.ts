/*
 * Lists the offers of one marketplace seller, who is known at first only by a link. The first
 * query resolves that link into an id, and perhaps a category, and later queries reuse the id.
 * Opening a query fetches the first offers and the seller's category tree side by side. The tree
 * is what the category getters read, and it outlives a failed or outdated load.
 */
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { deepFreeze } from '@/framework/utils/objects/deepFreeze';
import type { AdServerEntry } from '@/services/content/records';
import { Links } from '@/services/links/identifiers';
import type { OndrelPageResolverService } from '@/services/links/OndrelPageResolverService';
import type { ResolvedRoute } from '@/services/links/records';
import type { MenuNode } from '@/services/menu/records';
import type { ListingScope } from '@/services/product/queries/listingRecords';
import { ProductGQLScopeTable } from '@/services/product/queries/productScopes';
import { getReplacedPhrase } from '@/services/search/phrases';
import { findCategoryPath } from '../findCategoryPath';
import { Catalogue } from '../identifiers';
import type { ListingLoadRequest, ListingSeller } from '../records';
import { LISTING_BANNERS, scopeOfPage } from './FirstOffersService';
import type { ListingQuery } from './listingQuery';
import { ListingService, type OpenedListing } from './ListingService';
import type { MarketplaceCategoriesRepository } from './MarketplaceCategoriesRepository';
import { PagedOffers, PRODUCTS_PER_PAGE } from './pagers';

const OFFERS: ListingScope = { offerBlock: ProductGQLScopeTable.PRODUCT_LIST_SIMPLE };

/** The listing of one marketplace seller. A phrase chooses its banners, but doesn't narrow it. */
export class MarketplaceProductListService extends ListingService {
  @inject(Catalogue.MarketplaceCategoriesRepository)
  readonly gMarketplaceCategoriesRepository!: MarketplaceCategoriesRepository;
  @inject(Links.OndrelPageResolverService) readonly gOndrelPageResolverService!: OndrelPageResolverService;

  protected readonly logTag = 'MarketplaceProductListService';
  protected readonly offerScope = OFFERS;

  /**
   * The id stays empty until the link is resolved; that is how `buildParamsForQuery` knows that it
   * still has to do so.
   */
  @Reactive() private fSeller = { link: '', id: '', name: '', rootCategory: null as MenuNode | null };

  get sellerName(): string {
    return this.fSeller.name;
  }

  get rootCategory(): MenuNode | null {
    return this.fSeller.rootCategory;
  }

  get currentCategory(): MenuNode | null {
    // The last entry of the path is the category itself. The search begins below the root, and an
    // empty path gives null.
    return findCategoryPath(this.rootCategory?.children ?? [], this.fState.categoryId).at(-1) ?? null;
  }

  /** Before `init`. */
  setSeller({ link, value, name }: ListingSeller): void {
    // `||` lets an empty value fall through: `value` '' with `name` 'X' stores 'X'.
    Object.assign(this.fSeller, { link, name: value || name || '' });
  }

  protected override async buildParamsForQuery(request: ListingLoadRequest): Promise<ListingQuery> {
    // Comes before the base class builds the query, since resolving may write a category into the
    // state.
    if (!this.fSeller.id) await this.resolveSeller();
    const { categoryId, parsedFilters } = await super.buildParamsForQuery(request);
    // Names its three fields one by one, so a phrase in the base query is left out. A negative
    // category becomes 0: -1 gives 0, 12 stays 12.
    return { sellerId: Number(this.fSeller.id), categoryId: Math.max(categoryId, 0), parsedFilters };
  }

  protected async open(query: ListingQuery, isLatest: () => boolean): Promise<OpenedListing> {
    const pager = new PagedOffers((page) => {
      const params = { ...query, page, itemsPerPage: PRODUCTS_PER_PAGE };
      return this.gProductGQLRepository.getProductOffersBySeller(params, scopeOfPage(OFFERS, page));
    });
    // `loadCategory` catches its own errors, so a failing tree can't reject the pair and take the
    // offers with it.
    const [firstPart] = await Promise.all([pager.next(), this.loadCategory(query, isLatest)]);
    return { query, pager, firstPart };
  }

  protected categoryIdOf(route: ResolvedRoute): number | undefined {
    // A missing id becomes NaN, and `||` turns both NaN and 0 into undefined, so that callers can
    // fall back with `??`.
    return Number(this.gOndrelPageResolverService.resolvePage(route)?.params.categoryId) || undefined;
  }

  protected getSearchBanners(phrase: string): Promise<AdServerEntry[]> {
    return this.gAdServerService.getAdserverForSearch(LISTING_BANNERS, getReplacedPhrase(phrase));
  }

  /** The seller's address says who it is, and may name a category. */
  private async resolveSeller(): Promise<void> {
    const route = await this.gRouteResolverService.resolveRoute(this.fSeller.link);
    const sellerId = this.gOndrelPageResolverService.resolvePage(route)?.params.sellerId;
    // Thrown before the id is stored, so the next query resolves the link again.
    if (!sellerId) throw new Error(`No seller has the address ${this.fSeller.link}`);
    this.fSeller.id = sellerId;
    // A name from `setSeller` wins over the one in the route.
    this.fSeller.name ||= route.meta_data?.meta_data?.seller_name ?? '';
    // An address without a category keeps the one already chosen.
    this.fState.categoryId = this.categoryIdOf(route) ?? this.fState.categoryId;
  }

  /** After a failure the categories stay as they were. */
  private async loadCategory({ sellerId, parsedFilters }: ListingQuery, isLatest: () => boolean): Promise<void> {
    try {
      const [root] = await this.gMarketplaceCategoriesRepository.getCategory(Number(sellerId), parsedFilters);
      // An answer that comes after a newer query is dropped, and an empty list leaves the former
      // tree in place.
      if (isLatest() && root) this.fSeller.rootCategory = deepFreeze(root);
    } catch (error) {
      this.gLogger.error('MarketPlaceProductListService:loadCategory', 'Cannot get child categories ', error);
    }
  }
}
