/*
 * Carries out changes to the cart, fetches the offers its lines need and places the order, keeping
 * the outcome in the reactive `fState` it shares with its base class. Loading a step is handed to
 * `gCurrentCart`; the loaded event then leads back here and starts the offers. Adding, removing
 * and changing a quantity share one busy flag. Offers are tracked by product id in two places:
 * `offers_que` for those already asked for, and `fOfferLoads` for requests still running.
 */
import { markRaw } from 'vue';
import { injectLater, type Later } from '@/framework/app/injectLater';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Busy } from '@/framework/utils/requests/Busy';
import { Checkout } from '@/services/checkout/identifiers';
import type { StepErrorService } from '@/services/checkout/StepErrorService';
import type { CMSRepository } from '@/services/content/CMSRepository';
import { Content } from '@/services/content/identifiers';
import { TransportCode } from '@/services/delivery/contract/transportCodes';
import type { MarketplaceOrderService } from '@/services/order/confirmation/MarketplaceOrderService';
import { Order } from '@/services/order/identifiers';
import { OrderStorageKey } from '@/services/order/contract/storageKeys';
import { hasFrontFlag, paymentTypeOf } from '@/services/payment/contract/frontParameters';
import { Payment } from '@/services/payment/identifiers';
import type { MarketplacePaymentService } from '@/services/payment/MarketplacePaymentService';
import { PaymentCodes } from '@/services/payment/contract/paymentCodes';
import type { MarketplacePayment } from '@/services/payment/contract/records';
import { ProductGQL } from '@/services/product/identifiers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import { ProductGQLScopeTable } from '@/services/product/queries/productScopes';
import type { UIAlertType } from '@/services/ui/enums';
import { offerOf } from './contract/cartLines';
import { CartItemType } from './contract/constants';
import type { RefreshOptions } from './CurrentCart';
import * as events from './contract/events';
import { Cart } from './identifiers';
import { MarketPlaceCartStorage } from './MarketPlaceCartStorage';
import type { MarketPlaceCartRepository } from './MarketPlaceCartRepository';
import type { MiniCartService } from './mini/MiniCartService';
import type { AddToCartRequest, CartIndex, SellerCart, SellerCartItem } from './contract/records';

/**
 * Holds just what `loadProductsForOrders` reads from a row.
 */
interface OrderRow {
  type_name?: string;
  product_id?: number | string | null;
  subitems?: readonly OrderRow[] | null;
}

/**
 * One list for every request for offers. A product already in `offers_que` isn't asked for again,
 * so a block missing here can't be filled in by a later load.
 */
const OFFER_BLOCKS = [
  ...ProductGQLScopeTable.MARKETPLACE_SHOPPING_CART_ITEM,
  ...ProductGQLScopeTable.GTM_OFFER_SIMPLE,
  'CLUB_PRICE_PER_CHANNEL' as const,
];

/** The whole cart, the retailer's and the sellers', as the current step of the checkout has it. */
export class MarketPlaceCartService extends MarketPlaceCartStorage {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Cart.MarketPlaceCartRepository) readonly gMarketPlaceCartRepository!: MarketPlaceCartRepository;
  @inject(Cart.MiniCartService) readonly gMiniCartService!: MiniCartService;
  @inject(Checkout.StepErrorService) readonly gStepErrorService!: StepErrorService;
  @inject(Content.CMSRepository) readonly gCMSRepository!: CMSRepository;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;
  /**
   * Obtained by awaiting `get()`, or read through `current`, which may be empty.
   */
  @injectLater('Order', Order.MarketplaceOrderService)
  readonly gMarketplaceOrderService!: Later<MarketplaceOrderService>;
  @injectLater('Payment', Payment.MarketplacePaymentService)
  readonly gMarketplacePaymentService!: Later<MarketplacePaymentService>;

  /**
   * Mirrors the running request into the state, where the three writes look before they start.
   * `makeOrder` raises the flag too, so the cart can't be changed through them while an order is
   * being sent.
   */
  private readonly fBusy = new Busy((isBusy) => (this.fState.isBusy = isBusy));
  /**
   * Products asked for together share one promise. An entry lives as long as its request, whereas
   * `offers_que` keeps the id after success.
   */
  private readonly fOfferLoads = new Map<number, Promise<void>>();

  loadCarts(withAlerts = true, fireReload = true): Promise<void> {
    return this.refresh({ withAlerts, isTold: fireReload });
  }

  refresh(options?: RefreshOptions): Promise<void> {
    return this.gCurrentCart.refresh(options);
  }

  loadAlerts(): Promise<void> {
    return this.gCurrentCart.loadAlerts();
  }

  handleError(error: unknown): Promise<void> {
    return this.gCurrentCart.handleRefusal(error);
  }

  setErrorAlert(key: string, type: UIAlertType, place: string): Promise<void> {
    return this.gStepErrorService.setErrorAlert(key, type, place);
  }

  checkCommonError(): void {
    this.gStepErrorService.ageError();
  }

  resetGeneralState(): void {
    this.gCurrentCart.empty();
  }

  @OnEvent(events.MarketplaceCartsLoadedEvent)
  onCartsLoaded(): void {
    // Not awaited: it handles its own failure, and the delivery data needn't wait for the offers.
    void this.loadCartsOffers();
    this.updateDeliveryInLocalStorage();
  }

  // None of the three writes reloads the step. False means that nothing was changed.

  async addToCart(request: AddToCartRequest): Promise<boolean> {
    // A write that comes while another is running isn't queued; it is answered with false and
    // sends nothing.
    if (this.fState.isBusy) return false;
    try {
      await this.fBusy.during(() => this.gMarketPlaceCartRepository.addItem(request));
    } catch (error) {
      this.gLogger.warn('MarketPlaceCartService:addToCart', 'Cannot add item to cart.', error);
      throw error;
    }
    // It tells of its own failure.
    this.gMiniCartService.reloadCart().catch(() => undefined);
    // Reached only once the item has been added, and without waiting for the mini cart.
    this.addSellerFromOffer(request.offer);
    return true;
  }

  /**
   * A failed removal is logged and answered with false, where adding and changing a quantity pass
   * the failure on.
   */
  async removeFromCart(itemKey: string, cartIndex: CartIndex): Promise<boolean> {
    if (this.fState.isBusy) return false;
    try {
      await this.fBusy.during(() => this.gMarketPlaceCartRepository.removeFromCart(itemKey, cartIndex));
      return true;
    } catch (error) {
      this.gLogger.warn('Cart:MarketPlaceCartService.removeFromCart()', 'Cannot remove item from cart.', error);
      return false;
    }
  }

  /** A refusal fails, so that the customer can be told why. */
  async updateQuantity(cartIndex: CartIndex, item: SellerCartItem, quantity: number): Promise<boolean> {
    // Setting a line of 2 to 2 again sends nothing and gives false; setting it to 3 sends 3 as the
    // new quantity.
    if (this.fState.isBusy || item.quantity === quantity) return false;
    try {
      await this.fBusy.during(() =>
        this.gMarketPlaceCartRepository.updateItemQuantity(cartIndex, item.item_key, quantity),
      );
      return true;
    } catch (error) {
      this.gLogger.warn('Cart:MarketPlaceCartService.updateQuantity()', 'Cannot update quantity', error);
      throw error;
    }
  }

  /** The order without the summary's checks; its hash, or null when it wasn't taken. */
  async makeOrder(): Promise<string | null> {
    try {
      // Checksum and version come from the state, so the order refers to the cart as it was last
      // loaded here.
      const order = { checksum: this.fState.checksum, version: this.cartVersion ?? undefined };
      const [hash] = await this.fBusy.during(() => this.gMarketPlaceCartRepository.makeOrder(order));
      (await this.gMarketplaceOrderService.get()).setOrderHash(hash);
      // Hash, offers, promo codes and e-mail are all stored before the redirect, so they are in
      // place when the confirmation opens.
      this.gUserStorage.set(OrderStorageKey.HASH, hash, { ofCustomer: true });
      this.gUserStorage.set(OrderStorageKey.OFFERS, this.fState.offers, { ofCustomer: true });
      this.gUserStorage.set(OrderStorageKey.PROMO_CODE, this.promoCodes.join(), { ofCustomer: true });
      this.gUserStorage.set(OrderStorageKey.EMAIL, this.findClientEmail(), { ofCustomer: true });
      if (this.fState.redirectToConfirmation) await this.gCartStepperService.goToConfirmation();
      return hash;
    } catch (error) {
      this.gLogger.warn('MarketPlaceCartService.makeOrder', 'Cannot make order', error);
      // Awaited, so whatever the refusal leads to has been dealt with before the caller receives
      // null.
      await this.handleError(error);
      return null;
    }
  }

  /** An offer is asked for once, and again only after a failure. */
  async loadMarketPlaceItemsOffers(productIds: number | number[]): Promise<void> {
    // Accepts one id or a list and drops duplicates. With 5 already asked for, a call with [5, 5,
    // 7] wants [5, 7] and requests only 7.
    const wanted = [...new Set([productIds].flat())];
    const missing = wanted.filter((id) => !this.fState.offers_que.includes(id));
    if (missing.length > 0) {
      // Marked before the request starts, so a second call made meanwhile finds the ids taken and
      // doesn't request them again.
      this.fState.offers_que.push(...missing);
      const load = this.requestOffers(missing);
      for (const id of missing) this.fOfferLoads.set(id, load);
    }
    // Waits also for requests that other callers started. In the example above, 5 is waited for if
    // its request is still running and skipped if it has ended. A failed request fails for
    // everyone waiting on it.
    await Promise.all(wanted.flatMap((id) => this.fOfferLoads.get(id) ?? []));
  }

  /** Never fails: a line without its offer is shown all the same, and the next load of the cart asks again. */
  async loadCartsOffers(): Promise<void> {
    this.fState.isOffersError = false;
    await this.loadProductsForCarts(this.carts).catch((error: unknown) => {
      this.gLogger.warn('MarketPlaceCartService:loadCartsOffers', 'Cannot load offers.', error);
      // A failure counts as an error only if some offer is still lacking when it arrives.
      this.fState.isOffersError = this.notLoadedOffersIds.length > 0;
    });
  }

  loadProductsForCarts(carts: readonly SellerCart[]): Promise<void> {
    // The line's `item_id` is used as the product id and made a number, since `offers_que`
    // compares ids strictly.
    const productIds = carts.flatMap(({ items }) => items.map((item) => Number(item.item_id)));
    return this.loadMarketPlaceItemsOffers(this.notLoaded(productIds));
  }

  loadProductsForOrders(orders: readonly { items?: readonly OrderRow[] }[]): Promise<void> {
    // Looks one level down and judges each row by its own type. A row for product 10 with subitems
    // 11 and a service 12 gives [10, 11]. Rows without a product id are dropped, as there is
    // nothing to ask for.
    const productIds = orders
      .flatMap(({ items = [] }) => items.flatMap((item) => [item, ...(item.subitems ?? [])]))
      .filter(({ type_name: type }) => type !== CartItemType.SERVICE && type !== CartItemType.SERVICE_V2)
      .flatMap(({ product_id: id }) => (id ? Number(id) : []));
    return this.loadMarketPlaceItemsOffers(this.notLoaded(productIds));
  }

  async loadAllProductsOffers(): Promise<void> {
    // Reads `current` and doesn't await `get()`, so with no order service at hand there are simply
    // no orders to load for.
    const orders = this.gMarketplaceOrderService.current?.state.ordersData?.orders ?? [];
    // A product found in both the carts and the orders is requested once: the first call has
    // marked it before the second looks.
    await Promise.all([this.loadProductsForCarts(this.carts), this.loadProductsForOrders(orders)]);
  }

  prefetchFirstAdditionalsInCart(): Promise<void> {
    // Takes at most one product, from the marketplace lines first and the legacy ones after. If
    // neither lacks an offer, the empty list sends no request.
    return this.loadMarketPlaceItemsOffers([...this.notLoadedOffersIds, ...this.notLoadedLegacyOffersIds].slice(0, 1));
  }

  saveLegacyOffersToState(): void {
    // `markRaw` keeps Vue from making the whole offer deeply reactive; putting a new offer under
    // the product id is still noticed. Two lines of one product share an entry, and the later line
    // wins.
    for (const line of this.legacyCartElements) this.fState.offers[line.cart_item.product_id] = markRaw(offerOf(line));
  }

  async loadAdditionalsCMS(): Promise<void> {
    try {
      const page = await this.gCMSRepository.getCMSForPlaceAndZone({ place: 'shop', zone: 'cart_ksef_alert' });
      // No page empties the list, while a failed request leaves the earlier content standing.
      this.fState.cms = page ? [page] : [];
    } catch (error) {
      this.gLogger.warn('MarketPlaceCartService.loadAdditionalsCMS', 'Cannot load additional CMS', error);
    }
  }

  /**
   * A date is required only if none of three exceptions applies: the transport is listed in
   * `transports`, the delivery has a day of its own, or the payment strategies exclude the
   * calendar. An unlisted transport with another code and no special services gives true; adding
   * `EXCLUDE_DELIVERY_CALENDAR` turns that into false. Missing transports or strategies count as
   * no exception.
   */
  setIsShipmentDateRequired(transportId?: number | null, transportCode?: string | null): void {
    const isSellers = this.transports?.some(({ transports }) => transports.some(({ id }) => id === transportId));
    const hasOwnDay =
      transportCode === TransportCode.PICK_UP_IN_STORE_1H || this.isTpoOffer || this.hasSpecialServices();
    const isExcluded = this.embedded.payment?.strategies?.includes('EXCLUDE_DELIVERY_CALENDAR');
    this.fState.isShipmentDateRequired = !isSellers && !hasOwnDay && !isExcluded;
  }

  setIsShipmentDateInvalid(isInvalid: boolean): void {
    this.fState.isShipmentDateInvalid = isInvalid;
  }

  updateDeliveryDayConflict(isConflict: boolean): void {
    this.fState.isDeliveryDayConflict = isConflict;
  }

  togglePostCodeDrawer(isOpen: boolean): void {
    this.fState.postCodeDrawerOpen = isOpen;
  }

  async checkDeliveryDayConflict(reload = true): Promise<void> {
    try {
      // Even with `reload`, only the conflict flag is taken from the fresh step; the rest of the
      // state stays as it was. A step without a legacy cart means no conflict, and a failed load
      // leaves the flag unchanged.
      const step = reload ? await this.gMarketPlaceCartRepository.loadCarts(this.getLocation()) : this.fState;
      this.updateDeliveryDayConflict(step.legacy_cart?.is_delivery_calendar_selected_day_conflict ?? false);
    } catch (error) {
      this.gLogger.warn(
        'MarketplacCarttService.checkDeliveryDayConflict',
        'Cannot check delivery day conflict.',
        error,
      );
    }
  }

  /** `paymentAvailable` says that the payment can be had only by giving up the chosen day. */
  async verifyClearDeliveryDateModalData(payment: MarketplacePayment) {
    const isLeasing = paymentTypeOf(payment) === PaymentCodes.LEASING;
    const verify = hasFrontFlag(payment, 'verify_calendar_day');
    // The availability is asked for only when the payment has the flag; otherwise the payment
    // service isn't even fetched. Flag set and day unavailable gives true for both results, flag
    // set and day available gives true and false, no flag gives false for both. Leasing gives true
    // for both whatever the answer.
    const losesDay =
      verify &&
      !(await (await this.gMarketplacePaymentService.get()).checkPaymentCalendarAvailability(payment.payment_id));
    return { verifyCalendar: isLeasing || verify, paymentAvailable: isLeasing || losesDay };
  }

  checkQXBoxModalNecessary(): void {
    const isBlocked = this.embedded.excludes?.block_purchase_with_unfulfilled_qx_box;
    // Both are needed: the cart's exclusion alone, or such a box alone, opens nothing.
    if (isBlocked && this.isQXBox) this.gEvents.publish(events.QXBoxModalOpenEvent);
  }

  private async requestOffers(productIds: number[]): Promise<void> {
    try {
      const { PRODUCT_ID } = ProductIdentifierType;
      const offers = await this.gProductGQLRepository.getProductOffersByProduct(PRODUCT_ID, productIds, OFFER_BLOCKS);
      // Stored under the product id, replacing an earlier offer. A product for which no offer
      // comes back stays in `offers_que`, so it isn't asked for again.
      for (const offer of offers) this.fState.offers[offer.product_id] = markRaw(offer);
    } catch (error) {
      // Releases all ids of the failed request, which is what lets the next load of the cart try
      // them again.
      this.fState.offers_que = this.fState.offers_que.filter((id) => !productIds.includes(id));
      throw error;
    } finally {
      // Runs after success and failure alike, so that later callers don't wait on, or fail with, a
      // request that has ended.
      for (const id of productIds) this.fOfferLoads.delete(id);
    }
  }
}
