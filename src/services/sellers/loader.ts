/*
 * Binds each seller key to its class in the given container. This has to run before anything
 * resolves one of these keys, and it is what really imports the service classes.
 */
import type { Container } from '@/framework/ioc';
import { Sellers } from './identifiers';
import { MarketplaceComplaintSellerInfoService } from './MarketplaceComplaintSellerInfoService';
import { MarketplaceSellerService } from './MarketplaceSellerService';
import { MarketplaceSellersRepository } from './MarketplaceSellersRepository';

export function sellersLoader(container: Container): void {
  container.bind(Sellers.MarketplaceComplaintSellerInfoService, MarketplaceComplaintSellerInfoService);
  container.bind(Sellers.MarketplaceSellerService, MarketplaceSellerService);
  container.bind(Sellers.MarketplaceSellersRepository, MarketplaceSellersRepository);
}
