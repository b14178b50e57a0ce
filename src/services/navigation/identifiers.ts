/*
 * Ties each navigation service's type to the key under which the container holds it. The classes
 * are imported as types only, so using a key doesn't load the code of the service behind it.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { FakeRouter, FakeRouterEmulator } from './FakeRouter';
import type { MainTabsService } from './MainTabsService';
import type { RestartService } from './RestartService';
import type { VirtualPageViewService } from './VirtualPageViewService';

export const Navigation = {
  MainTabsService: createServiceIdentifier<MainTabsService>('TKZ0026M01:MainTabsService'),
  RestartService: createServiceIdentifier<RestartService>('TKZ0026M01:RestartService'),
  Router: createServiceIdentifier<FakeRouter>('Korvo:Router'),
  RouterEmulator: createServiceIdentifier<FakeRouterEmulator>('TKZ0026M01:FakeRouterEmulator'),
  VirtualPageViewService: createServiceIdentifier<VirtualPageViewService>('TKZ0026M01:VirtualPageViewService'),
};
