import type { Events } from '@/framework/events/Events';
import { HomeProductsShownEvent } from './events';

/** For whoever lets the home page's products go first, which a customer may have left meanwhile. */
export const homeProductsShown = (events: Events): Promise<unknown> =>
  events.waitFor(HomeProductsShownEvent).catch(() => undefined);
