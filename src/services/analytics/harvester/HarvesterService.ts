import { Capacitor } from '@capacitor/core';
import type { AppService } from '@/framework/app/AppService';
import { injectLater, type Later } from '@/framework/app/injectLater';
import { DeployType, HarvesterEnv } from '@/framework/config/FrameworkEnums';
import { App, Device } from '@/framework/device/plugins';
import { FrontBeforeRenderEvent, FrontReadyEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { maskSecrets } from '@/framework/logging/maskSecrets';
import type { CookieStorage } from '@/framework/storage/CookieStorage';
import { generateUniqueId } from '@/framework/utils/text/generateUniqueId';
import { safeJsonParse } from '@/framework/utils/text/safeJsonParse';
import { whenIdle } from '@/framework/utils/time/whenIdle';
import { ConsentGroup, getActiveGroups } from '@/services/cookies/banner';
import { Customer } from '@/services/customer/identifiers';
import type { CustomerService } from '@/services/customer/CustomerService';
import type { FakeRouter } from '@/services/navigation/FakeRouter';
import { Navigation } from '@/services/navigation/identifiers';
import { HarvesterEventCreatedEvent, UserTimingMeasuredEvent } from '../events';
import { Analytics } from '../identifiers';
import type { VisitorService } from '../VisitorService';
import type { HarvesterConfigService } from './HarvesterConfigService';
import { HarvesterCoreEvents, HarvesterSources } from './harvesterEvents';
import type { HarvesterEventsService } from './HarvesterEventsService';
import type { HarvesterEvent, HarvesterRequest, MobileDeviceInfo } from './records';

const SESSION_KEY = 'sessionData';
const VISIT_KEY = 'pageVisitId';

/** What must not be told of somebody who hasn't agreed to it. */
const ANONYMOUS: Partial<HarvesterEvent> = {
  sessionId: '',
  userAgent: '',
  pageVisitId: '',
  snrsCid: '',
  customerId: null,
  deviceHeight: 0,
  deviceWidth: 0,
};

/** Reports technical and business events to the maker's collector, as far as the customer agrees to it. */
export class HarvesterService {
  @inject(Analytics.HarvesterConfigService) readonly gHarvesterConfigService!: HarvesterConfigService;
  @injectLater('Analytics', Analytics.HarvesterEventsService)
  readonly gHarvesterEventsService!: Later<HarvesterEventsService>;
  @inject(Analytics.VisitorService) readonly gVisitorService!: VisitorService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.CookieStorage) readonly gCookieStorage!: CookieStorage;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Navigation.Router) readonly gRouter!: FakeRouter;

  private fDevice: Partial<MobileDeviceInfo> = {};

  get platform(): string {
    return Capacitor.getPlatform();
  }

  get appCode(): string {
    return this.gAppService.getConfig().name;
  }

  get env(): string {
    const { deployType, harvester } = this.gAppService.getConfig();
    if (deployType === DeployType.REV_APP) return 'ra';
    return ([HarvesterEnv.PROD, HarvesterEnv.RCB] as string[]).includes(harvester.env) ? harvester.env : 'prod';
  }

  /** One visit lasts as long as the web view. */
  get sessionData(): { id: string; time: string } {
    const stored = safeJsonParse<{ id: string; time: string }>(sessionStorage.getItem(SESSION_KEY) ?? 'null');
    if (stored) return stored;
    const session = { id: generateUniqueId(), time: new Date().toISOString() };
    sessionStorage.setItem(SESSION_KEY, JSON.stringify(session));
    return session;
  }

  get activeGroupsIds(): string[] {
    return getActiveGroups(this.gCookieStorage);
  }

  get hasRequiredOneTrustConsents(): boolean {
    const { requiredOneTrustConsents: required } = this.gHarvesterConfigService;
    const active = this.activeGroupsIds;
    return (required.length > 0 ? required : [ConsentGroup.ANALYTICS]).every((group) => active.includes(group));
  }

  /** Tells the event as it is now, and waits for nothing. Never fails. */
  sendEvent(request: HarvesterRequest): void {
    try {
      const hasConsent = this.hasRequiredOneTrustConsents;
      if (!this.gHarvesterConfigService.isHarvesterEnabled || (!hasConsent && !request.forceSend)) return;
      const event = {
        ...this.createEvent(request),
        ...this.getAdditionalParams(),
        ...request.overrides,
        ...(!hasConsent && ANONYMOUS),
      };
      this.gEvents.publish(HarvesterEventCreatedEvent, { event });
      void this.handOver(event);
    } catch (error) {
      this.gLogger.warn('HarvesterService:sendEvent', 'Cannot send event', error);
    }
  }

  getAdditionalParams(): { mobileDeviceInfo?: MobileDeviceInfo } {
    if (this.platform === 'web') return {};
    const { appVersion, operatingSystem, systemVersion, deviceVendor, deviceModel, deviceName } = this.fDevice;
    return {
      mobileDeviceInfo: {
        appVersion: appVersion || 'unknown',
        operatingSystem: operatingSystem || 'unknown',
        systemVersion: systemVersion || 'unknown',
        deviceVendor: deviceVendor || 'unknown',
        deviceModel: deviceModel || 'unknown',
        deviceName: deviceName || 'unknown',
      },
    };
  }

  @OnEvent(FrontBeforeRenderEvent)
  onFrontBeforeRender(): void {
    sessionStorage.setItem(VISIT_KEY, generateUniqueId());
  }

  @OnEvent(FrontReadyEvent)
  async loadMobileAppData(): Promise<void> {
    if (this.platform === 'web') return;
    const [app, device] = await Promise.all([App.getInfo(), Device.getInfo()]);
    this.fDevice = {
      appVersion: app.version,
      operatingSystem: device.operatingSystem,
      systemVersion: device.osVersion,
      deviceVendor: device.manufacturer,
      deviceModel: device.model,
      deviceName: device.name,
    };
  }

  @OnEvent(UserTimingMeasuredEvent)
  sendMeasure({ tag, duration, payload }: UserTimingMeasuredEvent): void {
    const data = { tag, duration, ...payload };
    this.sendEvent({ eventType: HarvesterCoreEvents.PERF_USER_TIMING, location: '', data });
  }

  private createEvent({ eventType, location, data }: HarvesterRequest): HarvesterEvent {
    const { name: page, path: url } = this.gRouter.currentRoute;
    const { id: sessionId, time: sessionStartTime } = this.sessionData;
    return {
      localId: generateUniqueId(),
      page,
      url,
      app: this.appCode,
      env: this.env,
      sessionId,
      sessionStartTime,
      customerId: this.gCustomerService.state.profile?.id ?? null,
      snrsCid: this.gVisitorService.clientId || undefined,
      userAgent: navigator.userAgent,
      userTime: new Date().toISOString(),
      currentPageDelta: performance.now(),
      pageVisitId: sessionStorage.getItem(VISIT_KEY) ?? '',
      source: HarvesterSources.FRONT,
      eventType,
      location,
      deviceWidth: window.innerWidth,
      deviceHeight: window.innerHeight,
      data: maskSecrets(data),
    };
  }

  private async handOver(event: HarvesterEvent): Promise<void> {
    try {
      // The queue's code waits until the customer sees what they came for.
      if (!this.gHarvesterEventsService.current) await whenIdle();
      await (await this.gHarvesterEventsService.get()).send(event);
    } catch (error) {
      this.gLogger.warn('HarvesterService:sendEvent', 'Cannot hand over event', error);
    }
  }
}
