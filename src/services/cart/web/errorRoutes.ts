/*
 * Maps a cart error code to the place the customer should be sent to. The checks run from top to
 * bottom and the first match wins; with several sellers their own checks come first, and codes
 * they don't match go on to the common ones.
 */
import { CartErrorCode as Code } from '../contract/constants';
import { CART_ROUTE, type RouteTarget } from './WebRouter';

/** Where an error leads: to a step, to the calendar's drawer, back to the caller, or nowhere. */
export type ErrorRoute = RouteTarget | 'calendar' | 'caller' | null;

// prettier-ignore
const BACK_TO_CART: unknown[] = [
  Code.ERROR_REDIRECT, Code.ERROR_VALIDATE, Code.OZG_NO_STOCK, Code.CART_ITEM_NO_STOCK, Code.MISSING_REQUIRED_SERVICE,
  Code.INCOMPATIBLE_ITEMS_IN_CART, Code.COMBINED_CART_VALIDATION,
];
// prettier-ignore
const BACK_TO_SINGLE_CART: unknown[] = [
  ...BACK_TO_CART, Code.MISSING_CONSENTS, Code.SELECTED_DELIVERY_METHOD_IS_NOT_AVAILABLE,
  Code.PAYMENT_ONLY_FOR_COMPANY, Code.NO_TRANSPORT_ADDRESS,
];

export function routeOfError(code: unknown, isOnCart: boolean, isMultiSeller: boolean): ErrorRoute {
  // A lost store matters away from the cart: it leads to the transport step with several sellers,
  // otherwise to the cart with hastransport "false". On the cart it ends as 'caller'.
  const lostStore = code === Code.SELECTED_POS_UNAVAILABLE && !isOnCart;
  if (isMultiSeller) {
    if (code === Code.NO_TRANSPORT_ADDRESS) return { name: 'Checkout:Address' };
    if (BACK_TO_CART.includes(code)) return { name: CART_ROUTE };
    if (code === Code.PAYMENT_ONLY_FOR_COMPANY) return { name: 'Checkout:Payment' };
    if (code === Code.SELECTED_DELIVERY_METHOD_IS_NOT_AVAILABLE || lostStore) return { name: 'Checkout:Transport' };
    if (code === Code.DELIVERY_TODAY_UNAVAILABLE || code === Code.CALENDAR_HAS_BEEN_CHANGED) return 'calendar';
  }
  if (code === Code.AVAILABILITY_CHANGED_TO_PRODUCT_ONLY_IN_STORE) return { name: CART_ROUTE };
  if (code === Code.CALENDAR_HAS_BEEN_CHANGED) return { name: 'Checkout:DeliveryCalendar' };
  if (code === Code.BLACKLIST) return { name: 'BlackList' };
  if (lostStore) return { name: CART_ROUTE, query: { hastransport: 'false' } };
  if ((isOnCart && !code) || code === Code.PLUS_REMOVED_CART_EMPTY) return null;
  // For NO_TRANSPORT_ADDRESS with a single seller, the payment step leads to the cart, while the
  // cart itself leaves the error to the caller.
  return !isOnCart && BACK_TO_SINGLE_CART.includes(code) ? { name: CART_ROUTE } : 'caller';
}
