import { inject } from '@/framework/ioc';
import { Content } from '@/services/content/identifiers';
import type { LandingPageService } from '@/services/content/LandingPageService';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { AppLinks } from './AppLinks';
import { Links } from './identifiers';
import type { DeepLinkOptions, Opening } from './records';

const GUIDE = /poradniki\/[\w-]+\/[\w-]+$/;
const OFFERS_FOR_YOU = [
  '/lp/promocje/oferta-wybrana-specjalnie-dla-ciebie',
  '/lp/oferta-wybrana-specjalnie-dla-ciebie',
  '/lp,oferta-wybrana-specjalnie-dla-ciebie',
];

/** Links that share a comparison, or show a guide, the customer's own offer or a partner's page. */
export class LandingPageLinks extends AppLinks {
  @inject(Content.LandingPageService) readonly gLandingPageService!: LandingPageService;
  @inject(Links.CartLinks) readonly gCartLinks!: AppLinks;

  /** Landing pages also have links that fill the cart. */
  override async handleUrl(url: string, options?: DeepLinkOptions): Promise<boolean> {
    return (await super.handleUrl(url, options)) || this.gCartLinks.handleUrl(url, options);
  }

  protected override findOpening(url: URL, { viewsOnly }: DeepLinkOptions): Opening | null {
    const { href, host, pathname, searchParams } = url;
    if (this.gAppService.getConfig().links.browserHosts.includes(host)) {
      if (viewsOnly) return null;
      const browser = { title: host, forceInAppBrowser: true, manualLoaderManagement: true };
      return () => this.gLandingPageService.open(href, browser);
    }
    if (this.gRouteResolverService.isExternalUrl(href)) return null;

    if (GUIDE.test(pathname) && !pathname.includes('redakcja')) {
      return () => this.activeStack.push(ViewName.GUIDE_PAGE, { guidePath: pathname });
    }
    if (!/%2f|%5c/i.test(pathname) && OFFERS_FOR_YOU.some((path) => pathname.startsWith(path))) {
      return () => this.activeStack.push(ViewName.LANDING_PAGE_INTERNAL, { htmlUrl: href, isOfferForYou: true });
    }
    return pathname === '/share-compare' ? () => this.openSharedComparison(searchParams) : null;
  }

  private async openSharedComparison(query: URLSearchParams): Promise<void> {
    const sharedComparison = { ids: query.get('id'), activeGroup: query.get('activeGroup') };
    const categories = this.gMainTabsService.getViewStackForTab(TabNames.TAB_CATEGORIES)!;
    await categories.push(ViewName.PRODUCT_SHARED_COMPARISON, { sharedComparison });
    await this.gMainTabsService.setActiveTab(TabNames.TAB_CATEGORIES);
  }
}
