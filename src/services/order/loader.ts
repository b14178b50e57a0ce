import type { Container } from '@/framework/ioc';
import { Order } from './identifiers';
import { PendingMarketplacePaymentManagerService } from './PendingMarketplacePaymentManagerService';

export function orderLoader(container: Container): void {
  container.bind(Order.MarketplacePaymentManagerService, PendingMarketplacePaymentManagerService);
}
