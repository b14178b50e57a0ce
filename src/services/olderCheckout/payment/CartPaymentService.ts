/*
 * Prepares the payment groups, saves the one that the customer taps, and decides whether the step
 * may be left for the address form. The selection itself lives in PaymentService; this class holds
 * the flags for spinners and drawers. A choice runs from preselection through saving to a cart
 * reload, with the former group restored on failure. Leaving runs through a chain of questions, in
 * which the first that applies stops the way on. Answers to the split-cart question come back
 * through submitSplitCart, which then continues to the next view.
 */
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Analytics } from '@/services/analytics/identifiers';
import type { UserTimingService } from '@/services/analytics/timing/UserTimingService';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import type { CartStepperService } from '@/services/checkout/CartStepperService';
import { Checkout } from '@/services/checkout/identifiers';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '@/services/common/identifiers';
import type { DeliveryCalendarService } from '@/services/delivery/calendar/DeliveryCalendarService';
import { Delivery } from '@/services/delivery/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import { ShowProFormaInvoiceDrawerEvent } from '@/services/order/contract/events';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import type { ApplePayService } from '@/services/orderPayment/wallets/ApplePayService';
import { BankNotSelectedEvent } from '@/services/payment/contract/events';
import { Payment } from '@/services/payment/identifiers';
import { isInstalmentBank } from '@/services/payment/contract/paymentCodes';
import type { PaymentCompatibility, PaymentGroup } from '@/services/payment/contract/records';
import type { PaymentService } from '@/services/payment/PaymentService';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';

/** Only with this group may a delivery day have to be chosen anew. */
const CALENDAR_GROUP_ID = 4;

/** The payment step of a checkout with the retailer's own cart alone: its load, and the questions on leaving it. */
export class CartPaymentService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Analytics.UserTimingService) readonly gUserTimingService!: UserTimingService;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Checkout.CartStepperService) readonly gCartStepperService!: CartStepperService;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Delivery.DeliveryCalendarService) readonly gDeliveryCalendarService!: DeliveryCalendarService;
  @inject(OrderPayment.ApplePayService) readonly gApplePayService!: ApplePayService;
  @inject(Payment.PaymentService) readonly gPaymentService!: PaymentService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  /**
   * The reference is readonly, the fields are not: methods change them in place, partly through
   * Object.assign, and the object is never replaced.
   */
  @Reactive() readonly state = {
    isBusy: false,
    isLoading: false,
    btnLoading: false,
    isOpenSplitCartDrawer: false,
    isInvoiceProFormaDrawerOpen: false,
    isOpenPaymentCompatibilityDrawer: false,
    showInstallmentPaymentInfo: false,
    paymentCompatibilityData: null as PaymentCompatibility | null,
  };

  get isCalendarAvailable(): boolean {
    return this.gDeliveryCalendarService.state.calendarAvailability;
  }

  get selectedPaymentId(): number | null {
    return this.gPaymentService.state.selectedPaymentGroupId;
  }

  /**
   * Judged by the type code of the group's first payment; with no current group the check gets
   * undefined.
   */
  get isSelectedInstalmentPayment(): boolean {
    return isInstalmentBank(this.gPaymentService.currentPaymentGroup?.payment[0]?.type.code);
  }

  /** A payment or its bank is being saved. */
  get isChoosing(): boolean {
    return this.state.isBusy || this.gPaymentService.state.isBusy;
  }

  setLoading(isLoading: boolean): void {
    this.state.isLoading = isLoading;
  }

  setBtnLoading(isLoading: boolean): void {
    this.state.btnLoading = isLoading;
  }

  setOpenPaymentCompatibilityDrawer(isOpen: boolean): void {
    this.state.isOpenPaymentCompatibilityDrawer = isOpen;
  }

  setOpenSplitCartDrawer(isOpen: boolean): void {
    this.state.isOpenSplitCartDrawer = isOpen;
  }

  setShowInstallmentPaymentInfo(isShown: boolean): void {
    this.state.showInstallmentPaymentInfo = isShown;
  }

  async loadData(): Promise<void> {
    const payments = this.gPaymentService;
    const reloadCart = () => this.gCartService.refresh();
    this.state.isBusy = true;
    try {
      // These requests don't depend on each other, so they run side by side. The blocked-payments
      // setting is requested here because checkPaymentCompatibility later reads it with
      // getValueSync, which can't wait. One rejection skips the preselection below.
      await Promise.all([
        reloadCart(),
        this.checkCalendar(),
        this.gControlPanelService.getValue(ControlPanelKeys.SUGGESTED_BANK_ENABLED),
        this.gControlPanelService.getValue(ControlPanelKeys.BLOCKED_PAYMENT_FOR_INSTALLMENT_WARRANTY),
        payments.loadPaymentGroups(),
      ]);
      // An empty cart gets no default payment. The finally block still lifts the flags.
      if (this.gCartService.isEmptyCart) return;
      // The group comes first, then the bank from the cart's payment data.
      await payments.setDefaultPaymentGroup();
      await payments.setBankFromCartPaymentData();
      // Apple Pay may be the cart's payment from before while it isn't available now. The payment
      // is reset then, and the cart read again because its payment has changed.
      if (payments.isSelectedApplePay && !this.gApplePayService.state.isAvailable) {
        await payments.resetPayment();
        await reloadCart();
      }
    } catch (error) {
      this.gLogger.warn('CartPaymentService.loadData', 'Cannot load data for cart payment view', error);
    } finally {
      // isLoading isn't raised in this method but by setLoading; the end of the load lowers it all
      // the same.
      Object.assign(this.state, { isBusy: false, isLoading: false });
    }
  }

  /** Makes the group the cart's payment, and answers whether it is. A tap during another choice is ignored. */
  async choosePayment(group: PaymentGroup): Promise<boolean> {
    const payments = this.gPaymentService;
    if (this.isChoosing) return false;
    // Has to be read before preselectPaymentGroup changes the selection, since the catch block
    // restores it.
    const before = payments.currentPaymentGroup;
    const detail = { payment: group.display_name, items_quantity: this.gCartService.count };
    this.gUserTimingService.startMeasure('APP_CART_SELECT_PAYMENT', detail);
    // Set before the first await, so a second tap in the same tick already finds isChoosing true
    // and gets false.
    this.state.isBusy = true;
    // Shows the tapped group at once, before the platform has accepted it.
    payments.preselectPaymentGroup(group);
    try {
      await payments.setPaymentGroup(group);
      // Only after a successful save: InvoiceProFormaDrawerService reads the selected payment when
      // this arrives.
      this.gEvents.publish(ShowProFormaInvoiceDrawerEvent);
      return true;
    } catch {
      // The payment service has logged why.
      this.gSnackbarService.error({ message: this.gTranslationService.translate('Checkout.Payment.SaveFailed') });
      // Without a former group there is nothing to go back to, so the preselection is removed
      // altogether.
      if (before) payments.preselectPaymentGroup(before);
      else payments.clearPreselectedPaymentGroup();
      return false;
    } finally {
      // Runs after success and failure alike, and before isBusy falls, so no new choice starts on
      // an outdated cart. reloadCart catches its own errors; a throw from here would replace the
      // true or false returned above and leave isBusy set.
      await this.reloadCart();
      this.state.isBusy = false;
      this.gUserTimingService.stopMeasure('APP_CART_SELECT_PAYMENT');
    }
  }

  /** Leaves the step, unless the customer has to be asked something first. */
  async setPayment(): Promise<void> {
    try {
      const group = this.gPaymentService.currentPaymentGroup;
      // With no group chosen nothing happens except that the button stops loading.
      if (!group || (await this.asksQuestion(group))) return;
      // An instalment payment shows its information instead of moving on; going further then needs
      // another call, to goToNextView.
      if (this.isSelectedInstalmentPayment) this.setShowInstallmentPaymentInfo(true);
      else await this.goToNextView();
    } finally {
      // Also lowers the button's flag when a question keeps the customer here.
      this.setBtnLoading(false);
    }
  }

  async checkPaymentCompatibility(): Promise<void> {
    // The setting is a list of group ids split at commas and compared as whole strings. With
    // '4,17' and group 17 selected the cart is checked; group 7 is not in the list, although '17'
    // contains a 7. Without a setting, or with no group selected, the check is skipped.
    const groupIds = this.gControlPanelService.getValueSync(ControlPanelKeys.BLOCKED_PAYMENT_FOR_INSTALLMENT_WARRANTY);
    if (!groupIds?.split(',').includes(String(this.selectedPaymentId))) return;
    const conflict = await this.gCartService.checkPaymentCompatibility();
    if (conflict)
      Object.assign(this.state, { paymentCompatibilityData: conflict, isOpenPaymentCompatibilityDrawer: true });
  }

  clearPaymentCompatibilityState(): void {
    Object.assign(this.state, { paymentCompatibilityData: null, isOpenPaymentCompatibilityDrawer: false });
  }

  /** An answer that the platform didn't take leaves the question open. */
  async submitSplitCart(answer?: string): Promise<void> {
    this.state.isBusy = true;
    try {
      // NO removes the split and YES carries it out; with no answer both lines are passed over and
      // the items are just fetched. A falsy result returns before the drawer is closed.
      if (answer === 'NO' && !(await this.gCartService.removeSplitCart())) return;
      if (answer === 'YES' && !(await this.gCartService.splitCart())) return;
      await this.gCartService.fetchSplitCartItems();
    } finally {
      this.state.isBusy = false;
    }
    // Not reached after a refusal or a throw, so closing the drawer and moving on go together.
    this.setOpenSplitCartDrawer(false);
    await this.goToNextView();
  }

  /** The stepper would ask today's payment step whether it may be left. */
  async redirectToAddress(): Promise<void> {
    await this.gCartStepperService.navigateToView(ViewName.CART_ADDRESS_FORM);
  }

  async goToNextView(): Promise<void> {
    // Awaited before the navigation, so the calendar's availability is settled before the address
    // view opens.
    await this.checkCalendar();
    await this.redirectToAddress();
    // Needed here as well as in setPayment, because submitSplitCart comes this way without passing
    // through it.
    this.setBtnLoading(false);
  }

  /** Surcharges differ. An emptied cart has no payment to choose. */
  private async reloadCart(): Promise<void> {
    try {
      await this.gCartService.refresh();
      // Checked after the refresh, since only the reloaded cart shows that it has become empty.
      if (this.gCartService.isEmptyCart) await this.gCartStepperService.goToList();
    } catch (error) {
      this.gLogger.warn('CartPaymentService.choosePayment', 'Cannot reload the cart', error);
    }
  }

  /**
   * True keeps the customer on the step. The order matters: a missing bank is reported first,
   * before the cart is asked about splitting, and the compatibility request is made only when
   * neither applies.
   */
  private async asksQuestion(group: PaymentGroup): Promise<boolean> {
    const { gCartService, gPaymentService } = this;
    // All three must hold: no bank saved, the group has bank offers, and the cart isn't free of
    // surcharge.
    if (!gPaymentService.state.savedBank && gPaymentService.hasBankOffers(group) && !gCartService.isNoSurcharge) {
      this.gEvents.publish(BankNotSelectedEvent);
      return true;
    }
    // Must end before canSplitCart is read, which is taken from the cart service's state.
    await gCartService.checkSplitCart(false);
    if (gCartService.state.canSplitCart) {
      this.setOpenSplitCartDrawer(true);
      return true;
    }
    await this.checkPaymentCompatibility();
    // checkPaymentCompatibility returns nothing, so the drawer's flag is the answer. A drawer
    // still open from before counts too, until clearPaymentCompatibilityState closes it.
    return this.state.isOpenPaymentCompatibilityDrawer;
  }

  /**
   * Passes true for group 4 and false for any other selection, null included.
   */
  private checkCalendar(): Promise<void> {
    return this.gCartStepperService.checkIfCalendarAvailable(this.selectedPaymentId === CALENDAR_GROUP_ID);
  }
}
