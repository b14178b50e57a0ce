import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { CONTROL_PANEL_ON, ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '@/services/common/identifiers';
import { ActivationAlertType } from '@/services/ui/shopOptions';

/** Whether a new account waits for its address to be confirmed, and what the login form says about that. */
export class SignInFlowService {
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;

  @Reactive() private readonly fState = { isEmailConfirmed: true, activationAlertType: ActivationAlertType.MAIN };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** Off until the registration form has fetched the value. */
  get isDoubleOptInEnabled(): boolean {
    const value = this.gControlPanelService.getValueSync(ControlPanelKeys.ENABLE_DOUBLE_OPTIN_REGISTRATION);
    return value === CONTROL_PANEL_ON;
  }

  get isEmailConfirmed(): boolean {
    return this.fState.isEmailConfirmed;
  }

  set isEmailConfirmed(isConfirmed: boolean) {
    this.fState.isEmailConfirmed = isConfirmed;
  }

  changeAlertVisibility(show: boolean, alertType: ActivationAlertType): void {
    this.fState.activationAlertType = alertType;
    this.fState.isEmailConfirmed = !show;
  }
}
