/*
 * Loads the cart for the last look before buying, then places the order and hands over to its
 * payment. Whether a press counts is decided from two places, the own isBuying flag and the busy
 * state of the order service. A direct BLIK payment goes on through events, any other through the
 * view that the order service loads. The chosen pickup points are dropped at the very end, once
 * order and payment screen have gone through.
 */
import { OlderCheckout } from '@/services/olderCheckout/identifiers';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject, injectOptional } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import type { CartStepperService } from '@/services/checkout/CartStepperService';
import { Checkout } from '@/services/checkout/identifiers';
import type { DeliveryCalendarService } from '@/services/delivery/calendar/DeliveryCalendarService';
import { Delivery } from '@/services/delivery/identifiers';
import type { BlikWSService } from '@/services/orderPayment/blik/BlikWSService';
import { BlikActionsSubmittedEvent, BlikPaymentSubmitEvent } from '@/services/orderPayment/events';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import type { DpdService } from '@/services/points/carriers/DpdService';
import { Points } from '@/services/points/identifiers';
import type { PosDPDPickupModalService } from '@/services/olderCheckout/points/PosDPDPickupModalService';
import { isDirectBlikPayment } from '@/services/order/contract/placedPayments';
import { Order } from '@/services/order/identifiers';
import type { OrderService } from '@/services/order/OrderService';

/** The summary step of the retailer's cart alone. */
export class CartSummaryService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Checkout.CartStepperService) readonly gCartStepperService!: CartStepperService;
  @inject(Delivery.DeliveryCalendarService) readonly gDeliveryCalendarService!: DeliveryCalendarService;
  @inject(Order.OrderService) readonly gOrderService!: OrderService;
  @inject(OrderPayment.BlikWSService) readonly gBlikWSService!: BlikWSService;
  @inject(Points.DpdService) readonly gDpdService!: DpdService;
  @injectOptional(OlderCheckout.PosDPDPickupModalService)
  readonly gPosDPDPickupModalService!: PosDPDPickupModalService | null;

  /**
   * Loading is true from the start, so the view counts as loading even before loadData is called.
   */
  @Reactive() private fState = { isLoading: true, isBuying: false };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** Also while the payment's screen is on its way: the order exists by then. */
  get isBusy(): boolean {
    return this.fState.isBuying || this.gOrderService.state.isBusy;
  }

  get isError(): boolean {
    return this.gOrderService.state.isError;
  }

  get isCalendarAvailable(): boolean {
    return Boolean(this.gDeliveryCalendarService.state.calendarAvailability);
  }

  /**
   * Read from the payment in the cart's summary; while no summary is loaded, the check gets
   * undefined.
   */
  get isDirectBlik(): boolean {
    return isDirectBlikPayment(this.gCartService.state.summary?._embedded?.payment);
  }

  /** Also with a valid BLIK code, since a second press would be a second order. */
  get isButtonDisabled(): boolean {
    return this.isBusy;
  }

  showDeliveryCallendar(): boolean {
    return this.isCalendarAvailable;
  }

  submitBlikActions(): void {
    this.gEvents.publish(BlikActionsSubmittedEvent);
  }

  async loadData(): Promise<void> {
    this.fState.isLoading = true;
    try {
      await this.gCartService.refresh();
    } catch (error) {
      // The failure ends here: callers of loadData see a normal end, with isLoading back to false
      // and the cart as it was held.
      this.gLogger.warn('CartSummaryService.loadData', 'Cannot load data for cart summary view', error);
    } finally {
      this.fState.isLoading = false;
    }
  }

  async buyAndPay(): Promise<void> {
    // Turns a second press away. It covers this method's own run and an order that the order
    // service is still busy with.
    if (this.isBusy) return;
    // Read once, so that a cart that changes while the order is being made can't switch the branch
    // taken after it.
    const { isDirectBlik } = this;
    // Published before the code is checked, so the event goes out for an invalid code too. The
    // next line then stops before any order exists, and isBuying has not been set yet.
    if (isDirectBlik) this.submitBlikActions();
    if (isDirectBlik && !this.gBlikWSService.isCodeValid) return;
    this.fState.isBuying = true;
    try {
      await this.gOrderService.makeOrder();
      // A failed order shows in the order service's state. Returning here still runs the finally
      // block but skips the clearing below, so the chosen points stay for another try.
      if (this.isError) return;
      await (isDirectBlik ? this.gEvents.trigger(BlikPaymentSubmitEvent) : this.gOrderService.loadViewByPayment());
    } finally {
      this.fState.isBuying = false;
    }
    // Reached only after an order without error whose payment step didn't throw. A throw above
    // leaves the points in place as well.
    this.gDpdService.clearSelectedPoint();
    this.gDpdService.clearAllPoints();
    // Null when the container has no binding for this modal; there is nothing to reset then.
    this.gPosDPDPickupModalService?.setSelectedPoint(null);
  }

  handleClickBack(): void {
    this.gCartStepperService.goToPrev();
  }
}
