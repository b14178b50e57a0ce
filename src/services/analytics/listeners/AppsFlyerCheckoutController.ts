/*
 * Turns a finished order into one 'af_purchase' event. Orders come in through two events of
 * different shape; both handlers reduce theirs to a number, a total and a list of lines, and leave
 * the rest to send. The result is only published as AppsFlyerLogEvent: AppsFlyerService listens
 * for it and passes it to the SDK, or drops it while it isn't measuring.
 */
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { CartStorageKey } from '@/services/cart/contract/storageKeys';
import { MarketplacePurchaseEvent, OrderAnalyticsEvent } from '@/services/order/contract/events';
import { getOfferItemId } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import { AppsFlyerLogEvent } from '../events';
import { Analytics } from '../identifiers';
import type { VisitorService } from '../VisitorService';
import type { GTMHelper } from './tagManager/GTMHelper';
import { formatPriceAsFloat } from './tagManager/itemValues';

/**
 * The little that both kinds of order have in common. Its fields may be absent, so send has to
 * cope with a line that lacks a price, a quantity or an offer.
 */
interface Line {
  price?: number;
  quantity?: number | null;
  offer?: Offer | null;
}

/** Tells those who placed advertisements what was bought. */
export class AppsFlyerCheckoutController {
  @inject(Analytics.GTMHelper) readonly gGTMHelper!: GTMHelper;
  @inject(Analytics.VisitorService) readonly gVisitorService!: VisitorService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;

  @OnEvent(MarketplacePurchaseEvent)
  sendPurchaseEvent_2_0({ order }: MarketplacePurchaseEvent): void {
    this.send(order.order_number, order.total as number | undefined, order.items);
  }

  @OnEvent(OrderAnalyticsEvent)
  sendPurchaseEvent({ order }: OrderAnalyticsEvent): void {
    // An order without items gives an empty list, and the purchase is still reported with its
    // total and number.
    const lines = (order.items?.elements ?? []).map(({ quantity, order_item: item }) => ({
      price: item.price,
      quantity,
      offer: item._embedded?.offer,
    }));
    this.send(order.number, order.total, lines);
  }

  private send(orderNumber: string, total: number | undefined, lines: readonly Line[]): void {
    // A missing offer becomes an empty array, which flatMap drops, so the helpers below are called
    // with real offers only. Quantities are filtered the same way: null is left out, while 0
    // stays.
    const offers = lines.flatMap(({ offer }) => offer ?? []);
    // Most values come from the order, but the EANs are read from what the cart left in the user's
    // storage, and are an empty list if nothing is there.
    const eventValue = {
      af_revenue: formatPriceAsFloat(total),
      af_price: lines.map(({ price }) => formatPriceAsFloat(price)),
      af_content: this.gUserStorage.get<string[]>(CartStorageKey.PRODUCT_EANS) ?? [],
      af_content_id: offers.map(getOfferItemId),
      af_content_type: offers.map((offer) => this.gGTMHelper.getItemCategory(offer)),
      af_quantity: lines.flatMap(({ quantity }) => quantity ?? []),
      af_currency: 'PLN',
      af_order_id: orderNumber,
      user_id: this.gVisitorService.clientId,
      uuid: this.gVisitorService.uuid,
    };
    this.gEvents.publish(AppsFlyerLogEvent, { data: { eventName: 'af_purchase', eventValue } });
  }
}
