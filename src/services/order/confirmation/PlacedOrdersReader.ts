import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Serializable } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import {
  frontParameter,
  hasFrontFlag,
  MarketplaceFrontParameterKeys,
  paymentTypeOf,
} from '@/services/payment/contract/frontParameters';
import {
  OrderPaymentStatusCode,
  PaymentCodes,
  TeacherVoucherPaymentType,
} from '@/services/payment/contract/paymentCodes';
import type {
  FinishedOrders,
  MpsPaymentDetails,
  PlacedOrder,
  PlacedOrderPayment,
  SimpleOrderRecord,
} from '../contract/records';
import { OrderStorageKey } from '../contract/storageKeys';
import { isP24Payment, isPaid, kindOfPayment, sortPayments } from '../contract/placedPayments';
import { PlacedOrderLeftEvent } from '../contract/events';

const defaults = () => ({
  orderHash: null as string | null,
  ordersData: null as FinishedOrders | null,
  isLoading: true,
  /** Is opened instead of a payment's own link. */
  redirectLink: null as string | null,
  isLoadingMpsPaymentDetails: false,
  mpsPaymentDetails: null as MpsPaymentDetails | null,
});

/** The questions that can be asked of a checkout's loaded orders and payments. */
export abstract class PlacedOrdersReader {
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;

  readonly paymentsWithCounter = ['card', 'instalments', 'leasing', 'fast_transfer', 'paypo', 'google_pay', 'online'];
  readonly teacherVoucherTypes: string[] = Object.values(TeacherVoucherPaymentType);
  readonly inStorePaymentsList: string[] = [PaymentCodes.ODBIOR, PaymentCodes.INSTALLMENT_OFFLINE];

  @Serializable('Cart:MarketplaceOrderService.state')
  protected fState = defaults();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get sortedPaymentsList(): PlacedOrderPayment[] {
    return this.fState.ordersData ? sortPayments(this.fState.ordersData) : [];
  }

  get isMultiPayment(): boolean {
    return this.sortedPaymentsList.length > 1;
  }

  get firstPayment(): PlacedOrderPayment | undefined {
    return this.sortedPaymentsList[0];
  }

  get paymentType(): string {
    return kindOfPayment(this.firstPayment);
  }

  get isTPayApplePay(): boolean {
    return this.paymentType === PaymentCodes.APPLE_PAY && !isP24Payment(this.firstPayment);
  }

  get forceSimpleFooter(): boolean {
    return !this.isMultiPayment && this.isTPayApplePay;
  }

  /** The payments that the customer was sent to pay, and that aren't known to be paid. */
  get processedPaymentIds(): number[] {
    return this.gUserStorage.get<number[]>(OrderStorageKey.PROCESSED_PAYMENT_IDS) ?? [];
  }

  get currentProcessedPaymentId(): number | null {
    return this.gUserStorage.get<number>(OrderStorageKey.CURRENT_PAYMENT_ID);
  }

  get mpsPayment(): PlacedOrderPayment | null {
    return this.sortedPaymentsList.find((payment) => this.checkIfIsMps(payment)) ?? null;
  }

  get hasInStorePayments(): boolean {
    return this.sortedPaymentsList.some((payment) =>
      this.inStorePaymentsList.includes(payment.payment_integration ?? ''),
    );
  }

  get hasWireTransferPayments(): boolean {
    return this.sortedPaymentsList.some((payment) => paymentTypeOf(payment) === PaymentCodes.WIRE_TRANSFER);
  }

  get hasInpostPickupPointPayments(): boolean {
    const onDelivery = this.sortedPaymentsList.find(
      (payment) =>
        hasFrontFlag(payment, MarketplaceFrontParameterKeys.OFFLINE_PAYMENT) &&
        paymentTypeOf(payment) === PaymentCodes.CASH_ON_DELIVERY,
    );
    return onDelivery?.order_ids.some((id) => this.findTransportCode(id) === 'inpost') ?? false;
  }

  get partiallyPaid(): boolean {
    const isOpenOnline = (payment: PlacedOrderPayment) =>
      (payment.payment_status_code !== OrderPaymentStatusCode.PAID || payment.to_pay > 0) &&
      frontParameter(payment, MarketplaceFrontParameterKeys.OFFLINE_PAYMENT) !== 'true';
    return this.sortedPaymentsList.some(isPaid) && this.sortedPaymentsList.some(isOpenOnline);
  }

  /** False while nothing is loaded. */
  get allPaid(): boolean {
    const isMpsApproved = this.fState.mpsPaymentDetails?.status === 'approved';
    const isSettled = (payment: PlacedOrderPayment) => (this.checkIfIsMps(payment) ? isMpsApproved : isPaid(payment));
    return this.fState.ordersData !== null && this.sortedPaymentsList.every(isSettled);
  }

  get checkIsBothPaymentsHasError(): boolean {
    return this.processedPaymentIds.length === 2;
  }

  get isOrderCompleted(): boolean {
    const signs = [this.hasInStorePayments, this.partiallyPaid, this.processedPaymentIds.length > 0];
    return this.checkIsBothPaymentsHasError || signs.filter(Boolean).length >= 2;
  }

  checkIfIsMps(payment: PlacedOrderPayment): boolean {
    return frontParameter(payment, MarketplaceFrontParameterKeys.MPS) === 'true';
  }

  checkIfPaymentIsPaidSimple(payment: PlacedOrderPayment): boolean {
    return isPaid(payment);
  }

  getOrderById(id: number): PlacedOrder | undefined {
    return this.findOrdersByIds([id])[0];
  }

  findOrdersByIds(ids: number[]): PlacedOrder[] {
    return this.fState.ordersData?.orders.filter(({ order_id }) => ids.includes(order_id)) ?? [];
  }

  findOrderNumbersByIds(ids: number[]): string[] {
    return this.findOrdersByIds(ids).map(({ order_number }) => order_number);
  }

  findOrderHashById(id: number): string {
    return this.getOrderById(id)?.unique_hash ?? '';
  }

  findPaymentByOrderId(id: number): PlacedOrderPayment | undefined {
    return this.sortedPaymentsList.find(({ order_ids }) => order_ids.includes(id));
  }

  findTransportCode(id: number): string | undefined {
    return this.getOrderById(id)?.transport_code;
  }

  getOrderDataById(id: number): SimpleOrderRecord | null {
    const payment = this.findPaymentByOrderId(id);
    return payment ? this.prepareOrderData(payment) : null;
  }

  prepareOrderData(payment: PlacedOrderPayment): SimpleOrderRecord {
    const [id] = payment.order_ids;
    const orders = this.fState.ordersData?.orders ?? [];
    return {
      id,
      number: this.getOrderById(id)?.order_number ?? '',
      order_hash: this.fState.orderHash ?? '',
      unique_hash: this.findOrderHashById(id),
      total: payment.payment_total.amount,
      multi_payment: this.isMultiPayment,
      ...(payment.wire_transfer_details && { order_wire_transfer_details: payment.wire_transfer_details }),
      ...(payment.voucher_for_teacher ? { voucher_for_teacher: payment.voucher_for_teacher } : {}),
      to_pay: payment.to_pay,
      orders,
      payment: {
        id: payment.payment_id,
        front_parameters: payment.front_parameters,
        name: payment.payment_name,
        type: { code: payment.payment_type ?? '', integration: payment.payment_integration },
      },
      transport: { code: this.findTransportCode(id) },
      items: orders.flatMap(({ items }) => items),
    };
  }

  @OnEvent(PlacedOrderLeftEvent)
  resetState(): void {
    this.fState = defaults();
  }
}
