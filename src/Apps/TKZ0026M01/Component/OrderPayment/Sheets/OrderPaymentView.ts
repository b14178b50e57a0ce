import { inject, Ref } from '@/framework/components';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { EHandlerResult, EPriority } from '@/framework/navigation/BackButtonService';
import { OnBackButton } from '@/framework/navigation/OnBackButton';
import { CheckoutStepTrackingEvent } from '@/services/checkout/contract/events';
import { ViewName } from '@/services/navigation/viewNames';
import { Order } from '@/services/order/identifiers';
import type { OrderService } from '@/services/order/OrderService';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import type { MarketplacePaymentManagerService } from '@/services/orderPayment/MarketplacePaymentManagerService';
import type { OrderPaymentService } from '@/services/orderPayment/OrderPaymentService';
import { EOrderView } from '@/services/payment/contract/checkoutEnums';
import { LeavingCheckout } from '../../Order/LeavingCheckout';

/** The base of the screens that pay the one order which the order service holds. */
export abstract class OrderPaymentView extends LeavingCheckout {
  @Ref('sheet') readonly sheet!: { handleClose(): void };

  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Order.OrderService) readonly gOrderService!: OrderService;
  @inject(OrderPayment.MarketplacePaymentManagerService)
  readonly gMarketplacePaymentManagerService!: MarketplacePaymentManagerService;
  @inject(OrderPayment.OrderPaymentService) readonly gOrderPaymentService!: OrderPaymentService;

  get order() {
    return this.gOrderService.state.order;
  }

  get paymentName() {
    return this.order?.payment.display_name ?? this.order?.payment.name ?? '';
  }

  get paymentIcon() {
    return this.order?.payment.icon ?? this.order?.payment.icon_mobile;
  }

  get isLoading() {
    return this.gOrderPaymentService.state.isLoading;
  }

  @OnBackButton(EPriority.ViewCustom)
  onBackButton() {
    this.sheet.handleClose();
    return EHandlerResult.STOP_PROPAGATION;
  }

  handleCancel() {
    return this.gOrderService.showAboveCart(ViewName.ORDER_PAYMENT_ERROR);
  }

  /** The confirmation stays one, also while the platform has yet to hear of the payment. */
  protected showResult(isPaid: boolean) {
    return isPaid ? this.gOrderPaymentService.showConfirmation(EOrderView.CONFIRMATION) : this.handleCancel();
  }

  /** Nobody knows yet whether the payment was made: the confirmation says so, and offers no second one meanwhile. */
  protected async showDoubt() {
    await this.gOrderPaymentService.showConfirmation(EOrderView.STATUS);
    await this.gMarketplacePaymentManagerService.askForResult(undefined, this.order?.unique_hash);
  }

  protected trackStep() {
    this.gEvents.publish(CheckoutStepTrackingEvent, { cartType: 'MAIN_CART' });
  }
}
