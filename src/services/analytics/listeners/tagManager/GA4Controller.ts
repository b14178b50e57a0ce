/*
 * Gives the reporting controllers one way to send a record. The moment and the page are noted
 * during the call, while building and sending wait until the device is idle. The finished record
 * then goes to Firebase as an event and to Google Analytics through the data layer, and a failure
 * in that later part is only logged.
 */
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { whenIdle } from '@/framework/utils/time/whenIdle';
import { FirebaseEventTriggerEvent } from '../../events';
import { Analytics } from '../../identifiers';
import type { DataLayerEntry } from '../../records';
import type { GA4Item, GA4ItemBuilder } from './GA4ItemBuilder';
import type { GoogleAnalyticsService } from './GoogleAnalyticsService';
import type { GTMHelper, TrackedPlace } from './GTMHelper';

type Build<T> = (place: TrackedPlace) => T | Promise<T>;

/** Notes where the customer is when something happens, and builds and sends its record when the phone has time. */
export abstract class GA4Controller {
  @inject(Analytics.GA4ItemBuilder) readonly gGA4ItemBuilder!: GA4ItemBuilder;
  @inject(Analytics.GoogleAnalyticsService) readonly gGoogleAnalyticsService!: GoogleAnalyticsService;
  @inject(Analytics.GTMHelper) readonly gGTMHelper!: GTMHelper;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  /** Never fails, and nobody waits for it. Null for nothing to tell after all. */
  protected report(event: string, build: Build<Omit<DataLayerEntry, 'event'> | null>): void {
    // Both are taken before any waiting; by the time the device is idle the customer may be on
    // another page.
    const moment = this.gGoogleAnalyticsService.noteMoment();
    const place = this.gGoogleAnalyticsService.readPage(() => this.gGTMHelper.notePlace());
    const send = async () => {
      await whenIdle();
      const record = await build(await place);
      if (!record) return;
      const body = { event, ...record };
      this.gEvents.publish(FirebaseEventTriggerEvent, { body });
      // Clears the previous ecommerce object first, because the data layer merges objects and old
      // fields would otherwise leak into this record.
      this.gGoogleAnalyticsService.sendGAEvent({ ecommerce: null }, moment);
      this.gGoogleAnalyticsService.sendGAEvent(body, moment);
    };
    send().catch((error: unknown) => this.gLogger.warn('GA4Controller', `Cannot report ${event}`, error));
  }

  protected reportItem(event: string, build: Build<GA4Item>): void {
    // Cannot be called off from the callback, unlike report, as the item is always wrapped in a
    // record.
    this.report(event, async (place) => ({ ecommerce: { items: [await build(place)] } }));
  }
}
