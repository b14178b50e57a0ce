import { injectLater, type Later } from '@/framework/app/injectLater';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { CartQuantityDecreaseTrackingEvent, RemoveFromCartTrackingEvent } from '@/services/cart/events';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import type { CartElement, CartServiceRow } from '@/services/cart/records';
import {
  CheckoutStepTrackingEvent,
  PaymentInfoTrackingEvent,
  ShippingInfoTrackingEvent,
} from '@/services/checkout/events';
import { MarketplacePurchaseEvent, OrderAnalyticsEvent } from '@/services/order/events';
import type { PlacedOrderItem } from '@/services/order/records';
import { getOfferItemId } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import {
  RemoveServiceFromCartTrackingEvent,
  RemoveServiceV2FromCartTrackingEvent,
} from '@/services/productServices/events';
import {
  RemoveWarrantyFromCartTrackingEvent,
  RemoveWarrantyV2FromCartTrackingEvent,
} from '@/services/warranties/events';
import { Analytics } from '../../identifiers';
import {
  getServicesDetails,
  getSubItemsDetails,
  getWarrantyCode,
  isServiceOrder,
  isStandardWarranty,
  isWarrantyOrder,
} from './cartSubItems';
import { GA4Controller } from './GA4Controller';
import type { GA4Item } from './GA4ItemBuilder';
import type { GTMCartHelper } from './GTMCartHelper';
import type { TrackedPlace } from './GTMHelper';
import type { GTMOrderHelper, ReportedOrder } from './GTMOrderHelper';
import { formatPriceAsFloat, getProductVariant, nameWith, SERVICE, WARRANTY } from './itemValues';
import type { OrderGtmService } from './OrderGtmService';

const LAST_PURCHASE = 'Analytics:LastPurchase';
const REMOVE = 'remove_from_cart';
const LIST = 'Koszyk';

interface CartLine {
  offer: Offer;
  quantity: number;
  /** The line of the retailer's cart. */
  element?: CartElement;
  shipping: string;
  payment: string;
}

/** The cart as it was when something happened. */
interface CartSnapshot {
  lines: CartLine[];
  total: number;
  shipping: string;
  payment: string;
}

/** Reports the steps of the checkout, what leaves the cart, and what is bought. */
export class GA4EventsCheckoutController extends GA4Controller {
  @inject(Analytics.GTMCartHelper) readonly gGTMCartHelper!: GTMCartHelper;
  @inject(Analytics.GTMOrderHelper) readonly gGTMOrderHelper!: GTMOrderHelper;
  @inject(Analytics.OrderGtmService) readonly gOrderGtmService!: OrderGtmService;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @injectLater('Cart', Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: Later<MarketPlaceCartService>;

  /** Each of these lets one event pass unsaid. */
  private fPrevented = { step: false, payment: false, shipping: false };

  @OnEvent(CheckoutStepTrackingEvent)
  sendCartCheckout({ cartType, mobileStep }: CheckoutStepTrackingEvent): void {
    if (this.isPrevented('step') || cartType !== 'MAIN_CART') return;
    const step = mobileStep ?? this.gGTMCartHelper.getMobileAppCheckoutStep();
    if (step === 1) {
      const { lines } = this.readCart();
      this.report('begin_checkout', async (place) => ({ ecommerce: { items: await this.itemsOf(lines, place) } }));
    } else if (step > 1) {
      const { sellers, options } = this.readOptions();
      const ecommerce = { step: String(step), option: options.join(','), seller_name: sellers.join(',') };
      this.report('checkout_step', () => ({ ecommerce }));
    }
  }

  @OnEvent(PaymentInfoTrackingEvent)
  sendPaymentInfo(): void {
    if (this.isPrevented('payment')) return;
    const { lines, total, payment } = this.readCart();
    this.report('add_payment_info', async (place) => ({
      ecommerce: {
        currency: 'PLN',
        value: formatPriceAsFloat(total),
        payment_type: payment,
        items: await this.itemsOf(lines, place),
      },
    }));
  }

  @OnEvent(ShippingInfoTrackingEvent)
  sendShippingInfo(): void {
    if (this.isPrevented('shipping')) return;
    const { lines, total, shipping } = this.readCart();
    this.report('add_shipping_info', async (place) => ({
      ecommerce: {
        currency: 'PLN',
        value: formatPriceAsFloat(total),
        shipping_tier: shipping,
        items: await this.itemsOf(lines, place),
      },
    }));
  }

  /** Of a form for instalments or leasing; those of the application are pages of the operators. */
  handleSendFormStepEvent(): void {
    const { sellers, options } = this.readOptions();
    const actionField = { step: this.gGTMCartHelper.getFormStep(), option: options, seller_name: sellers };
    this.report('form_step', () => ({ ecommerce: { actionField } }));
  }

  preventBeginCheckoutEvent(): void {
    this.fPrevented = { step: true, payment: true, shipping: true };
  }

  @OnEvent(CartQuantityDecreaseTrackingEvent)
  sendRemoveFromCart({ cartElement, amount }: CartQuantityDecreaseTrackingEvent): void {
    if (cartElement) this.removeLine(cartElement, 1, amount);
  }

  @OnEvent(RemoveFromCartTrackingEvent)
  sendRemoveFromCartBunch({
    cartElement,
    services = [],
  }: RemoveFromCartTrackingEvent & { services?: CartServiceRow[] }): void {
    this.removeLine(cartElement, cartElement.quantity, cartElement.quantity, services);
  }

  @OnEvent(RemoveServiceFromCartTrackingEvent)
  sendRemoveServiceFromCart({ service, mainProductId, quantity }: RemoveServiceFromCartTrackingEvent): void {
    const offer = ('_embedded' in service && (service._embedded as { offer?: Offer } | undefined)?.offer) || service;
    this.remove(SERVICE, getOfferItemId(offer as Offer), service.name, mainProductId, service.price_gross, quantity);
  }

  @OnEvent(RemoveServiceV2FromCartTrackingEvent)
  sendRemoveServiceV2FromCart({ service, mainProductId, quantity }: RemoveServiceV2FromCartTrackingEvent): void {
    const [id, price] =
      'erp_index' in service ? [service.erp_index, service.price_gross] : [service.erp_id, service.priceGross];
    this.remove(SERVICE, id, service.name, mainProductId, price, quantity);
  }

  @OnEvent(RemoveWarrantyFromCartTrackingEvent)
  sendRemoveWarrantyFromCart({ warranty, mainProductId, quantity }: RemoveWarrantyFromCartTrackingEvent): void {
    this.remove(WARRANTY, getWarrantyCode(warranty), warranty.name, mainProductId, warranty.price_gross, quantity);
  }

  @OnEvent(RemoveWarrantyV2FromCartTrackingEvent)
  sendRemoveWarrantyV2FromCart(removed: RemoveWarrantyV2FromCartTrackingEvent): void {
    const { name, warranty, mainProductId, quantity, listName } = removed;
    const [id, price] =
      'data' in warranty
        ? [warranty.data.warranty.external_code, warranty.price]
        : [warranty.frontParameters?.warranty?.external_code ?? warranty.erp_id, warranty.priceGross];
    this.remove(WARRANTY, id ?? null, name, mainProductId, price, quantity, listName);
  }

  /** Of the older checkout, whose confirmation can be shown again. */
  @OnEvent(OrderAnalyticsEvent)
  gtmConfirmationPage({ order }: OrderAnalyticsEvent): void {
    if (this.gUserStorage.get(LAST_PURCHASE) === order.number) return;
    this.gUserStorage.set(LAST_PURCHASE, order.number, { ofCustomer: true });
    const known = this.gOrderGtmService.getGA4PurchaseDataOrders();
    const items = known.find(({ order_number: number }) => number === order.number)?.order_items ?? null;
    const record = this.describeOrder(order.number, { ...order });
    this.report('purchase', () => ({ ecommerce: { ...record, items } }));
  }

  @OnEvent(MarketplacePurchaseEvent)
  gtmPurchase({ order }: MarketplacePurchaseEvent): void {
    // Read now: what the checkout has left for this is gone a moment later.
    const record = this.describeOrder(order.order_number, order);
    this.report('purchase', async (place) => {
      const products = order.items.map(async ({ offer, quantity }) =>
        offer ? this.gGA4ItemBuilder.offer(offer, place, { list: 'Potwierdzenie', quantity }) : {},
      );
      const services = order.services.map((service) => {
        const product = order.items.find(({ hash }) => hash && hash === service.parent_hash);
        return this.purchasedService(service, product?.offer);
      });
      return { ecommerce: { ...record, items: [...(await Promise.all(products)), ...services] } };
    });
  }

  private describeOrder(number: string, order: ReportedOrder): GA4Item {
    const total = (key: string) => formatPriceAsFloat(order[key] as number | undefined);
    return {
      transaction_id: number,
      affiliation: this.gGA4ItemBuilder.affiliation,
      value: total('total'),
      tax: total('tax_total'),
      shipping: total('transport_total'),
      currency: 'PLN',
      ...this.gGTMOrderHelper.getCustomPurchaseDimensions(order),
    };
  }

  private purchasedService(service: PlacedOrderItem, offer?: Offer): GA4Item {
    const isWarranty = service.type_service?.toLowerCase() === 'warranty';
    const kind = isWarranty ? WARRANTY : SERVICE;
    return this.gGA4ItemBuilder[isWarranty ? 'warranty' : 'service']({
      id: service.erp_id ?? '',
      name: offer ? nameWith(service.name, offer) : (service.name ?? ''),
      list: 'Potwierdzenie',
      price: service.total ?? service.price,
      item_category: kind,
      item_category2: kind,
      item_list_id: 'Potwierdzenie',
      item_variant: kind,
      quantity: service.quantity,
      seller_name: this.gGTMCartHelper.configSellerName,
    });
  }

  private isPrevented(kind: 'step' | 'payment' | 'shipping'): boolean {
    const isPrevented = this.fPrevented[kind];
    this.fPrevented[kind] = false;
    return isPrevented;
  }

  /** The retailer's lines and those of the sellers. */
  private readCart(): CartSnapshot {
    const cart = this.gMarketPlaceCartService.current;
    if (!cart) return { lines: [], total: 0, shipping: '', payment: '' };
    const locker = cart.isQXBox ? ' - QX Box' : '';
    const own = cart.summary?._embedded;
    const ownLines = cart.legacyCartElements.map((element) => ({
      offer: element.cart_item._embedded.offer,
      quantity: element.quantity,
      element,
      shipping: own?.transport?.display_name ?? '',
      payment: own?.payment?.display_name ?? '',
    }));
    const sellersLines = cart.marketplaceCartsItems.map((offer) => ({
      offer,
      quantity: offer.quantity,
      shipping: cart.getTransportNameByProductId(offer.product_id) ?? '',
      payment: cart.state.payment?.name ?? '',
    }));
    return {
      lines: [...ownLines, ...sellersLines],
      total: cart.state.summary?.total ?? 0,
      shipping: [...new Set(cart.transportNames ?? [])].join(', ') + locker,
      payment: [...new Set(cart.paymentNames ?? [])].join(', '),
    };
  }

  /** Delivery and payment of each seller, the retailer first. */
  private readOptions(): { sellers: string[]; options: string[] } {
    const cart = this.gMarketPlaceCartService.current;
    const sellers = [...(cart?.legacyCart ? ['0'] : []), ...(cart?.extractMarketplaceSellers ?? []).map(String)];
    const [transports, payments] = [cart?.transportIds ?? [], cart?.paymentIds ?? []];
    const options = sellers.map(
      (_, at) => `${transports[at] ?? transports[0] ?? ''}|${payments[at] ?? payments[0] ?? ''}`,
    );
    return { sellers, options: options.length > 0 ? options : ['|'] };
  }

  private async itemsOf(lines: readonly CartLine[], place: TrackedPlace): Promise<GA4Item[]> {
    const items = lines.map(async ({ offer, quantity, element, shipping, payment }, position) => [
      await this.gGA4ItemBuilder.offer(offer, place, {
        list: LIST,
        index: position + 1,
        quantity,
        shipping_tier_item: shipping,
        payment_type_tier_item: payment,
      }),
      ...(element ? this.subItemsOf(element, offer) : []),
    ]);
    return (await Promise.all(items)).flat();
  }

  /** Two alike are one item. */
  private subItemsOf({ sub_items = [], quantity }: CartElement, main: Offer): GA4Item[] {
    const items = new Map<string, GA4Item & { quantity: number }>();
    for (const entry of sub_items) {
      const offer = entry._embedded?.offer;
      if (!offer || isStandardWarranty(entry)) continue;
      const isWarranty = isWarrantyOrder(offer);
      const isExtra = isWarranty || isServiceOrder(offer);
      const name = isExtra ? nameWith(offer.name, main) : offer.name;
      const key = `${getOfferItemId(offer)} ${entry.price_gross} ${name}`;
      const known = items.get(key);
      if (known) {
        known.quantity++;
        continue;
      }
      const kind = isWarranty ? WARRANTY : SERVICE;
      items.set(key, {
        ...this.gGA4ItemBuilder.service({
          id: isWarranty ? getWarrantyCode(entry) : getOfferItemId(offer),
          name,
          list: LIST,
          price: entry.total ?? entry.price_gross,
        }),
        item_brand: this.gGTMCartHelper.getBrandForOffer(offer),
        item_category: isExtra ? kind : (main.categories?.at(-1)?.name ?? ''),
        item_category3: isExtra ? kind : this.gGTMHelper.getCategoryNameByOffer(offer),
        item_list_id: String(main.categories?.[0]?.id ?? ''),
        item_variant: getProductVariant(offer),
        seller_name: this.gGA4ItemBuilder.getSellerName(offer),
        quantity,
      });
    }
    return [...items.values()];
  }

  private removeLine(element: CartElement, quantity: number, pieces: number, services: CartServiceRow[] = []): void {
    const { offer } = element.cart_item._embedded;
    const others = [...getSubItemsDetails(element, pieces, offer), ...getServicesDetails(services, pieces, offer)];
    this.report(REMOVE, async (place) => ({
      ecommerce: {
        items: [await this.gGA4ItemBuilder.offer(offer, place, { list: LIST, index: 1, quantity }), ...others],
      },
    }));
  }

  private remove(
    kind: string,
    id: string | null | undefined,
    name: string | undefined,
    product: number | string | null | undefined,
    price: number | undefined,
    quantity: number,
    list = LIST,
  ): void {
    const item = {
      item_name: `${name ?? ''} | ${product ?? ''}`,
      item_id: id,
      item_brand: kind,
      price: formatPriceAsFloat(price),
      item_category: kind,
      item_list_name: list,
      item_list_id: '',
      ...(kind === WARRANTY && { index: 1 }),
      quantity,
      seller_name: this.gGTMCartHelper.configSellerName,
    };
    this.reportItem(REMOVE, () => item);
  }
}
