import { injectLater, type Later } from '@/framework/app/injectLater';
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import type { ComplaintUtilsService } from '@/services/complaints/ComplaintUtilsService';
import { ComplaintDrawerName, GuarantorServiceType } from '@/services/complaints/constants';
import { Complaints } from '@/services/complaints/identifiers';
import type { ComplaintDrawersService } from '@/services/complaints/start/ComplaintDrawersService';
import type { ComplaintGuarantorServicesDrawerService } from '@/services/complaints/start/ComplaintGuarantorServicesDrawerService';
import type { ReportComplaintInQXModalService } from '@/services/complaints/start/ReportComplaintInQXModalService';
import { EditorDrawerType, EditorModalType } from '@/services/content/enums';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Customer } from '@/services/customer/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { EditorApiDrawerOpenEvent, EditorApiModalOpenEvent } from '../events';

const DRAWERS: Record<string, ComplaintDrawerName | undefined> = {
  [EditorDrawerType.COMPLAINT_DOOR_TO_DOOR]: ComplaintDrawerName.DOOR_TO_DOOR_DRAWER,
  [EditorDrawerType.COMPLAINT_STATIONARY_SHOP]: ComplaintDrawerName.STATIONARY_SHOP_COMPLAINT,
  [EditorDrawerType.COMPLAINT_TYPE]: ComplaintDrawerName.COMPLAINT_TYPES_DRAWER,
};

/** Opens what the editors' pages ask for about complaints, from whichever page it is. */
export class EditorComplaintRequests {
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @injectLater('ComplaintsEntry', Complaints.ComplaintUtilsService)
  readonly gComplaintUtilsService!: Later<ComplaintUtilsService>;
  @injectLater('Complaints', Complaints.ComplaintDrawersService)
  readonly gComplaintDrawersService!: Later<ComplaintDrawersService>;
  @injectLater('Complaints', Complaints.ComplaintGuarantorServicesDrawerService)
  readonly gComplaintGuarantorServicesDrawerService!: Later<ComplaintGuarantorServicesDrawerService>;
  @injectLater('Complaints', Complaints.ReportComplaintInQXModalService)
  readonly gReportComplaintInQXModalService!: Later<ReportComplaintInQXModalService>;

  @OnEvent(EditorApiDrawerOpenEvent)
  async onEditorApiDrawerOpen({ drawerType }: EditorApiDrawerOpenEvent): Promise<void> {
    const drawer = DRAWERS[drawerType];
    if (drawer) (await this.gComplaintDrawersService.get()).setVisibility(drawer, true);
    if (drawerType !== EditorDrawerType.COMPLAINT_REPORT_TO_PRODUCER) return;
    (await this.gComplaintGuarantorServicesDrawerService.get()).show(GuarantorServiceType.PRODUCER_MP);
  }

  /** Whoever is logged in has their purchases in the account. */
  @OnEvent(EditorApiModalOpenEvent)
  async onEditorApiModalOpen({ modalType }: EditorApiModalOpenEvent): Promise<void> {
    if (modalType !== EditorModalType.COMPLAINT_LOGIN) return;
    if (!this.gCustomerService.isLoggedIn) {
      (await this.gReportComplaintInQXModalService.get()).show();
      return;
    }
    const { complaintsPreviewView } = await this.gComplaintUtilsService.get();
    await this.gMainTabsService.getViewStackForActiveTab()?.push(complaintsPreviewView, {});
  }
}
