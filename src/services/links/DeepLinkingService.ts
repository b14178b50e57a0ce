import { modalController } from '@ionic/core/components';
import type { AppService } from '@/framework/app/AppService';
import { App } from '@/framework/device/plugins';
import { FrontStartupEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { HarvesterCoreEvents } from '@/services/analytics/harvester/harvesterEvents';
import { Analytics } from '@/services/analytics/identifiers';
import type { HarvesterService } from '@/services/analytics/harvester/HarvesterService';
import { RootViewTabChangedEvent, VirtualPageViewEvent } from '@/services/navigation/events';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { DeepLinkOpenedEvent, DeepLinkQueryParamsEvent, LinkOpeningEvent, RegisterLinksEvent } from './events';
import { Links } from './identifiers';
import type { DeepLinkOptions, LinkHandler } from './records';
import type { RouteResolverService } from './RouteResolverService';
import { withoutResetToken } from './withoutResetToken';

interface EarlyLinkRequest {
  url: string;
  params: DeepLinkOptions;
}

const TAG = 'DeepLinkingService';
const TOO_EARLY_DEEP_LINK_HANDLE_REQUEST = 'DeepLinkingService:tooEarlyDeepLinkHandleRequest';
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
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Analytics.HarvesterService) readonly gHarvesterService!: HarvesterService;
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
  /** Waits for the tabs, on which links open. */
  private fEarlyRequest: EarlyLinkRequest | null = null;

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

  async handleUrlWithLoading(url: string, options?: DeepLinkOptions): Promise<boolean> {
    this.setLoading(true);
    try {
      return await this.handleUrl(url, options);
    } finally {
      this.setLoading(false);
    }
  }

  /** True when the application opens the link, at once or as soon as there are tabs. Never fails. */
  async handleUrl(url: string, options: DeepLinkOptions = {}): Promise<boolean> {
    try {
      const isEarly = !this.gMainTabsService.state.activeTab;
      if (isEarly && options.viewsOnly) return false;
      if (isEarly)
        this.keepForLater({ url, params: { skipNavWait: options.skipNavWait, overwriteUrl: options.overwriteUrl } });
      await this.gEvents.trigger(DeepLinkOpenedEvent, { url, params: options });
      return isEarly || (await this.open(url, options));
    } catch (error) {
      this.gLogger.warn(TAG, 'Cannot resolve URL', error);
      return false;
    }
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
    void App.addListener('appUrlOpen', ({ url }) => void this.handleUrlWithLoading(url));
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
    void this.handleUrlWithLoading(request.url, request.params);
  }

  /** The latest link counts. It outlasts the run, but a reset-password link is never written down. */
  private keepForLater(request: EarlyLinkRequest): void {
    this.fEarlyRequest = request;
    if (withoutResetToken(request.url) === request.url) {
      this.gUserStorage.set(TOO_EARLY_DEEP_LINK_HANDLE_REQUEST, request);
    } else this.removeNotHandledDeepLinkRequest();
  }

  private async open(url: string, options: DeepLinkOptions): Promise<boolean> {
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
    return isOpened;
  }

  /** The first handler that knows the link opens it. */
  private async offer(url: URL, options: DeepLinkOptions): Promise<boolean> {
    if (!SCHEMES.includes(url.protocol)) return false;
    this.setIsDeepLinkProcessing(true);
    try {
      for (const handler of this.fHandlers) {
        const open = await handler(url, options);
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
