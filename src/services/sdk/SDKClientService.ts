/*
 * Builds the one object through which page scripts reach the shop's services, and passes cart and
 * offer events on to the scripts that listen. When the front is ready, the readable states are set
 * up, the object is put on the window, and its publication is announced, in that order. Members
 * backed by directly injected services answer at once. The others stand before services that may
 * not be there yet, so they go through `onCall` or fall back to an empty answer.
 */
import { injectLater, type Later } from '@/framework/app/injectLater';
import { FrontReadyEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { AddToCartTrackingEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import type { MiniCartService } from '@/services/cart/mini/MiniCartService';
import type { DeliveryCalendarService } from '@/services/delivery/calendar/DeliveryCalendarService';
import { Delivery } from '@/services/delivery/identifiers';
import { LoadedOfferAdditionalEvent } from '@/services/product/events';
import { getOfferItemId } from '@/services/product/offer/OfferHelpers';
import { SDKObjectPublishedEvent } from './events';
import { SDK } from './identifiers';
import { onCall } from './onCall';
import type { SDKAnalyticsService } from './operations/SDKAnalyticsService';
import type { SDKCartService } from './operations/SDKCartService';
import type { SDKMobileAddToCartService } from './operations/SDKMobileAddToCartService';
import type { SDKMobileViewService } from './operations/SDKMobileViewService';
import { SDKEventName } from './records';
import type { SDKEventService } from './SDKEventService';
import type { SDKStateService } from './SDKStateService';
import type { SDKDynamicZoneService } from './zones/SDKDynamicZoneService';
import type { SDKRuntimeService } from './zones/SDKRuntimeService';

/**
 * Derived from the method, so a member added or renamed there changes the type of `window.Korvo`
 * and of the callbacks in `SDKInitService` as well.
 */
export type PageSDK = ReturnType<SDKClientService['prepareKorvoObject']>;

declare global {
  interface Window {
    /**
     * Optional, because it is missing until `FrontReadyEvent` has been handled.
     */
    Korvo?: PageSDK;
  }
}

/** Offers `window.Korvo` to the scripts of the recommendation service and of campaigns. */
export class SDKClientService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(SDK.SDKDynamicZoneService) readonly gSDKDynamicZoneService!: SDKDynamicZoneService;
  @inject(SDK.SDKEventService) readonly gSDKEventService!: SDKEventService;
  @inject(SDK.SDKRuntimeService) readonly gSDKRuntimeService!: SDKRuntimeService;
  @inject(SDK.SDKStateService) readonly gSDKStateService!: SDKStateService;
  /**
   * A `Later` service is read through `current?.` or handed whole to `onCall`, since `current` may
   * still be empty.
   */
  @injectLater('Cart', Cart.MiniCartService) readonly gMiniCartService!: Later<MiniCartService>;
  @injectLater('Delivery', Delivery.DeliveryCalendarService) readonly gCalendarService!: Later<DeliveryCalendarService>;
  @injectLater('SDKOperations', SDK.SDKAnalyticsService) readonly gAnalyticsService!: Later<SDKAnalyticsService>;
  @injectLater('SDKOperations', SDK.SDKCartService) readonly gCartService!: Later<SDKCartService>;
  @injectLater('SDKOperations', SDK.SDKMobileViewService) readonly gViewService!: Later<SDKMobileViewService>;
  @injectLater('SDKOperations', SDK.SDKMobileAddToCartService)
  readonly gAddToCartService!: Later<SDKMobileAddToCartService>;

  @OnEvent(FrontReadyEvent)
  injectKorvoAndInitializeService(): void {
    // Comes first, so that a script called by the event below can already ask for the cart's state
    // by its key.
    this.gSDKStateService.initializeState();
    window.Korvo = this.prepareKorvoObject();
    // Comes last: `SDKInitService` answers it by calling the waiting scripts with `window.Korvo`,
    // which it takes to be set.
    this.gEvents.publish(SDKObjectPublishedEvent);
  }

  @OnEvent(AddToCartTrackingEvent)
  onPrecartShowEvent({ product: { offer, amount } }: AddToCartTrackingEvent): void {
    // Scripts know the amount as `quantity`: an `amount` of 2 arrives as `{ offer, quantity: 2 }`.
    this.gSDKEventService.dispatchEvent(SDKEventName.CART_ADD_ITEM, { offer, quantity: amount });
  }

  @OnEvent(LoadedOfferAdditionalEvent)
  onLoadedOfferAdditionalEvent({ offer }: LoadedOfferAdditionalEvent): void {
    // Listeners get the item's id alone, under `erpId`, not the offer.
    this.gSDKEventService.dispatchEvent(SDKEventName.LISTING_OFFER_VISIBLE, { erpId: getOfferItemId(offer) });
  }

  /** No member needs a receiver. */
  prepareKorvoObject() {
    // A script may take a member out and call it alone, as in `const { zone } = Korvo`. Methods
    // would lose `this` that way, so they are bound or wrapped in arrows.
    const { gSDKDynamicZoneService: zones, gSDKEventService: events, gSDKRuntimeService: runtime } = this;
    return {
      addEventListener: events.addEventListener.bind(events),
      state: (key: string) => this.gSDKStateService.state(key),
      zone: zones.zone.bind(zones),
      addZoneDataChangeListener: runtime.addZoneDataChangeListener.bind(runtime),
      setZoneData: runtime.setZoneData.bind(runtime),
      // A function, not an object: scripts write `Korvo.cart().clear()`, and each call builds a
      // new set of members.
      cart: () => ({
        addProducts: onCall(this.gCartService, 'addProducts'),
        clear: onCall(this.gCartService, 'clear'),
        // Answers at once from what is loaded: null if the calendar service isn't there, has no
        // days, or its first day has no id.
        getCalendarId: () => this.gCalendarService.current?.state.deliveryCalendarDays?.[0]?.calendar_id ?? null,
        showAvailabilityModal: onCall(this.gCartService, 'showAvailabilityModal'),
      }),
      miniCart: () => ({
        // An empty list stands both for an empty cart and for a mini cart that isn't there yet.
        getItems: () => this.gMiniCartService.current?.items ?? [],
        reload: onCall(this.gMiniCartService, 'reloadCart'),
      }),
      openView: onCall(this.gViewService, 'openView'),
      addToCart: onCall(this.gAddToCartService, 'addToCart'),
      sendGAEvent: onCall(this.gAnalyticsService, 'sendGAEvent'),
      analytics: {
        productImpression: onCall(this.gAnalyticsService, 'sendProductImpression'),
        productClick: onCall(this.gAnalyticsService, 'sendProductClick'),
        bannerImpression: onCall(this.gAnalyticsService, 'sendBannerImpression'),
        bannerClick: onCall(this.gAnalyticsService, 'sendBannerClick'),
      },
    };
  }
}
