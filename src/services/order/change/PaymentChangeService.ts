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
import type { PaymentGroup } from '@/services/payment/contract/records';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import type { MarketplaceConfirmationService } from '../confirmation/MarketplaceConfirmationService';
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
  @inject(Order.OrderService) readonly gOrderService!: OrderService;
  @inject(OrderPayment.OrderPaymentService) readonly gOrderPaymentService!: OrderPaymentService;
  @inject(OrderPayment.UnopenedPageService) readonly gUnopenedPageService!: UnopenedPageService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  /** `onSuccess` runs before the customer is led away. */
  async submitForm(onSuccess?: () => void): Promise<void> {
    const state = this.fState;
    if (state.isBusy) return;
    if (this.isBankValidationRequired) return this.setBankNotSelectedError(true);
    Object.assign(state, { isSubmitError: false, isBusy: true });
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
      state.isSubmitError = true;
      state.errorContentType = this.resolveErrorContentType((error as ApiError).data);
      this.gLogger.warn('PaymentChangeService:submitForm', 'Cannot change the payment', error);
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

  async resolveRedirection(answer: PaymentChangeAnswer): Promise<void> {
    const address = answer.redirect_url || answer._embedded?.payment;
    await this.setCartAsActiveTab();
    if (address) await this.gOrderPaymentService.openBrowserForPayment(address);
    else await this.gOrderPaymentService.showConfirmation();
  }

  sendUAEvent(answer: PaymentChangeAnswer, group: PaymentGroup | undefined): void {
    this.gEvents.publish(UAInteractionEvent, {
      eventaction: 'Ponowienie płatności',
      eventcategory: 'Koszyk',
      eventlabel: `${group?.display_name ?? ''} | ${answer.order_numbers?.join(',') ?? ''}`,
    });
  }

  /** When the answer was lost, the confirmation that follows says which payment the order has now. */
  private async save(hash: string, body: PaymentChangeRequest): Promise<PaymentChangeAnswer> {
    try {
      return await this.gPaymentChangeRepository.savePaymentMethod(hash, body);
    } catch (error) {
      if (isNotDone(error)) throw error;
      this.gLogger.warn('PaymentChangeService:submitForm', 'Cannot tell whether the payment was changed', error);
      this.gSnackbarService.info({ message: this.gTranslationService.translate('PaymentMethod.outcomeUnknown') });
      return {};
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
