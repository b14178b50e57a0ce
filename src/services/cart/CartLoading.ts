import { injectLater, type Later } from '@/framework/app/injectLater';
import { FrontReadyEvent, ResumeApplicationEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Busy } from '@/framework/utils/requests/Busy';
import type { CartStepperService } from '@/services/checkout/CartStepperService';
import type { CheckoutService } from '@/services/checkout/CheckoutService';
import { Checkout } from '@/services/checkout/identifiers';
import type { StepErrorService } from '@/services/checkout/StepErrorService';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { OrderStorageKey } from '@/services/order/contract/storageKeys';
import { Order } from '@/services/order/identifiers';
import type { MarketplaceStepperValidator } from '@/services/order/summary/MarketplaceStepperValidator';
import type { MarketplaceSummaryService } from '@/services/order/summary/MarketplaceSummaryService';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import type { ApplePayService } from '@/services/orderPayment/wallets/ApplePayService';
import { ProductServices } from '@/services/productServices/identifiers';
import type { ServicesService } from '@/services/productServices/ServicesService';
import type { CartGratisService } from '@/services/promotions/CartGratisService';
import { Promotions } from '@/services/promotions/identifiers';
import { UIAlertType } from '@/services/ui/enums';
import { PullToRefreshEvent } from '@/services/ui/events';
import type { CartRepository } from './CartRepository';
import { CartState } from './CartState';
import { CartLocation, CartType } from './contract/constants';
import { CartLoadedEvent, MarketplaceCartsLoadedEvent } from './contract/events';
import { Cart } from './identifiers';
import type { CartSummaryData } from './contract/records';

/** The second layer of `CartService`: reading the cart. It is always read for the step that the checkout is at. */
export abstract class CartLoading extends CartState {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Cart.CartRepository) readonly gCartRepository!: CartRepository;
  @inject(Checkout.CartStepperService) readonly gCartStepperService!: CartStepperService;
  @inject(Checkout.CheckoutService) readonly gCheckoutService!: CheckoutService;
  @inject(Checkout.StepErrorService) readonly gStepErrorService!: StepErrorService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(Promotions.CartGratisService) readonly gCartGratisService!: CartGratisService;
  @injectLater('Order', Order.MarketplaceSummaryService) readonly gSummaryService!: Later<MarketplaceSummaryService>;
  @injectLater('Order', Order.MarketplaceStepperValidator) readonly gValidator!: Later<MarketplaceStepperValidator>;
  @injectLater('OrderPayment', OrderPayment.ApplePayService) readonly gApplePayService!: Later<ApplePayService>;
  @injectLater('ProductServices', ProductServices.ServicesService) readonly gServicesService!: Later<ServicesService>;

  private readonly fLoading = new Busy((isOn) => (this.fState.isLoadCartLoading = isOn));
  private readonly fReloading = new Busy((isOn) => (this.fState.isReloadCartLoading = isOn));
  /** What the customer left the cart with, until it is read again after their return. */
  protected fLeft: { total: number; choices: string } | null = null;

  /** After a write. The cart is busy until it is read, and then those are told who follow a reload. */
  async refresh(withAlerts = true): Promise<void> {
    this.fLeft = null;
    this.patchState({ shared: false });
    await this.whileBusy(() => this.fReloading.during(() => this.reloadCartStepData(true, withAlerts)));
  }

  /** A given summary is taken in place of the platform's. */
  async reloadCart({ summary }: { summary?: CartSummaryData } = {}): Promise<void> {
    if (!summary) return this.refresh();
    this.patchState({ shared: false });
    await this.whileBusy(async () => this.gCurrentCart.takeOwnCart(summary));
  }

  reloadCartWithCallback(): Promise<void> {
    return this.refresh();
  }

  /** Only a load for a location is announced. */
  async loadCart(location?: CartLocation): Promise<void> {
    const wasOnlyPrivate = this.isOnlyPrivateOrder;
    await this.fLoading.during(() => this.setSummary());
    if (location === CartLocation.CALENDAR && wasOnlyPrivate) this.keepOnlyPrivate();
    const loadServices = location !== CartLocation.LIST;
    if (location) this.gEvents.publish(CartLoadedEvent, { cartType: CartType.MAIN_CART, loadServices });
  }

  /** Only the summary's service can explain an empty cart by an order that was on its way when the phone ended it. */
  @OnEvent(FrontReadyEvent)
  async loadFirstCart(): Promise<void> {
    if (this.gUserStorage.get(OrderStorageKey.UNANSWERED)) await this.gSummaryService.get().catch(() => undefined);
    await this.loadCartForEvent();
  }

  @OnEvent(ResumeApplicationEvent)
  async loadCartOnReturn(): Promise<void> {
    const { total } = this.gMarketPlaceCartService.cartTotalSummary;
    if (!this.isEmptyCart) this.fLeft ??= { total, choices: this.choices };
    await this.loadCartForEvent();
  }

  /** A gift card, a code or a price may have ended meanwhile, and the way on would charge more without a word. */
  @OnEvent(MarketplaceCartsLoadedEvent)
  async tellOfRise(): Promise<void> {
    const left = this.fLeft;
    this.fLeft = null;
    if (!left || left.choices !== this.choices) return;
    if (this.gMarketPlaceCartService.cartTotalSummary.total <= left.total) return;
    if (this.gValidator.current?.state.commonError) return;
    const { currentView } = this.gCartStepperService;
    await this.gStepErrorService.setErrorAlert('Marketplace.Cart.Dearer', UIAlertType.WARNING, currentView);
  }

  async loadCartForEvent(): Promise<void> {
    await this.reloadCartStepData(false, true, true);
    if (this.gCartStepperService.currentView === ViewName.CART_CONFIRMATION) return;
    this.gEvents.publish(CartLoadedEvent, { cartType: CartType.MAIN_CART });
  }

  /** The cart's own screens reload by themselves. */
  @OnEvent(PullToRefreshEvent)
  handlePullToRefreshEvent(): void {
    if (this.gMainTabsService.state.activeTab !== TabNames.TAB_CART) void this.loadCartForEvent();
  }

  /** The guest who stays has a cart of their own. */
  @OnEvent(CustomerLeftEvent)
  onCustomerLeft(): void {
    this.fLeft = null;
    this.resetState();
    this.gCurrentCart.forget();
    void this.loadCartForEvent();
  }

  /** A look at the cart that follows no change: nobody has to do anything about it. */
  async setSummary(callback?: () => Promise<unknown>): Promise<void> {
    await Promise.all([callback?.(), this.reloadCartStepData(false)]);
  }

  /** The summary has more to read than the cart. */
  async reloadCartStepData(isTold = true, withAlerts = true, isQuiet = false): Promise<void> {
    if (this.currentLocation === CartLocation.SUMMARY) await (await this.gSummaryService.get()).loadData();
    else await this.gCurrentCart.refresh({ isTold, withAlerts, isQuiet });
  }

  loadAlerts(): Promise<void> {
    return this.gCurrentCart.loadAlerts();
  }

  /** What the lines show beside themselves. An empty cart has nothing of it, and no write has to wait for it. */
  @OnEvent(CartLoadedEvent)
  async reloadCartAdditionals({ loadServices = true }: CartLoadedEvent = {}): Promise<void> {
    if (this.isEmptyCart) return;
    try {
      await Promise.all([
        loadServices && this.gServicesService.get().then((services) => services.loadCartServices()),
        this.gApplePayService.current?.checkApplePayAvailability(),
        this.gCartGratisService.getGratisInfo(),
        this.gCheckoutService.loadAllAdditionalForCartOffer(),
      ]);
    } catch (error) {
      this.gLogger.warn('Cart:CartService.reloadCartAdditionals()', 'Cannot load cart content.', error);
    }
  }

  /** What may change a sum without surprising the customer, beside the writes that end in `refresh`. */
  private get choices(): string {
    const { paymentIds, transportIds } = this.gMarketPlaceCartService;
    return JSON.stringify([this.currentLocation, paymentIds, transportIds]);
  }

  /** The answer for the delivery day doesn't know of the restriction. */
  private keepOnlyPrivate(): void {
    const { summary } = this.fState;
    if (!summary) return;
    const _embedded = { ...summary._embedded, only_private_order: true };
    this.gCurrentCart.takeOwnCart({ ...summary, _embedded }, false);
  }
}
