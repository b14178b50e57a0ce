/*
 * Sends HTTP requests built from the client's own defaults and the settings of a single request,
 * and turns each response into a `RestResponse`. All verbs end in `makeRequest`: it merges headers
 * and query, lets `beforeRequestHandler` change them, builds address and body, sends, reads the
 * answer and passes it to `afterRequestHandler`. The setters change state that later requests of
 * the same client share. A refused status resolves with `isOk` false; the promise rejects when
 * sending, reading or a handler fails.
 */
import type { Logger } from '@/framework/logging/Logger';
import { loadOnline } from '@/framework/utils/requests/loadOnline';
import { readBody } from './answers';
import { HttpStatusCode } from './HttpStatusCode';
import type { NativeFetchInit } from './nativeFetch';
import type { RequestOptions } from './records';

/** How the body of an answer is read. */
export enum ResponseFormat {
  /**
   * The values double as names of methods of `Response`, which `read` calls as `answer[format]()`,
   * so a new one must name such a method.
   */
  JSON = 'json',
  BLOB = 'blob',
  FORM_DATA = 'formData',
}

export interface RestRequestContext extends RequestOptions {
  /** Each takes the place of the client's own header of that name; "unset" only takes that away. */
  headers?: Record<string, string> | Headers;
  /** Over the client's own. */
  query?: Record<string, unknown>;
  /**
   * Without it the client's format applies. It has no effect on a raw response or on a 204.
   */
  format?: ResponseFormat;
  /** The answer is read as plain text. */
  rawResponse?: boolean;
  /** The data goes as it is, without a content type of ours. */
  rawRequest?: boolean;
  credentials?: RequestCredentials;
  requestId?: string;
}

export interface RestResponse<T = unknown> {
  /**
   * False for a status outside 200 to 299, and also for a 200 whose body was to be JSON but is
   * other text, such as an HTML page.
   */
  isOk: boolean;
  statusCode: number;
  statusText: string;
  headers: Headers;
  redirected: boolean;
  /** Null where JSON was asked for and none came. */
  data: T;
}

/**
 * What a handler may act on before sending. Changes inside `context` and its headers take effect,
 * but assigning another `method`, `resource` or `data` doesn't, since `makeRequest` goes on with
 * its own variables.
 */
export interface RestRequestInfo {
  method: string;
  resource: string;
  /** Its headers go out as a handler leaves them. */
  context: Omit<RestRequestContext, 'headers'> & { headers: Headers };
  data: unknown;
}

interface RestClientOptions {
  baseUrl?: string;
  baseHeaders?: Record<string, string> | Headers;
  baseCredentials?: RequestCredentials;
}

/** Requests below one base address. A refusal is an answer like any other; only a request without one fails. */
export class RestClient {
  private fBaseUrl = '';
  private fBaseHeaders = new Headers({ accept: 'application/json' });
  private fBaseQuery: Record<string, unknown> = {};
  private fBaseCredentials?: RequestCredentials;
  private fFormat = ResponseFormat.JSON;
  private fIsRawResponse = false;
  private fLogger?: Pick<Logger, 'debug'>;

  constructor({ baseUrl = '', baseHeaders, baseCredentials }: RestClientOptions = {}) {
    this.setBaseUrl(baseUrl);
    // Without this check, a client created without headers would lose the default `accept`.
    if (baseHeaders) this.setBaseHeaders(baseHeaders);
    this.setBaseCredentials(baseCredentials);
  }

  get baseUrl(): string {
    return this.fBaseUrl;
  }

  get logger(): Pick<Logger, 'debug'> | undefined {
    return this.fLogger;
  }

  setBaseUrl(url: string): void {
    this.fBaseUrl = url;
  }

  /**
   * Replaces the whole set, the default `accept` included. The headers are copied, so later
   * changes to the given object don't reach the client.
   */
  setBaseHeaders(headers: Record<string, string> | Headers): void {
    this.fBaseHeaders = new Headers(headers);
  }

  setBaseHeader(name: string, value: string): void {
    this.fBaseHeaders.set(name, value);
  }

  setBaseCredentials(credentials?: RequestCredentials): void {
    this.fBaseCredentials = credentials;
  }

  setQuery(query: Record<string, unknown> | string): void {
    // Of a name that occurs twice in a string the last value stays: "a=1&a=2" becomes { a: "2" }.
    // An object is kept as it is, not copied.
    this.fBaseQuery = typeof query === 'string' ? Object.fromEntries(new URLSearchParams(query)) : query;
  }

  setResponseFormat(format: ResponseFormat): void {
    this.fFormat = format;
  }

  setRawResponse(isRaw: boolean): void {
    this.fIsRawResponse = isRaw;
  }

  setLogger(logger: Pick<Logger, 'debug'>): void {
    this.fLogger = logger;
  }

  get<T = unknown>(path: string, context?: RestRequestContext): Promise<RestResponse<T>> {
    // `loadOnline` receives a function, not a running request, so each call of it builds the
    // headers and the address afresh. The other verbs send directly.
    return loadOnline(() => this.makeRequest<T>('GET', path, context));
  }

  post<T = unknown>(path: string, data?: unknown, context?: RestRequestContext): Promise<RestResponse<T>> {
    return this.makeRequest<T>('POST', path, context, data);
  }

  put<T = unknown>(path: string, data?: unknown, context?: RestRequestContext): Promise<RestResponse<T>> {
    return this.makeRequest<T>('PUT', path, context, data);
  }

  patch<T = unknown>(path: string, data?: unknown, context?: RestRequestContext): Promise<RestResponse<T>> {
    return this.makeRequest<T>('PATCH', path, context, data);
  }

  delete<T = unknown>(path: string, data?: unknown, context?: RestRequestContext): Promise<RestResponse<T>> {
    return this.makeRequest<T>('DELETE', path, context, data);
  }

  /** The resource below the base address, of which only origin and path count. */
  getUrl(resource: string, query: Record<string, unknown> = {}): string {
    // An empty resource means the base address itself, with its query; without a base address the
    // resource is used unchanged.
    let url = resource || this.fBaseUrl;
    if (this.fBaseUrl && resource) {
      const { origin, pathname } = new URL(this.fBaseUrl);
      url = `${origin}${pathname.replace(/\/$/, '')}/${resource.replace(/^\//, '')}`;
    }
    const params = new URLSearchParams(Object.entries(query).map(([name, value]) => [name, String(value)]));
    // The resource may bring a query of its own: "/list?a=1" with { b: 2 } ends in "?a=1&b=2".
    // With no parameters nothing is appended.
    return String(params) ? `${url}${url.includes('?') ? '&' : '?'}${params}` : url;
  }

  getRequestHeaders(method: string, context: RestRequestContext = {}): Headers {
    const headers = new Headers(this.fBaseHeaders);
    // The default type is set before the request's own headers are applied, so that a caller can
    // replace it or take it away with "unset", as a `FormData` body needs: `fetch` then writes the
    // type with its boundary.
    const needsType = method !== 'GET' && !context.rawRequest && !headers.has('content-type');
    if (needsType) headers.set('content-type', 'application/json; charset=utf-8');
    for (const [name, value] of new Headers(context.headers)) {
      if (value === 'unset') headers.delete(name);
      else headers.set(name, value);
    }
    return headers;
  }

  async makeRequest<T>(
    method: string,
    resource: string,
    options: RestRequestContext = {},
    data?: unknown,
  ): Promise<RestResponse<T>> {
    const headers = this.getRequestHeaders(method, options);
    // A new object, so handlers can change headers and query entries without touching the caller's
    // options or the client's defaults. On equal names the request's query wins.
    const context = { ...options, headers, query: { ...this.fBaseQuery, ...options.query } };
    // Has to finish before the lines below, which read the query, the credentials and the content
    // type that a handler may have changed.
    await this.beforeRequestHandler?.({ method, resource, context, data });

    const url = this.getUrl(resource, context.query);
    const credentials = context.credentials ?? this.fBaseCredentials;
    const answer = await this.send(url, { method, headers, body: bodyOf(data, headers), credentials });
    const response = await this.processResponse<T>(answer, context);
    // The handler gets the same object that the caller will receive, and the caller waits for it;
    // if it throws, the request fails although an answer came.
    await this.afterRequestHandler?.(response);
    this.logger?.debug('RestClient', `[${answer.status}]`, method, url);
    return response;
  }

  /**
   * Hooks for subclasses. They have no body here, and `makeRequest` skips them where they aren't
   * defined.
   */
  protected beforeRequestHandler?(info: RestRequestInfo): Promise<void>;
  protected afterRequestHandler?(response: RestResponse): Promise<void>;

  protected send(url: string, init: NativeFetchInit): Promise<Response> {
    return fetch(url, init);
  }

  protected async processResponse<T>(answer: Response, context: RestRequestContext): Promise<RestResponse<T>> {
    const { ok, status: statusCode, statusText, headers, redirected } = answer;
    const { data, isAnswer } = await this.read(answer, context);
    // The status alone isn't enough: a 200 with a page in place of JSON must not pass for success.
    return { isOk: ok && isAnswer, statusCode, statusText, headers, redirected, data: data as T };
  }

  private async read(
    answer: Response,
    { rawResponse, format = this.fFormat }: RestRequestContext,
  ): Promise<ReturnType<typeof readBody>> {
    // Comes before the check for 204, so a raw answer without content is an empty string and not
    // null.
    if (rawResponse || this.fIsRawResponse) return { data: await answer.text(), isAnswer: true };
    if (answer.status === HttpStatusCode.NO_CONTENT) return { data: null, isAnswer: true };
    // JSON is read as text first because `answer.json()` would throw on an empty body or a page,
    // where `readBody` gives null and tells the two apart.
    return format === ResponseFormat.JSON
      ? readBody(await answer.text())
      : { data: await answer[format](), isAnswer: true };
  }
}

function bodyOf(data: unknown, headers: Headers): BodyInit | undefined {
  // Null, an empty string, 0 and false all send no body, while an empty object is sent as "{}".
  if (!data) return undefined;
  const type = headers.get('content-type') ?? '';
  if (type.includes('json')) return JSON.stringify(data);
  // Form data must be a string or `URLSearchParams`, whose text is the encoded form. Data of
  // another type, or without one, goes to `fetch` untouched.
  return type.includes('x-www-form-urlencoded') ? String(data) : (data as BodyInit);
}
