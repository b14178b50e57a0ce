/*
 * Turns each question or change of a followed order into one HTTP request and hands the answer
 * back as it comes. Searches by number or document pack their values into a single JSON filter,
 * while the other calls name the order by its hash or number. It keeps no state; the order of
 * calls, such as a PIN before a change, is up to the caller.
 */
import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import type {
  ChosenService,
  ChosenServiceV2,
  SafeAccessContextType,
  TrackedOrder,
  TrackedService,
  TrackedServiceV2,
} from './records';

/** Orders without a login: by what only their customer knows. */
export class TrackingOrdersRepository extends Repository {
  protected override readonly errorType = ApiErrorType.ORDER;

  getOrder(orderNumber: string, email: string): Promise<TrackedOrder> {
    return this.get({ url: '/orders/trackings/emails', query: { filter: encoded({ orderNumber, email }) } });
  }

  getDDTOrder(documentNumber: string, phone: string): Promise<TrackedOrder> {
    return this.get({ url: '/orders/trackings/documents', query: { filter: encoded({ documentNumber, phone }) } });
  }

  /** Needs a PIN that was validated. */
  cancelOrder(uniqueHash: string): Promise<void> {
    // The hash passes through `pathSegment`, as it may come straight from a link.
    return this.put(`/orders/${pathSegment(uniqueHash)}/restrictive-cancel`);
  }

  /** Has a PIN sent to the customer's phone. */
  checkVerificationCode(data: Record<string, unknown>, context_type: SafeAccessContextType): Promise<void> {
    // The context comes last, so one inside `data` can't replace it.
    return this.post('/safe-access/pin', { ...data, context_type });
  }

  validatePin(pin: string, order_number: string, context_type: SafeAccessContextType): Promise<void> {
    // The context has to be that of the change that follows.
    return this.post('/safe-access/validate', { order_number, pin, context_type });
  }

  cancelPossible(uniqueHash: string): Promise<{ cancelPossible?: boolean }> {
    return this.get(`/orders/${pathSegment(uniqueHash)}/cancel-possible`);
  }

  /** Null for a link that has run out. */
  orderCredentials(uniqueHash: string): Promise<{ order_number: string; email: string } | null> {
    return this.get(`/orders/trackings/autocomplete-form/${pathSegment(uniqueHash)}`);
  }

  changeDeliveryDatePossibility(
    uniqueHash: string,
  ): Promise<{ change_delivery_date_allowed?: boolean; free_change_delivery_date_allowed?: boolean }> {
    return this.get(`/orders/${pathSegment(uniqueHash)}/change-order-delivery-date`);
  }

  changeDeliveryDate(day_id: number, order_unique_hash: string): Promise<unknown> {
    // The parameter names are the member names of the body.
    return this.put('/delivery-calendars/orders/days', { day_id, order_unique_hash });
  }

  getTrackingOrderServices(uniqueHash: string): Promise<TrackedService[] | null> {
    return this.get(servicesOf(uniqueHash));
  }

  getTrackingOrderServicesV2(uniqueHash: string): Promise<TrackedServiceV2[] | null> {
    // Same path as the first generation; the version alone selects the other record, which names
    // items by hash.
    return this.get(servicesOf(uniqueHash), { version: 'v2' });
  }

  addTrackingOrderServices(uniqueHash: string, offers: ChosenService[], services: ChosenServiceV2[]): Promise<void> {
    // Both generations go in one request, and either list may be empty.
    return this.post(servicesOf(uniqueHash), { offers, services });
  }
}

/**
 * One path serves reading both generations and adding.
 */
const servicesOf = (uniqueHash: string) => `/orders/trackings/services/${pathSegment(uniqueHash)}`;

/** E-mail addresses and phone numbers hold a "+", which would arrive as a blank. */
const encoded = (filter: Record<string, string>) => encodeURIComponent(JSON.stringify(filter));
