import { Capacitor } from '@capacitor/core';
import type { AFEvent, OnDeepLink } from 'appsflyer-capacitor-plugin';
import type { AppService } from '@/framework/app/AppService';
import { AppsFlyer, AppTrackingTransparency } from '@/framework/device/trackingPlugins';
import { FrontStartupEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { CookieStorage } from '@/framework/storage/CookieStorage';
import { ConsentGroup, getActiveGroups } from '@/services/cookies/banner';
import { AppTrackingTransparencyStatusEvent, OneTrustReadyEvent } from '@/services/cookies/events';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { DeepLinkingService } from '@/services/links/DeepLinkingService';
import { Links } from '@/services/links/identifiers';
import type { AttributedLink } from '@/services/links/records';
import { PushNotificationTokenEvent, PushNotificationUnregisterEvent } from '@/services/notifications/events';
import { AppsFlyerLogEvent } from '../events';

const TAG = 'AppsFlyerService';
/** How long the SDK waits for the customer's answer to the phone's question, in seconds. */
const LONGEST_QUESTION = 60;

/** Opens the links of advertisements, and tells who placed them what came of it. Only on phones. */
export class AppsFlyerService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.CookieStorage) readonly gCookieStorage!: CookieStorage;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Links.DeepLinkingService) readonly gDeepLinkingService!: DeepLinkingService;

  readonly state = { appsFlayerInitialized: false, afUID: '' };

  /** The phone's own question has been answered, without which nothing begins. */
  private fIsAsked = false;
  private fIsBegun = false;
  private fIsMeasuring = false;
  @OfCustomer() private fPushToken: string | null = null;

  /** Of this installation; empty while there is none. */
  get afUID(): string {
    return this.state.afUID;
  }

  /** Who refuses advertising isn't reported. */
  get isAllowed(): boolean {
    return getActiveGroups(this.gCookieStorage).includes(ConsentGroup.ADVERTISING);
  }

  /** Nobody waits for it: the phone's question stays until the customer has answered. */
  @OnEvent(FrontStartupEvent)
  onApplicationStartup(): void {
    void this.start();
  }

  /** The SDK reports its own start, so it waits for the consent too, and is silenced once that is withdrawn. */
  @OnEvent(OneTrustReadyEvent)
  async followConsent(): Promise<void> {
    const { isAllowed } = this;
    if (!this.fIsAsked || isAllowed === this.fIsMeasuring) return;
    this.fIsMeasuring = isAllowed;
    if (this.fIsBegun) await this.attempt('Cannot follow the consent', () => AppsFlyer.stop({ stop: !isAllowed }));
    else void this.startSdk();
    if (isAllowed) await this.sendPushToken();
  }

  async initialize(): Promise<void> {
    if (!Capacitor.isNativePlatform()) return;
    await this.attempt('Cannot listen for links', () =>
      AppsFlyer.addListener('udl_callback', (result) => void this.processDeepLink(result)),
    );
  }

  /** One that comes before there are tabs waits in the deep-linking service, so each is handed over once. */
  async processDeepLink({ status, deepLink }: OnDeepLink): Promise<void> {
    const link = deepLink as AttributedLink | undefined;
    if (status !== 'FOUND' || !link?.deep_link_value) return;
    const free = () => this.gDeepLinkingService.setIsBusy(false);
    this.gDeepLinkingService.setIsBusy(true);
    try {
      const isRepeated = this.gDeepLinkingService.isHandedOverAgain(link.deep_link_value);
      const options = { skipNavWait: false, actionCallback: free, overwriteUrl: link, isRepeated };
      await this.gDeepLinkingService.handleUrlWithLoading(link.deep_link_value, options);
    } finally {
      free();
    }
  }

  @OnEvent(AppsFlyerLogEvent)
  async sendLogEvent({ data }: AppsFlyerLogEvent): Promise<void> {
    if (!this.fIsMeasuring) return;
    await this.attempt('Appsflayer log event error', () => AppsFlyer.logEvent(data as AFEvent));
  }

  @OnEvent(PushNotificationUnregisterEvent)
  forgetPushToken(): void {
    this.fPushToken = null;
  }

  @OnEvent(PushNotificationTokenEvent)
  async onPushNotificationToken({ token }: PushNotificationTokenEvent): Promise<void> {
    this.fPushToken = token;
    await this.sendPushToken();
  }

  /** The phone asks its customer once, and remembers the answer. */
  async requestAttrPermission(): Promise<void> {
    if (Capacitor.getPlatform() !== 'ios') return;
    await this.attempt('ATT permission request failed', async () => {
      await AppTrackingTransparency.requestPermission();
      const status = await this.getAppTrackingTransparencyStatus();
      await this.gEvents.trigger(AppTrackingTransparencyStatusEvent, { status });
    });
  }

  async getAppTrackingTransparencyStatus(): Promise<string> {
    return (await AppTrackingTransparency.getStatus()).status;
  }

  private async start(): Promise<void> {
    if (!Capacitor.isNativePlatform() || this.fIsAsked) return;
    // Before the SDK starts, which is when it hands over the link that the application was opened with.
    await this.initialize();
    const { ios, appsFlyer } = this.gAppService.getConfig().native;
    if (!ios.appId || !appsFlyer.id) return;
    await this.requestAttrPermission();
    this.fIsAsked = true;
    await this.followConsent();
  }

  private async startSdk(): Promise<void> {
    this.fIsBegun = true;
    const { ios, appsFlyer } = this.gAppService.getConfig().native;
    const isStarted = await this.attempt('Appsflayer initialization error', () =>
      AppsFlyer.initSDK({
        appID: ios.appId.replace(/^id/, ''),
        devKey: appsFlyer.id,
        isDebug: false,
        waitForATTUserAuthorization: LONGEST_QUESTION,
        registerOnDeepLink: true,
        registerConversionListener: true,
        registerOnAppOpenAttribution: false,
      }),
    );
    if (!isStarted) return;
    await this.attempt('Failed to get AppsFlyer UID', async () => {
      this.state.afUID = (await AppsFlyer.getAppsFlyerUID()).uid;
    });
    this.state.appsFlayerInitialized = true;
  }

  /** By it the SDK learns that the application was removed. */
  private async sendPushToken(): Promise<void> {
    const token = this.fPushToken;
    if (!token || !this.fIsMeasuring) return;
    const isSent = await this.attempt('Failed to send token to AppsFlyer', () =>
      AppsFlyer.updateServerUninstallToken({ token }),
    );
    if (isSent) this.gLogger.info(TAG, 'token sent to AppsFlyer for uninstall tracking');
  }

  private async attempt(message: string, work: () => Promise<unknown>): Promise<boolean> {
    try {
      await work();
      return true;
    } catch (error) {
      this.gLogger.error(TAG, message, error);
      return false;
    }
  }
}
