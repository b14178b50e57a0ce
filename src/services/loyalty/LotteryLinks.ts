import { injectLater, type Later } from '@/framework/app/injectLater';
import { inject } from '@/framework/ioc';
import { Content } from '@/services/content/identifiers';
import type { LandingPageService } from '@/services/content/LandingPageService';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Customer } from '@/services/customer/identifiers';
import { Device } from '@/services/device/identifiers';
import type { InAppBrowserService } from '@/services/device/InAppBrowserService';
import { AppLinks } from '@/services/links/AppLinks';
import type { DeepLinkOptions, Opening } from '@/services/links/records';
import { TabNames } from '@/services/navigation/tabs';
import { Loyalty } from './identifiers';
import type { LotteryService } from './LotteryService';

/** The rewards game. Players are recognised by a token, so it opens through the service that has that. */
export class LotteryLinks extends AppLinks {
  @inject(Content.LandingPageService) readonly gLandingPageService!: LandingPageService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Device.InAppBrowserService) readonly gInAppBrowserService!: InAppBrowserService;
  @injectLater('Loyalty', Loyalty.LotteryService) readonly gLotteryService!: Later<LotteryService>;

  protected override findOpening(url: URL, options: DeepLinkOptions): Promise<Opening | null> | Opening | null {
    if (/^zuntqx:\/\/lottery([/?#]|$)/.test(url.href)) {
      return async () => (await this.gLotteryService.get()).openEnterGame();
    }
    return url.origin === this.gAppService.getConfig().links.gameUrl ? this.findGameOpening(url, options) : null;
  }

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
