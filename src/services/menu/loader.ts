import type { Container } from '@/framework/ioc';
import { Menu } from './identifiers';
import { MainMenuService } from './MainMenuService';
import { MenuTreeService } from './MenuTreeService';

export function menuLoader(container: Container): void {
  container.bind(Menu.MainMenuService, MainMenuService);
  container.bind(Menu.MenuTreeService, MenuTreeService);
}
