/*
 * Serves the last viewed products at two levels: a short preview for the bar and the full list for
 * the drawer. Both start from the items in the script's zone and fetch their offers through the
 * zone service, but they load independently and keep separate results. Screens share this one
 * instance, so the preview remembers which products it asked for, and the drawer remembers the
 * view stack it was opened from. Page view events tell it which product is in front, which
 * openOffer uses to avoid opening the same page again.
 */
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { ViewStackInstance } from '@/framework/navigation/ViewStackInstance';
import { Reactive } from '@/framework/state/stateProperties';
import { Latest } from '@/framework/utils/requests/Latest';
import { Requests } from '@/framework/utils/requests/Requests';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { VirtualPageViewEvent } from '@/services/navigation/events';
import { ViewName } from '@/services/navigation/viewNames';
import type { Offer } from '@/services/product/records';
import { SDK } from '@/services/sdk/identifiers';
import type { SDKOffer, SDKProductItem, Zone, ZoneAnalytics } from '@/services/sdk/records';
import type { SDKDynamicZoneService } from '@/services/sdk/zones/SDKDynamicZoneService';
import { DynamicZoneId } from '@/services/sdk/zones/zoneIds';
import { BOX_BLOCKS, itemsOf } from './zoneData';

const TAG = 'SyneriseLastViewedOffersService';
const PREVIEW_SIZE = 4;

/**
 * A function, so that each call gives new arrays and no state shares them with another.
 */
const initialState = () => ({
  isLoading: true,
  isError: false,
  isCollapsed: false,
  isDrawerOpen: false,
  previewOffers: [] as SDKOffer[],
  offers: [] as SDKOffer[],
});

/** The bar of last viewed products, which all screens share, and its drawer. */
export class SyneriseLastViewedOffersService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(SDK.SDKDynamicZoneService) readonly gSDKDynamicZoneService!: SDKDynamicZoneService;

  /** The one that the drawer's links open on. */
  activeDrawerViewStack: ViewStackInstance | null = null;

  @OfCustomer() @Reactive() private fState = initialState();
  private readonly fPreviews = new Latest();
  /**
   * The request helper reports its flags through this callback, which copies them onto the state.
   */
  private readonly fLists = new Requests(this, (flags) => Object.assign(this.fState, flags));
  @OfCustomer() private fPreviewed = '';
  /**
   * Undefined while the page in front isn't a product's, or came without its offer.
   */
  private fProductInFront?: number;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get zone(): Zone | null {
    return this.gSDKDynamicZoneService.getZone(DynamicZoneId.PRODUCTS_LAST_SEEN);
  }

  get zoneData(): SDKProductItem[] {
    return itemsOf(this.zone?.data);
  }

  get zoneGTMData(): ZoneAnalytics {
    return this.gSDKDynamicZoneService.getZoneGTMData(this.zone);
  }

  get showUnavailableProducts(): boolean {
    return this.zone?.showUnavailableProducts ?? false;
  }

  get isVisible(): boolean {
    // Needs both the zone's items and loaded offers, so the bar stays hidden until the first
    // preview has arrived.
    return this.zoneData.length > 0 && this.fState.previewOffers.length > 0;
  }

  /** Each screen's bar asks; the same products are loaded once. A failure keeps the earlier ones. */
  async loadPreviewOffers(): Promise<void> {
    const items = this.zoneData.slice(0, PREVIEW_SIZE);
    // The joined ids of the first four items serve as the key, so a change in their order loads
    // again, while a change further down the list doesn't.
    const wanted = items.map(({ erpId }) => erpId).join();
    if (wanted === this.fPreviewed) return;
    // Set before the wait, so another bar that asks in the meantime returns at the check above
    // instead of sending a second request.
    this.fPreviewed = wanted;
    const isLatest = this.fPreviews.begin();
    try {
      const offers = await this.gSDKDynamicZoneService.getGQLSDKProducts(items, 'LAST_VIEWED');
      // An answer that was overtaken by a later request is dropped, so a slow one can't replace
      // newer offers.
      if (isLatest()) this.fState.previewOffers = offers;
    } catch (error) {
      this.gLogger.warn(`${TAG}:loadPreviewOffers`, 'Cannot load offers', error);
      // Forgetting the key lets the next call try again. An overtaken request must not do this,
      // since the key already belongs to its successor.
      if (isLatest()) this.fPreviewed = '';
    }
  }

  /** With `isQuiet` those that are shown stay meanwhile. False after a failure. */
  loadOffers({ isQuiet = false } = {}): Promise<boolean> {
    // Emptied at once on a normal load, so the drawer doesn't show old offers while it waits.
    if (!isQuiet) this.fState.offers = [];
    const zones = this.gSDKDynamicZoneService;
    return this.fLists.tryLoad(
      `${TAG}:loadOffers`,
      () => zones.getGQLSDKProducts(this.zoneData, 'SYNERISE_OFFER_SIMPLE', BOX_BLOCKS),
      (offers) => (this.fState.offers = offers),
      { message: 'Cannot load offers', isQuiet },
    );
  }

  /** Unless its page is the one in front. */
  async openOffer({ product_id: productId, name: productName }: Offer, viewStack: ViewStackInstance): Promise<void> {
    // Does nothing if the product is already in front, which saves the customer a second copy of
    // the same page on the stack.
    if (productId !== this.fProductInFront) await viewStack.push(ViewName.PRODUCT_SHOW, { productId, productName });
  }

  toggleCollapsed(): void {
    this.fState.isCollapsed = !this.fState.isCollapsed;
  }

  openDrawer(viewStack: ViewStackInstance): void {
    // Set before the drawer opens, so its links have a stack to open on from the moment it is
    // shown.
    this.activeDrawerViewStack = viewStack;
    this.fState.isDrawerOpen = true;
  }

  closeDrawer(): void {
    this.fState.isDrawerOpen = false;
    this.activeDrawerViewStack = null;
  }

  @OnEvent(VirtualPageViewEvent)
  onVirtualPageView({ viewName, context }: VirtualPageViewEvent): void {
    // Any other view gives undefined, which clears the remembered product once the customer moves
    // on from its page.
    const offer = viewName === ViewName.PRODUCT_SHOW ? (context?.additionalData.offer as Offer | undefined) : undefined;
    this.fProductInFront = offer?.product_id;
  }
}
