import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { maskText } from '@/framework/logging/maskSecrets';
import { generateUniqueId } from '@/framework/utils/generateUniqueId';
import { loadOnline } from '@/framework/utils/loadOnline';
import type { PerformanceLog } from '@/framework/utils/PerformanceLog';
import { safeJsonParse } from '@/framework/utils/safeJsonParse';
import { AfterRequestEvent, BeforeRequestEvent } from './events';
import type { NativeFetchInit } from './nativeFetch';
import type { RequestOptions } from './records';

export interface RestRequestContext extends RequestOptions {
  /** Each takes the place of the client's own header of that name. */
  headers?: Record<string, string>;
  query?: Record<string, unknown>;
}

export interface RestResponse<T = unknown> {
  isOk: boolean;
  statusCode: number;
  headers: Headers;
  /** The body as JSON; null when it is none. */
  data: T;
}

export interface RestRequestInfo {
  method: string;
  resource: string;
  /** Its headers go out as the hook leaves them. */
  context: Omit<RestRequestContext, 'headers'> & { headers: Headers };
  data: unknown;
}

type BeforeHook = (info: RestRequestInfo) => unknown;
type AfterHook = (response: RestResponse) => unknown;

/**
 * A client for JSON services other than the platform. Each user has its own, with a base address,
 * headers and hooks. A refusal is an answer like any other; only a request without one fails.
 */
export class KorvoRestClient {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.PerformanceLog) readonly gPerformanceLog!: PerformanceLog;

  private fBaseUrl = '';
  private fBaseHeaders = new Headers({ accept: 'application/json' });
  private fBeforeRequest?: BeforeHook;
  private fAfterRequest?: AfterHook;

  get baseUrl(): string {
    return this.fBaseUrl;
  }

  setBaseUrl(url: string): void {
    this.fBaseUrl = url;
  }

  setBaseHeaders(headers: Record<string, string>): void {
    this.fBaseHeaders = new Headers(headers);
  }

  setBaseHeader(name: string, value: string): void {
    this.fBaseHeaders.set(name, value);
  }

  /** Replaces an earlier hook, as the next one does. */
  onBeforeRequest(hook: BeforeHook): void {
    this.fBeforeRequest = hook;
  }

  onAfterRequest(hook: AfterHook): void {
    this.fAfterRequest = hook;
  }

  get<T = unknown>(path: string, context?: RestRequestContext): Promise<RestResponse<T>> {
    return loadOnline(() => this.request<T>('GET', path, undefined, context));
  }

  post<T = unknown>(path: string, data?: unknown, context?: RestRequestContext): Promise<RestResponse<T>> {
    return this.request<T>('POST', path, data, context);
  }

  put<T = unknown>(path: string, data?: unknown, context?: RestRequestContext): Promise<RestResponse<T>> {
    return this.request<T>('PUT', path, data, context);
  }

  delete<T = unknown>(path: string, data?: unknown, context?: RestRequestContext): Promise<RestResponse<T>> {
    return this.request<T>('DELETE', path, data, context);
  }

  /** The resource below the base address, of which only origin and path count. */
  getUrl(resource: string, query: Record<string, unknown> = {}): string {
    let url = resource || this.fBaseUrl;
    if (this.fBaseUrl && resource) {
      const { origin, pathname } = new URL(this.fBaseUrl);
      url = `${origin}${pathname.replace(/\/$/, '')}/${resource.replace(/^\//, '')}`;
    }
    const params = new URLSearchParams(Object.entries(query).map(([name, value]) => [name, String(value)]));
    return String(params) ? `${url}${url.includes('?') ? '&' : '?'}${params}` : url;
  }

  protected send(url: string, init: NativeFetchInit): Promise<Response> {
    return fetch(url, init);
  }

  private async request<T>(
    method: string,
    resource: string,
    data: unknown,
    context: RestRequestContext = {},
  ): Promise<RestResponse<T>> {
    const requestId = generateUniqueId();
    const url = this.getUrl(resource, context.query);
    const headers = this.headersFor(method, context.headers);
    const measure = this.gPerformanceLog.open({
      requestId,
      type: 'KORVO_REST_CLIENT',
      title: maskText(resource),
      description: `[${method}] ${maskText(url)}`,
    });

    await this.fBeforeRequest?.({ method, resource, context: { ...context, headers }, data });
    await this.gEvents.trigger(BeforeRequestEvent, {
      requestId,
      context: { ...context, isRestClient: true },
      requestData: { baseUrl: this.fBaseUrl, headers, method, url, payload: data },
    });
    const answer = await this.send(url, { method, headers, body: data ? JSON.stringify(data) : undefined });
    const body = await answer.text();
    const response: RestResponse<T> = {
      isOk: answer.ok,
      statusCode: answer.status,
      headers: answer.headers,
      data: safeJsonParse(body) as T,
    };
    await this.fAfterRequest?.(response);

    measure.save();
    this.gLogger.debug('RestClient', `[${answer.status}]`, method, url);
    void this.gEvents.trigger(AfterRequestEvent, {
      requestId,
      responseData: {
        headers: answer.headers,
        url,
        status: answer.status,
        body: response.data,
        size: body.length,
        responseError: new Error(),
      },
    });
    return response;
  }

  private headersFor(method: string, additions: Record<string, string> = {}): Headers {
    const headers = new Headers(this.fBaseHeaders);
    if (method !== 'GET') headers.set('content-type', 'application/json; charset=utf-8');
    for (const [name, value] of Object.entries(additions)) headers.set(name, value);
    return headers;
  }
}
