/*
 * Sends a request that a developer has put together, and shows its answer beside the form. The
 * form is typed or filled from a recorded entry, and it is saved with a delay, its secrets masked.
 * On sending, the path is built first, then either the application's server or the API client in
 * the browser sends the request. Both ways give a partial answer that is merged into an emptied
 * response form, and errors are merged in the same way. For the client's way the time comes
 * separately, through a performance event.
 */
import { ApiPerformanceEvent } from '@/api/events';
import { Ondrel } from '@/api/identifiers';
import type { OndrelApiService } from '@/api/OndrelApiService';
import type { AnyApiMethod, ApiRequestContext } from '@/api/records';
import { Debounce } from '@/framework/events/Debounce';
import { OnEvent } from '@/framework/events/OnEvent';
import { OnInit } from '@/framework/events/OnInit';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { maskText } from '@/framework/logging/maskSecrets';
import { Reactive } from '@/framework/state/stateProperties';
import type { CacheDriver } from '@/framework/storage/CacheDriver';
import { Latest } from '@/framework/utils/requests/Latest';
import { generateUniqueId } from '@/framework/utils/text/generateUniqueId';
import { safeJsonParse } from '@/framework/utils/text/safeJsonParse';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { isFromCache } from '../api/cacheAge';
import { type ApiMonitorEntry, RequestOrigin, TRUNCATED } from '../api/records';
import { Toolbar } from '../identifiers';
import { maskBody, maskMember } from '../secrets';
import {
  type RequestForm,
  type ResponseForm,
  type ServerAnswer,
  ToolbarCacheHit,
  ToolbarHiddenRequestHeaders,
  ToolbarRequestLevel,
  ToolbarRequestMethod,
} from './records';
import type { ToolbarReqHttpService } from './ToolbarReqHttpService';
import type { ToolbarRequestGraphqlService } from './ToolbarRequestGraphqlService';

const CACHE_KEY = 'ToolbarRequestService.state';
/**
 * In milliseconds: 365 days of 86,400,000 each.
 */
const YEAR = 31_536_000_000;
const SAVE_PAUSE = 5000;
const ENDPOINT = '/korvo-api/toolbar/api-request';

/**
 * A function, because the form is changed in place: a shared object would carry one form's headers
 * into the next.
 */
const emptyForm = (): RequestForm => ({
  uri: '',
  level: ToolbarRequestLevel.SSR,
  httpMethod: ToolbarRequestMethod.GET,
  headers: [],
  payload: '',
});
const emptySettings = () => ({ skipVarnish: false });
const emptyAnswer = (): ResponseForm => ({ status: null, headers: [], preview: '', time: null, cacheHit: null });

/** A request to the platform written by hand, or after one that the application has sent, and its answer. */
export class ToolbarRequestService {
  @inject(Korvo.CacheDriver) readonly gCacheDriver!: CacheDriver;
  @inject(Ondrel.OndrelApiService) readonly gOndrelApiService!: OndrelApiService;
  @inject(Toolbar.ToolbarReqHttpService) readonly gToolbarReqHttpService!: ToolbarReqHttpService;
  @inject(Toolbar.ToolbarRequestGraphqlService)
  readonly gToolbarRequestGraphqlService!: ToolbarRequestGraphqlService;

  @Reactive() private readonly fState = {
    isOpen: false,
    isBusy: false,
    requestForm: emptyForm(),
    settings: emptySettings(),
  };
  @OfCustomer() @Reactive() private fResponseForm = emptyAnswer();
  /** The request whose time the client is about to tell. */
  private catchApiEvent: { method: string; url: string } | null = null;
  private readonly fSends = new Latest();

  /**
   * Makes a new outer object at each read, but `requestForm` and `settings` in it are the live
   * ones.
   */
  get state(): Readonly<typeof this.fState & { responseForm: ResponseForm }> {
    return { ...this.fState, responseForm: this.fResponseForm };
  }

  get isBusy(): boolean {
    return this.fState.isBusy;
  }

  get requestForm(): Readonly<RequestForm> {
    return this.fState.requestForm;
  }

  get responseForm(): Readonly<ResponseForm> {
    return this.fResponseForm;
  }

  get settings(): Readonly<ReturnType<typeof emptySettings>> {
    return this.fState.settings;
  }

  get isGraphqlUri(): boolean {
    return this.gToolbarRequestGraphqlService.isGraphqlUri(this.requestForm.uri);
  }

  /** The tool lies over the panel that has opened it. */
  setIsOpen(isOpen: boolean): void {
    this.fState.isOpen = isOpen;
  }

  /**
   * Merges one level deep: a change with `headers` replaces the whole list, and fields that it
   * leaves out stay. Each change asks for a save, which the debounce puts off.
   */
  setRequestForm(change: Partial<RequestForm>): void {
    Object.assign(this.fState.requestForm, change);
    this.saveStateToCache();
  }

  /**
   * Answers are merged but not saved; only the form and the settings go to the cache.
   */
  setResponseForm(change: Partial<ResponseForm>): void {
    Object.assign(this.fResponseForm, change);
  }

  setSettings(change: Partial<ReturnType<typeof emptySettings>>): void {
    Object.assign(this.fState.settings, change);
    this.saveStateToCache();
  }

  resetResponseForm(): void {
    this.setResponseForm(emptyAnswer());
  }

  resetSettings(): void {
    this.setSettings(emptySettings());
  }

  /** Sent as it stands then, the form asks for the same again. Only its secrets are missing. */
  fillRequestFormFromEntry({ url, requestPayload, method, origin, requestHeaders }: ApiMonitorEntry): void {
    // The slash in the comparison keeps out a host that merely begins like the platform's. It
    // stays at the front of the shortened address, and getRequestUri takes it off on sending.
    const platform = this.gOndrelApiService.getBaseUrl();
    // That of another service stays whole.
    const address = url.startsWith(`${platform}/`) ? url.slice(platform.length) : url;
    const httpMethod = method.toUpperCase() as ToolbarRequestMethod;
    const { gToolbarRequestGraphqlService: graphql } = this;
    // For a GraphQL address this is the query, laid out in lines, and getUriInputContent below
    // returns the address without it. Both need the unmasked, unsplit address, so neither may work
    // on the other's result.
    const payload = graphql.getPayloadTabContent(address, requestPayload, httpMethod);
    this.resetResponseForm();
    this.resetSettings();
    // A truncated payload is dropped, since the marker isn't the body that was sent. Entries of
    // any origin but FRONT are repeated by the server. The hidden headers are compared in lower
    // case because their list is.
    this.setRequestForm({
      uri: maskText(graphql.getUriInputContent(address), Infinity),
      httpMethod,
      payload: payload === TRUNCATED ? '' : maskBody(payload),
      level: origin === RequestOrigin.FRONT ? ToolbarRequestLevel.FRONT : ToolbarRequestLevel.SSR,
      headers: requestHeaders
        .filter(({ name }) => !ToolbarHiddenRequestHeaders.includes(name.toLowerCase()))
        .map(({ name, value }) => ({ label: name, value: String(maskMember(name, value)) })),
    });
  }

  @OnInit()
  async loadStateFromCache(): Promise<void> {
    // Writes to the state directly, so that loading doesn't ask for another save. The defaults
    // come first in each spread: a stored form that lacks a field gets the default for it.
    const stored = await this.gCacheDriver.get<Partial<Pick<typeof this.fState, 'requestForm' | 'settings'>>>(
      CACHE_KEY,
      { time: YEAR },
    );
    if (stored?.requestForm) this.fState.requestForm = { ...emptyForm(), ...stored.requestForm };
    if (stored?.settings) this.fState.settings = { ...emptySettings(), ...stored.settings };
  }

  /** Sends what the form holds. A failure is an answer too; the newest request fills the form. */
  async makeRequest(): Promise<void> {
    // Begun before anything is reset, so that an older request still under way can no longer write
    // its answer into the emptied form.
    const isLatest = this.fSends.begin();
    this.fState.isBusy = true;
    this.gToolbarRequestGraphqlService.resetQueryError();
    this.resetResponseForm();
    try {
      // Stands inside the `try` because building the path and the body may throw. Path and body
      // are read from the form before the first wait, so typing on during the request doesn't
      // change it.
      const path = this.getPath();
      // The GraphQL service already holds the reason, so the answer stays empty. The `finally`
      // still ends the busy state.
      if (path === null) return;
      const answer = await (this.requestForm.level === ToolbarRequestLevel.SSR
        ? this.sendFromServer(path)
        : this.sendFromFront(path));
      // A front answer has no `time` key, so merging it keeps the time that the event has set
      // before.
      if (isLatest()) this.setResponseForm(answer);
    } catch (error) {
      // An error without a status, such as that of an unreadable payload, is shown with the status
      // null.
      const { status = null, message } = error as Error & { status?: number };
      if (isLatest()) this.setResponseForm({ status, preview: JSON.stringify({ message }) });
    } finally {
      // An older request that ends late must not end the busy state of the newer one, nor drop the
      // event that it awaits.
      if (isLatest()) {
        this.fState.isBusy = false;
        this.catchApiEvent = null;
      }
    }
  }

  /** It is kept for a year, so without secrets. */
  @Debounce(SAVE_PAUSE)
  saveStateToCache(): void {
    const { requestForm, settings } = this.fState;
    const headers = requestForm.headers.map(({ label, value }) => ({
      label,
      value: String(maskMember(label, value)),
    }));
    const uri = maskText(requestForm.uri, Infinity);
    // A copy: the form on the screen keeps its secrets and can still be sent with them.
    const stored = { ...requestForm, uri, headers, payload: maskBody(requestForm.payload) };
    void this.gCacheDriver.set(CACHE_KEY, { requestForm: stored, settings: { ...settings } }, { time: YEAR });
  }

  /** It comes before the answer. */
  @OnEvent(ApiPerformanceEvent)
  handleFrontSidePerformanceTimeEvent({ method, url, responseTime }: ApiPerformanceEvent): void {
    // Cleared after the first match, so that a later call to the same address doesn't overwrite
    // the time.
    const awaited = this.catchApiEvent;
    // The client may have added something, so that no cache answers.
    if (!awaited || method !== awaited.method || !url.startsWith(awaited.url)) return;
    this.setResponseForm({ time: responseTime });
    this.catchApiEvent = null;
  }

  /**
   * Null means that the GraphQL query was refused. With `skipVarnish`, "carts/items?from=a"
   * becomes "carts/items?from=a&skipVarnish=" and a new id, so that repeated requests differ in
   * their address.
   */
  private getPath(): string | null {
    const { uri, payload } = this.requestForm;
    const path = this.gToolbarRequestGraphqlService.getRequestUri(uri.trim(), payload);
    if (path === null || !this.settings.skipVarnish) return path;
    return `${path}${path.includes('?') ? '&' : '?'}skipVarnish=${generateUniqueId()}`;
  }

  private getBody(): string | undefined {
    const { payload } = this.requestForm;
    // A GraphQL query has no body, since getPath has put it into the address. Anything else is
    // turned into strict JSON, which throws when the text can't be repaired.
    return payload && !this.isGraphqlUri ? this.gToolbarReqHttpService.formatJSON(payload) : undefined;
  }

  private buildContext(): Pick<ApiRequestContext, 'headers'> {
    // One that has no name yet is still being typed.
    const headers = this.requestForm.headers.filter(({ label }) => label.trim());
    // If two headers have the same name, the later one wins.
    return headers.length > 0 ? { headers: Object.fromEntries(headers.map(({ label, value }) => [label, value])) } : {};
  }

  private async sendFromServer(uri: string): Promise<Partial<ResponseForm>> {
    // Without a body `payload` is undefined, and JSON.stringify leaves the key out.
    const body = { payload: this.getBody(), headers: this.buildContext(), method: this.requestForm.httpMethod, uri };
    const response = await fetch(ENDPOINT, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
    });
    // A phone answers every address with the application's own page.
    const answer = safeJsonParse<ServerAnswer>(await response.text());
    if (!answer) throw new Error('This application has no server that could send the request. Choose FRONT.');
    const { status, headers, data, cacheHit, duration } = answer;
    return { status, headers, preview: JSON.stringify(data), cacheHit, time: duration };
  }

  private async sendFromFront(path: string): Promise<Partial<ResponseForm>> {
    const method = this.requestForm.httpMethod;
    const body = this.getBody();
    // Splits a whole address into scheme with host, and the rest. "carts/items" doesn't match, so
    // both are undefined and `path` is used. For a host with nothing after it `rest` is an empty
    // string, which `??` keeps.
    const [, origin, rest] = /^(https?:\/\/[^/]+)(.*)$/.exec(path) ?? [];
    // The customer's token is for the platform alone.
    const elsewhere = { forceBaseUrl: origin, skipAuthToken: true, skipReauth: true };
    // Without an origin the spread adds nothing, and the request goes to the platform as usual.
    const context: ApiRequestContext = { ...this.buildContext(), ...(origin && elsewhere) };
    const resource = rest ?? path;
    // Set before the request goes out, since the event comes before the answer. It needs the same
    // context as the request, or a forced base address would be missing from the awaited one.
    this.catchApiEvent = { method, url: this.gOndrelApiService.getRequestUrl(resource, context) };
    const { status, headers, data } = await this.gOndrelApiService.request(
      method.toLowerCase() as AnyApiMethod,
      resource,
      body && JSON.parse(body),
      context,
    );
    return {
      status,
      headers: [...headers].map(([name, value]) => ({ name, value })),
      preview: JSON.stringify(data),
      cacheHit: isFromCache(headers) ? ToolbarCacheHit.HIT : ToolbarCacheHit.MISS,
    };
  }
}
