import { nextTick, reactive } from 'vue';
import { expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Deferred } from '@/framework/events/Deferred';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { afterPaint } from '@/framework/utils/time/afterPaint';
import type { CurrentCart } from '@/services/cart/CurrentCart';
import { Cart } from '@/services/cart/identifiers';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Navigation } from '@/services/navigation/identifiers';
import { TabNames, TABS } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { Toolbar } from '@/services/toolbar/identifiers';
import { installGlobalComponents } from '../UI/installGlobalComponents';
import NavigationMain from './NavigationMain.vue';

vi.mock('@/Korvo/Mobile/ViewStack.vue', () => ({ default: { render: () => null } }));

it('opens the toolbar in place of the plus tab while the developer mode is on', async () => {
  const toolbar = { isActive: true, toggleToolbarDrawer: vi.fn() };
  const { container } = await startShop({ bind: (services) => services.bindMock(Toolbar.ToolbarService, toolbar) });
  const { element, find } = mountComponent(NavigationMain, { container, install: installGlobalComponents });

  find('.is-toolbar').click();
  expect(toolbar.toggleToolbarDrawer).toHaveBeenCalledOnce();
  expect(element.querySelector('.is-account-plus')).toBeNull();
  expect(container.get(Navigation.MainTabsService).state.activeTab).toBe(TabNames.TAB_HOME);
});

const { TAB_CART, TAB_CATEGORIES, TAB_HOME } = TabNames;

it.each([
  { taps: [TAB_CATEGORIES, TAB_CART], shown: TAB_CART },
  { taps: [TAB_CATEGORIES, TAB_HOME], shown: TAB_HOME },
  { taps: [TAB_CATEGORIES, TAB_HOME, TAB_CATEGORIES], shown: TAB_CATEGORIES },
  { taps: [TAB_CATEGORIES, 'back'], shown: TAB_HOME },
])('shows $shown where it was left after $taps, faster than a phone draws', async ({ taps, shown }) => {
  const { container } = await startShop();
  const home = container.get(Korvo.ViewStackController).get(TABS[TAB_HOME].stack);
  await home.push(ViewName.SEARCH);
  const { element } = mountComponent(NavigationMain, { container, install: installGlobalComponents });

  for (const tap of taps) {
    if (tap === 'back') void container.get(Korvo.BackButtonService).handleBackButton();
    else element.querySelector<HTMLElement>(`[aria-controls="${tap}"]`)!.click();
  }
  await afterPaint();
  await afterPaint();
  expect(container.get(Navigation.MainTabsService).state.activeTab).toBe(shown);
  expect(element.querySelector('[aria-selected="true"]')!.getAttribute('aria-controls')).toBe(shown);
  expect(home.size()).toBe(2);
});

it('marks the tab that is shown after a tap on the one that was being left', async () => {
  const { container } = await startShop();
  const { element } = mountComponent(NavigationMain, { container, install: installGlobalComponents });
  const home = container.get(Korvo.ViewStackController).get(TABS[TAB_HOME].stack);
  const isLeft = new Deferred();
  vi.spyOn(home, 'popTo').mockReturnValue(isLeft.promise);

  const change = container.get(Navigation.MainTabsService).setActiveTab(TAB_CART);
  await afterPaint();
  element.querySelector<HTMLElement>(`[aria-controls="${TAB_HOME}"]`)!.click();
  await afterPaint();
  await afterPaint();
  isLeft.resolve();
  await change;
  await afterPaint();
  expect(element.querySelector('[aria-selected="true"]')!.getAttribute('aria-controls')).toBe(TAB_CART);
});

it('leads back through the cart and the loyalty tab to the first one', async () => {
  const { container } = await startShop();
  mountComponent(NavigationMain, { container, install: installGlobalComponents });
  const tabs = container.get(Navigation.MainTabsService);
  for (const tab of [TabNames.TAB_ACCOUNT_PLUS, TAB_CART]) await tabs.setActiveTab(tab, false);

  for (const shown of [TabNames.TAB_ACCOUNT_PLUS, TAB_HOME]) {
    void container.get(Korvo.BackButtonService).handleBackButton();
    await vi.waitFor(() => expect(tabs.state.activeTab).toBe(shown));
  }
});

it('shows at the next start what the cart held, before that is read again, unless its customer leaves', async () => {
  const cart = reactive({ isKnown: false });
  const start = async () => {
    const bind = (services: Container) =>
      services.bindMock(Cart.CartService, { count: 2, gCurrentCart: cart as CurrentCart });
    const { container } = await startShop({ chunks: ['Cart'], bind });
    const { element } = mountComponent(NavigationMain, { container, install: installGlobalComponents });
    return { container, badge: () => element.querySelector('.badge')?.textContent };
  };
  const first = await start();
  expect(first.badge()).toBeUndefined();
  cart.isKnown = true;
  await nextTick();
  cart.isKnown = false;

  const second = await start();
  expect(second.badge()).toBe('2');
  await second.container.get(Korvo.Events).trigger(CustomerLeftEvent, { isSessionLost: true });
  await nextTick();
  expect(second.badge()).toBeUndefined();
  expect((await start()).badge()).toBeUndefined();
});
