import type { ViewStackInstance } from './ViewStackInstance';

export interface ViewParams {
  viewName: string;
  [name: string]: unknown;
}

/** What each view takes, by its name. The application fills it in; a view that it doesn't name takes anything. */
export interface ViewParameters {}

export type ParametersOf<Name> = Name extends keyof ViewParameters ? ViewParameters[Name] : Record<string, unknown>;

/** A view's parameters as an argument, which may be left out when the view needs none. */
export type ParametersArgument<Name, Rest extends unknown[] = []> =
  object extends ParametersOf<Name>
    ? [params?: ParametersOf<Name>, ...Partial<Rest>]
    : Name extends keyof ViewParameters
      ? [params: ParametersOf<Name>, ...Partial<Rest>]
      : [params?: ParametersOf<Name>, ...Partial<Rest>];

/** A stack was registered with a first view. */
export class ViewStackInitializedEvent {
  viewStack!: ViewStackInstance;
  viewName!: string;
  params!: Record<string, unknown>;
}

/** A screen was asked for, and its code may have yet to come: who knows what it will show may ask for that now. */
export class ViewAwaitedEvent {
  viewName!: string;
  params!: Record<string, unknown>;
}

/** A page of the stack is about to move in. It may still turn back, as when a swipe is given up. */
export class ViewStackEnteringEvent {
  viewStack!: ViewStackInstance;
  viewName!: string;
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

/** Of a web router, before it shows a route. View stacks have no routes, and never send it. */
export class RouteBeforeEnterEvent {
  route!: { name?: string; path?: string; breadcrumbs?: { name: string; url: string }[] };
}
