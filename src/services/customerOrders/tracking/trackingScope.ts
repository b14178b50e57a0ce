import type { Container } from '@/framework/ioc';
import { CustomerOrders } from '../identifiers';
import { TrackingOrderService } from './TrackingOrderService';

/** What a screen that follows an order binds for itself, so that no two show each other's. */
export function trackingScope(container: Container): void {
  container.bind(CustomerOrders.TrackingOrderService, TrackingOrderService);
}
