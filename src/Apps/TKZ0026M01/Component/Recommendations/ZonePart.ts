/*
 * Ties a component to the zone found by `zoneName` and `zoneId`, and loads what its data calls
 * for. `refresh` runs on mounting, when the zone reports that it is ready, when its record is gone
 * and when `zoneId` changes; the fetching itself is left to `load`, which subclasses override.
 * Offers made by `createOffers` are remembered, so that `renew` can bring them up to date after a
 * long absence.
 */
import { BaseComponent, inject, Prop, Watch } from '@/framework/components';
import type { AppService } from '@/framework/app/AppService';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { OnLongAbsence } from '@/framework/navigation/OnLongAbsence';
import { UAInteractionEvent } from '@/services/analytics/events';
import type { OfferBlocks } from '@/services/product/queries/ProductGQLCollectionGenerator';
import { ZoneOffers } from '@/services/recommendations/ZoneOffers';
import { ZoneReadyEvent } from '@/services/sdk/events';
import { SDK } from '@/services/sdk/identifiers';
import type { SDKDynamicZoneService } from '@/services/sdk/zones/SDKDynamicZoneService';
import { GLOBAL_ZONE_ID } from '@/services/sdk/zones/zoneIds';

/** Shows one zone: what it holds when the part appears, and whatever a script puts there later. */
export abstract class ZonePart<Data = unknown> extends BaseComponent {
  @Prop({ type: String, default: GLOBAL_ZONE_ID }) readonly zoneId!: string;

  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(SDK.SDKDynamicZoneService) readonly gSDKDynamicZoneService!: SDKDynamicZoneService;

  abstract readonly zoneName: string;
  private readonly fOffers: ZoneOffers[] = [];

  get record() {
    return this.gSDKDynamicZoneService.getZone<Data>(this.zoneName, this.zoneId);
  }

  get gtmData() {
    return this.gSDKDynamicZoneService.getZoneGTMData(this.record);
  }

  get title() {
    return this.record?.title ?? '';
  }

  /** What analytics call it. */
  get list() {
    // An empty `list` is kept; only null or undefined gives way to the title.
    return this.gtmData.list ?? this.title;
  }

  $mounted() {
    return this.refresh();
  }

  @OnEvent(ZoneReadyEvent)
  onZoneReadyEvent({ zone }: ZoneReadyEvent) {
    // Events of other zones arrive here as well and are told apart by the identity of the record.
    if (zone === this.record) void this.refresh();
  }

  /** Zones go with the customer whom they were filled for. */
  @Watch('record') handleRecord() {
    // Reloads only when the record is gone; one record replaced by another is not fetched again
    // here.
    if (!this.record) void this.refresh();
  }

  @Watch('zoneId') handleZoneId() {
    void this.refresh();
  }

  /** A screen does without its recommendations, so a failure is only logged. */
  async refresh() {
    try {
      // The `await` is what brings a rejected `load` to the `catch`; without it, only a
      // synchronous throw would be caught.
      await this.load();
    } catch (error) {
      this.gLogger.warn('ZonePart', `Cannot load the zone ${this.zoneName}`, error);
    }
  }

  @OnLongAbsence()
  async renew() {
    await Promise.all(this.fOffers.map((offers) => offers.renew()));
  }

  track(eventaction: string, eventlabel?: string, eventcategory?: string) {
    this.gEvents.publish(UAInteractionEvent, { eventaction, eventlabel, eventcategory });
  }

  trackClick(eventlabel: string, eventcategory?: string) {
    this.track('Sekcja | click', eventlabel, eventcategory);
  }

  /** Fetches what the zone's data names. */
  protected load(): Promise<unknown> | void {}

  /**
   * Each call adds an entry that stays for the life of the component, so call it once per set of
   * offers and not on every `load`, or `renew` has more and more to fetch.
   */
  protected createOffers(extraBlocks?: OfferBlocks): ZoneOffers {
    const offers = ZoneOffers.create((items) =>
      this.gSDKDynamicZoneService.getGQLSDKProducts(items, 'SYNERISE_OFFER_SIMPLE', extraBlocks),
    );
    this.fOffers.push(offers);
    return offers;
  }
}
