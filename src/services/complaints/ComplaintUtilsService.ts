import { injectLater, type Later } from '@/framework/app/injectLater';
import { FrontReadyEvent } from '@/framework/events/appEvents';
import { Deferred } from '@/framework/events/Deferred';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Busy } from '@/framework/utils/requests/Busy';
import { within } from '@/framework/utils/time/within';
import { Common } from '@/services/common/identifiers';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { CustomerRole } from '@/services/customer/CustomerRole';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Customer } from '@/services/customer/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { LandingPageTabsType, ListPageTabsType } from './constants';
import { ComplaintResetStateEvent } from './events';
import { Complaints } from './identifiers';
import { OrderType } from './lists/ComplaintListConstants';
import type { MarketplaceComplaintTimeExceededService } from './marketplace/MarketplaceComplaintTimeExceededService';
import type { ComplaintOrderEntry } from './records';
import type { ComplaintOrderNumberService } from './start/ComplaintOrderNumberService';
import { invoiceFormatValidator } from './start/orderNumbers';
import { STEP_VIEWS } from './contract/stepViews';
import type { UnfinishedComplaintService, WishForUnfinished } from './UnfinishedComplaintService';
import type { ComplaintDraftService } from './wizard/ComplaintDraftService';

/** Milliseconds. On a silent line each tap would wait for a minute or two. */
const LONGEST_WAIT = 10_000;

/** Names the purchase that the complaint is about. */
type Register = (service: ComplaintOrderNumberService) => Promise<void>;

/** Which screens complaints have, and the ways to them. It comes without the rest, in the chunk "ComplaintsEntry". */
export class ComplaintUtilsService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @injectLater('Complaints', Complaints.ComplaintOrderNumberService)
  readonly gComplaintOrderNumberService!: Later<ComplaintOrderNumberService>;
  @injectLater('ComplaintWizard', Complaints.ComplaintDraftService)
  readonly gComplaintDraftService!: Later<ComplaintDraftService>;
  @injectLater('ComplaintWizard', Complaints.MarketplaceComplaintTimeExceededService)
  readonly gMarketplaceComplaintTimeExceededService!: Later<MarketplaceComplaintTimeExceededService>;
  @injectLater('Complaints', Complaints.UnfinishedComplaintService)
  readonly gUnfinishedComplaintService!: Later<UnfinishedComplaintService>;

  @Reactive() private readonly fState = {
    // From the control panel, and from the developers' toolbar.
    isNewComplaintEnabledInPanel: false,
    isComplaintsForMarketplaceEnabled: false,
    isComplaintsForMarketplaceEnabledByTools: false,
    isNewComplaintFeatureEnabledByTools: false,
    isComplaintsTmpContactForMarketplaceEnabledByTools: false,
    isLoading: { openReportView: false },
  };

  private readonly fOpening = new Busy((isBusy) => (this.fState.isLoading.openReportView = isBusy));
  private readonly fSwitches = new Deferred<void>();
  private fLastStart: Promise<unknown> = Promise.resolve();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get userHasComplaintTesterRole(): boolean {
    return this.gCustomerService.isLoggedIn && this.gCustomerService.hasRole(CustomerRole.MOBILE_COMPLAINT_TESTER);
  }

  /** Whether complaints can be filed in the application. */
  get isNewComplaintEnabled(): boolean {
    const { isNewComplaintEnabledInPanel, isNewComplaintFeatureEnabledByTools } = this.fState;
    return isNewComplaintEnabledInPanel || this.userHasComplaintTesterRole || isNewComplaintFeatureEnabledByTools;
  }

  /** Whether sellers' goods are told from the retailer's. */
  get isComplaintsForMarketplaceEnabled(): boolean {
    return this.fState.isComplaintsForMarketplaceEnabled || this.fState.isComplaintsForMarketplaceEnabledByTools;
  }

  /** Sellers aren't contacted in place of a complaint any more, whatever the toolbar says. */
  get isComplaintsTmpContactForMarketplaceEnabled(): boolean {
    return false;
  }

  get complaintsView() {
    return this.isNewComplaintEnabled ? ViewName.ACCOUNT_COMPLAINTS : ViewName.ACCOUNT_COMPLAINTS_TMP;
  }

  get complaintsListView() {
    return this.isNewComplaintEnabled ? ViewName.ACCOUNT_COMPLAINTS_PREVIEW : ViewName.ACCOUNT_COMPLAINTS_PREVIEW_TMP;
  }

  get complaintsPreviewView() {
    return this.complaintsListView;
  }

  setIsNewComplaintFeatureEnabledByTools(isEnabled: boolean): void {
    this.fState.isNewComplaintFeatureEnabledByTools = isEnabled;
  }

  setIsComplaintsForMarketplaceEnabledByTools(isEnabled: boolean): void {
    this.fState.isComplaintsForMarketplaceEnabledByTools = isEnabled;
  }

  setIsComplaintsTmpContactForMarketplaceEnabledByTools(isEnabled: boolean): void {
    this.fState.isComplaintsTmpContactForMarketplaceEnabledByTools = isEnabled;
  }

  @OnEvent(FrontReadyEvent)
  async onFrontReady(): Promise<void> {
    await this.loadSwitchesOfViews();
    this.fSwitches.resolve();
  }

  /** Whoever opens one of the views waits for this: a quick tap would find the former ones. */
  async untilViewsAreKnown(): Promise<void> {
    // Until then nobody knows, and the former views would say that complaints can't be made here.
    await this.fSwitches.promise;
    const answer = this.loadSwitchesOfViews();
    if (!this.isNewComplaintEnabled) await within(LONGEST_WAIT, answer, () => undefined);
  }

  /** Why no complaint has begun though the purchase may allow one; null where the platform has refused it. */
  get reasonOfFailure(): string | null {
    return this.gComplaintOrderNumberService.current?.state.errorMessage ?? null;
  }

  /** Begins a complaint about something bought, online or in a store. False when that can't be. */
  async openReportView(
    { number, email = '', total = 0 }: Partial<Pick<ComplaintOrderEntry, 'email' | 'total'>> & { number: string },
    orderType: OrderType,
  ): Promise<boolean> {
    const isStarted = await this.startComplaint(async (service) => {
      service.resetOrderData();
      if (orderType === OrderType.INSHOP) await service.setOrderNumberByNumberAndSum(number, total, false);
      else await service.setOnlineOrderNumberByNumberAndEmail(number, email);
    });
    return isStarted !== false;
  }

  /**
   * The one way into a complaint: forgets the former one, names the purchase as the caller says, and opens the first
   * step, or the short form that a seller's late order has. Nothing opens for whoever has gone on meanwhile, to another
   * page or from the form that `isShown` tells of. Whoever has an unfinished one is asked before that is lost, and may
   * go on with it instead. Never fails; false when the purchase can't be complained about, or nobody could tell, and null
   * when the customer has closed the question.
   */
  startComplaint(register: Register, isShown = () => true): Promise<boolean | null> {
    const isInFront = this.gMainTabsService.watchPage();
    const isWanted = () => isShown() && isInFront();
    return this.fOpening.during(async () => {
      // Not within `start`: to go on with the former one is a start as well, and would wait for this.
      const wish = await this.askAboutUnfinished(isWanted);
      if (wish === 'replace') return this.start(register, () => this.openFirstStep(), isWanted);
      return wish === 'resumed' || null;
    });
  }

  /** Goes on with the complaint that wasn't finished, at its last step. False when that can't be had now. */
  resumeComplaint(isShown = () => true): Promise<boolean> {
    let step: string;
    const reopen: Register = async (service) => {
      step = await (await this.gComplaintDraftService.get()).reopen(service);
    };
    return this.start(reopen, () => this.openStepsTo(step), isShown);
  }

  async openOrderDetailsView({ id, number }: ComplaintOrderEntry, orderType: OrderType): Promise<void> {
    const { ACCOUNT_INVOICE_DETAILS, ACCOUNT_ORDER, ACCOUNT_RECEIPT_DETAILS } = ViewName;
    if (orderType === OrderType.ONLINE) await this.accountStack.push(ACCOUNT_ORDER, { orderNumber: number });
    else {
      const view = invoiceFormatValidator(number) ? ACCOUNT_INVOICE_DETAILS : ACCOUNT_RECEIPT_DETAILS;
      await this.accountStack.push(view, { id: String(id) });
    }
    await this.showAccount();
  }

  async openComplaintDetailsView(hash: string): Promise<void> {
    await this.accountStack.push(ViewName.COMPLAINT_DETAILS, { hash });
    await this.showAccount();
  }

  async openComplaintsListView(): Promise<void> {
    await this.untilViewsAreKnown();
    await this.accountStack.push(this.complaintsListView, {});
    await this.showAccount();
  }

  /** Those of the account, with the one that was just filed. */
  async openFiledComplaints(): Promise<void> {
    await this.accountStack.push(ViewName.ACCOUNT_COMPLAINTS_PREVIEW, { openTab: ListPageTabsType.FILED_COMPLAINTS });
  }

  /** Where a complaint is found by its number. */
  async openComplaintSearch(): Promise<void> {
    await this.accountStack.push(ViewName.ACCOUNT_COMPLAINTS, { openTab: LandingPageTabsType.COMPLAINT_DETAILS });
    await this.showAccount();
  }

  /** The list, or a guest's way to their complaint, takes the place of the page that thanks for one. */
  async leaveFiledComplaint(): Promise<void> {
    await this.untilViewsAreKnown();
    const { isLoggedIn } = this.gCustomerService;
    const view = isLoggedIn ? this.complaintsPreviewView : this.complaintsView;
    const over: string[] = [ViewName.COMPLAINT_THANK_YOU_PAGE, view];
    // Together, or a second press of the back button would come between them and lead to the thanks again.
    await Promise.all([
      this.accountStack.push(view, isLoggedIn ? { openTab: ListPageTabsType.FILED_COMPLAINTS } : {}),
      this.accountStack.removeBelow(({ viewName }) => over.includes(viewName)),
    ]);
  }

  private get accountStack() {
    return this.gMainTabsService.getViewStackForTab(TabNames.TAB_ACCOUNT)!;
  }

  private async askAboutUnfinished(isWanted: () => boolean): Promise<WishForUnfinished> {
    // Without its chunk nothing can begin either, which `start` tells.
    const unfinished = await this.gUnfinishedComplaintService.get().catch(() => null);
    const wish = unfinished && isWanted() ? await unfinished.askToReplace() : 'replace';
    // What an earlier purchase was refused for isn't said of this one.
    if (wish !== 'replace') this.gComplaintOrderNumberService.current?.forgetFailure();
    return wish;
  }

  private start(register: Register, openSteps: () => Promise<void>, isShown: () => boolean): Promise<boolean> {
    const isInFront = this.gMainTabsService.watchPage();
    const isWanted = () => isShown() && isInFront();
    // One after the other: the draft under way would take the answers of the next.
    const open = () => this.fOpening.during(() => this.openComplaint(register, openSteps, isWanted));
    const start = this.fLastStart.then(() => !isWanted() || open());
    this.fLastStart = start;
    return start;
  }

  private async openComplaint(
    register: Register,
    openSteps: () => Promise<void>,
    isWanted: () => boolean,
  ): Promise<boolean> {
    try {
      const [service, lateOrders] = await Promise.all([
        this.gComplaintOrderNumberService.get(),
        this.gMarketplaceComplaintTimeExceededService.get(),
        this.loadSwitchesOfForms(),
      ]);
      // Before anything is asked about the new one, which would get what was typed and attached to the former.
      await this.gEvents.trigger(ComplaintResetStateEvent);
      await this.removeEarlierSteps();
      await register(service);
      if (service.state.isError) return false;
      lateOrders.setOrderEmail(service.state.purchase.email ?? '');
      if (!(await lateOrders.show(isWanted))) {
        if (lateOrders.state.isError) {
          service.failToRead();
          return false;
        }
        if (isWanted()) await openSteps();
      }
      return true;
    } catch (error) {
      this.gLogger.warn('ComplaintUtilsService:startComplaint', 'Cannot start complaint', error);
      // The steps couldn't be fetched, for one: the purchase says so, as when it is refused.
      const service = this.gComplaintOrderNumberService.current;
      if (!service?.state.isError) service?.failToRead();
      return false;
    }
  }

  private async openFirstStep(): Promise<void> {
    const { activeTab } = this.gMainTabsService.state;
    await this.accountStack.push(ViewName.COMPLAINT_CATEGORIES);
    // Its code may have taken a while.
    if (this.gMainTabsService.state.activeTab === activeTab) await this.showAccount();
    // One of them was in front of the account, behind another tab.
    await this.removeEarlierSteps();
  }

  private async openStepsTo(last: string): Promise<void> {
    const others = this.accountStack.viewsParams.filter(({ viewName }) => !STEP_VIEWS.includes(viewName));
    await this.accountStack.setPages([
      ...others.map(({ viewName: name, ...params }) => ({ name, params })),
      ...STEP_VIEWS.slice(0, STEP_VIEWS.indexOf(last) + 1).map((name) => ({ name })),
    ]);
    await this.showAccount();
  }

  /** They would show answers that are gone. */
  private removeEarlierSteps(): Promise<void> {
    return this.accountStack.removeBelow(({ viewName }) => STEP_VIEWS.includes(viewName));
  }

  /** Asked each time, since a question that failed counts as "off" only until the next. */
  private async loadSwitchesOfViews(): Promise<void> {
    const [isForMarketplace, isNew] = await Promise.all([
      this.gControlPanelService.getBooleanValue(ControlPanelKeys.MARKETPLACE_IN_COMPLAINTS_ENABLED),
      this.gControlPanelService.getBooleanValue(ControlPanelKeys.MOBILE_APP_NEW_COMPLAINTS),
    ]);
    // An earlier question may fail later.
    this.fState.isComplaintsForMarketplaceEnabled ||= isForMarketplace;
    this.fState.isNewComplaintEnabledInPanel ||= isNew;
  }

  /** The platform is told with each request which of the shorter forms are on. */
  private loadSwitchesOfForms(): Promise<unknown> {
    const { REFUND_COMPLAINT_SIMPLIFIED_FORM_SERVICE_ENABLED, REFUND_COMPLAINT_SIMPLIFIED_FORM_TRANSPORT_ENABLED } =
      ControlPanelKeys;
    return Promise.all(
      [REFUND_COMPLAINT_SIMPLIFIED_FORM_SERVICE_ENABLED, REFUND_COMPLAINT_SIMPLIFIED_FORM_TRANSPORT_ENABLED].map(
        (key) => this.gControlPanelService.getValue(key),
      ),
    );
  }

  /** The account may stand behind another tab. */
  private showAccount(): Promise<void> {
    return this.gMainTabsService.setActiveTab(TabNames.TAB_ACCOUNT, false);
  }
}
