import { ApiError } from '@/api/ApiError';
import { injectLater, type Later } from '@/framework/app/injectLater';
import { inject } from '@/framework/ioc';
import { isNotDone } from '@/framework/utils/requests/Outcome';
import { Address } from '@/services/address/identifiers';
import type { CartAddressService } from '@/services/address/CartAddressService';
import { CartShareResult } from '@/services/payment/contract/checkoutEnums';
import type { Offer, OfferSeller } from '@/services/product/records';
import type { CheckoutPromoCodesService } from '@/services/promotions/CheckoutPromoCodesService';
import { Promotions } from '@/services/promotions/identifiers';
import { CartExtras } from './CartExtras';
import { offerOf, setItemsOf } from './contract/cartLines';
import { ApiVersion, CartErrorCode } from './contract/constants';
import { AddedToCartEvent, AddToCartTrackingEvent } from './contract/events';
import { Cart } from './identifiers';
import type { MarketPlaceCartRepository } from './MarketPlaceCartRepository';
import type {
  AddedSet,
  AddToCartRequest,
  AddToCartResponse,
  CartElement,
  CartIndex,
  ShareResult,
} from './contract/records';
import { ADDING_FAILED, cartError, isShareRefused, wordsOf } from './refusals/refusals';
import { isSoldBySeller, marketplaceSellerOf } from './lines/sellers';
import type { ShareCartRepository } from './share/ShareCartRepository';

export interface AddToCartOptions {
  reloadCart?: boolean;
  /** The alerts of the page in front too. */
  reloadAlerts?: boolean;
  /** A link is followed also while the cart is busy. */
  isFromLink?: boolean;
}

type AddedOffer = AddToCartRequest['offer'];

/** How a subscription is refused that is in the cart already. */
const SECOND_SUBSCRIPTION: string[] = [CartErrorCode.ACCOUNT_PLUS, CartErrorCode.IGNORE_CART_ERROR];

/** It says how many pieces there are, which the customer should have time to read. */
const SURPLUS_TIMEOUT = 10_000;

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

  /** What the next reading should find of the offers added since the last one, by offer. */
  private readonly fExpected = new Map<number, { offer: AddedOffer; pieces: number }>();

  /** Fails when the offer isn't in the cart, or nobody knows, after the customer has been told why. */
  async addToCart(request: AddToCartRequest, options: AddToCartOptions = {}): Promise<boolean> {
    const { reloadCart = true, reloadAlerts = false, isFromLink } = options;
    if (this.state.isBusy && !isFromLink) return false;
    // What the customer adds is no rise that came by itself.
    const left = this.fLeft;
    this.fLeft = null;
    return this.whileBusy(async () => {
      const before = this.gCurrentCart.isKnown ? this.piecesOf(request.offer) : null;
      try {
        const added = await this.requestAddToCart(request).catch((error: Error) =>
          this.findAdded(request.offer, before, error),
        );
        if (before !== null) this.expect(request, before);
        if (this.isAddItemsSetType(added)) {
          this.patchState({ itemHash: added.hashes, separatedItems: added.separated_items });
        } else this.patchState({ itemHash: added ? [added].flat() : null, separatedItems: [] });
        if (reloadCart) await this.refresh(reloadAlerts);
        await this.gEvents.trigger(AddedToCartEvent, { offer: request.offer });
        return true;
      } catch (error) {
        if (isNotDone(error)) this.fLeft ??= left;
        this.gLogger.warn('ExtCartService.addToCart()', 'Cannot add item to cart.', error);
        await this.gCartErrorService.route(error);
        throw error;
      }
    });
  }

  override async reloadCartStepData(isTold?: boolean, withAlerts?: boolean, isQuiet?: boolean): Promise<void> {
    const expected = [...this.fExpected.values()];
    this.fExpected.clear();
    await super.reloadCartStepData(isTold, withAlerts, isQuiet);
    for (const added of expected) {
      if (!this.gCurrentCart.state.isError) this.tellOfSurplus(added.offer, added.pieces);
      else if (!this.fExpected.has(added.offer.id)) this.fExpected.set(added.offer.id, added);
    }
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

  /** Tells the customer of what wasn't added. True when that is everything. */
  tellOfFailure(result: ShareResult): boolean {
    const isRefused = isShareRefused(result);
    const isPartial = result.status === CartShareResult.SHARE_PARTIAL_SUCCESS;
    if (!isRefused && !isPartial) return false;
    const texts = this.gTranslationService;
    const message =
      wordsOf(result.message, texts) || texts.translate(isRefused ? ADDING_FAILED : 'Cart.precart.error.addedPartly');
    this.gSnackbarService[isRefused ? 'error' : 'info']({ message, timeout: 5000 });
    return isRefused;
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

  private piecesOf(offer: AddedOffer): number {
    const lines = this.isMarketplaceSeller(offer)
      ? this.gMarketPlaceCartService.cartItems.filter((item) => Number(item.item_id) === offer.product_id)
      : this.linesOf(offer);
    return lines.reduce((sum, { quantity }) => sum + quantity, 0);
  }

  private linesOf({ id }: AddedOffer): CartElement[] {
    return this.items.filter((line) => offerOf(line).id === id);
  }

  /**
   * Where the add's answer was lost, the cart tells whether the offer got in. Fails when it didn't. A subscription may
   * also be refused for its own sake, when a browser has sent the request again by itself.
   */
  private async findAdded(offer: AddedOffer, before: number | null, error: Error): Promise<AddToCartResponse> {
    if (!(error.cause instanceof ApiError)) throw error;
    const isRefused = error.cause.isNotDone;
    if (isRefused && !SECOND_SUBSCRIPTION.includes((error as ApiError).code)) throw error;
    await this.loadCart();
    const pieces = this.piecesOf(offer);
    const isUnknown = this.gCurrentCart.state.isError || (before === null && pieces > 0);
    if (isUnknown || pieces <= (before ?? 0)) {
      if (isRefused) throw error;
      const key = isUnknown ? 'Cart.add.outcomeUnknown' : 'Cart.add.failed';
      throw cartError(CartErrorCode.UNKNOWN_ERROR, this.gTranslationService.translate(key), error);
    }
    const lines = this.linesOf(offer);
    return { hashes: lines.map(({ cart_item }) => cart_item.hash), separated_items: setItemsOf(lines) };
  }

  private expect({ offer, quantity = 1 }: AddToCartRequest, before: number): void {
    const pieces = (this.fExpected.get(offer.id)?.pieces ?? before) + quantity;
    this.fExpected.set(offer.id, { offer, pieces });
  }

  /** On a connection that breaks, a browser sends a request again by itself, and the platform acts twice. */
  private tellOfSurplus(offer: AddedOffer, expected: number): void {
    const pieces = this.piecesOf(offer);
    if (pieces <= expected) return;
    const message = this.gTranslationService.translateChoice('Cart.add.surplus', pieces);
    this.gSnackbarService.info({ message, timeout: SURPLUS_TIMEOUT });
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
      if (isRemoved) this.gSummaryService.current?.forgetUnanswered();
      await this.refresh();
      this.removePromoCode();
      return isRemoved || isGone();
    });
  }

  /** Where the answer was lost, the cart tells whether anything was added. */
  private async addShared(tag: string, failure: string, add: () => Promise<ShareResult>): Promise<void> {
    await this.whileBusy(async () => {
      const before = this.gCurrentCart.isKnown ? this.count : null;
      try {
        if (this.tellOfFailure(await add())) return;
        await this.refresh();
      } catch (error) {
        this.gLogger.warn(tag, failure, error);
        const isLost = !isNotDone(error);
        if (isLost) await this.refresh();
        const isUnknown = isLost && (before === null || this.gCurrentCart.state.isError);
        if (isUnknown || !isLost || this.count === before) {
          const key = isUnknown ? 'Cart.error.unanswered' : 'Checkout.ShareCart.OpenError';
          this.gSnackbarService.error({ message: this.gTranslationService.translate(key) });
          return;
        }
      }
      this.patchState({ shared: true });
    });
  }
}
