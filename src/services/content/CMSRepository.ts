/*
 * Asks the platform for editors' pages and cuts them down to the fields of a scope when the caller
 * names one. Lookups by place, zone or type build a filter, send it to one of two endpoints and
 * read a list, where a null answer counts as empty. The single-page lookup instead puts an id into
 * the path and has no list to fall back on, so its failures reach the caller. Some reads go
 * through a cache, and one variant exists to pass it by.
 */
import { ApiErrorType } from '@/api/ApiError';
import type { ApiTransformer } from '@/api/ApiTransformer';
import { Ondrel } from '@/api/identifiers';
import { pathSegment } from '@/api/pathSegment';
import type { ApiPath, ApiRequestContext } from '@/api/records';
import { Repository } from '@/api/Repository';
import type { OndrelGQLScope } from '@/api/responseScopes';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Cached } from '@/framework/storage/Cached';
import type { CmsAddress, CmsContentType, CmsPage, CmsPageRequest, CmsRequest } from './records';

/** The pages and short texts that the shop's editors write. */
export class CMSRepository extends Repository {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Ondrel.ApiTransformer) readonly gApiTransformer!: ApiTransformer;

  protected override readonly errorType = ApiErrorType.CMS_PAGE;

  @Cached('Content:CMSRepository.getCMSForPlaceAndZone')
  getCMSForPlaceAndZone(request: CmsRequest): Promise<CmsPage | null> {
    return this.getFirst(request, { cache: true });
  }

  /**
   * Without the decorator and the cache option, a call reaches the platform even right after a
   * cached read of the same request.
   */
  getCMSForPlaceAndZoneWithoutCache(request: CmsRequest): Promise<CmsPage | null> {
    return this.getFirst(request);
  }

  @Cached('Content:CMSRepository.getMultiCMSByPlaceAndZone')
  getMultiCMSByPlaceAndZone(request: CmsRequest): Promise<CmsPage[]> {
    const query = { filter: this.getFilterforCMS(request), sort: request.sort ?? 'default' };
    return this.getPages({ url: this.getRequestPath(request.type), query }, request.scope, { cache: true });
  }

  /** The pages of every combination of these places and zones. */
  @Cached('Content:CMSRepository.getMultipleCMSForPlaceAndZone')
  async getMultipleCMSForPlaceAndZone(addresses: CmsAddress[], scope?: OndrelGQLScope): Promise<CmsPage[]> {
    // Places and zones are sent as two separate lists, so pairs are lost: shop/a and product/b
    // also match shop/b and product/a. The sets keep a place shared by many zones from being sent
    // twice.
    const places = [...new Set(addresses.map(({ place }) => place))];
    const zones = [...new Set(addresses.map(({ zone }) => zone))];
    const pages = await this.getPages({ url: '/pages', query: { filter: { places, zones } } }, scope, { cache: true });
    // An empty result is logged, not thrown, so callers must cope with an empty list.
    if (pages.length === 0) this.gLogger.warn('CMSRepository', 'Empty or malformed server response', addresses);
    return pages;
  }

  async getPageById({ id, noRaw, posId, scope }: CmsPageRequest, type?: CmsContentType): Promise<CmsPage> {
    const query = { field: noRaw ? 'noRaw' : undefined, selected_pos: posId };
    return this.trim(await this.get<CmsPage>({ url: `${this.getRequestPath(type)}/${pathSegment(id)}`, query }), scope);
  }

  @Cached('Content:CMSRepository.getPagesByType')
  getPagesByType(
    { pageType, scope }: { pageType: number | string; scope?: OndrelGQLScope },
    type?: CmsContentType,
  ): Promise<CmsPage[]> {
    // Here `pageType` goes into the filter, while `type` only picks the endpoint. The numbers 5
    // and '5' give the same filter.
    return this.getPages({ url: this.getRequestPath(type), query: { filter: { type: String(pageType) } } }, scope, {
      cache: true,
    });
  }

  getRequestPath(type?: CmsRequest['type']): string {
    return type === 'simple' ? '/simple-pages' : '/pages';
  }

  /** What has no value isn't sent. */
  getFilterforCMS({ place, places = [], zone, zones = [], ...request }: CmsRequest) {
    // The fields are picked by name, so `scope` and `sort` stay out of the filter. A `type` of
    // 'full' or 'simple' is dropped because it only concerns the endpoint, while 'snippet' is sent
    // as a filter to `/pages`.
    const { widgetMenuItemId, product_category, offerId, pimProductId, category_ids, posId, type } = request;
    return {
      places: [place, ...places].filter(Boolean),
      zones: [zone, ...zones].filter(Boolean),
      widgetMenuItemIds: widgetMenuItemId ? [widgetMenuItemId] : undefined,
      product_categories: product_category ? [product_category] : undefined,
      offerId,
      pimProductId,
      category_ids,
      shortlink: request.shortlinksConnection,
      posId,
      type: type === 'full' || type === 'simple' ? undefined : type,
    };
  }

  private async getFirst(request: CmsRequest, context?: ApiRequestContext) {
    const path = { url: this.getRequestPath(request.type), query: { filter: this.getFilterforCMS(request) } };
    // The default applies when the list is empty, which turns "no page" into null.
    const [page = null] = await this.getPages(path, request.scope, context);
    return page;
  }

  private async getPages(path: ApiPath, scope?: OndrelGQLScope, context?: ApiRequestContext): Promise<CmsPage[]> {
    const pages = (await this.get<CmsPage[] | null>(path, context)) ?? [];
    return pages.map((page) => this.trim(page, scope));
  }

  private trim(page: CmsPage, scope?: OndrelGQLScope): CmsPage {
    return scope ? this.gApiTransformer.trancuteCMS(page, scope) : page;
  }
}
