import type { Container } from '@/framework/ioc';
import { DeepLinkingService } from './DeepLinkingService';
import { Links } from './identifiers';
import { OndrelPageResolverService } from './OndrelPageResolverService';
import { RouteResolverService } from './RouteResolverService';
import { SearchTagService } from './SearchTagService';

/** Who opens which links stands in `start/appLinksLoader.ts`. */
export function linksLoader(container: Container): void {
  container.bind(Links.DeepLinkingService, DeepLinkingService);
  container.bind(Links.RouteResolverService, RouteResolverService);
  container.bind(Links.OndrelPageResolverService, OndrelPageResolverService);
  container.bind(Links.SearchTagService, SearchTagService);
}
