import { injectLater, type Later } from '@/framework/app/injectLater';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Busy } from '@/framework/utils/requests/Busy';
import { generateUniqueId } from '@/framework/utils/text/generateUniqueId';
import { Analytics } from '@/services/analytics/identifiers';
import type { HarvesterService } from '@/services/analytics/harvester/HarvesterService';
import type { CartMergeService } from '@/services/cart/merge/CartMergeService';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import type { CustomerService } from '@/services/customer/CustomerService';
import {
  CustomerAfterLoadUserProfileEvent,
  CustomerLeftEvent,
  LoginSuccessfulEvent,
  UserLoggedOutEvent,
} from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { ViewName } from '@/services/navigation/viewNames';
import { UI } from '@/services/ui/identifiers';
import { GLANCE, type SnackbarService } from '@/services/ui/SnackbarService';
import { LoginSettledEvent } from './events';
import type { FirebaseAuthProvider } from './FirebaseAuthProvider';
import { Login } from './identifiers';
import type { LoginRepository } from './LoginRepository';
import { LoginMethod } from './records';
import type { SignInFlowService } from './SignInFlowService';

const REDIRECT_KEY = 'loginRedirect';
const emptyForm = () => ({ email: '', password: '', remember_me: false });

interface LoginAttempt {
  method: LoginMethod;
  success: boolean;
  error?: unknown;
  response?: unknown;
}

/** Logs a customer in and out. Every way in ends with `postLogin`. */
export class LoginService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Analytics.HarvesterService) readonly gHarvesterService!: HarvesterService;
  @injectLater('Cart', Cart.CartMergeService) readonly gCartMergeService!: Later<CartMergeService>;
  @injectLater('Cart', Cart.CartService) readonly gCartService!: Later<CartService>;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Login.LoginRepository) readonly gLoginRepository!: LoginRepository;
  @inject(Login.MobileAuthProvider) readonly gMobileAuthProvider!: FirebaseAuthProvider;
  @inject(Login.SignInFlowService) readonly gSignInFlowService!: SignInFlowService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  // Not for page scripts to look up: it holds the password while that is typed.
  @Reactive() private readonly fState = { isBusy: false, hasErrors: false, shouldRedirect: true, form: emptyForm() };
  private readonly fBusy = new Busy((isBusy) => (this.fState.isBusy = isBusy));
  private fAttemptHash: string | null = null;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isCheckout(): boolean {
    return this.gMainTabsService.getViewStackForActiveTab()?.currentViewName === ViewName.CHECKOUT_LOGIN;
  }

  /** The customer is being asked which of two carts goes on. */
  get isMergeCartAvailable(): boolean {
    return this.gCartMergeService.current?.state.isOpened ?? false;
  }

  /** With what the form holds, where it stays after a failure. */
  login(skipSuccessSteps = false): Promise<void> {
    return this.work(async () => {
      const { email, password } = this.fState.form;
      const { isDoubleOptInEnabled } = this.gSignInFlowService;
      this.fAttemptHash = generateUniqueId();
      await this.gLoginRepository.login(email, password, {}, this.fAttemptHash, isDoubleOptInEnabled);
      if (!skipSuccessSteps) await this.handleSuccessLogin();
    });
  }

  /** Completes with the code for the next time. */
  loginWithAuthorizationCode(code: string, skipSuccessSteps = false): Promise<string | null> {
    return this.work(async () => {
      const answer = await this.gLoginRepository.loginWithAuthorizationCode(code);
      if (!skipSuccessSteps) await this.handleSuccessLogin();
      return answer.authorization_code ?? null;
    });
  }

  facebookLogin(): Promise<void> {
    return this.work(async () => {
      const token = await this.gMobileAuthProvider.signInWithFacebook({ scopes: ['email', 'public_profile'] });
      if (!token) throw new Error('LoginService::facebookLogin - Sign in failed');
      await this.gLoginRepository.loginWithFacebook(token);
    });
  }

  googleLogin(): Promise<void> {
    return this.work(async () => {
      const token = await this.gMobileAuthProvider.signInWithGoogle({ scopes: ['profile', 'email'] });
      if (!token) throw new Error('LoginService::googleLogin - Sign in failed');
      await this.gLoginRepository.loginWithGoogle(token);
    });
  }

  appleLogin(): Promise<void> {
    return this.work(async () => {
      const credential = await this.gMobileAuthProvider.signInWithApple({ scopes: ['email', 'name'] });
      if (!credential) throw new Error('LoginService::appleLogin - Sign in failed');
      const { authorizationCode: accessToken = '', idToken = '' } = credential;
      await this.gLoginRepository.loginWithApple({ accessToken, idToken });
    });
  }

  /** Loads the profile and settles which cart goes on. Never fails: the customer is logged in by now. */
  postLogin(showSnackbar = true): Promise<void> {
    return this.work(async () => {
      const { isCheckout } = this;
      const known = this.gSnackbarService.state.snackbars.map(({ id }) => id);
      await Promise.all([this.handleMergeCart(isCheckout), this.handleSuccessLogin(isCheckout)]);
      await this.gEvents.trigger(LoginSettledEvent).catch(() => undefined);
      // Told last, it stands on the page that follows. Whatever was told meanwhile says more.
      const hasNews = this.gSnackbarService.state.snackbars.some(({ id }) => !known.includes(id));
      if (showSnackbar && !hasNews) this.showSuccess();
    });
  }

  showSuccess(): void {
    this.gSnackbarService.info({
      message: this.gTranslationService.translate('Customer.Login.Success'),
      timeout: GLANCE,
    });
  }

  /** Tells everybody; the bus logs who fails. Only the profile keeps the customer waiting, no list or count of theirs. */
  async handleSuccessLogin(isCheckout = false): Promise<void> {
    const profile = Promise.allSettled([this.gEvents.waitFor(CustomerAfterLoadUserProfileEvent)]);
    await Promise.race([profile, Promise.allSettled([this.gEvents.trigger(LoginSuccessfulEvent, { isCheckout })])]);
    // A listener that fails ends that wait before the profile is there.
    if (this.gCustomerService.state.isLoading) await profile;
    this.fState.hasErrors = false;
  }

  /** When it fails the customer is still logged in. */
  customerLogout(): Promise<void> {
    return this.work(async () => {
      try {
        await this.gLoginRepository.logout();
        await this.gCustomerService.logout();
        this.gEvents.publish(UserLoggedOutEvent);
      } finally {
        // Not waited for: a cart that can't be read now would hold the customer in front of the dialog.
        void this.gCartService.current?.refresh().catch(() => undefined);
      }
    });
  }

  /** Ends the session on the platform; a silent logout tells nobody in the application. */
  async logout(route?: string, silent = false): Promise<void> {
    await this.gLoginRepository.logout();
    if (!silent) await this.gEvents.trigger(UserLoggedOutEvent, { route });
  }

  sendHarvesterEvent({ error, response, ...attempt }: LoginAttempt): void {
    const isEmail = attempt.method === LoginMethod.EMAIL;
    this.gHarvesterService.sendEvent({
      eventType: 'Customer:Login',
      location: 'Aplikacja mobilna - logowanie',
      data: {
        ...attempt,
        ...(error !== undefined && { error: JSON.stringify(error) }),
        ...(isEmail && { hash: this.fAttemptHash, response: attempt.success ? '' : JSON.stringify(response) }),
      },
    });
    this.fAttemptHash = null;
  }

  setError(hasErrors: boolean): void {
    this.fState.hasErrors = hasErrors;
  }

  setRedirectRoute(route: string): void {
    this.gUserStorage.set(REDIRECT_KEY, route);
  }

  getRedirectRoute(): string | null {
    return this.gUserStorage.get<string>(REDIRECT_KEY);
  }

  @OnEvent(CustomerLeftEvent)
  clearRedirectRoute(): void {
    this.gUserStorage.remove(REDIRECT_KEY);
  }

  reset(): void {
    this.fState.form = emptyForm();
  }

  @OnEvent(CustomerLeftEvent)
  clearState(): void {
    this.reset();
    Object.assign(this.fState, { isBusy: false, hasErrors: false, shouldRedirect: true });
  }

  private async handleMergeCart(isCheckout: boolean): Promise<void> {
    try {
      await (await this.gCartMergeService.get()).mergeAfterLogin(isCheckout);
    } catch (error) {
      this.gLogger.warn('LoginService:postLogin', 'Cannot merge the carts', error);
    }
  }

  private async work<T>(steps: () => Promise<T>): Promise<T> {
    this.fState.hasErrors = false;
    try {
      return await this.fBusy.during(steps);
    } catch (error) {
      this.fState.hasErrors = true;
      throw error;
    }
  }
}
