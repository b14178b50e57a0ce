import { inject } from '@/framework/ioc';
import { SellerContactService } from '@/services/sellers/SellerContactService';
import { Complaints } from '../identifiers';
import type { ComplaintCategoriesRepository } from '../wizard/ComplaintCategoriesRepository';
import { MarketplaceComplaintSellerContactOpenEvent } from './events';

/** The seller's address and number in place of a complaint. No screen asks for it while sellers take complaints here. */
export class MarketplaceComplaintSellerContactService extends SellerContactService {
  @inject(Complaints.ComplaintCategoriesRepository)
  readonly gComplaintCategoriesRepository!: ComplaintCategoriesRepository;

  protected readonly opened = MarketplaceComplaintSellerContactOpenEvent;
  protected readonly failure = 'Cannot fetch order details or seller data';

  show(): Promise<boolean> {
    return this.showSellerOf(async () => (await this.gComplaintCategoriesRepository.getCategoriesData()).seller);
  }
}
