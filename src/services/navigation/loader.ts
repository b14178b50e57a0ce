import type { Container } from '@/framework/ioc';
import { Navigation } from './identifiers';
import { VirtualPageViewService } from './VirtualPageViewService';

export function navigationLoader(container: Container): void {
  container.bind(Navigation.VirtualPageViewService, VirtualPageViewService);
}
