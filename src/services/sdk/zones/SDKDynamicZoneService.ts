/*
 * Keeps the zones in reactive state, finds or creates them by name and id, and loads the products
 * that scripts put into them. A builder handed to a script publishes one event before it fills a
 * zone and another after; this class listens to both, queues the zone's name in between, and
 * derives from the queue whether the state is ready. Product data takes its own path: items are
 * fetched by erpId in one request, put in a map, and joined again with what the script said of
 * each.
 */
import { injectLater, type Later } from '@/framework/app/injectLater';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { ExcludeComponentService } from '@/services/analytics/ExcludeComponentService';
import { Analytics } from '@/services/analytics/identifiers';
import { CustomerLeftEvent, LoginSuccessfulEvent } from '@/services/customer/events';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { ProductGQL } from '@/services/product/identifiers';
import { getOfferItemId } from '@/services/product/offer/OfferHelpers';
import type { OfferBlocks } from '@/services/product/queries/ProductGQLCollectionGenerator';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import { ProductGQLScopeTable, type ProductGQLScope } from '@/services/product/queries/productScopes';
import type { Offer } from '@/services/product/records';
import { InitialFlushEvent, SDKAfterZoneReadyEvent, SDKBeforeZoneReadyEvent } from '../events';
import type { ProductsMatrixItem, SDKOffer, SDKProductItem, Zone, ZoneAnalytics } from '../records';
import { createZoneBuilder, type ZoneBuilder } from './createZoneBuilder';
import { GLOBAL_ZONE_ID } from './zoneIds';

/** The zones that page scripts fill and screens show. */
export class SDKDynamicZoneService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  /**
   * The two late services are used differently: loadOffers waits for its repository with get(),
   * while checkIfIsFree takes whatever current holds and does without it if there is nothing.
   */
  @injectLater('Analytics', Analytics.ExcludeComponentService)
  readonly gExcludeComponentService!: Later<ExcludeComponentService>;
  @injectLater('Product', ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: Later<ProductGQLRepository>;

  @Reactive() private fState = { isReady: false, zones: [] as Zone[] };
  /** The names of the zones that are being filled. */
  private readonly fQueue: string[] = [];

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /**
   * Naming a zone is enough to create it, so a screen or a waiting script can find it before it
   * has data.
   */
  zone(name: string, id = GLOBAL_ZONE_ID): ZoneBuilder {
    const zone = this.getOrCreateZone(name, id);
    return createZoneBuilder(zone, {
      before: () => this.gEvents.publish(SDKBeforeZoneReadyEvent, { zone }),
      after: () => this.gEvents.publish(SDKAfterZoneReadyEvent, { zone }),
      // A failed filling leaves the queue directly, without the after event, so it is not logged
      // as added.
      abandon: () => this.dequeue(name),
      loadMatrix: (items) => this.loadMatrix(items),
    });
  }

  getZone<Data = unknown>(name: string, id = GLOBAL_ZONE_ID): Zone<Data> | null {
    // Name and id must both match; two zones of one name with different ids are separate.
    return (this.fState.zones.find((zone) => zone.zoneName === name && zone.id === id) as Zone<Data>) ?? null;
  }

  createZone(zoneName: string, id = GLOBAL_ZONE_ID): Zone {
    // prettier-ignore
    this.fState.zones.push({
      zoneName, id, context: null, data: null, title: null, subtitle: null, description: null, moreButton: null,
      categories: null, index: null, image: null, imageLink: null, carouselOptions: null, analytics: {},
    });
    // Read back from the state instead of returning the literal, so the caller works on the object
    // that the state gives out.
    return this.fState.zones.at(-1)!;
  }

  getOrCreateZone(name: string, id = GLOBAL_ZONE_ID): Zone {
    return this.getZone(name, id) ?? this.createZone(name, id);
  }

  /** What was recommended to one person isn't shown to the next. */
  @OnEvent(CustomerLeftEvent)
  @OnEvent(LoginSuccessfulEvent)
  resetZones(): void {
    // Zones handed out earlier are no longer found by getZone; the next call for the same name
    // creates an empty one.
    this.fState.zones = [];
  }

  /** The offers that exist, in the order of the items, each with what its item says. */
  async getGQLSDKProducts(
    items: readonly SDKProductItem[],
    scope: ProductGQLScope,
    extraBlocks: OfferBlocks = [],
  ): Promise<SDKOffer[]> {
    const offers = await this.loadOffers(items, [...ProductGQLScopeTable[scope], ...extraBlocks]);
    // The items lead and the offers are looked up, which keeps the script's order whatever order
    // the repository answers in.
    return items.flatMap(({ erpId, hasAddToCartBtn, params, html, installmentEmblem = '' }) => {
      const offer = offers.get(String(erpId));
      // A product that is named twice is shown once.
      if (!offer || !offers.delete(String(erpId))) return [];
      const sdkParams = { erpId: String(erpId), hasAddToCartBtn, params, html };
      return Object.freeze({ ...offer, sdkParams, installmentEmblem, hasAddToCartBtn: hasAddToCartBtn ?? false });
    });
  }

  /** A list without a name is reported as the mistake that it is, with the screen that showed it. */
  getZoneGTMData(zone: Zone | null): ZoneAnalytics {
    if (!zone) return {};
    const { list, mobilelist } = zone.analytics;
    const viewName = () => this.gMainTabsService.getViewStackForActiveTab()?.currentViewName ?? '';
    // With || an empty name counts as missing too. The spread makes a new object, so the fallback
    // never gets into the zone's own analytics.
    return { ...zone.analytics, list: mobilelist || list || `Błąd! - ${viewName()}` };
  }

  getPerPageByCarouselOptions(width: number, options: Record<string, number>): number {
    // Keys of an object are strings, hence Number() in the comparison. With { 600: 2, 1200: 4 },
    // width 800 skips 1200 and gives 2; width 500 reaches no key and takes the smallest, also 2.
    // No options at all give 0.
    const widestFirst = Object.entries(options).sort(([a], [b]) => Number(b) - Number(a));
    return (widestFirst.find(([least]) => Number(least) <= width) ?? widestFirst.at(-1))?.[1] ?? 0;
  }

  @OnEvent(InitialFlushEvent)
  onInitialFlush(): void {
    this.fState.isReady = true;
  }

  @OnEvent(SDKBeforeZoneReadyEvent)
  beforeZoneReady({ zone }: SDKBeforeZoneReadyEvent): void {
    // A name is queued once per filling, so a zone that is being filled twice has to finish twice.
    this.fQueue.push(zone.zoneName);
    this.checkIfIsFree();
  }

  @OnEvent(SDKAfterZoneReadyEvent)
  afterZoneReady({ zone }: SDKAfterZoneReadyEvent): void {
    this.gLogger.info('SDKDynamicZoneService', `Synerise zone ${zone.zoneName} has been added`);
    this.dequeue(zone.zoneName);
  }

  checkIfIsFree(): void {
    const isEnabled = this.gExcludeComponentService.current?.isComponentEnabled('analytics.synerise');
    // The queue matters only while the component is enabled. Then ['Matrix'] means not ready, and
    // an empty queue ready; with the component off or its service absent, the state is ready
    // regardless.
    this.fState.isReady = !isEnabled || this.fQueue.length === 0;
  }

  private dequeue(name: string): void {
    // Without the check, a name that isn't queued would give index -1, and splice would remove the
    // last name, which belongs to another filling.
    if (this.fQueue.includes(name)) this.fQueue.splice(this.fQueue.indexOf(name), 1);
    this.checkIfIsFree();
  }

  private async loadMatrix(items: ProductsMatrixItem[]): Promise<unknown[]> {
    try {
      // Parents and children go into one list, so a single request serves the whole matrix.
      const all = items.flatMap((item) => [item, ...(item.products ?? [])]);
      const index = ['ATTRIBUTES_SYSTEM', { originalName: ['erp_id'] }] as const;
      const offers = await this.loadOffers(all, ['BASE', 'GALLERY', 'OPINIONS', 'PRICE', index]);
      const entryOf = ({ erpId, params, installmentEmblem }: SDKProductItem) => ({
        ...offers.get(String(erpId)),
        installmentEmblem,
        sdkParams: { erpId: String(erpId), params: { ...params } },
      });
      // Children without an offer are dropped, but a parent stays, with only its emblem and
      // sdkParams, so the rows still match the script's items.
      return items.map((item) => ({
        offer: entryOf(item),
        children: (item.products ?? []).filter(({ erpId }) => offers.has(String(erpId))).map(entryOf),
      }));
    } catch (error) {
      this.gLogger.error('SDK:AddProductsMatrix', error);
      // The script gets one fixed message; the underlying error is in the log and the cause.
      throw new Error('Cannot init products matrix', { cause: error });
    }
  }

  private async loadOffers(items: readonly SDKProductItem[], blocks: OfferBlocks): Promise<Map<string, Offer>> {
    const repository = await this.gProductGQLRepository.get();
    const erpIds = items.map(({ erpId }) => erpId);
    const offers = await repository.getProductOffersByProduct('erp_id', erpIds, blocks);
    // The keys are strings, while scripts may give an erpId as a number, so every lookup has to go
    // through String(). Products that don't exist simply have no entry.
    return new Map(offers.map((offer) => [getOfferItemId(offer), offer]));
  }
}
