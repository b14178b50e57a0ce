import type { Container } from '@/framework/ioc';
import { AccountLinks } from './AccountLinks';
import { DeepLinkingService } from './DeepLinkingService';
import { Links } from './identifiers';
import { InternalLinks } from './InternalLinks';
import { LandingPageLinks } from './LandingPageLinks';
import { OndrelPageResolverService } from './OndrelPageResolverService';
import { PendingHelpCenterLinks } from './PendingHelpCenterLinks';
import { RouteResolverService } from './RouteResolverService';
import { RouterLinks } from './RouterLinks';
import { SearchTagService } from './SearchTagService';

export function linksLoader(container: Container): void {
  container.bind(Links.DeepLinkingService, DeepLinkingService);
  container.bind(Links.RouteResolverService, RouteResolverService);
  container.bind(Links.OndrelPageResolverService, OndrelPageResolverService);
  container.bind(Links.SearchTagService, SearchTagService);
  // A link is offered to these in this order.
  container.bind(Links.InternalLinks, InternalLinks);
  container.bind(Links.AccountLinks, AccountLinks);
  container.bind(Links.HelpCenterLinks, PendingHelpCenterLinks);
  container.bind(Links.LandingPageLinks, LandingPageLinks);
  container.bind(Links.RouterLinks, RouterLinks);
}
