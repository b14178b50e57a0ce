/*
 * Adds both listing views' parameters to navigation's map by merging into its interface.
 */
import type { ListingSeller, ListingViewParams } from './records';

declare module '@/services/navigation/viewParameters' {
  interface ViewParametersByKey {
    PRODUCT_LIST: ListingViewParams;
    MARKETPLACE_PRODUCT_LIST: ListingViewParams & { seller: ListingSeller };
  }
}
