import { ApiError } from '@/api/ApiError';
import { injectLater, type Later } from '@/framework/app/injectLater';
import { inject } from '@/framework/ioc';
import { Address } from '@/services/address/identifiers';
import type { CartAddressService } from '@/services/address/CartAddressService';
import type { Offer, OfferSeller } from '@/services/product/records';
import type { CheckoutPromoCodesService } from '@/services/promotions/CheckoutPromoCodesService';
import { Promotions } from '@/services/promotions/identifiers';
import { CartExtras } from './CartExtras';
import { offerOf } from './lines/cartLines';
import { ApiVersion, CartErrorCode } from './constants';
import { AddedToCartEvent, AddToCartTrackingEvent } from './events';
import { Cart } from './identifiers';
import type { MarketPlaceCartRepository } from './MarketPlaceCartRepository';
import type { AddedSet, AddToCartRequest, AddToCartResponse, CartElement, CartIndex, ShareResult } from './records';
import { ADDING_FAILED, isShareRefused, wordsOf } from './refusals/refusals';
import { isSoldBySeller, marketplaceSellerOf } from './lines/sellers';
import type { ShareCartRepository } from './share/ShareCartRepository';

export interface AddToCartOptions {
  reloadCart?: boolean;
  /** The alerts of the page in front too. */
  reloadAlerts?: boolean;
  /** A link is followed also while the cart is busy. */
  isFromLink?: boolean;
}

/**
 * The cart that screens read and change. It is built in layers: `CartState` (what it holds), `CartLoading`,
 * `CartExtras` (services and checks), and here its lines. A write that answers false has changed nothing that
 * the caller may announce; one that comes while the cart is busy is such a write.
 */
export class CartService extends CartExtras {
  @inject(Cart.MarketPlaceCartRepository) readonly gMarketPlaceCartRepository!: MarketPlaceCartRepository;
  @inject(Cart.ShareCartRepository) readonly gShareCartRepository!: ShareCartRepository;
  @inject(Promotions.CheckoutPromoCodesService) readonly gPromoCodesService!: CheckoutPromoCodesService;
  @injectLater('Address', Address.CartAddressService) readonly gCartAddressService!: Later<CartAddressService>;

  /** Fails when the offer was refused, after the customer has been told why. */
  async addToCart(request: AddToCartRequest, options: AddToCartOptions = {}): Promise<boolean> {
    const { reloadCart = true, reloadAlerts = false, isFromLink } = options;
    if (this.state.isBusy && !isFromLink) return false;
    return this.whileBusy(async () => {
      try {
        const added = await this.requestAddToCart(request);
        if (this.isAddItemsSetType(added)) {
          this.patchState({ itemHash: added.hashes, separatedItems: added.separated_items });
        } else this.patchState({ itemHash: added ? [added].flat() : null, separatedItems: [] });
        if (reloadCart) await this.refresh(reloadAlerts);
        await this.gEvents.trigger(AddedToCartEvent, { offer: request.offer });
        return true;
      } catch (error) {
        this.gLogger.warn('ExtCartService.addToCart()', 'Cannot add item to cart.', error);
        await this.gCartErrorService.route(error);
        // The platform may have taken it all the same, and a second tap would then buy two.
        if (error instanceof ApiError && error.code === CartErrorCode.UNKNOWN_ERROR) void this.loadCart();
        throw error;
      }
    });
  }

  requestAddToCart(request: AddToCartRequest): Promise<AddToCartResponse> {
    return this.isMarketplaceSeller(request.offer)
      ? this.gMarketPlaceCartRepository.addItem(request)
      : this.gCartRepository.addItem(request, ApiVersion.V3);
  }

  isAddItemsSetType(response: AddToCartResponse): response is AddedSet {
    return typeof response === 'object' && response !== null && 'separated_items' in response;
  }

  getDefaultSeller(offer: Partial<Offer>): OfferSeller | null {
    return marketplaceSellerOf(offer);
  }

  isMarketplaceSeller(offer: Partial<Offer>): boolean {
    return isSoldBySeller(offer);
  }

  /** The caller reloads the cart. */
  async updateQuantity(element: CartElement, quantity: number, cartIndex?: CartIndex): Promise<boolean> {
    if (this.state.isBusy || quantity === element.quantity) return false;
    const { hash } = element.cart_item;
    const item = cartIndex && this.gMarketPlaceCartService.getCartItemByIndex(cartIndex, hash);
    try {
      const isChanged = await this.whileBusy(() =>
        item
          ? this.gMarketPlaceCartService.updateQuantity(cartIndex, item, quantity)
          : this.gCartRepository.updateItemQuantity(hash, quantity).then(() => true),
      );
      const rise = quantity - element.quantity;
      if (isChanged && rise > 0) this.sendAddToCartEvent(rise, element);
      return isChanged;
    } catch (error) {
      void this.gCartErrorService.route(error);
      this.gLogger.warn('ExtCartService.updateQuantity()', 'Cant update quantity', error);
      return false;
    }
  }

  sendAddToCartEvent(amount: number, cartElement: CartElement): void {
    const ownLines = this.items.map((line) => line.cart_item.hash);
    const lines = [...ownLines, ...this.gMarketPlaceCartService.cartItems.map(({ item_key: key }) => key)];
    const productIndex = lines.indexOf(cartElement.cart_item.hash);
    const product = { offer: offerOf(cartElement), productIndex, amount };
    this.gEvents.publish(AddToCartTrackingEvent, { product, cartElement });
  }

  async removeFromCart(hash: string, cartIndex?: CartIndex): Promise<boolean> {
    if (this.state.isBusy) return false;
    const remove = async () => {
      if (cartIndex) return this.gMarketPlaceCartService.removeFromCart(hash, cartIndex);
      await this.gCartRepository.updateItemQuantity(hash, 0);
      return true;
    };
    const isGone = () =>
      cartIndex
        ? !this.gMarketPlaceCartService.getCartItemByIndex(cartIndex, hash)
        : !this.items.some((line) => line.cart_item.hash === hash);
    return this.removing('removeFromCart', 'Cannot remove item from cart.', remove, isGone);
  }

  async clearCart(): Promise<boolean> {
    const reset = () => this.gCartRepository.reset().then(() => true);
    if (!(await this.removing('clearCart', 'Cannot delete cart.', reset, () => this.isEmptyCart))) return false;
    this.gCartAddressService.current?.resetCheckoutAddress();
    this.gPaymentService.current?.clearSelectedBank();
    return true;
  }

  /** Codes belong to the retailer's lines, and go with the last of them. */
  removePromoCode(): void {
    if (!this.state.summary?.items_quantity) this.gPromoCodesService.clearState();
  }

  /** A product that is named twice is added twice. The caller reloads the cart. */
  async addToCartByIds(productIds: number[], showError = true): Promise<ShareResult> {
    const items = Object.fromEntries(
      productIds.map((id) => [id, { parent: `${id},${productIds.filter((other) => other === id).length}` }]),
    );
    const result = await this.gShareCartRepository.addItemsByUrlShare({
      product_id_and_services: JSON.stringify({ items }),
    });
    if (showError) this.tellOfFailure(result);
    return result;
  }

  /** True when nothing was added; the customer has then been told. */
  tellOfFailure(result: ShareResult): boolean {
    if (!isShareRefused(result)) return false;
    const texts = this.gTranslationService;
    const message = wordsOf(result.message, texts) || texts.translate(ADDING_FAILED);
    this.gSnackbarService.error({ message, timeout: 5000 });
    return true;
  }

  addSharedItemsToCart(link: URL): Promise<void> {
    return this.addShared('Cart::addSharedItemsToCart', 'Cannot add item to card', () =>
      this.gShareCartRepository.addItemsByUrlShare(Object.fromEntries(link.searchParams)),
    );
  }

  addSharedCartByHash(hash: string): Promise<void> {
    return this.addShared('Cart::addSharedCartByHash', 'Cannot share cart by hash', () =>
      this.gShareCartRepository.addItemsByHashShare(hash, {}),
    );
  }

  /** The link to the cart as it is now; null when it can't be had. */
  async shareCart(): Promise<string | null> {
    try {
      return await this.gCartRepository.getLinkToShareCart();
    } catch (error) {
      this.warn('shareCart', 'Cannot share cart.', error);
      return null;
    }
  }

  /** After a failure the reloaded cart tells: it may be the answer that was lost, not the request. */
  private removing(
    operation: string,
    failure: string,
    remove: () => Promise<boolean>,
    isGone: () => boolean,
  ): Promise<boolean> {
    const warn = (error: unknown) => {
      this.warn(operation, failure, error);
      return false;
    };
    return this.whileBusy(async () => {
      const isRemoved = await remove().catch(warn);
      await this.refresh();
      this.removePromoCode();
      return isRemoved || isGone();
    });
  }

  private async addShared(tag: string, failure: string, add: () => Promise<ShareResult>): Promise<void> {
    try {
      await this.whileBusy(async () => {
        if (this.tellOfFailure(await add())) return;
        await this.refresh();
        this.patchState({ shared: true });
      });
    } catch (error) {
      this.gLogger.warn(tag, failure, error);
      this.gSnackbarService.error({ message: this.gTranslationService.translate('Checkout.ShareCart.OpenError') });
    }
  }
}
