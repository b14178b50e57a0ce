import { Capacitor } from '@capacitor/core';
import { modalController } from '@ionic/core/components';
import type { AppService } from '@/framework/app/AppService';
import type { AsyncContainerLoader } from '@/framework/app/AsyncContainerLoader';
import { App, InAppBrowser } from '@/framework/device/plugins';
import { FrontStartupEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { Latest } from '@/framework/utils/requests/Latest';
import { HarvesterCoreEvents } from '@/services/analytics/harvester/harvesterEvents';
import { Analytics } from '@/services/analytics/identifiers';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Customer } from '@/services/customer/identifiers';
import { Device } from '@/services/device/identifiers';
import type { InAppBrowserService } from '@/services/device/InAppBrowserService';
import type { HarvesterService } from '@/services/analytics/harvester/HarvesterService';
import { Content } from '@/services/content/identifiers';
import type { LandingPageService } from '@/services/content/LandingPageService';
import { RootViewTabChangedEvent, VirtualPageViewEvent } from '@/services/navigation/events';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { DeepLinkOpenedEvent, DeepLinkQueryParamsEvent, LinkOpeningEvent, RegisterLinksEvent } from './events';
import { Links } from './identifiers';
import type { DeepLinkOptions, LinkHandler, Opening } from './records';
import type { RouteResolverService } from './RouteResolverService';
import { withoutResetToken } from './withoutResetToken';

interface EarlyLinkRequest {
  url: string;
  params: DeepLinkOptions;
}

const TAG = 'DeepLinkingService';
const TOO_EARLY_DEEP_LINK_HANDLE_REQUEST = 'DeepLinkingService:tooEarlyDeepLinkHandleRequest';
const START_LINKS = 'DeepLinkingService:startLinks';
/** An address of another scheme, such as "javascript:", is no link. */
const SCHEMES = ['https:', 'http:', 'zuntqx:'];

declare global {
  interface Window {
    /** Opens a link as if the phone had handed it over. */
    _korvo_deepLink?: (url: string) => Promise<void>;
  }
}

/** Opens the application at the place that an address stands for. */
export class DeepLinkingService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.AsyncContainerLoader) readonly gChunks!: AsyncContainerLoader;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Analytics.HarvesterService) readonly gHarvesterService!: HarvesterService;
  @inject(Content.LandingPageService) readonly gLandingPageService!: LandingPageService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Device.InAppBrowserService) readonly gInAppBrowserService!: InAppBrowserService;
  @inject(Links.RouteResolverService) readonly gRouteResolverService!: RouteResolverService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  @Reactive() private fState = {
    /** A link is being opened, with the loader shown. */
    isLoading: false,
    /** Somebody is about to hand over a link. */
    isBusy: false,
    /** The customer sees nothing of the views that the link leads through. */
    isDeepLinkProcessing: false,
  };
  private readonly fHandlers: LinkHandler[] = [];
  private readonly fOpenings = new Latest();
  /** Waits for the tabs, on which links open. */
  private fEarlyRequest: EarlyLinkRequest | null = null;
  /** Those that the phone started the application with, this time and the time before, by their checksums. */
  private fStartLinks: number[] = [];
  private fFormerStartLinks: number[] = [];
  private fIsStarting = true;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** A link is being opened, or will be as soon as there are tabs. */
  get isOpening(): boolean {
    return this.fState.isBusy || this.fState.isLoading || this.fEarlyRequest !== null;
  }

  /** The link for a new password waits for the tabs, and who needs it can't log in on the way to them. */
  get isResetWaiting(): boolean {
    const url = this.fEarlyRequest?.url ?? '';
    return withoutResetToken(url) !== url;
  }

  /** For a link from outside, which is seen even if a page of the web lies over the application. */
  handleUrlWithLoading(url: string, options?: DeepLinkOptions): Promise<boolean> {
    const actionCallback = () => void this.gInAppBrowserService.makeWay();
    return this.withLoading(() => this.handleUrl(url, { actionCallback, ...options }));
  }

  /** True when the application opens the link, at once or as soon as there are tabs. Never fails. */
  async handleUrl(url: string, options: DeepLinkOptions = {}): Promise<boolean> {
    const isEarly = !this.gMainTabsService.state.activeTab;
    if (isEarly && options.viewsOnly) return false;
    return this.attempt(async () => {
      if (isEarly) this.keepForLater(url, options);
      await this.gEvents.trigger(DeepLinkOpenedEvent, { url, params: options });
      return isEarly || this.open(url, options);
    });
  }

  /**
   * Whoever takes links from the phone asks once for each. Android starts an application that it has ended by the
   * link of the start before, and nobody has tapped that again. Once the application was put aside, somebody has.
   */
  isHandedOverAgain(url: string): boolean {
    if (!this.fIsStarting || Capacitor.getPlatform() !== 'android') return false;
    const sum = checksum(url);
    this.fStartLinks.push(sum);
    this.gUserStorage.set(START_LINKS, this.fStartLinks);
    const index = this.fFormerStartLinks.indexOf(sum);
    if (index >= 0) this.fFormerStartLinks.splice(index, 1);
    return index >= 0;
  }

  setLoading(isLoading: boolean): void {
    this.fState.isLoading = isLoading;
  }

  setIsBusy(isBusy: boolean): void {
    this.fState.isBusy = isBusy;
  }

  setIsDeepLinkProcessing(isProcessing: boolean): void {
    this.fState.isDeepLinkProcessing = isProcessing;
  }

  /** Once the customer sees a view, the next run has no link to catch up on. */
  @OnEvent(VirtualPageViewEvent)
  removeNotHandledDeepLinkRequest(): void {
    this.gUserStorage.remove(TOO_EARLY_DEEP_LINK_HANDLE_REQUEST);
  }

  @OnEvent(FrontStartupEvent)
  initializeDeepLinking(): void {
    this.gLogger.info(TAG, 'Initialized deep linking service.');
    this.fEarlyRequest ??= this.gUserStorage.get(TOO_EARLY_DEEP_LINK_HANDLE_REQUEST);
    void this.gEvents.trigger(RegisterLinksEvent, { subscribe: (handler) => void this.fHandlers.push(handler) });
    this.fFormerStartLinks = this.gUserStorage.get(START_LINKS) ?? [];
    this.gUserStorage.remove(START_LINKS);
    void App.addListener('pause', () => (this.fIsStarting = false));
    void App.addListener('appUrlOpen', ({ url }) => {
      void this.handleUrlWithLoading(url, { isRepeated: this.isHandedOverAgain(url) });
    });
    // An iPhone short of memory starts the application anew below a page that stays open, such as a payment's.
    if (Capacitor.getPlatform() === 'ios')
      void InAppBrowser.addListener('urlChangeEvent', (event) => void this.gLandingPageService.onUrlChange(event));
    window._korvo_deepLink = async (url) => {
      if (await this.handleUrlWithLoading(url)) this.gLogger.info(TAG, `Url [${url}] was handled successfully.`);
      else this.gLogger.warn(TAG, `No matching handler for url [${url}]`);
    };
  }

  @OnEvent(RootViewTabChangedEvent)
  openEarlyLink(): void {
    const request = this.fEarlyRequest;
    if (!request) return;
    // Forgotten before it opens: a link that fills the cart must not do so twice.
    this.fEarlyRequest = null;
    this.removeNotHandledDeepLinkRequest();
    void this.withLoading(() => this.attempt(() => this.open(request.url, request.params)));
  }

  /** The latest link counts. It outlasts the run, but a reset-password link is never written down. */
  private keepForLater(url: string, { skipNavWait, overwriteUrl, isRepeated }: DeepLinkOptions): void {
    // One that waits since the last run hasn't been opened yet.
    if (isRepeated && this.fEarlyRequest) return;
    this.fEarlyRequest = { url, params: { skipNavWait, overwriteUrl, isRepeated } };
    if (withoutResetToken(url) === url) this.gUserStorage.set(TOO_EARLY_DEEP_LINK_HANDLE_REQUEST, this.fEarlyRequest);
    else this.removeNotHandledDeepLinkRequest();
  }

  private async withLoading(open: () => Promise<boolean>): Promise<boolean> {
    const isLatest = this.fOpenings.begin();
    this.setLoading(true);
    try {
      return await open();
    } finally {
      // The tabs may have come while the link was put aside for them.
      if (isLatest()) this.setLoading(false);
    }
  }

  private async attempt(open: () => Promise<boolean>): Promise<boolean> {
    try {
      return await open();
    } catch (error) {
      this.gLogger.warn(TAG, 'Cannot resolve URL', error);
      return false;
    }
  }

  private async open(url: string, options: DeepLinkOptions): Promise<boolean> {
    // Many a link leads a guest elsewhere.
    await this.gCustomerService.waitUntilReady();
    const { baseUrl } = this.gAppService.getConfig();
    const campaign = campaignUrl(options.overwriteUrl ?? url, baseUrl);
    const isOpened = await this.offer(new URL(url, baseUrl), options);

    const shownUrl = withoutResetToken(url);
    if (!this.gRouteResolverService.isExternalUrl(campaign.href) && campaign.href !== `${campaign.origin}/`) {
      const query_params = Object.fromEntries(campaign.searchParams);
      void this.gEvents.trigger(DeepLinkQueryParamsEvent, { query_params, path: shownUrl });
    }
    if (!isOpened) {
      const currentLocation = document.body.dataset.location ?? '';
      const data = { deepLinkUrl: shownUrl, currentLocation };
      this.gHarvesterService.sendEvent({ eventType: HarvesterCoreEvents.DEEP_LINK_ERROR, location: '', data });
    }
    return isOpened || this.openWebsite(url, options);
  }

  /** On a phone, a page of the shop that no screen shows. Without a network the application says so itself. */
  private async openWebsite(url: string, { viewsOnly }: DeepLinkOptions): Promise<boolean> {
    const isOfShop = !this.gRouteResolverService.isExternalUrl(url);
    if (viewsOnly || !isOfShop || !navigator.onLine || !Capacitor.isNativePlatform()) return false;
    const options = { title: '', forceInAppBrowser: true, staysInApp: true, manualLoaderManagement: true };
    await this.gLandingPageService.open(url, options);
    return true;
  }

  /** The first handler that knows the link opens it. */
  private async offer(url: URL, options: DeepLinkOptions): Promise<boolean> {
    if (!SCHEMES.includes(url.protocol)) return false;
    this.setIsDeepLinkProcessing(true);
    try {
      // The handlers come after the home page's products, or now.
      await this.gChunks.require(['AfterHome']);
      for (const handler of this.fHandlers) {
        const open = await this.findOpening(handler, url, options);
        if (!open) continue;
        await this.dismissModal();
        await this.gEvents.trigger(LinkOpeningEvent);
        options.actionCallback?.();
        const opening = open();
        if (options.skipNavWait) opening.catch((error: unknown) => this.gLogger.warn(TAG, 'Cannot resolve URL', error));
        else await opening;
        return true;
      }
      return false;
    } finally {
      if (!options.skipProcessingStateReset) this.setIsDeepLinkProcessing(false);
    }
  }

  /** A link that can't be looked up now is like one that no screen shows: the shop's website has it too. */
  private async findOpening(handler: LinkHandler, url: URL, options: DeepLinkOptions): Promise<Opening | null> {
    try {
      return await handler(url, options);
    } catch (error) {
      this.gLogger.warn(TAG, 'Cannot look up URL', error);
      return null;
    }
  }

  private async dismissModal(): Promise<void> {
    try {
      await (await modalController.getTop())?.dismiss();
    } catch (error) {
      this.gLogger.warn(TAG, 'Cannot dismiss modal', error);
    }
  }
}

function campaignUrl(link: NonNullable<DeepLinkOptions['overwriteUrl']>, baseUrl: string): URL {
  if (typeof link === 'string') return new URL(link, baseUrl);
  const url = new URL(link.deep_link_value);
  for (const [name, value] of Object.entries(link)) {
    if (name.startsWith('utm_')) url.searchParams.append(name, String(value));
  }
  return url;
}

/** In place of the link itself, which may open an order to whoever reads it. */
function checksum(text: string): number {
  let sum = 0;
  for (const character of text) sum = (Math.imul(sum, 31) + character.codePointAt(0)!) | 0;
  return sum;
}
