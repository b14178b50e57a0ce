import { injectLater, type Later } from '@/framework/app/injectLater';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Analytics } from '@/services/analytics/identifiers';
import type { UserTimingService } from '@/services/analytics/timing/UserTimingService';
import type { CartStepperService } from '@/services/checkout/CartStepperService';
import type { CheckoutService } from '@/services/checkout/CheckoutService';
import { Checkout } from '@/services/checkout/identifiers';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { getOfferAttribute } from '@/services/product/offer/OfferHelpers';
import { ProductServices } from '@/services/productServices/identifiers';
import type { ServicesService } from '@/services/productServices/ServicesService';
import type { CartGratisService } from '@/services/promotions/CartGratisService';
import type { CartGratisV3Service } from '@/services/promotions/CartGratisV3Service';
import type { CheckoutPromoCodesService } from '@/services/promotions/CheckoutPromoCodesService';
import { Promotions } from '@/services/promotions/identifiers';
import { offerOf } from './contract/cartLines';
import type { CartService } from './CartService';
import { CartReloadedEvent } from './contract/events';
import { Cart } from './identifiers';
import type { MarketPlaceCartService } from './MarketPlaceCartService';
import type { CartElement } from './contract/records';

const initialState = () => ({
  isLoading: false,
  isBtnLoading: false,
  /** True while the plus programme's prices are being applied, false while they are being taken back. */
  isChangingPlusPrices: null as boolean | null,
  hasSeenChangingPlusPrices: false,
});

/** The cart's own page: what it loads, when it is busy, and the way on. */
export class CartIndexService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Analytics.UserTimingService) readonly gUserTimingService!: UserTimingService;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Cart.MarketPlaceCartService) readonly gMarketplaceCartService!: MarketPlaceCartService;
  @inject(Checkout.CartStepperService) readonly gCartStepperService!: CartStepperService;
  @inject(Checkout.CheckoutService) readonly gCheckoutService!: CheckoutService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Promotions.CartGratisService) readonly gCartGratisService!: CartGratisService;
  @inject(Promotions.CartGratisV3Service) readonly gCartGratisV3Service!: CartGratisV3Service;
  @inject(Promotions.CheckoutPromoCodesService) readonly gCheckoutPromoCodesService!: CheckoutPromoCodesService;
  @injectLater('ProductServices', ProductServices.ServicesService) readonly gServicesService!: Later<ServicesService>;

  @Reactive() private fState = initialState();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isLogged(): boolean {
    return this.gCustomerService.isLoggedIn;
  }

  get isMarketplaceActive(): boolean {
    return this.gMarketplaceCartService.isMarketPlaceActive;
  }

  /** Of the retailer's cart. */
  get isCartEmpty(): boolean {
    return !this.gCartService.state.summary?.items_quantity;
  }

  get isCartBusy(): boolean {
    const cart = this.gCartService.state;
    const carts = this.gMarketplaceCartService.state;
    return [
      cart.isBusy || cart.isLoadCartLoading || cart.isReloadCartLoading,
      carts.isBusy || carts.isLoading,
      this.gCartGratisService.state.isBusy || this.gCartGratisV3Service.isBusy,
      this.gServicesService.current?.state.isSaving,
      this.gCheckoutPromoCodesService.state.isBusy,
      this.fState.isLoading,
    ].some(Boolean);
  }

  get cartElements(): CartElement[] {
    return this.gCartService.items;
  }

  get erpIds(): string[] {
    return this.gCartService.visibleElements.flatMap((line) => getOfferAttribute(offerOf(line), 'erp_id') ?? []);
  }

  get hasPromoCode(): boolean {
    return this.gCartService.hasPromoCode;
  }

  get totalItemsCount(): number {
    return this.gMarketplaceCartService.itemsCount;
  }

  get isBtnLoading(): boolean {
    return this.fState.isBtnLoading;
  }

  get isChangingPlusPrices(): boolean | null {
    return this.fState.isChangingPlusPrices;
  }

  set isChangingPlusPrices(isApplying: boolean | null) {
    this.fState.isChangingPlusPrices = isApplying;
  }

  get hasSeenChangingPlusPrices(): boolean {
    return this.fState.hasSeenChangingPlusPrices;
  }

  set hasSeenChangingPlusPrices(hasSeen: boolean) {
    this.fState.hasSeenChangingPlusPrices = hasSeen;
  }

  setBtnLoading(isLoading: boolean): void {
    this.fState.isBtnLoading = isLoading;
  }

  setChangingPlusPrices(): void {
    if (this.gCartService.checkPlusAccountInCart && !this.hasSeenChangingPlusPrices) this.isChangingPlusPrices = true;
  }

  unsetChangingPlusPrices(): void {
    this.isChangingPlusPrices = null;
  }

  setHasSeenChangingPlusPrices(): void {
    if (!this.isCartEmpty) this.hasSeenChangingPlusPrices = true;
  }

  /** Gifts and services follow when the page announces the loaded cart: they depend on its lines. */
  async initialize(): Promise<void> {
    await this.gMarketplaceCartService.refresh();
    this.gMarketplaceCartService.setSellersFromCart();
  }

  async goToNextView(): Promise<void> {
    this.gUserTimingService.startMeasure('APP_CART_MOVE_FIRST_TO_ADDRESS_STEP', {
      items_quantity: this.totalItemsCount,
    });
    try {
      await this.gCartStepperService.goToNext();
    } finally {
      this.setBtnLoading(false);
    }
  }

  /** Nobody waits for what the lines show beside themselves. */
  @OnEvent(CartReloadedEvent)
  onCartReloadedEvent(): void {
    this.gCheckoutService
      .loadAllAdditionalForCartOffer()
      .catch((error: unknown) =>
        this.gLogger.warn('CartIndexService:onCartReloadedEvent', 'Cannot load what goes with the lines.', error),
      );
  }

  @OnEvent(CustomerLeftEvent)
  onCustomerLeft(): void {
    this.fState = initialState();
  }
}
