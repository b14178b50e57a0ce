import { inject } from '@/framework/ioc';
import type { AccountAnalyticsService } from '@/services/analytics/AccountAnalyticsService';
import { Analytics } from '@/services/analytics/identifiers';
import { ModalVisibilityService } from '@/services/ui/ModalVisibilityService';
import { Login } from './identifiers';
import type { SignInFlowService } from './SignInFlowService';

export class LoginModalService extends ModalVisibilityService {
  @inject(Analytics.AccountAnalyticsService) readonly gAccountAnalyticsService!: AccountAnalyticsService;
  @inject(Login.SignInFlowService) readonly gSignInFlowService!: SignInFlowService;

  override show(): void {
    super.show();
    this.gAccountAnalyticsService.sendOpenLoginModalUAEvent();
  }

  /** The note about the confirming e-mail goes with it. */
  override hide(): void {
    super.hide();
    this.gSignInFlowService.isEmailConfirmed = true;
  }
}
