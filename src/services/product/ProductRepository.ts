import { ApiErrorType } from '@/api/ApiError';
import type { ApiTransformer } from '@/api/ApiTransformer';
import { Ondrel } from '@/api/identifiers';
import type { ApiPath, ApiRequestContext } from '@/api/records';
import { Repository } from '@/api/Repository';
import { OndrelGQLScopes, responseScopeOf } from '@/api/responseScopes';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { ListingFilter, ListingPageResult, ListingQueryParams } from './queries/listingRecords';
import type { Offer } from './records';

type Paging = Pick<ListingQueryParams, 'itemsPerPage' | 'page'>;

const SCOPE = OndrelGQLScopes.OFFER_DETAILS;

/** The REST resources of offers. */
export class ProductRepository extends Repository {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Ondrel.ApiTransformer) readonly gApiTransformer!: ApiTransformer;

  protected override readonly errorType = ApiErrorType.PRODUCT_SHOW;

  getProductsForCategory(params: ListingQueryParams & { noCache?: boolean }): Promise<ListingPageResult> {
    const { categoryId, parsedFilters = '', sort, noCache = false } = params;
    const query = {
      filter: decodeURIComponent(parsedFilters),
      sort: sort ?? '',
      response_scope: responseScopeOf(SCOPE),
    };
    const path = { url: `/categories/${categoryId}/product-offers`, query };
    return this.get(path, { ...pagingOf(params), noCache }, ApiErrorType.PRODUCTS_CATEGORIES);
  }

  /** Null when the platform has none. */
  async getProductOfferById(productId: number): Promise<Offer | null> {
    const message = `Cannot find product offer for productId '${productId}'`;
    const offer = await this.find<Offer>(`/product-offers/${productId}`, 'getProductOfferById', message);
    return offer && this.gApiTransformer.truncateOffer(offer, SCOPE);
  }

  async getProductOfferByIdWithFilters(productId: number, filter: object): Promise<Offer> {
    const path = { url: `/product-offers/${productId}`, query: { filter } };
    return this.gApiTransformer.truncateOffer(
      await this.get<Offer>(path, {}, ApiErrorType.PRODUCT_WITH_FILTERS),
      SCOPE,
    );
  }

  /** None when the platform refuses. */
  async getProductOffersByIds(ids: readonly number[], paging?: Partial<Paging>): Promise<Offer[]> {
    if (!ids.length) return [];
    const query = { filter: { product_ids: ids }, response_scope: responseScopeOf(SCOPE) };
    const message = `Cannot find product offers for given ids '${ids.join(', ')}'`;
    const path = { url: '/product-offers/list', query };
    return (await this.find<Offer[]>(path, 'getProductOffersByIds', message, pagingOf(paging))) ?? [];
  }

  /** The product's own values, as filters by which similar products are found. */
  async getProductsFilters(productId: number): Promise<{ filters: ListingFilter[] }> {
    const message = `Cannot find filters for given productId ${productId}`;
    const path = `/products/${productId}/similar-filters`;
    return (await this.find<{ filters: ListingFilter[] }>(path, 'getProductsFilters', message)) ?? { filters: [] };
  }

  getSimilarProductIds(productId: number): Promise<number[]> {
    return this.get(`/product-offers/similar-products/${productId}?filter={"limit": 1}`);
  }

  /** A refusal is logged and gives null; only a request without an answer fails. */
  private async find<T>(path: ApiPath, operation: string, message: string, context?: ApiRequestContext) {
    const { isOk, data } = await this.gOndrelApiService.get(path, context);
    if (!isOk) this.gLogger.warn(`ProductRepository:${operation}`, message);
    return isOk ? (data as T) : null;
  }
}

function pagingOf({ itemsPerPage, page }: Partial<Paging> = {}): ApiRequestContext {
  return { paginationLimit: itemsPerPage, paginationPage: page };
}
