/*
 * Prepares the native plugin at startup and loads the tracking script once the visitor has agreed
 * to the basic consent group. The two paths meet in `attachScripts`, which awaits the promise kept
 * by `initApp` before it decides anything. The script is tried once per run: success is announced
 * by two events in a fixed order, while failure switches the service off and publishes one event
 * that releases those who wait. The visitor's UUID, held by SyneriseUserService, is copied into a
 * request header whenever it becomes known or changes.
 */
import { Capacitor } from '@capacitor/core';
import { Ondrel } from '@/api/identifiers';
import type { OndrelRequestStorage } from '@/api/OndrelRequestStorage';
import { RequestHeader } from '@/api/requestHeaders';
import type { AppService } from '@/framework/app/AppService';
import { FrontStartupEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { ExcludeComponentService } from '@/services/analytics/ExcludeComponentService';
import { Analytics } from '@/services/analytics/identifiers';
import { ConsentGroup } from '@/services/cookies/banner';
import { OneTrustReadyEvent } from '@/services/cookies/events';
import { SDK } from '@/services/sdk/identifiers';
import type { SDKEventService } from '@/services/sdk/SDKEventService';
import type { SDKDynamicZoneService } from '@/services/sdk/zones/SDKDynamicZoneService';
import {
  SDKReadyEvent,
  SyneriseSDKFailedEvent,
  SyneriseSDKReadyEvent,
  SyneriseUUIDChangedEvent,
  TkzSyneriseSDKReadyEvent,
} from './events';
import { Synerise } from './identifiers';
import type { SyneriseUserService } from './SyneriseUserService';
import { TkzSyneriseSdk } from './TkzSyneriseSdk';
import { loadTrackingScript, trackerClient } from './trackingScript';

/** Sets the recommendation service up: its part in the phone at the start, its script once the customer agrees. */
export class SyneriseService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Ondrel.OndrelRequestStorage) readonly gOndrelRequestStorage!: OndrelRequestStorage;
  @inject(Analytics.ExcludeComponentService) readonly gExcludeComponentService!: ExcludeComponentService;
  @inject(SDK.SDKDynamicZoneService) readonly gSDKDynamicZoneService!: SDKDynamicZoneService;
  @inject(SDK.SDKEventService) readonly gSDKEventService!: SDKEventService;
  @inject(Synerise.SyneriseUserService) readonly gSyneriseUserService!: SyneriseUserService;

  @Reactive() private fState = { isInitialized: false, isTkzSyneriseSDKReady: false };
  private fSyneriseEnabled = true;
  /**
   * The latest answer from the consent banner, shared by overlapping calls of `attachScripts`.
   */
  private fIsAgreed = false;
  private fSetUp?: Promise<void>;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get syneriseUUID(): string {
    return this.gSyneriseUserService.syneriseUUID;
  }

  get isSyneriseEnabled(): boolean {
    return this.fSyneriseEnabled && this.gExcludeComponentService.isComponentEnabled('analytics.synerise');
  }

  @OnEvent(FrontStartupEvent)
  initApp(): void {
    // Campaigns tell the application from the web shop by it.
    document.body.classList.add('snr-is-mobile-app');
    // Kept and not awaited, so that startup goes on while `attachScripts` can still wait for the
    // end of it.
    this.fSetUp = this.setUpPhone();
  }

  @OnEvent(TkzSyneriseSDKReadyEvent)
  @OnEvent(SyneriseUUIDChangedEvent)
  setSyneriseUUIDHeader(): void {
    // An empty UUID adds no header and leaves one that was set earlier as it is.
    if (this.syneriseUUID) this.gOndrelRequestStorage.addHeader(RequestHeader.SYNERISE_UUID, this.syneriseUUID);
  }

  @OnEvent(OneTrustReadyEvent)
  async attachScripts({ agreements }: OneTrustReadyEvent): Promise<void> {
    // The old answer has to be read before the next line overwrites it, as only the step from
    // agreed to refused resets the zones.
    const wasAgreed = this.fIsAgreed;
    this.fIsAgreed = agreements.includes(ConsentGroup.BASIC);
    // A script can't be taken back. It is told nothing more, and what it has recommended goes.
    if (wasAgreed && !this.fIsAgreed) this.gSDKDynamicZoneService.resetZones();
    // Muted only when the script was already started and consent is now gone. Before the start a
    // missing consent mutes nothing, and a renewed consent lifts the mute.
    this.gSDKEventService.isMuted = this.fState.isInitialized && !this.fIsAgreed;

    await this.fSetUp;
    const lacksPhone = Capacitor.isNativePlatform() && !this.fState.isTkzSyneriseSDKReady;
    // Checked after the wait, against the shared fields. If consent is given and withdrawn while
    // the phone is being set up, both calls find false here and no script is loaded.
    if (!this.fIsAgreed || this.fState.isInitialized || !this.isSyneriseEnabled) return;
    // Set before the first await of the loading, so that a second consent event can't load the
    // script twice. It stays true after a failure, hence no second try.
    this.fState.isInitialized = true;
    try {
      // A phone without its native part counts as a failed script and goes the same way through
      // the catch. In a browser `lacksPhone` is false.
      if (lacksPhone) throw new Error('TkzSyneriseSdk is not ready');
      await this.startScript();
    } catch (error) {
      this.gLogger.warn('SyneriseService:attachScript', 'Synerise SDK error event triggered', error);
      // Must come before the event: those it wakes ask `isSyneriseEnabled` next and would
      // otherwise go on to a script that isn't there.
      this.fSyneriseEnabled = false;
      return this.gEvents.publish(SyneriseSDKFailedEvent);
    }
    await this.gEvents.trigger(SyneriseSDKReadyEvent);
    await this.gEvents.trigger(SDKReadyEvent);
  }

  private async setUpPhone(): Promise<void> {
    const { syneriseApiKey: token, syneriseApiSalt: salt } = this.gAppService.getConfig().analytics;
    try {
      if (Capacitor.isNativePlatform()) await TkzSyneriseSdk.initSynerise({ token, salt });
      // Read before the ready event, whose listener `setSyneriseUUIDHeader` needs the UUID to be
      // in place.
      await this.gSyneriseUserService.loadUUID();
      this.fState.isTkzSyneriseSDKReady = true;
      this.gEvents.publish(TkzSyneriseSDKReadyEvent);
    } catch (error) {
      this.gLogger.warn('SyneriseService::initApp', 'Cannot initialize TkzSyneriseSdk', error);
    }
  }

  private async startScript(): Promise<void> {
    const { syneriseJsUrl, syneriseTrackerKey: trackerKey, trackingDomain } = this.gAppService.getConfig().analytics;
    // An empty or absent tracking domain leaves the key out altogether instead of passing it
    // without a value.
    await loadTrackingScript(syneriseJsUrl, {
      trackerKey,
      ...(trackingDomain && { trackingDomain }),
      customPageVisit: true,
      dynamicContent: { virtualPage: true },
    });
    // A UUID known from the phone or from an earlier visit is given to the script, so that both
    // use the same one.
    if (this.syneriseUUID) return trackerClient().setUuid(this.syneriseUUID);
    // In a browser it is the script that names a new visitor.
    await this.gSyneriseUserService.loadUUID();
    // Called directly because `loadUUID` publishes no change event.
    this.setSyneriseUUIDHeader();
  }
}
