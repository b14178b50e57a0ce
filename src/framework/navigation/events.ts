import type { ViewStackInstance } from './ViewStackInstance';

export interface ViewParams {
  viewName: string;
  [name: string]: unknown;
}

/** A stack was registered with a first view. */
export class ViewStackInitializedEvent {
  viewStack!: ViewStackInstance;
  viewName!: string;
  params!: Record<string, unknown>;
}

/** Another page of the stack came to the front. */
export class ViewStackNavigatedEvent {
  viewStack!: ViewStackInstance;
  viewName!: string;
  /** The page's parameters, its view name and defaults included. */
  params!: ViewParams;
  isInitial!: boolean;
}

/** The stack's pages were replaced by one. */
export class ViewStackRootChangedEvent {
  viewStack!: ViewStackInstance;
  viewName!: string;
  params!: Record<string, unknown>;
}
