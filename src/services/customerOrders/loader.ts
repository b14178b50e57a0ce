/*
 * Binds the order services to the container it is given, and has to run before any of them is
 * fetched from there.
 */
import type { Container } from '@/framework/ioc';
import { BuyAgainService } from './buyAgain/BuyAgainService';
import { CustomerOrdersFiltersService } from './CustomerOrdersFiltersService';
import { CustomerOrdersRepository } from './CustomerOrdersRepository';
import { CustomerOrdersService } from './CustomerOrdersService';
import { CustomerOrders } from './identifiers';
import { OrderArrivalsService } from './OrderArrivalsService';
import { OrderRefundsContextService } from './OrderRefundsContextService';
import { TrackingOrdersRepository } from './tracking/TrackingOrdersRepository';
import { trackingScope } from './tracking/trackingScope';

export function customerOrdersLoader(container: Container): void {
  container.bind(CustomerOrders.BuyAgainService, BuyAgainService);
  container.bind(CustomerOrders.CustomerOrdersFiltersService, CustomerOrdersFiltersService);
  container.bind(CustomerOrders.CustomerOrdersRepository, CustomerOrdersRepository);
  container.bind(CustomerOrders.CustomerOrdersService, CustomerOrdersService);
  container.bind(CustomerOrders.OrderArrivalsService, OrderArrivalsService);
  // Transient, so each get makes a new instance; a shared one would mix up the refunds of
  // different order lines.
  container.bindTransient(CustomerOrders.OrderRefundsContextService, OrderRefundsContextService);
  // Kept as a function over a container, like orderScope, so the same bindings can also be given
  // to a container of a single screen.
  trackingScope(container);
  container.bind(CustomerOrders.TrackingOrdersRepository, TrackingOrdersRepository);
}
