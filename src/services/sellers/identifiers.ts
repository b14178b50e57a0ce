/*
 * Defines the keys under which the seller services are bound and injected. The classes are
 * imported as types only, so using a key doesn't pull in the code of its service at run time.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { MarketplaceComplaintSellerInfoService } from './MarketplaceComplaintSellerInfoService';
import type { MarketplaceSellerService } from './MarketplaceSellerService';
import type { MarketplaceSellersRepository } from './MarketplaceSellersRepository';

export const Sellers = {
  MarketplaceComplaintSellerInfoService: createServiceIdentifier<MarketplaceComplaintSellerInfoService>(
    'TKZ0026A00:MarketplaceComplaintSellerInfoService',
  ),
  MarketplaceSellerService: createServiceIdentifier<MarketplaceSellerService>('TKZ0026A00:MarketplaceSellersService'),
  MarketplaceSellersRepository: createServiceIdentifier<MarketplaceSellersRepository>(
    'TKZ0026A00:MarketplaceSellersRepository',
  ),
};
