import { Capacitor } from '@capacitor/core';
import type { AppService } from '@/framework/app/AppService';
import { AppMode, AuthMode } from '@/framework/config/FrameworkEnums';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject, injectOptional } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { maskText } from '@/framework/logging/maskSecrets';
import { generateUniqueId } from '@/framework/utils/text/generateUniqueId';
import type { PerformanceLog } from '@/framework/utils/time/PerformanceLog';
import { truncate } from '@/framework/utils/text/truncate';
import { readBody } from './answers';
import {
  AfterRequestEvent,
  ApiPerformanceEvent,
  BeforeRequestEvent,
  CloudflareChallengeSolvedEvent,
  CloudflareChallengeStartEvent,
  RequestTimingEvent,
} from './events';
import type { HybridIntegrationService } from './HybridIntegrationService';
import { Api, Ondrel } from './identifiers';
import { nativeFetch } from './nativeFetch';
import type { OndrelRequestStorage } from './OndrelRequestStorage';
import type { AnyApiMethod, ApiBlobResponse, ApiMethod, ApiPath, ApiRequestContext, ApiResponse } from './records';
import { requestAddress, resourceOf, withLeadingSlash } from './requestAddress';
import { APP_USER_AGENT, contextHeaders, RequestHeader } from './requestHeaders';

const PATHS_WITHOUT_TOKEN = ['/customers/google-login', '/customers/apple-login', '/customers/facebook-login'];

/** How often a request is sent again that the network in front of the platform failed to deliver. */
const MAX_REPEATS = 2;

interface Request {
  method: AnyApiMethod;
  path: ApiPath;
  body: unknown;
  context: ApiRequestContext;
}

/** Sends one request to the platform as it stands now, with its address, its headers and the events around it. */
export abstract class OndrelApiClient {
  @injectOptional(Api.CloudflareChallengeService)
  readonly gCloudflareChallengeService!: { state: { isEnabled: boolean } } | null;
  @inject(Api.HybridIntegrationService) readonly gHybridIntegrationService!: HybridIntegrationService;
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.PerformanceLog) readonly gPerformanceLog!: PerformanceLog;
  @inject(Ondrel.OndrelRequestStorage) readonly gOndrelRequestStorage!: OndrelRequestStorage;

  getBaseUrl(): string {
    return this.gOndrelRequestStorage.apiUrl.replace(/\/$/, '');
  }

  /** The whole address of something that an answer links to. */
  resolveURL(link: string): string {
    return new URL(link, this.getBaseUrl()).href;
  }

  getRequestUrl(path: ApiPath, { forceBaseUrl }: ApiRequestContext = {}): string {
    return requestAddress(forceBaseUrl ?? this.getBaseUrl(), path);
  }

  getRequestHeaders(context: ApiRequestContext = {}): Headers {
    const { appMode, websiteId } = this.gAppService.getConfig();
    const isHybrid = this.gHybridIntegrationService.isHybrid();
    const headers = new Headers({
      Accept: `application/vnd.tkz.api+json;version=${context.version ?? 'v1'}`,
      'Content-Website': String(websiteId),
      'X-Korvo': isHybrid ? AuthMode.HYBRID : AuthMode.STANDALONE,
    });
    if (!context.skipContentType) headers.append('Content-Type', 'application/json');
    const { accessToken } = this.gOndrelRequestStorage;
    if (accessToken && !context.skipAuthToken && !isHybrid) {
      const isBearer = appMode === AppMode.MOBILE || this.gHybridIntegrationService.isStandalone();
      headers.append(isBearer ? 'Authorization' : 'X-Api-Token', isBearer ? `Bearer ${accessToken}` : accessToken);
    }
    for (const [name, value] of contextHeaders(context)) headers.append(name, value);
    for (const { key, value } of this.gOndrelRequestStorage.getHeaders()) headers.append(key, value);
    return headers;
  }

  /**
   * Sends without waiting for a token and whatever the answer: what `request` is made of. Only a
   * reading request is ever sent again, since the platform may have acted on any other; one that met a
   * challenge never got that far.
   */
  async makeRequest<T = unknown>(
    method: AnyApiMethod,
    path: ApiPath,
    body?: unknown,
    context: ApiRequestContext = {},
  ): Promise<ApiResponse<T>> {
    for (let repeats = 0; ; repeats += 1) {
      const response = await this.sendOnce<T>({ method, path, body, context });
      const isUndelivered = response.status === 520 && response.headers.has('cf-ray');
      if (repeats === MAX_REPEATS) return response;
      if (!(isUndelivered && method === 'get') && !(await this.solveChallenge(response))) return response;
    }
  }

  /** A download goes through the web view, since only that hands over files. */
  protected async download(method: ApiMethod, path: ApiPath, body?: unknown): Promise<ApiBlobResponse> {
    const headers = this.getRequestHeaders();
    headers.set(RequestHeader.WEB_STACK, '1');
    const response = await fetch(this.getRequestUrl(path), {
      method: method.toUpperCase(),
      headers,
      body: JSON.stringify(body),
    });
    return {
      isOk: response.ok,
      status: response.status,
      filename: fileNameOf(response.headers) ?? 'file.pdf',
      blob: await response.blob(),
    };
  }

  private async sendOnce<T>({ method: lowerCaseMethod, path, body, context }: Request): Promise<ApiResponse<T>> {
    const method = lowerCaseMethod.toUpperCase();
    const url = this.withCacheItems(this.getRequestUrl(path, context), context);
    const skipAuthToken = context.skipAuthToken || PATHS_WITHOUT_TOKEN.includes(resourceOf(path));
    const headers = this.getRequestHeaders({ ...context, skipAuthToken });
    const payload = JSON.stringify(body ?? undefined) as string | undefined;
    const requestId = generateUniqueId();
    const measure = this.gPerformanceLog.open({
      requestId,
      type: 'ONDREL_API_REQUEST',
      // Masked for whoever reads them: the first request is part of the start.
      get title() {
        return truncate(withLeadingSlash(maskText(typeof path === 'string' ? path : path.url)), 64);
      },
      get description() {
        return `[${method}] ${truncate(maskText(url), 128)}`;
      },
    });
    const start = performance.now();

    const { description, cache, signal } = context;
    await this.gEvents.trigger(BeforeRequestEvent, {
      requestId,
      context,
      requestData: { headers, method, url, description, payload, cache },
    });
    if (Capacitor.isNativePlatform()) headers.set('User-Agent', APP_USER_AGENT);
    else headers.set(RequestHeader.WEB_STACK, '1');
    const answer = await nativeFetch(url, { method, headers, body: payload, signal });
    const rawData = await answer.text();

    const time = performance.now() - start;
    measure.save();
    const { data, isAnswer } = readBody(rawData);
    const response: ApiResponse<T> = {
      isOk: answer.ok && isAnswer,
      status: answer.status,
      data: data as T,
      rawData,
      headers: answer.headers,
    };
    this.logFailure(response.status, method, url, time);
    await this.reportAnswer(requestId, url, response);
    this.gEvents.publish(RequestTimingEvent, { time });
    this.gEvents.publish(ApiPerformanceEvent, {
      method,
      url,
      responseTime: time,
      status: response.status,
      response: response.rawData,
      payload,
      trackWithHarvester: context.trackWithHarvester,
    });
    return response;
  }

  private withCacheItems(url: string, { purge }: ApiRequestContext): string {
    const items = [this.gOndrelRequestStorage.isCacheDisabled && generateUniqueId(), purge && 'purge=1'].filter(
      Boolean,
    );
    return items.length > 0 ? `${url}${url.includes('?') ? '&' : '?'}${items.join('&')}` : url;
  }

  /** True when the answer was a challenge and the customer has passed it. */
  private async solveChallenge({ status, headers }: ApiResponse): Promise<boolean> {
    const isChallenge = status === 403 && headers.get('cf-mitigated') === 'challenge';
    if (!isChallenge || !this.gCloudflareChallengeService?.state.isEnabled) return false;
    const solved = this.gEvents.waitFor(CloudflareChallengeSolvedEvent);
    this.gEvents.publish(CloudflareChallengeStartEvent);
    return solved.then(
      () => true,
      () => false,
    );
  }

  /** The platform has acted on the request by now, so a failing listener must not fail it. */
  private async reportAnswer(requestId: string, url: string, response: ApiResponse): Promise<void> {
    const { headers, status, data: body, rawData } = response;
    try {
      await this.gEvents.trigger(AfterRequestEvent, {
        requestId,
        responseData: {
          headers,
          url,
          status,
          body,
          size: rawData.length,
          responseError: new Error(),
          fromInternalCache: false,
        },
      });
    } catch {
      // The bus has logged it.
    }
  }

  private logFailure(status: number, method: string, url: string, time: number): void {
    if (status < 500 || status > 599) return;
    this.gLogger.error('OndrelApiService', `[${status}]`, method, url, `${(time / 1000).toFixed(2)}s`);
  }
}

function fileNameOf(headers: Headers): string | undefined {
  const name = /"([^"]+)"/.exec(headers.get('content-disposition') ?? '')?.[1];
  try {
    return name && decodeURIComponent(name);
  } catch {
    return name; // A name with a plain "%" in it.
  }
}
