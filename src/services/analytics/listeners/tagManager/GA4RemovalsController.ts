import { injectLater, type Later } from '@/framework/app/injectLater';
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import { CartQuantityDecreaseTrackingEvent, RemoveFromCartTrackingEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import type { CartElement, CartServiceRow, CartSubItem } from '@/services/cart/contract/records';
import { getOfferItemId } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import {
  RemoveServiceFromCartTrackingEvent,
  RemoveServiceV2FromCartTrackingEvent,
} from '@/services/productServices/contract/events';
import {
  RemoveWarrantyFromCartTrackingEvent,
  RemoveWarrantyV2FromCartTrackingEvent,
} from '@/services/warranties/contract/events';
import { Analytics } from '../../identifiers';
import { tiersOf } from './cartSnapshot';
import { getServiceCode, getServicesDetails, getSubItemsDetails, getWarrantyCode } from './cartSubItems';
import { GA4Controller } from './GA4Controller';
import type { GTMCartHelper } from './GTMCartHelper';
import { formatPrice, formatPriceAsFloat, SERVICE, WARRANTY } from './itemValues';

const REMOVE = 'remove_from_cart';
const LIST = 'Koszyk';

/**
 * What `remove` needs from any service or warranty. `list` and `seller` may be left out, and then
 * the cart's list name and the configured seller are used.
 */
interface Removal {
  id: string | null | undefined;
  /** Whole, with the product's number. */
  name: string;
  price: number | undefined;
  quantity: number | undefined;
  list?: string;
  seller?: string;
}

/** The first layer of `GA4EventsCheckoutController`: what leaves the cart. */
export abstract class GA4RemovalsController extends GA4Controller {
  @inject(Analytics.GTMCartHelper) readonly gGTMCartHelper!: GTMCartHelper;
  /**
   * Loaded later than this class, so `current` can be empty; it is read at the time of each
   * removal and not kept.
   */
  @injectLater('Cart', Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: Later<MarketPlaceCartService>;

  /** Some pieces of a line; it is told as one, whatever the number. */
  @OnEvent(CartQuantityDecreaseTrackingEvent)
  sendRemoveFromCart({
    cartElement,
    amount = 1,
    marketPlaceProduct,
  }: Partial<CartQuantityDecreaseTrackingEvent> & {
    marketPlaceProduct?: { offer: Offer; amount: number; productIndex?: number };
  }): void {
    // A cart line takes precedence when both are given. The product itself is told with quantity
    // 1, while `amount` goes on to its sub-items.
    if (cartElement) this.removeLine(cartElement, 1, amount);
    else if (marketPlaceProduct) {
      const { offer, amount: quantity, productIndex: index = 1 } = marketPlaceProduct;
      const carts = this.gMarketPlaceCartService.current;
      // The cart is found by its seller, with the id turned into a string because the comparison
      // is strict. If the service isn't loaded or no cart matches, `tiersOf` gets an undefined
      // index.
      const sellers = carts?.carts.find(({ seller }) => String(seller.id) === carts.getSellerIdFromOffer(offer));
      const details = { list: LIST, index, quantity, ...tiersOf(carts, sellers?.cart_index) };
      this.reportItem(REMOVE, (place) => this.gGA4ItemBuilder.offer(offer, place, details));
    }
  }

  @OnEvent(RemoveFromCartTrackingEvent)
  sendRemoveFromCartBunch({
    cartElement,
    services = [],
  }: RemoveFromCartTrackingEvent & { services?: CartServiceRow[] }): void {
    // The whole line goes, so the product and its sub-items both get the full quantity, and the
    // services removed with it are listed too.
    this.removeLine(cartElement, cartElement.quantity, cartElement.quantity, services);
  }

  /** Of the older cart, where a gift is removed by itself. */
  sendRemoveGratisFromCart({ cartItem, amount }: { cartItem: Pick<CartSubItem, '_embedded'>; amount?: number }): void {
    const offer = cartItem._embedded?.offer;
    // Without an embedded offer there is nothing to make an item from.
    if (!offer) return;
    // Passed among the details, this price replaces the one that the builder would format with
    // `formatPriceAsFloat`.
    const price = formatPrice(offer.price_gross);
    // The list id is set here so that it replaces the builder's; an amount of 0 or none counts as
    // 1.
    const details = { list: LIST, item_list_id: offer.categories?.[0]?.id ?? '', index: 1, quantity: amount || 1 };
    this.reportItem(REMOVE, (place) => this.gGA4ItemBuilder.offer(offer, place, { ...details, price }));
  }

  @OnEvent(RemoveServiceFromCartTrackingEvent)
  sendRemoveServiceFromCart({ service, mainProductId, quantity }: RemoveServiceFromCartTrackingEvent): void {
    // A service from the cart can wrap its offer in `_embedded`; otherwise the service stands for
    // the offer itself. The offer matters only when the service has no code of its own.
    const offer = ('_embedded' in service && (service._embedded as { offer?: Offer } | undefined)?.offer) || service;
    const id = getServiceCode(service) ?? getOfferItemId(offer as Offer);
    this.remove(SERVICE, { id, name: `${service.name} | ${mainProductId}`, price: service.price_gross, quantity });
  }

  @OnEvent(RemoveServiceV2FromCartTrackingEvent)
  sendRemoveServiceV2FromCart({
    service,
    mainProductId,
    quantity,
    warrantyPeriod,
  }: RemoveServiceV2FromCartTrackingEvent & { warrantyPeriod?: string }): void {
    // The two shapes name the same things differently: a record with `erp_index` has
    // `price_gross`, and a cart row has `erp_id` and `priceGross`. The check for `erp_index`
    // decides which pair is read.
    const [id, price] =
      'erp_index' in service ? [service.erp_index, service.price_gross] : [service.erp_id, service.priceGross];
    // A warranty period takes the place of the product's number: `Montaż 24` with the period `24`,
    // or `Montaż | 123` without one for product 123.
    const name = warrantyPeriod ? `${service.name} ${warrantyPeriod}` : `${service.name} | ${mainProductId}`;
    this.remove(SERVICE, { id, name, price, quantity });
  }

  @OnEvent(RemoveWarrantyFromCartTrackingEvent)
  sendRemoveWarrantyFromCart({ warranty, mainProductId, quantity }: RemoveWarrantyFromCartTrackingEvent): void {
    const name = `${warranty.name} | ${mainProductId}`;
    this.remove(WARRANTY, { id: getWarrantyCode(warranty), name, price: warranty.price_gross, quantity });
  }

  @OnEvent(RemoveWarrantyV2FromCartTrackingEvent)
  sendRemoveWarrantyV2FromCart(removed: RemoveWarrantyV2FromCartTrackingEvent): void {
    const { name, warranty, mainProductId, quantity, listName: list } = removed;
    // An option from the offer keeps its code under `data`. A cart row has it among its front
    // parameters, if at all, and falls back to `erp_id`.
    const [id, price] =
      'data' in warranty
        ? [warranty.data.warranty.external_code, warranty.price]
        : [warranty.frontParameters?.warranty?.external_code ?? warranty.erp_id, warranty.priceGross];
    // An undefined `list` lets the default in `remove` apply, so the cart's name is used.
    this.remove(WARRANTY, { id: id ?? null, name: `${name} | ${mainProductId}`, price, quantity, list });
  }

  /** Of the older cart, where a warranty can stand beside the products. */
  sendRemoveWarrantyV2FromMainCart({
    name,
    warranty,
    sellerName: seller = 'Quendrix',
    listName: list,
  }: {
    name: string;
    warranty: Pick<CartServiceRow, 'erp_id' | 'priceGross' | 'quantity'>;
    sellerName?: string;
    listName: string;
  }): void {
    const { erp_id: id, priceGross: price, quantity } = warranty;
    this.remove(SERVICE, { id, name, price, quantity, list, seller });
  }

  /**
   * `quantity` is what the product itself is reported with, `pieces` is what its sub-items and
   * services are counted by. They differ when only part of a line is removed.
   */
  private removeLine(element: CartElement, quantity: number, pieces: number, services: CartServiceRow[] = []): void {
    const { discount, price_gross: price, _embedded: embedded } = element.cart_item;
    const { offer } = embedded;
    // `tiersOf` adds its fields for the cart that this line belongs to. For `dimension65`, a
    // discount of 2000 on a price of 8000 gives (2000 + 8000) / 100 = 100; without a discount it
    // is null.
    const details = {
      list: LIST,
      index: 1,
      quantity,
      ...tiersOf(this.gMarketPlaceCartService.current, element.cart_index),
      // What this piece cost before its discount.
      dimension65: discount?.amount ? (discount.amount + price) / 100 : null,
    };
    // Worked out before reporting starts, so these items describe the line as it was when the
    // event came, even if the callback runs later. They follow the product in the same entry.
    const others = [...getSubItemsDetails(element, pieces, offer), ...getServicesDetails(services, pieces, offer)];
    this.report(REMOVE, async (place) => ({
      ecommerce: { items: [await this.gGA4ItemBuilder.offer(offer, place, details), ...others] },
    }));
  }

  /**
   * The single exit for services and warranties. The default for `list` covers only undefined, so
   * an empty name would be kept.
   */
  private remove(kind: string, { id, name, price, quantity, list = LIST, seller }: Removal): void {
    // Only warranties get an index; for services the spread of `false` adds no key at all. `kind`
    // fills both brand and category.
    const item = {
      item_name: name,
      item_id: id,
      item_brand: kind,
      price: formatPriceAsFloat(price),
      item_category: kind,
      item_list_name: list,
      item_list_id: '',
      ...(kind === WARRANTY && { index: 1 }),
      quantity,
      seller_name: seller ?? this.gGTMCartHelper.configSellerName,
    };
    this.reportItem(REMOVE, () => item);
  }
}
