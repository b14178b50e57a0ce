import { answerTo, nullFor } from '@/api/answers';
import { ApiError, ApiErrorType } from '@/api/ApiError';
import { AuthenticatedEvent, tokensOf } from '@/api/events';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import { Ondrel } from '@/api/identifiers';
import type { OndrelRequestStorage } from '@/api/OndrelRequestStorage';
import type { ApiPath, ApiRequestContext, TokenAnswer } from '@/api/records';
import { Repository } from '@/api/Repository';
import type { AppService } from '@/framework/app/AppService';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import { CartLocation } from '@/services/cart/contract/constants';
import type { MarketplaceCartStep } from '@/services/cart/contract/records';
import { doubleOptInHeaders } from './doubleOptInHeaders';
import { LoginFailedEvent } from './events';
import { type LoginAnswer, LoginErrorCode } from './records';

type Fields = Record<string, unknown>;

const LOGIN = '/customers/login';
const WITH_DEVICE: ApiRequestContext = { addDeviceInfo: true };

/** Begins and ends a customer's session. A login that completes has stored its tokens. */
export class LoginRepository extends Repository {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Ondrel.OndrelRequestStorage) readonly gOndrelRequestStorage!: OndrelRequestStorage;

  protected override readonly errorType = ApiErrorType.LOGIN;

  /** Fails with a `LoginErrorCode`. The hash names this attempt in the platform's logs and in ours. */
  async login(
    username: string,
    password: string,
    context: ApiRequestContext = {},
    hash: string | null = null,
    doubleOptIn = false,
    extraFields: Fields = {},
  ): Promise<LoginAnswer> {
    try {
      return await this.requestSession(
        hash ? { url: LOGIN, query: { h: hash } } : LOGIN,
        { grant_type: 'password', username, password, ...extraFields },
        { skipAuthToken: true, ...WITH_DEVICE, ...context, headers: doubleOptInHeaders(doubleOptIn) },
      );
    } catch (cause) {
      if (!(cause instanceof ApiError)) throw cause;
      const { type, message, data } = cause;
      const status = Number(cause.code);
      if (status) this.gEvents.publish(LoginFailedEvent, { status, data });
      throw new ApiError({ type, code: codeOf(status, data), message, data, cause });
    }
  }

  loginWithAuthorizationCode(code: string): Promise<LoginAnswer> {
    return this.requestSession(LOGIN, { grant_type: 'authorization_code', code }, { skipAuthToken: true });
  }

  loginWithFacebook(accessToken: string, extraFields: Fields = {}): Promise<LoginAnswer> {
    const fields = { facebook_access_token: accessToken, ...extraFields };
    return this.requestSession('/customers/facebook-login', fields, WITH_DEVICE);
  }

  loginWithGoogle(accessToken: string, extraFields: Fields = {}): Promise<LoginAnswer> {
    const fields = { google_access_token: accessToken, ...extraFields };
    return this.requestSession('/customers/google-login', fields, WITH_DEVICE);
  }

  loginWithApple({ accessToken, idToken }: { accessToken: string; idToken: string }): Promise<LoginAnswer> {
    const fields = { apple_access_token: accessToken, apple_id_token: idToken };
    return this.requestSession('/customers/apple-login', fields, WITH_DEVICE);
  }

  loginOperatorWithJWT(jwt: string): Promise<LoginAnswer> {
    const fields = { grant_type: 'client_credentials', jwt_token: jwt, source: undefined, old_token: undefined };
    return this.requestSession('/jwt-operator-login', fields);
  }

  sendPasswordResetEmail(email: string): Promise<void> {
    return this.post('/customers/password-reset-email', { email }, undefined, ApiErrorType.RESET_PASSWORD);
  }

  /** A session that the platform doesn't know any more is over as well. */
  async logout(): Promise<void> {
    const { refreshToken } = this.gOndrelRequestStorage;
    try {
      const end = () => this.post('/customers/logout', undefined, undefined, ApiErrorType.LOGOUT);
      await repeatIfLost(end).catch(nullFor(HttpStatusCode.UNAUTHORIZED));
    } catch (error) {
      // The session turned out to be over before the request was sent, and a guest's has begun.
      if (refreshToken && !this.gOndrelRequestStorage.refreshToken) return;
      throw error;
    }
    this.gOndrelRequestStorage.setAuthCredentials(null, null);
    // Not waited for: until the customer is forgotten, the guest's session would be asked for what is theirs.
    this.gOndrelApiService.initialAuthentication().catch((error: unknown) => {
      // The next request asks again.
      this.gLogger.warn('LoginRepository:logout', 'No guest session after the logout', error);
    });
  }

  async handleSuccessLogin(answer: TokenAnswer): Promise<void> {
    const event = tokensOf(answer);
    this.gOndrelRequestStorage.setAuthCredentials(event.accessToken, event.refreshToken, event.expiresIn);
    await Promise.allSettled([this.gEvents.trigger(AuthenticatedEvent, event)]);
  }

  private async requestSession(path: ApiPath, fields: Fields, context?: ApiRequestContext): Promise<LoginAnswer> {
    const { api, loginType } = this.gAppService.getConfig();
    const ask = (guestToken: string | null) =>
      this.gOndrelRequestStorage.handOver(guestToken, async () => {
        const body = {
          client_id: api.clientId,
          client_secret: api.clientCode,
          source: loginType,
          // By it the guest's cart goes over to the customer.
          old_token: guestToken ?? undefined,
          ...fields,
        };
        // A refusal is about these credentials: the guest's session needs no renewal.
        const answer = await this.post<LoginAnswer | null>(path, body, { ...context, skipReauth: true });
        if (!answer?.access_token) throw new Error('LoginRepository - Login failed');
        return answer;
      });
    // Right after the start the guest's token may still be on its way. Without it their cart would be left behind.
    await answerTo(this.gOndrelApiService.waitForFirstToken(), this.errorType);
    const answer = await this.askWithFormerCart(ask);
    await this.handleSuccessLogin(answer);
    return answer;
  }

  /**
   * After a login whose answer was lost the guest may have begun anew, with an empty cart. Then the next login goes on
   * with the cart of before, as long as the new one holds nothing.
   */
  private async askWithFormerCart<T>(ask: (guestToken: string | null) => Promise<T>): Promise<T> {
    const { handedOverToken } = this.gOndrelRequestStorage;
    const isGuestNew = handedOverToken !== null && handedOverToken !== this.gOndrelApiService.accessToken;
    if (isGuestNew && (await this.isCartEmpty())) {
      try {
        return await ask(handedOverToken);
      } catch (error) {
        // It may be the old token that is refused.
        if (!(error instanceof ApiError) || error.code !== String(HttpStatusCode.BAD_REQUEST)) throw error;
      }
    }
    return ask(this.gOndrelApiService.accessToken);
  }

  /** A cart that can't be read counts as empty: mostly the customer has just tried to log in, and tries again. */
  private async isCartEmpty(): Promise<boolean> {
    // Not by `get`, which waits for the network: a login must not come late.
    const answer = await this.gOndrelApiService
      .request<Partial<MarketplaceCartStep> | null>('get', `/mp/carts/step/${CartLocation.LIST}`)
      .catch(() => null);
    const { carts = [], legacy_cart: ownCart } = answer?.data ?? {};
    return carts.length === 0 && !ownCart?.items_quantity;
  }
}

function codeOf(status: number, data: unknown): string {
  switch (status) {
    case HttpStatusCode.UNAUTHORIZED:
      return (data as { code?: string } | undefined)?.code || LoginErrorCode.UNAUTHORIZED;
    case HttpStatusCode.BAD_REQUEST:
      return LoginErrorCode.VALIDATION_ERROR;
    case HttpStatusCode.PRECONDITION_FAILED:
      return LoginErrorCode.BAD_CAPTCHA;
    default:
      return LoginErrorCode.UNKNOWN_ERROR;
  }
}
