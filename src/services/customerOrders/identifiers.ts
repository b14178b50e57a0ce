import { createServiceIdentifier } from '@/framework/ioc';
import type { CustomerOrdersFiltersService } from './CustomerOrdersFiltersService';
import type { CustomerOrdersRepository } from './CustomerOrdersRepository';
import type { CustomerOrdersService } from './CustomerOrdersService';
import type { OrderRefundsContextService } from './OrderRefundsContextService';
import type { OrderStatusService } from './OrderStatusService';

/** What the orders' menu needs of buying an order again. */
interface BuyingAgain {
  loadBuyAgainMobileSetting(): void;
  loadBuyAgainData(): Promise<void>;
}

export const CustomerOrders = {
  /** Nothing is offered to be bought again while nobody binds it. */
  BuyAgainService: createServiceIdentifier<BuyingAgain>('TKZ0026A00:BuyAgainService'),
  CustomerOrdersFiltersService: createServiceIdentifier<CustomerOrdersFiltersService>(
    'Customer:CustomerOrdersFiltersService',
  ),
  CustomerOrdersRepository: createServiceIdentifier<CustomerOrdersRepository>('Customer:CustomerOrdersRepository'),
  CustomerOrdersService: createServiceIdentifier<CustomerOrdersService>('Customer:CustomerOrdersService'),
  /** One for each line of an order. */
  OrderRefundsContextService: createServiceIdentifier<OrderRefundsContextService>(
    'TKZ0026A00:Customer:OrderRefundsContextService',
  ),
  /** Comes with "Base", since it follows the orders from the home tab. */
  OrderStatusService: createServiceIdentifier<OrderStatusService>('TKZ0026M01:OrderStatusService'),
};
