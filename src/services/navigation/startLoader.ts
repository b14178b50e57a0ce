import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { FakeRouter, FakeRouterEmulator } from './FakeRouter';
import { Navigation } from './identifiers';
import { MainTabsService } from './MainTabsService';
import { MAIN_STACKS } from './tabs';

/** What the first frame is drawn with. */
export function navigationStartLoader(container: Container): void {
  container.bindInstance(Korvo.MainViewStacks, MAIN_STACKS);
  container.bind(Navigation.RouterEmulator, FakeRouterEmulator);
  container.bind(Navigation.Router, FakeRouter);
  container.bind(Navigation.MainTabsService, MainTabsService);
}
