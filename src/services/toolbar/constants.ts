import type { ValueOf } from '@/framework/config/FrameworkEnums';

/** The panels of the developer toolbar, by the names of their components. */
export const ToolbarModal = {
  LOG: 'ToolbarLog',
  API: 'ToolbarApi',
  STATE: 'ToolbarState',
  CART: 'ToolbarCart',
  TOOLS: 'ToolbarTools',
  FEATURE_FLAGS: 'ToolbarFeatureFlags',
  EDITOR: 'ToolbarEditor',
  COMPLAINTS_AND_RETURNS: 'ToolbarComplaintsAndReturns',
  DATALAYER: 'ToolbarDatalayer',
  MEMORY_STATS: 'ToolbarMemoryStats',
} as const;
export type ToolbarModal = ValueOf<typeof ToolbarModal>;

/** Set while somebody is in developer mode. */
export const DEVELOPER_COOKIE = 'IS_TOOLBAR_ACTIVE';
