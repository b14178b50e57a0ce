import type { ListingSeller, ListingViewParams } from '@/services/catalogue/records';
import type { SavedComparison, SharedComparisonLink } from '@/services/comparison/records';
import type { ProductShowParams } from '@/services/productPage/records';
import type { ViewName } from './viewNames';

type Names = typeof ViewName;

/** What each screen is opened with, under its key in `ViewName`. `push` and `setRoot` are checked against it. */
interface ViewParametersByKey {
  /** The view that opens it. */
  ACCOUNT_REGISTRATION: { context: string };
  CART_CONFIRMATION: { isChangePaymentFlow?: boolean };
  ORDER_CHANGE_PAYMENT_METHOD: { hash: string };
  ORDER_PAYMENT_CARD: { orderHashOverride?: string; isPaymentChange?: boolean; ignorePendingTransaction?: boolean };
  CATEGORY_GRID: { categoryLink: string };
  CHECKOUT_LOGIN: { context: string };
  ACCOUNT_COMPARISON_DETAILS: { item: SavedComparison };
  PRODUCT_COMPARISON: { isSaveComparisonOpen?: boolean };
  PRODUCT_SHARED_COMPARISON: { sharedComparison: SharedComparisonLink };
  LANDING_PAGE_INTERNAL: { html?: string; htmlUrl?: string; title?: string; isOfferForYou?: boolean };
  PRODUCT_SHOW: ProductShowParams;
  PRODUCT_LIST: ListingViewParams;
  MARKETPLACE_PRODUCT_LIST: ListingViewParams & { seller: ListingSeller };
  SEARCH_CENSORED: { searchValue: string; viewStackName: string };
  SEARCH_EMPTY: { searchValue: string; viewStackName: string };
}

type ByName = { [Key in keyof ViewParametersByKey as Names[Key]]: ViewParametersByKey[Key] };

declare module '@/framework/navigation/events' {
  interface ViewParameters extends ByName {}
}
