import { shallowReactive } from 'vue';
import { AfterRequestEvent, BeforeRequestEvent } from '@/api/events';
import { Ondrel } from '@/api/identifiers';
import type { OndrelRequestStorage } from '@/api/OndrelRequestStorage';
import type { AppService } from '@/framework/app/AppService';
import { injectLater, type Later } from '@/framework/app/injectLater';
import { FrontBeforeRenderEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { MASK, maskText } from '@/framework/logging/maskSecrets';
import { Serializable } from '@/framework/state/stateProperties';
import type { CookieStorage } from '@/framework/storage/CookieStorage';
import { whenIdle } from '@/framework/utils/time/whenIdle';
import { CustomerLeftEvent } from '@/services/customer/events';
import { PlacedOrderLeftEvent } from '@/services/order/contract/events';
import { DEVELOPER_COOKIE } from '../constants';
import { Toolbar } from '../identifiers';
import type { ToolbarRequestService } from '../request/ToolbarRequestService';
import { maskBody, maskData, maskMember } from '../secrets';
import { isFromCache } from './cacheAge';
import { type ApiMonitorEntry, type HeaderPair, RequestOrigin, TRUNCATED } from './records';

const MOST_ENTRIES = 100;
/** Of one body, and of all. */
const LONGEST_BODY = 512_000;
const MOST_CHARACTERS = 1_000_000;

/**
 * Keeps the latest requests for the developer toolbar, from the start on, since nobody knows beforehand that one
 * will fail. No secret is among them: they are masked once the customer waits for nothing. Who isn't a developer leaves
 * none behind.
 */
export class ToolbarApiMonitorService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.CookieStorage) readonly gCookieStorage!: CookieStorage;
  @inject(Ondrel.OndrelRequestStorage) readonly gOndrelRequestStorage!: OndrelRequestStorage;
  @injectLater('Toolbar', Toolbar.ToolbarRequestService) readonly gToolbarRequestService!: Later<ToolbarRequestService>;

  @Serializable('Toolbar:ToolbarApiMonitorService.state') readonly state = {
    entries: [] as ApiMonitorEntry[],
    selectedEntry: null as ApiMonitorEntry | null,
  };

  @OnEvent(BeforeRequestEvent)
  handleBeforeRequest({ requestId, requestData }: BeforeRequestEvent): void {
    const { method, url, baseUrl, payload, description, headers } = requestData;
    const entry: ApiMonitorEntry = {
      id: requestId,
      method,
      baseUrl: baseUrl || this.getBaseUrl(),
      url: maskText(this.getUrl(url), Infinity),
      isCacheHit: false,
      origin: RequestOrigin.FRONT,
      start: performance.now(),
      time: -1,
      date: dateText(new Date()),
      size: -1,
      statusCode: -1,
      requestPayload: undefined,
      description,
      responseBody: null,
      status: 'PENDING',
      requestHeaders: this.dumpHeaders(headers),
      responseHeaders: [],
      debugCallstack: null,
      fromInternalCache: false,
    };
    // Its body may be large, and is never changed.
    const kept = shallowReactive(entry);
    void this.notePayload(kept, payload);
    this.state.entries.push(kept);
    if (this.state.entries.length > MOST_ENTRIES) this.state.entries.shift();
  }

  /** The request waits for it. One that is no longer kept is let go. */
  @OnEvent(AfterRequestEvent)
  handleAfterRequest({ requestId, responseData }: AfterRequestEvent): void {
    const entry = this.state.entries.find(({ id }) => id === requestId);
    if (!entry) return;
    const { headers, status, body, size, responseError, fromInternalCache = false } = responseData;
    const isKept = size <= LONGEST_BODY || Boolean(this.gCookieStorage.get('enablePreview'));
    Object.assign(entry, {
      time: performance.now() - entry.start,
      isCacheHit: isFromCache(headers),
      statusCode: status,
      status: 'DONE',
      size,
      responseHeaders: this.dumpHeaders(headers),
      fromInternalCache,
    } satisfies Partial<ApiMonitorEntry>);
    void this.noteAnswer(entry, isKept ? body : TRUNCATED, responseError);
  }

  /** What a server has asked for while it drew the page, and never heard of. */
  @OnEvent(FrontBeforeRenderEvent)
  onFrontBeforeRenderEvent(): void {
    for (const entry of this.state.entries) {
      if (entry.origin === RequestOrigin.SERVER && entry.status === 'PENDING') entry.status = 'INTERRUPTED';
    }
  }

  @OnEvent(CustomerLeftEvent)
  @OnEvent(PlacedOrderLeftEvent)
  handleCustomerLeft(): void {
    if (this.gCookieStorage.get(DEVELOPER_COOKIE)) return;
    this.state.entries = [];
    this.state.selectedEntry = null;
  }

  setSelectedEntry(entry: ApiMonitorEntry | null): void {
    this.state.selectedEntry = entry;
  }

  /** Opens the request tool with the request in it. */
  async makeApiRequest(entry: ApiMonitorEntry): Promise<void> {
    const tool = await this.gToolbarRequestService.get();
    tool.fillRequestFormFromEntry(entry);
    tool.setIsOpen(true);
  }

  /** Absolute; the clients give it so, and a server may not. */
  getUrl(url: string): string {
    if (/^\w+:\/\//.test(url)) return url;
    const path = url.slice(Math.max(url.search(/\/_app|\/api/), 0));
    if (!path.startsWith('/_app')) return this.getBaseUrl() + path.replace(/^\/api(?![^/?])/, '');
    const { baseUrl } = this.gAppService.getConfig().gateway;
    return baseUrl ? new URL(path, baseUrl).href : url;
  }

  /** Of the platform, on the stage that is in use. */
  getBaseUrl(): string {
    return this.gOndrelRequestStorage.apiUrl.replace(/\/$/, '');
  }

  dumpHeaders(headers: Headers): HeaderPair[] {
    return [...headers].map(([name, value]) => ({ name, value: String(maskMember(name, value)) }));
  }

  private async notePayload(entry: ApiMonitorEntry, payload: unknown): Promise<void> {
    if (!payload) return;
    await whenIdle();
    const text = textOf(payload);
    entry.requestPayload = text.length > LONGEST_BODY ? TRUNCATED : maskBody(text);
  }

  private async noteAnswer(entry: ApiMonitorEntry, body: unknown, error?: Error): Promise<void> {
    await whenIdle();
    // The answer is a bare code, which nothing in it tells from another text.
    entry.responseBody = entry.url.includes('/biometric-code') ? MASK : maskData(body);
    // As text: an error whose stack nobody has read yet keeps all objects on it, and so the screen that asked.
    entry.debugCallstack = error?.stack ?? null;
    this.dropOldBodies(entry);
  }

  /** From the newest on, until there is no more room. The answer that has just come stays in any case. */
  private dropOldBodies(newest: ApiMonitorEntry): void {
    let room = MOST_CHARACTERS;
    for (const entry of [...this.state.entries].reverse()) {
      const { requestPayload = '', responseBody, size } = entry;
      room -= requestPayload.length + (responseBody && responseBody !== TRUNCATED ? size : 0);
      if (room >= 0 || entry === newest) continue;
      if (requestPayload) entry.requestPayload = TRUNCATED;
      if (responseBody) entry.responseBody = TRUNCATED;
    }
  }
}

function textOf(payload: unknown): string {
  return typeof payload === 'string' ? payload : JSON.stringify(payload);
}

function dateText(date: Date): string {
  const two = (number: number) => String(number % 100).padStart(2, '0');
  const day = [date.getDate(), date.getMonth() + 1, date.getFullYear()].map(two).join('.');
  return `${day} ${[date.getHours(), date.getMinutes(), date.getSeconds()].map(two).join(':')}`;
}
