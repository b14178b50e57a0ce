import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { Latest } from '@/framework/utils/requests/Latest';
import type { CartRepository } from '@/services/cart/CartRepository';
import { Cart } from '@/services/cart/identifiers';
import { CustomerLeftEvent } from '@/services/customer/events';
import { OrderMadeEvent } from '../contract/events';
import type { SplitOrder } from '../contract/records';

/** The retailer's cart, grouped into the orders that it will become. */
export class SplitCartService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Cart.CartRepository) readonly gCartRepository!: CartRepository;

  @Serializable('Checkout:SplitCartService.state')
  private fState = { isLoading: true, isBusy: false, isError: false, orders: null as SplitOrder[] | null };

  private readonly fLoads = new Latest();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** After a failure there is no grouping, rather than that of an earlier cart. */
  async getItemsGrouped(): Promise<void> {
    const isLatest = this.fLoads.begin();
    this.fState.isLoading = true;
    const orders = await this.gCartRepository.getSplitCartItems().catch((error: unknown) => {
      this.gLogger.warn('Checkout:SplitCartService.getItemsGrouped()', 'Cannot get split cart items', error);
      return null;
    });
    if (isLatest()) Object.assign(this.fState, { orders, isError: !orders, isLoading: false });
  }

  @OnEvent(OrderMadeEvent)
  @OnEvent(CustomerLeftEvent)
  resetState(): void {
    this.fLoads.cancel();
    this.fState.orders = null;
  }
}
