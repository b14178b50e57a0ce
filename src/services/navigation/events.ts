import type { TabNames } from './tabs';
import type { VirtualPageViewContext } from './VirtualPageViewContext';

export class RootViewTabChangedEvent {
  /** The tab left, or null when the customer went back in the tab history. */
  oldTab!: TabNames | null;
  newTab!: TabNames;
}

/** A tab button was tapped. */
export class TabClickedEvent {
  tabName!: string;
}

/** The customer came to see a page. */
export class VirtualPageViewEvent {
  static readonly isLasting = true;
  viewName!: string;
  viewParams!: Record<string, unknown>;
  context?: VirtualPageViewContext;
}
