import { ApiError } from '@/api/ApiError';
import { injectLater, type Later } from '@/framework/app/injectLater';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { UAInteractionEvent } from '@/services/analytics/events';
import { Analytics } from '@/services/analytics/identifiers';
import type { UserTimingService } from '@/services/analytics/timing/UserTimingService';
import type { CartStepperService } from '@/services/checkout/CartStepperService';
import { Checkout } from '@/services/checkout/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { Order } from '@/services/order/identifiers';
import type { MarketplaceStepperValidator } from '@/services/order/summary/MarketplaceStepperValidator';
import type { CartService } from '../CartService';
import { CartErrorCode } from '../contract/constants';
import { CartErrorMessageEvent } from '../contract/events';
import { Cart } from '../identifiers';
import { isSessionLost, isToldByStep, plainReasonOf } from './refusals';
import { shopOnlyRecordOf } from '../lines/shopOnlyRecordOf';

/** What can only be put right among the lines. */
const BACK_TO_CART: string[] = [
  CartErrorCode.ERROR_REDIRECT,
  CartErrorCode.ERROR_VALIDATE,
  CartErrorCode.OZG_NO_STOCK,
  CartErrorCode.CART_ITEM_NO_STOCK,
  CartErrorCode.MISSING_REQUIRED_SERVICE,
  CartErrorCode.INCOMPATIBLE_ITEMS_IN_CART,
  CartErrorCode.COMBINED_CART_VALIDATION,
];

/** Said in place of the platform's message. */
const OWN_MESSAGES: Record<string, string | undefined> = {
  [CartErrorCode.ACCOUNT_PLUS_STILL_ACTIVE]: 'Checkout.summary.accountPlusStillActive.content',
  [CartErrorCode.DISALLOW_OFFERS_WITH_OZG_TRANSPORT_CONFLICT]:
    'Cart.precart.conflictModal.content.ozgTransportConflict',
  [CartErrorCode.MISSING_CONSENTS]: '',
};

/** Nobody knows whether it was done. */
const UNANSWERED = 'Cart.error.unanswered';

/** Turns an error of the cart into what the customer reads, and the step at which they read it. */
export class CartErrorService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Analytics.UserTimingService) readonly gUserTimingService!: UserTimingService;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Checkout.CartStepperService) readonly gCartStepperService!: CartStepperService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @injectLater('Order', Order.MarketplaceStepperValidator) readonly gValidator!: Later<MarketplaceStepperValidator>;

  @Reactive() private fState = { isOpen: false, isUnanswered: false, message: '', errorCode: '', orderNumber: '' };

  /** The message that the customer is being shown. It is kept here, so that a drawer that loads later finds it. */
  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  @OnEvent(CartErrorMessageEvent)
  onErrorMessage({ message, isUnanswered = false, errorCode = '', orderNumber = '' }: CartErrorMessageEvent): void {
    if (!message) return;
    this.fState = { isOpen: true, isUnanswered, message, errorCode, orderNumber };
    const impression = { event: 'UAEventNonInteraction', eventaction: 'Osobne zamówienie | impress' };
    this.gEvents.publish(UAInteractionEvent, { ...impression, eventcategory: 'MojeKonto' });
  }

  dismiss(): void {
    this.fState.isOpen = false;
  }

  /** True when the error is settled without a message: by a flag that a screen shows, or by going back. */
  async route(error: unknown): Promise<boolean> {
    const { type, code = '', message = '', data } = error as Partial<ApiError>;
    const details = (data ?? {}) as { error_code?: string };
    const isOnCart = this.gCartStepperService.currentView === ViewName.CART;
    this.gLogger.warn('CartService:handleError', `Cart error type: ${type}, code = ${code}`);
    if (isSessionLost(error)) return true;

    switch (code) {
      case CartErrorCode.AVAILABILITY_CHANGED_TO_PRODUCT_ONLY_IN_STORE:
        this.gEvents.publish(UAInteractionEvent, shopOnlyRecordOf(error));
        this.goBackTo(ViewName.CART);
        return true;
      case CartErrorCode.CALENDAR_HAS_BEEN_CHANGED:
        this.gValidator.current?.setSummaryCalendarError(true);
        return true;
      case CartErrorCode.BLACKLIST:
        this.gCartService.patchState({ isSummaryConfirmBlackListError: true });
        this.goBackTo(ViewName.CART);
        return true;
      case CartErrorCode.SELECTED_POS_UNAVAILABLE:
        if (!isOnCart) this.goBackTo(ViewName.CART_TRANSPORT);
        break;
      case CartErrorCode.MISSING_CONSENTS:
        this.gCartService.patchState({ isSummaryConfirmCartMissingConsentsError: true });
    }
    if (isToldByStep(error as Error) && !plainReasonOf(error, this.gTranslationService)) return true;

    if (!isOnCart && BACK_TO_CART.includes(code)) this.goBackTo(ViewName.CART);
    if (message.includes('Cart Limitation:')) {
      this.gCartService.patchState({ isSummaryConfirmCartLimitationError: true });
      // Only the cart's own page shows the flag.
      if (isOnCart && this.gMainTabsService.state.activeTab === TabNames.TAB_CART) return true;
    }
    const isOutdated = details.error_code === CartErrorCode.INVALID_CART_VERSION;
    if (isOutdated) this.goBackTo(ViewName.CART);
    const text = isOutdated ? 'tkz.cart.info.invalid_version_cart_changed' : this.messageOf(error, code);
    const isUnanswered = text === UNANSWERED;
    this.gEvents.publish(CartErrorMessageEvent, {
      message: this.gTranslationService.translate(text),
      errorCode: code,
      isUnanswered,
    });
    return false;
  }

  private messageOf(error: unknown, code: string): string {
    if (code === CartErrorCode.DISALLOW_OTHER_AVAIL_IN_CART) {
      return this.gCartService.canAddToWishList
        ? 'Cart.precart.conflictModal.content'
        : 'Cart.precart.conflictModal.content.productOnWishList';
    }
    const general = error instanceof ApiError && !error.isNotDone ? UNANSWERED : 'Cart.error.general';
    return OWN_MESSAGES[code] ?? (plainReasonOf(error, this.gTranslationService) || general);
  }

  private goBackTo(viewName: string): void {
    this.gUserTimingService.resetAllCartNavigationTimingMeasure();
    this.gCartStepperService.goBackTo(viewName);
  }
}
