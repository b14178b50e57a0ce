import { ApiError } from '@/api/ApiError';
import { Ondrel } from '@/api/identifiers';
import type { OndrelApiService } from '@/api/OndrelApiService';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { SecureStorage } from '@/framework/storage/SecureStorage';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { safeJsonParse } from '@/framework/utils/text/safeJsonParse';
import { UAInteractionEvent } from '@/services/analytics/events';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '@/services/common/identifiers';
import { CustomerRole } from '@/services/customer/CustomerRole';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerAfterLoadUserProfileEvent, CustomerLeftEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import type { BackdropService } from '@/services/ui/BackdropService';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import {
  BiometricAuthenticationFailedEvent,
  BiometricAuthenticationSuccessEvent,
  BiometricAvailabilityCheckedEvent,
} from '../events';
import { Login } from '../identifiers';
import type { LoginService } from '../LoginService';
import type { BiometryData, PendingBiometry } from '../records';
import type { BiometricManager } from './BiometricManager';

const BIOMETRY_DATA = 'biometry_data';
/** True: enabled. False: declined for good. Absent: offered at the next login. */
const USER_ACCEPTED_BIOMETRIC_LOGIN = 'user_accepted_biometric_login';
const BIOMETRIC_REFRESH_TOKEN = 'biometric_refresh_token';

/** The phone's code for too many failed attempts; it asks for its PIN then. */
const LOCKED_OUT = 'biometryLockout';

const ASK_AGAIN = { showAlert: false, showBiometricDrawerOnNextLogin: true };
export const DECLINED = { showAlert: false, showBiometricDrawerOnNextLogin: false };
export const BIOMETRIC_LABEL = 'Logowanie biometryczne';

/**
 * Login by fingerprint or face. In place of a password the keychain holds a code of the platform for one
 * customer; it outlives a logout, and each login with it brings the next one.
 */
export class BiometricLoginService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.SecureStorage) readonly gSecureStorage!: SecureStorage;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Ondrel.OndrelApiService) readonly gOndrelApiService!: OndrelApiService;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Login.BiometricManager) readonly gBiometricManager!: BiometricManager;
  @inject(Login.LoginService) readonly gLoginService!: LoginService;
  @inject(UI.BackdropService) readonly gBackdropService!: BackdropService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  @Reactive() private readonly fState = {
    isDrawerOpen: false,
    /** A login with the stored code is under way. */
    isLoading: false,
    isFeatureEnabledInControlPanel: false,
    biometryData: null as BiometryData | null,
  };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get hasRole(): boolean {
    return this.gCustomerService.hasRole(CustomerRole.AUTH_BIOMETRIC_LOGIN_ENABLED);
  }

  get isFeatureEnabled(): boolean {
    return this.hasRole || this.fState.isFeatureEnabledInControlPanel;
  }

  get isConfigured(): boolean {
    return this.fState.biometryData !== null && this.isAvailable && Boolean(this.decision);
  }

  get isBiometryEnabledForCurrentUser(): boolean {
    return this.gCustomerService.isLoggedIn && this.fState.biometryData?.profileId === this.gCustomerService.userId;
  }

  get isBiometricLoginChangeAllowed(): boolean {
    const isFree = this.gCustomerService.isLoggedIn && !this.fState.biometryData;
    return this.isAvailable && (isFree || this.isBiometryEnabledForCurrentUser);
  }

  get shouldShowBiometricLoginDrawer(): boolean {
    return this.decision === null && this.isFeatureEnabled && this.isAvailable;
  }

  private get isAvailable(): boolean {
    return this.gBiometricManager.state.isAvailable;
  }

  private get decision(): boolean | null {
    return this.gUserStorage.get<boolean>(USER_ACCEPTED_BIOMETRIC_LOGIN);
  }

  /** Asks a guest for a finger or face where that is set up. True when the customer is logged in by it. */
  async authenticate(): Promise<boolean> {
    await Promise.all([this.loadBiometryData(), this.gBiometricManager.waitForCheck()]);
    if (this.gCustomerService.isLoggedIn || !this.isConfigured || this.gBackdropService.state.isVisible) return false;
    this.gBackdropService.setIsVisible(true);
    try {
      await this.gBiometricManager.authenticate();
    } finally {
      this.gBackdropService.setIsVisible(false);
    }
    return this.gCustomerService.isLoggedIn;
  }

  @OnEvent(BiometricAuthenticationSuccessEvent)
  async handleBiometricAuthenticationSuccess(): Promise<void> {
    if (this.fState.isLoading) return;
    this.fState.isLoading = true;
    try {
      await this.loadBiometryData();
      const code = this.fState.biometryData?.authorizationCode;
      if (code) await this.attemptLogin(code);
    } finally {
      this.fState.isLoading = false;
    }
  }

  /** Of a cancelled prompt or a wrong finger the customer knows already. */
  @OnEvent(BiometricAuthenticationFailedEvent)
  handleBiometricAuthenticationFailure({ errorCode }: BiometricAuthenticationFailedEvent): void {
    if (errorCode !== LOCKED_OUT) return;
    this.gSnackbarService.error(this.snackbar('Customer.BiometricLoginMessage.TooManyAttempts'));
    this.sendUAEvent(true);
  }

  async attemptLogin(code: string): Promise<boolean> {
    try {
      const nextCode = await this.gLoginService.loginWithAuthorizationCode(code, true);
      if (nextCode) await this.saveNewAuthorizationCode(nextCode);
    } catch (error) {
      this.gLogger.warn('BiometricLoginService:attemptLogin', 'Login with authorization code failed', error);
      await this.handleLoginError(error);
      return false;
    }
    this.showLoginSuccessMessage();
    await this.gLoginService.postLogin(false);
    return true;
  }

  /** A code that the platform refused is of no use any more. */
  async handleLoginError(error: unknown): Promise<void> {
    if (error instanceof ApiError && ['401', '403'].includes(error.code)) await this.disableBiometrics(ASK_AGAIN);
    this.gSnackbarService.info(this.snackbar('Customer.BiometricLoginMessage.UnexpectedError'));
  }

  /** For the customer who is logged in, or for the one whose wish is given. */
  async enableBiometrics(pending?: PendingBiometry, showSnackbar = true): Promise<void> {
    const profileId = pending?.profileId ?? this.gCustomerService.userId;
    if (!profileId) return;
    try {
      await this.setBiometryData({ authorizationCode: await this.requestCode(pending?.refreshToken), profileId });
      this.gUserStorage.set(USER_ACCEPTED_BIOMETRIC_LOGIN, true);
      if (showSnackbar) this.gSnackbarService.info(this.snackbar('Customer.Account.Security.BiometricLogin.TurnedOn'));
    } catch (error) {
      this.gLogger.warn('BiometricLoginService:enableBiometrics', 'Could not enable biometric login', error);
      await this.disableBiometrics(ASK_AGAIN);
      this.gSnackbarService.info(this.snackbar('Common.UnknownError'));
    }
  }

  async disableBiometrics({ showAlert, showBiometricDrawerOnNextLogin }: typeof DECLINED): Promise<void> {
    this.gUserStorage.set(USER_ACCEPTED_BIOMETRIC_LOGIN, showBiometricDrawerOnNextLogin ? undefined : false);
    this.fState.biometryData = null;
    await this.gSecureStorage.remove(BIOMETRY_DATA);
    if (showAlert) this.gSnackbarService.info(this.snackbar('Customer.Account.Security.BiometricLogin.TurnedOff'));
  }

  setIsDrawerOpen(isOpen: boolean): void {
    this.fState.isDrawerOpen = isOpen;
  }

  /** Not waited for, so that no login takes longer by it. */
  @OnEvent(CustomerAfterLoadUserProfileEvent)
  onCustomerAfterLoadUserProfileEvent(): void {
    this.followProfile().catch((error: unknown) => {
      const tag = 'BiometricLoginService:onCustomerAfterLoadUserProfileEvent';
      this.gLogger.warn(tag, 'Failed to refresh authorization code after login', error);
    });
  }

  @OnEvent(BiometricAvailabilityCheckedEvent)
  async onBiometricAvailabilityChecked({ result }: BiometricAvailabilityCheckedEvent): Promise<void> {
    if (this.isAvailable) {
      await this.loadControlPanel();
      const pending = this.gUserStorage.get<PendingBiometry>(BIOMETRIC_REFRESH_TOKEN);
      this.gUserStorage.remove(BIOMETRIC_REFRESH_TOKEN);
      if (pending) await this.enableBiometrics(pending);
      return;
    }
    this.setIsDrawerOpen(false);
    await this.loadBiometryData();
    // Neither a check that failed nor a lock after too many attempts says that this phone has no finger any more.
    const isGone = result && safeJsonParse<{ strongCode?: string }>(result)?.strongCode !== LOCKED_OUT;
    if (isGone && this.fState.biometryData) await this.disableBiometrics(DECLINED);
  }

  @OnEvent(CustomerLeftEvent)
  onCustomerLeft(): void {
    this.setIsDrawerOpen(false);
    this.gUserStorage.remove(BIOMETRIC_REFRESH_TOKEN);
  }

  async loadBiometryData(): Promise<void> {
    const stored = await this.gSecureStorage.get(BIOMETRY_DATA).catch(() => null);
    this.fState.biometryData = safeJsonParse<BiometryData>(stored ?? 'null');
  }

  async setBiometryData(data: BiometryData): Promise<void> {
    await this.gSecureStorage.set(BIOMETRY_DATA, data);
    this.fState.biometryData = data;
  }

  /** False when the platform didn't say. */
  async loadControlPanel(): Promise<boolean> {
    const record = await this.gControlPanelService.precache(ControlPanelKeys.BIOMETRIC_LOGIN_ENABLED);
    if (record) this.fState.isFeatureEnabledInControlPanel = Boolean(Number(record.value));
    return record !== null;
  }

  private async followProfile(): Promise<void> {
    await Promise.all([this.loadBiometryData(), this.gBiometricManager.waitForCheck()]);
    const { userId } = this.gCustomerService;
    if (!userId || (!this.isAvailable && !this.fState.biometryData)) return;
    const isSwitchKnown = await this.loadControlPanel();
    if (userId !== this.gCustomerService.userId) return;

    if (!this.isFeatureEnabled) {
      if (isSwitchKnown && this.fState.biometryData) await this.disableBiometrics(ASK_AGAIN);
      return;
    }
    if (this.shouldShowBiometricLoginDrawer) this.setIsDrawerOpen(true);
    // A visitor on this phone gets no code: the owner's finger would open their account.
    if (!this.isBiometryEnabledForCurrentUser) return;
    const code = await this.requestCode();
    if (this.isBiometryEnabledForCurrentUser) await this.saveNewAuthorizationCode(code);
  }

  private async requestCode(refreshToken?: string): Promise<string> {
    const code = (await this.gOndrelApiService.requestBiometricAuthorizationCode(refreshToken))?.[0];
    if (!code) throw new Error('The platform gave no authorization code');
    return code;
  }

  private async saveNewAuthorizationCode(authorizationCode: string): Promise<void> {
    const { biometryData } = this.fState;
    try {
      if (biometryData) await this.setBiometryData({ authorizationCode, profileId: biometryData.profileId });
    } catch (error) {
      const tag = 'BiometricLoginService:saveNewAuthorizationCode';
      this.gLogger.warn(tag, 'Failed to save biometry data after successful login', error);
    }
  }

  private showLoginSuccessMessage(): void {
    this.sendUAEvent();
    this.gLoginService.showSuccess();
  }

  private sendUAEvent(isInvalid = false): void {
    const form = this.gLoginService.isCheckout ? 'logowanie - koszyk' : 'logowanie';
    const eventcategory = `Formularz | ${form}${isInvalid ? ' | invalid' : ''}`;
    this.gEvents.publish(UAInteractionEvent, { eventaction: 'Zaloguj', eventcategory, eventlabel: BIOMETRIC_LABEL });
  }

  private snackbar(key: string): { message: string } {
    return { message: this.gTranslationService.translate(key) };
  }
}
