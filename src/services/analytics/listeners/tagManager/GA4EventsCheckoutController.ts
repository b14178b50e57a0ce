/*
 * Reports the way from the cart to the purchase. Checkout steps, payment and shipping are
 * described from the current marketplace cart, and purchases from the order in the event. Cart
 * lines become items in itemsOf, which adds the extras of each line through subItemsOf, while both
 * purchase handlers share describeOrder for the totals. Two pieces of state hold events back:
 * one-shot flags that skip the next checkout event of a kind, and the last order number in the
 * user storage, which stops a confirmation from being counted again.
 */
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { CartElement } from '@/services/cart/contract/records';
import {
  CheckoutStepTrackingEvent,
  PaymentInfoTrackingEvent,
  ShippingInfoTrackingEvent,
} from '@/services/checkout/contract/events';
import { MarketplacePurchaseEvent, OrderAnalyticsEvent } from '@/services/order/contract/events';
import type { PlacedOrderItem } from '@/services/order/contract/records';
import { getOfferItemId } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import { Analytics } from '../../identifiers';
import { type CartLine, readCart, readOptions } from './cartSnapshot';
import { getWarrantyCode, isServiceOrder, isStandardWarranty, isWarrantyOrder } from './cartSubItems';
import type { GA4Item } from './GA4ItemBuilder';
import { GA4RemovalsController } from './GA4RemovalsController';
import type { TrackedPlace } from './GTMHelper';
import type { GTMOrderHelper, ReportedOrder } from './GTMOrderHelper';
import { formatPriceAsFloat, getProductVariant, nameWith, SERVICE, WARRANTY } from './itemValues';
import type { OrderGtmService } from './OrderGtmService';

/**
 * The storage key under which the number of the last reported order is kept between visits to the
 * confirmation.
 */
const LAST_PURCHASE = 'Analytics:LastPurchase';
const LIST = 'Koszyk';
/**
 * Serves as both the list name and the list id of purchased items.
 */
const LIST_OF_PURCHASE = 'Potwierdzenie';

/** Reports the steps of the checkout, what leaves the cart, and what is bought. */
export class GA4EventsCheckoutController extends GA4RemovalsController {
  @inject(Analytics.GTMOrderHelper) readonly gGTMOrderHelper!: GTMOrderHelper;
  @inject(Analytics.OrderGtmService) readonly gOrderGtmService!: OrderGtmService;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;

  /** Each of these lets one event pass unsaid. */
  private fPrevented = { step: false, payment: false, shipping: false };

  @OnEvent(CheckoutStepTrackingEvent)
  sendCartCheckout({ cartType, mobileStep }: CheckoutStepTrackingEvent): void {
    // The flag is tested first and is thereby used up, even when the event belongs to another kind
    // of cart.
    if (this.isPrevented('step') || cartType !== 'MAIN_CART') return;
    const step = mobileStep ?? this.gGTMCartHelper.getMobileAppCheckoutStep();
    // Step 1 has its own event and carries items; later steps carry only their number and options.
    // A step below 1 reports nothing.
    if (step === 1) {
      this.report('begin_checkout', async (place) => {
        // Read in the callback, so this is the cart at sending time, unlike in the payment and
        // shipping handlers.
        const cart = this.gMarketPlaceCartService.current;
        // The cart is shown before the offers of its sellers have come.
        await cart?.loadCartsOffers();
        // Must follow the loading above, since the lines need the offers. An empty or missing cart
        // gives no lines and so no record.
        const { lines } = readCart(cart);
        return lines.length > 0 ? { ecommerce: { items: await this.itemsOf(lines, place) } } : null;
      });
    } else if (step > 1) {
      // Read before the report is queued, so the record holds the choices made when the step was
      // reached. Several values are joined with commas: 'a' and 'b' become 'a,b'.
      const { sellers, options } = readOptions(this.gMarketPlaceCartService.current, this.gUserStorage);
      const ecommerce = { step: String(step), option: options.join(','), seller_name: sellers.join(',') };
      this.report('checkout_step', () => ({ ecommerce }));
    }
  }

  @OnEvent(PaymentInfoTrackingEvent)
  sendPaymentInfo(): void {
    if (this.isPrevented('payment')) return;
    // Lines, total and payment come from one reading at the time of the event, so they agree with
    // each other even if the cart changes before sending.
    const { lines, total, payment } = readCart(this.gMarketPlaceCartService.current);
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
    // The same kind of reading as for payment, but it takes the chosen shipping.
    const { lines, total, shipping } = readCart(this.gMarketPlaceCartService.current);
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
    const { sellers, options } = readOptions(this.gMarketPlaceCartService.current, this.gUserStorage);
    // Here options and sellers stay arrays, where checkout_step sends them as joined text.
    const actionField = { step: this.gGTMCartHelper.getFormStep(), option: options, seller_name: sellers };
    this.report('form_step', () => ({ ecommerce: { actionField } }));
  }

  preventBeginCheckoutEvent(): void {
    // Sets the flags, it does not count: calling this twice still skips one event of each kind. A
    // flag waits until an event of its kind comes.
    this.fPrevented = { step: true, payment: true, shipping: true };
  }

  /** Of the older checkout, whose confirmation can be shown again. */
  @OnEvent(OrderAnalyticsEvent)
  gtmConfirmationPage({ order }: OrderAnalyticsEvent): void {
    // Only the latest number is kept. Showing order A twice reports it once, but A, then B, then A
    // again reports A a second time.
    if (this.gUserStorage.get(LAST_PURCHASE) === order.number) return;
    // Stored before the report is queued, so a second showing in the meantime is already
    // recognised.
    this.gUserStorage.set(LAST_PURCHASE, order.number, { ofCustomer: true });
    const known = this.gOrderGtmService.getGA4PurchaseDataOrders();
    // The items come from the order data held by the service and are matched by number. If the
    // order is not there, items is null and the totals are still sent.
    const items = known.find(({ order_number: number }) => number === order.number)?.order_items ?? null;
    const record = this.describeOrder(order.number, { ...order });
    this.report('purchase', () => ({ ecommerce: { ...record, items } }));
  }

  @OnEvent(MarketplacePurchaseEvent)
  gtmPurchase({ order }: MarketplacePurchaseEvent): void {
    // Read now: what the checkout has left for this is gone a moment later.
    const record = this.describeOrder(order.order_number, order);
    this.report('purchase', async (place) => {
      // What was paid, which a code or loyalty plus may have lowered.
      const products = order.items.map(async ({ offer, quantity, price = offer?.price_gross }) => {
        const details = { list: LIST_OF_PURCHASE, item_list_id: LIST_OF_PURCHASE, quantity };
        return offer ? this.gGA4ItemBuilder.offer(offer, place, { ...details, price: formatPriceAsFloat(price) }) : {};
      });
      const services = order.services.map((service) => {
        // The check for a hash comes first because two missing hashes would be equal, and a
        // service without a parent would be tied to the wrong product.
        const product = order.items.find(({ hash }) => hash && hash === service.parent_hash);
        return this.purchasedService(service, product?.offer);
      });
      // Products come first and services after them, each in the order they have in the order.
      return { ecommerce: { ...record, items: [...(await Promise.all(products)), ...services] } };
    });
  }

  private describeOrder(number: string, order: ReportedOrder): GA4Item {
    // Reads an amount by its key, as the two kinds of order share only a loose record type. A
    // missing amount reaches the formatter as undefined.
    const total = (key: string) => formatPriceAsFloat(order[key] as number | undefined);
    // The custom dimensions are spread last and replace a field of the same name.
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
    // Compared without regard to case; a missing type counts as a service.
    const isWarranty = service.type_service?.toLowerCase() === 'warranty';
    const kind = isWarranty ? WARRANTY : SERVICE;
    // The method is picked by name but still called on the builder, so its this is kept. Taking it
    // out into a variable first would lose that.
    return this.gGA4ItemBuilder[isWarranty ? 'warranty' : 'service']({
      id: service.erp_id ?? '',
      name: offer ? nameWith(service.name, offer) : (service.name ?? ''),
      list: LIST_OF_PURCHASE,
      price: service.total ?? service.price,
      item_category: kind,
      item_category2: kind,
      item_list_id: LIST_OF_PURCHASE,
      item_variant: kind,
      quantity: service.quantity,
      seller_name: this.gGTMCartHelper.configSellerName,
    });
  }

  private isPrevented(kind: 'step' | 'payment' | 'shipping'): boolean {
    // Read before it is cleared, so a set flag gives true once and false from then on. Asking has
    // this side effect, so ask once per event.
    const isPrevented = this.fPrevented[kind];
    this.fPrevented[kind] = false;
    return isPrevented;
  }

  private async itemsOf(lines: readonly CartLine[], place: TrackedPlace): Promise<GA4Item[]> {
    // Each line gives its product, followed by its extras. The index counts lines, not items: the
    // second line gets 2 however many extras the first has, and extras get no index here. The
    // tiers come last and may replace the values above.
    const items = lines.map(async ({ offer, quantity, element, tiers }, position) => [
      await this.gGA4ItemBuilder.offer(offer, place, {
        list: LIST,
        index: position + 1,
        quantity,
        ...tiers,
      }),
      ...(element ? this.subItemsOf(element, offer) : []),
    ]);
    // Promise.all keeps the order of the lines, and flat joins their arrays into a single list.
    return (await Promise.all(items)).flat();
  }

  /** Two alike are one item. */
  private subItemsOf({ sub_items, quantity }: CartElement, main: Offer): GA4Item[] {
    const items = new Map<string, GA4Item & { quantity: number }>();
    for (const entry of sub_items ?? []) {
      const offer = entry._embedded?.offer;
      // Entries without an embedded offer cannot be described, and standard warranties are not
      // reported as items of their own.
      if (!offer || isStandardWarranty(entry)) continue;
      const isWarranty = isWarrantyOrder(offer);
      const isExtra = isWarranty || isServiceOrder(offer);
      // Only warranties and services carry the main product in their name; other extras keep their
      // own.
      const name = isExtra ? nameWith(offer.name, main) : offer.name;
      // Price and name are part of the key, so the same article at two prices stays two items.
      const key = `${getOfferItemId(offer)} ${entry.price_gross} ${name}`;
      const known = items.get(key);
      if (known) {
        known.quantity++;
        continue;
      }
      // Means something only for extras; for anything else the categories below come from the main
      // product or the entry's own offer.
      const kind = isWarranty ? WARRANTY : SERVICE;
      // The built item is the base, and the fields after it replace what the builder chose. A
      // warranty is identified by its code, other entries by the item id of their offer. For
      // ordinary products the first category is the name of the last, deepest entry in the main
      // product's categories, or empty if there are none.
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
    // A Map keeps the order of insertion, so items appear in the order in which each was first
    // met.
    return [...items.values()];
  }
}
