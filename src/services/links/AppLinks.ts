import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { AppService } from '@/framework/app/AppService';
import type { ViewStackInstance } from '@/framework/navigation/ViewStackInstance';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import type { TabNames } from '@/services/navigation/tabs';
import type { ViewName } from '@/services/navigation/viewNames';
import { RegisterLinksEvent } from './events';
import { Links } from './identifiers';
import type { DeepLinkOptions, Opening } from './records';
import type { RouteResolverService } from './RouteResolverService';

/** The base of those who know one kind of links each. */
export abstract class AppLinks {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Links.RouteResolverService) readonly gRouteResolverService!: RouteResolverService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  /** What opens the link; nothing when it is another's. */
  protected abstract findOpening(url: URL, options: DeepLinkOptions): Promise<Opening | null> | Opening | null;

  @OnEvent(RegisterLinksEvent)
  registerLinks({ subscribe }: RegisterLinksEvent): void {
    subscribe((url, options) => this.findOpening(url, options));
  }

  /** Opens a link of this kind without asking the others. False when it is none. */
  async handleUrl(url: string, options: DeepLinkOptions = {}): Promise<boolean> {
    const open = await this.findOpening(new URL(url, this.gAppService.getConfig().baseUrl), options);
    await open?.();
    return open !== null;
  }

  /** What the customer has in front. Links open once there are tabs. */
  protected get activeStack(): ViewStackInstance {
    return this.gMainTabsService.getViewStackForActiveTab()!;
  }

  /** Leads to the tab, with the views on top of its first one. The tab left keeps its place only if told to. */
  protected async openInTab(
    tab: TabNames,
    views: { name: ViewName; params?: Record<string, unknown> }[] = [],
    { keepLeftTab = false } = {},
  ): Promise<void> {
    const stack = this.gMainTabsService.getViewStackForTab(tab)!;
    const left = stack.viewsParams.slice(1);
    if (views.length > 0) {
      // The customer may look at this tab, and goes from one page to the other, not by the first.
      await stack.insertPages(views, { animated: false });
      await stack.removeBelow((params) => left.includes(params));
    } else await stack.popTo(0, { animated: false });
    await this.gMainTabsService.setActiveTab(tab, !keepLeftTab);
  }
}
