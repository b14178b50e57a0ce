import type { BaseComponent } from '@/framework/components/BaseComponent';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import {
  ViewStackInitializedEvent,
  ViewStackNavigatedEvent,
  ViewStackRootChangedEvent,
  type ViewParams,
} from '@/framework/navigation/events';
import type { ViewStackController } from '@/framework/navigation/ViewStackController';
import type { ViewStackInstance } from '@/framework/navigation/ViewStackInstance';
import { AsyncCatch } from '@/framework/state/AsyncCatch';
import { Reactive } from '@/framework/state/stateProperties';
import { isEqual } from '@/framework/utils/objects/isEqual';
import { RootViewTabChangedEvent, VirtualPageViewEvent } from './events';
import { Navigation } from './identifiers';
import type { MainTabsService } from './MainTabsService';
import { VirtualPageViewContext } from './VirtualPageViewContext';

/** The hooks that a screen may have beside those of its component. */
interface Page {
  /** The page came to the front; it may add to the context what its page view should carry. */
  $show?(context: VirtualPageViewContext): unknown;
  /** All transitions to the page have ended. */
  $afterEnter?(): unknown;
}

/** Turns each change of the page in front into one page view. */
export class VirtualPageViewService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.ViewStackController) readonly gViewStackController!: ViewStackController;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  @Reactive() private fState = { currentView: '' };
  private fLastReported: ViewParams = { viewName: '' };
  private fLastPage?: HTMLElement;
  private fUntold: VirtualPageViewEvent | null = null;

  get state(): Readonly<{ currentView: string }> {
    return this.fState;
  }

  // Those who publish these events don't wait for the page.
  @OnEvent(RootViewTabChangedEvent)
  @OnEvent(ViewStackRootChangedEvent)
  @OnEvent(ViewStackInitializedEvent)
  @OnEvent(ViewStackNavigatedEvent)
  onNavigated(): void {
    void this.reportPageView();
  }

  @AsyncCatch({ tag: 'VirtualPageViewService', type: 'error' })
  private async reportPageView(): Promise<void> {
    const viewStack = this.gMainTabsService.getViewStackForActiveTab() ?? this.gViewStackController.get('root');
    // The first page is reported when it is there.
    if (!viewStack.size()) return;
    const params = viewStack.getCurrentViewParams();
    const page = viewStack.getActiveViewController()?.element;
    // Who taps twice may get the same page once more in place of the first: it has nothing to show yet.
    const isReplaced = page && this.fLastPage && page !== this.fLastPage;
    if (!isReplaced && isEqual(params, this.fLastReported)) return;
    this.fLastReported = params;
    this.fLastPage = page;
    this.fState.currentView = params.viewName;

    void this.reportAfterEnter(viewStack);
    const context = new VirtualPageViewContext();
    const { viewName, ...viewParams } = params;
    // A page that is left while it loads is told of now: the last view must be that of the page in front.
    this.publishView();
    const view = (this.fUntold = { viewName, viewParams, context });
    await this.callHook(viewStack, '$show', context);
    if (this.fUntold === view) this.publishView();
  }

  private publishView(): void {
    const view = this.fUntold;
    if (!view) return;
    this.fUntold = null;
    const { viewName, viewParams } = view;
    this.gLogger.info('VirtualPageViewService', 'Virtual page view:', { viewName, viewParams });
    void this.gEvents.trigger(VirtualPageViewEvent, view);
  }

  private async reportAfterEnter(viewStack: ViewStackInstance): Promise<void> {
    await viewStack.transition?.promise;
    await Promise.all(this.gMainTabsService.state.transitions.map(({ transition }) => transition.promise));
    await this.callHook(viewStack, '$afterEnter');
  }

  /** A screen whose hook fails has been seen all the same. */
  private async callHook(viewStack: ViewStackInstance, hook: keyof Page, context?: VirtualPageViewContext) {
    // While a page is busy, the first component in it may be a loader inside of a frame.
    let page: (BaseComponent & Page) | null | undefined = viewStack.getCurrentViewInstance();
    while (page && !page[hook]) page = page.getParent();
    try {
      await page?.[hook]?.(context!);
    } catch (error) {
      this.gLogger.error('VirtualPageViewService', `${hook} of ${viewStack.currentViewName}`, error);
    }
  }
}
