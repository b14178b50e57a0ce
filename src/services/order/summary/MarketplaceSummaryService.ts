import { ApiError, isNotSent } from '@/api/ApiError';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { Latest } from '@/framework/utils/requests/Latest';
import type { CartService } from '@/services/cart/CartService';
import { CartLocation } from '@/services/cart/contract/constants';
import { MarketplaceCartsLoadedEvent, OpenDeliveryCalendarEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartRepository } from '@/services/cart/MarketPlaceCartRepository';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import type { CartSummaryData, StepErrorData } from '@/services/cart/contract/records';
import { bodyOf, isSessionLost } from '@/services/cart/refusals/refusals';
import type { CartStepperService } from '@/services/checkout/CartStepperService';
import { Checkout } from '@/services/checkout/identifiers';
import type { DeliveryCalendarService } from '@/services/delivery/calendar/DeliveryCalendarService';
import { Delivery } from '@/services/delivery/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { InpostPayOrderCreatedEvent } from '@/services/orderPayment/events';
import { providerKindOf } from '@/services/orderPayment/providers/providerKinds';
import { isClosedToday } from '@/services/points/stores/openingHours';
import { UIAlertType } from '@/services/ui/enums';
import type { MarketplaceConfirmationService } from '../confirmation/MarketplaceConfirmationService';
import { MakeOrderRequestedEvent, OrderMadeEvent, PlacedOrderLeftEvent } from '../contract/events';
import { Order } from '../identifiers';
import type { PlacedCartsSnapshot, StepperCommonError, UnansweredOrder } from '../contract/records';
import { checkoutFiguresOf } from '../checkoutFigures';
import { OrderStorageKey } from '../contract/storageKeys';
import type { MarketplaceStepperValidator } from './MarketplaceStepperValidator';
import type { SplitCartService } from './SplitCartService';

const CART_EMPTY = 'cart_empty';
const INVALID_CART = 'Cannot make order - cart is invalid!';
/** How long after an order without an answer an empty cart is explained by it. */
const LONGEST_DOUBT = 24 * 60 * 60 * 1000;

/** The summary's confirmation says so by its code, the order's refusal in its answer. */
const isCalendarChange = (error: unknown) =>
  error instanceof ApiError && [error.code, bodyOf(error).error_code].includes('cart_calendar_has_been_changed');

/** Loads the summary and places the order. */
export class MarketplaceSummaryService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Cart.MarketPlaceCartRepository) readonly gMarketPlaceCartRepository!: MarketPlaceCartRepository;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(Checkout.CartStepperService) readonly gCartStepperService!: CartStepperService;
  @inject(Delivery.DeliveryCalendarService) readonly gDeliveryCalendarService!: DeliveryCalendarService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(Order.MarketplaceConfirmationService)
  readonly gMarketplaceConfirmationService!: MarketplaceConfirmationService;
  @inject(Order.MarketplaceStepperValidator) readonly gMarketplaceStepperValidator!: MarketplaceStepperValidator;
  @inject(Order.SplitCartService) readonly gSplitCartService!: SplitCartService;

  @Reactive() private fState = {
    isBusy: false,
    /** Set beside `isBusy` while an order is on its way. */
    isOrdering: false,
    /** The last `makeOrder` placed the order. */
    isSuccess: false,
    /** What that order comes to, and what it is of. The cart is empty before it is confirmed. */
    orderedTotal: 0,
    cartsData: null as PlacedCartsSnapshot | null,
  };

  private readonly fLoads = new Latest();
  private fPlacedHash: string | null = null;
  private fUnanswered: UnansweredOrder | null = null;
  private fIsFirstCart = true;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isBusy(): boolean {
    return this.fState.isBusy;
  }

  get legacyCart(): CartSummaryData | null {
    return this.gMarketPlaceCartService.state.legacy_cart;
  }

  get promoCodes(): string[] {
    return this.gMarketPlaceCartService.promoCodes;
  }

  /** What was ordered under the hash; null for any other checkout than the last. */
  cartsDataFor(orderHash: string | null): PlacedCartsSnapshot | null {
    return orderHash && orderHash === this.fPlacedHash ? this.fState.cartsData : null;
  }

  async loadData(): Promise<void> {
    // The cart of an order on its way would come back empty, and send the customer away.
    if (this.fState.isOrdering) return;
    const isLatest = this.fLoads.begin();
    Object.assign(this.fState, { isBusy: true, isSuccess: false });
    try {
      if (this.fUnanswered && (await this.hasOrderedUnheard())) return;
      await Promise.all([
        this.gSplitCartService.getItemsGrouped(),
        this.gMarketPlaceCartService.refresh(),
        this.gDeliveryCalendarService.setCalendarAvailability(true),
        this.gDeliveryCalendarService.loadDeliveryCalendarDaysByPayment(true),
        this.legacyCart && this.confirmUserSummary({ isOrdering: false }),
      ]);
      this.gMarketPlaceCartService.setCartTransportAndPayment();
    } catch (error) {
      this.gLogger.warn('MarketplaceSummaryService:loadData', 'Cannot load summary data!', error);
      await this.handleSummaryError(error);
    } finally {
      if (isLatest()) this.fState.isBusy = false;
    }
  }

  /**
   * Tells the platform that the retailer's cart is about to be ordered. Answers its objection, or what that cart leaves
   * to pay, where the platform says so.
   */
  async confirmUserSummary(options?: { isOrdering: boolean }): Promise<{ objection?: unknown; toPay?: number }> {
    this.gCartService.setSummaryConfirmErrorState(false);
    try {
      return { toPay: await this.gCartService.confirmUserSummary(options) };
    } catch (objection) {
      this.gLogger.warn('MarketplaceSummaryService:confirmUserSummary', INVALID_CART, objection);
      await this.handleSummaryError(objection);
      return { objection };
    }
  }

  /** Afterwards `state.isSuccess` tells whether the order was placed. A call while busy does nothing. */
  async makeOrder(): Promise<void> {
    if (this.fState.isBusy) return;
    this.fState.isSuccess = false;
    this.gEvents.publish(MakeOrderRequestedEvent);
    if (!this.gMarketplaceStepperValidator.validateSummaryStep) return;

    this.gMarketplaceStepperValidator.setCommonError(null);
    const { cartTotalSummary, gPosService, state } = this.gMarketPlaceCartService;
    const { legacyCart } = this;
    const cartsData: PlacedCartsSnapshot = {
      carts: [...state.carts],
      legacy_cart: legacyCart,
      isShopClosed:
        gPosService.current?.state.isShopClosed || isClosedToday(legacyCart?._embedded?.deliveryPos?.open_hours),
    };
    this.fPlacedHash = null;
    Object.assign(this.fState, { isBusy: true, isOrdering: true, orderedTotal: cartTotalSummary.total, cartsData });
    try {
      const hash = await this.sendOrder();
      if (hash) await this.finishOrder(hash);
    } finally {
      Object.assign(this.fState, { isBusy: false, isOrdering: false });
    }
  }

  async handleSummaryError(error: unknown): Promise<void> {
    if (!isCalendarChange(error)) return;
    this.gMarketplaceStepperValidator.setSummaryCalendarError(true);
    this.gMarketPlaceCartService.setIsShipmentDateInvalid(true);
    this.gEvents.publish(OpenDeliveryCalendarEvent);
    await this.gMarketPlaceCartService.refresh();
  }

  /** For whoever finds an empty cart after a lost answer: they have left the summary, or the phone the application. */
  @OnEvent(MarketplaceCartsLoadedEvent)
  tellIfOrderedUnheard(): void {
    if (this.fState.isOrdering) return;
    if (this.fIsFirstCart) this.recallUnanswered();
    this.fIsFirstCart = false;
    if (this.fUnanswered && this.gCartService.isEmptyCart) {
      this.tellOfEmptyCart(this.fUnanswered);
      this.fUnanswered = null;
    }
    // Until they have seen it, the next start says it again.
    const isCartInFront = this.gMainTabsService.state.activeTab === TabNames.TAB_CART;
    if (!this.fUnanswered && isCartInFront) this.gUserStorage.remove(OrderStorageKey.UNANSWERED);
  }

  /**
   * The cart was still there, and the customer has changed it, or bought it in another way: no earlier order of it can
   * be taken any more.
   */
  @OnEvent(InpostPayOrderCreatedEvent)
  forgetUnanswered(): void {
    this.keepUnanswered(null);
  }

  @OnEvent(PlacedOrderLeftEvent)
  resetState(): void {
    this.fState.cartsData = null;
    this.fPlacedHash = null;
    this.keepUnanswered(null);
  }

  /** The hash of the placed orders; null once the customer has been told why there are none. */
  private async sendOrder(): Promise<string | null> {
    // Taken first: the order is for the cart that the customer has seen, whatever is loaded meanwhile.
    const { checksum } = this.gMarketPlaceCartService.state;
    const version = this.legacyCart?.version;
    const body = { checksum: checksum ?? '', ...(version ? { version } : {}) };

    const earlier = this.fUnanswered;
    const isConfirmed = Boolean(this.legacyCart && !earlier);
    // After a lost answer the summary was confirmed already, and only the order tells what became of it.
    if (isConfirmed) {
      const shown = this.legacyCart?.remaining_cart_total ?? Infinity;
      const { objection, toPay = 0 } = await this.confirmUserSummary();
      if (objection || toPay > shown) {
        await this.explainObjection(objection);
        return null;
      }
    }
    // Written down first, since the phone may end the application at any moment.
    const order = { time: Date.now(), isPaidAhead: this.isPaidAhead };
    this.keepUnanswered(order);
    try {
      const [hash] = await this.gMarketPlaceCartRepository.makeOrder(body);
      if (!hash) throw new Error('The answer names no order');
      this.keepUnanswered(null);
      return hash;
    } catch (error) {
      this.gLogger.warn('MarketplaceSummaryService:makeOrder', INVALID_CART, error);
      // Phones and browsers send a request again by themselves when its connection breaks, and tell the second answer:
      // a cart that was confirmed a moment ago is empty because the first has ordered it. One of sellers alone wasn't.
      await this.explainFailure(error, earlier, isConfirmed ? order : earlier);
      return null;
    }
  }

  /** Something of it is to be paid before it is sent. */
  private get isPaidAhead(): boolean {
    const { state, cartTotalSummary } = this.gMarketPlaceCartService;
    const payments = [state.payment, this.legacyCart?._embedded?.payment];
    return (
      cartTotalSummary.total > 0 && payments.some((payment) => payment && !providerKindOf(payment).isCashOnDelivery)
    );
  }

  private keepUnanswered(order: UnansweredOrder | null): void {
    this.fUnanswered = order;
    if (order) this.gUserStorage.set(OrderStorageKey.UNANSWERED, order, { ofCustomer: true });
    else this.gUserStorage.remove(OrderStorageKey.UNANSWERED);
  }

  /** The first cart after a start tells what became of an order that was on its way when the application ended. */
  private recallUnanswered(): void {
    const order = this.gUserStorage.get<UnansweredOrder>(OrderStorageKey.UNANSWERED);
    const isOpen = order && Date.now() - order.time < LONGEST_DOUBT && this.gCartService.isEmptyCart;
    if (isOpen) this.fUnanswered = order;
    else this.gUserStorage.remove(OrderStorageKey.UNANSWERED);
  }

  /** The cart is empty when the platform took the order that it never answered. Then the customer is told so. */
  private async hasOrderedUnheard(): Promise<boolean> {
    try {
      await this.gMarketPlaceCartRepository.loadCarts(CartLocation.SUMMARY);
    } catch (error) {
      const isEmpty = error instanceof ApiError && (error.data as StepErrorData | null)?.error_code === CART_EMPTY;
      if (isEmpty) await this.explainFailure(error, this.fUnanswered);
      return isEmpty;
    }
    return false;
  }

  /** The step's own load leads to whatever the platform objects to. Without an objection the cart has become dearer. */
  private async explainObjection(objection?: unknown): Promise<void> {
    if (isCalendarChange(objection)) return;
    await this.gMarketPlaceCartService.refresh();
    if (objection instanceof ApiError && objection.code === CART_EMPTY) this.tellOfEmptyCart(null);
    else if (this.gMarketplaceStepperValidator.state.commonError) return;
    else if (objection) this.tell('Marketplace.Summary.Error.Refused', UIAlertType.ERROR);
    else this.tell('Marketplace.Summary.Error.Changed', UIAlertType.WARNING);
  }

  /** `earlier` was on its way, unanswered, when this order was sent; `placed` is what an empty cart has become. */
  private async explainFailure(error: unknown, earlier: UnansweredOrder | null, placed = earlier): Promise<void> {
    if (isNotSent(error)) this.keepUnanswered(earlier);
    else if (error instanceof ApiError && error.code.startsWith('4')) this.keepUnanswered(null);
    // Nothing was ordered: the customer logs in and comes back.
    if (isSessionLost(error)) return;
    if (this.fUnanswered) return this.tell('Marketplace.Summary.Error.NoAnswer', UIAlertType.WARNING);
    if (isCalendarChange(error)) return this.handleSummaryError(error);

    const { to_step, need_recalculate, error_code } = bodyOf(error) as StepErrorData;
    await this.gMarketPlaceCartService.handleError(error);
    if (error_code === CART_EMPTY) this.tellOfEmptyCart(placed);
    else if (to_step && to_step !== CartLocation.SUMMARY) return;
    else if (need_recalculate) this.tell('Marketplace.Summary.Error.Changed', UIAlertType.WARNING);
    else this.tell('Marketplace.Summary.Error.Refused', UIAlertType.ERROR);
  }

  /** A cart that was full a moment ago is empty when an earlier request has ordered it, or another window or phone. */
  private tellOfEmptyCart(earlier: UnansweredOrder | null): void {
    const placed = earlier?.isPaidAhead
      ? 'Marketplace.Summary.Error.PlacedUnpaid'
      : 'Marketplace.Summary.Error.AlreadyPlaced';
    const error = earlier ? placed : 'Marketplace.Summary.Error.EmptiedElsewhere';
    this.tell(error, UIAlertType.INFO, { place: ViewName.CART, isOrderPlaced: true });
  }

  private tell(error: string, type: UIAlertType, more: Partial<StepperCommonError> = {}): void {
    this.gMarketplaceStepperValidator.setCommonError({ error, type, place: ViewName.CART_SUMMARY, ...more });
  }

  /** The order exists. Whatever fails from here on is logged, and the customer still gets to the confirmation. */
  private async finishOrder(hash: string): Promise<void> {
    const carts = this.gMarketPlaceCartService;
    this.fPlacedHash = hash;
    this.fState.isSuccess = true;
    const steps: (() => unknown)[] = [
      () => this.gMarketplaceConfirmationService.setOrderHash(hash),
      () => this.rememberForAnalytics(hash),
      () => this.gEvents.trigger(OrderMadeEvent),
      () => carts.resetGeneralState(),
      () => this.gCartStepperService.goToConfirmation(),
    ];
    for (const step of steps) {
      try {
        await step();
      } catch (error) {
        this.gLogger.error('MarketplaceSummaryService:makeOrder', 'Cannot finish a placed order', error);
      }
    }
  }

  private rememberForAnalytics(hash: string): void {
    this.gMarketPlaceCartService.saveLegacyOffersToState();
    this.gUserStorage.set(OrderStorageKey.PROMO_CODE, this.promoCodes.join(','), { ofCustomer: true });
    this.gUserStorage.set(OrderStorageKey.OFFERS, this.gMarketPlaceCartService.state.offers, { ofCustomer: true });
    const figures = checkoutFiguresOf(this.gMarketPlaceCartService.legacyCart);
    this.gUserStorage.set(OrderStorageKey.CHECKOUT_FIGURES, figures, { ofCustomer: true });
    this.gUserStorage.set(OrderStorageKey.HASH, hash, { ofCustomer: true });
  }
}
