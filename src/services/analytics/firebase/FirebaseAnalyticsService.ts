import { Capacitor } from '@capacitor/core';
import type { ConsentStatus, ConsentType, FirebaseAnalyticsPlugin } from '@capacitor-firebase/analytics';
import type { AppService } from '@/framework/app/AppService';
import { FirebaseAnalytics } from '@/framework/device/trackingPlugins';
import { FrontStartupEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { CookieStorage } from '@/framework/storage/CookieStorage';
import { CONSENTS_COOKIE, ConsentGroup, getActiveGroups, splitGroups } from '@/services/cookies/banner';
import { CustomerAfterLoadUserProfileEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import type { CustomerService } from '@/services/customer/CustomerService';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { FirebaseAnalyticsLogEvent } from '../events';
import { Analytics } from '../identifiers';
import type { VisitorService } from '../VisitorService';

export type FirebaseSdk = Pick<
  FirebaseAnalyticsPlugin,
  'getAppInstanceId' | 'logEvent' | 'setConsent' | 'setCurrentScreen' | 'setEnabled' | 'setUserId' | 'setUserProperty'
>;

type Params = Record<string, unknown>;

export interface ConsentFlag {
  type: string;
  status: string;
}

const TAG = 'FirebaseAnalytics';
const MOST_LOG_ENTRIES = 100;

/** Measures with Firebase, in a browser only where the deployment has its settings. Nothing here fails or is waited for. */
export class FirebaseAnalyticsService {
  @inject(Analytics.VisitorService) readonly gVisitorService!: VisitorService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.CookieStorage) readonly gCookieStorage!: CookieStorage;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  /** What was done lately, for diagnostics. */
  readonly logEntries: { id: number; message: string; data: Params }[] = [];

  private fInitialized = false;
  private fAnalyticsEnabled = false;
  private fUserId = '';
  @OfCustomer() private fMeasuredEmail = '';
  private fStack: { name: string; params: Params }[] = [];
  private fSdk?: Promise<FirebaseSdk | null>;
  private fEntries = 0;

  /** A phone's own project has set Firebase up. A browser loads it once the customer has answered the banner. */
  @OnEvent(FrontStartupEvent)
  async initApp(): Promise<void> {
    if (Capacitor.isNativePlatform()) await this.initializeFirebase();
  }

  async initializeFirebase(): Promise<void> {
    if (this.fInitialized) return;
    await this.sdk;
    this.fInitialized = true;
    this.report('initializeFirebase');
    for (const { name, params } of this.fStack.splice(0)) this.sendEvent(name, params);
  }

  enable(): void {
    this.setCollectionEnabled(true);
    void this.initializeFirebase();
  }

  disable(): void {
    this.setCollectionEnabled(false);
  }

  toggleAnalytics(): void {
    if (this.fAnalyticsEnabled) this.disable();
    else this.enable();
  }

  setUserId(userId: string): void {
    this.call('setUserId', { userId }, (sdk) => sdk.setUserId({ userId: userId || null }));
  }

  setUserProperty(name: string, value: string): void {
    this.call('setUserProperty', { name, value }, (sdk) => sdk.setUserProperty({ key: name, value }));
  }

  /** Of this installation; empty where there is none. */
  async getAppInstanceId(): Promise<string> {
    if (!Capacitor.isNativePlatform()) return '';
    try {
      return (await (await this.sdk)?.getAppInstanceId())?.appInstanceId ?? '';
    } catch (error) {
      this.gLogger.warn(TAG, 'getAppInstanceId', error);
      return '';
    }
  }

  setScreenName(screenName: string, nameOverride?: string): void {
    if (!this.fInitialized) return;
    this.call('setScreenName', { screenName, nameOverride }, (sdk) =>
      sdk.setCurrentScreen({ screenName, screenClassOverride: nameOverride }),
    );
  }

  /** What the customer allows; it reaches Firebase before anything that is sent later. */
  setConsent(consents: readonly ConsentFlag[]): void {
    this.call('setConsent', { consents }, (sdk) =>
      Promise.all(
        consents.map(({ type, status }) =>
          sdk.setConsent({
            // The plugin has one name for it on all phones.
            type: type.replace('_SIGNALS', '') as ConsentType,
            status: status as ConsentStatus,
          }),
        ),
      ),
    );
    this.measureConversions(consents.some(({ type, status }) => type === 'AD_USER_DATA' && status === 'GRANTED'));
  }

  /** Waits for Firebase to start only by a consent that is known: what comes before the banner's answer is lost. */
  logEvent(name: string, params: Params = {}): void {
    this.setUserIdIfEmpty();
    if (this.fInitialized || !this.isMeasured) this.sendEvent(name, params);
    else if (this.fAnalyticsEnabled || this.hasStoredConsent) this.fStack.push({ name, params });
  }

  /** Who doesn't agree to be measured, or no more, is nobody. */
  setUserIdIfEmpty(): void {
    const clientId = this.allows(ConsentGroup.ANALYTICS) ? this.gVisitorService.clientId : '';
    if (clientId === this.fUserId) return;
    this.fUserId = clientId;
    this.setUserId(clientId);
  }

  @OnEvent(CustomerAfterLoadUserProfileEvent)
  onCustomerAfterLoadUserProfileEvent(): void {
    this.measureConversions(this.allows(ConsentGroup.ADVERTISING));
  }

  private allows(group: string): boolean {
    return getActiveGroups(this.gCookieStorage).includes(group);
  }

  private get hasStoredConsent(): boolean {
    return splitGroups(this.gCookieStorage.get(CONSENTS_COOKIE)).includes(ConsentGroup.ANALYTICS);
  }

  private get isMeasured(): boolean {
    return Capacitor.isNativePlatform() || Boolean(this.gAppService.getConfig().analytics.firebase.measurementId);
  }

  private get sdk(): Promise<FirebaseSdk | null> {
    return (this.fSdk ??= this.load().catch((error: unknown) => {
      this.fSdk = undefined;
      this.gLogger.warn(TAG, 'Cannot load Firebase', error);
      return null;
    }));
  }

  private async load(): Promise<FirebaseSdk | null> {
    if (Capacitor.isNativePlatform()) {
      // The plugin can't be a promise's value: it would be asked for `then`.
      return {
        getAppInstanceId: () => FirebaseAnalytics.getAppInstanceId(),
        logEvent: ({ name, params }) => FirebaseAnalytics.logEvent({ name, params: withoutNulls(params) }),
        setConsent: (options) => FirebaseAnalytics.setConsent(options),
        setCurrentScreen: (options) => FirebaseAnalytics.setCurrentScreen(options),
        setEnabled: (options) => FirebaseAnalytics.setEnabled(options),
        setUserId: (options) => FirebaseAnalytics.setUserId(options),
        setUserProperty: (options) => FirebaseAnalytics.setUserProperty(options),
      };
    }
    if (!this.isMeasured) return null;
    const { loadWebFirebase } = await import('./webFirebase');
    return loadWebFirebase(this.gAppService.getConfig().analytics.firebase);
  }

  private setCollectionEnabled(enabled: boolean): void {
    this.fAnalyticsEnabled = enabled;
    this.call('setCollectionEnabled', { enabled }, (sdk) => sdk.setEnabled({ enabled }));
  }

  private sendEvent(name: string, params: Params): void {
    // In a browser with Firebase, its own SDK writes there.
    if (Capacitor.isNativePlatform() || !this.isMeasured) {
      (window as { dataLayer?: unknown[] }).dataLayer?.push(['event', name, params]);
    }
    this.call('logEvent', { eventName: name, eventParams: params }, (sdk) => sdk.logEvent({ name, params }));
  }

  /** Only iPhones have it. Who the customer is reaches Firebase for advertising alone, so it takes that consent. */
  private measureConversions(isAllowed: boolean): void {
    const { email = '', phone_prefix: prefix = '', phone_number: phone } = this.gCustomerService.state.profile ?? {};
    if (!isAllowed || !email || email === this.fMeasuredEmail || Capacitor.getPlatform() !== 'ios') return;
    this.fMeasuredEmail = email;
    this.call('initiateConversionMeasurement', {}, async () => {
      await FirebaseAnalytics.initiateOnDeviceConversionMeasurementWithEmailAddress({ emailAddress: email });
      const phoneNumber = `+${`${prefix}${phone}`.replace(/\D/g, '')}`;
      if (phone) await FirebaseAnalytics.initiateOnDeviceConversionMeasurementWithPhoneNumber({ phoneNumber });
    });
  }

  /** The calls reach Firebase in the order in which they were made. */
  private call(name: string, params: Params, work: (sdk: FirebaseSdk) => Promise<unknown>): void {
    this.report(name, params);
    void this.sdk
      .then((sdk) => sdk && work(sdk))
      .catch((error: unknown) => this.gLogger.warn(TAG, `Cannot ${name}`, error));
  }

  private report(name: string, data: Params = {}): void {
    this.gLogger.info(TAG, `${TAG}.${name}`, data);
    this.logEntries.push({ id: ++this.fEntries, message: name, data });
    if (this.logEntries.length > MOST_LOG_ENTRIES) this.logEntries.shift();
    const keys = Object.keys(data);
    if (keys.length > 0 && keys.join() !== 'clientId') this.gEvents.publish(FirebaseAnalyticsLogEvent, { data });
  }
}

/** The plugin's Android part loses whatever stands behind a null, in a record as in a list. */
function withoutNulls(params: Params = {}): Params {
  return JSON.parse(JSON.stringify(params), (_key, value: unknown) =>
    // A null that was taken out has left a gap in its list.
    Array.isArray(value) ? value.flat(0) : (value ?? undefined),
  ) as Params;
}
