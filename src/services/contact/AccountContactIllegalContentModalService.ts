import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import { FormModalService } from '@/services/dynamicForms/FormModalService';

/** Opens the form by which anybody reports what must not stand in the shop. */
export class AccountContactIllegalContentModalService extends FormModalService {
  protected override readonly controlPanelKey = ControlPanelKeys.FORM_ID_REPORT_ILLEGAL_CONTENT_MODAL;
}
