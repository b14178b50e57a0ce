/*
 * Carries out a confirmed logout of all devices in two steps: the platform ends the other
 * sessions, then this phone logs out by the usual way. After that come the message, the closed
 * modal and the return to the start of the account stack. A refusal, an unknown outcome or an
 * error also closes the modal and shows a message.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { ViewStackController } from '@/framework/navigation/ViewStackController';
import { Reactive } from '@/framework/state/stateProperties';
import { Outcome } from '@/framework/utils/requests/Outcome';
import type { BiometricLoginService } from '@/services/login/biometrics/BiometricLoginService';
import { Login } from '@/services/login/identifiers';
import type { NotificationService } from '@/services/ui/NotificationService';
import { UI } from '@/services/ui/identifiers';
import { LogoutStrategy } from './LogoutStrategy';

/** Logs the account out everywhere, this phone included. */
export class AccountSecurityAllDevicesStrategy extends LogoutStrategy {
  @inject(Korvo.ViewStackController) readonly gViewStackController!: ViewStackController;
  @inject(Login.BiometricLoginService) readonly gBiometricLoginService!: BiometricLoginService;
  @inject(UI.NotificationService) readonly gNotificationService!: NotificationService;

  /**
   * Not bound to the customer, so the flag lowered at the end is the same one that was raised,
   * even though the customer has left in between.
   */
  @Reactive() private readonly fState = { isBusy: false };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get title(): string {
    return this.gTranslationService.translate('Customer.Account.Security.LogoutAllDevicesTitle');
  }

  async confirmLogout(): Promise<void> {
    // The flag goes up before the first `await`, so a second tap returns here and sends no second
    // request.
    if (this.fState.isBusy) return;
    this.fState.isBusy = true;
    try {
      const outcome = await this.gAccountSecurityService.logoutAllDevices();
      // Without `DONE` the customer stays logged in here and can try again. An unknown outcome has
      // its own text, because the other devices may be logged out after all.
      if (outcome !== Outcome.DONE) {
        const isUnknown = outcome === Outcome.UNKNOWN;
        this.gSnackbarService.error(
          this.say(isUnknown ? 'Customer.Account.Security.LogoutUnknown' : 'Common.UnknownError'),
        );
        return this.closeLogoutModal();
      }
      await this.gLoginService.customerLogout();
      // Not awaited, so the message and the way back don't wait for it.
      void this.gBiometricLoginService.disableBiometrics({ showAlert: false, showBiometricDrawerOnNextLogin: true });
      this.gSnackbarService.success(this.say('Customer.Account.Security.LogoutAllDevicesSuccess'));
      this.closeLogoutModal();
      await this.gViewStackController.get('account').popTo(0, { animated: false });
    } catch (error) {
      this.gLogger.error('AccountSecurityAllDevicesStrategy.confirmLogout', error);
      this.gSnackbarService.error(this.say('Common.UnknownError'));
      this.closeLogoutModal();
    } finally {
      // Also reached by the early `return` above.
      this.fState.isBusy = false;
    }
  }

  featureNotAvailable(): Promise<unknown> {
    return this.gNotificationService.alert(this.say('Common.POC.FeatureNotAvailable'));
  }
}
