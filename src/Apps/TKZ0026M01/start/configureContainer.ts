import type { ChunkMap } from '@/framework/app/AsyncContainerLoader';
import { routeLink } from '@/framework/components/routeLink';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import type { View } from '@/framework/navigation/ViewRegistry';
import { Navigation } from '@/services/navigation/identifiers';
import { installFirstComponents } from '../Component/UI/firstComponents';
import { configureServices } from './configureServices';
import { firstViews } from './firstViews';
import { loadToolkit } from './toolkit';

/** What the application opens, beside the first screens. */
export interface Screens {
  loadViews: () => Promise<View[]>;
  /** All that the table names; without them, today's. */
  chunks?: ChunkMap;
}

const SCREENS_OF_TODAY: Screens = { loadViews: async () => (await import('./views')).views };

/** The services, with the screens and all that templates rely on. */
export async function configureContainer({ loadViews, chunks } = SCREENS_OF_TODAY): Promise<Container> {
  const [container, installToolkit] = await Promise.all([configureServices(chunks), loadToolkit()]);
  const screens = container.get(Korvo.ViewRegistry);
  for (const view of firstViews) screens.add(...view);
  screens.addLater(loadViews);
  container.get(Korvo.ComponentConfigService).use((app) => {
    installToolkit(app);
    app.directive('route', routeLink(container.get(Navigation.Router)));
    installFirstComponents(app);
  });
  return container;
}
