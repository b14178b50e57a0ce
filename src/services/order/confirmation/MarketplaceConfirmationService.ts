import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Latest } from '@/framework/utils/requests/Latest';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import type { MarketplacePaymentManagerService } from '@/services/orderPayment/MarketplacePaymentManagerService';
import type { PaymentProvider } from '@/services/orderPayment/providers/PaymentProvider';
import { EOrderView, EPaymentStatus } from '@/services/payment/contract/checkoutEnums';
import { MarketplaceConfirmationReadyEvent, PlacedOrderLeftEvent } from '../contract/events';
import { Order } from '../identifiers';
import { OrderType, type PlacedOrder } from '../contract/records';
import type { MarketplaceOrderService } from './MarketplaceOrderService';
import { sortPayments } from '../contract/placedPayments';
import type { UnpaidOrderService } from './UnpaidOrderService';

const POLLING_INTERVAL = 1000;
const MAX_POLLS = 180;

interface LoadOptions {
  /** Without it the load happens in the background, and leaves alone what the customer is doing. */
  loader?: boolean;
  /** Keeps the panel that is shown. */
  blockedSetViewType?: boolean;
  /** Of a payment that was refused, the customer goes on reading so. */
  keepsRefusals?: boolean;
}

const defaults = () => ({
  isLoading: true,
  /** The last load that the customer waited for has failed. */
  isError: false,
  viewType: EOrderView.CONFIRMATION,
});

/** The confirmation of one checkout: which panel it shows for the orders that `MarketplaceOrderService` holds. */
export class MarketplaceConfirmationService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Order.MarketplaceOrderService) readonly gMarketplaceOrderService!: MarketplaceOrderService;
  @inject(OrderPayment.MarketplacePaymentManagerService)
  readonly gMarketplacePaymentManagerService!: MarketplacePaymentManagerService;
  @inject(Order.UnpaidOrderService) readonly gUnpaidOrderService!: UnpaidOrderService;

  @Reactive() private fState = defaults();

  private readonly fLoads = new Latest();
  private readonly fPolls = new Latest();
  private fPollingTimer?: ReturnType<typeof setTimeout>;

  get state() {
    return { ...this.fState, orderHash: this.orderHash, orders: this.orders };
  }

  get orderHash(): string | null {
    return this.gMarketplaceOrderService.state.orderHash;
  }

  get isSingleOrder(): boolean {
    return this.orders.length < 2;
  }

  get singleOrderData(): PlacedOrder | null {
    return this.orders.length === 1 ? this.orders[0] : null;
  }

  get ordersWithTypeOrder(): number[] {
    return this.orders.filter((order) => order.order_type === OrderType.ORDER).map((order) => order.order_id);
  }

  /** Nothing of another checkout stays. */
  setOrderHash(hash: string | null): void {
    if (hash) this.gUnpaidOrderService.keep(hash);
    if (hash !== this.orderHash) this.open(hash);
  }

  setViewType(viewType: EOrderView): void {
    this.fState.viewType = viewType;
  }

  /** False when nothing new is shown: after a failure, and when another load has taken over. */
  async loadFinishedOrders(options: LoadOptions = { loader: true }): Promise<boolean> {
    const { loader = false, blockedSetViewType = false, keepsRefusals } = options;
    // A load in the background doesn't take over from one that the customer waits for.
    if (!loader && this.fState.isLoading && this.orders.length > 0) return false;
    const isLatest = this.fLoads.begin();
    if (loader) Object.assign(this.fState, { isLoading: true, isError: false });
    try {
      const finished = await this.gMarketplaceOrderService.readFinishedOrders();
      if (!finished || !isLatest()) return false;
      this.fState.isError = false;
      this.gMarketplacePaymentManagerService.preparePayments(sortPayments(finished), keepsRefusals);
      // No panel goes on asking for what is paid or cancelled.
      const isOver = this.gMarketplacePaymentManagerService.hasNothingOpen;
      if (!blockedSetViewType || isOver) this.fState.viewType = this.getConfirmationPageType();
      this.gEvents.publish(MarketplaceConfirmationReadyEvent, { isInBackground: !loader });
      return true;
    } catch (error) {
      this.gLogger.warn('MarketplaceConfirmationService:loadFinishedOrders', 'Cannot load finished orders', error);
      if (isLatest() && loader) this.fState.isError = true;
      return false;
    } finally {
      if (isLatest()) this.fState.isLoading = false;
    }
  }

  /**
   * For a customer who is back at the confirmation. The panel stays while anything is open: a payment that was made may
   * have yet to reach the platform, and mustn't be asked for once more. Without the loader, what they have typed and
   * read there stays too.
   */
  async refresh({ loader = true } = {}): Promise<void> {
    const shown = this.providers;
    if (!(await this.loadFinishedOrders({ loader, blockedSetViewType: true, keepsRefusals: !loader }))) return;
    const { hasNothingOpen, state } = this.gMarketplacePaymentManagerService;
    // A payment that was changed on another device has no place on the panel of the former one.
    const isChanged = shown.length > 0 && this.providers.some((provider) => !shown.includes(provider));
    if (isChanged && !hasNothingOpen && !state.isWordAwaited) this.setViewType(EOrderView.STATUS);
  }

  getConfirmationPageType(): EOrderView {
    const manager = this.gMarketplacePaymentManagerService;
    if (manager.hasOpenVoucher) return EOrderView.PAYMENT;
    const first = manager.firstPayment?.provider;
    if (!first || manager.hasNothingOpen || manager.state.isWordAwaited) return EOrderView.CONFIRMATION;
    if (first.isRedirect && manager.isSinglePayment) return EOrderView.REDIRECT;
    const isOneOpen = manager.totalPayments > 1 && !manager.hasStatusForPayments;
    return isOneOpen || first.usePaymentView ? EOrderView.PAYMENT : EOrderView.CONFIRMATION;
  }

  /** An operator has reported the payment as paid. */
  markPaid(provider: PaymentProvider): void {
    provider.setStatus(EPaymentStatus.SUCCESS);
    this.onSettled();
  }

  /** A payment was paid or cancelled. The orders count as confirmed when it was the last one open. */
  onSettled(): void {
    if (this.gMarketplacePaymentManagerService.hasNothingOpen) this.setViewType(EOrderView.CONFIRMATION);
    this.gEvents.publish(MarketplaceConfirmationReadyEvent, { isInBackground: true });
  }

  /** Once for each checkout, however often its confirmation is shown. */
  sendPurchaseEvent(): void {
    const payments = this.gMarketplacePaymentManagerService.payments.map(({ provider }) => provider.configuration);
    this.gMarketplaceOrderService.announcePurchase(this.orderHash, { orders: this.orders, payments });
  }

  /** Asks again and again, each time after the last answer, until the payments that report late are paid. */
  startPaymentStatusPolling(): void {
    this.stopPaymentStatusPolling();
    const isLatest = this.fPolls.begin();
    const poll = async (count: number) => {
      await this.loadFinishedOrders({ loader: false });
      if (!isLatest()) return;
      const open = this.providers.filter((provider) => !provider.isSuccess);
      const isWaiting = open.some((provider) => provider.shouldUsePollingStatus);
      if (!isWaiting || count === MAX_POLLS) return this.stopPaymentStatusPolling();
      for (const provider of open) if (!provider.shouldUsePollingStatus) provider.setRedirectLoader(true);
      this.fPollingTimer = setTimeout(() => void poll(count + 1), POLLING_INTERVAL);
    };
    this.fPollingTimer = setTimeout(() => void poll(1), POLLING_INTERVAL);
  }

  stopPaymentStatusPolling(): void {
    if (this.fPollingTimer === undefined) return;
    clearTimeout(this.fPollingTimer);
    this.fPollingTimer = undefined;
    this.fPolls.cancel();
    for (const provider of this.providers) provider.setRedirectLoader(false);
  }

  @OnEvent(PlacedOrderLeftEvent)
  resetState(): void {
    this.open(null);
  }

  private get orders(): PlacedOrder[] {
    return this.gMarketplaceOrderService.state.ordersData?.orders ?? [];
  }

  private get providers(): PaymentProvider[] {
    return this.gMarketplacePaymentManagerService.payments.map(({ provider }) => provider);
  }
  private open(hash: string | null): void {
    this.stopPaymentStatusPolling();
    this.fLoads.cancel();
    this.fState = defaults();
    this.gMarketplaceOrderService.setOrderHash(hash);
    this.gMarketplacePaymentManagerService.resetState();
  }
}
