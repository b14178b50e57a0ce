import type { Container } from '@/framework/ioc';
import { FakeRouter, FakeRouterEmulator } from './FakeRouter';
import { Navigation } from './identifiers';
import { MainTabsService } from './MainTabsService';

/** What the first frame is drawn with. */
export function navigationStartLoader(container: Container): void {
  container.bind(Navigation.RouterEmulator, FakeRouterEmulator);
  container.bind(Navigation.Router, FakeRouter);
  container.bind(Navigation.MainTabsService, MainTabsService);
}
