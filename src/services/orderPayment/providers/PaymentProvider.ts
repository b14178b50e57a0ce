import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Common } from '@/services/common/identifiers';
import type { PriceService } from '@/services/common/settings/PriceService';
import type { MarketplaceConfirmationService } from '@/services/order/confirmation/MarketplaceConfirmationService';
import type { MarketplaceOrderRepository } from '@/services/order/confirmation/MarketplaceOrderRepository';
import { isP24Payment, isPaid } from '@/services/order/confirmation/placedPayments';
import { Order } from '@/services/order/identifiers';
import type { PlacedOrder, PlacedOrderPayment } from '@/services/order/records';
import { EPaymentStatus, EPaymentType } from '@/services/payment/checkoutEnums';
import type { PaymentTransaction } from '../records';
import { providerKindOf, type ProviderKind } from './providerKinds';

/** One payment of the placed orders: how it is paid, and how far it has come. */
export class PaymentProvider {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Common.PriceService) readonly gPriceService!: PriceService;
  @inject(Order.MarketplaceConfirmationService)
  readonly gMarketplaceConfirmationService!: MarketplaceConfirmationService;
  @inject(Order.MarketplaceOrderRepository) readonly gMarketplaceOrderRepository!: MarketplaceOrderRepository;

  @Reactive() configuration!: PlacedOrderPayment;
  @Reactive() status = EPaymentStatus.PENDING;
  /** Its button waits, for its own page or for the result of another payment. */
  @Reactive() showRedirectLoader = false;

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
    return this.status === EPaymentStatus.SUCCESS || (isPaid(this.configuration) && this.configuration.to_pay === 0);
  }

  /** Nothing is left to do in the application: it is paid, or will be on delivery or by transfer. */
  get isSuccess(): boolean {
    return this.initialStatus === EPaymentStatus.SUCCESS || this.isPaid;
  }

  get toPayAmount(): number {
    return this.configuration.original_transaction_amount ?? this.configuration.payment_total.amount;
  }

  get toPay(): string {
    return this.gPriceService.priceToString(this.toPayAmount);
  }

  /** The first of the orders that it pays. */
  get order(): PlacedOrder | undefined {
    const { orders } = this.gMarketplaceConfirmationService.state;
    return orders.find(({ order_id }) => this.configuration.order_ids.includes(order_id));
  }

  get uniqueHash(): string | undefined {
    return this.order?.unique_hash;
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
  }

  /** Nothing undoes a success. */
  setStatus(status: EPaymentStatus): void {
    if (this.status !== EPaymentStatus.SUCCESS) this.status = status;
  }

  setRedirectLoader(isShown: boolean): void {
    this.showRedirectLoader = isShown;
  }

  /** Begins a transaction; null when that failed. */
  async generatePayment(orderHash: string, data: object): Promise<PaymentTransaction | null> {
    try {
      return await this.gMarketplaceOrderRepository.generatePayment(orderHash, this.id, data);
    } catch (error) {
      this.gLogger.error('PaymentProvider:generatePayment', 'Cannot generate payment', error);
      return null;
    }
  }

  private get kind(): ProviderKind {
    return providerKindOf(this.configuration);
  }
}
