import { injectLater, type Later } from '@/framework/app/injectLater';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Analytics } from '@/services/analytics/identifiers';
import type { UserTimingService } from '@/services/analytics/timing/UserTimingService';
import { CartLocation, MarketplaceCartErrorCode } from '@/services/cart/contract/constants';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartRepository } from '@/services/cart/MarketPlaceCartRepository';
import type { CurrentCart } from '@/services/cart/CurrentCart';
import type { StepErrorData } from '@/services/cart/contract/records';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { Order } from '@/services/order/identifiers';
import type { MarketplaceStepperValidator } from '@/services/order/summary/MarketplaceStepperValidator';
import { UIAlertType } from '@/services/ui/enums';
import type { CartStepperService } from './CartStepperService';
import { Checkout } from './identifiers';
import { viewOfLocation } from './contract/steps';

const REASONS = 'Marketplace.Cart.StepValidation';

/** Sends the customer back to the step that the platform names, and leaves the reason there. */
export class StepErrorService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Analytics.UserTimingService) readonly gUserTimingService!: UserTimingService;
  @inject(Cart.CurrentCart) readonly gCurrentCart!: CurrentCart;
  @inject(Cart.MarketPlaceCartRepository) readonly gMarketPlaceCartRepository!: MarketPlaceCartRepository;
  @inject(Checkout.CartStepperService) readonly gCartStepperService!: CartStepperService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @injectLater('Order', Order.MarketplaceStepperValidator) readonly gValidator!: Later<MarketplaceStepperValidator>;

  /** A step that is refused again while it is being read again stays failed. */
  private fIsRetrying = false;

  async route({ to_step: step, need_recalculate: recalculate, error_code: code }: StepErrorData): Promise<void> {
    if (code === MarketplaceCartErrorCode.CART_EMPTY) return this.goTo(CartLocation.LIST);
    const isRecalculated = Boolean(recalculate) && !this.fIsRetrying && (await this.recalculate());
    const type = isRecalculated ? UIAlertType.INFO : UIAlertType.ERROR;
    if (step) {
      const isHere = this.gCurrentCart.location === step;
      // The view that it leads to loads the cart when it is shown, and that load must find the reason.
      const reason = recalculate && !isRecalculated ? 'other' : code;
      await this.setErrorAlert(`${REASONS}.${reason}`, type, viewOfLocation(step));
      await (isHere ? this.retry() : this.goTo(step));
    } else if (recalculate && (await this.retry()) && isRecalculated) {
      const key = `${REASONS}.${MarketplaceCartErrorCode.CART_REQUIRE_RECALCULATE}`;
      await this.setErrorAlert(key, type, ViewName.CART_PAYMENT);
    }
  }

  /** A reason that has no text is told in general words. */
  async setErrorAlert(key: string, type: UIAlertType, place: string): Promise<void> {
    try {
      const validator = await this.gValidator.get();
      const isUnknown = key.startsWith(REASONS) && this.gTranslationService.translate(key) === key;
      const error = isUnknown ? 'Marketplace.Cart.StepValidation.other' : key;
      validator.setCommonError({ error, type, place, displayed: false });
    } catch (error) {
      this.gLogger.warn('StepErrorService:setErrorAlert', 'Cannot show the reason.', error);
    }
  }

  /** A reason outlives the first load after it was set, and goes with the second. Loads behind another tab don't count. */
  ageError(): void {
    if (this.gMainTabsService.state.activeTab !== TabNames.TAB_CART) return;
    const validator = this.gValidator.current;
    const error = validator?.state.commonError;
    if (error) validator.setCommonError(error.displayed ? null : { ...error, displayed: true });
  }

  /** False when the prices are still the old ones, so that nobody calls them new. */
  private async recalculate(): Promise<boolean> {
    try {
      await this.gMarketPlaceCartRepository.recalculateCarts();
      return true;
    } catch (error) {
      this.gLogger.warn('MarketPlaceCartService:recalculateCarts', 'Cannot recalculate carts.', error);
      return false;
    }
  }

  /** True when the step could be read this time. */
  private async retry(): Promise<boolean> {
    if (this.fIsRetrying) return false;
    this.fIsRetrying = true;
    try {
      await this.gCurrentCart.refresh();
      return !this.gCurrentCart.state.isError;
    } finally {
      this.fIsRetrying = false;
    }
  }

  private goTo(step: CartLocation): void {
    this.gUserTimingService.resetAllCartNavigationTimingMeasure();
    void this.gCartStepperService.navigateToView(viewOfLocation(step));
  }
}
