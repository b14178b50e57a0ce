/*
 * Declares the entries of the toolbar's menu and how the component of each panel is loaded. A
 * panel pairs its name with a component from fromChunk, whose import function is handed over
 * uncalled. The entry for deep links stands in the same list but has neither a name nor a
 * component, so whoever walks through the list must tell the two kinds apart first.
 */
import { fromChunk } from '@/framework/components';
import { ToolbarModal } from '@/services/toolbar/constants';

export interface ToolbarPanel {
  /**
   * The panels are told apart by this, and each name stands in the list once.
   */
  name: ToolbarModal;
  /** A text's key */
  title: string;
  /**
   * Not unique: "form" serves three panels and "menu-recipe" two, so it cannot serve as a key.
   */
  icon: string;
  /**
   * The result of fromChunk, whose first argument names the chunks that go with the panel: an
   * empty list for none, a plain text for one, a list for several.
   */
  component: unknown;
  /** Something else than the menu opens it. */
  isUnlisted?: boolean;
}

/** The tester of links stands in the menu too, and opens a drawer. */
export const DEEP_LINKS = { title: 'Toolbar.Modal.Menu.DeepLinks', icon: 'accountplus-return' };

/** In the order of the menu. */
export const panels: (ToolbarPanel | typeof DEEP_LINKS)[] = [
  {
    name: ToolbarModal.LOG,
    title: 'Toolbar.Modal.Menu.Log',
    icon: 'report-error',
    component: fromChunk([], () => import('./Log/ToolbarLog.vue')),
  },
  {
    name: ToolbarModal.API,
    title: 'Toolbar.Modal.Menu.Api',
    icon: 'product-variants',
    component: fromChunk([], () => import('./Api/ToolbarApi.vue')),
  },
  {
    name: ToolbarModal.STATE,
    title: 'Toolbar.Modal.Menu.State',
    icon: 'menu-recipe',
    component: fromChunk([], () => import('./State/ToolbarState.vue')),
  },
  {
    name: ToolbarModal.CART,
    title: 'Toolbar.Modal.Menu.Cart',
    icon: 'form',
    component: fromChunk('Points', () => import('./Cart/ToolbarCart.vue')),
  },
  {
    name: ToolbarModal.TOOLS,
    title: 'Toolbar.Modal.Menu.Tools',
    icon: 'product-services',
    component: fromChunk([], () => import('./Tools/ToolbarTools.vue')),
  },
  {
    name: ToolbarModal.MEMORY_STATS,
    title: 'Toolbar.Modal.Menu.MemoryStats',
    icon: 'menu-recipe',
    component: fromChunk([], () => import('./State/ToolbarMemoryStats.vue')),
  },
  {
    name: ToolbarModal.EDITOR,
    title: 'Toolbar.Modal.Menu.Editor',
    icon: 'form',
    component: fromChunk([], () => import('./Editor/ToolbarEditor.vue')),
  },
  DEEP_LINKS,
  {
    name: ToolbarModal.COMPLAINTS_AND_RETURNS,
    title: 'Toolbar.Modal.Menu.ComplaintsAndReturns',
    icon: 'form',
    component: fromChunk(['ComplaintsEntry', 'Returns'], () => import('./Tools/ToolbarComplaintsAndReturns.vue')),
  },
  {
    name: ToolbarModal.DATALAYER,
    title: 'Toolbar.Modal.Menu.Datalayer',
    icon: 'document',
    component: fromChunk([], () => import('./DataLayer/ToolbarDatalayer.vue')),
  },
  {
    name: ToolbarModal.FEATURE_FLAGS,
    title: 'Toolbar.Modal.Menu.FeatureFlags',
    icon: 'settings',
    component: fromChunk([], () => import('./Tools/ToolbarFeatureFlags.vue')),
    isUnlisted: true,
  },
];
