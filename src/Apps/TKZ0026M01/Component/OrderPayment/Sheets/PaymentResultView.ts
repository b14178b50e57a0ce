import { inject } from '@/framework/components';
import { ResumeApplicationEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { isInFront } from '@/framework/navigation/isInFront';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import { UpdateGTPDataEvent } from '@/services/checkout/contract/events';
import type { MarketplaceConfirmationService } from '@/services/order/confirmation/MarketplaceConfirmationService';
import { ResetCheckoutEvent } from '@/services/order/contract/events';
import { Order } from '@/services/order/identifiers';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import type { UnopenedPageService } from '@/services/orderPayment/UnopenedPageService';
import { OrderPaymentView } from './OrderPaymentView';

/** The base of the screens after a payment that wasn't made: pay again, or go back to the shop. */
export abstract class PaymentResultView extends OrderPaymentView {
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Order.MarketplaceConfirmationService)
  readonly gMarketplaceConfirmationService!: MarketplaceConfirmationService;
  @inject(OrderPayment.UnopenedPageService) readonly gUnopenedPageService!: UnopenedPageService;

  /** The order may have been paid, or cancelled, meanwhile: then nobody is asked to pay it. */
  @OnEvent(ResumeApplicationEvent)
  async onResume() {
    const confirmation = this.gMarketplaceConfirmationService;
    if (!confirmation.orderHash || !isInFront(this)) return;
    const isLoaded = await confirmation.loadFinishedOrders({ loader: false, blockedSetViewType: true });
    if (isLoaded && this.gMarketplacePaymentManagerService.hasNothingOpen && isInFront(this))
      await this.showResult(true);
  }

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
