/*
 * Opens what a page script asks for, in the application's own tabs and view stacks. A target with
 * an address is resolved to a route first, and the page behind that route picks the handler; a
 * target without one is picked by its name and id. The handlers turn route or id into view
 * parameters and push them on a stack, while addresses that match no known page go to the landing
 * pages or the file download. Anything thrown on the way is caught in one place, logged, and
 * replaced by a translated message.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Content } from '@/services/content/identifiers';
import type { LandingPageService } from '@/services/content/LandingPageService';
import { Device } from '@/services/device/identifiers';
import { MobileFileService } from '@/services/device/files/MobileFileService';
import { Links } from '@/services/links/identifiers';
import type { OndrelPageResolverService } from '@/services/links/OndrelPageResolverService';
import type { ResolvedRoute } from '@/services/links/records';
import type { RouteResolverService } from '@/services/links/RouteResolverService';
import { Menu } from '@/services/menu/identifiers';
import type { MainMenuService } from '@/services/menu/MainMenuService';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import type { SDKViewTarget } from '../records';

type Id = SDKViewTarget['id'];

/**
 * Stands in for a list or category whose name neither the route nor the menu gives.
 */
const UNKNOWN_NAME = '???';

/** What `Korvo.openView` does. */
export class SDKMobileViewService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Content.LandingPageService) readonly gLandingPageService!: LandingPageService;
  @inject(Device.MobileFileService) readonly gFileService!: MobileFileService;
  @inject(Links.OndrelPageResolverService) readonly gPageResolverService!: OndrelPageResolverService;
  @inject(Links.RouteResolverService) readonly gRouteResolverService!: RouteResolverService;
  @inject(Menu.MainMenuService) readonly gMainMenuService!: MainMenuService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  /** Completes when the target is open. It fails with a message that the script may show. */
  async openView(target: SDKViewTarget): Promise<void> {
    try {
      // The await keeps a rejected promise inside this try; returned bare, it would pass the catch
      // by.
      await this.open(target);
    } catch (error) {
      this.gLogger.error('SDKMobileViewService.openView - cannot handle view', error);
      // The script sees only the translated text; the reason given to fail() stays in the log and
      // in the cause.
      throw new Error(this.gTranslationService.translate('Common.SDKMobile.View.Error'), { cause: error });
    }
  }

  private async open({ name, id, href, openInCurrentView }: SDKViewTarget): Promise<unknown> {
    const openPage = (address: string) => this.gLandingPageService.open(address, { title: '' }, openInCurrentView);
    // Another site's path says nothing of the shop's pages.
    if (href && this.gRouteResolverService.isExternalUrl(href)) return openPage(href);

    const route = href ? await this.gRouteResolverService.resolveRoute(href) : undefined;
    // With a route, the resolved page decides and the target's name is ignored. A route that no
    // page claims gives undefined here and ends in the default case.
    switch (route ? this.gPageResolverService.resolvePage(route)?.name : name) {
      case ViewName.PRODUCT_SHOW:
        return this.handleProductShow(route, id);
      case ViewName.CUSTOM_LIST:
        return this.handleCustomList(route, id);
      case ViewName.PRODUCT_LIST:
        return this.handleProductList(route, id);
      case ViewName.CART:
        return this.handleCartIndex();
      case ViewName.LANDING_PAGE_INTERNAL:
        return openPage(href ?? fail('openView - missing href'));
      default:
        return this.handleHref(href ?? fail('openView - Unexpected view name'));
    }
  }

  private async handleProductShow(route: ResolvedRoute | undefined, id: Id): Promise<void> {
    // Number() turns a missing id into NaN, and || refuses NaN and 0 alike: '9018' becomes 9018,
    // while no route and no id fails.
    const productId = Number(route?.source_id ?? id) || fail('handleProductShow - missing viewParams and productId');
    await this.gMainTabsService.getViewStackForActiveTab()?.push(ViewName.PRODUCT_SHOW, { productId });
  }

  private async handleCustomList(route: ResolvedRoute | undefined, id: Id): Promise<void> {
    if (!route && !id) fail('handleCustomList - missing resolvedRoute and categoryId');
    // The defaults cover a route without a dynamic menu, which gives list 0 and the placeholder
    // name.
    const { product_list_id: listId = 0, menu_item_name: name = UNKNOWN_NAME } = route?.dynamic_menu ?? {};
    // A route wins over the id. '/hity-cenowe' gives list 703 with its own url, whereas a bare id
    // gets a general translated name and no url.
    const category = route
      ? { url: pathOf(route), productListId: Number(listId), name }
      : { productListId: Number(id), name: this.gTranslationService.translate('Product.CustomList.DefaultName') };
    await this.gMainTabsService.getViewStackForActiveTab()?.push(ViewName.PRODUCT_LIST, { category });
  }

  private async handleProductList(route: ResolvedRoute | undefined, id: Id): Promise<void> {
    const wanted = Number(route?.source_id ?? id) || fail('handleProductList - missing resolvedRoute and categoryId');
    const found = await this.gMainMenuService.getCategoryById(wanted);
    // The requested path comes before the menu's link, so the view keeps the address that the
    // script named. A category that the menu doesn't know still opens, under the wanted id.
    const url = route ? pathOf(route) : (found?.link ?? '#');
    const category = { id: found?.id ?? wanted, name: found?.name ?? UNKNOWN_NAME, url };
    // The view goes on the stack of the categories tab, whichever tab is active, and before the
    // switch, so the tab comes up with it in place.
    await this.gMainTabsService.getViewStackForTab(TabNames.TAB_CATEGORIES)?.push(ViewName.PRODUCT_LIST, { category });
    await this.showTab(TabNames.TAB_CATEGORIES);
  }

  private async handleCartIndex(): Promise<void> {
    await this.gMainTabsService.getViewStackForTab(TabNames.TAB_CART)?.popTo(0);
    await this.showTab(TabNames.TAB_CART);
  }

  private async handleHref(href: string): Promise<void> {
    // The extension check is a static method, so the class must be imported as a value and not as
    // a type.
    if (MobileFileService.getFileExtensionFromPath(href) === 'pdf') this.gFileService.downloadPdfFile(href);
    else await this.gLandingPageService.openViewByUrl(href);
  }

  /** The campaign's page stays where it is, to come back to. */
  private showTab(tab: TabNames): Promise<void> {
    return this.gMainTabsService.setActiveTab(tab, false);
  }
}

function pathOf({ request_data }: ResolvedRoute): string {
  // The slash is added here: 'hity-cenowe' becomes '/hity-cenowe', and a route without a path
  // becomes '/'.
  return `/${request_data?.path ?? ''}`;
}

/**
 * Returning never lets a call stand to the right of ?? or || without widening the type of the
 * value.
 */
function fail(reason: string): never {
  throw new Error(`SDKMobileViewService.${reason}`);
}
