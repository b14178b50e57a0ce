/*
 * Gives subclasses the HTTP verbs for one gateway app and returns the body of the answer, or fails
 * with an `ApiError` of the subclass's kind. Each verb takes the client from `gatewayService`,
 * which looks up the app's path and binds the client on first use, and then leaves the answer to
 * `dataOf`. The subclass supplies `app` and `errorType`, and headers if it needs them.
 */
import type { AppService } from '@/framework/app/AppService';
import type { AppConfig } from '@/framework/config/AppConfig';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { dataOf } from '../answers';
import { ApiError, type ApiErrorType } from '../ApiError';
import { Api } from '../identifiers';
import type { RestRequestContext } from '../RestClient';
import type { GatewayService } from './GatewayService';

/** The base of the repositories of gateway apps: `Repository`, for another server. */
export abstract class GatewayRepository {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  /**
   * Must be an instance of this repository's own, since it stays bound to the app it was first
   * initialized for.
   */
  @inject(Api.GatewayService) readonly gGatewayService!: GatewayService;

  /** The app's name in the configuration. */
  protected abstract readonly app: keyof AppConfig['gateway']['apps'];
  protected abstract readonly errorType: ApiErrorType;

  /** Sent with every request to the app. */
  protected get baseHeaders(): Record<string, string> {
    return {};
  }

  /** The client, bound to the app. */
  protected get gatewayService(): GatewayService {
    const { gatewayPath: prefix, customBaseUrl } = this.gAppService.getConfig().gateway.apps[this.app];
    // Checked before `initialize`, which returns silently for an empty prefix and would leave the
    // client without an address.
    if (!prefix) throw new ApiError({ type: this.errorType, code: '404', message: 'Base url missing' });
    // Runs at each request, but only the first call binds; headers or addresses that change
    // afterwards aren't taken over.
    this.gGatewayService.initialize({ prefix, customBaseUrl, baseHeaders: this.baseHeaders });
    return this.gGatewayService;
  }

  /**
   * `async` matters here: the getter may throw, and this turns the error into a rejection that a
   * caller's `catch` receives. The other verbs rely on the same.
   */
  protected async get<T>(path: string, context?: RestRequestContext): Promise<T> {
    return dataOf<T>(this.gatewayService.get(path, context), this.errorType);
  }

  protected async post<T = void>(path: string, data?: unknown, context?: RestRequestContext): Promise<T> {
    return dataOf<T>(this.gatewayService.post(path, data, context), this.errorType);
  }

  protected async put<T = void>(path: string, data?: unknown, context?: RestRequestContext): Promise<T> {
    return dataOf<T>(this.gatewayService.put(path, data, context), this.errorType);
  }

  protected async patch<T = void>(path: string, data?: unknown, context?: RestRequestContext): Promise<T> {
    return dataOf<T>(this.gatewayService.patch(path, data, context), this.errorType);
  }

  /**
   * The data comes before the context, so a request with only a context passes undefined first.
   */
  protected async delete<T = void>(path: string, data?: unknown, context?: RestRequestContext): Promise<T> {
    return dataOf<T>(this.gatewayService.delete(path, data, context), this.errorType);
  }
}
