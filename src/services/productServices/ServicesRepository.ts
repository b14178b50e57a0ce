/*
 * Reads the services of products and of the cart from the platform's versioned resources. The
 * public methods differ in path, version, filter and headers, and all go through the private
 * `read`, which gives null for a 4xx answer and throws on other failures. Each method then puts an
 * empty value of its own shape in place of null, so callers handle a result or an exception.
 */
import { failureOf } from '@/api/answers';
import { ApiErrorType } from '@/api/ApiError';
import type { ApiTransformer } from '@/api/ApiTransformer';
import { elementDestinationHeaders } from '@/api/elementDestination';
import { Ondrel } from '@/api/identifiers';
import type { OndrelApiService } from '@/api/OndrelApiService';
import type { ApiPath, ApiRequestContext } from '@/api/records';
import { OndrelGQLScopes } from '@/api/responseScopes';
import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { CartServicesV2Types, ProductServicesV2Types } from '@/services/cart/contract/constants';
import type { CartServicesV1Response, ServiceRecordV1, ServiceRecordV2, ServicesV2Response } from './contract/records';

const CART_SERVICES = '/carts/services';
const NO_CART_SERVICES_V2 = 'Cannot find cart services V2 or enpoint disabled';

/** The platform may have these resources switched off, so a refusal reads as "no services". Any other failure says nothing. */
export class ServicesRepository {
  @inject(Ondrel.OndrelApiService) readonly gOndrelApi!: OndrelApiService;
  @inject(Ondrel.ApiTransformer) readonly gApiTransformer!: ApiTransformer;
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  async getProductServices(productId: number, cartIndex?: number, withDestination = false): Promise<ServiceRecordV1[]> {
    // The same scope is asked for in the query and used to cut down the offers in the answer, so
    // the two must not drift apart.
    const scope = OndrelGQLScopes.OFFER_SERVICE;
    const services = await this.read<ServiceRecordV1[]>(
      ['getProductServices', `Cannot find services for productId '${productId}'`],
      { url: `/product-offers/${productId}/services`, query: { response_scope: scope.toLowerCase() } },
      { paginationLimit: 99, cartIndex, headers: withDestination ? this.destination : undefined },
    );
    return this.gApiTransformer.truncateOffers(services ?? [], scope);
  }

  /**
   * The destination headers go with each request here, while `getProductServices` sends them only
   * when asked to.
   */
  async getProductServicesV2(productId: number, types = ProductServicesV2Types): Promise<ServicesV2Response> {
    const answer = await this.read<ServicesV2Response>(
      ['getProductServicesV2', 'Cannot find product services V2 or enpoint disabled'],
      withTypes(`/product-offers/${productId}/services`, types),
      { version: 'v2', headers: this.destination },
    );
    return answer ?? noServices();
  }

  async getCartServicesV2(types = CartServicesV2Types): Promise<ServicesV2Response> {
    const answer = await this.read<ServicesV2Response>(
      ['getCartServicesV2', NO_CART_SERVICES_V2],
      withTypes(CART_SERVICES, types),
      { version: 'v3' },
    );
    return answer ?? noServices();
  }

  /** `filter` is the inside of a JSON object: `"serviceType":["checkbox"]`. */
  async getCartServices(filter?: string, options?: ApiRequestContext): Promise<CartServicesV1Response> {
    const answer = await this.read<CartServicesV1Response>(
      ['getCartServices', 'Cannot find cart services'],
      cartServicesPath(filter),
      options,
    );
    // A good answer without data ends here too, since `read` passes its null on.
    return answer ?? { independents: [], products: {} };
  }

  /**
   * Asks the cart's resource in v2 and gets a bare list, where `getCartServicesV2` asks in v3 and
   * gets the list inside a larger record.
   */
  async getCartServicesV2ForM01(filter?: string): Promise<ServiceRecordV2[]> {
    const answer = await this.read<ServiceRecordV2[]>(
      ['getCartServicesV2ForM01', NO_CART_SERVICES_V2],
      cartServicesPath(filter),
      { version: 'v2' },
    );
    return answer ?? [];
  }

  /**
   * Built anew on each use, so it goes by the config of that moment.
   */
  private get destination() {
    return elementDestinationHeaders(this.gAppService.getConfig());
  }

  /**
   * `T` is only asserted: the data isn't checked against the type that the caller names.
   */
  private async read<T>([operation, warning]: [string, string], path: ApiPath, context?: ApiRequestContext) {
    const response = await this.gOndrelApi.get(path, context);
    if (response.isOk) return response.data as T | null;
    // Logged before the cases part, so a failure that is thrown leaves a warning as well.
    this.gLogger.warn(`ServicesRepository:${operation}`, warning);
    // A 404 becomes null and so "no services". A 500 is thrown, because it doesn't tell whether
    // there are any.
    if (response.status >= 400 && response.status < 500) return null;
    throw failureOf(response, ApiErrorType.PRODUCT_SHOW);
  }
}

/**
 * The types are sent as one text: ['a', 'b'] becomes 'a,b'.
 */
function withTypes(url: string, types: readonly string[]): ApiPath {
  return { url, query: { filter: { types: types.join(',') } } };
}

/**
 * Puts the braces around the caller's text, so `"serviceType":["checkbox"]` is sent as
 * `{"serviceType":["checkbox"]}`. The text goes in as it stands and must already be well-formed.
 * Without a filter, or with an empty one, the bare path is returned.
 */
function cartServicesPath(filter?: string): ApiPath {
  return filter ? { url: CART_SERVICES, query: { filter: `{${filter}}` } } : CART_SERVICES;
}

/**
 * A new object on each call, so that a caller who changes its list doesn't change another's.
 */
function noServices(): ServicesV2Response {
  return { configuration_groups: null, advantages: null, services: [] };
}
