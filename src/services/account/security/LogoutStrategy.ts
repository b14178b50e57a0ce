/*
 * Gives the logout strategies their common services and passes opening and closing on to the page
 * service, so the modal's flag lives in one place. A subclass adds the title and `confirmLogout`,
 * which the page service calls once the customer agrees.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Login } from '@/services/login/identifiers';
import type { LoginService } from '@/services/login/LoginService';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { Account } from '../identifiers';
import type { AccountSecurityPageService } from './AccountSecurityPageService';
import type { AccountSecurityService } from './AccountSecurityService';
import type { AccountSecurityDeviceStrategy } from './records';

/** What logging out one device and all of them have in common. */
export abstract class LogoutStrategy implements AccountSecurityDeviceStrategy {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Account.AccountSecurityPageService) readonly gAccountSecurityPageService!: AccountSecurityPageService;
  @inject(Account.AccountSecurityService) readonly gAccountSecurityService!: AccountSecurityService;
  @inject(Login.LoginService) readonly gLoginService!: LoginService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  /**
   * The subclasses implement it as a getter, so the text is translated at each read and not when
   * the object is built.
   */
  abstract readonly title: string;

  /**
   * Must catch its own errors and tell the customer, because the page service awaits it without a
   * `catch`.
   */
  abstract confirmLogout(): Promise<void>;

  openLogoutModal(): void {
    this.gAccountSecurityPageService.openLogoutModal();
  }

  closeLogoutModal(): void {
    this.gAccountSecurityPageService.closeLogoutModal();
  }

  /**
   * Wraps the translated text in the object that the snackbar and notification services take.
   */
  protected say(key: string): { message: string } {
    return { message: this.gTranslationService.translate(key) };
  }
}
