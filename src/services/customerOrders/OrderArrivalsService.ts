import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { SharedRequests } from '@/framework/utils/requests/SharedRequests';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { CustomerOrdersRepository } from './CustomerOrdersRepository';
import { CustomerOrders } from './identifiers';
import { readOrder } from './readOrder';
import type { CustomerOrder, CustomerOrderListEntry } from './records';

/** When the orders of a list arrive, and since when they wait to be picked up. Only whole orders say it, so each that is still to come is asked for. */
export class OrderArrivalsService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(CustomerOrders.CustomerOrdersRepository) readonly gCustomerOrdersRepository!: CustomerOrdersRepository;

  /** By the order's number; empty for one that names no day. */
  @OfCustomer() @Reactive() private fDays: Record<string, string> = {};
  /** By the order's number: the code of its transport. */
  @OfCustomer() @Reactive() private fTransports: Record<string, string | undefined> = {};
  /** By the order's number; empty for one that has no code to pick it up with. */
  @OfCustomer() @Reactive() private fReadySince: Record<string, string> = {};
  @OfCustomer() private fOrders = new SharedRequests<CustomerOrder | null>();

  dayOf({ number }: CustomerOrderListEntry): string {
    return this.fDays[number] ?? '';
  }

  transportOf({ number }: CustomerOrderListEntry): string | undefined {
    return this.fTransports[number];
  }

  readySince({ number }: CustomerOrderListEntry): string {
    return this.fReadySince[number] ?? '';
  }

  /** Never fails: the list does without a day that can't be had. */
  async load(order: CustomerOrderListEntry): Promise<void> {
    const { number } = order;
    if (!readOrder(order).isAwaited) return;
    const { fDays: days, fReadySince: ready, fTransports: transports } = this;
    try {
      const whole = await this.fOrders.run(number, () => this.gCustomerOrdersRepository.getOrderByNumber(number));
      // Another customer's are other objects.
      transports[number] = whole?.transport?.code;
      days[number] = whole?._embedded?.delivery_date ?? '';
      ready[number] = (whole?.qr_code?.pick_up && whole.status.create_date) || '';
    } catch (error) {
      this.gLogger.warn('OrderArrivalsService:load', 'Cannot tell when an order comes', error);
    }
  }
}
