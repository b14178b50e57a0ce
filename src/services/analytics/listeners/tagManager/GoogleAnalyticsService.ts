import { Capacitor } from '@capacitor/core';
import type { AppService } from '@/framework/app/AppService';
import { injectLater, type Later } from '@/framework/app/injectLater';
import { AppsFlyer } from '@/framework/device/trackingPlugins';
import { FrontReadyEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { ViewStackNavigatedEvent } from '@/framework/navigation/events';
import type { CookieStorage } from '@/framework/storage/CookieStorage';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { ConsentGroup, getActiveGroups } from '@/services/cookies/banner';
import { CustomerAfterLoadUserProfileEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import type { CustomerService } from '@/services/customer/CustomerService';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { CustomerProfile } from '@/services/customer/records';
import type { HelpCenterService } from '@/services/help/HelpCenterService';
import { Help } from '@/services/help/identifiers';
import type { DeepLinkingService } from '@/services/links/DeepLinkingService';
import { Links } from '@/services/links/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { ViewName } from '@/services/navigation/viewNames';
import { Search } from '@/services/search/identifiers';
import type { SearchService } from '@/services/search/SearchService';
import { AnalyticsConstants } from '../../constants';
import type { FirebaseAnalyticsService } from '../../firebase/FirebaseAnalyticsService';
import { Analytics } from '../../identifiers';
import type { DataLayerEntry, TrackedMoment } from '../../records';
import type { AppsFlyerService } from '../AppsFlyerService';
import { PAGE_PATHS } from './pagePaths';
import { readTrackedView } from './trackedView';

type Params = Record<string, unknown>;

const OF_CUSTOMER = { ofCustomer: true };
const MOBILE_APP_AGENT = 'zunt-qx/mobile-app';
/** How long Firebase lets a text be. */
const LENGTHS: Record<string, number | undefined> = { page_location: 1000, page_referrer: 420 };
const USUAL_LENGTH = 100;
/** How many parameters an event may have. Of more, Firebase keeps the first by the alphabet. */
const MOST_PARAMS = 25;

/** Sends the entries of the data layer to Firebase, with where and when the customer did what they tell of. */
export class GoogleAnalyticsService {
  @inject(Analytics.AppsFlyerService) readonly gAppsFlyerService!: AppsFlyerService;
  @inject(Analytics.FirebaseAnalyticsService) readonly gFirebaseAnalyticsService!: FirebaseAnalyticsService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.CookieStorage) readonly gCookieStorage!: CookieStorage;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Links.DeepLinkingService) readonly gDeepLinkingService!: DeepLinkingService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @injectLater('Help', Help.HelpCenterService) readonly gHelpCenterService!: Later<HelpCenterService>;
  @injectLater('Search', Search.SearchService) readonly gSearchService!: Later<SearchService>;

  @OfCustomer() private fTagParams: Promise<Params> = Promise.resolve({});

  get isLoggedIn(): boolean {
    return this.gCustomerService.isLoggedIn;
  }

  get isOperator(): boolean {
    return this.gCustomerService.isOperator;
  }

  get userProfile(): CustomerProfile | null {
    return this.gCustomerService.state.profile;
  }

  /** Who of the shop's people, partners and customers it is. */
  get userType(): string {
    const { email = '', b2b_consultant: isConsultant, operator: isSalesman } = this.userProfile ?? {};
    const { makerEmailDomain, retailerEmailDomains } = this.gAppService.getConfig().analytics;
    const domain = email.split('@')[1] ?? '';
    if (domain && domain === makerEmailDomain) return AnalyticsConstants.USER_TKZ;
    if (isConsultant) return AnalyticsConstants.USER_B2B;
    if (this.gCustomerService.hasRole('CC')) return AnalyticsConstants.USER_CONTACT_CENTER;
    if (isSalesman) return AnalyticsConstants.USER_SALESMAN;
    return retailerEmailDomains.includes(domain) ? AnalyticsConstants.USER_QX : AnalyticsConstants.USER_EXTERNAL;
  }

  /** Scripts of the page read these too. */
  @OnEvent(CustomerAfterLoadUserProfileEvent)
  onCustomerAfterLoadUserProfileEvent(): void {
    const { YES, NO, NOT_SUPPORTED } = AnalyticsConstants;
    const flag = (isSet: boolean) => (isSet ? YES : NO);
    const { isLoggedIn } = this;
    const texts = {
      is_Plus: flag(isLoggedIn && this.gCustomerService.isPlusActive),
      isLoggedIn: flag(isLoggedIn),
      isInternal: isLoggedIn ? flag(this.isOperator) : NOT_SUPPORTED,
      userType: this.userType,
    };
    for (const [key, text] of Object.entries(texts)) this.gUserStorage.setAsPlain(key, text, OF_CUSTOMER);
  }

  /** For scripts of the page that wait for it. */
  @OnEvent(FrontReadyEvent)
  onFrontReady(): void {
    window.dispatchEvent(new Event('front-ready'));
  }

  /**
   * What is said of the page with each event, until the next page says otherwise. The page's events wait for a
   * description that takes a while; null leaves what was said before.
   */
  setGoogleTagParams(description: Params | Promise<Params | null>): void {
    const before = this.fTagParams;
    this.fTagParams = Promise.resolve(description).then(
      (params) => (params ? this.withCustomer(params) : before),
      () => before,
    );
  }

  private withCustomer(params: Params): Params {
    const { YES, NO, NOT_SUPPORTED } = AnalyticsConstants;
    const stored = (key: string, otherwise: string) => this.gUserStorage.getAsPlain(key) ?? otherwise;
    return {
      ...params,
      page_version: 1,
      user_type: stored('userType', 'a'),
      is_Plus: stored('is_Plus', NO),
      ecomm_logged: stored('isLoggedIn', NO),
      is_internal: stored('isInternal', NOT_SUPPORTED),
      pwa_install: stored('pwa_install', NO),
      is_PWA: isInstalledPage() ? YES : NO,
      is_app: YES,
      is_app_source: navigator.userAgent.includes(MOBILE_APP_AGENT) ? YES : NO,
      dark_mode: stored('isDarkMode', NO),
    };
  }

  /** Where the customer is now. An event whose record takes a while notes it first, since they may go on meanwhile. */
  noteMoment(): TrackedMoment {
    return {
      time: new Date().toISOString(),
      page: this.notePage(),
      isUnseen: this.gDeepLinkingService.state.isDeepLinkProcessing,
      isMeasured: this.isMeasured,
    };
  }

  /** Reads something of the page in front at once, but while pages change of the one that comes. */
  async readPage<T>(read: () => T): Promise<T> {
    const transition = this.gMainTabsService.getViewStackForActiveTab()?.transition;
    if (transition) {
      // The first page of a stack comes without the event.
      const ends = [transition.promise, this.gEvents.waitFor(ViewStackNavigatedEvent)];
      await Promise.race(ends).catch(() => undefined);
    }
    return read();
  }

  private async notePage(): TrackedMoment['page'] {
    const path = await this.readPage(() => this.getViewPagePath());
    // Read after a wait: who tells of a new page may hear of it before who describes it.
    return { path, tagParams: await this.fTagParams };
  }

  /** Never fails. Nothing is sent of the views that a link leads through. */
  sendGAEvent(entry: DataLayerEntry, moment = this.noteMoment()): void {
    if (entry.event && !moment.isUnseen) void this.send(entry.event, entry, moment);
  }

  async getAfUID(): Promise<string> {
    if (this.gAppsFlyerService.afUID || !Capacitor.isNativePlatform()) return this.gAppsFlyerService.afUID;
    try {
      return (await AppsFlyer.getAppsFlyerUID()).uid;
    } catch (error) {
      this.gLogger.error('AppsFlyerService', 'Failed to get AppsFlyer UID', error);
      return '';
    }
  }

  /** The web shop's path of the page in front; empty for one without. */
  getViewPagePath(): string {
    const stack = this.gMainTabsService.getViewStackForActiveTab();
    if (!stack?.size()) return '';
    const { viewName, ...params } = stack.getCurrentViewParams() as { viewName: string } & Params;
    if (viewName.startsWith('HelpCenter:') && viewName !== ViewName.HELP_CENTER) {
      return this.gHelpCenterService.current?.pagePath ?? '';
    }
    switch (viewName) {
      case ViewName.PRODUCT_LIST:
        return this.getListingPath((params.category as { url?: string } | undefined)?.url);
      case ViewName.PRODUCT_SHOW:
        return readTrackedView(this.gMainTabsService, 'offer')?.link ?? '';
      case ViewName.ACCOUNT:
        // Right after a start, their profile may still be on its way.
        return this.isLoggedIn || this.gCustomerService.state.isUnknown ? '/profile' : '/login';
      case ViewName.LANDING_PAGE_INTERNAL:
        return this.getLandingPagePath(params.htmlUrl as string | undefined);
      default:
        return PAGE_PATHS[viewName] ?? '';
    }
  }

  private getListingPath(categoryUrl?: string): string {
    const search = this.gSearchService.current?.state;
    if (!search?.isResultsPage && categoryUrl !== '') return categoryUrl ?? '';
    return `/search?query[menu_item]=&query[querystring]=${search?.searchInput ?? ''}`;
  }

  private getLandingPagePath(htmlUrl = ''): string {
    const { baseUrl, links } = this.gAppService.getConfig();
    const path = htmlUrl.replace(new URL(baseUrl).origin, '').replace('/promocje/', ',').replace('/app.html', '');
    return path || links.loyaltyPage;
  }

  private get isMeasured(): boolean {
    return getActiveGroups(this.gCookieStorage).includes(ConsentGroup.ANALYTICS);
  }

  private async send(event: string, entry: DataLayerEntry, moment: TrackedMoment): Promise<void> {
    const page = await moment.page;
    const path = entry.name !== ViewName.PRODUCT_LIST && entry.properPagePath ? entry.properPagePath : page.path;
    const params = (event.includes('UAEvent') ? entry.data : entry.ecommerce) ?? {};
    const uid = this.gAppsFlyerService.isAllowed ? await this.getAfUID() : '';
    const added: Params = {
      dark_mode: this.gUserStorage.getAsPlain('isDarkMode') ?? AnalyticsConstants.NO,
      pagePath: path,
      eventTimeIso: moment.time,
      page_location: path,
      ...('referrer' in params && { page_referrer: params.referrer }),
      ...(uid && { apps_flyer_uid: uid }),
    };
    const record = { ...params, ...pickTagParams(page.tagParams, { ...params, ...added }), ...added };
    // A consent that came meanwhile is none to what was done before.
    if (this.isMeasured && !moment.isMeasured) return;
    const cut = Object.entries(record).map(([key, value]) => [
      key,
      typeof value === 'string' ? fit(key, value) : value,
    ]);
    this.gFirebaseAnalyticsService.logEvent(event, Object.fromEntries(cut) as Params);
  }
}

/** Those that the event has itself, and as many others as there is room for. */
function pickTagParams(tagParams: Params, own: Params): Params {
  const isSet = ([, value]: [string, unknown]) => value !== null && value !== undefined;
  let room = MOST_PARAMS - Object.entries(own).filter(isSet).length;
  return Object.fromEntries(
    Object.entries(tagParams)
      .filter(isSet)
      .filter(([key]) => key in own || room-- > 0),
  );
}

function fit(key: string, text: string): string {
  const length = LENGTHS[key] ?? USUAL_LENGTH;
  return text.length > length ? `${text.slice(0, length - 3)}...` : text;
}

function isInstalledPage(): boolean {
  return (
    'standalone' in navigator ||
    matchMedia('(display-mode: standalone)').matches ||
    document.referrer.includes('android-app://')
  );
}
