/*
 * Reads the days on which a cart or an order can be delivered, and saves the chosen one. The day
 * lists, except that of the initial load, come through `getDays`, which logs a failure and then
 * decides by `saysNoCalendar` whether it means "no days" or has to reach the caller.
 * `DeliveryCalendarService` applies the same test to the availability. The `context` is handed on
 * to the request and carries, among other things, the version of the endpoint.
 */
import { ApiError, ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import type { ApiRequestContext } from '@/api/records';
import { Repository } from '@/api/Repository';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { CartSummaryData } from '@/services/cart/contract/records';
import type { DeliveryCalendarDay } from '../contract/records';

/**
 * Days are read from this path and the choice is posted to it.
 */
const DAYS = '/delivery-calendars/carts/days';

/**
 * Each value is an ending put straight after `DAYS`, so WITHOUT_PAYMENT asks
 * '/delivery-calendars/carts/days/days-without-payment'.
 */
export const CalendarPurpose = { WITH_PAYMENT: '', WITHOUT_PAYMENT: '/days-without-payment' } as const;
export type CalendarPurpose = (typeof CalendarPurpose)[keyof typeof CalendarPurpose];

/** The platform has looked at the cart. Any other failure, a lost session or a crowd among them, says nothing about it. */
export function saysNoCalendar(error: unknown): boolean {
  // The code is matched from its start: 404 and 409 count as an answer about the cart, while 401,
  // 408, 429 and 500 don't.
  return error instanceof ApiError && /^4(?!01|08|29)/.test(error.code);
}

/** A calendar that is refused has no days. */
export class DeliveryCalendarRepository extends Repository {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  protected override readonly errorType = ApiErrorType.DELIVERY_CALENDAR;

  getDeliveryCalendarInit(context?: ApiRequestContext) {
    type Answer = { days?: DeliveryCalendarDay[]; cart?: CartSummaryData };
    // Failures aren't logged or turned into an empty list here; the service does its own handling,
    // as it needs the message.
    return this.post<Answer>('/delivery-calendars/carts/init', {}, context);
  }

  getDeliveryCalendar(context?: ApiRequestContext): Promise<DeliveryCalendarDay[]> {
    return this.getDeliveryCalendarByPurpose(CalendarPurpose.WITH_PAYMENT, context);
  }

  getDeliveryCalendarByPurpose(purpose: CalendarPurpose, context?: ApiRequestContext): Promise<DeliveryCalendarDay[]> {
    return this.getDays(DAYS + purpose, context, 'getDeliveryCalendar', 'Cannot load delivery calendar');
  }

  getDeliveryCalendarByOrder(orderId: number | string, context?: ApiRequestContext): Promise<DeliveryCalendarDay[]> {
    const path = `/delivery-calendars/orders/${pathSegment(orderId)}/days`;
    // What `getDays` throws again is caught here, so a 500 gives an empty list just as a 404 does.
    return this.getDays(
      path,
      context,
      'getDeliveryCalendarByOrder',
      `Cannot load delivery calendar for order ${orderId}`,
    ).catch(() => []);
  }

  async setDeliveryCalendarDay(choice: { day_id: number; time_range_id: number | null }): Promise<void> {
    try {
      await this.post(DAYS, choice);
    } catch (error) {
      this.gLogger.warn('DeliveryCalendarRepository:setDeliveryCalendarDay', 'Cannot set delivery calendar day', error);
      // Thrown again because the service has to tell a refusal from a lost answer.
      throw error;
    }
  }

  /** Fails for a cart without a calendar. */
  async getCalendarAvailability(context?: ApiRequestContext): Promise<true> {
    // The content isn't read; that the request succeeded is the answer.
    await this.get('/carts/calendars/availability', context);
    return true;
  }

  private async getDays(path: string, context: ApiRequestContext | undefined, tag: string, failure: string) {
    try {
      return (await this.get<DeliveryCalendarDay[] | null>(path, context)) ?? [];
    } catch (error) {
      this.gLogger.warn(`DeliveryCalendarRepository:${tag}`, failure, error);
      // Checked after the logging, so a cart without a calendar leaves a warning too.
      if (saysNoCalendar(error)) return [];
      throw error;
    }
  }
}
