/*
 * Keeps a list of timed steps for each zone, from the request to the moment it is ready, and
 * publishes the list at the end. A new request throws away what an unfinished one left behind, and
 * a finished zone is forgotten, so the map holds only zones under way.
 */
import { FrontReadyEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { SDKBeforeZoneReadyEvent, ZoneReadyEvent } from '@/services/sdk/events';
import { DynamicZoneId } from '@/services/sdk/zones/zoneIds';
import { SyneriseZoneTimingEvent, type ZoneTimingEntry } from './events';

const UNREPORTED: string[] = [DynamicZoneId.HOME_PAGE_SELECTED_RECOMMENDATIONS];

/** How long a zone takes from being asked for until it can be shown. */
export class SyneriseTimingService {
  @inject(Korvo.Events) readonly gEvents!: Events;

  private fStartTime = 0;
  private readonly fZones = new Map<string, { currentTime: number; event: ZoneTimingEntry[] }>();

  @OnEvent(FrontReadyEvent)
  initialize(): void {
    this.fStartTime = performance.now();
  }

  @OnEvent(SDKBeforeZoneReadyEvent)
  onBeforeZoneReady({ zone }: SDKBeforeZoneReadyEvent): void {
    this.request(zone.zoneName, zone.analytics.list ?? '');
  }

  @OnEvent(ZoneReadyEvent)
  onZoneReady({ zone }: ZoneReadyEvent): void {
    this.ready(zone.zoneName);
  }

  request(zone: string, list: string): void {
    this.fZones.delete(zone);
    this.note({ zone, list, name: 'Requested' });
  }

  startLoading(zone: string): void {
    this.note({ zone, name: 'Start Loading' });
  }

  ready(zone: string): void {
    const state = this.note({ zone, name: 'Ready' });
    // A zone on the unreported list is timed like the others and cleared below, but its list isn't
    // published.
    if (!UNREPORTED.includes(zone)) this.gEvents.publish(SyneriseZoneTimingEvent, { state });
    this.fZones.delete(zone);
  }

  /** Without the whole minutes. */
  convertToSeconds(milliseconds: number): number {
    // 75000 milliseconds give 15, not 75.
    return (milliseconds / 1000) % 60;
  }

  private note(step: Omit<ZoneTimingEntry, 'duration'>): ZoneTimingEntry[] {
    // Counted from the front's ready event. With that at 1000, a request at 3000 is stored as 2000
    // and lasts 2 seconds, having no step before it; Ready at 3500 gives 2500 and a duration of
    // 0.5.
    const now = performance.now() - this.fStartTime;
    const { currentTime = 0, event: earlier = [] } = this.fZones.get(step.zone) ?? {};
    const event = [...earlier, { ...step, duration: this.convertToSeconds(now - currentTime) }];
    this.fZones.set(step.zone, { currentTime: now, event });
    return event;
  }
}
