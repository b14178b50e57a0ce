import type { ApiError } from '@/api/ApiError';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Common } from '@/services/common/identifiers';
import type { PriceService } from '@/services/common/settings/PriceService';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import type { ApplePayService } from '@/services/orderPayment/wallets/ApplePayService';
import type { GooglePayService } from '@/services/orderPayment/wallets/GooglePayService';
import { paymentTypeOf } from '@/services/payment/contract/frontParameters';
import { Payment } from '@/services/payment/identifiers';
import { PaymentCodes } from '@/services/payment/contract/paymentCodes';
import type { PaymentRepository } from '@/services/payment/PaymentRepository';
import type { PaymentBank, PaymentGroup, PaymentMethod } from '@/services/payment/contract/records';
import { Order } from '../identifiers';
import type { PaymentChangeRepository } from './PaymentChangeRepository';
import { EError, EErrorContentType, type PaymentChangeDetails } from './records';
import { PlacedOrderLeftEvent } from '../contract/events';

const defaults = () => ({
  isBusy: false,
  isSubmitError: false,
  isPaymentsLoading: true,
  isBanksLoading: true,
  isOrderDetailsLoading: true,
  isPaymentsError: false,
  isBanksError: false,
  isOrderDetailsError: false,
  isBanksModalVisible: false,
  /** The order's own hash. */
  orderHash: '',
  paymentGroups: [] as PaymentGroup[],
  selectedPaymentGroupId: null as number | null,
  /** By payment. */
  loadedBanks: {} as Record<number, PaymentBank[]>,
  selectedBankId: null as number | null,
  orderDetails: null as PaymentChangeDetails | null,
  validationErrors: { isPaymentNotSelected: false, isBankNotSelected: false },
  errorContentType: null as EErrorContentType | null,
});

/** The payments that an order may change to, and which of them the customer has chosen. */
export abstract class PaymentChangeChoice {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Common.PriceService) readonly gPriceService!: PriceService;
  @inject(Order.PaymentChangeRepository) readonly gPaymentChangeRepository!: PaymentChangeRepository;
  @inject(OrderPayment.ApplePayService) readonly gApplePayService!: ApplePayService;
  @inject(OrderPayment.GooglePayService) readonly gGooglePayService!: GooglePayService;
  @inject(Payment.PaymentRepository) readonly gPaymentRepository!: PaymentRepository;

  /** Replaced with each order, so that what still loads for the former one ends up nowhere. */
  @Reactive() protected fState = defaults();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get selectedPaymentGroup(): PaymentGroup | undefined {
    return this.fState.paymentGroups.find(({ id }) => id === this.fState.selectedPaymentGroupId);
  }

  get selectedPayment(): PaymentMethod | undefined {
    return this.selectedPaymentGroup?.payment[0];
  }

  get paymentBanks(): PaymentBank[] {
    return this.fState.loadedBanks[this.selectedPayment?.id ?? 0] ?? [];
  }

  get selectedBank(): PaymentBank | undefined {
    return this.paymentBanks.find(({ id }) => id === this.fState.selectedBankId);
  }

  get hasBankOffers(): boolean {
    return Boolean(this.selectedPayment?._links?.banks);
  }

  get isBankValidationRequired(): boolean {
    return this.hasBankOffers && !this.selectedBank;
  }

  /** With the chosen payment's surcharge, since that is charged too. */
  get amountToPay(): string {
    const due = this.fState.orderDetails?.amount_to_pay_without_payment_cost;
    return due ? this.gPriceService.priceToString(due.amount + (this.selectedPayment?.amount ?? 0), due.currency) : '';
  }

  get paymentType(): string {
    return paymentTypeOf(this.selectedPayment);
  }

  /** It is paid on a screen of the application. */
  get isPaymentWithInternalUrl(): boolean {
    return this.paymentType === PaymentCodes.CARD;
  }

  get isRedirectInfoVisible(): boolean {
    return this.fState.selectedPaymentGroupId !== null && !this.isPaymentWithInternalUrl;
  }

  /** Loads what the order may change to. */
  async open(hash: string): Promise<void> {
    this.setOrderHash(hash);
    await Promise.all([this.loadPaymentMethods(hash, true), this.loadOrderDetails(hash, true)]);
  }

  /** Nothing chosen or loaded for another order stays. */
  setOrderHash(hash: string): void {
    if (hash !== this.fState.orderHash) this.fState = { ...defaults(), orderHash: hash };
    this.fState.isSubmitError = false;
  }

  setSelectedPaymentGroupId(id: number | null): void {
    this.fState.selectedPaymentGroupId = id;
  }

  setSelectedBankId(id: number | null): void {
    this.fState.selectedBankId = id;
    if (!this.isBankValidationRequired) this.setBankNotSelectedError(false);
  }

  setPaymentNotSelectedError(isShown: boolean): void {
    this.fState.validationErrors.isPaymentNotSelected = isShown;
  }

  setBankNotSelectedError(isShown: boolean): void {
    this.fState.validationErrors.isBankNotSelected = isShown;
  }

  setBanksModalVisible(isVisible: boolean): void {
    this.fState.isBanksModalVisible = isVisible;
  }

  /** After a payment was chosen: asks for its bank. */
  processPaymentMethodChange(): void {
    this.fState.validationErrors = defaults().validationErrors;
    if (this.isBankValidationRequired) this.setBanksModalVisible(true);
  }

  async loadPaymentMethods(hash: string, force = false): Promise<void> {
    const state = this.fState;
    if (state.paymentGroups.length > 0 && !force) return;
    Object.assign(state, { isPaymentsError: false, isPaymentsLoading: true });
    try {
      const groups = await this.gPaymentChangeRepository.getAvailablePaymentMethodsByOrderHash(hash);
      state.paymentGroups = await this.getFilteredPaymentGroups(groups);
    } catch (error) {
      state.isPaymentsError = true;
      state.errorContentType = this.resolveErrorContentType((error as ApiError).data);
      this.gLogger.warn('PaymentChangeService:loadPaymentMethods', 'Cannot load payment methods', error);
    } finally {
      state.isPaymentsLoading = false;
    }
  }

  async loadOrderDetails(hash: string, force = false): Promise<void> {
    const state = this.fState;
    if (state.orderDetails && !force) return;
    Object.assign(state, { isOrderDetailsError: false, isOrderDetailsLoading: true });
    try {
      state.orderDetails = await this.gPaymentChangeRepository.getOrderDetailsByHash(hash);
    } catch (error) {
      state.isOrderDetailsError = true;
      this.gLogger.warn('PaymentChangeService:loadOrderDetails', 'Cannot load order details', error);
    } finally {
      state.isOrderDetailsLoading = false;
    }
  }

  async loadBanks(paymentId: number): Promise<void> {
    const state = this.fState;
    state.isBanksError = false;
    if (state.loadedBanks[paymentId]?.length) return;
    state.isBanksLoading = true;
    try {
      state.loadedBanks[paymentId] = await this.gPaymentRepository.getPaymentBanks(paymentId);
    } catch (error) {
      state.isBanksError = true;
      this.gLogger.warn('PaymentChangeService:loadBanks', 'Cannot load banks', error);
    } finally {
      state.isBanksLoading = false;
    }
  }

  /** A wallet is offered only where the device can pay with it. */
  async getFilteredPaymentGroups(groups: PaymentGroup[]): Promise<PaymentGroup[]> {
    const hasApplePay = this.haveApplePay(groups) && (await this.isApplePayAvailable());
    return groups.filter((group) => {
      if (this.haveGooglePay([group])) return this.gGooglePayService.isSupported;
      return hasApplePay || this.isPaymentGroupVisible(group);
    });
  }

  isPaymentGroupVisible(group: PaymentGroup): boolean {
    return paymentTypeOf(group.payment[0]) !== PaymentCodes.APPLE_PAY;
  }

  haveApplePay(groups: PaymentGroup[]): boolean {
    return !groups.every((group) => this.isPaymentGroupVisible(group));
  }

  haveGooglePay(groups: PaymentGroup[]): boolean {
    return groups.some(({ payment }) =>
      payment.some(
        (method) => method.type.code === PaymentCodes.P24_GPAY || paymentTypeOf(method) === PaymentCodes.GOOGLE_PAY,
      ),
    );
  }

  async isApplePayAvailable(): Promise<boolean> {
    await this.gApplePayService.checkApplePayAvailability();
    return this.gApplePayService.state.isAvailable;
  }

  resolveErrorContentType(data: unknown): EErrorContentType {
    const { errors } = (data ?? {}) as { errors?: unknown };
    const isLimit = Array.isArray(errors) && errors.includes(EError.PAYMENT_CHANGE_LIMIT_EXCEEDED);
    return isLimit ? EErrorContentType.LIMIT_EXCEEDED : EErrorContentType.DEFAULT;
  }

  /** A change that is on its way stays, or the page would offer a second one beside it. */
  @OnEvent(PlacedOrderLeftEvent)
  resetState(): void {
    if (!this.fState.isBusy) this.fState = defaults();
  }
}
