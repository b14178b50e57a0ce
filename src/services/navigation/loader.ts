import type { Container } from '@/framework/ioc';
import { FakeRouter, FakeRouterEmulator } from './FakeRouter';
import { Navigation } from './identifiers';
import { MainTabsService } from './MainTabsService';
import { VirtualPageViewService } from './VirtualPageViewService';

export function navigationLoader(container: Container): void {
  container.bind(Navigation.RouterEmulator, FakeRouterEmulator);
  container.bind(Navigation.Router, FakeRouter);
  container.bind(Navigation.MainTabsService, MainTabsService);
  container.bind(Navigation.VirtualPageViewService, VirtualPageViewService);
}
