/*
 * Talks to the wish-list app through the gateway. Apart from the call for the legacy token,
 * requests go through `send`, which waits for the customer service, has the identifying headers
 * set, and takes tokens and the hub's topic from the answer. A logout cancels `fOwner`, so a late
 * answer still reaches its caller but no longer touches the stored tokens. Subclasses build their
 * writes on `postItem` and `deleteItem`, each with its own version prefix.
 */
import { dataOf } from '@/api/answers';
import { ApiErrorType } from '@/api/ApiError';
import { GatewayRepository } from '@/api/gateway/GatewayRepository';
import { Ondrel } from '@/api/identifiers';
import type { OndrelApiService } from '@/api/OndrelApiService';
import { pathSegment } from '@/api/pathSegment';
import type { RestRequestContext, RestResponse } from '@/api/RestClient';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { Latest } from '@/framework/utils/requests/Latest';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { WishListMercureAuthenticatedEvent } from '../events';
import { createPlaceholder, ETypes, PLACEHOLDER_ID, WishListStorageKeys } from '../records';
import type {
  WishListAddress,
  WishListCollection,
  WishListItemAddress,
  WishListParams,
  WishListRecord,
} from '../records';

const LEGACY_TOKEN_HEADER = 'X-Legacy-Token';

/**
 * The wish-list app behind the gateway: its tokens, and the requests that both its versions share.
 * `CustomerCacheCleaner` drops the stored tokens of a customer who has left.
 */
export abstract class WishListAppRepository extends GatewayRepository {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Ondrel.OndrelApiService) readonly gOndrelApiService!: OndrelApiService;

  protected override readonly app = 'wishList';
  protected override readonly errorType = ApiErrorType.WISHLIST;

  private readonly fOwner = new Latest();

  /** Who has no list yet gets a placeholder. */
  async getWishLists(): Promise<WishListCollection> {
    const answer = await this.send<WishListCollection>((context) => this.gatewayService.get('/wish-lists', context));
    // An empty collection becomes one product list with the placeholder's id `'0'`, so there is a
    // default list to add the first product to.
    return answer.wishLists.length > 0
      ? answer
      : { wishLists: [{ type: ETypes.PRODUCT, list: [createPlaceholder()] }] };
  }

  getWishList({ id, type }: WishListParams): Promise<WishListRecord> {
    return this.send((context) => this.gatewayService.get(pathOf({ type, wishListId: String(id) }), context));
  }

  async clear(list: WishListAddress): Promise<void> {
    await this.send((context) => this.gatewayService.delete(pathOf(list), undefined, context));
  }

  /**
   * Asks the platform rather than the gateway and doesn't pass through `send`, so the app's tokens
   * play no part in it.
   */
  getLegacyToken(): Promise<{ token?: string }> {
    return dataOf(this.gOndrelApiService.get('/wish-list/token', { version: 'v2', cache: false }), this.errorType);
  }

  /** An answer that is still on its way must not bring the customer's tokens back. */
  @OnEvent(CustomerLeftEvent)
  onUserLoggedOut(): void {
    this.fOwner.cancel();
  }

  protected postItem<T>(version: string, { productId, type, wishListId }: WishListItemAddress): Promise<T> {
    // The placeholder's id means nothing to the server, so it goes out as null. A first add of
    // 9001 sends `itemId` `'9001'`, `type` `'product'` and `wishListId` null.
    const body = { itemId: String(productId), type, wishListId: wishListId === PLACEHOLDER_ID ? null : wishListId };
    return this.send((context) => this.gatewayService.post(`${version}/wish-list-items`, body, context));
  }

  protected deleteItem<T>(version: string, item: WishListItemAddress): Promise<T> {
    // With version `/v2`, type `product`, list 7 and product 9001 this gives
    // `/v2/wish-lists/product/7/items/9001`; an empty version leaves out the prefix.
    const path = `${version}${pathOf(item)}/items/${pathSegment(item.productId)}`;
    return this.send((context) => this.gatewayService.delete(path, undefined, context));
  }

  /** Says who asks. */
  protected handleBeforeRequest(headers: Headers): void {
    const legacyToken = this.gUserStorage.getAsPlain(WishListStorageKeys.LEGACY_TOKEN);
    const appToken = this.gUserStorage.get<string>(WishListStorageKeys.APP_TOKEN);
    const jwt = this.gCustomerService.state.profile?.jwt_token;
    // The three tokens travel in headers of their own, so any mix of them can go along, and a
    // missing one leaves its header out.
    if (legacyToken) headers.set(LEGACY_TOKEN_HEADER, legacyToken);
    if (appToken) headers.set('X-App-Token', `Bearer ${appToken}`);
    if (jwt) headers.set('Authorization', `Bearer ${jwt}`);
  }

  /**
   * `sent` holds the headers of this very request. The legacy token is dropped by what was sent,
   * not by what is stored when the answer arrives.
   */
  private handleAfterRequest({ headers, isOk }: RestResponse, sent: Headers): void {
    const appToken = headers.get('X-Token');
    // Doesn't ask for `isOk`, so a token that comes with a refusal is kept as well.
    if (appToken) this.gUserStorage.set(WishListStorageKeys.APP_TOKEN, appToken);
    // Only then has the old list been taken over.
    if (isOk && sent.has(LEGACY_TOKEN_HEADER)) this.gUserStorage.remove(WishListStorageKeys.LEGACY_TOKEN);
    const token = headers.get('X-Mercure-Token');
    const topic = headers.get('X-Mercure-Topic');
    // Half a pair can't open a subscription, so nothing is published unless both headers are
    // there.
    if (token && topic) this.gEvents.publish(WishListMercureAuthenticatedEvent, { token, topic });
  }

  private async send<T>(request: (context: RestRequestContext) => Promise<RestResponse>): Promise<T> {
    // Must come before the headers are set, because the customer's JWT is read from the profile at
    // that point.
    await this.gCustomerService.waitUntilReady();
    const isOwnerHere = this.fOwner.current();
    const headers = new Headers();
    this.handleBeforeRequest(headers);
    const answer = request({ headers }).then((response) => {
      // Skipped after a logout, both for storing tokens and for announcing the hub. The response
      // itself is passed on either way.
      if (isOwnerHere()) this.handleAfterRequest(response, headers);
      return response;
    });
    return dataOf<T>(answer, this.errorType);
  }
}

function pathOf({ type, wishListId }: WishListAddress): string {
  return `/wish-lists/${pathSegment(type)}/${pathSegment(wishListId)}`;
}
