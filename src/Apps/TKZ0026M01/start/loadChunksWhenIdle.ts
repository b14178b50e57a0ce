import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { whenIdle } from '@/framework/utils/time/whenIdle';
import { homeProductsShown } from '@/services/home/homeProductsShown';
import { VirtualPageViewEvent } from '@/services/navigation/events';
import { ViewName } from '@/services/navigation/viewNames';

/** What the road of a customer needs, in the order of that road. Those that these need come with them. */
const EXPECTED = [
  'AfterHome',
  'Analytics',
  'SyneriseCommon',
  'Kit',
  'Rating',
  'Product',
  'Loyalty',
  'Cart',
  'Search',
  'Catalogue',
  'ProductPage',
  'Precart',
  'Account',
];

/** Nearly every visit opens these, and a tap should not wait for their code. */
const FIRST_SCREENS = [ViewName.PRODUCT_LIST, ViewName.SEARCH, ViewName.PRODUCT_SHOW];

/** The home page tells of itself again once its first sections are there. */
async function leavesHome(events: Events): Promise<void> {
  let viewName: string;
  do ({ viewName } = await events.waitFor(VirtualPageViewEvent, null));
  while (viewName === ViewName.HOME);
}

/** Once the first page is drawn, fetches one chunk after the other whenever nothing else goes on. */
export async function loadChunksWhenIdle(container: Container): Promise<void> {
  const events = container.get(Korvo.Events);
  const products = homeProductsShown(events);
  const { viewName } = await events.waitFor(VirtualPageViewEvent, null);
  // Whoever is somewhere else by then waits for no products.
  if (viewName === ViewName.HOME) await Promise.race([products, leavesHome(events)]);
  const loader = container.get(Korvo.AsyncContainerLoader);
  for (const name of EXPECTED) {
    await whenIdle();
    await loader.loadChunk(name);
    if (navigator.onLine) continue;
    await new Promise((resolve) => window.addEventListener('online', resolve, { once: true }));
    await loader.loadChunk(name);
  }
  for (const name of FIRST_SCREENS) {
    await whenIdle();
    await container.get(Korvo.ViewRegistry).fetchAhead(name);
  }
}
