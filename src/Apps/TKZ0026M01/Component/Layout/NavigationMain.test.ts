import { expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Navigation } from '@/services/navigation/identifiers';
import { TabNames } from '@/services/navigation/tabs';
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
