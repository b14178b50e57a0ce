/*
 * Translates each virtual page view into what a tracking script expects of a real page: an
 * address, data attributes on the body, meta tags and a title. Once the page is described, the
 * visit goes to analytics and is published inside the app. It is also held as unsent until the
 * sender is enabled and ready, and a later event can then deliver it. Zones are held back from the
 * start of a view and released by the handler of the published visit, or here on failure.
 */
import type { AppService } from '@/framework/app/AppService';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Analytics } from '@/services/analytics/identifiers';
import type { HarvesterAnalyticsService } from '@/services/analytics/listeners/HarvesterAnalyticsService';
import { OneTrustReadyEvent } from '@/services/cookies/events';
import { UserLoggedOutEvent } from '@/services/customer/events';
import { Menu } from '@/services/menu/identifiers';
import type { MenuTreeService } from '@/services/menu/MenuTreeService';
import { VirtualPageViewEvent } from '@/services/navigation/events';
import { ViewName } from '@/services/navigation/viewNames';
import { SDK } from '@/services/sdk/identifiers';
import type { SDKRuntimeService } from '@/services/sdk/zones/SDKRuntimeService';
import { PageVisitedEvent, SDKReadyEvent } from './events';
import { Synerise } from './identifiers';
import { PageTags } from './PageTags';
import type { SyneriseSendEventController } from './SyneriseSendEventController';

const TAG = 'SynerisePageViewService';

const PAGE_CATEGORIES: Record<string, string | undefined> = {
  [ViewName.PRODUCT_SHOW]: 'KP',
  [ViewName.PRODUCT_LIST]: 'Listing',
  [ViewName.MARKETPLACE_PRODUCT_LIST]: 'Listing',
  [ViewName.HOME]: 'SG',
  [ViewName.CART]: 'Cart',
  [ViewName.CART_ADDRESS_FORM]: 'AddressForm',
  [ViewName.CART_TRANSPORT]: 'Transport',
  [ViewName.CART_PAYMENT]: 'Payment',
  [ViewName.CART_DELIVERY]: 'Delivery',
  [ViewName.ACCOUNT_ORDER]: 'Order',
  [ViewName.SEARCH]: 'Search',
  [ViewName.CATEGORY_MENU_ITEM]: 'Kategoria',
  [ViewName.ACCOUNT]: 'Account',
  [ViewName.ACCOUNT_DISCOUNT_COUPONS]: 'Coupons',
  [ViewName.ACCOUNT_COMPARISON]: 'Compare',
  [ViewName.ACCOUNT_WISHLIST]: 'Favourite',
};

/** Makes each screen look like a page of the web to the tracking script, which answers a visit by filling zones. */
export class SynerisePageViewService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Analytics.HarvesterAnalyticsService) readonly gHarvesterAnalyticsService!: HarvesterAnalyticsService;
  @inject(Menu.MenuTreeService) readonly gMenuTreeService!: MenuTreeService;
  @inject(SDK.SDKRuntimeService) readonly gSDKRuntimeService!: SDKRuntimeService;
  @inject(Synerise.SyneriseSendEventController) readonly gSender!: SyneriseSendEventController;

  private readonly fTags = new PageTags();
  /** The screen in front, while the script hasn't been told of it. Earlier ones are never told. */
  private fUnsent: { host: string; location: string; path: string } | null = null;

  get baseUrl(): string {
    return this.gAppService.getConfig().baseUrl;
  }

  getUrl({ viewName, context }: Pick<VirtualPageViewEvent, 'viewName' | 'context'>): URL {
    const { category, offer } = (context?.additionalData ?? {}) as Record<string, { url?: string; link?: string }>;
    // Only product lists and product pages have an address of their own. Without one, the name of
    // the view serves as the path.
    const own = viewName === ViewName.PRODUCT_LIST ? category?.url : viewName === ViewName.PRODUCT_SHOW && offer?.link;
    // For example, a link "/p/lamp" gives "/mobile/p/lamp", and a view named "ACCOUNT:ORDER" gives
    // "/mobile/account/order".
    const path = own ? own.replace(/^\//, '') : viewName.toLowerCase().replaceAll(':', '/');
    return new URL(`/mobile/${path}`, this.baseUrl);
  }

  getPageCategory(viewName: string): string {
    return PAGE_CATEGORIES[viewName] ?? 'Unknown';
  }

  @OnEvent(VirtualPageViewEvent)
  async onVirtualPageView(event: VirtualPageViewEvent): Promise<void> {
    // Must come before the visit is published, since the handler of PageVisitedEvent sets the
    // state back to true.
    this.gSDKRuntimeService.setPageReadyState(false);
    try {
      const url = this.getUrl(event);
      const { htmlUrl } = event.viewParams;
      // A screen that shows an HTML page reports that page's address without "app.html"; other
      // screens report their full URL.
      const path = typeof htmlUrl === 'string' ? htmlUrl.replace('app.html', '') : url.href;
      // The tags have to describe the new screen before anyone hears of the visit, because scripts
      // read them in response to it.
      this.describePage(event, url, path);
      this.gHarvesterAnalyticsService.pageView(event, url.href);
      this.gEvents.publish(PageVisitedEvent, { ...event, path, url: url.href });
      this.fUnsent = { host: url.host, location: url.pathname, path };
    } catch (error) {
      this.gLogger.error(`${TAG}::onVirtualPageView`, 'Could not handle VirtualPageViewEvent', error);
      // Nobody else would release the zones that wait for this page.
      return this.gSDKRuntimeService.setPageReadyState(true);
    }
    // Does nothing while the script isn't ready; SDKReadyEvent or OneTrustReadyEvent then calls
    // the same method again.
    await this.sendSynerisePageVisit();
  }

  @OnEvent(SDKReadyEvent)
  @OnEvent(OneTrustReadyEvent)
  async sendSynerisePageVisit(): Promise<void> {
    const visit = this.fUnsent;
    if (!visit || !this.gSender.isEnabled || !this.gSender.isReady) return;
    // Cleared before the await, so that a second event arriving meanwhile doesn't send the same
    // visit twice. The price is that a failed visit isn't tried again.
    this.fUnsent = null;
    try {
      // The assertions rely on the isReady check above; should a member be missing after all, the
      // catch turns the error into a warning.
      await window.SR!.event!.pageVisit(visit);
      // Asked for only after the visit has been accepted, since the content depends on the page
      // just reported.
      window.SR!.dynamicContent.get();
      this.gLogger.info(`${TAG}::sendSynerisePageVisit`, 'Synerise page visit', JSON.stringify(visit));
    } catch (error) {
      this.gLogger.warn(`${TAG}::sendSynerisePageVisit`, 'Cannot send the page visit', error);
    }
  }

  @OnEvent(UserLoggedOutEvent)
  resetAllSyneriseParams(): void {
    this.fTags.empty();
  }

  private describePage({ viewName, context }: VirtualPageViewEvent, url: URL, path: string): void {
    const { siteName } = this.gAppService.getConfig().analytics;
    const params = (context?.additionalParams ?? {}) as Record<string, string | undefined>;
    const pagecategory = this.getPageCategory(viewName);
    // Other screens get an empty tree, so a menu left in state from an earlier list doesn't end up
    // in their tags.
    const tree = pagecategory === 'Listing' ? this.gMenuTreeService.state.tree : [];
    // Entries with no products, or with no known count, are left out of the category path.
    const filled = tree.filter(({ product_count: count }) => (count ?? 0) > 0);

    Object.assign(document.body.dataset, { location: url.href, pagecategory, path });
    // The order is deliberate: the parameters of the screen may replace the category from the
    // menu, but not the entries below them. An image address that doesn't start with "https"
    // leaves the secure tag empty.
    this.fTags.show(viewName, {
      'product:category': tree.at(-1)?.name,
      ...params,
      'product:categoryPage': filled.map(({ name }) => name).join(' > '),
      'og:url': url.href,
      'og:type': viewName === ViewName.PRODUCT_SHOW ? 'product' : 'website',
      'og:image:secure_url': params['og:image']?.startsWith('https') ? params['og:image'] : '',
      'og:site_name': siteName,
    });
    // Screen readers announce the title, so the page is never without one.
    document.title = params['og:title'] || siteName;
  }
}
