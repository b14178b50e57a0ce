/*
 * Provides the keys under which the order services are bound to a container and fetched from it.
 * The classes are imported as types only, so whoever needs a service can ask for it by its key
 * without pulling in its code. The type parameter of a key names the class that belongs to it.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { BuyAgainService } from './buyAgain/BuyAgainService';
import type { CustomerOrdersFiltersService } from './CustomerOrdersFiltersService';
import type { CustomerOrdersRepository } from './CustomerOrdersRepository';
import type { CustomerOrdersService } from './CustomerOrdersService';
import type { OrderArrivalsService } from './OrderArrivalsService';
import type { OrderRefundsContextService } from './OrderRefundsContextService';
import type { OrderStatusService } from './OrderStatusService';
import type { TrackingOrderService } from './tracking/TrackingOrderService';
import type { TrackingOrdersRepository } from './tracking/TrackingOrdersRepository';

/**
 * A key binds nothing by itself: a loader or scope must have run on the container before the
 * service is fetched. customerOrdersLoader does so for the shared services, and orderScope binds
 * CustomerOrdersService once more for a single order's screen.
 */
export const CustomerOrders = {
  BuyAgainService: createServiceIdentifier<BuyAgainService>('TKZ0026A00:BuyAgainService'),
  CustomerOrdersFiltersService: createServiceIdentifier<CustomerOrdersFiltersService>(
    'Customer:CustomerOrdersFiltersService',
  ),
  CustomerOrdersRepository: createServiceIdentifier<CustomerOrdersRepository>('Customer:CustomerOrdersRepository'),
  CustomerOrdersService: createServiceIdentifier<CustomerOrdersService>('Customer:CustomerOrdersService'),
  OrderArrivalsService: createServiceIdentifier<OrderArrivalsService>('Customer:OrderArrivalsService'),
  /** One for each line of an order. */
  OrderRefundsContextService: createServiceIdentifier<OrderRefundsContextService>(
    'TKZ0026A00:Customer:OrderRefundsContextService',
  ),
  /** Comes with "Base", since it follows the orders from the home tab. */
  OrderStatusService: createServiceIdentifier<OrderStatusService>('TKZ0026M01:OrderStatusService'),
  /** One for each screen that follows an order. */
  TrackingOrderService: createServiceIdentifier<TrackingOrderService>('TKZ0026M01:TrackingOrderService'),
  TrackingOrdersRepository: createServiceIdentifier<TrackingOrdersRepository>('TKZ0026A00:TrackingOrdersRepository'),
};
