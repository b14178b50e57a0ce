import { ModalVisibilityService } from '@/services/ui/ModalVisibilityService';

/** Opens the modal from which a complaint to the retailer begins. */
export class ReportComplaintInQXModalService extends ModalVisibilityService {}
