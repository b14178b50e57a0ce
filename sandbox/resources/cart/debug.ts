/*
 * Answers five debug requests, each by taking the caller's basket at that moment and handing it to
 * the view that makes its record. Nothing is kept here between requests, so a changed cart shows
 * at the next one.
 */
import type { Routes } from '../../http';
import { basketOf } from '../../model/cart/basket';
import {
  calendarDebugRecord,
  cartDebugRecord,
  insuranceDebugRecord,
  promotionDebugRecord,
  servicesDebugRecord,
} from '../../views/cartDebug';

/** The cart as the platform reckons with it, for developers. */
export function debug({ get }: Routes): void {
  get('debug/cart_debug', (call) => cartDebugRecord(basketOf(call)));
  get('debug/calendar', (call) => calendarDebugRecord(basketOf(call)));
  get('debug/services', (call) => servicesDebugRecord(basketOf(call)));
  get('debug/promotion', (call) => promotionDebugRecord(basketOf(call)));
  get('debug/insurance', (call) => insuranceDebugRecord(basketOf(call)));
}
