import { injectLater, type Later } from '@/framework/app/injectLater';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { CustomerOrdersRepository } from '@/services/customerOrders/CustomerOrdersRepository';
import { CustomerOrders } from '@/services/customerOrders/identifiers';
import type { RecentOrder, RecentOrderRecord } from './records';

/** The customer's orders whose status has changed lately. */
export class RecentOrderStatusService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @injectLater('CustomerOrders', CustomerOrders.CustomerOrdersRepository)
  readonly gCustomerOrdersRepository!: Later<CustomerOrdersRepository>;

  @OfCustomer() @Reactive() private fState = { isLoading: false, isError: false, orders: [] as RecentOrder[] };
  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.fState, flags));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get orders(): RecentOrder[] {
    return this.fState.orders;
  }

  /** False after a failure. */
  loadRecentOrders({ isQuiet = false } = {}): Promise<boolean> {
    return this.fRequests.tryLoad(
      'loadRecentOrders',
      async () => {
        const repository = await this.gCustomerOrdersRepository.get();
        return (await repository.getRecentOrders()) as RecentOrderRecord[];
      },
      (orders) => (this.fState.orders = orders.map(recentOrderOf)),
      { isQuiet },
    );
  }
}

function recentOrderOf({ id, number, unique_hash: uniqueHash, status, qx_box: box }: RecentOrderRecord): RecentOrder {
  return {
    id,
    number,
    uniqueHash,
    status: {
      name: status?.name ?? '',
      colour: status?.color_hash ?? '',
      transitionDate: status?.transition_date ?? '',
    },
    qxBox: { isQXBox: box?.is_qx_box ?? false, isQXBoxPWS: box?.is_qx_box_pws ?? false },
  };
}
