import { Deferred } from '@/framework/events/Deferred';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { ViewStackEnteringEvent, ViewStackNavigatedEvent } from '@/framework/navigation/events';
import { LEAVING_ATTRIBUTE } from '@/framework/navigation/isInFront';
import type { ViewStackController } from '@/framework/navigation/ViewStackController';
import type { ViewStackInstance } from '@/framework/navigation/ViewStackInstance';
import { Serializable } from '@/framework/state/stateProperties';
import { SharedRequests } from '@/framework/utils/requests/SharedRequests';
import { RootViewTabChangedEvent } from './events';
import { COLLAPSING_VIEWS, type TabNames, TABS } from './tabs';
import { ViewName } from './viewNames';

interface TabTransition {
  tab: TabNames;
  transition: Deferred<void>;
}

/** The tabs at the bottom of the screen: which one is active, which were before, which still move. */
export class MainTabsService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.ViewStackController) readonly gViewStackController!: ViewStackController;

  @Serializable('TKZ0026M01:MainTabsService.state')
  private fState = {
    activeTab: null as TabNames | null,
    /** It will be active as soon as the tab being left is back at its first page, which nobody wants to see. */
    nextTab: null as TabNames | null,
    isCollapsed: false,
    /** The tabs left, the newest last. */
    previousTabs: [] as TabNames[],
    transitions: [] as TabTransition[],
  };
  private readonly fShowing = new SharedRequests<void>();
  private fIsOrderBeingPaid = () => false;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get previousTab(): TabNames | undefined {
    return this.fState.previousTabs.at(-1);
  }

  /** While the order is being paid, the confirmation is a step of the checkout. */
  get hideConfirmationBar(): boolean {
    return this.fIsOrderBeingPaid();
  }

  /** Whoever takes the payments says how to tell. */
  hideConfirmationBarWhile(isOrderBeingPaid: () => boolean): void {
    this.fIsOrderBeingPaid = isOrderBeingPaid;
    this.updateCollapsed();
  }

  /** In place of what a new customer sees first. The tabs come once, whoever asks for them meanwhile. */
  show(): Promise<void> {
    return this.fShowing.run('', async () => {
      const root = this.gViewStackController.get('root');
      if (!root.has(ViewName.LAYOUT_MAIN)) await root.setRoot(ViewName.LAYOUT_MAIN);
    });
  }

  /** Switches the tab; the tab being left goes back to its first page unless told not to. */
  async setActiveTab(newTab: TabNames, popToRoot = true): Promise<void> {
    const oldTab = this.fState.activeTab;
    if (newTab === oldTab) return;
    await this.gViewStackController.waitForViewStacksInitialization();
    try {
      if (popToRoot && oldTab) {
        this.fState.nextTab = newTab;
        await this.getViewStackForTab(oldTab)?.popTo(0, { animated: false });
      }
      this.fState.activeTab = newTab;
    } finally {
      this.fState.nextTab = null;
    }
    await this.tell({ oldTab, newTab });
  }

  /**
   * Whatever the tab showed last: for a guest the account's first page is the login. A registration that they have begun
   * stays in front, since it leads to the same.
   */
  async openFirstPage(tab: TabNames): Promise<void> {
    await this.gViewStackController.untilTabsAreThere();
    const stack = this.getViewStackForTab(tab);
    const isRegistering = stack?.currentViewName === ViewName.ACCOUNT_REGISTRATION;
    // One whose first page couldn't be loaded has none to go back to.
    if (stack && stack.size() > 1 && !isRegistering) await stack.popTo(0, { animated: false });
    await this.setActiveTab(tab);
  }

  async goToPrevTab(): Promise<void> {
    if (!this.previousTab) return;
    await this.gViewStackController.waitForViewStacksInitialization();
    const newTab = this.fState.previousTabs.pop();
    if (!newTab) return;
    this.fState.activeTab = newTab;
    await this.tell({ oldTab: null, newTab });
  }

  /** Null also while a tab has no pages: that of the loyalty programme starts anew with each login. */
  getViewStackForTab(tab: TabNames | null): ViewStackInstance | null {
    const name = tab && TABS[tab]?.stack;
    return name && this.gViewStackController.hasViewStack(name) ? this.gViewStackController.get(name) : null;
  }

  getViewStackForActiveTab(): ViewStackInstance | null {
    return this.getViewStackForTab(this.fState.activeTab);
  }

  /**
   * Tells, whenever it is asked, whether the customer still looks at the page that is in front now. Whoever waits before
   * something opens asks, or it would open over whatever they have gone on to.
   */
  watchPage(): () => boolean {
    const stack = this.getViewStackForActiveTab();
    const page = stack?.getActiveViewController();
    return () =>
      stack === this.getViewStackForActiveTab() &&
      page === stack?.getActiveViewController() &&
      !page?.element?.hasAttribute(LEAVING_ATTRIBUTE);
  }

  /** A tap on the tab that is already active leads back to its first page. */
  async onTabClicked(tab: TabNames): Promise<void> {
    await this.gViewStackController.waitForViewStacksInitialization();
    if (tab === this.fState.activeTab) void this.getViewStackForTab(tab)?.popTo(0);
  }

  handleTransitionStart(tab: TabNames): void {
    if (this.fState.transitions.some((transition) => transition.tab === tab)) return;
    this.fState.transitions.push({ tab, transition: new Deferred() });
  }

  handleTransitionEnd(tab: TabNames): void {
    const index = this.fState.transitions.findIndex((transition) => transition.tab === tab);
    if (index >= 0) this.fState.transitions.splice(index, 1)[0].transition.resolve();
  }

  @OnEvent(ViewStackNavigatedEvent)
  @OnEvent(RootViewTabChangedEvent)
  updateCollapsed(): void {
    this.collapseFor(this.getViewStackForActiveTab()?.currentViewName ?? '');
  }

  /** The page moves in with the height that it will have. */
  @OnEvent(ViewStackEnteringEvent)
  onViewStackEnteringEvent({ viewStack, viewName }: ViewStackEnteringEvent): void {
    if (viewStack === this.getViewStackForActiveTab()) this.collapseFor(viewName);
  }

  private collapseFor(viewName: string): void {
    this.fState.isCollapsed =
      COLLAPSING_VIEWS.includes(viewName) || (viewName === ViewName.CART_CONFIRMATION && this.hideConfirmationBar);
  }

  @OnEvent(RootViewTabChangedEvent)
  onRootViewTabChangedEvent({ oldTab }: RootViewTabChangedEvent): void {
    if (oldTab && oldTab !== this.previousTab) this.fState.previousTabs.push(oldTab);
  }

  /** The tab is shown, whoever of those that hear of it fails. */
  private async tell(change: RootViewTabChangedEvent): Promise<void> {
    await this.gEvents.trigger(RootViewTabChangedEvent, change).catch(() => undefined);
  }
}
