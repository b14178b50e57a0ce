import { isNotSent } from '@/api/ApiError';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { isNotDone } from '@/framework/utils/requests/Outcome';
import { sleep } from '@/framework/utils/time/sleep';
import { Common } from '@/services/common/identifiers';
import type { PriceService } from '@/services/common/settings/PriceService';
import type { MarketplaceConfirmationService } from '@/services/order/confirmation/MarketplaceConfirmationService';
import type { MarketplaceOrderRepository } from '@/services/order/confirmation/MarketplaceOrderRepository';
import { isP24Payment, isPaid } from '@/services/order/contract/placedPayments';
import { Order } from '@/services/order/identifiers';
import type { PlacedOrder, PlacedOrderPayment } from '@/services/order/contract/records';
import { Payment } from '@/services/payment/identifiers';
import type { TeacherVoucherService } from '@/services/payment/teacherVoucher/TeacherVoucherService';
import { EPaymentStatus, EPaymentType } from '@/services/payment/contract/checkoutEnums';
import { OrderPaymentStatusCode } from '@/services/payment/contract/paymentCodes';
import type { PaymentTransaction } from '../contract/records';
import { providerKindOf, type ProviderKind } from './providerKinds';

/** How long the platform is asked about a payment that may have been made. An attempt takes it no longer than that. */
export const CHECKING = 60_000;
export const CHECKING_INTERVAL = 2000;

/** One payment of the placed orders: how it is paid, and how far it has come. */
export class PaymentProvider {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Common.PriceService) readonly gPriceService!: PriceService;
  @inject(Order.MarketplaceConfirmationService)
  readonly gMarketplaceConfirmationService!: MarketplaceConfirmationService;
  @inject(Order.MarketplaceOrderRepository) readonly gMarketplaceOrderRepository!: MarketplaceOrderRepository;
  @inject(Payment.TeacherVoucherService) readonly gTeacherVoucherService!: TeacherVoucherService;

  @Reactive() configuration!: PlacedOrderPayment;
  @Reactive() status = EPaymentStatus.PENDING;
  /** Its teacher's voucher comes first. It stays until the platform has said what is due after that. */
  @Reactive() voucherOrder?: PlacedOrder;
  /** Its button waits, for its own page or for the result of another payment. */
  @Reactive() showRedirectLoader = false;
  /** It may be paid: the answer was lost, or is yet to come. Until that is known nobody pays it again. */
  @Reactive() isInDoubt = false;
  /** The bank has said no to the last code or card: no money is on its way, and the tile offers another payment. */
  @Reactive() isRefused = false;
  /** The platform is being asked about the doubt. */
  @Reactive() isBeingChecked = false;

  /** The answer to the last transaction was lost, so that it may have been begun all the same. */
  isAnswerLost = false;
  /** It never left the phone, which has no network. */
  isNotSent = false;

  get code(): ProviderKind['code'] {
    return this.kind.code;
  }

  get isRedirect(): boolean {
    return Boolean(this.kind.isRedirect);
  }

  get usePaymentView(): boolean {
    return Boolean(this.kind.usePaymentView);
  }

  get isCashOnDelivery(): boolean {
    return Boolean(this.kind.isCashOnDelivery);
  }

  get isWithAdviser(): boolean {
    return Boolean(this.kind.isWithAdviser);
  }

  get isApplication(): boolean {
    return Boolean(this.kind.isApplication);
  }

  get showErrorPaymentAlert(): boolean {
    return Boolean(this.kind.showErrorPaymentAlert);
  }

  get shouldUsePollingStatus(): boolean {
    return Boolean(this.kind.shouldUsePollingStatus);
  }

  get initialStatus(): EPaymentStatus {
    return this.kind.isSettledElsewhere ? EPaymentStatus.SUCCESS : EPaymentStatus.PENDING;
  }

  get id(): number {
    return this.configuration.payment_id;
  }

  get name(): string {
    return this.configuration.payment_name ?? '';
  }

  get icon(): string {
    return this.configuration.payment_icon_mobile ?? '';
  }

  get isP24(): boolean {
    return isP24Payment(this.configuration);
  }

  /** The money has arrived, all of it. */
  get isPaid(): boolean {
    if (this.voucherOrder) return false;
    return this.status === EPaymentStatus.SUCCESS || (isPaid(this.configuration) && this.configuration.to_pay === 0);
  }

  /** Nobody takes its money any more. What has become of its orders is another question. */
  get isCancelled(): boolean {
    return this.configuration.payment_status_code === OrderPaymentStatusCode.CANCELLED;
  }

  /** Nothing is left to do in the application: it is paid, or will be on delivery or by transfer. */
  get isSuccess(): boolean {
    return (this.initialStatus === EPaymentStatus.SUCCESS && !this.voucherOrder) || this.isPaid;
  }

  get toPayAmount(): number {
    return this.configuration.original_transaction_amount ?? this.configuration.payment_total.amount;
  }

  get toPay(): string {
    return this.gPriceService.priceToString(this.toPayAmount);
  }

  /** The first of the orders that it pays. */
  get order(): PlacedOrder | undefined {
    return this.orders.find(({ order_id }) => this.configuration.order_ids.includes(order_id));
  }

  get uniqueHash(): string | undefined {
    return this.order?.unique_hash;
  }

  /** By the order's own hash. */
  paysOrder(uniqueHash?: string): boolean {
    const order = this.orders.find(({ unique_hash }) => unique_hash === uniqueHash);
    return order !== undefined && this.configuration.order_ids.includes(order.order_id);
  }

  /** The name of the component that pays it. */
  get component(): string {
    if (this.code === EPaymentType.BANK) return 'BankProvider';
    if (this.code === EPaymentType.PAY_PO) return 'PayPoProvider';
    const hasP24Twin = this.code === EPaymentType.BLIK || this.code === EPaymentType.CARD;
    return `${this.code.replaceAll('_', '-')}${hasP24Twin && this.isP24 ? 'P24' : ''}Provider`;
  }

  setPayment(payment: PlacedOrderPayment): void {
    this.configuration = payment;
    this.voucherOrder = this.gTeacherVoucherService.findOrderToRedeem(payment, this.orders);
  }

  /** Nothing undoes a success. */
  setStatus(status: EPaymentStatus): void {
    if (this.status !== EPaymentStatus.SUCCESS) this.status = status;
  }

  setRedirectLoader(isShown: boolean): void {
    this.showRedirectLoader = isShown;
  }

  /** Begins a transaction; null when that failed, or when nobody knows: `isAnswerLost` tells the two apart. */
  async generatePayment(orderHash: string, data: object): Promise<PaymentTransaction | null> {
    Object.assign(this, { isAnswerLost: false, isNotSent: false });
    try {
      return await this.gMarketplaceOrderRepository.generatePayment(orderHash, this.id, data);
    } catch (error) {
      this.gLogger.error('PaymentProvider:generatePayment', 'Cannot generate payment', error);
      this.isAnswerLost = !isNotDone(error);
      this.isNotSent = isNotSent(error);
      return null;
    }
  }

  /** Asks the platform, and fails when it doesn't answer. */
  async checkIfPaid(orderHash = this.gMarketplaceConfirmationService.orderHash ?? ''): Promise<boolean> {
    return (await this.readAnew(orderHash)).some(isPaid);
  }

  /**
   * What failed or was never answered may be paid all the same, or was cancelled meanwhile. Then it shows so, and there
   * is no failure to tell of.
   */
  isSettledAfterAll(): Promise<boolean> {
    return this.settle().catch(() => false);
  }

  /** Asks again and again. After that the customer may end the doubt. */
  async clearUp(): Promise<void> {
    this.isInDoubt = true;
    if (this.isBeingChecked) return;
    this.isBeingChecked = true;
    const { orderHash } = this.gMarketplaceConfirmationService;
    const end = Date.now() + CHECKING;
    const isWanted = () => Date.now() < end && orderHash === this.gMarketplaceConfirmationService.orderHash;
    do await sleep(CHECKING_INTERVAL);
    while (isWanted() && !this.isPaid && !(await this.isSettledAfterAll()));
    this.isBeingChecked = false;
  }

  /** The customer wants to pay. Fails, and leaves the doubt, when the platform doesn't say that it isn't paid yet. */
  async endDoubt(): Promise<void> {
    if (this.isBeingChecked) return;
    this.isBeingChecked = true;
    try {
      await this.settle();
      this.isInDoubt = false;
    } finally {
      this.isBeingChecked = false;
    }
  }

  /** True when the platform says that nothing is left to pay. Fails when it doesn't answer. */
  private async settle(): Promise<boolean> {
    const payments = await this.readAnew();
    const cancelled = payments.find((payment) => payment.payment_status_code === OrderPaymentStatusCode.CANCELLED);
    if (payments.some(isPaid)) this.gMarketplaceConfirmationService.markPaid(this);
    else if (cancelled) {
      this.setPayment(cancelled);
      this.gMarketplaceConfirmationService.onSettled();
    }
    return this.isPaid || this.isCancelled;
  }

  private async readAnew(orderHash = this.gMarketplaceConfirmationService.orderHash ?? '') {
    const { payments } = await this.gMarketplaceOrderRepository.loadFinishedOrders(orderHash);
    return payments.filter((payment) => payment.payment_id === this.id);
  }

  private get kind(): ProviderKind {
    return providerKindOf(this.configuration);
  }

  private get orders(): PlacedOrder[] {
    return this.gMarketplaceConfirmationService.state.orders;
  }
}
