import { ApiError } from '@/api/ApiError';
import { injectLater, type Later } from '@/framework/app/injectLater';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { ViewStackController } from '@/framework/navigation/ViewStackController';
import type { TranslationService } from '@/framework/translation/TranslationService';
import type { AccountAnalyticsService } from '@/services/analytics/AccountAnalyticsService';
import { CustomPageViewEvent, LoginSourceTrackingEvent } from '@/services/analytics/events';
import { Analytics } from '@/services/analytics/identifiers';
import type { UserTimingService } from '@/services/analytics/timing/UserTimingService';
import { CaptchaProtectedPath, type CaptchaService } from '@/services/captcha/CaptchaService';
import { Captcha } from '@/services/captcha/identifiers';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import type { AccountPlusService } from '@/services/loyalty/AccountPlusService';
import { Loyalty } from '@/services/loyalty/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { ViewName } from '@/services/navigation/viewNames';
import { UI } from '@/services/ui/identifiers';
import type { NotificationService } from '@/services/ui/NotificationService';
import { ActivationAlertType } from '@/services/ui/shopOptions';
import { Login } from './identifiers';
import type { LoginModalService } from './LoginModalService';
import type { LoginService } from './LoginService';
import { LoginErrorCode, LoginMethod, type SocialLoginMethod } from './records';
import type { SignInFlowService } from './SignInFlowService';
import { TrackingRefusedError } from './TrackingRefusedError';

/** Where a login stands, and what its screen does afterwards. */
export interface LoginPlace {
  isCheckout: boolean;
  /** Becomes the application's first screen, as after the welcome. */
  redirectView?: ViewName;
  /** Called once the profile is there and the carts are settled. */
  onSuccess(): void;
  onError(): void;
  onWrongPassword?(): void;
}

/** How each way in is named for the analytics. */
const TRACKED_AS = {
  [LoginMethod.EMAIL]: { label: 'login', sourceType: 'login' },
  [LoginMethod.FACEBOOK]: { label: 'social-fb', sourceType: 'social-fb' },
  [LoginMethod.GOOGLE]: { label: 'social-google', sourceType: 'social-g' },
  [LoginMethod.APPLE]: { label: 'social-apple', sourceType: 'social-a' },
} as const;

/** What follows a tap on the login form: the login itself, what the customer is told, and its tracking. */
export class LoginFormService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Korvo.ViewStackController) readonly gViewStackController!: ViewStackController;
  @inject(Analytics.AccountAnalyticsService) readonly gAccountAnalyticsService!: AccountAnalyticsService;
  @inject(Analytics.UserTimingService) readonly gUserTimingService!: UserTimingService;
  @inject(Captcha.CaptchaService) readonly gCaptchaService!: CaptchaService;
  @injectLater('Cart', Cart.CartService) readonly gCartService!: Later<CartService>;
  @inject(Login.LoginModalService) readonly gLoginModalService!: LoginModalService;
  @inject(Login.LoginService) readonly gLoginService!: LoginService;
  @inject(Login.SignInFlowService) readonly gSignInFlowService!: SignInFlowService;
  @injectLater('Loyalty', Loyalty.AccountPlusService) readonly gAccountPlusService!: Later<AccountPlusService>;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(UI.NotificationService) readonly gNotificationService!: NotificationService;

  async loginWithEmail(place: LoginPlace): Promise<void> {
    const { isOnboarding } = this.gAccountAnalyticsService;
    const viewName = this.gMainTabsService.getViewStackForActiveTab()?.currentViewName;
    this.gUserTimingService.startMeasure('APP_USER_LOGIN');
    if (viewName === ViewName.CHECKOUT_LOGIN) {
      const items_quantity = this.gCartService.current?.count ?? 0;
      this.gUserTimingService.startMeasure('APP_MARKETPLACE_CART_MOVE_LOGIN_TO_TRANSPORT', { items_quantity });
    }
    if (!(await this.attempt(LoginMethod.EMAIL, place, () => this.gLoginService.login(true)))) {
      this.gUserTimingService.cancelMeasure('APP_USER_LOGIN');
      return;
    }
    this.gUserTimingService.stopMeasure('APP_USER_LOGIN');
    await this.finish(LoginMethod.EMAIL, place, !isOnboarding);

    if (!place.isCheckout) void this.gAccountPlusService.current?.loadExpirationData();
    this.gLoginModalService.hide();
    this.gLoginService.clearState();
    if (viewName === ViewName.ACCOUNT) {
      this.gEvents.publish(CustomPageViewEvent, { pagePath: '/profile', name: viewName });
    } else if (viewName === ViewName.CHECKOUT_LOGIN) {
      this.gEvents.publish(CustomPageViewEvent, { pagePath: '/koszyk/transport' });
    }
  }

  async loginWithProvider(method: SocialLoginMethod, place: LoginPlace): Promise<void> {
    const login = () => this.gLoginService[`${method}Login`]();
    if (await this.attempt(method, place, login)) await this.finish(method, place, true);
  }

  /** Leaves the welcome; the main layout stays as it is where it is shown already. Never fails. */
  async redirect(view: ViewName, params?: { showNotification: boolean }): Promise<void> {
    try {
      const root = this.gViewStackController.get('root');
      if (root.currentViewName !== view) await root.setRoot(view, params);
    } catch (error) {
      this.gLogger.warn('LoginFormService:redirect', `Cannot open ${view}`, error);
    }
  }

  /** True when the platform accepted; nothing that follows can undo that. */
  private async attempt(method: LoginMethod, place: LoginPlace, login: () => Promise<void>): Promise<boolean> {
    const { label, sourceType } = TRACKED_AS[method];
    this.gAccountAnalyticsService.sendLoginClickUAEvent(label);
    try {
      await login();
    } catch (error) {
      this.gAccountAnalyticsService.sendLoginInvalidUAEvent(label);
      this.showFailure(method, error);
      if (error instanceof ApiError && error.code === LoginErrorCode.UNAUTHORIZED) place.onWrongPassword?.();
      place.onError();
      this.gLoginService.sendHarvesterEvent({ method, success: false, error, response: (error as Error).message });
      return false;
    }
    this.gEvents.publish(LoginSourceTrackingEvent, { sourceType, sourceView: place.isCheckout ? 'cart' : 'regular' });
    this.gAccountAnalyticsService.sendLoginUAEvent(label);
    return true;
  }

  private async finish(method: LoginMethod, place: LoginPlace, showSnackbar: boolean): Promise<void> {
    const leaving = place.redirectView && this.redirect(place.redirectView).then(() => this.gLoginModalService.hide());
    await Promise.all([leaving, this.gLoginService.postLogin(showSnackbar)]);
    place.onSuccess();
    this.gLoginService.sendHarvesterEvent({ method, success: true });
  }

  private showFailure(method: LoginMethod, error: unknown): void {
    if (method !== LoginMethod.EMAIL) {
      this.gLogger.warn('SocialMediaButtons:handleLoginSocial', `Failed to login with ${method}`, error);
    }
    const { code, data } = error instanceof ApiError ? error : { code: '', data: undefined };
    if (code === LoginErrorCode.NOT_CONFIRMED) {
      this.gSignInFlowService.changeAlertVisibility(true, ActivationAlertType.REMINDER);
      return;
    }
    // It was about the account that was tried before.
    if (this.gSignInFlowService.state.activationAlertType === ActivationAlertType.REMINDER) {
      this.gSignInFlowService.changeAlertVisibility(false, ActivationAlertType.MAIN);
    }
    const refusal = code === LoginErrorCode.VALIDATION_ERROR && (data as { message?: string } | undefined)?.message;
    let key = code === LoginErrorCode.UNAUTHORIZED ? 'Customer.Login.AuthorizationError' : 'Customer.Login.Error';
    const isBlocked = code === LoginErrorCode.BAD_CAPTCHA && this.gCaptchaService.isMissed(CaptchaProtectedPath.LOGIN);
    if (isBlocked) key = 'Form.captcha.blocked';
    if (error instanceof TrackingRefusedError) key = 'Customer.Login.Facebook.TrackingRefused';
    void this.gNotificationService.alert({ message: refusal || this.gTranslationService.translate(key) });
  }
}
