/*
 * Adds the parameters that the three comparison views take to the navigation's own map of views.
 */
import type { SavedComparison, SharedComparisonLink } from './records';

declare module '@/services/navigation/viewParameters' {
  interface ViewParametersByKey {
    ACCOUNT_COMPARISON_DETAILS: { item: SavedComparison };
    PRODUCT_COMPARISON: { isSaveComparisonOpen?: boolean };
    PRODUCT_SHARED_COMPARISON: { sharedComparison: SharedComparisonLink };
  }
}
