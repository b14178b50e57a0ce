/*
 * Runs the tabs, page view and restart services on real events and view stacks, with mocks for the
 * logger, translations and messages. Each test starts from a new container in which every tab's
 * stack begins at the home view and the home tab is active. Page views and hooks run without
 * anyone awaiting them, so the tests that check them wait for the result or for a timer.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { AsyncContainerLoader } from '@/framework/app/AsyncContainerLoader';
import { ChunkFailedEvent } from '@/framework/app/events';
import { Deferred } from '@/framework/events/Deferred';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { createFakeNavigationElement } from '@/framework/navigation/FakeNavigationElement';
import { ViewRegistry } from '@/framework/navigation/ViewRegistry';
import { ViewStackController } from '@/framework/navigation/ViewStackController';
import { UI } from '@/services/ui/identifiers';
import { RootViewTabChangedEvent, VirtualPageViewEvent } from './events';
import { Navigation } from './identifiers';
import { navigationLoader } from './loader';
import { navigationStartLoader } from './startLoader';
import type { MainTabsService } from './MainTabsService';
import { TabNames, TABS } from './tabs';
import { ViewName } from './viewNames';
import type { VirtualPageViewContext } from './VirtualPageViewContext';

const { TAB_HOME, TAB_CART, TAB_ACCOUNT, TAB_ACCOUNT_PLUS } = TabNames;

describe('navigation', () => {
  let container: Container;
  let tabs: MainTabsService;
  const stackOf = (tab: TabNames) => tabs.getViewStackForTab(tab)!;

  beforeEach(async () => {
    container = new Container();
    container.bindMock(Korvo.Logger, { info: vi.fn(), warn: vi.fn(), error: vi.fn() });
    container.bind(Korvo.Events, Events);
    // Gives the key back, so tests can expect message keys instead of texts.
    container.bindMock(Korvo.TranslationService, { translate: (key: string) => key });
    container.bindMock(UI.SnackbarService, { error: vi.fn() });
    container.bind(Korvo.AsyncContainerLoader, AsyncContainerLoader);
    container.bind(Korvo.ViewRegistry, ViewRegistry);
    container.bind(Korvo.ViewStackController, ViewStackController);
    navigationStartLoader(container);
    navigationLoader(container);
    container.flushQueue();
    const registry = container.get(Korvo.ViewRegistry);
    // Stands for a lazily loaded view module whose component renders nothing.
    const screen = async () => ({ default: { render: () => null } });
    const { ACCOUNT_REGISTRATION, CART_SUMMARY, HOME, PRODUCT_SHOW } = ViewName;
    for (const name of [HOME, PRODUCT_SHOW, CART_SUMMARY, ACCOUNT_REGISTRATION]) registry.add(name, screen);

    tabs = container.get(Navigation.MainTabsService);
    // The stacks must be registered before the first change of tab, which waits for their
    // initialization.
    for (const { stack: name } of Object.values(TABS)) {
      const initial = { viewName: ViewName.HOME, params: {} };
      container.get(Korvo.ViewStackController).register(name, createFakeNavigationElement(), initial);
    }
    // No tab was active before, so this change adds nothing to the history: `previousTabs` is
    // still empty when a test begins.
    await tabs.setActiveTab(TAB_HOME, false);
  });

  it('remembers the tabs left and goes back through them', async () => {
    await stackOf(TAB_HOME).push(ViewName.PRODUCT_SHOW, { productId: 1 });
    // Without the pop, the home tab keeps both of its pages, and the history becomes [TAB_HOME].
    await tabs.setActiveTab(TAB_CART, false);
    // The tab is already active, so the call returns early: no second history entry, no pop.
    await tabs.setActiveTab(TAB_CART);
    expect(stackOf(TAB_HOME).size()).toBe(2);
    await tabs.setActiveTab(TAB_HOME, false);
    // This time the tab being left is popped to its first page, from two pages to one, and becomes
    // the third entry of the history.
    await tabs.setActiveTab(TAB_ACCOUNT);
    expect(stackOf(TAB_HOME).size()).toBe(1);
    expect(tabs.state.previousTabs).toEqual([TAB_HOME, TAB_CART, TAB_HOME]);
    // Takes the newest entry off the history. Its event carries null as the old tab, so the
    // account tab isn't added in turn.
    await tabs.goToPrevTab();
    expect(tabs.state).toMatchObject({ activeTab: TAB_HOME, previousTabs: [TAB_HOME, TAB_CART] });
  });

  it('says that code is missing also before any screen is there', async () => {
    // With `isGone` false no restart is tried, and the handler goes straight to the message.
    container.get(Korvo.Events).publish(ChunkFailedEvent, { isGone: false });
    expect(container.get(UI.SnackbarService).error).toHaveBeenCalledWith({ message: 'Layout.ChunkFailed' });
  });

  it('shows the chosen tab before the one left goes back to its first page', async () => {
    const shown: unknown[] = [];
    // Records `nextTab` at the moment of the pop, when `activeTab` is still the old one;
    // afterwards it is null again and would prove nothing.
    vi.spyOn(stackOf(TAB_HOME), 'popTo').mockImplementation(async () => void shown.push(tabs.state.nextTab));
    await tabs.setActiveTab(TAB_CART);
    expect(shown).toEqual([TAB_CART]);
    expect(tabs.state).toMatchObject({ activeTab: TAB_CART, nextTab: null });
  });

  // The last column is the number of pages left. Both cases start with two: the product page is
  // popped to leave one, while the registration stays in front.
  it.each([
    ['first page of a tab', ViewName.PRODUCT_SHOW, 1],
    ['registration that was begun', ViewName.ACCOUNT_REGISTRATION, 2],
  ])('opens the %s', async (_, inFront, left) => {
    await stackOf(TAB_ACCOUNT).push(inFront, { productId: 1 });
    await tabs.openFirstPage(TAB_ACCOUNT);
    expect([tabs.state.activeTab, stackOf(TAB_ACCOUNT).size()]).toEqual([TAB_ACCOUNT, left]);
  });

  it('opens a tab whose first page couldn’t be loaded', async () => {
    // An empty stack must skip the pop. If `popTo` were called on it all the same, the rejection
    // below would fail the test.
    vi.spyOn(stackOf(TAB_ACCOUNT), 'size').mockReturnValue(0);
    vi.spyOn(stackOf(TAB_ACCOUNT), 'popTo').mockRejectedValue('no views in the stack to be removed');
    await tabs.openFirstPage(TAB_ACCOUNT);
    expect(tabs.state.activeTab).toBe(TAB_ACCOUNT);
  });

  it('goes on to the chosen tab when a listener fails', async () => {
    // The rejection must not reach the callers of `setActiveTab` and `goToPrevTab`. Going back
    // also needs the service's own listener to have noted TAB_HOME despite the failing one.
    container.get(Korvo.Events).on(RootViewTabChangedEvent, () => Promise.reject(new Error('broken')));
    await tabs.setActiveTab(TAB_CART);
    await tabs.goToPrevTab();
    expect(tabs.state.activeTab).toBe(TAB_HOME);
  });

  it('has no pages for a tab that starts anew', async () => {
    await tabs.setActiveTab(TAB_ACCOUNT_PLUS);
    // The tab stays active, only its stack is gone, so the lookup gives null instead of asking the
    // controller for an unknown name.
    container.get(Korvo.ViewStackController).destroy(TABS[TAB_ACCOUNT_PLUS].stack);
    expect(tabs.getViewStackForActiveTab()).toBeNull();
  });

  it('puts the tab bar away during the steps of the checkout', async () => {
    await stackOf(TAB_HOME).push(ViewName.CART_SUMMARY);
    await vi.waitFor(() => expect(tabs.state.isCollapsed).toBe(true));
    // The summary stays open in the home tab, since nothing is popped. The bar comes back because
    // the cart tab has the home view in front.
    await tabs.setActiveTab(TAB_CART, false);
    expect(tabs.state.isCollapsed).toBe(false);
  });

  it('logs the hooks of a screen that fail', async () => {
    const fail = () => Promise.reject(new Error('broken'));
    // Both hooks are on the instance itself, so the search through the parents ends at once.
    const page = { getParent: () => undefined, $show: fail, $afterEnter: fail };
    vi.spyOn(stackOf(TAB_HOME), 'getCurrentViewInstance').mockReturnValue(page as never);
    await stackOf(TAB_HOME).push(ViewName.PRODUCT_SHOW, { productId: 7 });
    // The logger takes a tag, a message and the error; only the message is compared.
    const logged = () => vi.mocked(container.get(Korvo.Logger)).error.mock.calls.map(([, message]) => message);
    // The hooks run separately and other reports may fail too, so neither the order nor further
    // messages matter.
    await vi.waitFor(() =>
      expect(logged()).toEqual(expect.arrayContaining(['$show of Product:Show', '$afterEnter of Product:Show'])),
    );
  });

  it('lets a page load that has taken the place of its like, as after a double tap', async () => {
    const $show = vi.fn();
    const page = { getParent: () => undefined, $show };
    // Neither the loader nor the frame has a `$show`, so the service has to climb two parents to
    // reach the page.
    const frame = { getParent: () => page };
    const loader = { getParent: () => frame };
    vi.spyOn(stackOf(TAB_HOME), 'getCurrentViewInstance').mockReturnValue(loader as never);
    const open = () => stackOf(TAB_HOME).setRoot(ViewName.PRODUCT_SHOW, { productId: 7 });
    // Both calls start before either has finished. Their parameters are equal, so only the
    // different page element makes the second one count as a new page view.
    await Promise.all([open(), open()]);
    await vi.waitFor(() => expect($show).toHaveBeenCalledTimes(2));
  });

  it('reports each page once, in order and under its own name, also when the customer has moved on', async () => {
    const reported: unknown[] = [];
    container.get(Korvo.Events).on(VirtualPageViewEvent, ({ viewName, viewParams, context }) => {
      reported.push([viewName, viewParams, context?.additionalData]);
    });
    // `entered` tells that `$show` has set its data; `left` keeps the hook pending, as if the page
    // were still loading, until the test lets it go.
    const entered = new Deferred();
    const left = new Deferred();
    const productPage = {
      getParent: () => undefined,
      async $show(context: VirtualPageViewContext) {
        context.setAdditionalData({ offer: 'Pralka' });
        entered.resolve();
        await left.promise;
      },
    };
    const isOnProduct = () => stackOf(TAB_HOME).getCurrentViewParams().viewName === ViewName.PRODUCT_SHOW;
    // The home view has no instance here, so no hook runs for it and its context stays empty.
    vi.spyOn(stackOf(TAB_HOME), 'getCurrentViewInstance').mockImplementation(() =>
      isOnProduct() ? (productPage as never) : null,
    );
    // The first page's own report is out of the way.
    await new Promise((resolve) => setTimeout(resolve));
    // Empties the array in place, because the listener keeps pushing to this same one.
    reported.length = 0;
    await stackOf(TAB_HOME).push(ViewName.PRODUCT_SHOW, { productId: 7 });
    await entered.promise;
    // The product's `$show` is still pending. The report for the home view therefore publishes the
    // product's first, with the offer set so far, and then its own.
    await stackOf(TAB_HOME).pop();
    await vi.waitFor(() => expect(reported).toContainEqual([ViewName.HOME, {}, {}]));
    // The hook now ends, but its view was already published, so it must not be reported again.
    left.resolve();
    // Gives a wrong second report time to arrive before the exact comparison.
    await new Promise((resolve) => setTimeout(resolve));
    expect(reported).toEqual([
      [ViewName.PRODUCT_SHOW, { productId: 7 }, { offer: 'Pralka' }],
      [ViewName.HOME, {}, {}],
    ]);
  });
});
