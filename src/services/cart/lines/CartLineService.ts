import { injectLater, type Later } from '@/framework/app/injectLater';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { until } from '@/framework/utils/time/until';
import { Analytics } from '@/services/analytics/identifiers';
import type { UserTimingService } from '@/services/analytics/timing/UserTimingService';
import { Delivery } from '@/services/delivery/identifiers';
import type { TransportService } from '@/services/delivery/TransportService';
import { Payment } from '@/services/payment/identifiers';
import type { PaymentService } from '@/services/payment/PaymentService';
import type { CartGratisService } from '@/services/promotions/CartGratisService';
import { Promotions } from '@/services/promotions/identifiers';
import type { CartIndexService } from '../CartIndexService';
import type { CartService } from '../CartService';
import type { ProductRemoveRequestEvent } from '../contract/events';
import { CartQuantityDecreaseTrackingEvent, RemoveFromCartTrackingEvent } from '../contract/events';
import { Cart } from '../identifiers';
import type { MarketPlaceCartService } from '../MarketPlaceCartService';
import type { CartElement } from '../contract/records';

/** What the customer does to a line on the cart's page, with all that follows from it. */
export class CartLineService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Analytics.UserTimingService) readonly gUserTimingService!: UserTimingService;
  @inject(Cart.CartIndexService) readonly gCartIndexService!: CartIndexService;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(Promotions.CartGratisService) readonly gCartGratisService!: CartGratisService;
  @injectLater('Delivery', Delivery.TransportService) readonly gTransportService!: Later<TransportService>;
  @injectLater('Payment', Payment.PaymentService) readonly gPaymentService!: Later<PaymentService>;

  /** Fields whose quantity the platform has yet to hear: it is still being typed, or the cart busy with another change. */
  @Reactive() private fUnsent = new Set<string>();
  private fRefusals = 0;

  get hasUnsent(): boolean {
    return this.fUnsent.size > 0;
  }

  /** How many changes of a line weren't made. */
  get refusals(): number {
    return this.fRefusals;
  }

  noteUnsent(fieldId: string, isUnsent: boolean): void {
    if (isUnsent) this.fUnsent.add(fieldId);
    else this.fUnsent.delete(fieldId);
  }

  /** When it ends the line shows what the platform holds; of a refusal the customer has been told. */
  async changeQuantity(cartElement: CartElement, quantity: number): Promise<void> {
    const rise = quantity - cartElement.quantity;
    if (rise === 0 || this.gCartService.state.isBusy) return;
    this.gUserTimingService.startMeasure('APP_CART_UPDATE_QUANTITY', { items_quantity: this.gCartService.count });
    const writing = this.gCartService.updateQuantity(cartElement, quantity, cartElement.cart_index);
    // The cart stays busy between the write and its reload.
    await this.gCartService.whileBusy(() => writing.then(() => this.gCartService.refresh()));
    const isChanged = await writing;
    if (!isChanged) this.fRefusals += 1;
    // A rise is reported by the cart itself.
    if (isChanged && rise < 0) this.gEvents.publish(CartQuantityDecreaseTrackingEvent, { amount: -rise, cartElement });
    this.gUserTimingService.stopMeasure('APP_CART_UPDATE_QUANTITY', { items_quantity: this.gCartService.count });
  }

  /** False when the line is still there. It waits for what is still being saved. */
  async remove({ hash, cartIndex, cartElement, isAccountPlus }: ProductRemoveRequestEvent): Promise<boolean> {
    // Of several that wait, one takes its turn, and the cart is busy again.
    while (this.gCartService.state.isBusy) await until(() => !this.gCartService.state.isBusy);
    this.gUserTimingService.startMeasure('APP_CART_REMOVE', { items_quantity: this.gCartService.count });
    const wasLast = !cartIndex && this.gCartService.isOnlyOneProductInCart;
    if (isAccountPlus)
      Object.assign(this.gCartIndexService, { isChangingPlusPrices: false, hasSeenChangingPlusPrices: false });
    try {
      if (!(await this.gCartService.removeFromCart(hash, cartIndex))) {
        this.fRefusals += 1;
        return false;
      }
      if (wasLast) this.gPaymentService.current?.clearSelectedBank();
      this.gEvents.publish(RemoveFromCartTrackingEvent, { cartElement });
      await this.afterRemoval().catch((error: unknown) =>
        this.gLogger.warn('CartLineService:remove', 'Cannot update the cart after a removal.', error),
      );
      this.gUserTimingService.stopMeasure('APP_CART_REMOVE');
      return true;
    } finally {
      this.gCartIndexService.unsetChangingPlusPrices();
    }
  }

  private async afterRemoval(): Promise<void> {
    const { getPossibleGratis: gifts, getResignationGratis: none } = this.gCartGratisService;
    if (gifts.length === 1 && none) await this.gCartGratisService.resignFromGratis(none.benefit_id, none.parent_hash);

    // The only transport is chosen anew for what is left.
    const transports = this.gTransportService.current;
    const group = transports?.isOnlyOneTransport && transports.firstTransportOption;
    if (!group || this.gCartService.items.length === 0) return;
    await transports.setTransportGroup(group);
    await this.gPaymentService.current?.loadPaymentGroups();
    await this.gCartService.refresh();
  }
}
