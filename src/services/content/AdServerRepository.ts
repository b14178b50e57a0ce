/*
 * Turns an AdServerRequest into a request to the platform and gives back the announcements. The
 * methods that return lists of entries end in `getEntries`, which picks the path, puts place and
 * zone into the filter and drops missing entries; they differ in what else they filter by and in
 * the context they send. Some results are also cached or kept for use offline, by decorators on
 * the methods. Failures go on to the caller, and AdServerService answers them.
 */
import { ApiErrorType } from '@/api/ApiError';
import { elementDestinationHeaders } from '@/api/elementDestination';
import type { ApiRequestContext } from '@/api/records';
import { Repository } from '@/api/Repository';
import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject, injectOptional } from '@/framework/ioc';
import { Cached } from '@/framework/storage/Cached';
import { Links } from '@/services/links/identifiers';
import type { RouteResolverService } from '@/services/links/RouteResolverService';
import { KeptForOffline, MARKUP } from './KeptForOffline';
import type { AdServerEndpointType, AdServerEntry, AdServerRequest } from './records';

/**
 * Typed as a Record, so a new endpoint type does not compile until it has a path here.
 */
const RESOURCES: Record<AdServerEndpointType, string> = {
  list: '/announcements/list',
  simple: '/announcements/simple/list',
  very_simple: '/announcements/very_simple/list',
};

const PAGE_SIZE = 100;

/** What the shop advertises in the zones of its screens. */
export class AdServerRepository extends Repository {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  /**
   * Null where no resolver is bound; `getAdserverData` then asks without filters.
   */
  @injectOptional(Links.RouteResolverService) readonly gRouteResolverService!: RouteResolverService | null;

  protected override readonly errorType = ApiErrorType.AD_SERVER;

  /**
   * Decorators apply from the bottom up: `Cached` wraps the method, and `KeptForOffline` wraps the
   * cached method. Swapping them would change which of the two sees the other's result.
   */
  @KeptForOffline('Content:AdserverRepository.getAdserverList', MARKUP)
  @Cached('Content:AdserverRepository.getAdserverList')
  getAdserverList(request: AdServerRequest): Promise<AdServerEntry[]> {
    return this.getAdserverListWithoutCache(request);
  }

  /**
   * Passes by both decorators of `getAdserverList`, though the context still says `cache: true`.
   * Of the narrowing fields only `menuItems`, `offerId` and `posId` are sent; a `categoryId` or
   * `producer` has no effect here.
   */
  getAdserverListWithoutCache(request: AdServerRequest): Promise<AdServerEntry[]> {
    const { menuItems, offerId, posId } = request;
    const query = { filter: { menuItems, offerId, posId }, response_scope: 'offer_synerise_simple' };
    return this.getEntries(request, query, { ...this.contextOf(request), cache: true });
  }

  /** For the listing that an address led to last, with the filters of that address. */
  getAdserverData(request: AdServerRequest): Promise<AdServerEntry[]> {
    const { zones, categoryId, producer } = request;
    // Read from the resolver at the moment of the call and not from the request, so two equal
    // requests can ask for different announcements.
    const filters = this.gRouteResolverService?.state.resolvedRoute?.filters;
    // A `categoryId` of 7 is sent as `menuItems: [7]`; the request's own `menuItems` are not used.
    // 0 counts as no category.
    const filter = {
      zones,
      menuItems: categoryId ? [categoryId] : undefined,
      filters: filters && { filters },
      producer,
    };
    return this.getEntries(request, { filter, response_scope: 'offer_simple' }, this.contextOf(request));
  }

  /**
   * Sends no context, so `limit` and `addDestinationHeader` of the request have no effect.
   */
  getAdserverForKeyword(request: AdServerRequest, searchKeyword: string): Promise<AdServerEntry[]> {
    return this.getEntries(request, { filter: { searchKeyword } });
  }

  /**
   * The limit holds for ids too: without one in the request, at most 100 are asked for.
   */
  @Cached('Content:AdserverRepository.getAdserverIds')
  getAdserverIds(request: AdServerRequest): Promise<number[]> {
    const { place, zone } = request;
    return this.get(
      { url: '/announcements/ids', query: { filter: { place, zone } } },
      { ...this.contextOf(request), cache: true },
    );
  }

  /** The HTML, under the announcement's id. */
  @Cached('Content:AdserverRepository.getAdserverContent')
  getAdserverContent(id: number, addDestinationHeader = false): Promise<Record<number, string>> {
    const headers = addDestinationHeader ? this.destinationHeaders : undefined;
    return this.get(`/announcements/content/${id}`, { cache: true, headers });
  }

  /**
   * Asks for 100 whatever `limit` the request has.
   */
  getAdserverForCategory(request: AdServerRequest, categoryId: number): Promise<AdServerEntry[]> {
    const query = { filter: { menuItems: [categoryId] }, response_scope: 'offer_simple' };
    return this.getEntries(request, query, { paginationLimit: PAGE_SIZE });
  }

  getAdserverForSearch(request: AdServerRequest, phrase: string): Promise<AdServerEntry[]> {
    return this.getEntries(request, { filter: { search_term: encodeURIComponent(phrase) } });
  }

  /** The whole announcement, ready to be shown; null when there is none. */
  @KeptForOffline('Content:AdserverRepository.getAdserverById', MARKUP)
  @Cached('Content:AdserverRepository.getAdserverById')
  async getAdserverById(id: number): Promise<AdServerEntry | null> {
    const path = { url: `/announcements/${id}`, query: { field: 'noRaw' } };
    // The platform answers with a list even for one id; an empty list leaves the default, null.
    const [entry = null] = await this.get<AdServerEntry[]>(path, { cache: true, headers: this.destinationHeaders });
    return entry;
  }

  /** One that is missing takes none of the others with it. */
  private async getEntries(
    { place, zone, endpointType = 'list' }: AdServerRequest,
    { filter, ...query }: { filter?: object; response_scope?: string },
    context?: ApiRequestContext,
  ): Promise<AdServerEntry[]> {
    // Without an `endpointType` this is "/announcements/list". The caller's filter is spread last,
    // so a `place` or `zone` in it would replace that of the request.
    const path = { url: RESOURCES[endpointType], query: { filter: { place, zone, ...filter }, ...query } };
    const entries = await this.get<(AdServerEntry | null)[] | null>(path, context);
    // An answer of null becomes an empty list, and [null, a, b] becomes [a, b].
    return (entries ?? []).filter((entry) => entry !== null);
  }

  private contextOf({ limit = PAGE_SIZE, addDestinationHeader }: AdServerRequest): ApiRequestContext {
    return { paginationLimit: limit, headers: addDestinationHeader ? this.destinationHeaders : undefined };
  }

  private get destinationHeaders() {
    return elementDestinationHeaders(this.gAppService.getConfig());
  }
}
