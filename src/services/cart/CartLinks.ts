import { injectLater, type Later } from '@/framework/app/injectLater';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { AppLinks } from '@/services/links/AppLinks';
import type { DeepLinkOptions, Opening } from '@/services/links/records';
import { TabNames } from '@/services/navigation/tabs';
import type { CartService } from './CartService';
import { Cart } from './identifiers';
import type { ShareCartRepository } from './share/ShareCartRepository';

const ADD_VARIANTS = '/cart/add/variant/';
const SHARED_CART = '/carts/sharing/';

/** Links that show the cart or fill it. The cart itself loads with the first of them. */
export class CartLinks extends AppLinks {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @injectLater('Cart', Cart.CartService) readonly gCartService!: Later<CartService>;
  @injectLater('Cart', Cart.ShareCartRepository) readonly gShareCartRepository!: Later<ShareCartRepository>;

  protected override findOpening(url: URL, { openDirectly, isRepeated }: DeepLinkOptions): Opening | null {
    if (this.gRouteResolverService.isExternalUrl(url.href)) return null;
    if (url.pathname === '/koszyk/lista') return () => this.openCart(openDirectly);
    const fill = this.findFilling(url);
    return fill && (isRepeated ? () => this.openCart() : fill);
  }

  private findFilling(url: URL): Opening | null {
    const { pathname, searchParams } = url;
    if (pathname.startsWith(ADD_VARIANTS)) return () => this.addVariants(pathname.slice(ADD_VARIANTS.length));
    if (pathname.startsWith(SHARED_CART)) {
      return () => this.fillCart((cart) => cart.addSharedCartByHash(pathname.split('/').at(-1)!));
    }
    switch (pathname) {
      case '/cart/add-items':
      case '/add-items':
        return () => this.fillCart((cart) => this.addItems(cart, searchParams));
      case '/carts/add-items-by-url-share':
        return () => this.fillCart((cart) => cart.addSharedItemsToCart(url));
      case '/cart/add-item-with-transport':
        return () => this.addItemWithTransport(searchParams);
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
    const options = { reloadAlerts: true, isFromLink: true };
    await this.fillCart((cart) =>
      cart.addToCart({ offer: { id: Number(offerId) }, transport_type: transportType }, options),
    );
  }
}
