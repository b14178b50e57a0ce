import type { ApiError } from '@/api/ApiError';
import type { ApiTransformer } from '@/api/ApiTransformer';
import { Ondrel } from '@/api/identifiers';
import { OndrelGQLScopes } from '@/api/responseScopes';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { ViewStackController } from '@/framework/navigation/ViewStackController';
import type { ViewStackInstance } from '@/framework/navigation/ViewStackInstance';
import { Serializable } from '@/framework/state/stateProperties';
import { deepCopy } from '@/framework/utils/objects/deepCopy';
import { isNotDone } from '@/framework/utils/requests/Outcome';
import type { CartRepository } from '@/services/cart/CartRepository';
import { MarketplaceCartErrorCode } from '@/services/cart/contract/constants';
import { CartErrorMessageEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import { bodyOf } from '@/services/cart/refusals/refusals';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '@/services/common/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import type { CheckoutPromoCodesService } from '@/services/promotions/CheckoutPromoCodesService';
import { Promotions } from '@/services/promotions/identifiers';
import { UIAlertType } from '@/services/ui/enums';
import type { MarketplaceConfirmationService } from './confirmation/MarketplaceConfirmationService';
import { OrderAnalyticsEvent, OrderMadeEvent } from './contract/events';
import { Order } from './identifiers';
import type { OrderRecord } from './contract/records';
import { OrderStorageKey } from './contract/storageKeys';
import { StoredOrders } from './StoredOrders';
import { ERROR_REDIRECT, INVALID_CART_VERSION, type OrderRepository } from './OrderRepository';
import { PAYMENT_VIEWS, paymentRedirectTypeOf, type PaymentRedirectType } from './contract/PaymentRedirectType';

const KEEP_ORDER_FOR = 15 * 60_000;
const TAG = 'OrderService:makeOrder';

const defaults = () => ({
  isBusy: false,
  isError: false,
  /** The first of `orders`. */
  order: null as OrderRecord | null,
  orders: [] as OrderRecord[],
});

/** Orders the retailer's cart by itself, and holds the order that the screens for one payment pay. */
export class OrderService extends StoredOrders {
  @inject(Korvo.ViewStackController) readonly gViewStackController!: ViewStackController;
  @inject(Ondrel.ApiTransformer) readonly gApiTransformer!: ApiTransformer;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Cart.CartRepository) readonly gCartRepository!: CartRepository;
  @inject(Order.MarketplaceConfirmationService)
  readonly gMarketplaceConfirmationService!: MarketplaceConfirmationService;
  @inject(Order.OrderRepository) readonly gOrderRepository!: OrderRepository;
  @inject(Promotions.CheckoutPromoCodesService) readonly gCheckoutPromoCodesService!: CheckoutPromoCodesService;

  @Serializable('Order:OrderService.state')
  private fState = defaults();
  private fIsUnanswered = false;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get useCartVersions(): boolean {
    return this.gControlPanelService.getValueSync(ControlPanelKeys.VERIFY_CART_VERSION) === '1';
  }

  get cartVersion(): number | null {
    return (this.useCartVersions && this.summary?.version) || null;
  }

  get isSummaryConfirmError(): boolean {
    return this.gCartService.state.isSummaryConfirmError;
  }

  get paymentRedirectType(): PaymentRedirectType {
    return paymentRedirectTypeOf(this.fState.order?.payment);
  }

  get viewNameForPayment(): ViewName {
    return PAYMENT_VIEWS[this.paymentRedirectType];
  }

  /** Fails only when no order was placed. A call during another does nothing. */
  async makeOrder(): Promise<void> {
    if (this.fState.isBusy) return;
    this.fState.isError = false;
    if (!this.isCartValid()) throw new Error('Cannot make order - cart is invalid!');
    this.clearSavedOrder();
    this.fState.isBusy = true;
    try {
      const orders = await this.sendOrder();
      if (orders.length > 0) await this.finishOrder(orders);
      else this.fState.isError = true;
    } catch (error) {
      this.fState.isError = true;
      if ((error as ApiError).code !== INVALID_CART_VERSION) {
        const message = this.gTranslationService.translate(this.explainFailure(error));
        this.gEvents.publish(CartErrorMessageEvent, { message });
      }
      this.handleError(error);
    } finally {
      this.fState.isBusy = false;
    }
  }

  override async saveUserOrder(orders: OrderRecord[], promoCodes = this.promoCodes): Promise<void> {
    await super.saveUserOrder(orders, promoCodes);
    this.gUserStorage.set(OrderStorageKey.DELETE_AT, new Date(Date.now() + KEEP_ORDER_FOR), { ofCustomer: true });
  }

  /** Makes the stored orders the current ones. */
  loadFinishedOrder(): void {
    const orders = this.gUserStorage.get<OrderRecord[]>(OrderStorageKey.ORDERS);
    if (orders) this.setOrders(orders);
    else this.gLogger.warn('OrderService:loadFinishedOrder', 'Cannot load finished order.');
  }

  sendOrderAnalytics(): void {
    for (const order of this.fState.orders) this.gEvents.publish(OrderAnalyticsEvent, { order });
  }

  /** Shows a failure of the cart or its order, leads to where it can be put right, and throws it on. */
  handleError(error: unknown): never {
    const { type, code, message } = (error ?? {}) as Partial<ApiError>;
    this.gLogger.warn('Cart:OrderService.handleError', `Cart error type: ${type}, code = ${code}`);
    if (code === 'cart_calendar_has_been_changed') this.cartStack.popToView(ViewName.CART_DELIVERY);
    if (code === INVALID_CART_VERSION) {
      const text = this.gTranslationService.translate('tkz.cart.info.invalid_version_cart_changed');
      this.gEvents.publish(CartErrorMessageEvent, { message: text, errorCode: code });
    }
    if (code === ERROR_REDIRECT || code === INVALID_CART_VERSION) this.cartStack.popToView(ViewName.CART);
    // The drawer with the cart's errors has told the customer already.
    if (!this.fIsUnanswered) {
      void this.gAlertService.announce(this.refusalKeyOf({ type, code, message }), UIAlertType.ERROR);
    }
    throw error;
  }

  loadViewByPayment(): Promise<void> {
    return this.showAboveCart(this.viewNameForPayment);
  }

  /** On the cart's tab, where whoever goes to the cart next must find the cart. */
  showAboveCart(name: ViewName, params?: object): Promise<void> {
    return this.cartStack.setPages([{ name: ViewName.CART }, { name, params }]);
  }

  override truncateOrders(orders: OrderRecord[]): OrderRecord[] {
    return this.gApiTransformer.truncateOrders(orders, OndrelGQLScopes.ORDER);
  }

  resetState(): void {
    this.fState = defaults();
  }

  private get cartStack(): ViewStackInstance {
    return this.gViewStackController.get('cart');
  }

  private setOrders(orders: OrderRecord[]): void {
    Object.assign(this.fState, { orders, order: orders[0] ?? null });
  }

  private async sendOrder(): Promise<OrderRecord[]> {
    const { cartVersion, gOrderRepository: repository } = this;
    this.gLogger.debug(TAG, 'Confirming user summary...');
    await this.gCartService.confirmUserSummary();
    if (this.isSummaryConfirmError) return [];
    this.gLogger.debug(TAG, 'Creating order...');
    const { elements } = await (cartVersion
      ? repository.makeCartVersionValidationOrder(cartVersion)
      : repository.makeOrder());
    this.fIsUnanswered = false;
    this.setOrders(elements);
    return elements;
  }

  /**
   * An order whose answer was lost may be placed: then the cart is empty, and the next try is refused, or already the
   * order itself, where the phone or browser has sent it twice. Before that the same cart was confirmed.
   */
  private explainFailure(error: unknown): string {
    const { code, cause } = error as ApiError;
    const isRepeated = code === ERROR_REDIRECT && bodyOf(cause).error_code === MarketplaceCartErrorCode.CART_EMPTY;
    const isPlaced = isRepeated || (this.fIsUnanswered && code === MarketplaceCartErrorCode.CART_EMPTY);
    this.fIsUnanswered = !isNotDone(error);
    if (this.fIsUnanswered) return 'Marketplace.Summary.Error.NoAnswer';
    return isPlaced ? 'Marketplace.Summary.Error.AlreadyPlaced' : 'Marketplace.Summary.Error.Refused';
  }

  /** The order exists: a failure of the tidying up doesn't make it a failed one. */
  private async finishOrder(orders: OrderRecord[]): Promise<void> {
    const { promoCodes } = this;
    this.gMarketplaceConfirmationService.setOrderHash(orders[0].order_hash ?? orders[0].unique_hash);
    try {
      await this.gEvents.trigger(OrderMadeEvent);
      // Storing trims the records, and the payment screens need theirs whole.
      await this.saveUserOrder(deepCopy(orders), promoCodes);
      this.gCheckoutPromoCodesService.clearState();
      this.gLogger.debug(TAG, 'Order processing finished.');
      await this.gCartRepository.reset();
    } catch (error) {
      this.gLogger.error(TAG, 'Cannot finish a placed order', error);
    }
  }
}
