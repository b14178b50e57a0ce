/*
 * Turns the editor's drawer and modal events into calls on the complaint services. Each handler
 * compares the type carried by the event with the ones it knows and does nothing for the rest. The
 * services are held as Later handles, so get() is awaited only after a type has matched, and an
 * unrelated event does not fetch them.
 */
import { injectLater, type Later } from '@/framework/app/injectLater';
import { OnEvent } from '@/framework/events/OnEvent';
import { ComplaintDrawerName, GuarantorServiceType } from '@/services/complaints/constants';
import { Complaints } from '@/services/complaints/identifiers';
import type { ComplaintDrawersService } from '@/services/complaints/start/ComplaintDrawersService';
import type { ComplaintGuarantorServicesDrawerService } from '@/services/complaints/start/ComplaintGuarantorServicesDrawerService';
import type { ReportComplaintInQXModalService } from '@/services/complaints/start/ReportComplaintInQXModalService';
import { EditorDrawerType, EditorModalType } from '@/services/content/enums';
import { EditorApiDrawerOpenEvent, EditorApiModalOpenEvent } from '../events';

const DRAWERS: Record<string, ComplaintDrawerName | undefined> = {
  [EditorDrawerType.COMPLAINT_DOOR_TO_DOOR]: ComplaintDrawerName.DOOR_TO_DOOR_DRAWER,
  [EditorDrawerType.COMPLAINT_STATIONARY_SHOP]: ComplaintDrawerName.STATIONARY_SHOP_COMPLAINT,
  [EditorDrawerType.COMPLAINT_TYPE]: ComplaintDrawerName.COMPLAINT_TYPES_DRAWER,
};

/** Opens what the editors' pages ask for about complaints, from whichever page it is. */
export class EditorComplaintRequests {
  @injectLater('Complaints', Complaints.ComplaintDrawersService)
  readonly gComplaintDrawersService!: Later<ComplaintDrawersService>;
  @injectLater('Complaints', Complaints.ComplaintGuarantorServicesDrawerService)
  readonly gComplaintGuarantorServicesDrawerService!: Later<ComplaintGuarantorServicesDrawerService>;
  @injectLater('Complaints', Complaints.ReportComplaintInQXModalService)
  readonly gReportComplaintInQXModalService!: Later<ReportComplaintInQXModalService>;

  @OnEvent(EditorApiDrawerOpenEvent)
  async onEditorApiDrawerOpen({ drawerType }: EditorApiDrawerOpenEvent): Promise<void> {
    const drawer = DRAWERS[drawerType];
    // A type without an entry in DRAWERS gives undefined here, so nothing is opened and the
    // drawers service is not fetched.
    if (drawer) (await this.gComplaintDrawersService.get()).setVisibility(drawer, true);
    // The producer report has no entry in DRAWERS, because another service opens it and has to be
    // told the kind of guarantor.
    if (drawerType !== EditorDrawerType.COMPLAINT_REPORT_TO_PRODUCER) return;
    (await this.gComplaintGuarantorServicesDrawerService.get()).show(GuarantorServiceType.PRODUCER_MP);
  }

  @OnEvent(EditorApiModalOpenEvent)
  async onEditorApiModalOpen({ modalType }: EditorApiModalOpenEvent): Promise<void> {
    // The event also carries 'energy_label', which ends here without any effect.
    if (modalType !== EditorModalType.COMPLAINT_LOGIN) return;
    await (await this.gReportComplaintInQXModalService.get()).showOrOpenList();
  }
}
