import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { CookieStorage } from '@/framework/storage/CookieStorage';
import { HarvesterCoreEvents, HarvesterLocations } from '@/services/analytics/harvester/harvesterEvents';
import { Analytics } from '@/services/analytics/identifiers';
import type { HarvesterService } from '@/services/analytics/harvester/HarvesterService';
import { Latest } from '@/framework/utils/requests/Latest';
import type { CartStepperService } from '@/services/checkout/CartStepperService';
import { Checkout } from '@/services/checkout/identifiers';
import { SessionKey } from '@/services/customer/sessionKeys';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import type { MarketplacePaymentManagerService } from '@/services/orderPayment/MarketplacePaymentManagerService';
import { MPS_IS_INACCESSIBLE, type PaymentTransaction } from '@/services/orderPayment/contract/records';
import { frontParameter, MarketplaceFrontParameterKeys } from '@/services/payment/contract/frontParameters';
import { Payment } from '@/services/payment/identifiers';
import { PaymentCodes } from '@/services/payment/contract/paymentCodes';
import type { TeacherVoucherService } from '@/services/payment/teacherVoucher/TeacherVoucherService';
import { MarketplacePurchaseEvent, OrderPaymentPaidEvent, OrderPaymentUnpaidEvent } from '../contract/events';
import { Order } from '../identifiers';
import type { FinishedOrders, PlacedOrder, PlacedOrderPayment, PurchaseOrderData } from '../contract/records';
import type { OrderService } from '../OrderService';
import { OrderStorageKey } from '../contract/storageKeys';
import type { MarketplaceOrderRepository } from './MarketplaceOrderRepository';
import { PlacedOrdersReader } from './PlacedOrdersReader';
import { isDirectBlikPayment, isP24Payment, isPaid, kindOfPayment, paymentPageOf } from '../contract/placedPayments';
import { purchaseOrderData } from './purchaseOrderData';

const MPS_ERROR_PAGE = '/installments/error';
const TEACHER_VOUCHER_PAGE = '/payment/teacher-voucher';

/** The shop's pages for the kinds of payment that need no transaction first. */
const PAGES: Record<string, string> = {
  instalments: '/order/instalments/form',
  installment: '/order/instalments/form',
  wire_transfer: '/payment/wire-transfer',
  apple_pay: '/payment/apple-pay',
  teacher_voucher: TEACHER_VOUCHER_PAGE,
};
const KINDS_WITH_TRANSACTION = ['google_pay', 'paypo', 'fast_transfer', 'online'];

/** The links by which placed orders are paid, what became of them, and their purchase for analytics. */
export class MarketplaceOrderService extends PlacedOrdersReader {
  @inject(Korvo.CookieStorage) readonly gCookieStorage!: CookieStorage;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Analytics.HarvesterService) readonly gHarvesterService!: HarvesterService;
  @inject(Checkout.CartStepperService) readonly gCartStepperService!: CartStepperService;
  @inject(Order.MarketplaceOrderRepository) readonly gMarketplaceOrderRepository!: MarketplaceOrderRepository;
  @inject(Order.OrderService) readonly gOrderService!: OrderService;
  @inject(OrderPayment.MarketplacePaymentManagerService)
  readonly gMarketplacePaymentManagerService!: MarketplacePaymentManagerService;
  @inject(Payment.TeacherVoucherService) readonly gTeacherVoucherService!: TeacherVoucherService;

  get teacherVoucherPaymentCompleted(): boolean {
    return this.gTeacherVoucherService.state.paymentStatus === 'COMPLETED';
  }

  private readonly fLoads = new Latest();

  /** Nothing of another checkout stays. */
  setOrderHash(hash: string | null): void {
    if (hash === this.fState.orderHash) return;
    this.fLoads.cancel();
    Object.assign(this.fState, { orderHash: hash, ordersData: null });
  }

  /** Null when another checkout or a newer answer is wanted by now. Fails when they can't be had. */
  async readFinishedOrders(): Promise<FinishedOrders | null> {
    if (!this.fState.orderHash) throw new Error('There is no order to confirm');
    const isLatest = this.fLoads.begin();
    const finished = await this.gMarketplaceOrderRepository.loadFinishedOrders(this.fState.orderHash);
    if (!isLatest()) return null;
    this.fState.ordersData = finished;
    return finished;
  }

  setRedirectLink(link: string | null): void {
    this.fState.redirectLink = link;
  }

  /** Leads back to the cart when they can't be had. */
  async loadFinishedOrders(hash: string, loader = true): Promise<void> {
    this.setOrderHash(hash);
    this.fState.isLoading = loader;
    try {
      const finished = await this.readFinishedOrders();
      if (!finished) return;
      this.gUserStorage.set(OrderStorageKey.PLACED_ORDERS, finished.orders, { ofCustomer: true });
      this.sendPurchaseEvent();
      if (finished.payments.length !== 1) return;
      this.saveOrderDataByPayment(finished.payments[0]);
      this.gOrderService.loadFinishedOrder();
    } catch (error) {
      this.gLogger.warn('MarketplaceOrderService:loadFinishedOrders', 'Cannot load finished orders.', error);
      await this.gCartStepperService.goToList();
    } finally {
      this.fState.isLoading = false;
    }
  }

  getAndRemoveOrdersData(): PlacedOrder[] | null {
    const orders = this.gUserStorage.get<PlacedOrder[]>(OrderStorageKey.PLACED_ORDERS);
    this.gUserStorage.remove(OrderStorageKey.PLACED_ORDERS);
    return orders;
  }

  saveOrderDataByPayment(payment: PlacedOrderPayment): void {
    const numbers = this.findOrderNumbersByIds(payment.order_ids);
    this.gOrderService.saveUserOrderSimple(this.prepareOrderData(payment), numbers);
  }

  sendPurchaseEvent(): void {
    if (this.fState.ordersData) this.announcePurchase(this.fState.orderHash, this.fState.ordersData);
  }

  /** Tells analytics of each order, unless they have heard of this checkout already. */
  announcePurchase(hash: string | null, { orders, payments }: FinishedOrders): void {
    if (!hash || orders.length === 0 || this.gUserStorage.get(OrderStorageKey.HASH) !== hash) return;
    this.gUserStorage.remove(OrderStorageKey.HASH);
    for (const order of orders) {
      const payment = payments.find(({ order_ids }) => order_ids.includes(order.order_id));
      this.gEvents.publish(MarketplacePurchaseEvent, () => ({
        order: this.preparePurchaseOrderData(order, payment),
        email: this.gCookieStorage.get('ecmail'),
        phone: this.gCookieStorage.get('ectel'),
      }));
    }
    // The listeners read these first.
    setTimeout(() => {
      this.gUserStorage.remove(OrderStorageKey.OFFERS);
      this.gUserStorage.remove(OrderStorageKey.PROMO_CODE);
    });
  }

  preparePurchaseOrderData(order: PlacedOrder, payment = this.findPaymentByOrderId(order.order_id)): PurchaseOrderData {
    return purchaseOrderData(order, payment, this.gUserStorage.get(OrderStorageKey.OFFERS) ?? {});
  }

  generatePayment(hash: string, paymentId: number, body?: object): Promise<PaymentTransaction> {
    return this.gMarketplaceOrderRepository.generatePayment(hash, paymentId, body);
  }

  async getGeneratedPaymentLink(hash: string, paymentId: number): Promise<string | undefined> {
    return paymentPageOf(await this.generatePayment(hash, paymentId));
  }

  hashForCardPayment(payment: PlacedOrderPayment): string {
    return isP24Payment(payment) ? this.hash : this.findOrderHashById(payment.order_ids[0]);
  }

  /** A path of the shop, or the address of a payment page. */
  async generatePaymentLink(payment: PlacedOrderPayment): Promise<string | undefined> {
    const kind = kindOfPayment(payment);
    const exception = await this.checkPaymentLinkExceptions(payment, kind);
    if (exception) return exception;
    if (KINDS_WITH_TRANSACTION.includes(kind)) return this.getGeneratedPaymentLink(this.hash, payment.payment_id);
    if (kind === PaymentCodes.LEASING) return `/order/leasing/form/${payment.order_ids[0]}`;
    if (kind !== PaymentCodes.CARD) return PAGES[kind] ?? '/payment/details';
    return `/payment/${isP24Payment(payment) ? 'p24' : 'tpay'}/card-payment/${this.hashForCardPayment(payment)}`;
  }

  async checkPaymentLinkExceptions(payment: PlacedOrderPayment, kind: string): Promise<string | undefined> {
    if (payment.voucher_for_teacher && !this.teacherVoucherPaymentCompleted) return TEACHER_VOUCHER_PAGE;
    if (frontParameter(payment, MarketplaceFrontParameterKeys.MPS)) return this.getMpsLink(payment);
    if (kind === PaymentCodes.BLIK && isDirectBlikPayment(payment)) return '/payment/direct-blik';
    const isP24ApplePay = kind === PaymentCodes.APPLE_PAY && isP24Payment(payment);
    return isP24ApplePay ? this.getGeneratedPaymentLink(this.hash, payment.payment_id) : undefined;
  }

  missingMpsPaymentLink(): void {
    const message = 'Application URL is not provided in payment data or MPS is not accessible';
    this.gLogger.error('MarketplaceOrderService:missingMpsPaymentLink', message);
    this.gHarvesterService.sendEvent({
      eventType: HarvesterCoreEvents.INSTALLMENTS_MPS_MISSING_PAYMENT_LINK,
      location: HarvesterLocations.ORDER_CONFIRMATION,
      data: {},
    });
  }

  /** Opens the payment's page in the in-app browser. */
  async proceedPayment(payment: PlacedOrderPayment): Promise<void> {
    try {
      const link = this.fState.redirectLink || (await this.generatePaymentLink(payment));
      if (!link) return;
      this.gUserStorage.set(OrderStorageKey.REDIRECT_URL, link, { ofCustomer: true });
      this.gUserStorage.set(OrderStorageKey.CURRENT_PAYMENT_ID, payment.payment_id, { ofCustomer: true });
      this.updateProcessedPaymentIds(payment.payment_id);
      this.saveOrderDataByPayment(payment);
      const manager = this.gMarketplacePaymentManagerService;
      const uniqueHash = this.findOrderHashById(payment.order_ids[0]);
      await manager.handleRedirect(new URL(link, manager.paymentBaseUrl).href, { uniqueHash });
    } catch (error) {
      this.gLogger.warn('MarketplaceOrderService.generatePayment', 'Cannot generate payment', error);
      throw error;
    }
  }

  updateProcessedPaymentIds(id: number): void {
    this.gUserStorage.set(OrderStorageKey.PROCESSED_PAYMENT_IDS, [...new Set([...this.processedPaymentIds, id])], {
      ofCustomer: true,
    });
  }

  /** Of a payment that the customer was sent to pay, everybody is told how it went. */
  checkIfPaymentIsPaid(payment: PlacedOrderPayment, hideSnackbars = false): boolean {
    const id = payment.payment_id;
    if (!this.processedPaymentIds.includes(id)) return isPaid(payment);
    if (!isPaid(payment)) {
      this.gEvents.publish(OrderPaymentUnpaidEvent, { id, hideSnackbars });
      return false;
    }
    this.gEvents.publish(OrderPaymentPaidEvent, { id });
    this.forgetProcessed(id);
    this.gUserStorage.set(OrderStorageKey.CURRENT_PAYMENT_ID, null, { ofCustomer: true });
    return true;
  }

  async checkIfOrderPaymentIsPaid(orderId: number): Promise<boolean> {
    if (!this.hash) return false;
    await this.loadFinishedOrders(this.hash, false);
    const payment = this.findPaymentByOrderId(orderId);
    return payment ? this.checkIfPaymentIsPaid(payment) : false;
  }

  checkIfMpsPaymentIsPaid({ payment_id: id }: PlacedOrderPayment, silent = false): boolean {
    const status = this.fState.mpsPaymentDetails?.status;
    if (status === 'approved') {
      this.forgetProcessed(id);
      if (!silent) this.gEvents.publish(OrderPaymentPaidEvent, { id });
    } else if (!silent && (status === 'rejected' || status === 'error')) {
      this.gEvents.publish(OrderPaymentUnpaidEvent, { id });
    }
    return status === 'approved';
  }

  async loadMpsPaymentDetails(id: number): Promise<void> {
    this.fState.isLoadingMpsPaymentDetails = true;
    try {
      this.fState.mpsPaymentDetails = await this.gMarketplaceOrderRepository.getMpsPaymentDetails(id);
    } catch (error) {
      this.gLogger.warn('MarketplaceOrderService:loadMpsPaymentDetails', 'Cannot load mps payment status', error);
    } finally {
      this.fState.isLoadingMpsPaymentDetails = false;
    }
  }

  private get hash(): string {
    return this.fState.orderHash ?? '';
  }

  private async getMpsLink(payment: PlacedOrderPayment): Promise<string> {
    const transaction = await this.generatePayment(this.hash, payment.payment_id).catch(() => null);
    const data = transaction?.data;
    if (!data?.application_url || data.mps_is_inaccessible === MPS_IS_INACCESSIBLE) {
      this.missingMpsPaymentLink();
      return MPS_ERROR_PAGE;
    }
    sessionStorage.setItem(SessionKey.MPS_ACCESS_TOKEN, data.application_access_token ?? '');
    return data.application_url;
  }

  private forgetProcessed(id: number): void {
    const others = this.processedPaymentIds.filter((other) => other !== id);
    this.gUserStorage.set(OrderStorageKey.PROCESSED_PAYMENT_IDS, others, { ofCustomer: true });
  }
}
