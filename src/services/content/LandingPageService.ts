import { Capacitor } from '@capacitor/core';
import { OndrelGQLScopes } from '@/api/responseScopes';
import { APP_USER_AGENT } from '@/api/requestHeaders';
import type { AppService } from '@/framework/app/AppService';
import type { Events } from '@/framework/events/Events';
import { injectLater, type Later } from '@/framework/app/injectLater';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Analytics } from '@/services/analytics/identifiers';
import type { UserTimingService } from '@/services/analytics/timing/UserTimingService';
import { Device } from '@/services/device/identifiers';
import type { InAppBrowserService } from '@/services/device/InAppBrowserService';
import type { DeepLinkingService } from '@/services/links/DeepLinkingService';
import { LinkOpeningEvent } from '@/services/links/events';
import { Links } from '@/services/links/identifiers';
import type { LandingPageLinks } from '@/services/links/LandingPageLinks';
import { RouteType } from '@/services/links/records';
import type { RouteResolverService } from '@/services/links/RouteResolverService';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { ViewName } from '@/services/navigation/viewNames';
import type { CMSRepository } from './CMSRepository';
import { InternalLandingPageEvent } from './events';
import { Content } from './identifiers';
import { isBlankLandingPage } from './isBlankLandingPage';
import { openWithSystem } from './openWithSystem';
import type { InteliwiseService } from './InteliwiseService';
import type { CmsPage } from './records';
import { scrollToElement } from './scrollToElement';

export interface LandingPageOpenOptions {
  title?: string;
  /** The id of the element to begin at. */
  scrollTo?: string;
  forceInAppBrowser?: boolean;
  /** Lets a view of the application take the address before a browser does. */
  checkStartUrl?: boolean;
  /** Called when a view takes the address. */
  actionCallback?: () => void;
  /** Called when the customer closes the browser. */
  closeCallback?: () => void;
  /** The phone has handed the address over, and would do so again if the system were to open it. */
  staysInApp?: boolean;
  /** The caller sets and clears `isLoading` itself. */
  manualLoaderManagement?: boolean;
}

/** Pages of this group are made for the application. */
const MOBILE_PAGE_GROUP = 'mobile_internal_redirect';
/** So are those with a mark of the content editor. */
const EDITOR_MARKS = '[data-edit-id], meta[data-pid]';
/** Paths of pages that work in a browser only. */
const RESTRICTED = 'dla-nauczyciela';

/** Opens the pages of the shop's website: inside the application where they fit, else in a browser. */
export class LandingPageService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Analytics.UserTimingService) readonly gUserTimingService!: UserTimingService;
  @inject(Content.CMSRepository) readonly gCMSRepository!: CMSRepository;
  @inject(Content.InteliwiseService) readonly gInteliwiseService!: InteliwiseService;
  @inject(Device.InAppBrowserService) readonly gInAppBrowserService!: InAppBrowserService;
  @inject(Links.DeepLinkingService) readonly gDeepLinkingService!: DeepLinkingService;
  @injectLater('AfterHome', Links.LandingPageLinks) readonly gLandingPageLinks!: Later<LandingPageLinks>;
  @inject(Links.RouteResolverService) readonly gRouteResolverService!: RouteResolverService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  @Reactive() private fState = { isLoading: false };
  private fOpenNextUrlInSameBrowser = false;
  private fResolveDeepLinkWithoutClosingBrowser = false;
  private fLastUrl: string | null = null;
  private fResolving: Promise<unknown> = Promise.resolve();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  setLoading(isLoading: boolean): void {
    this.fState.isLoading = isLoading;
  }

  /**
   * Shows an address of the web, or a path of the shop. One at a time; never fails. `reuseCurrentView`
   * lets a landing page that is in front show it in its place.
   */
  async open(address: string, options: LandingPageOpenOptions = {}, reuseCurrentView = false): Promise<void> {
    const { manualLoaderManagement } = options;
    if (this.fState.isLoading && !manualLoaderManagement) return;
    if (!manualLoaderManagement) this.setLoading(true);
    this.gUserTimingService.startMeasure('APP_MOVE_TO_LANDING_PAGE');
    let isPageShown = false;
    try {
      isPageShown = await this.show(address, options, reuseCurrentView);
    } catch (error) {
      this.gLogger.warn('LandingPageService:open', 'Cannot open browser', error);
    }
    // The page that opened ends the measure.
    if (!isPageShown) this.gUserTimingService.cancelMeasure('APP_MOVE_TO_LANDING_PAGE');
    if (!manualLoaderManagement) this.setLoading(false);
  }

  /** Opens the view that the address stands for without asking the platform. */
  async openViewByUrl(address: string): Promise<void> {
    if (this.fState.isLoading) return;
    this.setLoading(true);
    try {
      await (await this.gLandingPageLinks.get()).handleUrl(address);
    } catch (error) {
      this.gLogger.warn('LandingPageService:openViewByUrl', 'Cannot open app view by url', error);
    } finally {
      this.setLoading(false);
    }
  }

  /** Null when it can't be had. */
  async loadLandingPage(pageId: number): Promise<CmsPage | null> {
    try {
      return await this.gCMSRepository.getPageById({ id: pageId });
    } catch (error) {
      this.gLogger.warn('LandingPageService', `Cannot load landing page with page id ${pageId}`, error);
      return null;
    }
  }

  /** As soon as there is such an element. */
  scrollToElementById(id: string): Promise<void> {
    return scrollToElement(id);
  }

  async scrollToAnchor(address: string): Promise<void> {
    const { hash } = new URL(address, this.gAppService.getConfig().baseUrl);
    if (hash.length > 1) await this.scrollToElementById(decodeURIComponent(hash.slice(1)));
  }

  /** The path of a link into the shop; any other link as it is. */
  removeBaseUrlFromLink(link: string): string {
    if (!/^https?:/.test(link) || this.gRouteResolverService.isExternalUrl(link)) return link;
    const { pathname, search, hash } = new URL(link);
    return pathname + search + hash;
  }

  /** On Android the next page is shown in the browser that is open. */
  openNextUrlInSameBrowser(): void {
    this.fOpenNextUrlInSameBrowser = true;
  }

  /** The next address of the browser that a view takes leaves the browser open, for the page that follows. */
  resolveDeepLinkWithoutClosingBrowser(): void {
    this.fResolveDeepLinkWithoutClosingBrowser = true;
    this.openNextUrlInSameBrowser();
  }

  /** The in-app browser came to the address. True when it opens elsewhere; the browser is closed then. */
  async onUrlChange({ url, actionCallback }: { url: string; actionCallback?: () => void }): Promise<boolean> {
    // So an iPhone tells of a page that it couldn't load.
    if (!url) return false;
    if (url.startsWith('mailto:')) {
      await this.gInAppBrowserService.closeBrowser();
      openWithSystem(url);
      return true;
    }
    const { baseUrl } = this.gAppService.getConfig();
    if (Capacitor.getPlatform() === 'android' && new URL(url, baseUrl).pathname.endsWith('.pdf')) {
      openWithSystem(url);
      return true;
    }

    // Browsers report an address more than once, and the next one while this one is looked up.
    if (url === this.fLastUrl) return false;
    this.fLastUrl = url;
    const isOpened = this.fResolving.then(() => this.openInstead(url, actionCallback));
    this.fResolving = isOpened;
    return isOpened;
  }

  private async openInstead(url: string, actionCallback?: () => void): Promise<boolean> {
    const keepsBrowser = this.fResolveDeepLinkWithoutClosingBrowser;
    this.fResolveDeepLinkWithoutClosingBrowser = false;
    const isOpened = await this.gDeepLinkingService.handleUrl(url, {
      viewsOnly: true,
      skipNavWait: keepsBrowser,
      actionCallback: () => {
        // First of all: a web view that is covered shows no transition, and the link would wait for its end.
        if (this.gInAppBrowserService.isBrowserOpen && !keepsBrowser) void this.gInAppBrowserService.closeBrowser();
        this.fLastUrl = null;
        actionCallback?.();
      },
    });
    return isOpened && !keepsBrowser;
  }

  /** True when a page inside the application shows the address. */
  private async show(address: string, options: LandingPageOpenOptions, reuseCurrentView: boolean): Promise<boolean> {
    const { forceInAppBrowser, checkStartUrl, actionCallback, closeCallback: onBrowserClose } = options;
    if (address.startsWith('zuntqx:')) {
      await this.gDeepLinkingService.handleUrl(address);
      return false;
    }
    const url = new URL(address, this.gAppService.getConfig().baseUrl);
    if (!/^https?:$/.test(url.protocol)) throw new Error(`No address of the web: ${url.protocol}`);
    if (await this.runQueryAction(url, options)) return false;

    const title = options.title ?? this.knownTitle(url);
    if (!forceInAppBrowser) {
      if (await this.openInternalPage(url, title, reuseCurrentView)) {
        void (options.scrollTo ? this.scrollToElementById(options.scrollTo) : this.scrollToAnchor(url.href));
        return true;
      }
      if (checkStartUrl && (await this.onUrlChange({ url: url.href, actionCallback }))) return false;
    }
    this.fLastUrl = null;
    const isSameBrowser = this.fOpenNextUrlInSameBrowser && Capacitor.getPlatform() === 'android';
    this.fOpenNextUrlInSameBrowser = false;
    if (isSameBrowser && this.gInAppBrowserService.isBrowserOpen) {
      await this.gInAppBrowserService.setUrl(url.href);
      return false;
    }
    await this.gInAppBrowserService.openBrowser({
      url: url.href,
      title,
      isPresentAfterPageLoad: false,
      headers: { 'User-Agent': APP_USER_AGENT },
      onUrlChange: (event) => void this.onUrlChange(event),
      actionCallback,
      onBrowserClose,
    });
    return false;
  }

  /** What editors can ask for in the query of a link. */
  private async runQueryAction({ href, searchParams }: URL, { staysInApp }: LandingPageOpenOptions): Promise<boolean> {
    const target = searchParams.get('scrollTo');
    // A number is that of a question, which the help centre's page opens itself.
    if (target && !/^\d+$/.test(target)) document.querySelector(target)?.scrollIntoView({ behavior: 'smooth' });
    else if (searchParams.has('browser') && !staysInApp) openWithSystem(href);
    else if (searchParams.has('open-inteliwise-chat')) await this.gInteliwiseService.loadAndOpenWidget();
    else return false;
    return true;
  }

  private knownTitle({ pathname }: URL): string {
    const { loyaltyPage } = this.gAppService.getConfig().links;
    return pathname === loyaltyPage ? this.gTranslationService.translate('Layout.Tabs.AccountPlus') : '';
  }

  private async openInternalPage(url: URL, title: string, reuseCurrentView: boolean): Promise<boolean> {
    const viewStack = this.gMainTabsService.getViewStackForActiveTab();
    if (!viewStack || url.pathname.includes(RESTRICTED) || this.gRouteResolverService.isExternalUrl(url.href)) {
      return false;
    }
    try {
      const params = await this.loadInternalPage(url);
      if (!params) return false;
      // What lies over the pages makes way, as for any other link.
      await this.gEvents.trigger(LinkOpeningEvent);
      const isInFront = viewStack.currentViewName === ViewName.LANDING_PAGE_INTERNAL;
      if (reuseCurrentView && isBlankLandingPage(viewStack.getCurrentViewParams())) {
        await viewStack.setRoot(ViewName.LANDING_PAGE_INTERNAL, { ...params, title }, { animated: false });
      } else if (reuseCurrentView && isInFront && params.htmlUrl) {
        await this.gEvents.trigger(InternalLandingPageEvent, { htmlUrl: params.htmlUrl, title });
      } else await viewStack.push(ViewName.LANDING_PAGE_INTERNAL, { ...params, title });
      return true;
    } catch (error) {
      this.gLogger.warn('LandingPageService:loadLandingPage', 'Cannot load landing page data', error);
      return false;
    }
  }

  /** The page's HTML, or the address to load it from; nothing for a page that is no part of the application. */
  private async loadInternalPage({ pathname, search, searchParams }: URL): Promise<{
    html?: string;
    path?: string;
    htmlUrl?: string;
  } | null> {
    const {
      type,
      source_id: id,
      meta_data,
      request_data,
    } = await this.gRouteResolverService.resolveRoute(pathname + search);
    if (type !== RouteType.PAGE || !id) return null;
    const scopeName = searchParams.get('scope');
    const page = await this.gCMSRepository.getPageById({
      id,
      noRaw: ['1', 'true'].includes(searchParams.get('noRaw') ?? ''),
      posId: Number(searchParams.get('posId')) || undefined,
      scope: Object.values(OndrelGQLScopes).find((scope) => scope === scopeName),
    });
    if (!page.content) throw new Error(page.message ?? 'Cannot load CMS content');

    const html = new DOMParser().parseFromString(page.content, 'text/html');
    const isMadeForApp = meta_data?.page_groups?.includes(MOBILE_PAGE_GROUP) || html.querySelector(EDITOR_MARKS);
    if (isMadeForApp) return { html: page.content, path: request_data?.path };
    const source = html.querySelector('span[name="sourceapp"]')?.getAttribute('content');
    return source ? { htmlUrl: `${this.gAppService.getConfig().baseUrl.replace(/\/$/, '')}/${source}` } : null;
  }
}
