/*
 * Binds the services behind the seller contact of marketplace complaints, the last two only while
 * a flag is on. The flag service is bound first because it is asked right away; with the flag off,
 * the repository and the contact service stay unbound.
 */
import type { Container } from '@/framework/ioc';
import { Sellers } from '@/services/sellers/identifiers';
import { MarketplaceSellersRepository } from '@/services/sellers/MarketplaceSellersRepository';
import { Complaints } from '../identifiers';
import { MarketplaceComplaintSellerContactService } from './MarketplaceComplaintSellerContactService';
import { RefundFlagService } from './RefundFlagService';

/** No screen leads a customer here, so no chunk does either. */
export function complaintSellerContactLoader(container: Container): void {
  container.bind(Complaints.RefundFlagService, RefundFlagService);
  if (!container.get(Complaints.RefundFlagService).isTmpMarketplaceComplaintSellerContactEnabled) return;
  container.bind(Sellers.MarketplaceSellersRepository, MarketplaceSellersRepository);
  container.bind(Complaints.MarketplaceComplaintSellerContactService, MarketplaceComplaintSellerContactService);
}
