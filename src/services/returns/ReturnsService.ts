import { injectLater, type Later } from '@/framework/app/injectLater';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Customer } from '@/services/customer/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { ETabsName } from '@/services/ui/shopOptions';
import type { CustomerReturnsService } from './CustomerReturnsService';
import { Returns } from './identifiers';
import type { MarketplaceReturnsSellerContactService } from './MarketplaceReturnsSellerContactService';

/** The tabs of the help centre's page on returns. */
export const HelpCenterReturnsTab = { RETURNS: 'help_center_returns', STATUS: 'help_center_returns_status' } as const;
type HelpCenterReturnsTab = (typeof HelpCenterReturnsTab)[keyof typeof HelpCenterReturnsTab];

const ROOT = '/centrum-pomocy/zwroty';

const closedModals = () => ({
  isRegisterReturnModalVisible: false,
  isHowToRegisterReturnModalVisible: false,
  isWhatCantBeReturnedModalVisible: false,
  isLoginModalVisible: false,
  isGuestModalVisible: false,
  /** What the login was asked for. */
  isUserLoginToCheckStatus: false,
  isUserLoginToSubmitReturn: false,
});

/** The ways to the screens of returns, and what is open on the help centre's page about them. */
export class ReturnsService {
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  @injectLater('Returns', Returns.CustomerReturnsService)
  readonly gCustomerReturnsService!: Later<CustomerReturnsService>;
  @injectLater('Returns', Returns.MarketplaceReturnsSellerContactService)
  readonly gMarketplaceReturnsSellerContactService!: Later<MarketplaceReturnsSellerContactService>;

  @Reactive() private readonly fState = {
    /** Of the account's list. */
    activeTab: ETabsName.ADDED_RETURNS,
    helpCenterTab: HelpCenterReturnsTab.RETURNS as HelpCenterReturnsTab,
    ...closedModals(),
  };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** A modal opens once its page is in front, since it closes with a page that isn't. */
  private get openings(): Record<string, (() => unknown) | undefined> {
    const onPage = (open: () => void) => async () => {
      await this.showHelpPage();
      open();
    };
    return {
      '/jak-zglosic-zwrot': onPage(() => this.toggleHowToRegisterReturnModal(true)),
      '/zglos-zwrot': onPage(() => this.toggleRegisterReturnModal(true)),
      '/czego-nie-mozesz-zwrocic': onPage(() => this.toggleWhatCantBeReturnedModal(true)),
      '/status-zwrotu': () => this.showHelpPage(HelpCenterReturnsTab.STATUS),
      '/sprawdz-status-kk': () => this.checkStatusInCustomerAccount(),
      '/sprawdz-status-gosc': () => this.checkStatusAsGuest(),
    };
  }

  /**
   * Opens the form for sending something of an order back, where the customer is, or tells how to reach the seller
   * where sellers take their goods back themselves.
   */
  async startReturn({ unique_hash }: { unique_hash: string }): Promise<void> {
    const returns = await this.gCustomerReturnsService.get();
    await returns.untilSwitchesAreKnown();
    if (returns.isReturnsTmpContactForMarketplaceEnabled) {
      const contact = await this.gMarketplaceReturnsSellerContactService.get();
      if (await contact.show(unique_hash)) return;
    }
    const stack = this.gMainTabsService.getViewStackForActiveTab();
    await stack?.push(ViewName.ACCOUNT_RETURNS_FIRST_STEP, { order: { unique_hash } });
  }

  /** Shows what a link below the help centre's page on returns names. False when it names nothing there. */
  async handleUrl(path: string): Promise<boolean> {
    const open = this.openings[path.slice(ROOT.length)];
    if (!path.startsWith(ROOT) || !open) return false;
    await open();
    return true;
  }

  setActiveTab(tab: ETabsName): void {
    this.fState.activeTab = tab;
  }

  toggleRegisterReturnModal(isVisible = !this.fState.isRegisterReturnModalVisible): void {
    this.fState.isRegisterReturnModalVisible = isVisible;
  }

  toggleHowToRegisterReturnModal(isVisible: boolean): void {
    this.fState.isHowToRegisterReturnModalVisible = isVisible;
  }

  toggleWhatCantBeReturnedModal(isVisible: boolean): void {
    this.fState.isWhatCantBeReturnedModalVisible = isVisible;
  }

  toggleLoginModal(isVisible: boolean): void {
    this.fState.isLoginModalVisible = isVisible;
  }

  toggleGuestModal(): void {
    this.fState.isGuestModalVisible = !this.fState.isGuestModalVisible;
  }

  changeHelpCenterTab(tab: HelpCenterReturnsTab): void {
    this.fState.helpCenterTab = tab;
  }

  toggleUserLoginToCheckStatusFlag(isWanted: boolean): void {
    this.fState.isUserLoginToCheckStatus = isWanted;
  }

  toggleUserLoginToSubmitReturnFlag(isWanted: boolean): void {
    this.fState.isUserLoginToSubmitReturn = isWanted;
  }

  /** The page is left, so nothing of it opens at the next visit. */
  closeModals(): void {
    Object.assign(this.fState, closedModals());
  }

  /** Goes on to the list, on the tab that the login was asked for. */
  async handleLoginSuccess(): Promise<void> {
    const { isUserLoginToCheckStatus, isUserLoginToSubmitReturn } = this.fState;
    this.toggleRegisterReturnModal(!isUserLoginToCheckStatus && !isUserLoginToSubmitReturn);
    this.toggleLoginModal(false);
    this.askLoginFor({});
    await this.openList(isUserLoginToCheckStatus ? ETabsName.ADDED_RETURNS : ETabsName.ADD_RETURN);
  }

  async submitReturnInCustomerAccount(): Promise<void> {
    if (this.gCustomerService.isLoggedIn) return this.openList(ETabsName.ADD_RETURN);
    this.askLoginFor({ isUserLoginToSubmitReturn: true });
    this.toggleLoginModal(true);
  }

  async checkStatusInCustomerAccount(): Promise<void> {
    if (this.gCustomerService.isLoggedIn) return this.openList(ETabsName.ADDED_RETURNS);
    await this.showHelpPage();
    this.askLoginFor({ isUserLoginToCheckStatus: true });
    this.toggleLoginModal(true);
  }

  /** The platform tells guests no status yet. */
  checkStatusAsGuest(): void {}

  async openList(tab: ETabsName): Promise<void> {
    this.setActiveTab(tab);
    await this.gMainTabsService.getViewStackForTab(TabNames.TAB_ACCOUNT)!.push(ViewName.ACCOUNT_RETURNS);
    await this.gMainTabsService.setActiveTab(TabNames.TAB_ACCOUNT);
  }

  /** The modals stand on this page, so it comes to the front with them. */
  private async showHelpPage(tab?: HelpCenterReturnsTab): Promise<void> {
    if (this.gMainTabsService.getViewStackForActiveTab()?.currentViewName === ViewName.HELP_CENTER_RETURNS) {
      if (tab) this.changeHelpCenterTab(tab);
      return;
    }
    await this.gMainTabsService.getViewStackForTab(TabNames.TAB_ACCOUNT)!.push(ViewName.HELP_CENTER_RETURNS, { tab });
    await this.gMainTabsService.setActiveTab(TabNames.TAB_ACCOUNT);
  }

  private askLoginFor({ isUserLoginToCheckStatus = false, isUserLoginToSubmitReturn = false }): void {
    this.toggleUserLoginToCheckStatusFlag(isUserLoginToCheckStatus);
    this.toggleUserLoginToSubmitReturnFlag(isUserLoginToSubmitReturn);
  }
}
