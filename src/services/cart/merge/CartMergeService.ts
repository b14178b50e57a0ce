import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Busy } from '@/framework/utils/requests/Busy';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import { Analytics } from '@/services/analytics/identifiers';
import type { UserTimingService } from '@/services/analytics/timing/UserTimingService';
import type { CartStepperService } from '@/services/checkout/CartStepperService';
import { Checkout } from '@/services/checkout/identifiers';
import { CustomerLeftEvent } from '@/services/customer/events';
import { ViewName } from '@/services/navigation/viewNames';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import type { CartMergeRepository } from './CartMergeRepository';
import type { CartService } from '../CartService';
import { CartMergeStrategy } from '../contract/constants';
import { CartMergeRequiredEvent } from '../contract/events';
import { Cart } from '../identifiers';

/** An order is being paid there: its cart is gone, and no question may come between. */
const PAYING_VIEWS: string[] = [ViewName.CART_CONFIRMATION, 'Order:PaymentRedirect'];

/** Brings the cart of the customer's last visit together with the one that they filled before logging in. */
export class CartMergeService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Analytics.UserTimingService) readonly gUserTimingService!: UserTimingService;
  @inject(Cart.CartMergeRepository) readonly gCartMergeRepository!: CartMergeRepository;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Checkout.CartStepperService) readonly gCartStepperService!: CartStepperService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  @Reactive() private fState = { isBusy: false, isOpened: false, isCheckout: false };

  private readonly fBusy = new Busy((isBusy) => (this.fState.isBusy = isBusy));

  /** `isOpened`: the customer is being asked; `isCheckout`: on their way to an order. */
  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** Asks the customer only when both carts hold something. Never fails: a login doesn't depend on it. */
  async mergeAfterLogin(isCheckout = false): Promise<void> {
    try {
      const [isRemembered] = await repeatIfLost(() => Promise.all([this.checkCart(), this.gCartService.setSummary()]));
      const hasItems = this.gCartService.count > 0;
      if (isRemembered && hasItems) await this.gEvents.trigger(CartMergeRequiredEvent, { isCheckout });
      else if (isRemembered) await this.restore().catch((error: unknown) => this.tellNotRestored(error));
      else if (hasItems) await this.mergeCart(CartMergeStrategy.USE_CURRENT);
    } catch (error) {
      this.gLogger.warn('CartMergeService:mergeAfterLogin', 'Cannot merge carts.', error);
    }
  }

  async restoreAfterRegistration(): Promise<void> {
    await this.restore().catch((error: unknown) =>
      this.gLogger.warn('CartMergeService:restoreAfterRegistration', 'Cannot merge carts.', error),
    );
  }

  async checkCart(): Promise<boolean> {
    const answer = await this.fBusy.during(() => this.gCartMergeRepository.checkCart());
    return Boolean(typeof answer === 'object' ? answer?.exists : answer);
  }

  async mergeCart(strategy: CartMergeStrategy): Promise<void> {
    await this.fBusy.during(() => this.gCartMergeRepository.mergeCart(strategy));
  }

  /** Drops the remembered cart. */
  deleteCarts(): Promise<void> {
    return this.fBusy.during(() => this.gCartMergeRepository.deleteCarts());
  }

  @OnEvent(CartMergeRequiredEvent)
  onModalOpen({ isCheckout }: CartMergeRequiredEvent): void {
    if (PAYING_VIEWS.includes(this.gCartStepperService.currentView)) return;
    if (isCheckout) this.gUserTimingService.cancelMeasure('APP_MARKETPLACE_CART_MOVE_LOGIN_TO_TRANSPORT');
    Object.assign(this.fState, { isOpened: true, isCheckout });
  }

  @OnEvent(CustomerLeftEvent)
  close(): void {
    this.fState.isOpened = false;
  }

  private tellNotRestored(error: unknown): never {
    this.gSnackbarService.error({ message: this.gTranslationService.translate('Cart.Merge.Failed') });
    throw error;
  }

  private async restore(): Promise<void> {
    await this.mergeCart(CartMergeStrategy.RESTORE_PREVIOUS);
    await this.gCartService.refresh();
    // Who looks at the cart saw an empty one, for which nothing else was loaded.
    void this.gCartService.reloadCartAdditionals();
  }
}
