/*
 * Saved orders are turned into GA4 items at once and put into user storage, next to the checkout
 * figures of the cart, so that a later reader needs neither the orders nor the cart. For each
 * element of an order `itemsOf` decides whether it is told at all; a product yields its own item
 * first and then those of its extras. Extras come in two shapes, one with a `service` and an older
 * one with an `offer`, and both end in `extra`, which gives them their shared fields.
 */
import { injectLater, type Later } from '@/framework/app/injectLater';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import { checkoutFiguresOf } from '@/services/order/checkoutFigures';
import { OrdersSavedEvent } from '@/services/order/contract/events';
import type { AnalyzedOrder, AnalyzedOrderElement, AnalyzedSubItem } from '@/services/order/contract/records';
import { OrderStorageKey } from '@/services/order/contract/storageKeys';
import { getOfferAttribute, getOfferItemId } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import { isGiftCard } from '@/services/product/offer/productStates';
import { Analytics } from '../../identifiers';
import { getWarrantyCode, isWarrantyOrder } from './cartSubItems';
import type { GA4Item, GA4ItemBuilder } from './GA4ItemBuilder';
import type { GTMHelper } from './GTMHelper';
import {
  formatPriceAsFloat,
  getCategoriesPath,
  getCDAvailability,
  getDimension80,
  getDiscountedPrice,
  getItemCategory2,
  getProductVariant,
  getServiceV2Variant,
  nameWith,
  SERVICE,
  WARRANTY,
} from './itemValues';

interface PurchaseData {
  order_number: string;
  order_items: GA4Item[];
}

const PURCHASE_DATA = 'Analytics:PurchaseData';
const OF_CUSTOMER = { ofCustomer: true };
const LIST = { item_list_id: 'Potwierdzenie', item_list_name: 'Potwierdzenie' };

/** Keeps the items of the older checkout's orders from their placing until the confirmation reports them. */
export class OrderGtmService {
  @inject(Analytics.GA4ItemBuilder) readonly gGA4ItemBuilder!: GA4ItemBuilder;
  @inject(Analytics.GTMHelper) readonly gGTMHelper!: GTMHelper;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @injectLater('Cart', Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: Later<MarketPlaceCartService>;

  @OnEvent(OrdersSavedEvent)
  setGtmPurchaseData({ orders }: OrdersSavedEvent): void {
    this.gUserStorage.set(PURCHASE_DATA, this.collectGA4PurchaseProductsOrders(orders), OF_CUSTOMER);
    // The cart service is injected late and may not be there yet; the figures are then made from
    // null, and the purchase data above is stored all the same.
    const cart = this.gMarketPlaceCartService.current?.legacyCart ?? null;
    this.gUserStorage.set(OrderStorageKey.CHECKOUT_FIGURES, checkoutFiguresOf(cart), OF_CUSTOMER);
  }

  getGA4PurchaseDataOrders(): PurchaseData[] {
    // Readers get an empty list when nothing was stored, so they can loop without a check.
    return this.gUserStorage.get(PURCHASE_DATA) ?? [];
  }

  collectGA4PurchaseProductsOrders(orders: readonly AnalyzedOrder[]): PurchaseData[] {
    // An order without items still gets its entry, with an empty `order_items`.
    return orders.map(({ number, items }) => ({
      order_number: number,
      order_items: (items?.elements ?? []).flatMap((element) => this.itemsOf(element)),
    }));
  }

  /** Parts of a set are told with the set, unless they are cards or services of their own. */
  private itemsOf(element: AnalyzedOrderElement): GA4Item[] {
    const { type, quantity, order_item: item, sub_items: extras } = element;
    const offer = item._embedded?.offer;
    const isCard = getOfferAttribute(offer, 'karta_podarunkowa') === 'Tak';
    // A gift card within a set skips this branch and is told like a product. Other parts are
    // dropped unless their name includes 'Apple'. This has to come before the check for an offer,
    // because such a part may have none: 'Apple Start' with `ref_number` 'A1' and no offer is told
    // under the id 'A1'.
    if (type === 'subset' && !isCard) {
      if (!item.name?.includes('Apple')) return [];
      // An empty id counts as missing too, so the next source is tried and the item never goes
      // without an id.
      const id = (offer && getOfferItemId(offer)) || item.ref_number || 'SKU-default';
      const categories = { item_category: SERVICE, item_category2: SERVICE };
      const details = { id, name: item.name, price: item.price, ...categories };
      return [{ ...this.gGA4ItemBuilder.service(details), ...LIST, quantity }];
    }
    // Without an offer the extras of the element are dropped along with it.
    if (!offer) return [];
    // Of a gift card the customer names the price.
    const price = isGiftCard(offer) ? item.price : offer.price_gross;
    // The product's quantity is passed on because extras may carry none of their own.
    return [{ ...this.productOf(offer, price), quantity }, ...this.extrasOf(offer, quantity, extras ?? [])];
  }

  /**
   * Categories run from broad to narrow as far as the reads go: the last one is `item_category`,
   * the one before it `dimension58`, and both are '' when the list is too short or null. A
   * discounted price that is 0 or no number becomes null in `dimension97`.
   */
  private productOf(offer: Offer, price?: number): GA4Item {
    const categories = offer.categories ?? [];
    return {
      item_id: getOfferItemId(offer),
      item_name: offer.name,
      affiliation: this.gGA4ItemBuilder.affiliation,
      currency: 'PLN',
      item_brand: getOfferAttribute(offer, 'producer') ?? '',
      item_category: categories.at(-1)?.name ?? '',
      item_category2: getItemCategory2(offer),
      item_category3: this.gGTMHelper.getCategoryNameByOffer(offer),
      ...LIST,
      item_variant: getProductVariant(offer),
      price: formatPriceAsFloat(price),
      dimension58: categories.at(-2)?.name ?? '',
      dimension59: getCategoriesPath(offer),
      dimension67: getCDAvailability(offer),
      dimension80: getDimension80(offer),
      dimension97: Number(getDiscountedPrice(offer)) || null,
    };
  }

  /** Two alike of the first generation are one item. What comes free with every product, or is a part of it, isn't told. */
  private extrasOf(main: Offer, quantity: number, extras: readonly AnalyzedSubItem[]): GA4Item[] {
    // Keys are of two sorts. An extra with a `service` is its own key, so two of them never merge,
    // while older extras share a text key when they are alike. The map keeps the order in which
    // they were first met.
    const items = new Map<unknown, GA4Item & { quantity: number }>();
    for (const extra of extras) {
      const { offer, service } = extra._embedded ?? {};
      if (service) {
        items.set(extra, this.serviceOf(main, extra, service, extra.quantity ?? quantity));
        continue;
      }
      // A warranty without any price counts as free, just like one priced 0.
      const isFree = isWarrantyOrder(offer) && !offer?.price_gross;
      // A part of the product is known by a `set_index` equal to the product's item id. The
      // comparison is strict, so '1' matches '1' but not the number 1.
      if (!offer || isFree || extra.set_index === getOfferItemId(main)) continue;
      // Price and name belong to the key, so one offer at two prices stays two items. Two extras
      // of offer 3 at 100 each, under a product bought once, become one item with quantity 2.
      const key = `${getOfferItemId(offer)} ${extra.price} ${offer.name}`;
      const known = items.get(key);
      if (known) known.quantity++;
      else items.set(key, this.olderServiceOf(main, extra, offer, quantity));
    }
    return [...items.values()];
  }

  private serviceOf(
    main: Offer,
    { name, ref_number: number, total }: AnalyzedSubItem,
    service: NonNullable<NonNullable<AnalyzedSubItem['_embedded']>['service']>,
    quantity: number,
  ): GA4Item & { quantity: number } {
    // Case is ignored, so 'warranty' and 'WARRANTY' are one kind. A warranty goes by its external
    // code, any other service by its `ref_number`, and a missing one leaves the id empty.
    const isWarranty = service.type?.toUpperCase() === 'WARRANTY';
    const id = (isWarranty ? service.warranty?.external_code : number) ?? '';
    const details = { id, name: nameWith(name, main), price: total, item_variant: getServiceV2Variant(service) };
    return this.extra(isWarranty, main, details, quantity);
  }

  private olderServiceOf(
    main: Offer,
    extra: AnalyzedSubItem,
    offer: Offer,
    quantity: number,
  ): GA4Item & { quantity: number } {
    const isWarranty = isWarrantyOrder(offer);
    // `getWarrantyCode` needs the name of the extra but the months of the offer, so the two are
    // joined into one object for it.
    const id = isWarranty ? getWarrantyCode({ name: extra.name, _embedded: { offer } }) : getOfferItemId(offer);
    const details = {
      id,
      name: nameWith(offer.name, main),
      price: extra.total,
      item_variant: getProductVariant(offer),
    };
    return this.extra(isWarranty, main, details, quantity);
  }

  private extra(
    isWarranty: boolean,
    main: Offer,
    details: Parameters<GA4ItemBuilder['service']>[0],
    quantity: number,
  ): GA4Item & { quantity: number } {
    const kind = isWarranty ? WARRANTY : SERVICE;
    // These are spread after the builder's result and so win over its categories. `dimension80` is
    // taken from the product that the extra belongs to, not from the extra.
    const categories = { item_category: kind, item_category2: kind, dimension80: getDimension80(main) };
    return { ...this.gGA4ItemBuilder[isWarranty ? 'warranty' : 'service'](details), ...LIST, ...categories, quantity };
  }
}
