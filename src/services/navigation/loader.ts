/*
 * Binds the restart and page view services to their keys; the container must have the tabs service
 * for them to work.
 */
import type { Container } from '@/framework/ioc';
import { Navigation } from './identifiers';
import { RestartService } from './RestartService';
import { VirtualPageViewService } from './VirtualPageViewService';

export function navigationLoader(container: Container): void {
  container.bind(Navigation.RestartService, RestartService);
  container.bind(Navigation.VirtualPageViewService, VirtualPageViewService);
}
