/*
 * Answers questions about the current route from the view stack of the active tab, without routing
 * anything itself. The router hands the question to the emulator, which asks the tabs service anew
 * on each read and translates the view's name. Methods that would navigate fail with an error that
 * points to ViewStackController.
 */
import { inject } from '@/framework/ioc';
import { Navigation } from './identifiers';
import type { MainTabsService } from './MainTabsService';
import { ViewName } from './viewNames';

/** The route names under which analytics knows some views. */
const ROUTE_NAMES: Record<string, string> = {
  [ViewName.CART]: 'Checkout:Cart',
  [ViewName.CART_ADDRESS_FORM]: 'Checkout:Address',
  [ViewName.CART_DELIVERY]: 'Checkout:DeliveryCalendar',
  [ViewName.CART_SUMMARY]: 'Checkout:Summary',
  [ViewName.CART_CONFIRMATION]: 'Order:OrderConfirmation',
  [ViewName.HOME]: 'Home:HomePage',
};

/**
 * Returns the error instead of throwing it, so that callers can either throw it or reject with it.
 */
const refusal = (operation: string, router = 'router') =>
  new Error(
    `${operation}() - This ${router} is only for analytics compatibility. Please use ViewStackController instead.`,
  );

/** Shows the view in front as the route that analytics expects. */
export class FakeRouterEmulator {
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  get currentRoute() {
    // Without an active tab, or a stack for it, the route's name is empty.
    const viewName = this.gMainTabsService.getViewStackForActiveTab()?.currentViewName ?? '';
    return { name: this.mapViewName(viewName), query: {}, params: {}, path: '', hash: '', fullPath: '' };
  }

  mapViewName(viewName: string): string {
    // A view outside the table keeps its own name.
    return ROUTE_NAMES[viewName] ?? viewName;
  }

  resolve(): never {
    throw refusal('FakeRouterEmulator:resolve', 'router emulator');
  }

  go(): never {
    throw refusal('FakeRouterEmulator:go', 'router emulator');
  }
}

/** Stands in the router's place: tells the current route and refuses to navigate. */
export class FakeRouter {
  @inject(Navigation.RouterEmulator) readonly router!: FakeRouterEmulator;

  get currentRoute() {
    return this.router.currentRoute;
  }

  get current(): never {
    throw refusal('FakeRouter:current');
  }

  redirect(): never {
    throw refusal('FakeRouter:redirect');
  }

  resolve(): never {
    throw refusal('FakeRouter:resolve');
  }

  use(): never {
    throw refusal('FakeRouter:use');
  }

  /**
   * Rejects instead of throwing, so that a `catch` on the promise gets the error.
   */
  push(): Promise<never> {
    return Promise.reject(refusal('FakeRouter:push'));
  }

  reload(): Promise<never> {
    return Promise.reject(refusal('FakeRouter:reload'));
  }
}
