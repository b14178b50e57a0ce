import { ViewName } from '@/services/navigation/viewNames';

/** Until complaints can be filed, there is one way to them. */
export class PendingComplaintUtilsService {
  readonly complaintsView: ViewName = ViewName.ACCOUNT_COMPLAINTS_TMP;
  readonly complaintsPreviewView: ViewName = ViewName.ACCOUNT_COMPLAINTS_PREVIEW_TMP;
}
