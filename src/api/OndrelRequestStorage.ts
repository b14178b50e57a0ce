import type { AppService } from '@/framework/app/AppService';
import type { AppConfig } from '@/framework/config/AppConfig';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject, injectOptional } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { SecureStorage } from '@/framework/storage/SecureStorage';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { decodeJwtPayload } from '@/framework/utils/text/decodeJwtPayload';
import { generateUniqueId } from '@/framework/utils/text/generateUniqueId';
import { safeJsonParse } from '@/framework/utils/text/safeJsonParse';
import { AuthenticatedEvent, tokensOf } from './events';
import { Api } from './identifiers';
import type { TokenAnswer } from './records';

/** The stage that a developer chose in the toolbar. */
export interface ApiEnvironment {
  env: string;
  apiUrl?: string;
  routeUrl?: string;
}

interface AccessTokenClaims {
  /** Seconds since 1970. */
  exp?: number;
}

/** Holds the name of this installation's session while a customer is logged in. */
const SESSION_KEY = 'customer_session';

/** What all requests to the platform share: its addresses, the tokens, extra headers. */
export class OndrelRequestStorage {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.SecureStorage) readonly gSecureStorage!: SecureStorage;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @injectOptional(Api.PaymentConfig) readonly gStageConfig!: AppConfig | null;

  @Serializable('Core:OndrelRequestStorage.state')
  private readonly fState = {
    headers: [] as { key: string; value: string }[],
    cacheState: false,
    purgeState: false,
    isPretouched: false,
  };

  private fAccessToken: string | null = null;
  private fRefreshToken: string | null = null;
  private fLastWrite: Promise<void> = Promise.resolve();

  get apiEnv(): ApiEnvironment | null {
    return this.gUserStorage.get<ApiEnvironment>('api_env');
  }

  get apiUrl(): string {
    return this.ofChosenStage(this.apiEnv?.apiUrl, ({ api }) => api.url);
  }

  get routerUrl(): string {
    return this.ofChosenStage(this.apiEnv?.routeUrl, ({ legacyApi }) => legacyApi.route);
  }

  get accessToken(): string | null {
    return this.fAccessToken;
  }

  get refreshToken(): string | null {
    return this.fRefreshToken;
  }

  get decodedAccessToken(): AccessTokenClaims | null {
    return this.fAccessToken ? decodeJwtPayload<AccessTokenClaims>(this.fAccessToken) : null;
  }

  /** For developers: every address is made unique, so that no cache answers. */
  get isCacheDisabled(): boolean {
    return this.fState.cacheState;
  }

  /** For developers: the caches are told to forget each answer before it is asked for. */
  get isRequestPurged(): boolean {
    return this.fState.purgeState;
  }

  /** A hybrid application's session is open; its requests need no token. */
  get isPretouched(): boolean {
    return this.fState.isPretouched;
  }

  /** Known at once, also before the session of the last run is back. */
  get isCustomerSessionStored(): boolean {
    return this.gUserStorage.getAsPlain(SESSION_KEY) !== null;
  }

  /** Only a customer has a refresh token; it outlives a restart. */
  setAuthCredentials(accessToken?: string | null, refreshToken?: string | null): void {
    this.fAccessToken = accessToken || null;
    if ((refreshToken || null) === this.fRefreshToken) return;
    this.fRefreshToken = refreshToken || null;
    this.saveSession(this.fRefreshToken);
  }

  clearRefreshToken(): void {
    this.setAuthCredentials(this.fAccessToken);
  }

  setCacheState(isDisabled: boolean): void {
    this.fState.cacheState = isDisabled;
  }

  setPurgeVarnish(isPurged: boolean): void {
    this.fState.purgeState = isPurged;
  }

  setPretouched(isPretouched: boolean): void {
    this.fState.isPretouched = isPretouched;
  }

  setAuthData(answer: TokenAnswer): void {
    this.setAuthCredentials(answer.access_token, answer.refresh_token);
    this.gEvents.publish(AuthenticatedEvent, tokensOf(answer));
    this.gLogger.debug('Ondrel:AuthStorage', 'API authentication successful.');
  }

  /** Brings back the refresh token of the last run, unless somebody has logged in since. */
  async restoreSession(): Promise<void> {
    const session = this.gUserStorage.getAsPlain(SESSION_KEY);
    if (!session || this.fRefreshToken) return;
    try {
      const stored = await this.gSecureStorage.get(session);
      if (this.gUserStorage.getAsPlain(SESSION_KEY) !== session) return;
      if (stored) this.fRefreshToken ??= safeJsonParse<string>(stored);
      else this.gUserStorage.remove(SESSION_KEY);
    } catch (error) {
      this.gLogger.warn('Ondrel:AuthStorage', 'Cannot read the stored session.', error);
    }
  }

  /** Go with every request to the platform, after all others. */
  getHeaders(): readonly { key: string; value: string }[] {
    return this.fState.headers;
  }

  getHeader(key: string): { key: string; value: string } | null {
    return this.fState.headers.find((header) => header.key === key) ?? null;
  }

  hasHeader(key: string): boolean {
    return this.getHeader(key) !== null;
  }

  /** Replaces a header of that name, and puts it last. */
  addHeader(key: string, value: string): void {
    this.removeHeader(key);
    this.fState.headers.push({ key, value });
  }

  removeHeader(key: string): void {
    this.fState.headers = this.fState.headers.filter((header) => header.key !== key);
  }

  /**
   * Any script of a page can write into the local storage, and the customer's tokens and password go to this
   * address. So a stored one only counts when the build's settings name it for the chosen stage.
   */
  private ofChosenStage(stored: string | undefined, addressIn: (config: AppConfig) => string): string {
    const isNamed = stored && this.gStageConfig && stored === addressIn(this.gStageConfig);
    return isNamed ? stored : addressIn(this.gAppService.getConfig());
  }

  /**
   * A phone's keychain outlives the application. So each installation keeps its token under a name of
   * its own, which goes when it is uninstalled.
   */
  private saveSession(refreshToken: string | null): void {
    const session = this.gUserStorage.getAsPlain(SESSION_KEY) ?? `session_${generateUniqueId()}`;
    if (refreshToken) this.gUserStorage.setAsPlain(SESSION_KEY, session);
    else this.gUserStorage.remove(SESSION_KEY);
    // One write after the other: the token that was replaced must not come back.
    this.fLastWrite = this.fLastWrite
      .then(() => (refreshToken ? this.gSecureStorage.set(session, refreshToken) : this.gSecureStorage.remove(session)))
      .catch((error: unknown) => this.gLogger.warn('Ondrel:AuthStorage', 'Cannot store the session.', error));
  }
}
