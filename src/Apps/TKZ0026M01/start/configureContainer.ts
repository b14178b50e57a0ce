import { routeLink } from '@/framework/components/routeLink';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { Navigation } from '@/services/navigation/identifiers';
import { installFirstComponents } from '../Component/UI/firstComponents';
import { configureServices } from './configureServices';
import { firstViews } from './firstViews';
import { loadToolkit } from './toolkit';

/** The services, with the screens and all that templates rely on. */
export async function configureContainer(): Promise<Container> {
  const [container, installToolkit] = await Promise.all([configureServices(), loadToolkit()]);
  const screens = container.get(Korvo.ViewRegistry);
  for (const view of firstViews) screens.add(...view);
  screens.addLater(async () => (await import('./views')).views);
  container.get(Korvo.ComponentConfigService).use((app) => {
    installToolkit(app);
    app.directive('route', routeLink(container.get(Navigation.Router)));
    installFirstComponents(app);
  });
  return container;
}
