/*
 * Adds products to the web cart from what the page's address names: a link with product ids, a
 * hash, or a path parameter. The link and hash flows send a request through the share repository
 * and pass its promise to accept, which turns refusals and failures into false after storing flags
 * for the next page. The product flows go through addOrAlert instead, which shows an alert and
 * stays out of routing. Analytics events are published along the way, and messages meant for the
 * page navigated to are left in user storage.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { safeJsonParse } from '@/framework/utils/text/safeJsonParse';
import { UAInteractionEvent } from '@/services/analytics/events';
import { ProductGQL } from '@/services/product/identifiers';
import { getOfferItemId, getUnassignedAttribute } from '@/services/product/offer/OfferHelpers';
import type { OfferBlocks } from '@/services/product/queries/ProductGQLCollectionGenerator';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import { AddMultipleItemsToCartTrackingEvent } from '../contract/events';
import { offerOf } from '../contract/cartLines';
import { Cart } from '../identifiers';
import type { ShareResult } from '../contract/records';
import { isShareRefused } from '../refusals/refusals';
import type { ShareCartRepository } from '../share/ShareCartRepository';
import { CartOffersTrackingEvent, SharedCartAcceptedEvent } from './events';
import { innerMessageOf, WebCartLoading } from './WebCartLoading';
import { CART_ROUTE, type RouteQuery } from './WebRouter';

const LIST = 'Udostępniony koszyk';
const PLUS_MARK = 'konto_korzysci';
/**
 * The unassigned attribute named by PLUS_MARK has to be requested here, because acceptSharedCart
 * looks for it on the offer it gets back.
 */
const BLOCKS: OfferBlocks = [
  'BASE',
  'ATTRIBUTES_SYSTEM',
  ['ATTRIBUTES_UNASSIGNED_SIMPLE', { originalName: [PLUS_MARK] }],
];

/** Fills the web shop's cart with what the address of the page names. */
export abstract class WebCartSharing extends WebCartLoading {
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Cart.ShareCartRepository) readonly gShareCartRepository!: ShareCartRepository;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;

  private get query(): RouteQuery {
    return this.gWebRouter.currentRoute.query;
  }

  /**
   * Takes the first key that is present, in the order services, id, index. Absence decides, not
   * emptiness, so a key with an empty value still wins over those after it.
   */
  private get sharedProducts(): string {
    const { product_id_and_services: withServices, product_id: id, product_index: index } = this.query;
    return withServices ?? id ?? index ?? '';
  }

  shareCart(): Promise<string | null> {
    return this.logged('Error in share cart', () => this.gCartRepository.getLinkToShareCart());
  }

  /**
   * Reads the cart as it stands, so the cart must be reloaded after an addition before this is
   * called. With several sellers the marketplace offers are appended and CartOffersTrackingEvent
   * is left out.
   */
  sendAddToCartEvent(): void {
    const offers = this.isMultiSeller ? this.gMarketPlaceCartService.marketplaceCartsItems : [];
    const selectedProducts = [...this.items.map(offerOf), ...offers];
    if (!this.isMultiSeller) this.gEvents.publish(CartOffersTrackingEvent, { offers: selectedProducts });
    this.gEvents.publish(AddMultipleItemsToCartTrackingEvent, { selectedProducts, list: LIST });
  }

  async acceptSharedCart(): Promise<void> {
    await this.logged('Cannot load offers for GTM', async () => {
      // The ids are the keys of the JSON's items: {"items":{"12":{},"15":{}}} gives 12 and 15. A
      // value without items, such as a bare product id, gives an empty list.
      const ids = Object.keys(safeJsonParse<{ items?: object }>(this.sharedProducts)?.items ?? {});
      const products = await this.gProductGQLRepository.getProductOffersByProduct('productId', ids, BLOCKS);
      // A link to the subscription alone is an advertisement, and nobody's cart.
      if (ids.length !== 1 || !getUnassignedAttribute(products[0], PLUS_MARK)) {
        const eventlabel = products.map(getOfferItemId).join();
        this.gEvents.publish(UAInteractionEvent, {
          event: 'UAEventNonInteraction',
          eventaction: `${LIST} - open`,
          eventlabel,
        });
      }
      // Published for the advertisement link too; the condition above holds back just the
      // analytics event.
      this.gEvents.publish(SharedCartAcceptedEvent, { products });
    });
    await this.shareCartLink();
  }

  async shareCartLink(): Promise<void> {
    // The two product keys are taken out of the query, so the redirect at the end doesn't carry
    // them to the cart.
    const { product_id_and_services, product_index, ...query } = this.query;
    // The flags count when the address says exactly "true". Otherwise they are false here, and
    // withValues leaves them out of the request.
    const request = withValues({
      product_id: query.product_id,
      product_id_and_services,
      product_index,
      utm_content: query.utm_content,
      merge: query.merge === 'true',
      repeatOrder: query.repeat_order === 'true',
    });
    await this.loadCart();
    if (await this.accept(this.gShareCartRepository.addItemsByUrlShare(request)))
      await this.gWebRouter.push({ name: CART_ROUTE });
    this.gWebRouter.redirect({ name: CART_ROUTE, query });
  }

  async acceptSharedCartByHash(): Promise<void> {
    const { hash = '' } = this.gWebRouter.currentRoute.params;
    // buyAgain is dropped so that it doesn't follow the customer to the cart.
    const { buyAgain: _, ...query } = this.query;
    if (
      !(await this.accept(
        this.gShareCartRepository.addItemsByHashShare(hash, withValues({ utm_content: query.utm_content })),
      ))
    )
      return;
    // On a refusal or failure accept has already navigated, hence the return above. The reload
    // comes before the tracking, since sendAddToCartEvent reads the cart's lines and would
    // otherwise miss what was added.
    await this.reloadCartForShare();
    this.gEvents.publish(SharedCartAcceptedEvent, { hash });
    this.sendAddToCartEvent();
    await this.gWebRouter.push({ name: CART_ROUTE, query });
  }

  async reloadCartForShare(): Promise<void> {
    if (!this.isMultiSeller) return this.reloadCart(false, true);
    await this.gMarketPlaceCartService.loadCarts(false, false);
    await this.gMarketPlaceCartService.loadCartsOffers();
  }

  /**
   * Without an error, as after a refusal, the modal's flag is set but no message is stored. The
   * destination depends on whether the cart is empty at this moment.
   */
  async handleShareError(error?: unknown): Promise<void> {
    this.gUserStorage.set('MODAL_SHARE_CART_ERROR', true);
    if (error) this.gUserStorage.set('ShareCartError', messageOf(error));
    await this.gWebRouter.push({ name: this.isEmpty() ? 'Home:HomePage' : CART_ROUTE });
  }

  /** A product that the address names twice is added twice. */
  addProductByProductId(): Promise<void> {
    const ids = this.gWebRouter.currentRoute.params.productId?.split(',') ?? [];
    // Repeated ids fall together into one key that carries their count: the parameter "7,9,7"
    // gives parent "7,2" for 7 and "9,1" for 9.
    const items = Object.fromEntries(
      ids.map((id) => [id, { parent: `${id},${ids.filter((it) => it === id).length}` }]),
    );
    return this.addOrAlert(ids.length > 0 ? { product_id_and_services: JSON.stringify({ items }) } : {}, async () => {
      const offers = await this.gProductGQLRepository.getProductOffersByProduct('productId', ids, ['NAME']);
      // Singular or plural follows the number of offers returned, not the quantities added.
      const text =
        offers.length > 1
          ? 'Checkout.CartAddedProductsMessage.AddedManyProducts'
          : 'Checkout.CartAddedProductsMessage.AddedOneProduct';
      const value = offers.map(({ name }) => name).join(', ');
      this.gUserStorage.set('CartAddedProductsMessage', this.gTranslationService.translate(text, { value }));
    });
  }

  addProductByProductIdQueryMethod(): Promise<void> {
    return this.addOrAlert({ [this.query.product_id ? 'product_id' : 'product_id_and_services']: this.sharedProducts });
  }

  /**
   * Resolves to true when the items were added, and to false once handleShareError has dealt with
   * the refusal or failure. Callers need no catch of their own for the request.
   */
  private async accept(request: Promise<ShareResult>): Promise<boolean> {
    try {
      const result = await request;
      const isRefused = isShareRefused(result);
      if (isRefused) await this.handleShareError();
      else this.gUserStorage.set('ShareCartAlert', result.message);
      return !isRefused;
    } catch (error) {
      this.gLogger.warn('WebCartService', 'Error in share cart', error);
      // The reload precedes handleShareError because that method chooses between home and cart by
      // isEmpty.
      await this.reloadCart(false, true);
      await this.handleShareError(error);
      return false;
    }
  }

  private async addOrAlert(request: Record<string, string>, onAdded?: () => Promise<void>): Promise<void> {
    try {
      const result = await this.gShareCartRepository.addItemsByUrlShare(request);
      // A refusal is thrown so that it shares the log entry and alert of a failed request, and so
      // that onAdded is skipped.
      if (isShareRefused(result)) throw new Error(result.message);
      await onAdded?.();
    } catch (error) {
      this.gLogger.warn('WebCartService', 'Error in add product', error);
      this.gAlertService.error(messageOf(error), CART_ROUTE);
    }
  }
}

/**
 * Drops undefined, empty strings and false: { product_id: '12', utm_content: '', merge: false }
 * becomes { product_id: '12' }.
 */
function withValues(members: Record<string, string | boolean | undefined>): Record<string, string | true> {
  return Object.fromEntries(
    Object.entries(members).filter((entry): entry is [string, string | true] => Boolean(entry[1])),
  );
}

/**
 * Prefers the message that innerMessageOf finds inside the text and falls back to the whole text.
 * The error must not be null or undefined, or the destructuring throws.
 */
function messageOf(error: unknown): string {
  const { message } = error as Error;
  return innerMessageOf(message) ?? message;
}
