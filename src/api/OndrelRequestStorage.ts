import type { AppService } from '@/framework/app/AppService';
import type { AppConfig } from '@/framework/config/AppConfig';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject, injectOptional } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { SecureStorage } from '@/framework/storage/SecureStorage';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { isNotDone } from '@/framework/utils/requests/Outcome';
import { decodeJwtPayload } from '@/framework/utils/text/decodeJwtPayload';
import { AuthenticatedEvent, tokensOf } from './events';
import { Api } from './identifiers';
import type { TokenAnswer } from './records';
import { StoredSession } from './StoredSession';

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

/** By its last token a guest finds their cart again, also after a restart. */
interface GuestSession {
  accessToken: string;
  /** When the token came and when its time is over, in milliseconds by this phone's clock. */
  since: number;
  end: number | null;
  /** Named by a login that nobody heard the end of: the cart of that time may be the customer's by now. */
  handedOver?: string;
}

const LONGEST_GUEST_SESSION = 30 * 24 * 60 * 60 * 1000;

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
  private fAccessTokenEnd: number | null = null;
  private fGuest: GuestSession | null = null;
  /** Somebody has come or gone since the start, so what the last run left is over. */
  private fIsLastRunOver = false;
  private readonly fStoredCustomer = new StoredSession<string>('customer_session', this);
  private readonly fStoredGuest = new StoredSession<GuestSession>('guest_session', this);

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

  get isAccessTokenOver(): boolean {
    return this.fAccessTokenEnd !== null && this.fAccessTokenEnd <= Date.now();
  }

  /** What a login that nobody heard the end of has named, if no other login has come through since. */
  get handedOverToken(): string | null {
    return this.fGuest?.handedOver ?? null;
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
    return this.fStoredCustomer.isStored;
  }

  /** Somebody has logged in in another window of the browser, which has the same storages. */
  get isOtherCustomerStored(): boolean {
    return this.fStoredCustomer.isOfOthers;
  }

  /**
   * Somebody has logged in or out, or lost the session: nothing stays of the one before. Only a customer has a
   * refresh token. The access token is good for so many seconds.
   */
  setAuthCredentials(accessToken?: string | null, refreshToken?: string | null, expiresIn?: number): void {
    this.fStoredCustomer.remove();
    this.fStoredGuest.remove();
    this.fGuest = null;
    this.takeTokens(accessToken, refreshToken, expiresIn);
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

  /** The session goes on with new tokens, or a guest's begins. */
  setAuthData(answer: TokenAnswer, isGuest = false): void {
    const { access_token: accessToken, refresh_token: refreshToken, expires_in: expiresIn } = answer;
    this.takeTokens(accessToken, refreshToken, expiresIn);
    if (isGuest) {
      this.keepGuest({ ...this.fGuest, accessToken, since: Date.now(), end: this.fAccessTokenEnd });
    }
    this.gEvents.publish(AuthenticatedEvent, tokensOf(answer));
    this.gLogger.debug('Ondrel:AuthStorage', 'API authentication successful.');
  }

  /** Brings back the session of the last run, a customer's or else a guest's, unless somebody has come or gone since. */
  async restoreSession(): Promise<void> {
    if (this.fIsLastRunOver) return;
    const refreshToken = await this.fStoredCustomer.read();
    const guest = refreshToken ? null : await this.fStoredGuest.read();
    if (this.fIsLastRunOver) return;
    this.fRefreshToken = refreshToken;
    if (!guest || Date.now() - guest.since > LONGEST_GUEST_SESSION) return;
    const { accessToken, end } = guest;
    this.fGuest = guest;
    this.fAccessToken = accessToken;
    this.fAccessTokenEnd = end;
    const expiresIn = Math.max(0, Math.round(((end ?? 0) - Date.now()) / 1000));
    this.gEvents.publish(AuthenticatedEvent, { accessToken, expiresIn });
  }

  /** Completes once another window finds the customer's session as this one has it. */
  untilStored(): Promise<void> {
    return this.fStoredCustomer.written;
  }

  /** Another window of the browser may have renewed the same session. True when it has. */
  async rereadRefreshToken(): Promise<boolean> {
    const { fRefreshToken } = this;
    const stored = await this.fStoredCustomer.read();
    const isNew = stored !== null && stored !== fRefreshToken && fRefreshToken === this.fRefreshToken;
    if (isNew) this.fRefreshToken = stored;
    return isNew;
  }

  /**
   * Asks for a customer's session that goes on with what the guest of this token has put together. Where the answer is
   * lost, or the application ends before it, that session may have begun, and only this token leads to the cart: it is
   * kept for the next login.
   */
  async handOver<T>(guestToken: string | null, ask: () => Promise<T>): Promise<T> {
    const guest = this.fGuest;
    if (!guest || !guestToken) return ask();
    this.keepGuest({ ...guest, handedOver: guestToken });
    try {
      return await ask();
    } catch (error) {
      // A guest who had to begin anew was refused for the token, which the customer has by now: a browser sends a
      // request again by itself when the line breaks.
      if (isNotDone(error) && this.fGuest?.accessToken === guest.accessToken) this.keepGuest(guest);
      throw error;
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

  private takeTokens(accessToken?: string | null, refreshToken?: string | null, expiresIn?: number): void {
    this.fIsLastRunOver = true;
    this.fAccessToken = accessToken || null;
    this.fRefreshToken = refreshToken || null;
    if (refreshToken) this.fStoredCustomer.save(refreshToken);
    else this.fStoredCustomer.remove();
    // Reckoned from when the token came, since this phone's clock may be wrong.
    const { exp } = this.decodedAccessToken ?? {};
    this.fAccessTokenEnd = exp ? (expiresIn ? Date.now() + expiresIn * 1000 : exp * 1000) : null;
  }

  private keepGuest(guest: GuestSession): void {
    this.fGuest = guest;
    this.fStoredGuest.save(guest);
  }
}
