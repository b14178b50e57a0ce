/*
 * Reads the platform's debug endpoints through the inherited `get`, one path for each method. The
 * cart and calendar requests name an error type of their own, while the others pass none and leave
 * it to the repository.
 */
import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { CartDebugData, PromotionDebugData, ServicesDebugData } from './records';

/** The platform's own view of the cart, for developers. */
export class ToolbarDebugRepository extends Repository {
  protected override readonly errorType = ApiErrorType.DEBUG_SERVICES;

  getCartDebug(): Promise<CartDebugData> {
    return this.get('/debug/cart_debug', {}, ApiErrorType.DEBUG_CART);
  }

  getCalendarDebug(): Promise<unknown> {
    return this.get('/debug/calendar', {}, ApiErrorType.DEBUG_CALENDAR);
  }

  getServicesDebug(): Promise<ServicesDebugData> {
    return this.get('/debug/services');
  }

  getPromotionDebug(): Promise<PromotionDebugData> {
    return this.get('/debug/promotion');
  }

  getAPKData(): Promise<unknown> {
    return this.get('/debug/insurance');
  }
}
