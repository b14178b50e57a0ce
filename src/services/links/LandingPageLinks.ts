import { injectLater, type Later } from '@/framework/app/injectLater';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Cart } from '@/services/cart/identifiers';
import type { CartService } from '@/services/cart/CartService';
import type { ShareCartRepository } from '@/services/cart/share/ShareCartRepository';
import { Content } from '@/services/content/identifiers';
import type { LandingPageService } from '@/services/content/LandingPageService';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { AppLinks } from './AppLinks';
import type { DeepLinkOptions, Opening } from './records';

const GUIDE = /poradniki\/[\w-]+\/[\w-]+$/;
const ADD_VARIANTS = '/cart/add/variant/';
const SHARED_CART = '/carts/sharing/';
const OFFERS_FOR_YOU = [
  '/lp/promocje/oferta-wybrana-specjalnie-dla-ciebie',
  '/lp/oferta-wybrana-specjalnie-dla-ciebie',
  '/lp,oferta-wybrana-specjalnie-dla-ciebie',
];

/** Links that fill the cart, share a comparison, or show a guide, the customer's own offer or a partner's page. */
export class LandingPageLinks extends AppLinks {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @injectLater('Cart', Cart.CartService) readonly gCartService!: Later<CartService>;
  @injectLater('Cart', Cart.ShareCartRepository) readonly gShareCartRepository!: Later<ShareCartRepository>;
  @inject(Content.LandingPageService) readonly gLandingPageService!: LandingPageService;

  protected override findOpening(url: URL, { openDirectly, viewsOnly }: DeepLinkOptions): Opening | null {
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
    if (OFFERS_FOR_YOU.some((path) => pathname.startsWith(path))) {
      return () => this.activeStack.push(ViewName.LANDING_PAGE_INTERNAL, { htmlUrl: href, isOfferForYou: true });
    }
    if (pathname.startsWith(ADD_VARIANTS)) return () => this.addVariants(pathname.slice(ADD_VARIANTS.length));
    if (pathname.startsWith(SHARED_CART)) {
      return () => this.fillCart((cart) => cart.addSharedCartByHash(pathname.split('/').at(-1)!));
    }
    switch (pathname) {
      case '/koszyk/lista':
        return () => this.openCart(openDirectly);
      case '/cart/add-items':
      case '/add-items':
        return () => this.fillCart((cart) => this.addItems(cart, searchParams));
      case '/carts/add-items-by-url-share':
        return () => this.fillCart((cart) => cart.addSharedItemsToCart(url));
      case '/cart/add-item-with-transport':
        return () => this.addItemWithTransport(searchParams);
      case '/share-compare':
        return () => this.openSharedComparison(searchParams);
      default:
        return null;
    }
  }

  private openCart(keepLeftTab = false): Promise<void> {
    return this.openInTab(TabNames.TAB_CART, [], { keepLeftTab });
  }

  /** The cart opens in any case, so that the customer sees what is in it. */
  private async fillCart(fill: (cart: CartService) => Promise<unknown>): Promise<void> {
    try {
      await fill(await this.gCartService.get());
    } catch (error) {
      this.gLogger.warn('AppLinks', 'Cannot add item to card', error);
    }
    await this.openCart();
  }

  private async addItems(cart: CartService, query: URLSearchParams): Promise<void> {
    const withServices = query.get('product_id_and_services');
    const repository = await this.gShareCartRepository.get();
    const result = await repository.addItemsByUrlShare(
      withServices
        ? { product_id_and_services: withServices }
        : { product_id: query.get('product_id') ?? query.get('product_index') },
    );
    cart.tellOfFailure(result);
    await cart.refresh();
  }

  private async addVariants(list: string): Promise<void> {
    const ids = list.split(',').map(Number).filter(Boolean);
    if (ids.length === 0) return;
    await this.fillCart(async (cart) => {
      await cart.addToCartByIds(ids);
      await cart.refresh();
    });
  }

  private async addItemWithTransport(query: URLSearchParams): Promise<void> {
    const offerId = query.get('offerId');
    const transportType = query.get('transportType');
    if (!offerId || !transportType) return;
    const options = { isFromLink: true };
    await this.fillCart((cart) =>
      cart.addToCart({ offer: { id: Number(offerId) }, transport_type: transportType }, options),
    );
  }

  private async openSharedComparison(query: URLSearchParams): Promise<void> {
    const sharedComparison = { ids: query.get('id'), activeGroup: query.get('activeGroup') };
    const categories = this.gMainTabsService.getViewStackForTab(TabNames.TAB_CATEGORIES)!;
    await categories.push(ViewName.PRODUCT_SHARED_COMPARISON, { sharedComparison });
    await this.gMainTabsService.setActiveTab(TabNames.TAB_CATEGORIES);
  }
}
