import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import { ViewAwaitedEvent } from '@/framework/navigation/events';
import { Expected } from '@/framework/utils/requests/Expected';
import type { AdServerService } from '@/services/content/AdServerService';
import { Content } from '@/services/content/identifiers';
import type { AdServerEntry } from '@/services/content/records';
import { Links } from '@/services/links/identifiers';
import type { RouteResolverService } from '@/services/links/RouteResolverService';
import { ViewName } from '@/services/navigation/viewNames';
import { Product, ProductGQL } from '@/services/product/identifiers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import { ListingFilterBlocks } from '@/services/product/queries/filterFields';
import type {
  CustomListResult,
  ListingPageResult,
  ListingQueryParams,
  ListingScope,
} from '@/services/product/queries/listingRecords';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import type { ProductListAdditionalService } from '@/services/product/queries/ProductListAdditionalService';
import { ProductGQLScopeTable } from '@/services/product/queries/productScopes';
import { SortOption } from '@/services/product/queries/sortOptions';
import { type ListingViewParams, NO_CATEGORY } from '../records';
import { categoryIdOf, type ListingQuery, listingQueryOf, NO_FILTERS } from './listingQuery';
import { IDENTIFIERS_PER_PAGE, type ListingPager, PagedOffers, PRODUCTS_PER_PAGE, QueuedOffers } from './pagers';

export interface FirstOffers<Part extends ListingPageResult = ListingPageResult> {
  firstPart: Part;
  /** For those that follow. */
  pager: ListingPager;
}

export const LISTING_BANNERS = { place: 'listing', zone: 'carousel' } as const;

/** What is loaded of each offer. */
export const LISTED_OFFERS: ListingScope = {
  offerBlock: ProductGQLScopeTable.PRODUCT_LIST,
  nestedOfferBlocks: { VARIANT: ProductGQLScopeTable.PRODUCT_LIST_VARIANT },
};
const IDENTIFIERS: ListingScope = { offerBlock: ['PRODUCT_ID'] };

/**
 * The offers that a category, a custom list or a search begins with, and a category's banners above them: asked for as
 * soon as the listing is tapped.
 */
export class FirstOffersService {
  @inject(Content.AdServerService) readonly gAdServerService!: AdServerService;
  @inject(Links.RouteResolverService) readonly gRouteResolverService!: RouteResolverService;
  @inject(Product.ProductListAdditionalService) readonly gProductListAdditionalService!: ProductListAdditionalService;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;

  private readonly fExpected = new Expected<FirstOffers>();
  private readonly fExpectedBanners = new Expected<AdServerEntry[]>();

  /** A listing that begins with filters knows itself what it asks. */
  @OnEvent(ViewAwaitedEvent)
  async onViewAwaited({ viewName, params }: ViewAwaitedEvent): Promise<void> {
    if (viewName !== ViewName.PRODUCT_LIST) return;
    const { category, searchQuery, producerId, activeFilters } = params as ListingViewParams;
    const { id, url, productListId, selectedVariant } = category ?? {};
    if (id && !searchQuery) void this.fExpectedBanners.expect(String(id), () => this.requestBanners(id));
    const route = url ? await this.gRouteResolverService.expectRoute(url) : {};
    const hasFilters = Object.values(route?.filters ?? {})
      .flat()
      .some(Boolean);
    if (!route || hasFilters || activeFilters?.length || selectedVariant) return;
    const categoryId = categoryIdOf(route) ?? (id || NO_CATEGORY);
    const query = {
      ...listingQueryOf({ productListId, searchQuery, producerId }, categoryId, NO_FILTERS),
      sort: SortOption.default,
    };
    void this.fExpected.expect(JSON.stringify(query), () => this.request(query));
  }

  load<Part extends ListingPageResult>(query: ListingQuery): Promise<FirstOffers<Part>> {
    return this.fExpected.load(JSON.stringify(query), () => this.request(query)) as Promise<FirstOffers<Part>>;
  }

  /** They stand above the offers, so they had better not come after them. */
  loadBanners(categoryId: number): Promise<AdServerEntry[]> {
    return this.fExpectedBanners.load(String(categoryId), () => this.requestBanners(categoryId));
  }

  /** One page. Fails when it can't be had. */
  loadProductsForCustomList(params: ListingQueryParams): Promise<CustomListResult> {
    return this.gProductGQLRepository.getProductsForCustomListV2(params, scopeOfPage(LISTED_OFFERS, params.page));
  }

  private requestBanners(categoryId: number): Promise<AdServerEntry[]> {
    return this.gAdServerService.getAdserverForCategory({ ...LISTING_BANNERS, endpointType: 'simple' }, categoryId);
  }

  private async request(query: ListingQuery): Promise<FirstOffers> {
    const pager = this.createPager(query);
    return { pager, firstPart: await pager.next() };
  }

  private createPager(query: ListingQuery): ListingPager {
    const pageOf = (page: number) => ({ ...query, page, itemsPerPage: PRODUCTS_PER_PAGE });
    if (query.productListId) return new PagedOffers((page) => this.loadProductsForCustomList(pageOf(page)));
    if (query.phrase) {
      return new PagedOffers((page) =>
        this.gProductGQLRepository.getProductsFromSearchResults(pageOf(page), scopeOfPage(LISTED_OFFERS, page)),
      );
    }
    const identifiers = new PagedOffers((page) => {
      const params = { ...query, page, itemsPerPage: IDENTIFIERS_PER_PAGE };
      return this.gProductGQLRepository.getProductsForCategoryV2(params, scopeOfPage(IDENTIFIERS, page));
    });
    return new QueuedOffers(identifiers, async (productIds) => {
      const { offerBlock, nestedOfferBlocks } = LISTED_OFFERS;
      const [offers] = await Promise.all([
        this.gProductGQLRepository.getProductOffersByProduct(
          ProductIdentifierType.PRODUCT_ID,
          productIds,
          offerBlock,
          nestedOfferBlocks,
        ),
        this.gProductListAdditionalService.completeTiles(productIds),
      ]);
      return offers;
    });
  }
}

/** Filters come with the first page alone. */
export function scopeOfPage(scope: ListingScope, page: number): ListingScope {
  return page === 1 ? { ...scope, filterBlocks: ListingFilterBlocks } : scope;
}
