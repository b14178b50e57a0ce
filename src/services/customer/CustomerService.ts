import { ApiError } from '@/api/ApiError';
import { SessionLostEvent, SessionRefusedEvent } from '@/api/events';
import { Ondrel } from '@/api/identifiers';
import type { OndrelRequestStorage } from '@/api/OndrelRequestStorage';
import { injectLater, type Later } from '@/framework/app/injectLater';
import type { AppService } from '@/framework/app/AppService';
import { FrontReadyEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { ViewStackController } from '@/framework/navigation/ViewStackController';
import { Serializable } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Latest } from '@/framework/utils/requests/Latest';
import { isNotDone, repeatIfLost } from '@/framework/utils/requests/Outcome';
import type { AlertService } from '@/services/ui/AlertService';
import { UI } from '@/services/ui/identifiers';
import type { CustomerRepository } from './CustomerRepository';
import { CustomerRole } from './CustomerRole';
import {
  CustomerAfterLoadUserProfileEvent,
  CustomerLeftEvent,
  CustomerProfileClearEvent,
  CustomerSessionNotRestoredEvent,
  LoginSuccessfulEvent,
  UserLoggedOutEvent,
} from './events';
import { Customer } from './identifiers';
import type { CustomerProfile, LoyaltyCardDetails, ProfileFields } from './records';

const USER_LAST_LOGIN_STATE_KEY = 'CustomerService:userLastLoginState';
const EDIT_PROFILE_ROUTE = 'Customer:EditProfile';
/** How long the first screen waits for the profile on a network that doesn't answer. */
const FIRST_SCREEN_LIMIT = 5000;
/** Milliseconds until a profile that couldn't be read is asked for again; twice as long after each failure. */
const FIRST_RETRY = 2000;
const LAST_RETRY = 60_000;

/** Knows who is logged in. */
export class CustomerService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Korvo.ViewStackController) readonly gViewStackController!: ViewStackController;
  @inject(Ondrel.OndrelRequestStorage) readonly gOndrelRequestStorage!: OndrelRequestStorage;
  @inject(Customer.CustomerRepository) readonly gCustomerServiceRepository!: CustomerRepository;
  @injectLater('Base', UI.AlertService) readonly gAlertService!: Later<AlertService>;

  @Serializable('Customer:CustomerService.state')
  private readonly fState = {
    profile: null as CustomerProfile | null,
    /** The screens may be shown. Without a network the profile follows later. */
    isReady: false,
    isLoading: false,
    isProfileError: false,
    /** A session is stored, and nobody knows yet whose: no guest, who would be asked to log in. */
    isUnknown: false,
    isBusy: false,
    isError: false,
    errorMessage: null as string | null,
    isOperatorEmailSent: false,
    isAfterAuthCheck: false,
    isAuthGuardedRoute: false,
  };

  private readonly fLoads = new Latest();
  private fRetry?: ReturnType<typeof setTimeout>;
  private fNextRetry = FIRST_RETRY;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isLoggedIn(): boolean {
    return this.fState.profile !== null;
  }

  /** 0 for a guest. */
  get userId(): number {
    return this.fState.profile?.id ?? 0;
  }

  get isClubMember(): boolean | null {
    return this.fState.profile?.club_member ?? null;
  }

  /** Of a customer who has or had loyalty plus. */
  get cardDetails(): LoyaltyCardDetails | null {
    return this.fState.profile?.card_details ?? null;
  }

  get isPlusActive(): boolean {
    return this.cardDetails?.active ?? false;
  }

  get isOperator(): boolean {
    return this.fState.profile?.operator ?? false;
  }

  get isOperatorWithFindCustomerRole(): boolean {
    return this.isOperator && this.hasRole(CustomerRole.OPERATOR_FIND_CUSTOMER);
  }

  get isOperatorWithChangeItemPriceRole(): boolean {
    return this.isOperator && this.hasRole(CustomerRole.OPERATOR_CHANGE_ITEM_PRICE);
  }

  get isOperatorWithoutPaymentRedirect(): boolean {
    const { OPERATOR_WITHOUT_PAYMENT_REDIRECT, OPERATOR_ADMIN_MODE } = CustomerRole;
    return this.isOperator && this.hasRole(OPERATOR_WITHOUT_PAYMENT_REDIRECT) && !this.hasRole(OPERATOR_ADMIN_MODE);
  }

  get websiteId(): number {
    return this.gAppService.getConfig().websiteId;
  }

  hasRole(role: string): boolean {
    return this.fState.profile?.roles?.includes(role) ?? false;
  }

  /** The identifier of a member of the staff; empty for anybody else. */
  getHRId(): string {
    const { staffEmailSuffix } = this.gAppService.getConfig();
    const email = this.fState.profile?.email ?? '';
    return staffEmailSuffix && email.endsWith(staffEmailSuffix) ? email.slice(0, -staffEmailSuffix.length) : '';
  }

  /** Never fails; gives up after ten seconds. */
  async waitUntilReady(): Promise<void> {
    if (!this.fState.isReady) await this.waitForProfile();
  }

  async getUserHash(): Promise<string> {
    await this.waitUntilReady();
    return this.fState.profile?.hash ?? '';
  }

  /** Whoever asks while it is on its way waits for it, ten seconds at most. */
  @OnEvent(FrontReadyEvent)
  async loadUserProfile(): Promise<void> {
    if (this.isLoggedIn) return;
    if (this.fState.isLoading) return this.waitForProfile();
    this.fState.isUnknown = this.gOndrelRequestStorage.isCustomerSessionStored;
    await this.load();
  }

  /** A load that is under way asks about the session before this one. */
  @OnEvent(LoginSuccessfulEvent)
  async onLoginSuccessfulEvent(): Promise<void> {
    if (!this.isLoggedIn) await this.load();
  }

  async checkLostSession(): Promise<void> {
    const wasLoggedIn = this.gUserStorage.get<boolean>(USER_LAST_LOGIN_STATE_KEY);
    const isLost = wasLoggedIn && !this.isLoggedIn;
    if (isLost) await this.tell(CustomerSessionNotRestoredEvent);
    this.gUserStorage.set(USER_LAST_LOGIN_STATE_KEY, this.isLoggedIn);
    // Nobody heard the session end, as when the application was closed at that moment.
    if (isLost && !this.gOndrelRequestStorage.isCustomerSessionStored)
      this.gEvents.publish(CustomerLeftEvent, { isSessionLost: true });
  }

  /** Completes with the platform's answer or with the failure, after the callback for it. */
  async updateUserProfile(fields: ProfileFields, onSuccess?: () => unknown, onError?: () => unknown): Promise<unknown> {
    const { profile } = this.fState;
    Object.assign(this.fState, { isError: false, errorMessage: null, isBusy: true });
    try {
      const answer = await repeatIfLost(() => this.gCustomerServiceRepository.updateProfile(fields));
      const message = this.gTranslationService.translate('Customer.account.data.change.success');
      (await this.gAlertService.get()).success(message, EDIT_PROFILE_ROUTE);
      const { current_password: _password, ...changes } = fields;
      if (profile) Object.assign(profile, changes);
      await onSuccess?.();
      return answer;
    } catch (error) {
      const messages = isNotDone(error)
        ? Object.values((error instanceof ApiError && error.data) || {})
        : [this.gTranslationService.translate('Common.OutcomeUnknown')];
      Object.assign(this.fState, { isError: true, errorMessage: messages.join(',') });
      (await this.gAlertService.get()).error(messages.join('. '), EDIT_PROFILE_ROUTE);
      await onError?.();
      return error;
    } finally {
      this.fState.isBusy = false;
    }
  }

  /** The operator goes on as a plain customer. Completes with the platform's answer or with the failure. */
  async hangOperatorRole(): Promise<unknown> {
    const { profile } = this.fState;
    Object.assign(this.fState, { isError: false, isBusy: true });
    try {
      const answer = await this.gCustomerServiceRepository.removeOperatorRole();
      if (profile) profile.operator = false;
      return answer;
    } catch (error) {
      this.fState.isError = true;
      return error;
    } finally {
      this.fState.isBusy = false;
    }
  }

  checkCustomerExists(field: string, value: string): Promise<boolean> {
    return this.gCustomerServiceRepository.checkCustomerExists(field, value);
  }

  /** Mails the terms of a warranty; false when that failed. */
  async sendOwuEmail(email: string, warrantyTermsUrl: string): Promise<boolean> {
    try {
      await this.gCustomerServiceRepository.sendOwuEmail(email, warrantyTermsUrl);
      return true;
    } catch (error) {
      this.gLogger.warn('Customer:CustomerService.sendOwuEmail()', 'Cannot send email.', error);
      return false;
    }
  }

  setCardDetails(details: LoyaltyCardDetails | null): void {
    if (this.fState.profile) this.fState.profile.card_details = details;
    else this.gLogger.error('ExtCustomerService:setCardDetails', 'Cannot set card details, user profile is null');
  }

  showInstalmentReturnMessage(): boolean {
    return this.gUserStorage.get('Instalment:RedirectTime') !== null;
  }

  markAfterAuthCheck(): void {
    this.fState.isAfterAuthCheck = true;
  }

  setIsAuthGuardedRoute(isGuarded: boolean): void {
    this.fState.isAuthGuardedRoute = isGuarded;
  }

  /** Forgets the customer on this phone; `LoginService.customerLogout` also tells the platform. */
  async logout(): Promise<void> {
    const wasLoggedIn = this.isLoggedIn;
    Object.assign(this.fState, { profile: null, isUnknown: false, isError: false, errorMessage: null });
    clearTimeout(this.fRetry);
    this.gUserStorage.set(USER_LAST_LOGIN_STATE_KEY, false);
    if (this.gViewStackController.hasViewStack('account')) {
      void this.gViewStackController.get('account').popTo(0, { animated: false });
    }
    if (this.fState.isLoading) {
      this.fLoads.cancel();
      await this.finishLoad();
    }
    if (wasLoggedIn) await this.tell(CustomerProfileClearEvent);
  }

  @OnEvent(SessionRefusedEvent)
  forgetProfile(): void {
    this.fState.profile = null;
  }

  /** Everybody hears of it at once, so that what is loaded for the guest afterwards stays. */
  @OnEvent(UserLoggedOutEvent)
  @OnEvent(SessionLostEvent)
  async onSessionEnded(event: UserLoggedOutEvent | SessionLostEvent): Promise<void> {
    const loggingOut = this.logout();
    this.gEvents.publish(CustomerLeftEvent, { isSessionLost: event instanceof SessionLostEvent });
    await loggingOut;
  }

  private async waitForProfile(): Promise<void> {
    try {
      await this.gEvents.waitFor(CustomerAfterLoadUserProfileEvent);
    } catch {
      this.gLogger.warn('Customer:CustomerService.waitForProfile()', 'Cannot load profile.');
    }
  }

  private async load(): Promise<void> {
    const isLatest = this.fLoads.begin();
    clearTimeout(this.fRetry);
    Object.assign(this.fState, { isLoading: true, isProfileError: false });
    const showScreens = setTimeout(() => (this.fState.isReady = true), navigator.onLine ? FIRST_SCREEN_LIMIT : 0);
    const result = await this.fetchProfile();
    clearTimeout(showScreens);
    if (!isLatest()) return;
    Object.assign(this.fState, result, { isUnknown: result.isProfileError ?? false });
    this.fNextRetry = result.isProfileError ? this.retryLater() : FIRST_RETRY;
    await this.finishLoad();
  }

  /** Nobody else asks while the customer looks at the home page. */
  private retryLater(): number {
    this.fRetry = setTimeout(() => void this.loadUserProfile(), this.fNextRetry);
    return Math.min(this.fNextRetry * 2, LAST_RETRY);
  }

  private async fetchProfile(): Promise<{ profile: CustomerProfile | null; isProfileError?: true }> {
    const { isCustomerSessionStored, refreshToken } = this.gOndrelRequestStorage;
    if (!isCustomerSessionStored && !refreshToken) return { profile: null };
    const ask = () => this.gCustomerServiceRepository.getCustomerSummary();
    try {
      // Without it a customer who has just logged in would be shown the login again, so one lost answer isn't the end.
      return { profile: await ask().catch(ask) };
    } catch (error) {
      this.gLogger.warn('Customer:CustomerService.loadUserProfile()', 'Cannot load profile.', error);
      return { profile: null, isProfileError: true };
    }
  }

  private async finishLoad(): Promise<void> {
    if (!this.fState.isUnknown) await this.checkLostSession();
    Object.assign(this.fState, { isReady: true, isLoading: false });
    const state = this.fState;
    await this.tell(CustomerAfterLoadUserProfileEvent, {
      // Services that arrive later hear this event too, and must not learn of a customer who has left by then.
      get profile() {
        return state.profile;
      },
    });
  }

  /** A listener's failure, which the bus logs, changes nothing about who is logged in. */
  private async tell<T extends object>(type: new () => T, payload?: Partial<T>): Promise<void> {
    await this.gEvents.trigger(type, payload).catch(() => undefined);
  }
}
