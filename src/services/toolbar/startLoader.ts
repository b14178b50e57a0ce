/*
 * Binds the service that records API requests to its identifier in the container that is handed
 * in.
 */
import type { Container } from '@/framework/ioc';
import { ToolbarApiMonitorService } from './api/ToolbarApiMonitorService';
import { Toolbar } from './identifiers';

/** The first requests are recorded too. */
export function toolbarStartLoader(container: Container): void {
  container.bind(Toolbar.ToolbarApiMonitorService, ToolbarApiMonitorService);
}
