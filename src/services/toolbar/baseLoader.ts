/*
 * Binds the toolbar's service in the container under its identifier.
 */
import type { Container } from '@/framework/ioc';
import { Toolbar } from './identifiers';
import { ToolbarService } from './ToolbarService';

export function toolbarBaseLoader(container: Container): void {
  container.bind(Toolbar.ToolbarService, ToolbarService);
}
