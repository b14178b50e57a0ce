import { injectLater, type Later } from '@/framework/app/injectLater';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import { Content } from '@/services/content/identifiers';
import type { LandingPageService } from '@/services/content/LandingPageService';
import { Menu } from '@/services/menu/identifiers';
import type { MenuRepository } from '@/services/menu/MenuRepository';
import type { MenuNode } from '@/services/menu/records';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { ProductGQL } from '@/services/product/identifiers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import { Sellers } from '@/services/sellers/identifiers';
import type { MarketplaceSellerService } from '@/services/sellers/MarketplaceSellerService';
import { AppLinks } from './AppLinks';
import { Links } from './identifiers';
import type { OndrelPageResolverService } from './OndrelPageResolverService';
import type { DeepLinkOptions, Opening, ResolvedPage } from './records';
import { resetTokenOf } from './withoutResetToken';

/** These open in a browser. */
const BLACKLIST = ['/p/', '/zwroty'];
const TAG = 'WebLinks';
/** Milliseconds after which a look-up isn't made again: the customer has waited long enough. */
const LONGEST_REPEATED = 10_000;

type Params = ResolvedPage['params'];

/** Every other address of the shop, by what the platform says that it stands for. */
export class RouterLinks extends AppLinks {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Links.OndrelPageResolverService) readonly gOndrelPageResolverService!: OndrelPageResolverService;
  @inject(Content.LandingPageService) readonly gLandingPageService!: LandingPageService;
  @injectLater('Sellers', Sellers.MarketplaceSellerService)
  readonly gMarketplaceSellerService!: Later<MarketplaceSellerService>;
  @inject(Menu.MenuRepository) readonly gMenuRepository!: MenuRepository;
  @injectLater('Product', ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: Later<ProductGQLRepository>;

  /** Opens a link of the shop on top of what the customer sees. */
  async redirectToLink(link: string): Promise<void> {
    await this.handleUrl(link, { openDirectly: true });
  }

  protected override async findOpening(url: URL, options: DeepLinkOptions): Promise<Opening | null> {
    if (this.gRouteResolverService.isExternalUrl(url.href)) return null;
    // `ResetPasswordLinks` opens these, and their token must go nowhere else.
    if (resetTokenOf(url.pathname)) return null;
    if (BLACKLIST.some((path) => url.pathname.startsWith(path))) return null;

    // Nobody offers to try again: the customer would just be somewhere else.
    const end = Date.now() + LONGEST_REPEATED;
    const route = await repeatIfLost(
      () => this.gRouteResolverService.resolveRoute(url.href),
      () => Date.now() < end,
    );
    if (!route.route) return null;
    const page = this.gOndrelPageResolverService.resolvePage(route);
    if (page) return this.openingOf(page, url, options);
    this.gLogger.warn(TAG, `Unresolvable web link ${url.href}`);
    return null;
  }

  private openingOf(
    { name, params }: ResolvedPage,
    { href, pathname, hash }: URL,
    options: DeepLinkOptions,
  ): Opening | null {
    switch (name) {
      case 'Product:List':
        return () => this.openProductList(Number(params.categoryId), pathname, options);
      case 'Product:Show':
        return () => this.openProduct(Number(params.id), hash.slice(1), options);
      case 'Product:CustomList':
        return () => this.openCustomList(params, pathname, options);
      case 'Product:Category':
        return () => this.openCategoryGrid(Number(params.categoryId), pathname);
      case 'MarketPlace:ProductList':
        return () => this.openSellerList(Number(params.sellerId), pathname);
      case 'Content:LandingPage':
        return options.viewsOnly
          ? null
          : () => this.gLandingPageService.open(href, { title: '', staysInApp: true, manualLoaderManagement: true });
      default:
        this.gLogger.warn(TAG, `Unsupported page type ${name}`);
        return null;
    }
  }

  /** The path may name filters, which the list reads from its category's address. */
  private async openProductList(id: number, url: string, { openDirectly }: DeepLinkOptions): Promise<void> {
    const path = await this.findPath(id);
    // No path leads to the whole shop.
    const shown = path?.at(-1) ?? (path && (await this.gMenuRepository.getCategoryById(id)));
    const category = { id, name: path ? (shown?.name ?? '???') : undefined, url };
    const list = { name: ViewName.PRODUCT_LIST, params: { category } };
    if (openDirectly) return this.activeStack.push(list.name, list.params);

    // The way back leads through the menus above the category.
    const above = path?.slice(0, -1) ?? [];
    const menus = await Promise.all(above.map((menu) => this.gMenuRepository.getCategoryById(menu.id)));
    const views = menus
      .filter((menuItem) => menuItem !== null)
      .map((menuItem) => ({ name: ViewName.CATEGORY_MENU_ITEM, params: { menuItem } }));
    await this.openInTab(TabNames.TAB_CATEGORIES, [...views, list]);
  }

  private async openProduct(productId: number, anchor: string, { openDirectly }: DeepLinkOptions): Promise<void> {
    const { PRODUCT_ID } = ProductIdentifierType;
    const repository = await this.gProductGQLRepository.get();
    const loading = repository.getProductOffersByProduct(PRODUCT_ID, [productId], ['NAME']);
    // The page does without its name until it has loaded the product, and offers to try again.
    const productName = await loading.then(
      ([offer]) => offer?.name ?? '???',
      () => undefined,
    );
    const params = { productId, productName, anchor };
    if (openDirectly) return this.activeStack.push(ViewName.PRODUCT_SHOW, params);
    const views = [{ name: ViewName.PRODUCT_SHOW, params }];
    await this.openInTab(TabNames.TAB_CATEGORIES, views, { keepLeftTab: true });
  }

  private async openCustomList(
    { categoryId, id, productListId, menuItemName }: Params,
    url: string,
    { openDirectly }: DeepLinkOptions,
  ): Promise<void> {
    const category = {
      id: Number(categoryId ?? id ?? 0),
      productListId: Number(productListId),
      name: menuItemName || this.gTranslationService.translate('Product.CustomList.DefaultName'),
      url,
    };
    if (openDirectly) return this.activeStack.push(ViewName.PRODUCT_LIST, { category });
    await this.openInTab(TabNames.TAB_CATEGORIES, [{ name: ViewName.PRODUCT_LIST, params: { category } }]);
  }

  private async openCategoryGrid(categoryId: number, url: string): Promise<void> {
    const path = await this.findPath(categoryId);
    await this.activeStack.push(ViewName.CATEGORY_GRID, { categoryLink: path ? (path.at(-1)?.link ?? '') : url });
  }

  /** Null when it can't be had: the category's page opens all the same, and offers to try again. */
  private findPath(categoryId: number): Promise<MenuNode[] | null> {
    return this.gMenuRepository.getCategoryPath(categoryId).catch((error: unknown) => {
      this.gLogger.warn(TAG, 'Cannot load the category path', error);
      return null;
    });
  }

  private async openSellerList(sellerId: number, link: string): Promise<void> {
    const sellers = await this.gMarketplaceSellerService.get();
    await sellers.loadSeller(sellerId);
    const seller = sellers.getSeller(sellerId);
    await this.activeStack.push(ViewName.MARKETPLACE_PRODUCT_LIST, {
      searchQuery: seller?.name ?? '',
      seller: { ...seller, link },
    });
  }
}
