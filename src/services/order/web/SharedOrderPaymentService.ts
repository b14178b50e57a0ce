import type { AppConfig } from '@/framework/config/AppConfig';
import type { AppService } from '@/framework/app/AppService';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject, injectOptional } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { Busy } from '@/framework/utils/requests/Busy';
import { Latest } from '@/framework/utils/requests/Latest';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import type { OrderPaymentRepository } from '@/services/orderPayment/OrderPaymentRepository';
import type { PaymentTransaction } from '@/services/orderPayment/contract/records';
import type { MarketplaceOrderRepository } from '../confirmation/MarketplaceOrderRepository';
import { Order } from '../identifiers';
import { OrderStorageKey } from '../contract/storageKeys';
import { FinishedPaymentLoadedEvent } from './events';

const TAG = 'Order:OrderPayment';

/** Begins payments of orders for a host with pages of its own. The phone has its `OrderPaymentService`. */
export class SharedOrderPaymentService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(OrderPayment.OrderPaymentRepository) readonly gOrderPaymentRepository!: OrderPaymentRepository;
  @injectOptional(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService | null;
  @injectOptional(Order.MarketplaceOrderRepository)
  readonly gMarketplaceOrderRepository!: MarketplaceOrderRepository | null;

  /** Go with every transaction but those of one payment of several. */
  readonly additionalPaymentFields: Record<string, unknown> = {};

  @Serializable('Order:OrderPaymentService.state')
  private readonly fState = {
    /** Also before the first load. */
    isFinishedOrderLoading: true,
    isLoading: false,
    isError: false,
    payment: null as PaymentTransaction | null,
    paymentLink: '',
    returnPaymentLink: null as string | null,
    returnPaymentName: null as string | null,
  };

  private readonly fBusy = new Busy((isLoading) => (this.fState.isLoading = isLoading));
  private readonly fPayments = new Latest();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isMarketPlaceActive(): boolean {
    return this.gMarketPlaceCartService?.isMarketPlaceActive ?? false;
  }

  get appConfig(): AppConfig {
    return this.gAppService.getConfig();
  }

  /** A `payment_id` in the body names one payment of several sellers' orders, and is taken out of it. */
  async generatePaymentForOrderHash(
    hash: string,
    body: Record<string, unknown> = {},
    rethrow = false,
    isMultiSeller = false,
  ): Promise<void> {
    const request = { ...body, ...this.additionalPaymentFields };
    const paymentId = Number(body.payment_id) || null;
    if (paymentId) delete body.payment_id;
    const ofSeveral = isMultiSeller && paymentId ? this.gMarketplaceOrderRepository : null;
    try {
      await this.create(() =>
        ofSeveral
          ? ofSeveral.generatePayment(hash, paymentId!, body)
          : this.gOrderPaymentRepository.generatePaymentForOrderHash(hash, request),
      );
    } catch (error) {
      this.gLogger.warn('OrderPaymentService.generatePaymentForOrder', 'Cannot create payment', error);
      if (rethrow) throw error;
    }
  }

  /** After a failure there is no payment, so that nobody judges by an earlier one. */
  async generatePaymentForPaymentHash(hash: string): Promise<void> {
    this.clearPayment();
    this.savePayment();
    try {
      const body = { ...this.additionalPaymentFields };
      await this.create(() => this.gOrderPaymentRepository.generatePaymentForPaymentHash(hash, body));
    } catch (error) {
      this.fState.isError = true;
      this.gLogger.error('OrderPaymentService.generatePaymentForPaymentHash', 'Cannot create payment', error);
    }
  }

  /** Keeps the payment's address for when the customer comes back. */
  async generatePaymentForReturnOrderHash(hash: string, name = ''): Promise<void> {
    try {
      const payment = await this.begin(() => this.gOrderPaymentRepository.generatePaymentForOrderHash(hash, {}));
      this.saveReturnPaymentLink(payment._embedded?.payment ?? payment._links?.cards?.href ?? '', name);
    } catch (error) {
      this.gLogger.error('OrderPaymentService.generatePaymentForReturnOrderHash', 'Cannot create payment', error);
    }
  }

  /** Takes the kept address over. */
  retrieveReturnPaymentLink(): void {
    const { RETURN_PAYMENT_LINK, RETURN_PAYMENT_NAME } = OrderStorageKey;
    const link = this.gUserStorage.get<string>(RETURN_PAYMENT_LINK);
    if (!link) return;
    this.fState.returnPaymentLink = link.replaceAll('"', '');
    this.fState.returnPaymentName = this.gUserStorage.get<string>(RETURN_PAYMENT_NAME);
    for (const key of [RETURN_PAYMENT_LINK, RETURN_PAYMENT_NAME]) this.gUserStorage.remove(key);
  }

  saveReturnPaymentLink(link: string, name: string): void {
    this.gUserStorage.set(OrderStorageKey.RETURN_PAYMENT_LINK, link, { ofCustomer: true });
    this.gUserStorage.set(OrderStorageKey.RETURN_PAYMENT_NAME, name, { ofCustomer: true });
  }

  async sendPaymentToken(token: string): Promise<void> {
    try {
      await this.gOrderPaymentRepository.sendPaymentToken(token);
    } catch (cause) {
      this.gLogger.error('OrderPaymentService.sendPaymentToken', 'Cannot send payment token', cause);
      throw new Error(String(cause), { cause });
    }
  }

  loadOrderByPaymentHash(hash: string): Promise<unknown> {
    const load = () => this.gOrderPaymentRepository.loadOrderByPaymentHash(hash);
    return this.find('loadOrderByPaymentHash', 'Cannot find order by hash', load);
  }

  loadPaymentByHash(hash: string): Promise<unknown> {
    const load = () => this.gOrderPaymentRepository.loadPaymentByHash(hash);
    return this.find('loadPaymentByHash', 'Cannot find payment by hash', load);
  }

  checkBlikCode(code: string): Promise<void> {
    return this.gOrderPaymentRepository.checkBlikCode(code);
  }

  checkMillenniumStatus(applicationId: string): Promise<unknown> {
    return this.gOrderPaymentRepository.getMillenniumPaymentStatus(applicationId);
  }

  /** After a failure the earlier link stays. */
  async getPaymentLink(orderId: number): Promise<void> {
    this.gLogger.info(TAG, 'Creating payment link...');
    try {
      const answer = await this.fBusy.during(() => this.gOrderPaymentRepository.getPaymentLink(orderId));
      this.fState.paymentLink = answer.payment_link;
    } catch (error) {
      this.gLogger.error('OrderPaymentService.getPaymentLink', 'Cannot create payment link', error);
    }
  }

  loadFinishedPayment(): void {
    try {
      const payment = this.loadUserOrderPayment();
      this.fState.payment = payment;
      this.gEvents.publish(FinishedPaymentLoadedEvent, { payment });
    } catch {
      this.gLogger.warn('OrderPaymentService', 'Cannot restore order payment');
    } finally {
      this.fState.isFinishedOrderLoading = false;
    }
  }

  loadUserOrderPayment(): PaymentTransaction {
    const payment = this.gUserStorage.get<PaymentTransaction>(OrderStorageKey.PAYMENT);
    if (!payment) throw new Error('Cannot restore user order payment.');
    return payment;
  }

  savePayment(): void {
    this.gUserStorage.set(OrderStorageKey.PAYMENT, this.fState.payment, { ofCustomer: true });
  }

  savePaymentRedirectUrl(address: string): void {
    this.gUserStorage.set(OrderStorageKey.REDIRECT_URL, address, { ofCustomer: true });
  }

  /** What is stored stays. */
  clearPayment(): void {
    this.fState.payment = null;
  }

  setPaymentErrorCode(code: NonNullable<PaymentTransaction['error_code']>): void {
    this.changePayment({ error_code: code });
  }

  setPaymentStatus(status: string): void {
    this.changePayment({ data: { status } });
  }

  /** The end of the address of the page for cards. */
  getCardsHashFromPayment(link = this.fState.payment?._links?.cards?.href ?? ''): string {
    return link.slice(link.lastIndexOf('/') + 1);
  }

  private changePayment(change: Partial<PaymentTransaction>): void {
    if (!this.fState.payment) return;
    Object.assign(this.fState.payment, change);
    this.savePayment();
  }

  /** The payment that was asked for last is the current one. */
  private async create(ask: () => Promise<PaymentTransaction>): Promise<void> {
    const isLatest = this.fPayments.begin();
    const payment = await this.begin(ask);
    if (!isLatest()) return;
    this.fState.payment = payment;
    this.savePayment();
  }

  private async begin(ask: () => Promise<PaymentTransaction>): Promise<PaymentTransaction> {
    this.gLogger.info(TAG, 'Creating payment...');
    const payment = await this.fBusy.during(ask);
    this.gLogger.info(TAG, `Saving payment with id ${payment.transaction_id}`);
    return payment;
  }

  private find(operation: string, failure: string, load: () => Promise<unknown>): Promise<unknown> {
    return load().catch((error) => {
      this.gLogger.warn(`OrderPaymentService:${operation}`, failure, error);
      return null;
    });
  }
}
