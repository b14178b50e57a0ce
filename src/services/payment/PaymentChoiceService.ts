import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { until } from '@/framework/utils/time/until';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Analytics } from '@/services/analytics/identifiers';
import type { UserTimingService } from '@/services/analytics/timing/UserTimingService';
import { OpenDeliveryCalendarEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '@/services/common/identifiers';
import { Content } from '@/services/content/identifiers';
import type { ImageService } from '@/services/content/ImageService';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Customer } from '@/services/customer/identifiers';
import type { DeliveryCalendarService } from '@/services/delivery/calendar/DeliveryCalendarService';
import { Delivery } from '@/services/delivery/identifiers';
import type { MarketplaceTransportService } from '@/services/delivery/MarketplaceTransportService';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { Order } from '@/services/order/identifiers';
import type { MarketplaceStepperValidator } from '@/services/order/summary/MarketplaceStepperValidator';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import type { ApplePayService } from '@/services/orderPayment/wallets/ApplePayService';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { bankIconOf, maySuggestBank, suggestedBankIconOf } from './banks';
import { frontParameter, MarketplaceFrontParameterKeys, paymentTypeOf } from './contract/frontParameters';
import type { CartGiftCardService } from './giftCards/CartGiftCardService';
import { Payment } from './identifiers';
import type { MarketplacePaymentService } from './MarketplacePaymentService';
import { MarketplacePaymentTypes } from './contract/paymentCodes';
import type { MarketplacePayment, PaymentBank, PaymentRadioBlockItem } from './contract/records';

const WITHOUT_TILE: readonly string[] = [MarketplacePaymentTypes.GIFT_CARD, MarketplacePaymentTypes.TEACHER_CARD];

/** The tiles of the payment step, and what follows a tap on one: the delivery day, the suggested bank, the banks. */
export class PaymentChoiceService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Analytics.UserTimingService) readonly gUserTimingService!: UserTimingService;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Content.ImageService) readonly gImageService!: ImageService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Delivery.DeliveryCalendarService) readonly gDeliveryCalendarService!: DeliveryCalendarService;
  @inject(Delivery.MarketplaceTransportService) readonly gMarketplaceTransportService!: MarketplaceTransportService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(Order.MarketplaceStepperValidator) readonly gMarketplaceStepperValidator!: MarketplaceStepperValidator;
  @inject(OrderPayment.ApplePayService) readonly gApplePayService!: ApplePayService;
  @inject(Payment.CartGiftCardService) readonly gCartGiftCardService!: CartGiftCardService;
  @inject(Payment.MarketplacePaymentService) readonly gMarketplacePaymentService!: MarketplacePaymentService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  @Reactive() readonly state = {
    isBusy: false,
    /** The step was just opened and applies the cart's payment anew, behind what the customer sees and does. */
    isStarting: false,
    /** Tapped, and not confirmed by the platform yet. */
    pendingPaymentId: null as number | null,
    /** The payment that the chosen delivery day doesn't go with: the customer is asked which to give up. */
    removeDeliveryDataDrawer: null as DeliveryDayConflict | null,
  };

  /** Tapped, and its turn hasn't come. */
  private fNext: { tile: PaymentRadioBlockItem; givesUpDeliveryDay: boolean } | null = null;

  /** What the customer has chosen is being saved, so the step can't be left. */
  get isBusy(): boolean {
    if (this.state.isBusy || this.gCartGiftCardService.state.isBusy) return true;
    if (this.state.isStarting) return false;
    const { isBusy, isSuggestLoading, isBanksLoading } = this.gMarketplacePaymentService.state;
    return isBusy || isSuggestLoading || isBanksLoading || this.gMarketPlaceCartService.state.isBusy;
  }

  get giftCardPayment(): MarketplacePayment | undefined {
    return this.payments.find((payment) => paymentTypeOf(payment) === MarketplacePaymentTypes.GIFT_CARD);
  }

  get paymentsToShow(): MarketplacePayment[] {
    const hasOwnCart = Boolean(this.gMarketPlaceCartService.state.legacy_cart);
    return this.usablePayments.filter((payment) => !hasOwnCart || payment.available_on_legacy);
  }

  get sellerPayments(): MarketplacePayment[] {
    return this.usablePayments.filter((payment) => payment.available_on_marketplace);
  }

  /** Gift cards or a teacher's voucher pay for everything, so there is nothing to choose. */
  get isFullyCovered(): boolean {
    const { legacy_cart: ownCart, summary } = this.gMarketPlaceCartService.state;
    if (!ownCart || ownCart.remaining_cart_total || summary?.marketplace_total) return false;
    return this.gCartGiftCardService.isAnyCardActive || Boolean(ownCart.voucher_for_teacher);
  }

  get selectedPaymentId(): number | null {
    if (this.isFullyCovered) return null;
    return this.state.pendingPaymentId ?? this.gMarketplacePaymentService.state.selectedPaymentId;
  }

  get tiles(): PaymentRadioBlockItem[] {
    const { selectedBank, selectedPaymentId: savedId } = this.gMarketplacePaymentService.state;
    return this.paymentsToShow.map((payment) =>
      this.tileFor(payment, this.selectedPaymentId, payment.payment_id === savedId ? selectedBank : null),
    );
  }

  /** The chosen tile shows its bank, if it needs one. */
  tileFor(
    payment: MarketplacePayment,
    selectedId: number | null,
    chosenBank: PaymentBank | null,
  ): PaymentRadioBlockItem {
    const isSelected = payment.payment_id === selectedId;
    const bank = isSelected && payment.banks_available ? chosenBank : null;
    const bankIcon =
      bank && (this.gImageService.transform(bankIconOf(payment, bank.id), 'filemanager_original') ?? bank.image);
    return {
      ...this.gMarketplacePaymentService.getRadioBlockPaymentData(payment),
      isSelected,
      checkedItem: selectedId,
      icon: (bank ? bankIcon : payment.icon_mobile || payment.icon) ?? '',
      customIcon: Boolean(bank),
      displayName: bank?.name ?? payment.name,
      hasCustomDetails:
        isSelected && frontParameter(payment, MarketplaceFrontParameterKeys.CUSTOM_DETAILS_MODAL) === '1',
      front_parameters: payment.front_parameters,
    };
  }

  /** Everything that the step shows, asked for together. Tells whether it can be shown. */
  async loadStep(): Promise<boolean> {
    const payments = this.gMarketplacePaymentService;
    this.gMarketplaceStepperValidator.setError(null);
    this.state.removeDeliveryDataDrawer = null;
    await Promise.all([
      this.gMarketPlaceCartService.refresh(),
      payments.loadPayments(),
      payments.loadKeyPayments(),
      this.gCartGiftCardService.loadGiftCards(),
      // The cart asks too, but only if the wallets' code was there by then.
      this.gApplePayService.checkApplePayAvailability(),
      this.gControlPanelService.getValue(ControlPanelKeys.SUGGESTED_BANK_ENABLED),
    ]);
    await payments.checkBanks();
    return !payments.state.isError && !this.gMarketPlaceCartService.state.isError;
  }

  /**
   * Applies the cart's payment anew, since the cart may have changed since it was chosen. What the customer is choosing
   * meanwhile comes to the cart by itself.
   */
  async start(): Promise<void> {
    if (this.state.isStarting || this.state.isBusy) return this.untilStarted();
    const { additionalPayment } = this.gMarketplacePaymentService;
    const tile = this.tiles.find(({ isSelected }) => isSelected);
    this.state.isStarting = true;
    try {
      if (additionalPayment?.banks_available) {
        await this.gMarketplacePaymentService.loadPaymentBanks(additionalPayment.payment_id, true);
      }
      if (tile) await this.choose(tile);
    } finally {
      this.state.isStarting = false;
    }
  }

  /** Ends once the step has started, before which it can't be left. */
  untilStarted(): Promise<void> {
    return until(() => !this.state.isStarting);
  }

  /**
   * With `givesUpDeliveryDay` the customer has already been asked about the day. Tells whether the payment is set. One
   * that is tapped while another is being saved waits for that, and the last tap counts.
   */
  async select(tile: PaymentRadioBlockItem, givesUpDeliveryDay = false): Promise<boolean> {
    const isSaving = this.state.pendingPaymentId !== null;
    if (this.state.isBusy && !isSaving) return false;
    this.fNext = { tile, givesUpDeliveryDay };
    this.state.pendingPaymentId = tile.id;
    if (isSaving) return false;
    this.state.isBusy = true;
    try {
      await this.untilStarted();
      let isSet = false;
      while (this.fNext) {
        const { fNext: next } = this;
        this.fNext = null;
        isSet = await this.choose(next.tile, next.givesUpDeliveryDay);
      }
      return isSet;
    } finally {
      this.fNext = null;
      Object.assign(this.state, { isBusy: false, pendingPaymentId: null });
    }
  }

  /** The payment it is: the customer picks another day, unless the payment allows none. */
  async removeDeliveryDate(tile: PaymentRadioBlockItem): Promise<void> {
    const isInFront = this.gMainTabsService.watchPage();
    this.keepDeliveryDate();
    if (!(await this.select(tile, true)) || paymentTypeOf(tile) === MarketplacePaymentTypes.LEASING) return;
    const calendar = this.gDeliveryCalendarService;
    this.gMarketPlaceCartService.setIsShipmentDateInvalid(true);
    this.state.isBusy = true;
    try {
      if (!calendar.hasAvailableCalendarDays) await calendar.loadDeliveryCalendarDaysByPayment(true);
    } finally {
      this.state.isBusy = false;
    }
    if (isInFront() && !this.gMarketplaceStepperValidator.state.commonError)
      this.gEvents.publish(OpenDeliveryCalendarEvent);
  }

  keepDeliveryDate(): void {
    this.state.removeDeliveryDataDrawer = null;
  }

  private get payments(): MarketplacePayment[] {
    return this.gMarketplacePaymentService.state.payments;
  }

  private get usablePayments(): MarketplacePayment[] {
    return this.payments.filter((payment) => {
      const type = paymentTypeOf(payment);
      if (type === MarketplacePaymentTypes.APPLE_PAY) return this.gApplePayService.state.isAvailable;
      return !WITHOUT_TILE.includes(type);
    });
  }

  /** The customer has tapped another payment meanwhile, so nothing is asked or told about the earlier one. */
  private get isOvertaken(): boolean {
    return this.fNext !== null;
  }

  private async choose(tile: PaymentRadioBlockItem, givesUpDeliveryDay = false): Promise<boolean> {
    this.gMarketplaceStepperValidator.setError(null);
    const payment = this.paymentsToShow.find(({ payment_id }) => payment_id === tile.id);
    if (!payment) return false;
    const asksForDay = !givesUpDeliveryDay && (await this.conflictsWithDeliveryDay(payment));
    if (this.isOvertaken) return false;
    if (!asksForDay) return this.apply(payment);
    this.state.removeDeliveryDataDrawer = { payment: tile, paymentType: paymentTypeOf(payment) };
    return false;
  }

  private async conflictsWithDeliveryDay(payment: MarketplacePayment): Promise<boolean> {
    const { paymentAvailable: mustAsk } = await this.gMarketPlaceCartService.verifyClearDeliveryDateModalData(payment);
    const hasCalendar = this.gDeliveryCalendarService.state.calendarAvailability;
    return Boolean(mustAsk && hasCalendar && this.gMarketplaceTransportService.isCalendarRequired);
  }

  private async apply(payment: MarketplacePayment): Promise<boolean> {
    const payments = this.gMarketplacePaymentService;
    this.gUserTimingService.startMeasure('APP_MARKETPLACE_CHANGE_PAYMENT');
    const isSet = await payments.setPayment(payment);
    if (isSet) {
      payments.state.selectedBank = null;
      if (payment.banks_available) await this.settleBank(payment);
    } else if (!this.isOvertaken) {
      this.gSnackbarService.error({ message: this.gTranslationService.translate('Marketplace.Payment.SaveFailed') });
    }
    this.gUserTimingService.stopMeasure('APP_MARKETPLACE_CHANGE_PAYMENT');
    return isSet;
  }

  /** The cart's bank, else the one the customer paid with before, else they are asked. */
  private async settleBank(payment: MarketplacePayment): Promise<void> {
    const payments = this.gMarketplacePaymentService;
    await payments.checkBanks();
    if (this.isOvertaken) return;
    if (!payments.state.selectedBank) await this.applySuggestedBank(payment);
    if (payments.state.selectedBank || payments.state.suggestedBank?.bank_id) return;
    await payments.loadPaymentBanks(payment.payment_id, true);
    payments.state.banksModalVisible = !this.isOvertaken;
  }

  private async applySuggestedBank(payment: MarketplacePayment): Promise<void> {
    const { isLoggedIn, isOperator } = this.gCustomerService;
    if (!isLoggedIn || isOperator) return;
    if (!(await this.gControlPanelService.getBooleanValue(ControlPanelKeys.SUGGESTED_BANK_ENABLED))) return;

    const payments = this.gMarketplacePaymentService;
    await payments.loadSuggestedBank();
    const bank = payments.state.suggestedBank;
    if (!bank?.bank_id || !maySuggestBank(payment, bank.bank_id)) return;
    // Shown only once the cart has it, or the order would go out without the bank that the customer saw.
    if (!(await payments.saveSuggestedBank(bank.bank_id))) return;
    const icon = suggestedBankIconOf(payment, bank.bank_id);
    payments.setSuggestedBank(
      bank,
      this.gImageService.transform(icon, 'filemanager_original', { useHack: true }) ?? '',
    );
  }
}

export interface DeliveryDayConflict {
  payment: PaymentRadioBlockItem;
  paymentType: string;
}
