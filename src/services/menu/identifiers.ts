/*
 * Holds the keys of the menu services and their repository, with type-only imports, so that using
 * a key doesn't load the class behind it.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { MainMenuService } from './MainMenuService';
import type { MenuRepository } from './MenuRepository';
import type { MenuTreeService } from './MenuTreeService';

export const Menu = {
  MainMenuService: createServiceIdentifier<MainMenuService>('TKZ0026M01:MainMenuService'),
  MenuRepository: createServiceIdentifier<MenuRepository>('Menu:MenuRepository'),
  MenuTreeService: createServiceIdentifier<MenuTreeService>('Menu:MenuTreeService'),
};
