/*
 * Fetches pages from the editor's API and hands them as HTML documents to
 * `EditorDirectContentService`. The setters fill in a form, which `formValid` checks and the two
 * loaders turn into requests. Both loaders go through `load`, which reports progress by way of
 * `Requests` and wraps each output in a document, and through `ask`, which adds the address and
 * the token. Content that is already set is replaced only when an answer brings a list.
 */
import type { ValueOf } from '@/framework/config/FrameworkEnums';
import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import { Toolbar } from '../identifiers';
import type { EditorDirectContentService } from './EditorDirectContentService';

/** Where previewed pages come from: the editor's own, or what it writes for a zone of the platform. */
export const ToolbarEditorPageSource = { EDITOR: 'editor', ONDREL: 'ondrel' } as const;
export type ToolbarEditorPageSource = ValueOf<typeof ToolbarEditorPageSource>;

export const ToolbarEditorEnv = { PROD: 'prod', RC: 'rc', PRE: 'pre' } as const;
export type ToolbarEditorEnv = ValueOf<typeof ToolbarEditorEnv>;

export interface EditorOutput {
  html: string;
  css: string;
  js: string;
}

/**
 * A function rather than a constant, so that each service gets its own objects, the nested
 * `ondrel` included.
 */
const initialState = () => ({
  pageSource: ToolbarEditorPageSource.EDITOR as ToolbarEditorPageSource,
  /** Of the editor's API; empty until somebody names another than the deployment's. */
  apiUrl: '',
  accessToken: '',
  ssr: false,
  externalAccessToken: '',
  /** With commas between them. */
  pageIds: '',
  ondrel: { clientName: '', place: 'main', zone: 'new_editor', env: ToolbarEditorEnv.PROD as ToolbarEditorEnv },
  minifyScripts: true,
  injectIntoIsland: false,
});

export type ToolbarEditorState = ReturnType<typeof initialState>;

/** Loads pages that are still being written, so that they can be looked at in the application. */
export class ToolbarEditorService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Toolbar.EditorDirectContentService) readonly gEditorDirectContentService!: EditorDirectContentService;

  @Reactive() private readonly fState = initialState();
  /**
   * Kept apart from the form, so that merging the flags of a request can't touch what was typed
   * in.
   */
  @Reactive() private readonly fLoads = { isLoading: false, isError: false };
  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.fLoads, flags));

  get state(): Readonly<ToolbarEditorState> {
    // The configured address is filled in on reading and never stored, so emptying the field
    // brings it back. Each read makes a new outer object, so changes have to go through the
    // setters.
    return { ...this.fState, apiUrl: this.fState.apiUrl || this.appConfig.toolbar.editorUrl };
  }

  get loads(): Readonly<typeof this.fLoads> {
    return this.fLoads;
  }

  get appConfig() {
    return this.gAppService.getConfig();
  }

  get formValid(): boolean {
    const { pageSource, apiUrl, accessToken, pageIds, externalAccessToken, ondrel } = this.state;
    // Each source has its own required fields. The address counts as given when the configuration
    // supplies it, and the client's name may stay empty.
    return pageSource === ToolbarEditorPageSource.EDITOR
      ? Boolean(apiUrl && accessToken && pageIds)
      : Boolean(externalAccessToken && ondrel.place && ondrel.zone);
  }

  setPageSource(pageSource: ToolbarEditorPageSource): void {
    this.fState.pageSource = pageSource;
  }

  setApiUrl(apiUrl: string): void {
    this.fState.apiUrl = apiUrl;
  }

  setAccessToken(accessToken: string): void {
    this.fState.accessToken = accessToken;
  }

  setExternalAccessToken(externalAccessToken: string): void {
    this.fState.externalAccessToken = externalAccessToken;
  }

  setPageIds(pageIds: string): void {
    this.fState.pageIds = pageIds;
  }

  setOndrelPlace(place: string): void {
    this.fState.ondrel.place = place;
  }

  setOndrelZone(zone: string): void {
    this.fState.ondrel.zone = zone;
  }

  setClientName(clientName: string): void {
    this.fState.ondrel.clientName = clientName;
  }

  setOndrelEnv(env: ToolbarEditorEnv): void {
    this.fState.ondrel.env = env;
  }

  setMinifyScripts(minifyScripts: boolean): void {
    this.fState.minifyScripts = minifyScripts;
  }

  setSSR(ssr: boolean): void {
    this.fState.ssr = ssr;
  }

  setInjectIntoIsland(injectIntoIsland: boolean): void {
    this.fState.injectIntoIsland = injectIntoIsland;
  }

  mapObjectToContent({ html, css, js }: EditorOutput): string {
    // The script follows the markup, so that a parser going through the document in order has met
    // the elements first.
    return `<html>\n${html}\n<style>${css}</style>\n<script>${js}</script>\n</html>`;
  }

  /** The editor's pages of the form, or others. What is shown stays when they can't be had. */
  loadContent(pageIds: string[] = []): Promise<void> {
    // Taken before the request starts, so that editing these fields afterwards doesn't alter it.
    const { minifyScripts: minifyJs, pageIds: ofForm } = this.fState;
    // Identifiers that are passed in win over the form's. "12,15" in the form is sent as `[{ id:
    // '12' }, { id: '15' }]`; the pieces stay strings, and spaces around them aren't trimmed.
    const ids = pageIds.length > 0 ? pageIds : ofForm.split(',');
    return this.load('loadContent', async () => {
      const answer = await this.ask<{ results?: { output: EditorOutput }[] } | null>('compile/multipage/compacted/', {
        method: 'POST',
        body: JSON.stringify({ pages: ids.map((id) => ({ id })), options: { minifyJs } }),
      });
      // An answer of null or one without `results` gives undefined, which leaves the content
      // alone.
      return answer?.results?.map(({ output }) => output);
    });
  }

  /** What the editor holds for the form's place and zone. */
  loadOndrelContent(): Promise<void> {
    const { ondrel, externalAccessToken, minifyScripts } = this.fState;
    // `URLSearchParams` encodes the values, so that a zone or name with spaces or ampersands stays
    // one parameter. It takes text, hence the conversions of the number and the flag.
    const query = new URLSearchParams({
      place: ondrel.place,
      zone: ondrel.zone,
      env: ondrel.env,
      externalAccessToken,
      appName: this.appConfig.name,
      client: ondrel.clientName,
      websiteId: String(this.appConfig.websiteId),
      minifyJs: String(minifyScripts),
    });
    return this.load('loadOndrelContent', () => this.ask<EditorOutput[]>(`korvoditor/getAdServers?${query}`));
  }

  private load(name: string, ask: () => Promise<EditorOutput[] | undefined>): Promise<void> {
    // The outputs become documents within the request itself, so an output that can't be read
    // makes the request fail before any content is replaced.
    return this.fRequests.load(
      name,
      async () => (await ask())?.map((output) => this.mapObjectToContent(output)),
      (documents) => {
        // An empty list is an answer too and empties the content; only undefined is passed over.
        if (documents) this.gEditorDirectContentService.setContent(documents);
      },
    );
  }

  private async ask<T>(path: string, init?: RequestInit): Promise<T> {
    // Read through the getter and not from `fState`, because only the getter fills in the
    // configured address.
    const { apiUrl, accessToken } = this.state;
    // The pattern matches one slash at the end or, failing that, the end itself: "/api" and
    // "/api/" both become "/api/" before the path is added.
    const response = await fetch(apiUrl.replace(/\/?$/, '/') + path, {
      ...init,
      headers: { 'Access-Token': accessToken, Accept: 'application/json', 'Content-Type': 'application/json' },
    });
    // `fetch` resolves for statuses such as 404 or 500 as well, so they must be turned into errors
    // here, or their bodies would be read as pages.
    if (!response.ok) throw new Error(`The editor answers ${response.status}`);
    // The type is only asserted; nothing compares the answer with it.
    return (await response.json()) as T;
  }
}
