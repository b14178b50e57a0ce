import { inject } from '@/framework/ioc';
import { Korvo } from '@/framework/identifiers';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { loadOnline } from '@/framework/utils/requests/loadOnline';
import { ApiErrorType } from '../ApiError';
import { Ondrel } from '../identifiers';
import type { OndrelApiService } from '../OndrelApiService';
import type { ApiRequestContext, ApiResponse } from '../records';
import { GQLQueryBuilder } from './GQLQueryBuilder';
import { injectHashIntoUri } from './GQLUtils';
import type { OndrelCacheService } from './OndrelCacheService';

export interface GQLRequest {
  uri: string;
  request: GQLQueryBuilder;
  context?: ApiRequestContext;
  /** What the answer depends on; requests with the same parameters share the platform's cached answer. */
  cacheParams?: unknown;
  /** Keeps answers of the same query apart, sent as "s". */
  omitCacheString?: string;
  /** A store's. */
  posId?: string | number | null;
}

/** An answer may hold errors beside its data, or instead of it. */
export interface GQLAnswer<T> {
  data?: T | null;
  errors?: { message: string }[];
}

/** Sends queries through the platform's client. Errors in an answer are logged, and the caller decides. */
export class OndrelApiGQLService {
  @inject(Ondrel.OndrelApiService) readonly gOndrelApiService!: OndrelApiService;
  @inject(Ondrel.OndrelHashService) readonly gHashService!: OndrelCacheService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  query(): GQLQueryBuilder {
    return new GQLQueryBuilder();
  }

  async request<T>({ uri, request, context, cacheParams, omitCacheString, posId }: GQLRequest) {
    const params = new URLSearchParams();
    if (posId) params.set('posId', String(posId));
    params.set('query', request.toString());
    if (omitCacheString) params.set('s', omitCacheString);
    const path = cacheParams
      ? injectHashIntoUri(uri, this.gHashService.buildHashKey(JSON.stringify(cacheParams)))
      : uri;
    return this.logErrors(await this.gOndrelApiService.get<GQLAnswer<T>>(`${path}?${params}`, context));
  }

  /** For queries too long for an address; their answers are never cached. */
  async requestAsPOST<T>(uri: string, request: GQLQueryBuilder, context?: ApiRequestContext) {
    const body = { query: request.toString() };
    return this.logErrors(await loadOnline(() => this.gOndrelApiService.post<GQLAnswer<T>>(uri, body, context)));
  }

  private logErrors<T>(response: ApiResponse<GQLAnswer<T>>): ApiResponse<GQLAnswer<T>> {
    const errors = response.data?.errors;
    if (errors) {
      this.gLogger.warn(
        'OndrelApiGQLService',
        `Type: ${ApiErrorType.GRAPHQL}`,
        `Code: ${response.status}`,
        `Message: GraphQL - ${errors.map(({ message }) => message).join(' ')}`,
      );
    }
    return response;
  }
}
