import { createServiceIdentifier } from '@/framework/ioc';

/** What the tab bar needs of the developer toolbar. */
export interface ToolbarService {
  /** The developer mode is on. */
  readonly isActive: boolean;
  toggleToolbarDrawer(): void;
}

/** Bound only in a build that has the toolbar. */
export const Toolbar = {
  ToolbarService: createServiceIdentifier<ToolbarService>('Korvo:ToolbarService'),
};
