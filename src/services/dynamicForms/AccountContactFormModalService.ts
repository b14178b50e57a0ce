import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import { FormModalService } from './FormModalService';

/** Opens the form by which customers write to the shop, from any screen. */
export class AccountContactFormModalService extends FormModalService {
  protected override readonly controlPanelKey = ControlPanelKeys.MOBILE_FORM_ID_CONTACT_FORM_MODAL;
}
