import { injectLater, type Later } from '@/framework/app/injectLater';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { ViewStackInitializedEvent, ViewStackNavigatedEvent } from '@/framework/navigation/events';
import type { ViewStackController } from '@/framework/navigation/ViewStackController';
import type { ViewStackInstance } from '@/framework/navigation/ViewStackInstance';
import { Reactive } from '@/framework/state/stateProperties';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Customer } from '@/services/customer/identifiers';
import type { DeliveryCalendarService } from '@/services/delivery/calendar/DeliveryCalendarService';
import { Delivery } from '@/services/delivery/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import { Order } from '@/services/order/identifiers';
import type { MarketplaceStepperValidator } from '@/services/order/summary/MarketplaceStepperValidator';
import { NUMBERED_STEPS, type StepViewName } from './contract/steps';

const CART_STACK = 'cart';

/** Moves through the checkout's views. None of them is ever on the stack twice. */
export class CartStepperService {
  @inject(Korvo.ViewStackController) readonly gViewStackController!: ViewStackController;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @injectLater('Delivery', Delivery.DeliveryCalendarService) readonly gCalendarService!: Later<DeliveryCalendarService>;
  @injectLater('Order', Order.MarketplaceStepperValidator) readonly gValidator!: Later<MarketplaceStepperValidator>;

  readonly state = {
    get steps() {
      return NUMBERED_STEPS.length;
    },
  };

  @Reactive() private fMoves = 0;
  private fComingView: StepViewName | null = null;

  /** The cart's tab is there. */
  get isReady(): boolean {
    // A stack isn't reactive: whoever asks is told of the next move through this.
    void this.fMoves;
    return this.gViewStackController.hasViewStack(CART_STACK);
  }

  get cartStack(): ViewStackInstance {
    return this.gViewStackController.get(CART_STACK);
  }

  /** Of the cart's tab, also while another is in front. */
  get currentView(): string {
    return this.isReady ? this.cartStack.currentViewName : '';
  }

  /** The step that its page is still bringing: it loads meanwhile. */
  get comingView(): StepViewName | null {
    return this.fComingView;
  }

  get currentStepNumber(): number {
    return this.numberOf(this.currentView);
  }

  get prevView(): StepViewName {
    return NUMBERED_STEPS[this.position - 1] ?? ViewName.CART;
  }

  get isCalendarAvailable(): boolean {
    return Boolean(this.gCalendarService.current?.state.calendarAvailability);
  }

  /** The customer waits for the days, at whichever step. */
  get isCalendarOpening(): boolean {
    return Boolean(this.gCalendarService.current?.state.isOpening);
  }

  /** Counted from 1; what comes before the first step counts as that. */
  numberOf(viewName: string): number {
    return Math.max(NUMBERED_STEPS.indexOf(viewName as StepViewName), 0) + 1;
  }

  goToNext(): Promise<void> {
    this.gValidator.current?.setCommonError(null);
    switch (this.currentView) {
      case ViewName.CART:
        return this.leaveCart();
      case ViewName.CART_TRANSPORT:
        return this.goToPayment();
      case ViewName.CART_PAYMENT:
        return this.goToAddress();
      case ViewName.CART_ADDRESS_FORM:
        return this.goToSummation();
      case ViewName.CART_SUMMARY:
        return this.goToConfirmation();
      default:
        return this.goToList();
    }
  }

  goToPrev(): void {
    if (!this.goBackTo(this.prevView)) this.goBackTo(ViewName.CART);
  }

  /** False when the customer hasn't come through that view. */
  goBackTo(viewName: string): boolean {
    return this.isReady && this.cartStack.popToView(viewName);
  }

  async navigateToView(viewName: StepViewName): Promise<void> {
    if (!this.isReady || this.goBackTo(viewName)) return;
    this.fComingView = viewName;
    try {
      await this.cartStack.push(viewName);
    } finally {
      if (this.fComingView === viewName) this.fComingView = null;
    }
  }

  goToList(): Promise<void> {
    return this.navigateToView(ViewName.CART);
  }

  goToLogin(): Promise<void> {
    return this.cartStack.push(ViewName.CHECKOUT_LOGIN, { context: this.currentView });
  }

  goToTransport(): Promise<void> {
    return this.navigateToView(ViewName.CART_TRANSPORT);
  }

  goToDelivery(): Promise<void> {
    return this.navigateToView(ViewName.CART_DELIVERY);
  }

  goToPayment(): Promise<void> {
    return this.navigateToView(ViewName.CART_PAYMENT);
  }

  /** Only with a payment that is complete; otherwise the payment step shows what it lacks. */
  async goToAddress(): Promise<void> {
    if ((await this.gValidator.get()).validatePaymentStep) await this.navigateToView(ViewName.CART_ADDRESS_FORM);
  }

  goToSummation(): Promise<void> {
    return this.navigateToView(ViewName.CART_SUMMARY);
  }

  /** It begins as the summary ends, at the same place, so nothing moves in between. */
  async goToConfirmation(): Promise<void> {
    const name = ViewName.CART_CONFIRMATION;
    if (this.isReady && !this.goBackTo(name)) await this.cartStack.push(name, {}, { animated: false });
  }

  async checkIfCalendarAvailable(reload = false): Promise<void> {
    if (reload) await (await this.gCalendarService.get()).setCalendarAvailability();
  }

  async goToSummaryIfCalendarNotExist(): Promise<void> {
    const calendar = await this.gCalendarService.get();
    if (calendar.isDeliveryCalendarDaysExist) return;
    calendar.state.calendarAvailability = false;
    await this.goToSummation();
  }

  /** Nothing to do: the delivery day is chosen inside the transport step, so the number of steps never changes. */
  setSteps(): void {}

  resetSteps(): void {}

  @OnEvent(ViewStackInitializedEvent)
  @OnEvent(ViewStackNavigatedEvent)
  onMoved(): void {
    this.fMoves += 1;
  }

  /** Whoever is logged in needn't do that again, even if their profile is late, or nobody could read it at the start. */
  private async leaveCart(): Promise<void> {
    if (this.gCustomerService.state.isUnknown) await this.gCustomerService.loadUserProfile();
    await (this.gCustomerService.isLoggedIn ? this.goToTransport() : this.goToLogin());
  }

  private get position(): number {
    return NUMBERED_STEPS.indexOf(this.currentView as StepViewName);
  }
}
