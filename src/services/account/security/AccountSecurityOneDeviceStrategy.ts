/*
 * Logs out the one device that the page service holds as `deviceToLogout`, and shows a message for
 * the outcome. Whoever asks must set that device before confirming; without it nothing happens. If
 * its cookie equals this phone's id, a successful logout on the platform is followed by the
 * customer's usual logout here.
 */
import type { DeviceIdService } from '@/api/DeviceIdService';
import { Api } from '@/api/identifiers';
import { inject } from '@/framework/ioc';
import { Outcome } from '@/framework/utils/requests/Outcome';
import { LogoutStrategy } from './LogoutStrategy';

const OUTCOMES = {
  [Outcome.DONE]: 'Customer.Account.Security.OneDeviceLogout.Success',
  [Outcome.NOT_DONE]: 'Customer.Account.Security.OneDeviceLogout.Error',
  [Outcome.UNKNOWN]: 'Customer.Account.Security.LogoutUnknown',
};

/** Logs out the device that the customer has pointed at. */
export class AccountSecurityOneDeviceStrategy extends LogoutStrategy {
  @inject(Api.DeviceIdService) readonly gDeviceIdService!: DeviceIdService;

  get title(): string {
    return this.gTranslationService.translate('Customer.Account.Security.LogoutOneDeviceTitle');
  }

  async confirmLogout(): Promise<void> {
    const { state } = this.gAccountSecurityPageService;
    if (!state.deviceToLogout || state.isLoggingOut) return;
    // Cookie and comparison are read before the first `await`, since the customer's logout
    // replaces the state they come from.
    const { device_cookie: cookie } = state.deviceToLogout;
    const isCurrent = cookie === this.gDeviceIdService.id;
    state.isLoggingOut = true;
    try {
      const outcome = await this.gAccountSecurityService.logoutDevice(cookie, isCurrent);
      if (outcome === Outcome.DONE && isCurrent) {
        // Closed before the customer's logout, so that the modal isn't open while that runs.
        this.closeLogoutModal();
        await this.gLoginService.customerLogout();
      }
      this.gSnackbarService.info(this.say(OUTCOMES[outcome]));
    } catch (error) {
      this.gLogger.warn('AccountSecurity:logoutOneDevice', 'Cannot logout device.', error);
      this.gSnackbarService.info(this.say('Customer.Account.Security.OneDeviceLogout.Error'));
    } finally {
      // The state is a new one once the customer has left.
      this.gAccountSecurityPageService.state.isLoggingOut = false;
      // After this phone's logout it closes a second time, which just sets the flag to false
      // again.
      this.closeLogoutModal();
    }
  }
}
