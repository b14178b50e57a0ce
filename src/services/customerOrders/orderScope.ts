import type { Container } from '@/framework/ioc';
import { PaymentChangeAvailabilityService } from '@/services/order/change/PaymentChangeAvailabilityService';
import { PaymentChangeRepository } from '@/services/order/change/PaymentChangeRepository';
import { Order } from '@/services/order/identifiers';
import { CustomerOrdersService } from './CustomerOrdersService';
import { CustomerOrders } from './identifiers';

/** What a screen of one order binds for itself: the order with its files, and whether it can be paid. */
export function orderScope(container: Container): void {
  container.bind(CustomerOrders.CustomerOrdersService, CustomerOrdersService);
  container.bind(Order.PaymentChangeRepository, PaymentChangeRepository);
  container.bind(Order.PaymentChangeAvailabilityService, PaymentChangeAvailabilityService);
}
