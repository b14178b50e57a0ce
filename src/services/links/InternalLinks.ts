import { injectLater, type Later } from '@/framework/app/injectLater';
import { inject } from '@/framework/ioc';
import { Content } from '@/services/content/identifiers';
import type { LandingPageService } from '@/services/content/LandingPageService';
import { Customer } from '@/services/customer/identifiers';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Loyalty } from '@/services/loyalty/identifiers';
import type { LotteryService } from '@/services/loyalty/LotteryService';
import { Device } from '@/services/device/identifiers';
import type { InAppBrowserService } from '@/services/device/InAppBrowserService';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { AppLinks } from './AppLinks';
import type { DeepLinkingService } from './DeepLinkingService';
import { Links } from './identifiers';
import type { DeepLinkOptions, Opening } from './records';

/** "zuntqx://open/https%3A%2F%2F…" wraps any other link. */
const CUSTOM_SCHEMA_URL = /^zuntqx:\/\/([^/?#]*)\/?(.*)/;

/** The home page, the application's own scheme and the rewards game. */
export class InternalLinks extends AppLinks {
  @inject(Links.DeepLinkingService) readonly gDeepLinkingService!: DeepLinkingService;
  @inject(Content.LandingPageService) readonly gLandingPageService!: LandingPageService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @injectLater('Loyalty', Loyalty.LotteryService) readonly gLotteryService!: Later<LotteryService>;
  @inject(Device.InAppBrowserService) readonly gInAppBrowserService!: InAppBrowserService;

  protected override findOpening(url: URL, options: DeepLinkOptions): Promise<Opening | null> | Opening | null {
    const schemaUrl = CUSTOM_SCHEMA_URL.exec(url.href);
    if (schemaUrl) return this.findSchemaOpening(schemaUrl[1], schemaUrl[2]);
    if (url.origin === this.gAppService.getConfig().links.gameUrl) return this.findGameOpening(url, options);
    if (url.pathname !== '/' || this.gRouteResolverService.isExternalUrl(url.href)) return null;
    return () => (options.openDirectly ? this.activeStack.push(ViewName.HOME) : this.openInTab(TabNames.TAB_HOME));
  }

  private findSchemaOpening(host: string, rest: string): Opening | null {
    switch (host) {
      case 'home':
        return () => this.openInTab(TabNames.TAB_HOME);
      case 'lottery':
        return async () => (await this.gLotteryService.get()).openEnterGame();
      case 'open':
        return () => this.gDeepLinkingService.handleUrl(decodeURIComponent(rest));
      default:
        return null;
    }
  }

  /** Players are recognised by a token, so the game and the rewards open through the service that has it. */
  private async findGameOpening(
    { href, pathname, hash }: URL,
    { viewsOnly }: DeepLinkOptions,
  ): Promise<Opening | null> {
    const lottery = await this.gLotteryService.get();
    await lottery.loadSwitch();
    if (!lottery.isLotteryEnabled || this.gInAppBrowserService.isBrowserOpen) return null;
    if (pathname.startsWith('/wezudzial')) {
      if (!this.gCustomerService.isLoggedIn) return () => this.openInTab(TabNames.TAB_ACCOUNT);
      return () => (hash === '#mojenagrody' ? lottery.openRewards() : lottery.openEnterGame());
    }
    if (viewsOnly || !pathname.startsWith('/formualrz-laureata')) return null;
    return () => this.gLandingPageService.open(href, { forceInAppBrowser: true, manualLoaderManagement: true });
  }
}
