import { createServiceIdentifier } from '@/framework/ioc';
import type { AccountLinks } from './AccountLinks';
import type { AppLinks } from './AppLinks';
import type { DeepLinkingService } from './DeepLinkingService';
import type { InternalLinks } from './InternalLinks';
import type { LandingPageLinks } from './LandingPageLinks';
import type { OndrelPageResolverService } from './OndrelPageResolverService';
import type { RouteResolverService } from './RouteResolverService';
import type { RouterLinks } from './RouterLinks';
import type { SearchTagService } from './SearchTagService';

export const Links = {
  AccountLinks: createServiceIdentifier<AccountLinks>('TKZ0026M01:AccountLinks'),
  DeepLinkingService: createServiceIdentifier<DeepLinkingService>('TKZ0026M01:DeepLinkingService'),
  InternalLinks: createServiceIdentifier<InternalLinks>('TKZ0026M01:InternalLinks'),
  LandingPageLinks: createServiceIdentifier<LandingPageLinks>('TKZ0026M01:LandingPageLinks'),
  OndrelPageResolverService: createServiceIdentifier<OndrelPageResolverService>('Ondrel:OndrelPageResolverService'),
  RouterLinks: createServiceIdentifier<RouterLinks>('TKZ0026M01:RouterLinks'),
  RouteResolverService: createServiceIdentifier<RouteResolverService>('Korvo:RouteResolverService'),
  SearchTagService: createServiceIdentifier<SearchTagService>('TKZ0026M01:SearchTagService'),

  // Of the areas that these links open.
  CartLinks: createServiceIdentifier<AppLinks>('TKZ0026M01:CartLinks'),
  HelpCenterLinks: createServiceIdentifier<AppLinks>('TKZ0026M01:HelpCenterLinks'),
  LotteryLinks: createServiceIdentifier<AppLinks>('TKZ0026M01:LotteryLinks'),
  ResetPasswordLinks: createServiceIdentifier<AppLinks>('TKZ0026M01:ResetPasswordLinks'),
};
