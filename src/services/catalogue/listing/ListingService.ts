import type { ApiTransformer } from '@/api/ApiTransformer';
import { Ondrel } from '@/api/identifiers';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { deepFreeze } from '@/framework/utils/objects/deepFreeze';
import { Latest } from '@/framework/utils/requests/Latest';
import { sleep } from '@/framework/utils/time/sleep';
import type { AdServerService } from '@/services/content/AdServerService';
import { Content } from '@/services/content/identifiers';
import type { AdServerEntry } from '@/services/content/records';
import { Links } from '@/services/links/identifiers';
import type { ResolvedRoute } from '@/services/links/records';
import type { RouteResolverService } from '@/services/links/RouteResolverService';
import type { MenuNode } from '@/services/menu/records';
import { Product, ProductGQL } from '@/services/product/identifiers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import type { ListingPageResult, ListingScope } from '@/services/product/queries/listingRecords';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import type { ProductListAdditionalService } from '@/services/product/queries/ProductListAdditionalService';
import type { Offer } from '@/services/product/records';
import { SortOption } from '@/services/product/queries/sortOptions';
import type { FiltersService } from '../filters/FiltersService';
import { Catalogue } from '../identifiers';
import {
  FilterSpecialCode,
  type ListingLoadRequest,
  type ListingViewParams,
  NO_CATEGORY,
  type SortingOption,
} from '../records';
import type { FirstOffersService } from './FirstOffersService';
import { type ListingQuery, listingQueryOf } from './listingQuery';
import type { ListingPager } from './pagers';

export interface OpenedListing {
  query: ListingQuery;
  pager: ListingPager;
  firstPart: ListingPageResult;
}

interface ListingState {
  /** Of the first offers: at the start, and with each new order or filter. */
  status: 'loading' | 'loaded' | 'failed';
  /** Of those that follow. */
  nextStatus: 'waiting' | 'loading' | 'failed' | 'ended';
  categoryId: number;
  /** The address that the offers were last asked by. */
  categoryUrl: string | null;
  sort: SortingOption | null;
  /** Frozen. */
  offers: readonly Offer[];
  offersCount: number;
  banners: readonly AdServerEntry[];
  /** Nearly every category has some. */
  areBannersAwaited: boolean;
}

/** In milliseconds; offers that were asked for at the tap may be there first. */
const LONGEST_WAIT_FOR_BANNERS = 300;

/**
 * The offers of one open listing. Further offers always continue the query that brought the first ones, and an
 * answer to an earlier query is dropped. No load fails: the state says how it ended.
 */
export abstract class ListingService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Ondrel.ApiTransformer) readonly gApiTransformer!: ApiTransformer;
  @inject(Catalogue.FiltersService) readonly gFiltersService!: FiltersService;
  @inject(Catalogue.FirstOffersService) readonly gFirstOffersService!: FirstOffersService;
  @inject(Content.AdServerService) readonly gAdServerService!: AdServerService;
  @inject(Links.RouteResolverService) readonly gRouteResolverService!: RouteResolverService;
  @inject(Product.ProductListAdditionalService) readonly gProductListAdditionalService!: ProductListAdditionalService;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;

  @Reactive() protected fState: ListingState = {
    status: 'loading',
    nextStatus: 'ended',
    categoryId: NO_CATEGORY,
    categoryUrl: null,
    sort: null,
    offers: [],
    offersCount: 0,
    banners: [],
    areBannersAwaited: false,
  };

  /** Null until the first offers have come. */
  protected fOpened: OpenedListing | null = null;
  protected abstract readonly logTag: string;
  /** What is loaded of each offer. */
  protected abstract readonly offerScope: ListingScope;

  private readonly fLoads = new Latest();
  /** They stand above the offers, or what is said in their place, which would go down under the customer's finger. */
  private fBannersAwaited?: Promise<unknown>;
  private fRequest: ListingLoadRequest = {};
  /** Kept, so that a load that failed can be made again. */
  private fMakeQuery?: () => Promise<ListingQuery>;

  get state(): Readonly<ListingState> {
    return this.fState;
  }

  get sortValue(): string {
    return this.fState.sort?.value ?? SortOption.default;
  }

  /** Of the categories that the listing can be narrowed to. */
  abstract get rootCategory(): MenuNode | null;
  abstract get currentCategory(): MenuNode | null;

  /** The first load of a screen. */
  async init({ category, searchQuery, producerId, activeFilters }: ListingViewParams): Promise<void> {
    const { id, url: categoryUrl, productListId, selectedVariant } = category ?? {};
    this.fState.categoryId = id || NO_CATEGORY;
    for (const { parent, values } of activeFilters ?? []) {
      for (const value of values) this.gFiltersService.setFilter(parent, value, false);
    }
    this.fState.areBannersAwaited = Boolean(id && !searchQuery);
    const banners = this.loadBanners(id ?? null, searchQuery ?? null);
    this.fBannersAwaited = Promise.race([banners, sleep(LONGEST_WAIT_FOR_BANNERS)]);
    await Promise.all([
      this.loadOffers({ categoryUrl, productListId, searchQuery, selectedVariant, producerId }),
      banners,
    ]);
  }

  /** From the start, with the working selection of the filters. */
  loadOffers(request: ListingLoadRequest): Promise<void> {
    this.fRequest = request;
    this.fState.categoryUrl = request.categoryUrl || null;
    return this.load(() => this.buildParamsForQuery(request));
  }

  /**
   * The same listing with the working selection; an address may lead to another category, or name more filters.
   * The variant or producer that it was opened for no longer narrows it: no filter stands for them, to be taken back.
   */
  applyFilters(categoryUrl?: string): Promise<void> {
    const { productListId, searchQuery } = this.fRequest;
    return this.loadOffers({ productListId, searchQuery, categoryUrl });
  }

  /** From the start, since one list never mixes the pages of two queries. */
  selectVariant(url: string, offerId: number | string): Promise<void> {
    return this.loadOffers({ ...this.fRequest, categoryUrl: url, selectedVariant: offerId });
  }

  /** What is on screen once more, in the order now chosen; or what has failed. */
  async reload(): Promise<void> {
    const shown = this.fState.status === 'loaded' && this.fOpened?.query;
    if (shown) await this.load(async () => shown);
    else if (this.fMakeQuery) await this.load(this.fMakeQuery);
  }

  /** Today's prices and days for the offers that are there, each in its place. Fails when they can't be had. */
  async renew(): Promise<void> {
    const shown = this.fState.offers;
    const { offerBlock, nestedOfferBlocks } = this.offerScope;
    const [offers] = await Promise.all([
      this.gProductGQLRepository.getProductOffersByProduct(
        ProductIdentifierType.ID,
        shown.map(({ id }) => id),
        offerBlock,
        nestedOfferBlocks,
      ),
      this.gProductListAdditionalService.completeTiles(shown.map(({ product_id: id }) => id)),
    ]);
    const renewed = new Map(this.prepareOffers(offers).map((offer) => [offer.id, offer]));
    this.fState.offers = Object.freeze(this.fState.offers.map((offer) => renewed.get(offer.id) ?? offer));
  }

  /** One load at a time. */
  async loadNextProducts(): Promise<void> {
    const { status, nextStatus } = this.fState;
    if (!this.fOpened || status !== 'loaded' || nextStatus === 'loading' || nextStatus === 'ended') return;
    const { pager } = this.fOpened;
    const isLatest = this.fLoads.begin();
    this.fState.nextStatus = 'loading';
    try {
      const part = await pager.next();
      await this.gProductListAdditionalService.completeTiles(part.offers.map(({ product_id: id }) => id));
      if (isLatest()) this.append(part, pager);
    } catch (error) {
      this.gLogger.warn(`${this.logTag}:loadNextProducts`, 'Error while loading offers:', error);
      if (isLatest()) this.fState.nextStatus = 'failed';
    }
  }

  async loadBanners(categoryId: number | null, phrase: string | null): Promise<void> {
    const banners = phrase ? await this.getSearchBanners(phrase) : await this.getCategoryBanners(categoryId);
    Object.assign(this.fState, { banners: deepFreeze(banners), areBannersAwaited: false });
  }

  setSortOption(option: SortingOption): void {
    this.fState.sort = option;
  }

  /** The next load is of all categories. */
  clearCategoryId(): void {
    this.fState.categoryId = NO_CATEGORY;
  }

  /** The screen is gone: what is under way leads nowhere. */
  close(): void {
    this.fLoads.cancel();
  }

  /** Null when the customer was taken elsewhere. */
  protected abstract open(query: ListingQuery, isLatest: () => boolean): Promise<OpenedListing | null>;
  protected abstract categoryIdOf(route: ResolvedRoute): number | undefined;
  protected abstract getSearchBanners(phrase: string): Promise<AdServerEntry[]>;

  /** Hands the filters of a listing that has just opened to the drawer. */
  protected takeFilters({ query, firstPart }: OpenedListing): void {
    this.gFiltersService.setFiltersState(query.categoryId, firstPart.filters?.edges ?? {}, query.parsedFilters);
  }

  protected async buildParamsForQuery(request: ListingLoadRequest): Promise<ListingQuery> {
    const { categoryUrl, selectedVariant } = request;
    const route = categoryUrl ? await this.gRouteResolverService.resolveRoute(categoryUrl) : null;
    const variant = selectedVariant
      ? { parameters: { [FilterSpecialCode.VARIANT]: [String(selectedVariant)] } }
      : undefined;
    const categoryId = (route && this.categoryIdOf(route)) || this.fState.categoryId;
    return listingQueryOf(request, categoryId, this.gFiltersService.prepareRouteFilters(route, variant));
  }

  protected append({ offers, offers_count: count }: ListingPageResult, pager: ListingPager): void {
    // The shop's order may change between two pages, which then share an offer.
    const known = new Set(this.fState.offers.map(({ id }) => id));
    const added = this.prepareOffers(offers).filter(({ id }) => !known.has(id));
    this.fState.offers = Object.freeze([...this.fState.offers, ...added]);
    this.fState.offersCount = count;
    this.fState.nextStatus = pager.hasMore ? 'waiting' : 'ended';
  }

  private prepareOffers(offers: Offer[]): Offer[] {
    return this.gApiTransformer.truncateOffers(offers, 'OFFER_DETAILS').map((offer) => Object.freeze(offer));
  }

  private async load(makeQuery: () => Promise<ListingQuery>): Promise<void> {
    const isLatest = this.fLoads.begin();
    this.fMakeQuery = makeQuery;
    this.fState.status = 'loading';
    try {
      const query = { ...(await makeQuery()), sort: this.sortValue };
      const opened = isLatest() && (await this.open(query, isLatest));
      if (!opened || !isLatest()) return;
      const productIds = opened.firstPart.offers.map(({ product_id: id }) => id);
      await Promise.all([this.gProductListAdditionalService.completeTiles(productIds), this.fBannersAwaited]);
      if (!isLatest()) return;
      this.fOpened = opened;
      this.takeFilters(opened);
      Object.assign(this.fState, { status: 'loaded', categoryId: opened.query.categoryId, offers: [] });
      this.append(opened.firstPart, opened.pager);
    } catch (error) {
      this.gLogger.warn(`${this.logTag}:loadOffers`, 'Error while loading offers:', error);
      await this.fBannersAwaited;
      if (isLatest()) this.fState.status = 'failed';
    }
  }

  private async getCategoryBanners(categoryId: number | null): Promise<AdServerEntry[]> {
    return categoryId ? this.gFirstOffersService.loadBanners(categoryId) : [];
  }
}
