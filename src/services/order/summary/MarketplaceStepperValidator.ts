import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { Address } from '@/services/address/identifiers';
import type { MarketplaceClientTypeService } from '@/services/address/MarketplaceClientTypeService';
import type { CartService } from '@/services/cart/CartService';
import { AdditionalPaymentDrawerOpenEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import type { CartElement, CartServiceRow, CartSubItem, CartSummaryData } from '@/services/cart/contract/records';
import { CheckoutStepTrackingEvent } from '@/services/checkout/contract/events';
import { CustomerLeftEvent } from '@/services/customer/events';
import type { DeliveryCalendarService } from '@/services/delivery/calendar/DeliveryCalendarService';
import { DeliveryCalendarSavedEvent } from '@/services/delivery/contract/events';
import { Delivery } from '@/services/delivery/identifiers';
import type { MarketplaceTransportService } from '@/services/delivery/MarketplaceTransportService';
import type { BlikWSService } from '@/services/orderPayment/blik/BlikWSService';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import type { ApplePayService } from '@/services/orderPayment/wallets/ApplePayService';
import { PaymentStepError, SummaryError } from '@/services/payment/contract/checkoutEnums';
import { FrontParameterKeys, hasFrontFlag, paymentTypeOf } from '@/services/payment/contract/frontParameters';
import type { CartGiftCardService } from '@/services/payment/giftCards/CartGiftCardService';
import { Payment } from '@/services/payment/identifiers';
import type { MarketplacePaymentService } from '@/services/payment/MarketplacePaymentService';
import { PaymentCodes } from '@/services/payment/contract/paymentCodes';
import type { GiftCard, MarketplacePayment, PaymentCompatibility } from '@/services/payment/contract/records';
import { isDirectBlikPayment } from '../contract/placedPayments';
import { OrderMadeEvent, ShipmentDateRequiredEvent } from '../contract/events';
import type { StepperCommonError } from '../contract/records';
import { OrderStorageKey } from '../contract/storageKeys';

const defaults = () => ({
  error: null as PaymentStepError | null,
  summaryError: null as SummaryError | null,
  commonError: null as StepperCommonError | null,
  /** The next check for conflicts asks whether to split the cart. */
  checkSplitCart: true,
  splitCartModalVisibility: false,
  paymentCompatibilityData: null as PaymentCompatibility | null,
  pkolCompatibilityDrawerVisibility: false,
  /** The platform reported that the delivery calendar has changed. */
  summaryCalendarErrror: false,
});

/** Decides whether the payment step may be left and whether the summary may be ordered. */
export class MarketplaceStepperValidator {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Address.MarketplaceClientTypeService) readonly gMarketplaceClientTypeService!: MarketplaceClientTypeService;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(Delivery.DeliveryCalendarService) readonly gDeliveryCalendarService!: DeliveryCalendarService;
  @inject(Delivery.MarketplaceTransportService) readonly gMarketplaceTransportService!: MarketplaceTransportService;
  @inject(OrderPayment.ApplePayService) readonly gApplePayService!: ApplePayService;
  @inject(OrderPayment.BlikWSService) readonly gBlikWSService!: BlikWSService;
  @inject(Payment.CartGiftCardService) readonly gCartGiftCardService!: CartGiftCardService;
  @inject(Payment.MarketplacePaymentService) readonly gMarketplacePaymentService!: MarketplacePaymentService;

  @Reactive() private fState = defaults();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get activeGiftCards(): GiftCard[] {
    return this.gCartGiftCardService.activeGiftCards;
  }

  get isSelectedGiftCard(): boolean {
    return this.gCartGiftCardService.isAnyCardActive;
  }

  get giftCardsTotal(): number {
    return this.gCartGiftCardService.giftCardsSum;
  }

  get cartTotal(): number {
    return this.gMarketPlaceCartService.state.summary?.total ?? 0;
  }

  get marketplaceTotal(): number {
    return this.gMarketPlaceCartService.state.summary?.marketplace_total ?? 0;
  }

  /** Gift cards are used, and something is left that they don't pay. */
  get showGiftCardInfo(): boolean {
    return this.isSelectedGiftCard && (this.marketplaceTotal !== 0 || this.giftCardsTotal < this.cartTotal);
  }

  get mainPayment() {
    return this.gMarketplacePaymentService.mainPayment;
  }

  get legacyCart(): CartSummaryData | null {
    return this.gMarketPlaceCartService.state.legacy_cart;
  }

  get isLegacyCart(): boolean {
    return Boolean(this.legacyCart);
  }

  get legacyCartElements(): CartElement[] {
    return this.legacyCart?._embedded?.items?.elements ?? [];
  }

  get isPKOLPayment(): boolean {
    return paymentTypeOf(this.mainPayment) === PaymentCodes.LEASING;
  }

  get warrantiesV1(): CartSubItem[] {
    const subItems = this.legacyCartElements.flatMap((element) => element.sub_items ?? []);
    return subItems.filter((item) => item._embedded?.offer?.service_type === 'WARRANTY');
  }

  get warrantiesV2(): CartServiceRow[] | null {
    return this.legacyCart?._embedded?.services?.filter(({ type }) => type.toUpperCase() === 'WARRANTY') ?? null;
  }

  get isLegacyBlikPayment(): boolean {
    return isDirectBlikPayment(this.legacyCart?._embedded?.payment);
  }

  get isMpBlikPayment(): boolean {
    return isDirectBlikPayment(this.gMarketPlaceCartService.state.marketplacePayment);
  }

  /**
   * The code is typed on the summary: BLIK is the only payment, and gift cards leave it something to pay. After a
   * teacher's voucher, which comes first, the code would have run out.
   */
  get isDirectBlik(): boolean {
    const carts = this.gMarketPlaceCartService;
    const isBlik = this.isLegacyBlikPayment || this.isMpBlikPayment;
    const isFirst = !carts.hasBothPaymentMethods() && !this.legacyCart?.voucher_for_teacher;
    return isBlik && isFirst && carts.cartTotalSummary.total > 0;
  }

  get isMakingOrder(): boolean {
    return this.gMarketPlaceCartService.state.isBusy;
  }

  get isSelectedLeasing(): boolean {
    return this.gMarketPlaceCartService.isLeasingPayment;
  }

  get hasShipmentDate(): boolean {
    return Boolean(this.legacyCart?._embedded?.shipmentDate);
  }

  get calendarRequired(): boolean {
    const { isCalendarRequired } = this.gMarketplaceTransportService;
    return this.isLegacyCart && isCalendarRequired && Boolean(this.gDeliveryCalendarService.state.calendarAvailability);
  }

  get hasAvailableCalendarDays(): boolean {
    return this.gDeliveryCalendarService.hasAvailableCalendarDays;
  }

  /** A changed calendar asks for a day too, but not of a delivery that has none to choose from any more. */
  get isShipmentDateRequired(): boolean {
    const canChoose = this.calendarRequired && this.hasAvailableCalendarDays;
    return canChoose && (!this.hasShipmentDate || this.fState.summaryCalendarErrror);
  }

  get isCompany(): boolean {
    return this.gMarketplaceClientTypeService.isCompany;
  }

  get shouldOpenSplitPayment(): boolean {
    const split = this.legacyCart?._embedded?.splitPayment;
    return Boolean(split?.potential_split_payment) && this.isCompany && !split?.status;
  }

  /** Reading it validates: what is missing becomes `state.error`. */
  get validatePaymentStep(): boolean {
    const error = this.findPaymentStepError();
    if (error) this.fState.error = error;
    else this.fState.checkSplitCart = true;
    return !error;
  }

  /** Reading it validates: what blocks the order becomes `state.summaryError`. */
  get validateSummaryStep(): boolean {
    const error = this.findSummaryError();
    this.fState.summaryError = error;
    if (error === SummaryError.SHIPMENT_DATE_ERROR && !this.isSelectedLeasing) {
      this.gEvents.publish(ShipmentDateRequiredEvent);
    }
    return !error;
  }

  /** False when a drawer has opened that the customer must answer first. */
  async validatePaymentConflicts(): Promise<boolean> {
    await this.checkSplitCart();
    if (this.fState.splitCartModalVisibility) return false;
    await this.checkPaymentCompatibility();
    if (this.fState.paymentCompatibilityData) return false;
    await this.checkPKOLCompatibility();
    return !this.fState.pkolCompatibilityDrawerVisibility;
  }

  async checkSplitCart(): Promise<void> {
    this.fState.splitCartModalVisibility = false;
    if (!this.fState.checkSplitCart || !this.isLegacyCart || this.legacyCartElements.length === 1) return;
    await this.gCartService.checkSplitCart();
    if (this.gCartService.state.canSplitCart) this.fState.splitCartModalVisibility = true;
    else this.gUserStorage.remove(OrderStorageKey.SPLIT);
  }

  async checkPaymentCompatibility(): Promise<void> {
    const payments = this.gMarketplacePaymentService;
    const chosen = [this.mainPayment, payments.needAdditionalPayment ? payments.additionalPayment : null];
    this.fState.paymentCompatibilityData = null;
    if (!chosen.some((payment) => hasFrontFlag(payment, FrontParameterKeys.BLOCKED_FOR_INSTALLMENT_WARRANTY))) return;
    this.fState.paymentCompatibilityData = await payments.checkPaymentCompatibility();
  }

  async checkPKOLCompatibility(): Promise<void> {
    const hasWarranties = this.warrantiesV1.length > 0 || Boolean(this.warrantiesV2?.length);
    this.fState.pkolCompatibilityDrawerVisibility = this.isPKOLPayment && hasWarranties;
  }

  setError(error: PaymentStepError | null): void {
    this.fState.error = error;
  }

  setCommonError(error: StepperCommonError | null): void {
    this.fState.commonError = error;
  }

  setPaymentCompatibilityData(data: PaymentCompatibility | null): void {
    this.fState.paymentCompatibilityData = data;
  }

  setSummaryCalendarError(hasError: boolean): void {
    this.fState.summaryCalendarErrror = hasError;
  }

  /** The question is answered: the next check for conflicts doesn't ask it again. */
  handleSplitCartModalClose(): void {
    this.fState.splitCartModalVisibility = false;
    this.fState.checkSplitCart = false;
  }

  handlePKOLCompatibilityDrawerClose(): void {
    this.fState.pkolCompatibilityDrawerVisibility = false;
  }

  sendCheckoutStepEvent(step?: number): void {
    this.gEvents.publish(CheckoutStepTrackingEvent, { cartType: 'MAIN_CART', mobileStep: step });
  }

  @OnEvent(DeliveryCalendarSavedEvent)
  onDeliveryCalendarSaved(): void {
    this.fState.summaryCalendarErrror = false;
  }

  @OnEvent(OrderMadeEvent)
  @OnEvent(CustomerLeftEvent)
  resetState(): void {
    Object.assign(this.fState, defaults());
  }

  private findPaymentStepError(): PaymentStepError | null {
    const { needAdditionalPayment, state } = this.gMarketplacePaymentService;
    const mainPayment = this.payableHere(this.mainPayment);
    const additionalPayment = this.payableHere(this.gMarketplacePaymentService.additionalPayment);
    if (needAdditionalPayment && !additionalPayment) {
      this.gEvents.publish(AdditionalPaymentDrawerOpenEvent);
      return PaymentStepError.ADDITIONAL_PAYMENT_NOT_SELECTED;
    }
    if (needAdditionalPayment && additionalPayment?.banks_available && !state.additionalBank) {
      return PaymentStepError.ADDITIONAL_PAYMENT_NOT_SELECTED;
    }
    if (!mainPayment) {
      const { GIFT_CARD_PAYMENT_NOT_SELECTED, PAYMENT_NOT_SELECTED } = PaymentStepError;
      return this.isSelectedGiftCard ? GIFT_CARD_PAYMENT_NOT_SELECTED : PAYMENT_NOT_SELECTED;
    }
    return mainPayment.banks_available && !state.selectedBank ? PaymentStepError.BANK_NOT_SELECTED : null;
  }

  /** An Apple Pay from another phone counts as none: the step has no tile for it. */
  private payableHere(payment: MarketplacePayment | null): MarketplacePayment | null {
    const isApplePay = paymentTypeOf(payment) === PaymentCodes.APPLE_PAY;
    return isApplePay && !this.gApplePayService.state.isAvailable ? null : payment;
  }

  private findSummaryError(): SummaryError | null {
    if (this.isDirectBlik && !this.gBlikWSService.isCodeValid) return SummaryError.BLIK_ERROR;
    if (this.isShipmentDateRequired) return SummaryError.SHIPMENT_DATE_ERROR;
    if (this.isMakingOrder) return SummaryError.COMMON_ERROR;
    return this.shouldOpenSplitPayment ? SummaryError.SPLIT_PAYMENT_ERROR : null;
  }
}
