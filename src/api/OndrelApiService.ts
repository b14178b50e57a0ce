import { inject } from '@/framework/ioc';
import { loadOnline } from '@/framework/utils/requests/loadOnline';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import { takeTurns } from '@/framework/utils/requests/takeTurns';
import { dataOf, failureOf } from './answers';
import { ApiErrorType, isRefusal } from './ApiError';
import {
  AuthenticatedEvent,
  PretouchDoneEvent,
  ReAuthenticatedEvent,
  SessionLostEvent,
  SessionRefusedEvent,
  tokensOf,
} from './events';
import { Ondrel } from './identifiers';
import type { OndrelApiAuthStrategy } from './OndrelApiAuthStrategy';
import { OndrelApiClient } from './OndrelApiClient';
import type {
  AnyApiMethod,
  ApiBlobResponse,
  ApiMethod,
  ApiPath,
  ApiRequestContext,
  ApiResponse,
  TokenAnswer,
} from './records';
import { resourceOf } from './requestAddress';

/** Their 401 says something about the request, not about the session. */
const PATHS_WITHOUT_RENEWAL = ['/customers/login', '/customers/logout', '/ecatalog/login'];

/** What became of an access token that the platform refused. */
interface Renewal {
  refusedToken: string;
  result: Promise<void>;
}

/**
 * Every request to the platform. It waits for the first token, renews an expired session and, after
 * a 401, renews it and sends the request once more. A refusal is an answer like any other.
 */
export class OndrelApiService extends OndrelApiClient {
  @inject(Ondrel.OndrelApiAuthStrategy) readonly gOndrelApiAuthStrategy!: OndrelApiAuthStrategy;

  readonly heartbeatsUrl = '/heartbeats';

  private fFirstToken: Promise<void> | null = null;
  private fRenewal: Renewal | null = null;

  get accessToken(): string | null {
    return this.gOndrelRequestStorage.accessToken;
  }

  get refreshToken(): string | null {
    return this.gOndrelRequestStorage.refreshToken;
  }

  get isPretouched(): boolean {
    return this.gOndrelRequestStorage.isPretouched;
  }

  /** What is asked for without a network arrives when it returns; any other request fails, as it would act late. */
  get<T = unknown>(path: ApiPath, context?: ApiRequestContext): Promise<ApiResponse<T>> {
    return loadOnline(() => this.request<T>('get', path, undefined, context));
  }

  post<T = unknown>(path: ApiPath, body?: unknown, context?: ApiRequestContext): Promise<ApiResponse<T>> {
    return this.request<T>('post', path, body, context);
  }

  put<T = unknown>(path: ApiPath, body?: unknown, context?: ApiRequestContext): Promise<ApiResponse<T>> {
    return this.request<T>('put', path, body, context);
  }

  delete<T = unknown>(path: ApiPath, body?: unknown, context?: ApiRequestContext): Promise<ApiResponse<T>> {
    return this.request<T>('delete', path, body, context);
  }

  async request<T = unknown>(
    method: AnyApiMethod,
    path: ApiPath,
    body?: unknown,
    context: ApiRequestContext = {},
  ): Promise<ApiResponse<T>> {
    await this.prepareSession();
    // Only what is read is cached, and nothing else may reach the platform twice.
    if (method === 'get' && this.gOndrelRequestStorage.isRequestPurged) {
      await this.makeRequest(method, path, body, { ...context, purge: true });
    }
    const { accessToken } = this;
    const response = await this.makeRequest<T>(method, path, body, context);
    const isFinal =
      context.skipReauth ||
      this.gHybridIntegrationService.isHybrid() ||
      PATHS_WITHOUT_RENEWAL.includes(resourceOf(path));
    if (response.status !== 401 || isFinal) return response;
    await this.handleUnauthorized(accessToken);
    await this.waitForFirstToken();
    return this.makeRequest<T>(method, path, body, context);
  }

  async requestAsBlob(method: ApiMethod, path: ApiPath, body?: unknown): Promise<ApiBlobResponse> {
    await this.prepareSession();
    return this.download(method, path, body);
  }

  /**
   * A login serves as well, should it be faster. All that the start asks for waits here, so one lost answer is asked for
   * once more: the home page would come without its sections.
   */
  async waitForFirstToken(): Promise<void> {
    if (this.accessToken || this.isPretouched) return;
    const opened = this.gEvents.waitFor(AuthenticatedEvent);
    const authenticated = () => repeatIfLost(() => this.initialAuthentication());
    await (this.gHybridIntegrationService.isHybrid() ? opened : Promise.race([opened, authenticated()]));
  }

  /** The session of the last run, else a guest's; who asks meanwhile waits for the same one. */
  async initialAuthentication(): Promise<void> {
    if (this.accessToken) return;
    await (this.fFirstToken ?? this.shareFirstToken(this.obtainFirstToken()));
  }

  /** Gets new tokens: the customer's by a refresh token, the stored one unless another is given, or a guest's. */
  authenticate(isRefresh = false, refreshToken = this.refreshToken, oldToken?: string): Promise<void> {
    const { authUrl, refreshUrl } = this.gOndrelApiAuthStrategy;
    if (isRefresh)
      return this.requestTokens(refreshUrl, {
        grant_type: 'refresh_token',
        refresh_token: refreshToken,
        old_token: oldToken,
      });
    return this.requestGuestToken(authUrl, this.accessToken ?? undefined);
  }

  /** Has the older shop open the session that a hybrid application shares with it. */
  async hybridPretouchSession(): Promise<void> {
    const { isOk, data } = await this.makeRequest('get', this.heartbeatsUrl, undefined, { skipContentType: true });
    if (!isOk) throw new Error('Hybrid pretouch failed.');
    this.gEvents.publish(PretouchDoneEvent, { data });
    this.setPretouched('done');
  }

  /** Lets the requests of a hybrid application go, in a session that is open already. */
  setPretouched(how: 'done' | 'skipped' = 'skipped'): void {
    this.gOndrelRequestStorage.setPretouched(true);
    this.gEvents.publish(AuthenticatedEvent, { accessToken: '', expiresIn: 0 });
    this.gLogger.debug('Ondrel:OndrelApi', `Session PRETOUCH ${how}.`);
  }

  /** Renews an access token whose time is over. */
  async handleJWTTokenExp(): Promise<void> {
    if (this.gOndrelRequestStorage.isAccessTokenOver) await this.handleUnauthorized();
  }

  /**
   * Renews the session of an access token that was refused. There is one renewal for each token, and
   * whoever was refused with it, even long afterwards, gets that renewal's result.
   */
  async handleUnauthorized(refusedToken = this.accessToken): Promise<void> {
    if (!refusedToken) return;
    if (this.fRenewal?.refusedToken === refusedToken) {
      this.gLogger.info('OndrelApiService', 'There is pending reauthentication already, waiting...');
    } else if (refusedToken === this.accessToken) {
      this.fRenewal = { refusedToken, result: this.renewSession(refusedToken) };
    } else return; // A login or logout has replaced it.
    await this.fRenewal.result;
  }

  /** A list whose first item lets the customer log in by fingerprint or face. */
  requestBiometricAuthorizationCode(refreshToken?: string): Promise<string[]> {
    const path = 'customers/biometric-code';
    const answer = this.get(refreshToken ? `${path}/${encodeURIComponent(refreshToken)}` : path);
    return dataOf<string[]>(answer, ApiErrorType.REFRESH_TOKEN);
  }

  private async prepareSession(): Promise<void> {
    await this.waitForFirstToken();
    await this.handleJWTTokenExp();
  }

  private async obtainFirstToken(): Promise<void> {
    await this.gOndrelRequestStorage.restoreSession();
    if (this.accessToken) return;
    try {
      await (this.refreshToken ? this.renewCustomerSession() : this.authenticate());
    } catch (error) {
      // A refused session has left a guest's behind.
      if (!this.accessToken) throw error;
    }
  }

  private shareFirstToken(request: Promise<void>): Promise<void> {
    const shared = request.finally(() => {
      if (this.fFirstToken === shared) this.fFirstToken = null;
    });
    this.fFirstToken = shared;
    return shared;
  }

  private async renewSession(refusedToken: string): Promise<void> {
    try {
      if (this.refreshToken) {
        this.gLogger.info('OndrelApiService', 'Refreshing user session with refresh_token...');
        await this.renewCustomerSession();
      } else {
        this.gLogger.info('OndrelApiService', 'Refreshing guest session, acquiring new access_token...');
        await this.authenticate();
      }
    } finally {
      // Without a new token, as when there is no network, the next refusal tries again.
      if (this.accessToken === refusedToken) this.fRenewal = null;
    }
  }

  /** Windows of a browser share the session, and each of its refresh tokens may be good for one use. */
  private renewCustomerSession(): Promise<void> {
    const { accessToken } = this;
    return takeTurns('customer_session', async () => {
      await this.gOndrelRequestStorage.rereadRefreshToken();
      // Unless a login or logout has replaced it meanwhile.
      if (!this.refreshToken || this.accessToken !== accessToken) return;
      await this.refreshUserToken();
      await this.gOndrelRequestStorage.untilStored();
    });
  }

  private async refreshUserToken(): Promise<void> {
    const { refreshToken } = this;
    try {
      await this.authenticate(true);
    } catch (error) {
      if (!isSessionRefused(error) || this.refreshToken !== refreshToken) throw error;
      // Another window was faster, in a browser where they can't take turns.
      if (await this.gOndrelRequestStorage.rereadRefreshToken()) return this.refreshUserToken();
      if (this.refreshToken === refreshToken) await this.endCustomerSession();
      throw error;
    }
  }

  private async endCustomerSession(): Promise<void> {
    this.gOndrelRequestStorage.setAuthCredentials(null);
    void this.gEvents.trigger(SessionRefusedEvent);
    try {
      await this.shareFirstToken(this.authenticate());
    } catch (error) {
      this.gLogger.warn('OndrelApiService', 'No guest session after a lost one.', error);
    }
    void this.gEvents.trigger(SessionLostEvent);
  }

  /** By the old token the guest's cart stays. One that is refused must not keep the guest out of the shop. */
  private async requestGuestToken(url: string, oldToken?: string): Promise<void> {
    const grant = { grant_type: 'client_credentials', old_token: oldToken };
    try {
      await this.requestTokens(url, grant, 'Cannot get access token to API.');
    } catch (error) {
      if (!oldToken || !isSessionRefused(error)) throw error;
      await this.requestGuestToken(url);
    }
  }

  /** Keeps the tokens of the answer, unless somebody has logged in or out while it was on its way. */
  private async requestTokens(url: string, grant: Record<string, unknown>, refusal?: string): Promise<void> {
    const { clientId, clientCode, source } = this.gAppService.getConfig().api;
    const { accessToken, refreshToken } = this;
    const body = {
      ...grant,
      client_id: clientId,
      client_secret: clientCode,
      source: (accessToken && source) || undefined,
    };
    const { authContext } = this.gOndrelApiAuthStrategy;
    const response = await this.makeRequest<TokenAnswer>('post', url, body, authContext);
    if (!response.isOk) throw failureOf(response, ApiErrorType.REFRESH_TOKEN, refusal);
    const isStillWanted = accessToken === this.accessToken && refreshToken === this.refreshToken;
    if (!isStillWanted) return;
    this.gOndrelRequestStorage.setAuthData(response.data, grant.grant_type === 'client_credentials');
    this.gEvents.publish(ReAuthenticatedEvent, tokensOf(response.data));
  }
}

/** True when the platform refused the session itself; being busy is no reason to end it. */
function isSessionRefused(error: unknown): boolean {
  return isRefusal(error) && !['408', '429'].includes(error.code);
}
