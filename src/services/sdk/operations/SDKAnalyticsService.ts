/*
 * Passes what page scripts report about products, banners and custom events on to analytics.
 * Product and banner reports are published as events, whereas custom entries go straight to the
 * Google Analytics service. A product may be reported by id alone, in which case its offer is
 * loaded before the event is published. Clicks made with the right button are dropped before any
 * of this.
 */
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import {
  OfferClickEvent,
  OfferImpressionEvent,
  PromotionClickEvent,
  PromotionImpressionEvent,
  PromotionImpressionsFlushEvent,
} from '@/services/analytics/events';
import { Analytics } from '@/services/analytics/identifiers';
import type { GoogleAnalyticsService } from '@/services/analytics/listeners/tagManager/GoogleAnalyticsService';
import type { DataLayerEntry } from '@/services/analytics/records';
import type { UAEventsGlobalHelper } from '@/services/analytics/listeners/tagManager/UAEventsGlobalHelper';
import type { Offer } from '@/services/product/records';
import type { EditorProductsService } from '../editor/EditorProductsService';
import { SDK } from '../identifiers';

interface Slot {
  creative?: string;
  mktIndex?: number | string;
  /** Such a press opens nothing, and so is no click. */
  isRightButton?: boolean;
}

type ProductRequest = Slot & { offer?: Offer; productId?: number | string; index?: number; list?: string };
type BannerRequest = Slot & { id?: number | string; name: string; position?: string };

/** What page scripts report of their own products and banners. */
export class SDKAnalyticsService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Analytics.GoogleAnalyticsService) readonly gGoogleAnalyticsService!: GoogleAnalyticsService;
  @inject(Analytics.UAEventsGlobalHelper) readonly gUAEventsGlobalHelper!: UAEventsGlobalHelper;
  @inject(SDK.EditorProductsService) readonly gEditorProductsService!: EditorProductsService;

  sendGAEvent(entry: DataLayerEntry): void {
    this.gGoogleAnalyticsService.sendGAEvent(entry);
  }

  sendCustom({ eventName, payload }: { eventName?: string; payload?: object }): void {
    // The reset goes out before the event itself, so the order of these calls matters.
    this.gUAEventsGlobalHelper.sendReset();
    // The payload is spread last, so an eventdevice given by the script replaces the detected one.
    const data = { eventdevice: this.gUAEventsGlobalHelper.getEventDevice(), ...payload };
    // A missing or empty name becomes 'UAEvent'.
    this.sendGAEvent({ event: eventName || 'UAEvent', data });
  }

  sendProductImpression(request: ProductRequest): Promise<void> {
    return this.sendProduct(OfferImpressionEvent, request);
  }

  async sendProductClick(request: ProductRequest): Promise<void> {
    if (!request.isRightButton) await this.sendProduct(OfferClickEvent, request);
  }

  sendBannerImpression(request: BannerRequest): void {
    const { id, name, position } = request;
    this.gEvents.publish(PromotionImpressionEvent, { id, name, position, creative: slotOf(request) });
    // The flush follows each banner at once, so a script need not ask for it separately.
    this.gEvents.publish(PromotionImpressionsFlushEvent);
  }

  sendBannerClick(request: BannerRequest): void {
    // The click carries all fields of the request, while the impression picks out its four.
    if (!request.isRightButton) this.gEvents.publish(PromotionClickEvent, { ...request, creative: slotOf(request) });
  }

  private async sendProduct(type: typeof OfferClickEvent, request: ProductRequest): Promise<void> {
    const { productId, index = 1, list } = request;
    // An offer in the request is used as it is and spares the lookup. With neither an offer nor an
    // id, or when no product is found, nothing is published and the call still resolves.
    const offer = request.offer ?? (productId && (await this.gEditorProductsService.getProduct({ id: productId })));
    if (offer) this.gEvents.publish(type, { offer, index, list, creative_slot: slotOf(request) });
  }
}

/**
 * Creative 'hero' with mktIndex 3 gives 'hero - 3', and without an index just 'hero'. An index
 * without a creative is dropped.
 */
function slotOf({ creative, mktIndex }: Slot): string | undefined {
  return creative && mktIndex ? `${creative} - ${mktIndex}` : creative;
}
