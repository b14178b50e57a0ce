import { injectLater, type Later } from '@/framework/app/injectLater';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import { checkoutFiguresOf } from '@/services/order/checkoutFigures';
import { OrdersSavedEvent } from '@/services/order/events';
import type { AnalyzedOrder, AnalyzedOrderElement } from '@/services/order/records';
import { OrderStorageKey } from '@/services/order/storageKeys';
import { getOfferAttribute, getOfferItemId } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import { Analytics } from '../../identifiers';
import { getWarrantyCode, isStandardWarranty, isWarrantyOrder } from './cartSubItems';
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
  nameWith,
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
    const cart = this.gMarketPlaceCartService.current?.legacyCart ?? null;
    this.gUserStorage.set(OrderStorageKey.CHECKOUT_FIGURES, checkoutFiguresOf(cart), OF_CUSTOMER);
  }

  getGA4PurchaseDataOrders(): PurchaseData[] {
    return this.gUserStorage.get(PURCHASE_DATA) ?? [];
  }

  collectGA4PurchaseProductsOrders(orders: readonly AnalyzedOrder[]): PurchaseData[] {
    return orders.map(({ number, items }) => ({
      order_number: number,
      order_items: (items?.elements ?? []).flatMap((element) => this.itemsOf(element)),
    }));
  }

  /** Parts of a set are told with the set, unless they are cards or services of their own. */
  private itemsOf(element: AnalyzedOrderElement): GA4Item[] {
    const { type, quantity, order_item: item, sub_items: extras = [] } = element;
    const offer = item._embedded?.offer;
    const isGiftCard = getOfferAttribute(offer, 'karta_podarunkowa') === 'Tak';
    if (type === 'subset' && !isGiftCard) {
      if (!item.name?.includes('Apple')) return [];
      const id = (offer && getOfferItemId(offer)) || item.ref_number || 'SKU-default';
      return [{ ...this.gGA4ItemBuilder.service({ id, name: item.name, price: item.price }), ...LIST, quantity }];
    }
    if (!offer) return [];
    return [this.productOf(offer, quantity), ...this.extrasOf(offer, quantity, extras)];
  }

  private productOf(offer: Offer, quantity: number): GA4Item {
    const { categories = [] } = offer;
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
      price: formatPriceAsFloat(offer.price_gross),
      quantity,
      dimension58: categories.at(-2)?.name ?? '',
      dimension59: getCategoriesPath(offer),
      dimension67: getCDAvailability(offer),
      dimension80: getDimension80(offer),
      dimension97: Number(getDiscountedPrice(offer)) || null,
    };
  }

  /** Two alike are one item. */
  private extrasOf(main: Offer, quantity: number, extras: NonNullable<AnalyzedOrderElement['sub_items']>): GA4Item[] {
    const items = new Map<string, GA4Item & { quantity: number }>();
    for (const extra of extras) {
      const offer = extra._embedded?.offer;
      if (!offer || isStandardWarranty(extra)) continue;
      const key = `${getOfferItemId(offer)} ${extra.price_gross}`;
      const known = items.get(key);
      if (known) {
        known.quantity++;
        continue;
      }
      const isWarranty = isWarrantyOrder(offer);
      const item = this.gGA4ItemBuilder[isWarranty ? 'warranty' : 'service']({
        id: isWarranty ? getWarrantyCode(extra) : getOfferItemId(offer),
        name: nameWith(offer.name, main),
        price: extra.total ?? extra.price_gross,
      });
      const dimension80 = getDimension80(main);
      items.set(key, { ...item, ...LIST, item_variant: getProductVariant(offer), quantity, dimension80 });
    }
    return [...items.values()];
  }
}
