import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { Latest } from '@/framework/utils/requests/Latest';
import { ModalVisibilityService } from '@/services/ui/ModalVisibilityService';
import { Login } from '../identifiers';
import type { ForgotPasswordService } from './ForgotPasswordService';

/** The modal that a reset link opens. */
export class ResetPasswordModalService extends ModalVisibilityService {
  @inject(Login.ForgotPasswordService) readonly gForgotPasswordService!: ForgotPasswordService;

  @Reactive() override state = { isVisible: false, token: null as string | null, isLoading: false, isExpired: false };

  private readonly fChecks = new Latest();

  /** Shows the modal at once, and its form when the link has turned out to be good. */
  openModal(token: string): void {
    Object.assign(this.state, { token, isLoading: true, isExpired: false });
    this.show();
    void this.checkToken(token);
  }

  override hide(): void {
    super.hide();
    this.fChecks.cancel();
    this.state.token = null;
    this.gForgotPasswordService.clearState();
  }

  /** A check that fails for another reason leaves the verdict to the form's own request. */
  private async checkToken(token: string): Promise<void> {
    const isLatest = this.fChecks.begin();
    const isGood = await this.gForgotPasswordService.isLinkGood(token).catch(() => true);
    if (isLatest()) Object.assign(this.state, { isLoading: false, isExpired: !isGood });
  }
}
