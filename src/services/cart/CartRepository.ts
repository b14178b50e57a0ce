/*
 * Turns each question or change about the retailer's cart into one call on the get, put, post and
 * delete methods inherited from Repository, and returns the answer as the promised type. No cart
 * state is kept here, so after a write the caller has to read the cart again. Failures take one of
 * three ways: most reads and simple writes let them pass unchanged, adds and quantity writes map
 * them to cart errors, and validators turn a 409 into a returned value. Only writes that may
 * arrive twice without harm, and the validators, go through repeatIfLost.
 */
import { ApiError, ApiErrorType } from '@/api/ApiError';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import { pathSegment } from '@/api/pathSegment';
import type { ApiMethod, ApiRequestContext } from '@/api/records';
import { Repository } from '@/api/Repository';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import type { ServicesCompatibilityConflict } from '@/services/delivery/contract/records';
import type { PaymentCompatibility } from '@/services/payment/contract/records';
import { ApiVersion, CartErrorCode, CartLocation, MULTI_SELLER_HEADERS } from './contract/constants';
import type {
  AddToCartRequest,
  AddToCartResponse,
  CartAlert,
  CartElement,
  CartSummaryData,
  GroupedItems,
  MiniCartSummary,
  ServicePair,
} from './contract/records';
import {
  bodyOf,
  cartError,
  GIFT_CARD_LIMIT,
  hasStatus,
  isPostcodeWithoutService,
  refusedAdding,
} from './refusals/refusals';

type Id = number | string;

const V2 = { version: ApiVersion.V2 };

/** The retailer's own cart. Every refusal is an error, also that of a removal. */
export class CartRepository extends Repository {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslations!: TranslationService;

  readonly customHeaders = MULTI_SELLER_HEADERS;

  protected override readonly errorType = ApiErrorType.CART;

  /**
   * Without a location the plain cart is read. The read-only flag is true for the SUMMATION
   * location alone; any other location, or none, sends false.
   */
  getSummary(location?: CartLocation): Promise<CartSummaryData> {
    const cartReadOnly = location === CartLocation.SUMMATION;
    return this.get(location ? `/carts/${location}` : '/carts', { noCache: true, cartReadOnly });
  }

  getCartsSummary(): Promise<CartSummaryData> {
    return this.get('/carts');
  }

  getMiniSummary(): Promise<MiniCartSummary> {
    return this.get('/carts/mini-carts', { noCache: true });
  }

  getItems(): Promise<{ elements: CartElement[] }> {
    return this.get('/carts/items');
  }

  getAlerts(location?: CartLocation): Promise<CartAlert[]> {
    return this.get(location ? `/carts/alerts/${location}` : '/carts/alerts', { noCache: true });
  }

  async getLinkToShareCart(): Promise<string> {
    return (await this.get<{ url: string }>('/carts/sharing')).url;
  }

  /**
   * Sent once, without repeatIfLost, because an add raises the quantity: a line of 2 that receives
   * the same request for 1 twice ends at 4. Finding out what became of a lost answer is left to
   * the caller.
   */
  async addItem(request: AddToCartRequest, version: ApiVersion = ApiVersion.V1): Promise<AddToCartResponse> {
    const { offer, quantity = 1, cartIndex = 0, transport_type, payment_type, ozg, pos_id } = request;
    const { gift_card_custom_price, gift_card_message } = request;
    const wishes = { transport_type, payment_type, ozg, pos_id, gift_card_custom_price, gift_card_message };
    const context = { version, cartIndex, headers: this.customHeaders };
    try {
      // The await matters: a bare return would hand the promise out of the try block, and a
      // refusal would skip refusedAdding.
      return await this.put<AddToCartResponse>('/carts/items', { offer_id: offer.id, quantity, ...wishes }, context);
    } catch (error) {
      throw refusedAdding(error, this);
    }
  }

  addSet(setId: Id, rows: object[]): Promise<void> {
    const failure = `Cannot add set to cart with set id ${setId} and rows ${JSON.stringify(rows)}`;
    // The handler logs and then throws the same error again, so the caller sees the original
    // failure and not a cart error.
    return this.put('/carts/items/sets', { set_id: setId, rows }).catch(this.warnAndFail('addSet', failure));
  }

  /** 0 removes the line. */
  updateItemQuantity(hash: string, quantity: number, cartIndex = 0): Promise<unknown> {
    const path = `/carts/items/${pathSegment(hash)}/quantity`;
    // The body carries the final quantity and not a difference, so a repeated request for 3 still
    // leaves 3. That is what makes repeatIfLost usable here.
    return repeatIfLost(() => this.post(path, { quantity }, { cartIndex })).catch(refusedQuantity);
  }

  updateServiceQuantity(hash: string, quantity: number, cartIndex = 0): Promise<unknown> {
    const path = `/carts/services/${pathSegment(hash)}/quantity`;
    return repeatIfLost(() => this.put(path, { quantity }, { cartIndex, ...V2 })).catch(refusedQuantity);
  }

  reset(cartIndex?: number): Promise<void> {
    return this.delete('/carts', {}, { cartIndex });
  }

  cartChange(): Promise<void> {
    return this.post('/carts/change');
  }

  recalculateCarts(): Promise<void> {
    return this.post('/carts/recalculate');
  }

  /** The parent is the line's offer in the first version, and the line's hash in later ones. */
  async addService(parent: Id | null, serviceId: Id, version?: ApiVersion): Promise<void> {
    // A missing version counts as V1 and selects the snake_case body. With V2 the same two
    // arguments travel as serviceId and parentHash, so the caller must pass a hash as the parent
    // then.
    const isFirst = !version || version === ApiVersion.V1;
    const body = isFirst ? { item_offer_id: parent, service_offer_id: serviceId } : { serviceId, parentHash: parent };
    try {
      await this.put('/carts/services', body, { version, headers: this.customHeaders });
    } catch (error) {
      const tag = 'CartRepository:addService';
      // Callers read from the reloaded cart whether the service is in it.
      if (hasStatus(error, HttpStatusCode.BAD_REQUEST)) return this.gLogger.warn(tag, 'Cannot add service');
      this.gLogger.warn(tag, `Cannot add service to cart with offer id ${parent} and service id ${serviceId}`);
      // A 400 has already returned normally above, so a resolved promise doesn't prove that the
      // service was added. What gets here always throws: a postcode without service has its own
      // code and an empty message, and the rest carry the server's message.
      throw isPostcodeWithoutService(error)
        ? cartError(CartErrorCode.SERVICE_UNAVAILABLE_FOR_POSTCODE, '', error)
        : cartError(CartErrorCode.ERROR_WITH_MESSAGE, bodyOf(error).message, error);
    }
  }

  addServices(offerId: Id | null, serviceIds: Id[], cartIndex?: number): Promise<void> {
    const body = { item_offer_id: offerId, service_offer_ids: serviceIds };
    const failure = `Cannot add services to cart with offer id ${offerId} and services ids ${serviceIds.join()}`;
    return this.put('/carts/multiple-services', body, { cartIndex }).catch(
      this.refusedServices('addServices', failure),
    );
  }

  addServicesV2(parentHash: string, serviceIds: number[]): Promise<void> {
    // Every service gets the same parent: hash 'a' with services 1 and 2 becomes two pairs, both
    // with parentHash 'a'. An empty list still sends a request, with an empty array.
    const pairs = serviceIds.map((serviceId) => ({ serviceId, parentHash }));
    const failure = `Cannot add services v2 to cart with services ids ${serviceIds.join()}`;
    return this.put('/carts/services/multiple', pairs, V2).catch(this.refusedServices('addServicesV2', failure));
  }

  addSubitemsServices(pairs: ServicePair[]): Promise<void> {
    const failure = `Cannot add subitems services to cart ${JSON.stringify(pairs)}`;
    // Same endpoint as addServicesV2, but the caller brings finished pairs, so each service may
    // have a different parent.
    return this.put('/carts/services/multiple', pairs, V2).catch(this.refusedServices('addSubitemsServices', failure));
  }

  addServicesByProducsId(productId: Id, serviceIds: Id[], addToLastItemOnly = 1): Promise<void> {
    const body = {
      item_product_id: productId,
      service_product_ids: serviceIds,
      add_to_last_item_only: addToLastItemOnly,
    };
    const failure = `Cannot add services to cart with product id ${productId} and services ids ${serviceIds.join()}`;
    return this.put('/carts/services/multiple-by-product-ids', body).catch(
      this.refusedServices('addServicesByProducsId', failure),
    );
  }

  removeService(hash: string): Promise<void> {
    return this.delete(`/carts/services/${pathSegment(hash)}`, undefined, V2);
  }

  /** Null when the cart's services go with the transport. */
  checkServicesCompatibility(transportId: Id): Promise<ServicesCompatibilityConflict | null> {
    return conflictOf(() => this.get(`/carts/simulator/${pathSegment(transportId)}`));
  }

  removeIncompatibleServices(): Promise<void> {
    return this.delete('/carts/services/remove-incompatible');
  }

  /** Null when the cart's warranties go with the payment. */
  checkPaymentCompatibility(): Promise<PaymentCompatibility | null> {
    return conflictOf(() => this.post('/carts/validators/warranty-payment'));
  }

  /** The request that a conflict's record names for settling it. */
  async paymentCompatibilityAction(path: string, method: ApiMethod, body?: unknown, context?: ApiRequestContext) {
    // A get takes the context as its second argument and has no body, unlike the other methods.
    // Calling it through the general branch would pass the body where the context belongs; a body
    // given with 'get' is dropped.
    if (method === 'get') await this.get(path, context);
    else await this[method](path, body, context);
  }

  async checkAdvancePayment(): Promise<string> {
    return (await this.get<{ alert: string }>('/carts/validators/advance-payment')).alert;
  }

  /** The cart as it stands at this moment, where the platform tells. */
  async confirmUserSummary(isMultiSeller = false): Promise<Partial<CartSummaryData> | null> {
    const version = isMultiSeller ? ApiVersion.V2 : ApiVersion.V1;
    try {
      return await repeatIfLost(() => this.post('/carts/summaries', undefined, { version }));
    } catch (cause) {
      // Only a conflict is rewritten as a cart error. Other failures keep their own type, so
      // callers can still tell them from a refused summary.
      if (!hasStatus(cause, HttpStatusCode.CONFLICT)) throw cause;
      const { error_code: code, message = '', error_data: data } = bodyOf(cause);
      // An absent or empty error_code falls back to ERROR_VALIDATE. The server's error_data
      // travels along as data, and the original error stays reachable as cause.
      throw new ApiError({ type: this.errorType, code: code || CartErrorCode.ERROR_VALIDATE, message, data, cause });
    }
  }

  getSplitCartItems(): Promise<GroupedItems> {
    return this.get('/carts/items-grouped');
  }

  async checkSplitCart(): Promise<boolean> {
    // True when the validator accepts, false when it answers 409. Any other failure rejects, so it
    // can't be mistaken for either answer.
    return (await conflictOf(() => this.post('carts/validators/cart-split'))) === null;
  }

  setSplitCart(): Promise<void> {
    return this.put('/carts/split-approve/status');
  }

  deleteSplitCart(): Promise<void> {
    return this.delete('/carts/split-approve/status');
  }

  setComment(comment: string): Promise<void> {
    return this.post('/carts/comments/orders', { comment });
  }

  deleteComment(): Promise<void> {
    return this.delete('/carts/comments/orders');
  }

  changeWarehouseType(warehouseType: string, productId: Id): Promise<void> {
    const body = { warehouse_type: warehouseType, product_id: productId };
    return this.put('/carts/combined-cart/change-item-warehouse', body);
  }

  validatePostCode(postcode: string): Promise<unknown> {
    return this.get(`/carts/combined-cart/postcode-validation/${pathSegment(postcode)}`);
  }

  /**
   * Builds a handler for catch that logs first and then throws what toError makes of the failure.
   * By default that is the error itself. The handler never returns, so a refused write can't end
   * as a resolved promise.
   */
  private warnAndFail(operation: string, failure: string, toError = (error: unknown) => error) {
    return (error: unknown): never => {
      this.gLogger.warn(`CartRepository:${operation}`, failure);
      throw toError(error);
    };
  }

  /** The customer mustn't believe that a product is protected when it isn't. */
  private refusedServices(operation: string, failure: string) {
    // Translated when the handler is built, which is on each call, also when the request then
    // succeeds.
    const message = this.gTranslations.translate('Cart.error.servicesNotAdded');
    return this.warnAndFail(operation, failure, (error) => cartError(CartErrorCode.ERROR_WITH_MESSAGE, message, error));
  }
}

/**
 * Shared by both quantity writes. Anything but a 400 becomes UNKNOWN_ERROR with an empty message,
 * so the server's own text isn't passed on. For a 400 the message decides the code: exactly
 * GIFT_CARD_LIMIT gives MAX_GIFTCARD_VALUE, any other text QUANTITY_UPDATE_ERROR.
 */
function refusedQuantity(error: unknown): never {
  if (!hasStatus(error, HttpStatusCode.BAD_REQUEST)) throw cartError(CartErrorCode.UNKNOWN_ERROR, '', error);
  const { message } = bodyOf(error);
  const code = message === GIFT_CARD_LIMIT ? CartErrorCode.MAX_GIFTCARD_VALUE : CartErrorCode.QUANTITY_UPDATE_ERROR;
  throw cartError(code, message, error);
}

/** A validator answers 409 with what stands in the way, and may be asked twice. */
async function conflictOf<T>(ask: () => Promise<unknown>): Promise<T | null> {
  try {
    await repeatIfLost(ask);
    // The body of a successful answer is dropped, since success alone means that nothing
    // conflicts. The body of a 409 is cast to T without a check of its shape, and other failures
    // go on to the caller.
    return null;
  } catch (error) {
    if (hasStatus(error, HttpStatusCode.CONFLICT)) return bodyOf(error) as T;
    throw error;
  }
}
