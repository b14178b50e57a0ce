import { createServiceIdentifier } from '@/framework/ioc';
import type { PendingMarketplacePaymentManagerService } from './PendingMarketplacePaymentManagerService';

export const Order = {
  MarketplacePaymentManagerService: createServiceIdentifier<PendingMarketplacePaymentManagerService>(
    'Marketplace:MarketplacePaymentManagerService',
  ),
};
