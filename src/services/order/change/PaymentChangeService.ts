import type { ApiError } from '@/api/ApiError';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { isNotDone } from '@/framework/utils/requests/Outcome';
import { UAInteractionEvent } from '@/services/analytics/events';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import type { OrderPaymentService } from '@/services/orderPayment/OrderPaymentService';
import type { UnopenedPageService } from '@/services/orderPayment/UnopenedPageService';
import { EOrderView } from '@/services/payment/contract/checkoutEnums';
import { OrderPaymentStatusCode } from '@/services/payment/contract/paymentCodes';
import type { PaymentGroup } from '@/services/payment/contract/records';
import { Payment } from '@/services/payment/identifiers';
import type { TeacherVoucherService } from '@/services/payment/teacherVoucher/TeacherVoucherService';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import type { MarketplaceConfirmationService } from '../confirmation/MarketplaceConfirmationService';
import type { MarketplaceOrderRepository } from '../confirmation/MarketplaceOrderRepository';
import type { UnpaidOrderService } from '../confirmation/UnpaidOrderService';
import { isPaid } from '../contract/placedPayments';
import { Order } from '../identifiers';
import type { OrderService } from '../OrderService';
import { PaymentChangeChoice } from './PaymentChangeChoice';
import type { PaymentChangeAnswer, PaymentChangeRequest } from './records';

/** Gives a placed order another payment, and leads the customer to pay it. */
export class PaymentChangeService extends PaymentChangeChoice {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(Order.MarketplaceConfirmationService)
  readonly gMarketplaceConfirmationService!: MarketplaceConfirmationService;
  @inject(Order.MarketplaceOrderRepository) readonly gMarketplaceOrderRepository!: MarketplaceOrderRepository;
  @inject(Order.OrderService) readonly gOrderService!: OrderService;
  @inject(Order.UnpaidOrderService) readonly gUnpaidOrderService!: UnpaidOrderService;
  @inject(OrderPayment.OrderPaymentService) readonly gOrderPaymentService!: OrderPaymentService;
  @inject(OrderPayment.UnopenedPageService) readonly gUnopenedPageService!: UnopenedPageService;
  @inject(Payment.TeacherVoucherService) readonly gTeacherVoucherService!: TeacherVoucherService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  /** `onLeave` runs before the customer is led to an order whose payment can't be changed. */
  override async open(hash: string, onLeave?: () => void): Promise<void> {
    const isInFront = this.gMainTabsService.watchPage();
    await super.open(hash);
    const state = this.fState;
    if (!state.isPaymentsError) return;
    // Nothing is called a failure before that is known, nor on the way out.
    state.isPaymentsLoading = true;
    state.isPaymentsLoading = await this.showIfSettled(isInFront, onLeave);
  }

  /**
   * After a failure. The bank's word may have come late, and what is paid, or cancelled, can't be changed, nor what a
   * voucher pays first: then the change makes way for the order. False when the failure stands, or when the customer has
   * gone elsewhere.
   */
  async showIfSettled(isInFront: () => boolean, onLeave?: () => void): Promise<boolean> {
    const { orderHash, orderDetails } = this.fState;
    const view = orderDetails && (await this.findViewOfSettled(orderHash, orderDetails.order_hash));
    if (!view || !isInFront()) return false;
    onLeave?.();
    // The tab where the change began goes back to its first page, since it showed the order as unpaid.
    await this.setCartAsActiveTab();
    await this.gUnpaidOrderService.showConfirmation(orderDetails.order_hash, view);
    return true;
  }

  /** `onSuccess` runs before the customer is led away. */
  async submitForm(onSuccess?: () => void): Promise<void> {
    const state = this.fState;
    if (state.isBusy) return;
    if (this.isBankValidationRequired) return this.setBankNotSelectedError(true);
    Object.assign(state, { isSubmitError: false, isBusy: true });
    const isInFront = this.gMainTabsService.watchPage();
    try {
      // The confirmation that follows is that of this order's checkout, and no other order is paid again from there.
      await this.loadOrderDetails(state.orderHash);
      if (!state.orderDetails) throw new Error('The checkout of the order is unknown');
      this.gMarketplaceConfirmationService.setOrderHash(state.orderDetails.order_hash);
      this.gOrderService.resetState();
      if (this.isPaymentWithInternalUrl) return await this.handleCardRedirect(onSuccess);

      const { selectedPaymentGroup: group, selectedPayment: payment, selectedBank: bank } = this;
      const body = { paymentId: payment?.id ?? 0, ...(bank && { bankId: bank.id }) };
      const answer = await this.save(state.orderHash, body);
      this.gUnopenedPageService.forget();
      state.selectedPaymentGroupId = null;
      onSuccess?.();
      this.sendUAEvent(answer, group);
      await this.resolveRedirection(answer);
    } catch (error) {
      this.gLogger.warn('PaymentChangeService:submitForm', 'Cannot change the payment', error);
      if (await this.showIfSettled(isInFront, onSuccess)) return;
      state.isSubmitError = true;
      state.errorContentType = this.resolveErrorContentType((error as ApiError).data);
    } finally {
      state.isBusy = false;
    }
  }

  /** For the card screen, which saves the change together with its card. */
  handleSavePaymentMethod(data: { payment_id?: string; card_hash: string; order_hash?: string }) {
    const paymentId = Number(data.payment_id);
    const body = { ...(paymentId ? { paymentId } : {}), card_hash: data.card_hash };
    return this.gPaymentChangeRepository.savePaymentMethod(data.order_hash ?? '', body);
  }

  /** Unless `tabOnly`, the tab shows the confirmation, which waits for the payment's result. */
  async setCartAsActiveTab(tabOnly = true): Promise<void> {
    await this.gMainTabsService.setActiveTab(TabNames.TAB_CART);
    if (!tabOnly) await this.gOrderPaymentService.showConfirmation(EOrderView.STATUS);
  }

  /**
   * Null when nobody knows whether the payment was changed. Then nothing leads to a page by itself: it may be that of
   * the bank which the customer wanted to leave.
   */
  async resolveRedirection(answer: PaymentChangeAnswer | null): Promise<void> {
    const address = answer?.redirect_url || answer?._embedded?.payment;
    const { orderHash } = this.fState;
    await this.setCartAsActiveTab();
    if (address) await this.gOrderPaymentService.openBrowserForPayment(address, orderHash);
    else await this.gOrderPaymentService.showConfirmation(answer ? undefined : EOrderView.STATUS);
  }

  sendUAEvent(answer: PaymentChangeAnswer | null, group: PaymentGroup | undefined): void {
    this.gEvents.publish(UAInteractionEvent, {
      eventaction: 'Ponowienie płatności',
      eventcategory: 'Koszyk',
      eventlabel: `${group?.display_name ?? ''} | ${answer?.order_numbers?.join(',') ?? ''}`,
    });
  }

  private async findViewOfSettled(uniqueHash: string, checkoutHash: string): Promise<EOrderView | null> {
    const finished = await this.gMarketplaceOrderRepository.loadFinishedOrders(checkoutHash).catch(() => null);
    const order = finished?.orders.find(({ unique_hash }) => unique_hash === uniqueHash);
    const payment = finished?.payments.find(({ order_ids }) => order && order_ids.includes(order.order_id));
    if (!finished || !payment) return null;
    if (this.gTeacherVoucherService.findOrderToRedeem(payment, finished.orders)) return EOrderView.PAYMENT;
    if (isPaid(payment)) return EOrderView.CONFIRMATION;
    if (payment.payment_status_code !== OrderPaymentStatusCode.CANCELLED) return null;
    const { is_eligible: isOpen } = await this.gPaymentChangeRepository
      .checkAvailability(uniqueHash)
      .catch(() => ({ is_eligible: true }));
    return isOpen ? null : EOrderView.CONFIRMATION;
  }

  /** Null when the answer was lost. */
  private async save(hash: string, body: PaymentChangeRequest): Promise<PaymentChangeAnswer | null> {
    try {
      return await this.gPaymentChangeRepository.savePaymentMethod(hash, body);
    } catch (error) {
      if (isNotDone(error)) throw error;
      this.gLogger.warn('PaymentChangeService:submitForm', 'Cannot tell whether the payment was changed', error);
      this.gSnackbarService.info({ message: this.gTranslationService.translate('PaymentMethod.outcomeUnknown') });
      return null;
    }
  }

  private async handleCardRedirect(onSuccess?: () => void): Promise<void> {
    onSuccess?.();
    await this.gMainTabsService.getViewStackForActiveTab()?.push(ViewName.ORDER_PAYMENT_CARD, {
      orderHashOverride: this.fState.orderHash,
      isPaymentChange: true,
      ignorePendingTransaction: true,
    });
  }
}
