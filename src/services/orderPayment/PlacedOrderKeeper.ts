import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { ViewStackNavigatedEvent } from '@/framework/navigation/events';
import type { ViewStackController } from '@/framework/navigation/ViewStackController';
import { CustomerLeftEvent, LoginSuccessfulEvent } from '@/services/customer/events';
import { isPlacedOrderOpen } from '@/services/navigation/placedOrderViews';
import { ViewName } from '@/services/navigation/viewNames';
import { PlacedOrderLeftEvent } from '@/services/order/contract/events';

/**
 * Says when the last order goes. It outlasts a lost session while it is in front: who finds an empty cart in place
 * of a payment buys again, and pays twice.
 */
export class PlacedOrderKeeper {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.ViewStackController) readonly gViewStackController!: ViewStackController;

  /** Its customer has no session any more. */
  private fIsOverdue = false;

  @OnEvent(CustomerLeftEvent)
  onCustomerLeft({ isSessionLost }: CustomerLeftEvent): void {
    if (isSessionLost && isPlacedOrderOpen(this.gViewStackController)) this.fIsOverdue = true;
    else this.release();
  }

  @OnEvent(ViewStackNavigatedEvent)
  onNavigated(): void {
    if (this.fIsOverdue && !isPlacedOrderOpen(this.gViewStackController)) this.release();
  }

  /** It may be somebody else. */
  @OnEvent(LoginSuccessfulEvent)
  async onLogin(): Promise<void> {
    if (!this.fIsOverdue) return;
    this.release();
    await this.gViewStackController.get('cart').setRoot(ViewName.CART);
  }

  private release(): void {
    this.fIsOverdue = false;
    this.gEvents.publish(PlacedOrderLeftEvent);
  }
}
