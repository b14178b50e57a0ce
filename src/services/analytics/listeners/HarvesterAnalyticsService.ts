/*
 * Reshapes page views, cart additions and two kinds of order into records of one form, which a
 * single private method hands to the collector's service. Page views come by a direct call, since
 * the caller has to supply the virtual URL; the rest arrive as events. Most identifiers and
 * amounts that are missing become 0, so the lists keep one entry for each item bought.
 */
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import { AddToCartTrackingEvent } from '@/services/cart/contract/events';
import type { VirtualPageViewEvent } from '@/services/navigation/events';
import { ViewName } from '@/services/navigation/viewNames';
import { MarketplacePurchaseEvent, OrderAnalyticsEvent } from '@/services/order/contract/events';
import { getOfferAttribute } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import { AppHarvesterEvents } from '../harvester/appHarvesterEvents';
import { HarvesterCoreEvents } from '../harvester/harvesterEvents';
import type { HarvesterService } from '../harvester/HarvesterService';
import type { HarvesterEventKind } from '../harvester/records';
import { Analytics } from '../identifiers';

/** Tells the collector of page views, of what joins the cart and of purchases. */
export class HarvesterAnalyticsService {
  @inject(Analytics.HarvesterService) readonly gHarvesterService!: HarvesterService;

  pageView({ viewName, viewParams }: Pick<VirtualPageViewEvent, 'viewName' | 'viewParams'>, virtualUrl: string): void {
    this.send(HarvesterCoreEvents.ANALYTICS_PAGE_VIEW, {
      viewName,
      viewParams: describeParameters(viewName, viewParams),
      virtualUrl,
    });
  }

  @OnEvent(AddToCartTrackingEvent)
  onAddToCart({ product: { offer } }: AddToCartTrackingEvent): void {
    this.send(AppHarvesterEvents.ANALYTICS_ADD_TO_CART, {
      productId: offer.product_id,
      erpId: erpIdOf(offer),
      price: offer.price_gross,
    });
  }

  @OnEvent(OrderAnalyticsEvent)
  onPurchase({ order }: OrderAnalyticsEvent): void {
    // An order without embedded items gives an empty list, and the purchase is still sent.
    this.send(AppHarvesterEvents.ANALYTICS_PURCHASE, {
      orderId: order.id,
      number: order.number,
      payment: order.payment.display_name,
      items: (order.items?.elements ?? []).map(({ order_item: item, quantity }) => ({
        productId: item.product_id ?? 0,
        erpId: erpIdOf(item._embedded?.offer),
        price: item.price,
        quantity,
      })),
    });
  }

  @OnEvent(MarketplacePurchaseEvent)
  onPurchaseNewCart({ order }: MarketplacePurchaseEvent): void {
    // Sent as the same kind of event as the other order, so both need the same fields. Services
    // follow the items in one list, with serviceId in the place of the product id. The default for
    // an item's price works only on undefined: a price of 0 stays 0, a missing one with an offer
    // at 99 gives 99, and without an offer it gives 0.
    this.send(AppHarvesterEvents.ANALYTICS_PURCHASE, {
      orderId: order.order_id,
      number: order.order_number,
      payment: order.payment.display_name,
      items: [
        // What was paid: the offer may be another seller's.
        ...order.items.map(({ product_id: productId, offer, quantity, price = offer?.price_gross ?? 0 }) => ({
          productId: productId ?? 0,
          erpId: erpIdOf(offer),
          price,
          quantity,
        })),
        ...order.services.map(({ serviceId, erp_id: erpId, priceGross, quantity }) => ({
          productId: serviceId ?? 0,
          erpId: Number(erpId) || 0,
          price: priceGross ?? 0,
          quantity,
        })),
      ],
    });
  }

  private send(eventType: HarvesterEventKind, data: Record<string, unknown>): void {
    this.gHarvesterService.sendEvent({ eventType, location: '', data });
  }
}

/**
 * Parameters of other views are left out altogether. A product list passes on just its category's
 * id, or an empty string when there is no category.
 */
function describeParameters(viewName: string, params: Record<string, unknown>): Record<string, unknown> {
  if (viewName === ViewName.PRODUCT_LIST) return { id: (params.category as { id?: number } | undefined)?.id ?? '' };
  return viewName === ViewName.PRODUCT_SHOW ? { productId: params.productId ?? '' } : {};
}

function erpIdOf(offer?: Offer | null): number {
  // Text becomes a number, so "123" gives 123. A missing attribute or one that isn't numeric gives
  // NaN or 0, and both end as 0.
  return Number(getOfferAttribute(offer, 'erp_id')) || 0;
}
