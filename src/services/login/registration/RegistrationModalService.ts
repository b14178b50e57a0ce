import { inject } from '@/framework/ioc';
import type { AccountAnalyticsService } from '@/services/analytics/AccountAnalyticsService';
import { Analytics } from '@/services/analytics/identifiers';
import { ModalVisibilityService } from '@/services/ui/ModalVisibilityService';
import { Login } from '../identifiers';
import type { RegistrationService } from './RegistrationService';

export class RegistrationModalService extends ModalVisibilityService {
  @inject(Analytics.AccountAnalyticsService) readonly gAccountAnalyticsService!: AccountAnalyticsService;
  @inject(Login.RegistrationService) readonly gRegistrationService!: RegistrationService;

  override show(): void {
    super.show();
    this.gAccountAnalyticsService.sendOpenRegisterModalUAEvent();
  }

  /** What was typed goes with it. */
  override hide(): void {
    super.hide();
    this.gRegistrationService.clearState();
  }
}
