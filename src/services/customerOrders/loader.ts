import type { Container } from '@/framework/ioc';
import { BuyAgainService } from './buyAgain/BuyAgainService';
import { CustomerOrdersFiltersService } from './CustomerOrdersFiltersService';
import { CustomerOrdersRepository } from './CustomerOrdersRepository';
import { CustomerOrdersService } from './CustomerOrdersService';
import { CustomerOrders } from './identifiers';
import { OrderRefundsContextService } from './OrderRefundsContextService';
import { TrackingOrdersRepository } from './tracking/TrackingOrdersRepository';

export function customerOrdersLoader(container: Container): void {
  container.bind(CustomerOrders.BuyAgainService, BuyAgainService);
  container.bind(CustomerOrders.CustomerOrdersFiltersService, CustomerOrdersFiltersService);
  container.bind(CustomerOrders.CustomerOrdersRepository, CustomerOrdersRepository);
  container.bind(CustomerOrders.CustomerOrdersService, CustomerOrdersService);
  container.bindTransient(CustomerOrders.OrderRefundsContextService, OrderRefundsContextService);
  container.bind(CustomerOrders.TrackingOrdersRepository, TrackingOrdersRepository);
}
