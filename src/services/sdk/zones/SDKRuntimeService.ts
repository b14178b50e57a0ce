/*
 * Holds back the news of a filled zone until the page is ready. Listeners registered for a zone
 * name get a builder and the data that setZoneData passes, and fill the zone through that builder.
 * When SDKAfterZoneReadyEvent comes for a zone with a handler, the handler is marked as updated,
 * and ZoneReadyEvent follows once fIsPageReady is true. A zone without a handler is announced at
 * once.
 */
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { deepCopy } from '@/framework/utils/objects/deepCopy';
import { SDKAfterZoneReadyEvent, ZoneReadyEvent } from '../events';
import { SDK } from '../identifiers';
import type { ZoneBuilder } from './createZoneBuilder';
import type { SDKDynamicZoneService } from './SDKDynamicZoneService';

/**
 * With never as the parameter type, a listener may declare whatever data type it expects; the
 * price is the cast where the actions are called.
 */
type ZoneAction = (zone: ZoneBuilder, data: never) => unknown;

interface ZoneHandler {
  zoneName: string;
  /** Filled, and the screens haven't been told. */
  isUpdated: boolean;
  actions: ZoneAction[];
}

/** Lets one script say how a zone is filled and another with what. Such a zone is shown once the page is ready. */
export class SDKRuntimeService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(SDK.SDKDynamicZoneService) readonly gSDKDynamicZoneService!: SDKDynamicZoneService;

  private readonly fHandlers = new Map<string, ZoneHandler>();
  private fIsPageReady = false;

  addZoneDataChangeListener(zoneName: string, action: ZoneAction): void {
    // A further listener joins the existing handler, so actions run in the order of registration
    // and a pending isUpdated is kept.
    const handler = this.getHandlerForZone(zoneName) ?? { zoneName, isUpdated: false, actions: [] };
    handler.actions.push(action);
    this.fHandlers.set(zoneName, handler);
  }

  setZoneData(zoneName: string, data: unknown): void {
    const handler = this.getHandlerForZone(zoneName);
    // Data that comes before the first listener of its zone is logged and dropped, not kept for
    // later, so listeners have to be registered first.
    if (!handler) return this.gLogger.error('SDKRuntimeService', `No handler found for zone ${zoneName}`);
    const builder = this.gSDKDynamicZoneService.zone(zoneName);
    // The actions of a zone share one copy: what one changes in it, the next one sees.
    const copy = deepCopy(data);
    // Results aren't awaited, and an action that throws keeps the later ones from running.
    for (const action of handler.actions) action(builder, copy as never);
  }

  setPageReadyState(isReady: boolean): void {
    this.fIsPageReady = isReady;
    // With false this sends nothing; with true it announces the zones that were filled while the
    // page wasn't ready.
    for (const handler of this.fHandlers.values()) this.sendEventForUpdatedZone(handler);
  }

  @OnEvent(SDKAfterZoneReadyEvent)
  onSDKAfterZoneReadyEventV2({ zone }: SDKAfterZoneReadyEvent): void {
    const handler = this.getHandlerForZone(zone.zoneName);
    if (!handler) return this.gEvents.publish(ZoneReadyEvent, { zone });
    handler.isUpdated = true;
    this.sendEventForUpdatedZone(handler);
  }

  sendEventForUpdatedZone(handler: ZoneHandler): void {
    if (!this.fIsPageReady || !handler.isUpdated) return;
    const zone = this.gSDKDynamicZoneService.getZone(handler.zoneName);
    // The flag is still set here, so the next page-ready call or fill tries this zone again.
    if (!zone) return this.gLogger.error('SDKRuntimeService', `No zone found for handler ${handler.zoneName}`);
    // Cleared before publishing, so a repeated page-ready call doesn't announce the same filling
    // twice.
    handler.isUpdated = false;
    this.gEvents.publish(ZoneReadyEvent, { zone });
  }

  getHandlerForZone(zoneName: string): ZoneHandler | null {
    return this.fHandlers.get(zoneName) ?? null;
  }
}
