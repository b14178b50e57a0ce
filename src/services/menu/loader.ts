/*
 * Binds `MainMenuService` alone; the `MenuRepository` it injects has to be bound elsewhere.
 */
import type { Container } from '@/framework/ioc';
import { Menu } from './identifiers';
import { MainMenuService } from './MainMenuService';

export function menuLoader(container: Container): void {
  container.bind(Menu.MainMenuService, MainMenuService);
}
