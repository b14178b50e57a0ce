/*
 * Opens the pages of an external lottery site inside the app and decides whether the lottery is
 * offered at all. Both openings run under the landing page's loader, fetch the configured link and
 * a token together, publish the page views with the bare link and only then open the link with the
 * token in it. Availability comes from a control-panel switch or from a role of the customer. The
 * switch is read at the start and again after a profile load, for as long as it isn't known to be
 * on.
 */
import { FrontReadyEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { CustomPageViewEvent } from '@/services/analytics/events';
import { Analytics } from '@/services/analytics/identifiers';
import type { HarvesterService } from '@/services/analytics/harvester/HarvesterService';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '@/services/common/identifiers';
import { Content } from '@/services/content/identifiers';
import type { LandingPageService } from '@/services/content/LandingPageService';
import { CustomerRole } from '@/services/customer/CustomerRole';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerAfterLoadUserProfileEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { VirtualPageViewEvent } from '@/services/navigation/events';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { Loyalty } from './identifiers';
import type { LotteryRepository } from './LotteryRepository';

/**
 * What differs between the pages of the site, so that one private method can open any of them.
 */
interface LotteryPage {
  /** The control-panel value that holds its address. */
  linkKey: string;
  viewName: string;
  titleKey: string;
  /**
   * Gets the token already URL-encoded and so inserts it as it is.
   */
  withToken(link: string, token: string): string;
}

const GAME: LotteryPage = {
  linkKey: ControlPanelKeys.LOTTERY_ENTER_LINK,
  viewName: ViewName.LOTTERY_ENTER_GAME,
  titleKey: 'Customer.Account.Menu.EnterGame',
  // The token goes at the very end, so the configured link has to stop where the value belongs:
  // `?token=` and `abc` give `?token=abc`.
  withToken: (link, token) => link + token,
};

const REWARDS: LotteryPage = {
  linkKey: ControlPanelKeys.LOTTERY_REWARDS_LINK,
  viewName: ViewName.LOTTERY_REWARDS,
  titleKey: 'Customer.Account.Menu.Rewards',
  // Replaces the value of the first `id` and keeps its separator and name: `?pid=1&id=x&id=y#top`
  // with `T` becomes `?pid=1&id=T&id=y#top`. The separator in the pattern keeps `pid=` from
  // matching. The function's result is inserted literally, and a link without such a parameter
  // comes back unchanged.
  withToken: (link, token) => link.replace(/([?&#]id=)[^&#]*/, (_all, name: string) => name + token),
};

/** The rewards game, which runs on a site of its own. */
export class LotteryService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Analytics.HarvesterService) readonly gHarvesterService!: HarvesterService;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Content.LandingPageService) readonly gLandingPageService!: LandingPageService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Loyalty.LotteryRepository) readonly gLotteryRepository!: LotteryRepository;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  /**
   * `isSwitchRead` tells a switch that is off from one not read yet, as `isAppLotteryEnabled` is
   * false in both cases.
   */
  @Reactive() private readonly fState = { isAppLotteryEnabled: false, isSwitchRead: false };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get hasRoleAppLottery(): boolean {
    return this.gCustomerService.hasRole(CustomerRole.LOTTERY_ENABLED);
  }

  /**
   * Either is enough: the role lets a customer in even while the switch is off.
   */
  get isLotteryEnabled(): boolean {
    return this.fState.isAppLotteryEnabled || this.hasRoleAppLottery;
  }

  get isLoggedIn(): boolean {
    return this.gCustomerService.isLoggedIn;
  }

  /** Whoever asks right after the start waits for this. "Off" may have been a failure, so the next one asks again. */
  @OnEvent(FrontReadyEvent)
  async loadSwitch(): Promise<void> {
    // Once the switch is known to be on, it isn't asked for again, and nothing in this class sets
    // it back.
    if (this.fState.isAppLotteryEnabled) return;
    const isEnabled = await this.gControlPanelService.getBooleanValue(ControlPanelKeys.LOTTERY_ENABLED);
    // Both values change together after the answer; if the read rejects, the state stays as it
    // was.
    Object.assign(this.fState, { isAppLotteryEnabled: isEnabled, isSwitchRead: true });
  }

  /** A guest comes to the login. */
  openEnterGame(): Promise<void> {
    return this.withLoader(async () => {
      // The login state is asked for only after this, so the choice between game and login isn't
      // made while the customer is still being loaded.
      await this.gCustomerService.waitUntilReady();
      await (this.isLoggedIn ? this.open(GAME) : this.goToLogin());
    });
  }

  /**
   * Doesn't ask about the login: where no token can be had, `open` ends without showing a page.
   */
  openRewards(): Promise<void> {
    return this.withLoader(() => this.open(REWARDS));
  }

  /** The first page of the account is the login for a guest. */
  async goToLogin(): Promise<void> {
    await this.gMainTabsService.openFirstPage(TabNames.TAB_ACCOUNT);
  }

  /**
   * Turns a failed request into a logged warning and null, so that it doesn't reject the
   * `Promise.all` in `open`.
   */
  async getLotteryJwt(): Promise<string | null> {
    try {
      return (await this.gLotteryRepository.getLotteryJwt()).token;
    } catch (error) {
      this.gLogger.warn('LotteryService:getLotteryJwt', 'Cannot get lottery jwt', error);
      return null;
    }
  }

  @OnEvent(CustomerAfterLoadUserProfileEvent)
  onCustomerAfterLoadUserProfileEvent(): void {
    if (!this.isLoggedIn) return;
    // Not awaited, so the handler returns at once. The event waits for the switch, because before
    // that `isLotteryEnabled` might rest on the role alone.
    void this.loadSwitch().then(() => {
      const data = { place: 'account-menu', isAvailable: this.isLotteryEnabled };
      this.gHarvesterService.sendEvent({ eventType: 'Customer:LotteryAvailability', location: '', data });
    });
  }

  private async open({ linkKey, viewName, titleKey, withToken }: LotteryPage): Promise<void> {
    const [link, token] = await Promise.all([this.gControlPanelService.getValue(linkKey), this.getLotteryJwt()]);
    // Stops before the events, so no view is reported for a page that doesn't open.
    if (!link || !token) return;
    // Analytics get the address without the token.
    this.gEvents.publish(CustomPageViewEvent, { pagePath: link });
    this.gEvents.publish(VirtualPageViewEvent, { viewName, viewParams: { path: link } });
    // Encoding keeps a `&` or `#` in the token from ending its value early. The loader is left to
    // `withLoader`, which switches it on and off around this call.
    await this.gLandingPageService.open(withToken(link, encodeURIComponent(token)), {
      title: this.gTranslationService.translate(titleKey),
      forceInAppBrowser: true,
      manualLoaderManagement: true,
    });
  }

  private async withLoader(steps: () => Promise<void>): Promise<void> {
    this.gLandingPageService.setLoading(true);
    try {
      await steps();
    } finally {
      // Runs after a failure too, so the loader doesn't stay on; the error still reaches the
      // caller.
      this.gLandingPageService.setLoading(false);
    }
  }
}
