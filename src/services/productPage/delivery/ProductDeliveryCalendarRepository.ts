/*
 * Asks the delivery calendar API about one offer: which transports reach a postcode, and which
 * days one transport has. Both calls put the offer's id in the path and the rest in a `filter`
 * query. Nothing is kept here between calls.
 */
import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { ProductCalendarDay, ProductCalendarTransportGroup } from '../records';

/** How and when one offer reaches a postcode. */
export class ProductDeliveryCalendarRepository extends Repository {
  protected override readonly errorType = ApiErrorType.DELIVERY_CALENDAR;

  getProductTransportDeliveryCalendar(offerId: number, filter: { postcode: string }) {
    const url = `/delivery-calendars/offers/${offerId}/transports`;
    return this.get<ProductCalendarTransportGroup[]>({ url, query: { filter } });
  }

  getProductDeliveryCalendarWithFilters(offerId: number, filter: { transportType: string; postcode: string }) {
    return this.get<ProductCalendarDay[]>({ url: `/delivery-calendars/offers/${offerId}/days`, query: { filter } });
  }
}
