import { inject } from '@/framework/ioc';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Customer } from '@/services/customer/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { ModalVisibilityService } from '@/services/ui/ModalVisibilityService';
import type { ComplaintUtilsService } from '../ComplaintUtilsService';
import { Complaints } from '../identifiers';

/** Opens the modal from which a complaint to the retailer begins. */
export class ReportComplaintInQXModalService extends ModalVisibilityService {
  @inject(Complaints.ComplaintUtilsService) readonly gComplaintUtilsService!: ComplaintUtilsService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  /** Whoever is logged in finds their purchases in the account instead. */
  async showOrOpenList(): Promise<void> {
    if (!this.gCustomerService.isLoggedIn) {
      this.show();
      return;
    }
    await this.gComplaintUtilsService.untilViewsAreKnown();
    await this.gMainTabsService.getViewStackForActiveTab()?.push(this.gComplaintUtilsService.complaintsPreviewView, {});
  }
}
