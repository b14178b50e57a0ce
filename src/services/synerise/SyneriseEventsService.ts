/*
 * Turns events of the app into records for the recommendation service and into SDK events for page
 * scripts. Most handlers only shape a payload and pass it to the shared sender. Page visits take
 * another path: old listeners are cleared, the new visit is dispatched, and the runtime is then
 * marked ready. The service also remembers the trail of categories between visits, so the details
 * of one page can depend on the pages before it.
 */
import { injectLater, type Later } from '@/framework/app/injectLater';
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import { PromoCodeCopiedEvent } from '@/services/analytics/events';
import { Analytics } from '@/services/analytics/identifiers';
import type { UAEventsGlobalHelper } from '@/services/analytics/listeners/tagManager/UAEventsGlobalHelper';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import { CouponCopiedEvent, CouponsViewedEvent } from '@/services/coupons/events';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Customer } from '@/services/customer/identifiers';
import { DynamicFormSendEvent } from '@/services/forms/events';
import { PasswordChangedEvent, PasswordResetRequestedEvent } from '@/services/login/events';
import { ViewName } from '@/services/navigation/viewNames';
import { PrecartOpenEvent } from '@/services/precart/events';
import { getOfferAttribute, getOfferItemId } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import { SDK } from '@/services/sdk/identifiers';
import { SDKEventName } from '@/services/sdk/records';
import type { SDKEventService } from '@/services/sdk/SDKEventService';
import type { SDKRuntimeService } from '@/services/sdk/zones/SDKRuntimeService';
import { PageVisitedEvent, SyneriseUserSwitchedEvent, SyneriseUserSwitchingEvent, type UserSwitch } from './events';
import { formRecordOf } from './formRecords';
import { Synerise } from './identifiers';
import type { SyneriseSendEventController } from './SyneriseSendEventController';
import type { SyneriseUserService } from './SyneriseUserService';

/** Tells the recommendation service, and the scripts of the page, what the customer does. */
export class SyneriseEventsService {
  @inject(Analytics.UAEventsGlobalHelper) readonly gUAEventsGlobalHelper!: UAEventsGlobalHelper;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(SDK.SDKEventService) readonly gSDKEventService!: SDKEventService;
  @inject(SDK.SDKRuntimeService) readonly gSDKRuntimeService!: SDKRuntimeService;
  @inject(Synerise.SyneriseSendEventController) readonly gSender!: SyneriseSendEventController;
  @inject(Synerise.SyneriseUserService) readonly gSyneriseUserService!: SyneriseUserService;
  /**
   * The cart may not be there yet, so it is read through current, and cartId is an empty string
   * until then.
   */
  @injectLater('Cart', Cart.CartService) readonly gCartService!: Later<CartService>;

  /** The categories that the customer went through, by their level. */
  private fCategorySteps: string[] = [];

  get cartId(): string {
    return this.gCartService.current?.state.summary?.cart_number ?? '';
  }

  @OnEvent(DynamicFormSendEvent)
  async onDynamicFormSendEvent({ name, data }: DynamicFormSendEvent): Promise<void> {
    // Forms for which formRecordOf gives nothing are skipped without a trace.
    const record = formRecordOf(name, data);
    if (record) await this.gSender.sendEvent('form.send', record.parameters, record.label);
  }

  sendWishListAddEvent(offer: Offer): Promise<void> {
    return this.gSender.sendEvent('product.addToFavorite', this.wishListRecordOf(offer), 'addToFavorite');
  }

  sendWishListRemoveEvent(offer: Offer): Promise<void> {
    return this.gSender.sendEvent('product.removeFromFavorite', this.wishListRecordOf(offer), 'removeFromFavorite');
  }

  @OnEvent(PasswordChangedEvent)
  sendResetChangePasswordEvent(): Promise<void> {
    return this.gSender.sendEvent('form.send', { formType: 'resetChangePassword' }, 'reset change password');
  }

  @OnEvent(PasswordResetRequestedEvent)
  sendResetPasswordEvent({ email }: PasswordResetRequestedEvent): Promise<void> {
    return this.gSender.sendFormData('reset', { email, eventSource: this.gSender.defaultEventSource });
  }

  @OnEvent(SyneriseUserSwitchingEvent)
  @OnEvent(SyneriseUserSwitchedEvent)
  async onContextChange(event: UserSwitch): Promise<void> {
    // Without a previous mail there is nobody to switch from, and the same mail on both sides is
    // no switch, so neither is reported.
    if (!event.previousUserMail || event.previousUserMail === event.switchToUserMail) return;
    // One handler serves both halves of a switch, and the class of the event tells them apart. A
    // full switch therefore sends two records, first for previousUser and then for switchToUser.
    const isBefore = event instanceof SyneriseUserSwitchingEvent;
    const userType = isBefore ? 'previousUser' : 'switchToUser';
    // Before the switch the service still holds the identifier of the old user, so it is left
    // empty rather than sent under the wrong name.
    const switchToUserUUID = isBefore ? '' : this.gSyneriseUserService.syneriseUUID;
    // The order of the spread counts: switchToUserUUID comes last and wins over a member of that
    // name in the event.
    const record = { basket_ID: this.cartId, userType, ...event, switchToUserUUID };
    await this.gSender.sendEvent('context.change', record, 'context.change');
  }

  @OnEvent(PromoCodeCopiedEvent)
  sendPromoCodeEvent({ promoInfo, actionName, label }: PromoCodeCopiedEvent): Promise<void> {
    // The end date loses its dashes and is cut to eight characters, so a value in the form
    // yyyy-mm-ddThh:mm becomes yyyymmdd. A missing code or date is sent as an empty string.
    const parameters = {
      discountCode: promoInfo.code ?? '',
      discountEndDate: promoInfo.date_to?.replaceAll('-', '').slice(0, 8) ?? '',
      placement: this.gUAEventsGlobalHelper.getPageTypeLabel(),
    };
    return this.gSender.sendEvent(actionName, parameters, label);
  }

  @OnEvent(CouponsViewedEvent)
  sendCouponsView({ coupons }: CouponsViewedEvent): Promise<void> {
    return this.gSender.sendEvent('myCoupons.view', { coupons }, 'myCoupons.view');
  }

  @OnEvent(CouponCopiedEvent)
  sendCouponClick({ coupon, isIndividual }: CouponCopiedEvent): Promise<void> {
    return this.gSender.sendEvent('myCoupons.click', { ...coupon, isIndividual }, 'myCoupons.click');
  }

  @OnEvent(PrecartOpenEvent)
  onPrecartOpen(): void {
    this.gSDKEventService.dispatchEvent(SDKEventName.PRECART_OPEN);
  }

  /** The scripts of the page before are dropped; those of this one hear of it whenever they come. */
  @OnEvent(PageVisitedEvent)
  onPageVisited(event: PageVisitedEvent): void {
    const type = SDKEventName.KORVO_PAGE_VISITED;
    try {
      // Clearing has to come before the dispatch below, because the new visit is kept for future
      // listeners under the same type and would otherwise be cleared along with the old one.
      this.gSDKEventService.clearListenerCallbacksForType(type);
      this.gSDKEventService.clearEventFromFutureListeners(type);
      this.gSDKEventService.clearDOMFromScriptArtifactsWithListeners(type);
      const detail = { viewName: event.viewName, url: event.url, path: event.path, ...this.followCategory(event) };
      this.gSDKEventService.dispatchEventForCurrentAndFutureListeners(type, detail);
    } finally {
      // Runs even when a listener or the clearing throws; otherwise the zones would go on waiting
      // for this page. The error itself still travels on to the caller.
      this.gSDKRuntimeService.setPageReadyState(true);
    }
  }

  /**
   * Updates the trail and returns the extra details for the visit. Category screens extend the
   * trail, product lists append their own category to it, product pages use the categories of the
   * offer, and other screens add nothing.
   */
  private followCategory({ viewName, viewParams, context }: PageVisitedEvent): { erpId?: number; category?: string } {
    const { menuItem, category } = viewParams as Record<string, { level?: number; name?: string } | undefined>;
    if (viewName === ViewName.CATEGORY_MENU_ITEM && menuItem?.name) {
      const level = menuItem.level ?? 0;
      // Going back up cuts the deeper steps. With the trail [A, B, C], opening D at level 1 gives
      // [A, D]; a product list of category E then reports "A > D > E".
      this.fCategorySteps[level] = menuItem.name;
      this.fCategorySteps.length = level + 1;
    }
    if (viewName === ViewName.PRODUCT_LIST) {
      // The filter also removes the gaps that appear when a customer enters at a deep level
      // without passing the ones above.
      return { category: [...this.fCategorySteps, category?.name].filter(Boolean).join(' > ') };
    }
    if (viewName !== ViewName.PRODUCT_SHOW) return {};

    const offer = context?.additionalData.offer as Offer | undefined;
    // The categories of the offer are reversed to get the order in which the path is joined.
    const steps = (offer?.categories ?? []).map(({ name }) => name).reverse();
    // A customer who lands directly on a product has no trail, so the offer supplies one for the
    // lists that follow. A trail already walked is left alone.
    if (this.fCategorySteps.length === 0) this.fCategorySteps = steps;
    // A missing or non-numeric attribute gives NaN, which becomes 0.
    return { erpId: Number(getOfferAttribute(offer, 'erp_id')) || 0, category: steps.join(' > ') };
  }

  private wishListRecordOf(offer: Offer) {
    const { profile } = this.gCustomerService.state;
    // The category sent is the first value of this attribute, not one of the offer's categories;
    // those go into the joined list.
    const kind = offer.menu_item_attributes?.find(({ original_name: name }) => name === 'rodzaj');
    // Prices are held in hundredths, so 1999 is sent as "19.99", and a missing price as "0".
    // Customer fields are empty strings when no profile is loaded.
    return {
      categories: (offer.categories ?? []).map(({ name }) => name).join(),
      userEmail: profile?.email ?? '',
      finalUnitPrice: String((offer.price_gross ?? 0) / 100),
      producer: getOfferAttribute(offer, 'producer') ?? '',
      sku: getOfferItemId(offer),
      title: offer.name,
      url: '',
      apiKey: '',
      category: kind?.values?.[0] ?? '',
      tkzClientId: String(profile?.id ?? ''),
      time: String(Date.now()),
    };
  }
}
