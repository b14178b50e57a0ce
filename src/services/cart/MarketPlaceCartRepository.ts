/*
 * Sends cart reads and writes over HTTP and reshapes the failures of adding and of quantity
 * changes before they reach the caller. The other calls return the promise of the base class's
 * request as it is, so their failures pass through untouched here. Nothing of the cart is kept
 * between calls: a write gives back no new cart, and a caller that wants to see its effect has to
 * load the step again.
 */
import { ApiError, ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import type {
  RememberedPickupPoint,
  RememberedPointsFilter,
  SellerCartTransports,
} from '@/services/delivery/contract/records';
import { ApiVersion, CartErrorCode, type CartLocation } from './contract/constants';
import type {
  AddToCartRequest,
  AddToCartResponse,
  CartAlert,
  CartIndex,
  MarketplaceCartStep,
} from './contract/records';
import { ADDING_FAILED, bodyOf, cartError, refusedAdding } from './refusals/refusals';
import { defaultSellerOf } from './lines/sellers';

/** The cart as a whole, and the sellers' carts in it. */
export class MarketPlaceCartRepository extends Repository {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslations!: TranslationService;

  protected override readonly errorType = ApiErrorType.MARKETPLACE_CART;

  /** The `data` of a refusal is a `StepErrorData`. */
  loadCarts(location: CartLocation): Promise<MarketplaceCartStep> {
    return this.get(`/mp/carts/step/${location}`, undefined, ApiErrorType.CART);
  }

  getAlerts(location?: CartLocation): Promise<CartAlert[]> {
    const path = location ? `/carts/alerts/${location}` : '/carts/alerts';
    return this.get(path, { version: ApiVersion.V2, noCache: true }, ApiErrorType.CART);
  }

  recalculateCarts(): Promise<void> {
    return this.post('/mp/carts/recalculate');
  }

  /**
   * The caller names no seller: it is derived from the offer, and its identifier serves as the
   * cart index in the path. An offer without a seller fails before a request is sent.
   */
  async addItem({ offer, quantity = 1 }: AddToCartRequest): Promise<AddToCartResponse> {
    const seller = defaultSellerOf(offer);
    if (!seller) {
      const message = this.gTranslations.translate(ADDING_FAILED);
      throw new ApiError({ type: this.errorType, code: CartErrorCode.NO_SELLERS, message });
    }
    try {
      return await this.post<AddToCartResponse>(itemsPath(seller.identifier), { item_id: offer.product_id, quantity });
    } catch (error) {
      throw refusedAdding(error, this);
    }
  }

  async updateItemQuantity(cartIndex: CartIndex, itemKey: string, quantity: number): Promise<void> {
    try {
      // The body holds the wanted quantity, not a difference, so a repeated request ends in the
      // same cart. `addItem` isn't wrapped this way, since sending it twice could add the goods
      // twice.
      const path = `${itemsPath(cartIndex)}/${pathSegment(itemKey)}/quantity`;
      await repeatIfLost(() => this.post(path, { quantity }, undefined, ApiErrorType.CART));
    } catch (error) {
      throw cartError(CartErrorCode.QUANTITY_UPDATE_ERROR, bodyOf(error).message, error);
    }
  }

  removeFromCart(itemKey: string, cartIndex: CartIndex): Promise<void> {
    return this.delete(`${itemsPath(cartIndex)}/${pathSegment(itemKey)}`);
  }

  getTransports(): Promise<SellerCartTransports[]> {
    return this.get('/mp/carts/transports');
  }

  /**
   * Without a pickup point `point_id` is sent as null instead of being left out.
   */
  setTransport(transportId: number, cartIndex: CartIndex, pointId: string | number | null = null): Promise<void> {
    return this.put('mp/carts/transport', { transport_id: transportId, cart_index: cartIndex, point_id: pointId });
  }

  getRememberedPickupPoints({ type, useVersionV2 }: RememberedPointsFilter = {}) {
    // No type means an empty filter, and the older version is asked for unless `useVersionV2` is
    // set.
    return this.get<{ points: RememberedPickupPoint[] }>(
      { url: '/remembered-pickup-points/customer-remembered-pickup-points', query: { filter: type ? { type } : {} } },
      { version: useVersionV2 ? ApiVersion.V2 : ApiVersion.V1 },
      ApiErrorType.REMEMBERED_PICKUP_POINTS,
    );
  }

  /** The first of the list is the order's hash. */
  makeOrder(order: { checksum: string | null; version?: number | null }): Promise<string[]> {
    return this.post('mp/carts/orders', order);
  }
}

/**
 * Adding, changing and removing lines all build on this path, so they address a seller's cart in
 * the same way.
 */
function itemsPath(cartIndex: CartIndex): string {
  return `/mp/carts/carts/${pathSegment(cartIndex)}/items`;
}
