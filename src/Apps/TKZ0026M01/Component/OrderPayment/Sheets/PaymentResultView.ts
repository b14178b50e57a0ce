import { inject } from '@/framework/components';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import { UpdateGTPDataEvent } from '@/services/checkout/contract/events';
import { ResetCheckoutEvent } from '@/services/order/contract/events';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import type { UnopenedPageService } from '@/services/orderPayment/UnopenedPageService';
import { OrderPaymentView } from './OrderPaymentView';

/** The base of the screens after a payment that wasn't made: pay again, or go back to the shop. */
export abstract class PaymentResultView extends OrderPaymentView {
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(OrderPayment.UnopenedPageService) readonly gUnopenedPageService!: UnopenedPageService;

  async handlePayment() {
    this.gEvents.publish(UpdateGTPDataEvent);
    if (await this.gUnopenedPageService.open()) return;
    this.gOrderPaymentService.closeModals();
    await this.gOrderService.loadViewByPayment();
  }

  /** The cart is loaded afresh, since the customer may have begun another one meanwhile. */
  protected async resetCheckout() {
    await this.gEvents.trigger(ResetCheckoutEvent);
    await this.gCartService.refresh();
  }
}
