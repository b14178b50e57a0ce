import { markRaw } from 'vue';
import { injectLater, type Later } from '@/framework/app/injectLater';
import { FrontReadyEvent, ResumeApplicationEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Busy } from '@/framework/utils/requests/Busy';
import { Latest } from '@/framework/utils/requests/Latest';
import type { CartStepperService } from '@/services/checkout/CartStepperService';
import type { CheckoutService } from '@/services/checkout/CheckoutService';
import { Checkout } from '@/services/checkout/identifiers';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { Order } from '@/services/order/identifiers';
import type { OrderService } from '@/services/order/OrderService';
import type { MarketplaceSummaryService } from '@/services/order/summary/MarketplaceSummaryService';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import type { ApplePayService } from '@/services/orderPayment/wallets/ApplePayService';
import { ProductServices } from '@/services/productServices/identifiers';
import type { ServicesService } from '@/services/productServices/ServicesService';
import type { CartGratisService } from '@/services/promotions/CartGratisService';
import { Promotions } from '@/services/promotions/identifiers';
import { PullToRefreshEvent } from '@/services/ui/events';
import type { CartRepository } from './CartRepository';
import { CartState } from './CartState';
import { CartLocation, CartType } from './constants';
import {
  CartErrorMessageEvent,
  CartLoadedEvent,
  CartLoadFailedEvent,
  CartReloadedEvent,
  CartReloadFinishedEvent,
} from './events';
import { Cart } from './identifiers';
import type { CartSummaryData } from './records';

type Location = CartLocation | null | undefined;

/** The second layer of `CartService`: reading the cart. It is always read for the step that the checkout is at. */
export abstract class CartLoading extends CartState {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Cart.CartRepository) readonly gCartRepository!: CartRepository;
  @inject(Checkout.CartStepperService) readonly gCartStepperService!: CartStepperService;
  @inject(Checkout.CheckoutService) readonly gCheckoutService!: CheckoutService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(Promotions.CartGratisService) readonly gCartGratisService!: CartGratisService;
  @injectLater('Order', Order.MarketplaceSummaryService) readonly gSummaryService!: Later<MarketplaceSummaryService>;
  @injectLater('Order', Order.OrderService) readonly gOrderService!: Later<OrderService>;
  @injectLater('OrderPayment', OrderPayment.ApplePayService) readonly gApplePayService!: Later<ApplePayService>;
  @injectLater('ProductServices', ProductServices.ServicesService) readonly gServicesService!: Later<ServicesService>;

  private readonly fLoading = new Busy((isOn) => (this.fState.isLoadCartLoading = isOn));
  private readonly fReloading = new Busy((isOn) => (this.fState.isReloadCartLoading = isOn));
  private readonly fAlertLoads = new Latest();
  private fIsReloadUntold = false;

  /**
   * Once the cart is free those are told who follow a reload: this waits for them, and no button does. Of their
   * failures the log tells, not the customer.
   */
  override async whileBusy<T>(work: () => Promise<T>): Promise<T> {
    try {
      return await super.whileBusy(work);
    } finally {
      if (!this.fState.isBusy && this.fIsReloadUntold) {
        this.fIsReloadUntold = false;
        await this.gEvents.trigger(CartReloadedEvent).catch(() => undefined);
        this.gEvents.publish(CartReloadFinishedEvent);
      }
    }
  }

  /** Never fails. Only a load for a location is announced. */
  loadCart(location?: Location, withAlerts = true): Promise<void> {
    const wasOnlyPrivate = this.isOnlyPrivateOrder;
    return this.fLoading.during(() =>
      this.reportingFailure(async () => {
        await this.setSummary(location, withAlerts);
        if (location === CartLocation.CALENDAR && wasOnlyPrivate) this.keepOnlyPrivate();
        const loadServices = location !== CartLocation.LIST;
        if (location) this.gEvents.publish(CartLoadedEvent, { cartType: CartType.MAIN_CART, loadServices });
      }),
    );
  }

  @OnEvent(FrontReadyEvent)
  @OnEvent(ResumeApplicationEvent)
  loadCartForEvent(): Promise<void> {
    return this.reportingFailure(async () => {
      await this.setSummary(null, false);
      if (this.gCartStepperService.currentView === ViewName.CART_CONFIRMATION) return;
      this.gEvents.publish(CartLoadedEvent, { cartType: CartType.MAIN_CART });
    });
  }

  /** The cart's own screens reload by themselves. */
  @OnEvent(PullToRefreshEvent)
  handlePullToRefreshEvent(): void {
    if (this.gMainTabsService.state.activeTab !== TabNames.TAB_CART) void this.loadCartForEvent();
  }

  /** The guest who stays has a cart of their own. */
  @OnEvent(CustomerLeftEvent)
  onCustomerLeft(): void {
    this.fAlertLoads.cancel();
    this.resetState();
    this.gMarketPlaceCartService.forget();
    void this.loadCartForEvent();
  }

  /** The location only says whose alerts are loaded. */
  async setSummary(location?: Location, withAlerts = true, callback?: () => Promise<unknown>): Promise<void> {
    const loadStep = async () => {
      await this.reloadCartStepData();
      await this.gMarketPlaceCartService.loadCartsOffers();
      const { legacy_cart: summary, alerts } = this.gMarketPlaceCartService.state;
      this.patchState(withAlerts ? { summary } : { summary, alerts });
    };
    await Promise.all([withAlerts && this.loadAlerts(location), callback?.(), loadStep()]);
  }

  async reloadCartStepData(): Promise<void> {
    if (this.currentLocation === CartLocation.SUMMARY) await (await this.gSummaryService.get()).loadData();
    else await this.gMarketPlaceCartService.loadCarts(true, false);
  }

  /** A given summary is taken in place of the platform's. */
  async reloadCart(
    location?: Location,
    withAlerts = true,
    load = true,
    summary?: CartSummaryData | null,
  ): Promise<void> {
    if (!load) return this.patchState({ shared: false });
    await this.reload(async () => {
      if (summary) this.patchState({ summary });
      else await this.setSummary(location, withAlerts);
    });
  }

  reloadCartWithCallback(location?: Location, withAlerts = true): Promise<void> {
    return this.reloadCart(location, withAlerts);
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

  async loadAlerts(location?: Location, showBusy = true): Promise<void> {
    const isLatest = this.fAlertLoads.begin();
    const load = () => this.gCartRepository.getAlerts(location ?? undefined);
    try {
      const alerts = await (showBusy ? this.whileBusy(load) : load());
      if (isLatest()) this.patchState({ alerts });
    } catch (error) {
      this.gLogger.warn('Cart:CartService.loadAlerts()', 'Cannot load cart alerts.', error);
    }
  }

  private async reload(work: () => Promise<void>): Promise<void> {
    this.patchState({ shared: false });
    try {
      await this.whileBusy(async () => {
        await this.fReloading.during(work);
        this.fIsReloadUntold = true;
      });
    } catch (error) {
      // The order service's alert reaches only a screen that shows alerts, and the checkout's don't.
      this.gEvents.publish(CartErrorMessageEvent, {
        message: this.gTranslationService.translate('Cart.error.general'),
      });
      (await this.gOrderService.get()).handleError(error);
    }
  }

  private async reportingFailure(load: () => Promise<void>): Promise<void> {
    try {
      await load();
    } catch (error) {
      this.gEvents.publish(CartLoadFailedEvent);
      this.gLogger.warn('Cart:CartService.loadCart()', 'Cannot load cart content.', error);
    }
  }

  /** The answer for the delivery day doesn't know of the restriction. */
  private keepOnlyPrivate(): void {
    const { summary } = this.fState;
    if (!summary) return;
    this.patchState({
      summary: markRaw({ ...summary, _embedded: { ...summary._embedded, only_private_order: true } }),
    });
  }
}
