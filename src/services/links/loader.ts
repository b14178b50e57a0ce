import type { Container } from '@/framework/ioc';
import { DeepLinkingService } from './DeepLinkingService';
import { Links } from './identifiers';
import { RouteResolverService } from './RouteResolverService';

/** Who opens which links stands in `start/appLinksLoader.ts`. */
export function linksLoader(container: Container): void {
  container.bind(Links.DeepLinkingService, DeepLinkingService);
  container.bind(Links.RouteResolverService, RouteResolverService);
}
