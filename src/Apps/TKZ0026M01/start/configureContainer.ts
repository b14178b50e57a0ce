import { routeLink } from '@/framework/components/routeLink';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { Navigation } from '@/services/navigation/identifiers';
import { installFirstComponents } from '../Component/UI/firstComponents';
import { configureServices } from './configureServices';
import { installToolkit } from './toolkit';
import { views } from './views';

/** The services, with the screens and all that templates rely on. */
export async function configureContainer(): Promise<Container> {
  const container = await configureServices();
  for (const view of views) container.get(Korvo.ViewRegistry).add(...view);
  container.get(Korvo.ComponentConfigService).use((app) => {
    installToolkit(app);
    app.directive('route', routeLink(container.get(Navigation.Router)));
    installFirstComponents(app);
  });
  return container;
}
