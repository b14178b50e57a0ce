/*
 * Decides whether a campaign's drawer interrupts the customer on the way out of the cart, and
 * holds what that drawer shows. A visit has to start with beginVisit, which resets the flag that
 * offer sets. offer then asks the zone, checks the answer against the cart snapshot, opens the
 * drawer and publishes the impression; false tells the caller to carry on. close hides the drawer
 * but leaves the flag set, so the next offer in the same visit returns false.
 */
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { PromotionImpressionEvent, PromotionImpressionsFlushEvent } from '@/services/analytics/events';
import type { CartSnapshotService } from '@/services/cart/merge/CartSnapshotService';
import { Cart } from '@/services/cart/identifiers';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { SDK } from '@/services/sdk/identifiers';
import type { SDKDynamicZoneService } from '@/services/sdk/zones/SDKDynamicZoneService';
import { DynamicZoneId } from '@/services/sdk/zones/zoneIds';
import { Recommendations } from './identifiers';
import type { CartDrawerData } from './records';
import type { SyneriseCartEventsService } from './SyneriseCartEventsService';

const TAG = 'MarketplaceIndex:handleNavigationChange';

/** The offer that a campaign may make once in each visit of the cart, when the customer wants to go on. */
export class CartCampaignService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Cart.CartSnapshotService) readonly gCartSnapshotService!: CartSnapshotService;
  @inject(Recommendations.SyneriseCartEventsService) readonly gCartEvents!: SyneriseCartEventsService;
  @inject(SDK.SDKDynamicZoneService) readonly gSDKDynamicZoneService!: SDKDynamicZoneService;

  @OfCustomer() @Reactive() private fState = {
    syneriseDrawerOpened: false,
    syneriseData: null as CartDrawerData | null,
  };
  private fWasShown = false;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get showNewSyneriseDrawer(): boolean {
    // Depends on the data alone, not on whether the drawer is open: close keeps syneriseData, so
    // this stays true after it.
    return Boolean(this.fState.syneriseData?.skuData?.length);
  }

  beginVisit(): void {
    this.fWasShown = false;
  }

  /** False when there is nothing to offer, and the customer goes on. */
  offer(): boolean {
    // Once shown, the campaign isn't asked again, so neither its callback nor the snapshot update
    // runs for the rest of the visit.
    const data = this.fWasShown ? null : this.askCampaign();
    if (!data || Object.keys(data).length === 0) return false;
    // A list of SKUs is enough by itself. Without one, the answer must name a product by both id
    // and index, and its service must pass isServiceKnown.
    if (!data.skuData?.length && !(data.productId && data.productIndex && this.isServiceKnown(data))) {
      this.gLogger.warn(TAG, 'No service or product index');
      return false;
    }
    this.gCartEvents.clearSelectedServices();
    // Set after the checks, so an answer that was turned down leaves the campaign free to make an
    // offer on the next attempt.
    this.fWasShown = true;
    this.fState = { syneriseDrawerOpened: true, syneriseData: data };
    this.trackOffer(data);
    return true;
  }

  close(): void {
    this.fState.syneriseDrawerOpened = false;
  }

  /** An older campaign may name a service that the shop no longer sells with the product. */
  private isServiceKnown({ productIndex, serviceIndex }: CartDrawerData): boolean {
    // A campaign that names no service has nothing to check and passes.
    if (!serviceIndex) return true;
    // A product that isn't in the snapshot yields two empty lists, so a service named for it
    // counts as unknown.
    const { services = [], servicesV2 = [] } = this.lineOf(productIndex) ?? {};
    return services.some(({ sku }) => sku === serviceIndex) || servicesV2.some((it) => it.erp_index === serviceIndex);
  }

  private lineOf(productIndex?: string) {
    return this.gCartSnapshotService.cartItemsForSynerise.find(({ sku }) => sku === productIndex);
  }

  private trackOffer({ productIndex, serviceIndex, gtm = {} }: CartDrawerData): void {
    const line = this.lineOf(productIndex);
    const id =
      line?.services.find(({ sku }) => sku === serviceIndex)?.offerId ??
      line?.servicesV2?.find((it) => it.erp_index === serviceIndex)?.id;
    // An offer whose service can't be matched to a cart line is still shown, but it publishes no
    // impression.
    if (!id) return;
    const { promotion_name: name = '', creative_name: position = '' } = gtm;
    const creative = gtm.creative_show_drawer ?? 'Wyświetlenie sugestii dodania usługi';
    this.gEvents.publish(PromotionImpressionEvent, { id: Number(id), name, position, creative });
    this.gEvents.publish(PromotionImpressionsFlushEvent);
  }

  /** For the cart as it is now. A campaign's mistake never stands between the customer and the checkout. */
  private askCampaign(): CartDrawerData | null {
    const zone = this.gSDKDynamicZoneService.getZone<CartDrawerData>(DynamicZoneId.CART_DRAWER);
    // A zone without a callback offers the data it already holds.
    if (!zone?.callback) return zone?.data ?? null;
    try {
      // Must precede the callback, which gets no arguments and so can't be handed the cart. lineOf
      // later searches the same snapshot, so the checks and the tracking see these lines too.
      this.gCartSnapshotService.setCartForSynerise();
      // The answer is also kept on the zone, where other readers of its data find it.
      return (zone.data = zone.callback());
    } catch (error) {
      this.gLogger.warn(TAG, 'The campaign of the cart failed', error);
      return null;
    }
  }
}
