import type { ApiError } from '@/api/ApiError';
import { Container, inject } from '@/framework/ioc';
import { Serializable } from '@/framework/state/stateProperties';
import { Busy } from '@/framework/utils/requests/Busy';
import { deepCopy } from '@/framework/utils/objects/deepCopy';
import type { CartRepository } from '@/services/cart/CartRepository';
import { Cart } from '@/services/cart/identifiers';
import { CART_ROUTE, WebRouter } from '@/services/cart/web/WebRouter';
import { OrderAnalyticsEvent } from '../contract/events';
import { Order } from '../identifiers';
import { ERROR_REDIRECT, INVALID_CART_VERSION, type OrderRepository } from '../OrderRepository';
import type { AnalyzedOrder, OrderRecord } from '../contract/records';
import { OrderStorageKey } from '../contract/storageKeys';
import { StoredOrders } from '../StoredOrders';
import { FinishedOrderLoadedEvent, OrdersAnalyticsEvent, OrdersCreatedEvent } from './events';
import { type OrderStrategy, strategyFor, VOUCHER_FOR_LAPTOP } from './orderStrategies';

const CALENDAR_ROUTE = 'Checkout:DeliveryCalendar';

/** An order as the platform answers it; a voucher pays a part of it. */
type PlacedRecord = OrderRecord & { voucher_for_teacher?: number };

/** Orders the retailer's cart for a host with a `WebRouter`. The phone binds its own `OrderService`. */
export class SharedOrderService extends StoredOrders {
  @inject(Container) readonly gContainer!: Container;
  @inject(WebRouter) readonly gWebRouter!: WebRouter;
  @inject(Cart.CartRepository) readonly gCartRepository!: CartRepository;
  @inject(Order.OrderRepository) readonly gOrderRepository!: OrderRepository;

  @Serializable('Order:OrderService.state')
  private readonly fState = {
    /** Also before the first load. */
    isFinishedOrderLoading: true,
    isOrderConfirmed: false,
    isLoading: false,
    /** The last placing has failed. */
    isError: false,
    order: null as OrderRecord | null,
    orderNumbers: [] as string[],
    orders: [] as OrderRecord[],
    guestOrder: null as unknown,
  };

  private readonly fBusy = new Busy((isLoading) => (this.fState.isLoading = isLoading));
  private fIsOrdering = false;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** Fails only when no order was placed, and no step can mend that. A call during another does nothing. */
  async makeOrder(): Promise<void> {
    if (this.fIsOrdering) return;
    this.fIsOrdering = true;
    this.fState.isError = false;
    try {
      await this.fBusy.during(() => this.placeOrder());
    } finally {
      this.fIsOrdering = false;
    }
  }

  async postOrderActions(order: OrderRecord): Promise<void> {
    const strategy = this.getOrderStrategy(order);
    this.gLogger.debug('OrderSerivce:postOrderActions', `Retrieved strategy for order:${strategy.getName()}`);
    await strategy.postOrder(order);
  }

  getOrderStrategy({ payment }: OrderRecord): OrderStrategy {
    const strategy = strategyFor(payment.type.code);
    if (!strategy) throw new Error(`Cannot find strategy for payment: ${payment.type.code}`);
    return this.gContainer.get(strategy);
  }

  /** Leads to the step that can mend the error; shows and throws one that no step can. */
  handleError(error: unknown): void {
    const { type, code, message } = (error ?? {}) as Partial<ApiError>;
    this.gLogger.warn('Cart:OrderService.handleError', `Cart error type: ${type}, code = ${code}`);
    if (code === INVALID_CART_VERSION) {
      const text = this.gTranslationService.translate('tkz.cart.info.invalid_version_cart_changed');
      this.gUserStorage.set('CartLimitationsErrors', text, { ofCustomer: true });
    }
    if (code === 'cart_calendar_has_been_changed') this.gWebRouter.redirect({ name: CALENDAR_ROUTE });
    else if (code === ERROR_REDIRECT || code === INVALID_CART_VERSION) this.gWebRouter.redirect({ name: CART_ROUTE });
    else {
      this.gAlertService.error(this.refusalKeyOf({ type, code, message }));
      throw error;
    }
  }

  /** Makes the stored orders the current ones. */
  async loadFinishedOrder(): Promise<void> {
    this.fState.isFinishedOrderLoading = true;
    try {
      const orders = await this.loadUserOrders();
      Object.assign(this.fState, { order: orders[0], orders });
      this.fState.orderNumbers = await this.loadUserOrdersNumbers();
      await this.gEvents.trigger(FinishedOrderLoadedEvent, { order: orders[0] });
    } catch (error) {
      this.gLogger.warn('OrderService:loadFinishedOrder', 'Cannot load finished order.', error);
    } finally {
      this.fState.isFinishedOrderLoading = false;
    }
  }

  /** Tells the platform how the payment ended, by what the operator has put into the address. */
  executePayment(): Promise<void> {
    return this.gOrderRepository.executeOrder(this.fState.order?.unique_hash ?? '', this.gWebRouter.currentRoute.query);
  }

  async sendOrderAnalytics(order: AnalyzedOrder): Promise<void> {
    await this.gEvents.trigger(OrderAnalyticsEvent, { order });
  }

  async sendOrdersAnalytics(orders: AnalyzedOrder[]): Promise<void> {
    await this.gEvents.trigger(OrdersAnalyticsEvent, { orders });
  }

  getInvoiceForGuest(...request: Parameters<OrderRepository['getInvoiceForGuest']>) {
    return this.gOrderRepository.getInvoiceForGuest(...request);
  }

  getConfirmationPdf(...request: Parameters<OrderRepository['getConfirmationPdf']>) {
    return this.gOrderRepository.getConfirmationPdf(...request);
  }

  /** The order, the status by which the platform refuses the two, or null after a failure. */
  getOrderForComplaint(email: string, number: string): Promise<unknown> {
    return this.fBusy.during(async () => {
      try {
        const answer = (await this.gOrderRepository.getOrderForComplaint(email, number)) ?? null;
        if (typeof answer !== 'number') this.fState.guestOrder = answer;
        return answer;
      } catch (error) {
        this.gLogger.warn('OrderService:getOrderForComplaint', 'Cannot get order', error);
        return null;
      }
    });
  }

  async confirmOrder(orderId: number): Promise<boolean> {
    this.fState.isOrderConfirmed = false;
    try {
      this.fState.isOrderConfirmed = await this.fBusy.during(() => this.gOrderRepository.confirmOrder(orderId));
    } catch (error) {
      this.gLogger.warn('ExtOrderService: confirm order email', String(error), error);
    }
    return this.fState.isOrderConfirmed;
  }

  /** The first of them. */
  async loadUserOrder(): Promise<OrderRecord> {
    return (await this.loadUserOrders())[0];
  }

  async loadUserOrders(): Promise<OrderRecord[]> {
    const orders = this.gUserStorage.get<OrderRecord[]>(OrderStorageKey.ORDERS);
    if (!orders?.length) throw new Error('Cannot restore user order.');
    return orders;
  }

  async loadUserOrdersNumbers(): Promise<string[]> {
    const numbers = this.gUserStorage.get<string[]>(OrderStorageKey.ORDER_NUMBERS);
    if (!numbers) this.gLogger.warn('OrderSerivce', 'Cannot restore order numbers');
    return numbers ?? [];
  }

  override clearSavedOrder(): void {
    super.clearSavedOrder();
    this.gUserStorage.set(OrderStorageKey.NUMBER_REDIRECT, null);
  }

  private async placeOrder(): Promise<void> {
    this.gLogger.debug('OrderService:makeOrder', 'Confirming user summary...');
    try {
      await this.gCartService.confirmUserSummary();
    } catch (error) {
      this.fState.isError = true;
      this.gLogger.warn('Order:OrderService', 'Cannot make order - cart is invalid!', error);
      return;
    }
    if (!this.isCartValid()) throw new Error('Cannot make order - cart is invalid!');
    const orders = await this.sendOrder();
    if (orders) await this.finishOrder(orders);
  }

  /** Null after a refusal that another step can mend. */
  private async sendOrder(): Promise<PlacedRecord[] | null> {
    this.gLogger.debug('OrderService:makeOrder', 'Creating order...');
    this.clearSavedOrder();
    try {
      const { elements } = await this.gOrderRepository.makeOrder();
      if (!elements[0]) throw new Error('The platform has made no order');
      return elements;
    } catch (error) {
      this.fState.isError = true;
      this.handleError(error);
      return null;
    }
  }

  /** The orders exist: whatever fails now doesn't make them refused ones, and the cart must not be ordered again. */
  private async finishOrder(orders: PlacedRecord[]): Promise<void> {
    const [order] = orders;
    const { promoCodes } = this;
    const isPaidByVoucher = Boolean(order.voucher_for_teacher) && order.payment.type.code !== VOUCHER_FOR_LAPTOP;
    await this.attempt('empty the cart', () => this.gCartRepository.reset());
    await this.attempt('store the orders', async () => {
      this.gLogger.debug('OrderSerivce:makeOrder', `Saving order with number ${order.number}`);
      await this.saveUserOrder(deepCopy(orders), promoCodes);
      await this.gEvents.trigger(OrdersCreatedEvent, { orders });
    });
    if (!isPaidByVoucher) await this.attempt('go on to the payment', () => this.postOrderActions(order));
    this.gLogger.debug('OrderSerivce:makeOrder', 'Order processing finished.');
  }

  private async attempt(what: string, work: () => Promise<unknown>): Promise<void> {
    await work().catch((error) => this.gLogger.error('OrderSerivce:makeOrder', `Order placed, cannot ${what}`, error));
  }
}
