/*
 * Translates what customers do in the shop, from viewing pages and products to wish list, cart and
 * checkout, into advertising events. Each handler picks a name and the values that go with it, and
 * send adds who the visitor is and publishes an AppsFlyerLogEvent. AppsFlyerService takes it from
 * there and decides by the consent whether it goes out. The purchase itself is reported by
 * AppsFlyerCheckoutController.
 */
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { AddToCartTrackingEvent } from '@/services/cart/contract/events';
import { CheckoutStepTrackingEvent } from '@/services/checkout/contract/events';
import { VirtualPageViewEvent } from '@/services/navigation/events';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { ViewName } from '@/services/navigation/viewNames';
import { getOfferEan, getOfferItemId } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import { WishListAddEvent } from '@/services/wishList/events';
import { AppsFlyerLogEvent, ProductViewTrackingEvent } from '../events';
import { Analytics } from '../identifiers';
import type { VisitorService } from '../VisitorService';
import { ShownPages } from './ShownPages';
import type { GTMCartHelper } from './tagManager/GTMCartHelper';
import type { GTMHelper } from './tagManager/GTMHelper';
import { formatPriceAsFloat } from './tagManager/itemValues';

/**
 * Views that aren't listed report nothing. The value type includes undefined, so that the compiler
 * demands a check after the lookup.
 */
const PAGE_VIEWS: Record<string, string | undefined> = {
  [ViewName.HOME]: 'af_homepage_view',
  [ViewName.CATEGORIES]: 'af_category_view',
  [ViewName.PRODUCT_LIST]: 'af_listing_view',
};

/** Tells those who placed advertisements how customers go on through the shop. */
export class AppsFlyerGlobalController {
  @inject(Analytics.GTMCartHelper) readonly gGTMCartHelper!: GTMCartHelper;
  @inject(Analytics.GTMHelper) readonly gGTMHelper!: GTMHelper;
  @inject(Analytics.VisitorService) readonly gVisitorService!: VisitorService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  /**
   * Kept for the life of the controller, since whether a page is new can be judged only against
   * the views before it.
   */
  private readonly fPages = new ShownPages();

  @OnEvent(AddToCartTrackingEvent)
  sendAddToCart({ product: { offer, amount } }: AddToCartTrackingEvent): void {
    this.send('af_add_to_cart', { ...this.describe(offer), af_quantity: amount });
  }

  @OnEvent(ProductViewTrackingEvent)
  sendContentViewEvent({ offer }: ProductViewTrackingEvent): void {
    this.send('af_content_view', this.describe(offer));
  }

  @OnEvent(WishListAddEvent)
  sendAddToWishlist({ offer }: WishListAddEvent): void {
    this.send('af_add_to_wishlist', this.describe(offer));
  }

  @OnEvent(CheckoutStepTrackingEvent)
  sendInitiatedCheckout({ cartType }: CheckoutStepTrackingEvent): void {
    // Steps through any other kind of cart aren't reported.
    if (cartType !== 'MAIN_CART') return;
    // The step comes from the helper, not from the event. Step 1 is the start of the checkout and
    // has a name of its own; step 2 gives 'af_checkout_step' with step '2', as text; anything
    // below 1 sends nothing.
    const step = this.gGTMCartHelper.getCheckoutStep();
    if (step === 1) this.send('af_initiated_checkout', { af_currency: 'PLN' });
    else if (step > 1) this.send('af_checkout_step', { af_currency: 'PLN', step: String(step) });
  }

  @OnEvent(VirtualPageViewEvent)
  sendPageViewEvents(view: VirtualPageViewEvent): void {
    const eventName = PAGE_VIEWS[view.viewName];
    // isNew is asked first, so it also hears of views that have no event name. With the operands
    // swapped it would miss those, and would judge the next view without knowing of them.
    if (this.fPages.isNew(view, this.gMainTabsService) && eventName) this.send(eventName, {});
  }

  /**
   * The values shared by the product events. Adding to the cart puts the quantity on top, as the
   * only one of them that has it.
   */
  private describe(offer: Offer): Record<string, unknown> {
    return {
      af_price: formatPriceAsFloat(offer.price_gross),
      af_content: String(getOfferEan(offer)),
      af_content_id: getOfferItemId(offer),
      af_content_type: this.gGTMHelper.getItemCategory(offer),
      af_currency: 'PLN',
    };
  }

  private send(eventName: string, value: Record<string, unknown>): void {
    // Read anew for each event, so that an id that changes in the meantime is picked up.
    const { clientId: user_id, uuid } = this.gVisitorService;
    // The ids are spread in last and would win over values of the same name. The visitor's
    // clientId goes out as user_id, as it does with a purchase.
    this.gEvents.publish(AppsFlyerLogEvent, { data: { eventName, eventValue: { ...value, user_id, uuid } } });
  }
}
