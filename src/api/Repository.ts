import { inject } from '@/framework/ioc';
import { dataOf } from './answers';
import type { ApiErrorType } from './ApiError';
import { Ondrel } from './identifiers';
import type { OndrelApiService } from './OndrelApiService';
import type { ApiPath, ApiRequestContext } from './records';

/**
 * The base of every repository: a request reads as its path, its context and the type of its
 * answer, and fails with an `ApiError` of the repository's own kind.
 *
 *     export class WebsiteRepository extends Repository {
 *       protected override readonly errorType = ApiErrorType.DICTIONARY;
 *
 *       getWebsites() {
 *         return this.get<Website[]>('/websites', { cache: true });
 *       }
 *     }
 *
 * The last argument names another kind for one request. What is expected to be absent is a value:
 * `this.get<Profile>('/customers/summaries').catch(nullFor(HttpStatusCode.FORBIDDEN))`. Whoever needs
 * the status or the headers asks `gOndrelApiService`, and throws `failureOf(response, kind)` for a
 * refusal.
 */
export abstract class Repository {
  @inject(Ondrel.OndrelApiService) readonly gOndrelApiService!: OndrelApiService;

  protected abstract readonly errorType: ApiErrorType;

  protected get<T>(path: ApiPath, context?: ApiRequestContext, type = this.errorType): Promise<T> {
    return dataOf<T>(this.gOndrelApiService.get(path, context), type);
  }

  protected post<T = void>(path: ApiPath, body?: unknown, context?: ApiRequestContext, type = this.errorType) {
    return dataOf<T>(this.gOndrelApiService.post(path, body, context), type);
  }

  protected put<T = void>(path: ApiPath, body?: unknown, context?: ApiRequestContext, type = this.errorType) {
    return dataOf<T>(this.gOndrelApiService.put(path, body, context), type);
  }

  protected delete<T = void>(path: ApiPath, body?: unknown, context?: ApiRequestContext, type = this.errorType) {
    return dataOf<T>(this.gOndrelApiService.delete(path, body, context), type);
  }
}
