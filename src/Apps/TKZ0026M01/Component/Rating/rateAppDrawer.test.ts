/*
 * Checks when the customer is asked to rate the app. Each case writes what earlier starts would
 * have left in `localStorage`, starts the shop, pushes a view and triggers the navigation event.
 * The drawer's state must then match `opens`.
 */
import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { ViewStackNavigatedEvent } from '@/framework/navigation/events';
import { Navigation } from '@/services/navigation/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import { Rating } from '@/services/rating/identifiers';
import { startShop } from '../../start/testing/startShop';
import { installBaseComponents } from '../UI/baseComponents';
import { installFirstComponents } from '../UI/firstComponents';
import { installLaterComponents } from '../UI/laterComponents';
import RateAppDrawer from './RateAppDrawer.vue';

interface Case {
  is: string;
  opens: boolean;
  /** What earlier starts have stored. */
  duration?: number;
  /**
   * Starts before this one, so 3 makes the current start the fourth.
   */
  sessions?: number;
  /**
   * The day of the last request, without a time; noon is added when it is stored.
   */
  last?: string;
  voted?: boolean;
  now?: string;
  view?: ViewName;
  customer?: string;
  /**
   * Puts an element with `aria-modal` on the page, as an open drawer would.
   */
  hasDrawer?: boolean;
}

// Several cases stand on either side of a limit: 1200 seconds don't ask but 1201 do, and after a
// request on 31 January, 28 February is too early while 1 March is not.
it.each<Case>([
  { is: 'a new one', opens: false },
  { is: 'one at the fourth start', sessions: 3, opens: true },
  { is: 'one for twenty minutes', duration: 1200, opens: false },
  { is: 'one for longer', duration: 1201, opens: true },
  { is: 'one who has voted', sessions: 9, voted: true, opens: false },
  { is: 'one with many orders', customer: 'stala@example.test', opens: true },
  { is: 'one without orders', customer: 'anna@example.test', opens: false },
  { is: 'one who buys', sessions: 3, view: ViewName.CART_SUMMARY, opens: false },
  { is: 'one who looks at a drawer', sessions: 3, hasDrawer: true, opens: false },
  { is: 'one asked a calendar month ago', sessions: 9, last: '2026-01-31', now: '2026-02-28', opens: false },
  { is: 'one asked two calendar months ago', sessions: 9, last: '2026-01-31', now: '2026-03-01', opens: true },
])('asks $is: $opens', async ({ opens, customer, view = ViewName.PRODUCT_SHOW, now, hasDrawer, ...stored }) => {
  // Only `Date` is faked, so timers go on running while the test waits.
  if (now) vi.useFakeTimers({ toFake: ['Date'], now: new Date(`${now}T12:00:00`) });
  const { duration = 0, sessions = 0, voted = false, last } = stored;
  // Written before the shop starts, as it stands for earlier starts. A case without `last` leaves
  // it undefined, and no key is stored for it.
  for (const [key, value] of Object.entries({ duration, sessions, voted, last: last && `${last}T12:00:00` }))
    if (value !== undefined) localStorage.setItem(`rate-app-service-${key}`, JSON.stringify(value));
  const { container, events, requests } = await startShop({ chunks: ['Rating'], customer });
  const { state } = container.get(Rating.RateAppService);
  const drawer = document.body.appendChild(document.createElement('div'));
  if (hasDrawer) drawer.setAttribute('aria-modal', 'true');

  mountComponent(RateAppDrawer, {
    container,
    install(app) {
      for (const install of [installFirstComponents, installBaseComponents, installLaterComponents]) install(app);
    },
  });
  const asksForOrders = () => requests.some((request) => request.includes('/customers/orders/list'));
  // A case with a customer waits here until the orders have been asked for, so that the navigation
  // comes after that request. Without a customer the poll passes at the first look.
  await expect.poll(asksForOrders).toBe(Boolean(customer));
  await container.get(Navigation.MainTabsService).getViewStackForActiveTab()!.push(view);
  await events.trigger(ViewStackNavigatedEvent);
  await expect.poll(() => state.isRateAppDrawerActive).toBe(opens);
  // Left in place, it would still be on the page for the cases that follow.
  drawer.remove();
  vi.useRealTimers();
});
