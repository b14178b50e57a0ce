import { ViewName } from '@/services/navigation/viewNames';

/** Until complaints can be filed, there is one way to them. */
export class PendingComplaintUtilsService {
  readonly complaintsView: ViewName = ViewName.ACCOUNT_COMPLAINTS_TMP;
  readonly complaintsPreviewView: ViewName = ViewName.ACCOUNT_COMPLAINTS_PREVIEW_TMP;
  /** Whether screens offer to start a complaint, or to open one. */
  readonly isNewComplaintEnabled: boolean = false;

  /** Opens the first step for what the order holds; false when the platform refuses. */
  async startComplaintOfOrder(_order: object): Promise<boolean> {
    return false;
  }

  /** The same for a receipt or an invoice with this sum, in grosze. */
  async startComplaintOfDocument(_number: string, _amount: number): Promise<boolean> {
    return false;
  }
}
