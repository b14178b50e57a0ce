import { AfterRequestEvent, BeforeRequestEvent } from '@/api/events';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import { Ondrel } from '@/api/identifiers';
import type { OndrelApiAuthStrategy } from '@/api/OndrelApiAuthStrategy';
import type { AppService } from '@/framework/app/AppService';
import { FrontReadyEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { SharedRequests } from '@/framework/utils/requests/SharedRequests';
import { safeJsonParse } from '@/framework/utils/text/safeJsonParse';
import { within } from '@/framework/utils/time/within';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '../common/identifiers';
import { CaptchaLoadedEvent } from './events';
import type { GoogleV3Provider } from './GoogleV3Provider';
import type { GregwarProvider } from './GregwarProvider';
import { Captcha } from './identifiers';

/** The kinds of captcha that a configuration can name. */
export const CaptchaProviderType = { GOOGLE_V3: 'GoogleV3', GREGWAR: 'Gregwar' } as const;

interface CaptchaState {
  /** The requests that need an answer, as the shop's staff list them. */
  apiRoutes: { route: string; method: string }[];
  /** The provider's kind. */
  version: string;
  /** The latest answer. Each request gets one of its own. */
  token: string;
  /** What providers keep by name. */
  data: Record<string, unknown>;
  /** The provider's script is being loaded. */
  isLoading: boolean;
  /** The path of the latest request that the platform has refused for want of an answer. */
  missedPath: string;
}

const HEADER = 'x-captcha';
/** By these the platform refuses whoever asks; others are about what was typed. */
const REFUSALS: number[] = [HttpStatusCode.FORBIDDEN, HttpStatusCode.PRECONDITION_FAILED];
/** Milliseconds that a request waits to learn whether it is protected. */
const LONGEST_WAIT = 5000;

/** Requests that forms ask about; the shop's staff decide which of them are protected. */
export const CaptchaProtectedPath = {
  COMPLAINT_ORDER_NUMBER_BY_EMAIL: '/api/refund-complaint/order-email',
  COMPLAINT_ORDER_NUMBER_BY_SUM: '/api/refund-complaint/document-amount',
  COMPLAINT_STATUS: '/api/refund/status-by-type',
  LOGIN: '/api/customers/login',
  MICRO_APP_ADD_OPINION: '/_app/opinion/opinions',
  REGISTRATION: '/api/customers/registration',
} as const;

/** Sends a captcha's answer with each request that the platform protects. */
export class CaptchaService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Ondrel.OndrelApiAuthStrategy) readonly gOndrelApiAuthStrategy!: OndrelApiAuthStrategy;
  @inject(Captcha.GoogleV3Provider) readonly gGoogleV3Provider!: GoogleV3Provider;
  @inject(Captcha.GregwarProvider) readonly gGregwarProvider!: GregwarProvider;

  @Reactive() readonly state: CaptchaState = {
    apiRoutes: [],
    version: '',
    token: '',
    data: {},
    isLoading: false,
    missedPath: '',
  };

  /** The paths of requests that left without one, by their ids. */
  private readonly fUnanswered = new Map<string, string>();
  private readonly fQuestions = new SharedRequests<void>();
  private fAreRoutesKnown = false;

  /** True when a request to the address, whole or below the shop's, needs an answer. */
  useCaptcha(url: string, method: string): boolean {
    if (this.state.apiRoutes.length === 0) return false;
    const path = this.pathOf(url);
    return this.state.apiRoutes.some(
      (protectedRoute) => protectedRoute.route === path && protectedRoute.method.toLowerCase() === method.toLowerCase(),
    );
  }

  /** True when that request was refused for want of an answer. Another try ends likewise. */
  isMissed(url: string): boolean {
    return this.state.missedPath === this.pathOf(url);
  }

  /** Loads the provider's script ahead of the first request, while a form is shown. */
  async load(): Promise<void> {
    // What kept the last form back may be gone.
    Object.assign(this.state, { isLoading: true, missedPath: '' });
    try {
      await this.getProvider().load();
      this.gEvents.publish(CaptchaLoadedEvent);
    } catch (error) {
      this.gLogger.warn('CaptchaService:Load', 'Cannot load captcha', error);
    } finally {
      this.state.isLoading = false;
    }
  }

  /** A fresh answer; empty when there is none. */
  async getToken(request: { url: string }): Promise<string> {
    const token = await this.getProvider().getToken(request);
    this.setToken(token);
    return token;
  }

  setToken(token: string): void {
    this.state.token = token;
  }

  setData(name: string, value: unknown): void {
    this.state.data[name] = value;
  }

  getData(name: string): unknown {
    return this.state.data[name];
  }

  /** Learns which requests are protected; after a failure whoever needs to know asks again. */
  @OnEvent(FrontReadyEvent)
  async loadConfiguration(): Promise<void> {
    this.state.version = this.gAppService.getConfig().captcha.version;
    if (!this.fAreRoutesKnown) await this.fQuestions.run('routes', () => this.loadRoutes());
  }

  /** The request waits for its answer; without one the platform refuses it. */
  @OnEvent(BeforeRequestEvent)
  async handleBeforeRequest({ requestId, requestData }: BeforeRequestEvent): Promise<void> {
    const { headers, method, url } = requestData;
    headers.delete(HEADER);
    if (!this.fAreRoutesKnown && this.mayBeProtected(url, method)) {
      await within(LONGEST_WAIT, this.loadConfiguration(), () => undefined);
    }
    if (!this.useCaptcha(url, method)) return;
    this.state.missedPath = '';
    const token = await this.getToken({ url });
    if (token) {
      headers.set(HEADER, token);
    } else {
      this.fUnanswered.set(requestId, this.pathOf(url));
      this.gLogger.error('CaptchaService:handleBeforeRequest', 'Could not get token. Request url:', url);
    }
  }

  @OnEvent(AfterRequestEvent)
  handleAfterRequest({ requestId, responseData }: AfterRequestEvent): void {
    const path = this.fUnanswered.get(requestId);
    this.fUnanswered.delete(requestId);
    if (path && REFUSALS.includes(responseData.status)) this.state.missedPath = path;
  }

  private async loadRoutes(): Promise<void> {
    const record = await this.gControlPanelService.precache(ControlPanelKeys.CAPTCHA_ROUTES);
    if (!record) return;
    this.fAreRoutesKnown = true;
    if (!record.value) return;
    const routes = safeJsonParse<CaptchaState['apiRoutes']>(record.value);
    if (Array.isArray(routes)) this.state.apiRoutes = routes;
    else this.gLogger.error('CaptchaService:loadConfiguration', 'Cannot read the protected routes', record.value);
  }

  /**
   * Whether a request has to wait until the protected ones are known: what is sent, and what a form asks about. The
   * question itself is neither, and the tokens that it may need don't wait for it.
   */
  private mayBeProtected(url: string, method: string): boolean {
    const path = this.pathOf(url);
    const { authUrl, refreshUrl } = this.gOndrelApiAuthStrategy;
    if (path.endsWith(authUrl) || path.endsWith(refreshUrl)) return false;
    return method.toUpperCase() !== 'GET' || Object.values<string>(CaptchaProtectedPath).includes(path);
  }

  private pathOf(url: string): string {
    return new URL(url, this.gAppService.getConfig().baseUrl).pathname;
  }

  private getProvider(): GoogleV3Provider | GregwarProvider {
    const { version } = this.state;
    if (version === CaptchaProviderType.GOOGLE_V3) return this.gGoogleV3Provider;
    if (version === CaptchaProviderType.GREGWAR) return this.gGregwarProvider;
    throw new Error(`Cannot find captcha provider for: ${version}`);
  }
}
