/*
 * Builds GraphQL queries for offers, sends them to one endpoint and turns the answers into
 * records. A public method shapes the arguments and picks a key; for listings, loadListing() or
 * loadPlainListing() adds the selection and reads the page from under that same key. Requests go
 * through load(), which raises the errors, and offers through takeOffers(), which drops nulls and
 * remembers the rest. The two loaders exist because one kind of listing keeps its page under
 * `offers`, with filters beside it, and the other has it directly.
 */
import { dataOf } from '@/api/answers';
import { ApiError, ApiErrorMessage, ApiErrorType } from '@/api/ApiError';
import type { GQLArguments } from '@/api/graphql/GQLUtils';
import type { GQLAnswer, GQLRequest, OndrelApiGQLService } from '@/api/graphql/OndrelApiGQLService';
import { type GQLSelection, select } from '@/api/graphql/selection';
import { Ondrel } from '@/api/identifiers';
import type { ApiRequestContext } from '@/api/records';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { CookieStorage } from '@/framework/storage/CookieStorage';
import { filterCollection } from './filterFields';
import { ProductGQL } from '../identifiers';
import type {
  CustomListResult,
  ListingFilterState,
  ListingPageResult,
  ListingQueryParams,
  ListingScope,
  SearchResult,
} from './listingRecords';
import type { ProductIdentifierType } from '../offer/offerValues';
import { rememberOffers } from '../offer/seenOffers';
import { omitCacheMarker } from './omitCacheMarker';
import type { NestedOfferBlocks, OfferBlocks, ProductGQLCollectionGenerator } from './ProductGQLCollectionGenerator';
import type { Offer } from '../records';
import { sortNameOf } from './sortOptions';

/**
 * null can stand for a single product or for the whole list; takeOffers() handles both.
 */
type MaybeOffers = (Offer | null)[] | null;

/** The members that listings have beside their offers. */
interface ListingAnswer extends Pick<SearchResult, 'redirect' | 'attributionToken' | 'strategy' | 'filters'> {
  /**
   * The counts are read with underscores here and in camel case in PlainListingAnswer, although
   * PAGE_INFO asks for them alike in both.
   */
  offers: { pageInfo: { pages_count: number; total_edges: number }; edges: MaybeOffers };
  additionalSettings?: { staticDisplay: boolean } | null;
}

interface Listing {
  name: string;
  /**
   * Names both the field that the query calls and the member of the answer that holds its result,
   * so the two can't drift apart.
   */
  key: string;
  args: GQLArguments;
  scope: ListingScope;
  /** Asked for beside the offers. */
  more?: GQLSelection;
}

interface PlainListing extends Omit<Listing, 'scope'> {
  /**
   * Blocks come straight from the caller in place of a scope, so this kind has no filter blocks.
   */
  blocks: OfferBlocks;
  nested?: Partial<NestedOfferBlocks>;
}

interface PlainListingAnswer extends Pick<ListingAnswer, 'additionalSettings'> {
  pageInfo: { pagesCount: number; totalEdges: number };
  edges: MaybeOffers;
}

type Method = 'GET' | 'POST';

const BY_CATEGORY = 'QuerySimpleProductOfferByCategory';
const BY_LIST = 'QuerySimpleProductOfferProductList';
const PAGE_INFO = select('pageInfo { page limit totalEdges pagesCount }');
const LIST_SETTINGS = select('additionalSettings { staticDisplay }');
const ENDPOINT = '/graphql/product-offer/query';
const CENSORED = 'censored';

/** Offers have the form of `Offer` in this mode only. */
const OFFERS_AS_RECORDS: ApiRequestContext = { legacyOffersMode: true };

/** All the offers that the application shows, by their identifiers or as pages of listings. */
export class ProductGQLRepository {
  @inject(Korvo.CookieStorage) readonly gCookieStorage!: CookieStorage;
  @inject(Ondrel.OndrelApiGQLService) readonly gOndrelApiGQLService!: OndrelApiGQLService;
  @inject(ProductGQL.ProductGQLCollectionGenerator) readonly gProductGQLQueryGenerator!: ProductGQLCollectionGenerator;

  /** The offers that exist, without a request when nothing is asked for. */
  async getProductOffersByProduct(
    identifierName: ProductIdentifierType,
    identifiers: readonly (number | string)[],
    blocks: OfferBlocks,
    nested?: Partial<NestedOfferBlocks>,
    { posId, ...context }: ApiRequestContext & { posId?: number | string | null } = {},
  ): Promise<Offer[]> {
    if (identifiers.length === 0) return [];
    const request = this.gOndrelApiGQLService
      .query()
      .name('QuerySimpleProductOfferByProduct')
      .key('byId', { identifierName, identifierValues: identifiers.map(String) })
      .values(this.gProductGQLQueryGenerator.collection(blocks, nested));
    // The caller's context is spread after the default and may override the mode that gives offers
    // the form of `Offer`. `posId` was taken out of that context above and travels beside it.
    const { byId } = await this.load<{ byId: MaybeOffers }>({
      request,
      context: { ...OFFERS_AS_RECORDS, ...context },
      cacheParams: identifiers,
      posId,
    });
    return takeOffers(byId);
  }

  /** Without filters. */
  getProductsForCategory(
    params: ListingQueryParams,
    blocks: OfferBlocks,
    nested?: Partial<NestedOfferBlocks>,
    context?: ApiRequestContext,
  ): Promise<ListingPageResult> {
    // The store goes as a cookie here, where getProductsForCategoryWithPos() sends it as an
    // argument. It is put after the caller's context and replaces cookies given there.
    const cookies = params.posId ? { pos_select: String(params.posId) } : undefined;
    const listing = { name: BY_CATEGORY, key: 'byCategory', args: categoryArguments(params), blocks, nested };
    return this.loadPlainListing(listing, { context: { ...context, cookies }, cacheParams: params });
  }

  /** What one store has of a category. */
  getProductsForCategoryWithPos(params: ListingQueryParams, blocks: OfferBlocks, nested?: Partial<NestedOfferBlocks>) {
    const args = { ...categoryArguments(params), posId: params.posId };
    const listing = { name: BY_CATEGORY, key: 'byCategoryForPos', args, blocks, nested };
    return this.loadPlainListing(listing, { cacheParams: params });
  }

  /** Without filters, and with paths in place of the pictures' addresses. */
  getProductsForCustomList(params: ListingQueryParams, blocks: OfferBlocks, nested?: Partial<NestedOfferBlocks>) {
    const args = { productListId: params.productListId, categoryId: params.categoryId, ...pageArguments(params) };
    const listing = { name: BY_LIST, key: 'byProductList', args, blocks, nested, more: LIST_SETTINGS };
    const context = { internalUsage: true, simpleOfferGalleryLink: true };
    return this.loadPlainListing(listing, { context, cacheParams: params });
  }

  /** The indexes may be too many for an address, so they travel in the body. */
  getProductsByErpIds(
    erpIds: readonly string[],
    params: ListingQueryParams,
    blocks: OfferBlocks,
    nested?: Partial<NestedOfferBlocks>,
  ): Promise<ListingPageResult> {
    const args = { ...pageArguments(params), erpIds: [...erpIds], outlet: params.outlet ? 1 : undefined };
    // The options stay empty because load() passes on only the request and its context when it
    // posts.
    return this.loadPlainListing({ name: BY_CATEGORY, key: 'byErpId', args, blocks, nested }, {}, 'POST');
  }

  getProductsForCategoryV2(params: ListingQueryParams, scope: ListingScope, context?: ApiRequestContext) {
    return this.loadCategory({ name: BY_CATEGORY, key: 'byCategoryV2', scope }, params, context);
  }

  /** Of a whole category, for offers that are then loaded by their identifiers. */
  getProductsIdentifiersForCategory(params: ListingQueryParams, scope: ListingScope, context?: ApiRequestContext) {
    const listing = { name: 'QuerySimpleProductIdentifiersByCategory', key: 'identifiersByCategory', scope };
    return this.loadCategory(listing, params, context);
  }

  /**
   * The default context applies as a whole: a caller that gives its own has to repeat
   * `internalUsage` to keep it.
   */
  async getProductsForCustomListV2(
    params: ListingQueryParams,
    scope: ListingScope,
    context: ApiRequestContext = { internalUsage: true },
  ): Promise<CustomListResult> {
    const { productListId, categoryId } = params;
    const args = { productListId, categoryId, ...pageArguments(params) };
    const listing = { name: BY_LIST, key: 'byProductListV2', args, scope, more: LIST_SETTINGS };
    const answer = await this.loadListing(listing, { context, cacheParams: params });
    return { ...pageOf(answer), static_display: answer.additionalSettings?.staticDisplay ?? false };
  }

  /** A phrase that the platform refuses ends in an error with the code "censored". */
  async getProductsFromSearchResults(
    params: ListingQueryParams,
    scope: ListingScope,
    context?: ApiRequestContext,
  ): Promise<SearchResult> {
    const { phrase, categoryId = 0, producerId } = params;
    const { filter, sort, ...page } = pageArguments(params);
    // A search is sent without `onlyDiscounted`, so a state with `only_discounted: true` leaves
    // just `min` and `max` of its price.
    const { onlyDiscounted: _, ...price } = filter.price;
    // Undefined members don't appear in the query. Only a positive category narrows the search: 0,
    // -1 and none are all left out.
    const args = {
      phrase,
      ...page,
      categoryId: categoryId > 0 ? categoryId : undefined,
      producerId: producerId || undefined,
      filter: { ...filter, price },
      sort,
      posId: filter.pos_id,
    };
    // A store changes the key, and is sent both as `posId` and as `pos_id` within the filter.
    const key = filter.pos_id ? 'searchByPos' : 'search';
    const more = select('redirect { url } attributionToken strategy');
    const listing = { name: 'QuerySimpleProductOfferBySearch', key, args, scope, more };
    // Worked out anew for each search, because the cookies may have changed since the last one.
    const omitCacheString = omitCacheMarker(this.gCookieStorage);
    const answer = await this.loadListing(listing, { context, cacheParams: params, omitCacheString });
    const { redirect, attributionToken, strategy } = answer;
    return { ...pageOf(answer), redirect, attributionToken, strategy };
  }

  async getProductOffersBySeller(params: ListingQueryParams, scope: ListingScope): Promise<ListingPageResult> {
    const { sellerId, categoryId, outlet } = params;
    // `args` is kept in a variable because it serves twice, in the query and as `cacheParams`. A
    // category of 0 becomes undefined, which loadListing() reads as no category and so asks for no
    // filters.
    const args = {
      sellerId: String(sellerId),
      categoryId: categoryId || undefined,
      ...pageArguments(params),
      outlet: outlet ? 1 : undefined,
    };
    return pageOf(await this.loadListing({ name: 'bySeller', key: 'bySeller', args, scope }, { cacheParams: args }));
  }

  /**
   * Serves whole offers and bare identifiers alike: they differ in name, key and scope, but not in
   * their arguments or in the form of the page.
   */
  private async loadCategory(
    listing: Omit<Listing, 'args'>,
    params: ListingQueryParams,
    context?: ApiRequestContext,
  ): Promise<ListingPageResult> {
    const args = categoryArguments(params);
    return pageOf(await this.loadListing({ ...listing, args }, { context, cacheParams: params }));
  }

  /**
   * For answers that keep their page under `offers`. Filters and `more` are asked for as its
   * siblings, and come back as members of the same answer.
   */
  private async loadListing(
    { name, key, args, scope, more }: Listing,
    { context, ...options }: Omit<GQLRequest, 'uri' | 'request'>,
  ): Promise<ListingAnswer> {
    const { offerBlock, nestedOfferBlocks, filterBlocks } = scope;
    // Filters belong to a category, so both a scope with filter blocks and a category above 0 are
    // needed. Otherwise the spread below gets undefined or false and adds nothing.
    const { categoryId = 0 } = args as { categoryId?: number };
    const request = this.gOndrelApiGQLService
      .query()
      .name(name)
      .key(key, args)
      .values({
        offers: {
          ...PAGE_INFO,
          edges: this.gProductGQLQueryGenerator.collection(offerBlock, nestedOfferBlocks),
        },
        ...(filterBlocks && categoryId > 0 && filterCollection(categoryId, filterBlocks)),
        ...more,
      });
    const data = await this.load<Record<string, ListingAnswer>>({
      request,
      context: { ...OFFERS_AS_RECORDS, ...context },
      ...options,
    });
    // Still the raw answer, nulls included; pageOf() makes the page of it, and callers take
    // further members from here themselves.
    return data[key];
  }

  /** The older listings, whose page stands right under their key. */
  private async loadPlainListing(
    { name, key, args, blocks, nested, more }: PlainListing,
    { context, ...options }: Omit<GQLRequest, 'uri' | 'request'>,
    method?: Method,
  ): Promise<CustomListResult> {
    const edges = this.gProductGQLQueryGenerator.collection(blocks, nested);
    const request = this.gOndrelApiGQLService
      .query()
      .name(name)
      .key(key, args)
      .values({ ...more, ...PAGE_INFO, edges });
    const data = await this.load<Record<string, PlainListingAnswer>>(
      { request, context: { ...OFFERS_AS_RECORDS, ...context }, ...options },
      method,
    );
    // `additionalSettings` is there only when `more` asked for it, so `static_display` is false
    // for categories.
    const { pageInfo, edges: offers, additionalSettings } = data[key];
    return {
      pages: pageInfo.pagesCount,
      offers_count: pageInfo.totalEdges,
      offers: takeOffers(offers),
      static_display: additionalSettings?.staticDisplay ?? false,
    };
  }

  /**
   * Sends the request and returns its `data`, or throws. An error that comes beside data is not
   * raised unless it is the censored one, so a partly failed answer still reaches the caller.
   */
  private async load<T>(request: Omit<GQLRequest, 'uri'>, method: Method = 'GET'): Promise<T> {
    // Only a GET passes on `cacheParams`, `posId` and `omitCacheString`; a POST takes nothing but
    // the request and its context.
    const response =
      method === 'POST'
        ? this.gOndrelApiGQLService.requestAsPOST<T>(ENDPOINT, request.request, request.context)
        : this.gOndrelApiGQLService.request<T>({ uri: ENDPOINT, ...request });
    const { data, errors } = await dataOf<GQLAnswer<T>>(response, ApiErrorType.GRAPHQL);
    const message = errors?.[0]?.message ?? 'An answer without data';
    // Checked before the data, so a refused phrase ends as a search error whether or not data came
    // with it.
    if (message === ApiErrorMessage.CENSORED) {
      throw new ApiError({ type: ApiErrorType.SEARCH, code: CENSORED, message });
    }
    // `message` is that of the first GraphQL error, or the fallback text when there is none; the
    // whole list of errors goes along as `data`.
    if (!data) throw new ApiError({ type: ApiErrorType.GRAPHQL, code: 'NO_DATA', message, data: errors });
    return data;
  }
}

/**
 * `filters` stays undefined for a listing that didn't ask for them.
 */
function pageOf({ offers, filters }: ListingAnswer): ListingPageResult {
  const { pages_count: pages, total_edges: offers_count } = offers.pageInfo;
  return { pages, offers_count, offers: takeOffers(offers.edges), filters };
}

/** The catalogue may answer with null for a product that has gone. */
function takeOffers(answer: MaybeOffers): Offer[] {
  // A missing list becomes an empty one, and the order of the rest is kept: [null, offer] gives
  // [offer]. Pages may thus hold fewer offers than their limit, while the counts stay as the
  // platform gave them.
  const offers = (answer ?? []).filter((offer) => offer !== null);
  // Done here, at the point that the methods share, so offers are remembered whichever of them
  // loaded them.
  rememberOffers(offers);
  return offers;
}

/**
 * `outlet` is sent as 1 or not at all, so false is the same as leaving it out.
 */
function categoryArguments(params: ListingQueryParams) {
  return { categoryId: params.categoryId, ...pageArguments(params), outlet: params.outlet ? 1 : undefined };
}

/**
 * `limit` is the number of offers on a page. Callers spread the result into their arguments, and a
 * search takes it apart to change the filter.
 */
function pageArguments({ itemsPerPage: limit, page, parsedFilters, sort }: ListingQueryParams) {
  return { limit, page, filter: filterArgument(parsedFilters), sort: sortNameOf(sort) };
}

/**
 * Expects JSON in URI encoding and throws on other text, before a request is made. Without filters
 * the result still has its full form: no parameters, and a price from 0 to 0.
 */
function filterArgument(parsedFilters?: string) {
  const state = (parsedFilters ? JSON.parse(decodeURIComponent(parsedFilters)) : {}) as ListingFilterState;
  const { min = 0, max = 0, only_discounted: isDiscounted } = state.price ?? {};
  // The object of parameters becomes a list, and each value is decoded once more, as it may be
  // encoded within the JSON too: { "12": ["a%20b"] } gives [{ id: "12", values: ["a b"] }].
  return {
    parameters: Object.entries(state.parameters ?? {}).map(([id, values]) => ({
      id,
      values: values.map((value) => decodeURIComponent(String(value))),
    })),
    price: { min, max, onlyDiscounted: isDiscounted ? 1 : undefined },
    pos_id: state.pos_id,
  };
}
