import { ApiError } from '@/api/ApiError';
import { injectLater, type Later } from '@/framework/app/injectLater';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Outcome } from '@/framework/utils/requests/Outcome';
import { Requests } from '@/framework/utils/requests/Requests';
import type { CartMergeService } from '@/services/cart/merge/CartMergeService';
import { Cart } from '@/services/cart/identifiers';
import type { ConsentsRepository } from '@/services/consents/ConsentsRepository';
import type { ConsentsService } from '@/services/consents/ConsentsService';
import { Consents } from '@/services/consents/identifiers';
import type { Consent, ConsentInformation } from '@/services/consents/records';
import { ConsentFormPlace } from '@/services/content/enums';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Customer } from '@/services/customer/identifiers';
import { CustomerRegisteredEvent } from '../events';
import { Login } from '../identifiers';
import type { LoginRepository } from '../LoginRepository';
import type { LoginService } from '../LoginService';
import { LoginErrorCode, RegistrationErrorCode } from '../records';
import type { RegistrationRepository } from './RegistrationRepository';

const initialState = (consent: ConsentInformation | null = null) => ({
  /** Shown below the consents. */
  consent,
  isBusy: false,
  isError: false,
  /** Nobody knows whether there is an account now. */
  isOutcomeUnknown: false,
  captchaRequired: false,
  /** The platform's messages about the last attempt, by field. */
  errors: {} as Record<string, string>,
  form: { firstName: '', lastName: '', email: '', password: '', captcha: '', consents: {} as Record<number, boolean> },
});

/** The registration form, wherever it stands, and the account that is made of it. */
export class RegistrationService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @injectLater('Cart', Cart.CartMergeService) readonly gCartMergeService!: Later<CartMergeService>;
  @inject(Consents.ConsentsRepository) readonly gConsentsRepository!: ConsentsRepository;
  @inject(Consents.ConsentsService) readonly gConsentsService!: ConsentsService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Login.LoginRepository) readonly gLoginRepository!: LoginRepository;
  @inject(Login.LoginService) readonly gLoginService!: LoginService;
  @inject(Login.RegistrationRepository) readonly gRegistrationRepository!: RegistrationRepository;

  @Reactive() private fState = initialState();

  private readonly fRequests = new Requests(this);

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get consents(): Consent[] {
    return this.gConsentsService.state.consents[ConsentFormPlace.REGISTRATION] ?? [];
  }

  get errors(): string {
    return Object.values(this.fState.errors).join('. ');
  }

  /** Fails when the consents can't be had. */
  async loadConsents(): Promise<void> {
    await Promise.all([this.gConsentsService.loadDataForPage(ConsentFormPlace.REGISTRATION), this.loadConsent()]);
    this.prepareConsentsModels();
  }

  /** The form does without the information where that can't be had. */
  async loadConsent(): Promise<void> {
    if (this.fState.consent) return;
    try {
      const hash = await this.gCustomerService.getUserHash();
      const [consent = null] = await this.gConsentsRepository.getConsentsListFormPage(ConsentFormPlace.REGISTER, hash);
      this.fState.consent = consent;
    } catch (error) {
      this.gLogger.warn('RegistrationService:loadConsent', 'Cannot load the information about data', error);
    }
  }

  prepareConsentsModels(): void {
    for (const { id, value = false } of this.consents) this.fState.form.consents[id] = value;
  }

  /** Without a confirming e-mail the new customer is logged in. Fails when no account was made, or nobody knows. */
  async registerUser(doubleOptIn: boolean, isCheckout = false): Promise<void> {
    const state = this.fState;
    const { email, firstName, lastName, password, captcha, consents } = state.form;
    const ids = Object.keys(consents).flatMap((id) => (consents[Number(id)] ? Number(id) : []));
    const body = { email, captcha, first_name: firstName, last_name: lastName, plain_password: password };
    Object.assign(state, { isBusy: true, isError: false, isOutcomeUnknown: false, errors: {} });
    let failure: unknown;
    const register = async () => {
      try {
        const request = { ...body, consent_form: { ids } };
        const answer = await this.gRegistrationRepository.register(request, undefined, doubleOptIn);
        if (!doubleOptIn) await this.gLoginRepository.handleSuccessLogin(answer);
      } catch (error) {
        failure = error;
        throw error;
      }
    };
    const isDone = doubleOptIn ? undefined : () => this.canLogIn(email, password);
    const outcome = await this.fRequests.settle('registerUser', register, { isDone });
    if (outcome !== Outcome.DONE) {
      Object.assign(state, { isBusy: false, isError: true, isOutcomeUnknown: outcome === Outcome.UNKNOWN });
      state.form.captcha = '';
      this.handleError(failure);
    }
    this.gEvents.publish(CustomerRegisteredEvent, { email, firstName, lastName, consents: { ...consents } });
    if (!doubleOptIn) await this.enterShop(isCheckout);
    this.clearState();
  }

  handleError(error: unknown): never {
    if (error instanceof ApiError) {
      if (error.code === RegistrationErrorCode.CAPTCHA_REQUIRED) this.fState.captchaRequired = true;
      const messages = Object.entries(typeof error.data === 'object' ? { ...error.data } : {});
      this.fState.errors = Object.fromEntries(
        messages.filter((entry): entry is [string, string] => entry[0] !== 'error' && typeof entry[1] === 'string'),
      );
    }
    throw error;
  }

  clearState(): void {
    this.fState = initialState(this.fState.consent);
  }

  /** Then the customer is logged in as well. */
  private async canLogIn(email: string, password: string): Promise<boolean> {
    try {
      await this.gLoginRepository.login(email, password);
      return true;
    } catch (error) {
      if (error instanceof ApiError && error.code === LoginErrorCode.UNAUTHORIZED) return false;
      throw error;
    }
  }

  private async enterShop(isCheckout: boolean): Promise<void> {
    await this.gLoginService.handleSuccessLogin(isCheckout);
    try {
      await (await this.gCartMergeService.get()).restoreAfterRegistration();
    } catch (error) {
      this.gLogger.warn('RegistrationService:registerUser', 'Cannot take over the cart', error);
    }
  }
}
